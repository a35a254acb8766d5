/*
 * Keeps the client's copy of the player's heroes and brings it up to date from server messages.
 * Each handler writes the new values first and then runs Heroes_Changed, so that listeners read
 * current data. An upgrade starts with Hero_Grows, which saves the hero's old values and hands out
 * the shared growthRequest; the handler of the response checks whether that request was pending
 * and only then plays effects. g_heroList and `indexes` must agree, so heroes are added only in
 * Store and removed only in ClearHeroes.
 */
#include "hero/HeroList.h"

#include <unordered_map>

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "hero/Awaken.h"
#include "hero/EmployShow.h"
#include "hero/EquipCompose.h"
#include "hero/Growth.h"
#include "hero/GrowthShow.h"
#include "hero/HeroDetail.h"
#include "hero/HeroHall.h"
#include "hero/SLGLvup.h"
#include "hero/SkillPages.h"
#include "hero/Train.h"
#include "host/AccountData.h"
#include "host/Audio.h"
#include "login/Connection.h"
#include "protobuf/hero.pb.h"
#include "protobuf/hero2.pb.h"

using protocol::BaseHero;

// In order of arrival, not sorted: Store replaces a known hero in its place and appends a new one.
std::vector<Held<BaseHero>> g_heroList;
Changed Heroes_Changed;

namespace {
// The optype() of a training response that plays the success animation.
constexpr int kSave = 1;

std::unordered_map<int, size_t> indexes;  // the index in g_heroList, by hero ID
// One object for all kinds of upgrades, so a handler can't tell from it which kind was requested.
Wanted growthRequest;
Held<BaseHero> heroBefore;  // the hero's values when the pending upgrade was requested

// Returns g_heroList.end() for a hero that the player doesn't own; check this before use. The
// iterator becomes invalid when Store appends a hero.
auto Find(int heroID) {
  const auto place = indexes.find(heroID);
  return place == indexes.end() ? g_heroList.end() : g_heroList.begin() + static_cast<ptrdiff_t>(place->second);
}
// Both must be emptied together, because an index that is left over would point past the end of
// the list.
void ClearHeroes() {
  g_heroList.clear();
  indexes.clear();
}

// A found element is a reference into `list` and lasts no longer than it does. Without a match,
// the result is protobuf's shared default instance, whose fields have their default values, so
// callers needn't check for null.
template <class List, class Fits>
const auto& FirstOf(const List& list, const Fits& fits) {
  const auto found = std::ranges::find_if(list, fits);
  return found == list.end() ? std::remove_cvref_t<decltype(list[0])>::default_instance() : *found;
}

// Adds or replaces a hero. The size of the list is the index for a new one: with 3 heroes stored,
// a new ID gets index 3, and push_back then puts the hero there. For a known ID, try_emplace
// changes nothing and returns the existing index.
void Store(const BaseHero& hero) {
  const auto [place, isNew] = indexes.try_emplace(hero.id(), g_heroList.size());
  if (isNew) g_heroList.push_back(Held(hero));
  else g_heroList[place->second] = Held(hero);
  GetAccountData().SetSimpleHeroInfo(hero.id(), hero.advlevel(), hero.quality(), hero.level());
}
// For responses that may change a hero but must not add one.
void UpdateOwned(const BaseHero& hero) {
  if (Hero_IsHasHero(hero.id())) Store(hero);
}
}  // namespace

const std::vector<Held<BaseHero>>& Hero_GetHeroListObject() { return g_heroList; }
int Hero_GetTotalCount() { return static_cast<int>(g_heroList.size()); }
bool Hero_IsHasHero(int heroID) { return Find(heroID) != g_heroList.end(); }

Held<BaseHero> Hero_GetHeroByID(int heroID) {
  const auto found = Find(heroID);
  return found == g_heroList.end() ? Held<BaseHero>() : *found;
}

// m_hero points into the member m_held, not into the parameter, so the record stays usable when
// the argument was a temporary. This needs m_held to be declared before m_hero, because members
// are initialized in that order.
HeroRecord::HeroRecord(const Held<BaseHero>& hero) : m_held(hero), m_hero(&*m_held) {}

const protocol::EquipData& Hero_GetHeroEquipByID(const HeroRecord& hero, int equipID) {
  return FirstOf(hero->equips(), [=](const auto& equip) { return equip.id() == equipID; });
}
const protocol::EquipData& Hero_GetHeroEquipByPos(const HeroRecord& hero, int place) {
  return FirstOf(hero->equips(), [=](const auto& equip) { return equip.pos() == place; });
}
const protocol::SimpleSkill& Hero_GetHeroSkillByID(const HeroRecord& hero, int skillID) {
  return FirstOf(hero->skills(), [=](const auto& skill) { return skill.skillid() == skillID; });
}

// The old values must be saved here, since the handler of the response overwrites them in
// g_heroList before it compares. For a hero that the player doesn't own, heroBefore becomes empty.
Wanted& Hero_Grows(int heroID) {
  heroBefore = Hero_GetHeroByID(heroID);
  return growthRequest;
}

static void Hero_OnSyncHeroInfo(const BaseHero& hero) {
  Store(hero);
  Heroes_Changed();
  Answered();
}
// The message replaces the whole list: a hero that it doesn't contain is gone afterwards.
static void Hero_OnSyncHeroList(const protocol::HeroList& heroes) {
  Util_DebugShowCurProtocolName(__func__);
  ClearHeroes();
  for (const BaseHero& hero : heroes.list()) Store(hero);
  Heroes_Changed();
}
static void Hero_OnSyncHeroProperty(const protocol::SyncHeroProperties& change) {
  // Replaces only the properties; level, equipment and skills stay as they are. An unknown hero is
  // ignored.
  if (const auto hero = Find(change.id()); hero != g_heroList.end())
    *hero->edit().mutable_properties() = change.properties();
  Heroes_Changed();
}

// Reports changed heroes after an upgrade. If the response was pending, calls `celebrate` first, because an animation delays
// the refresh of its page.
static void ShowGrowth(const Action& celebrate, const char* sound = "UI_Hero_Update.ogg") {
  // A response that wasn't pending still refreshes the pages, but without animation or sound.
  const bool asked = Answered(growthRequest);
  if (asked) celebrate();
  Heroes_Changed();
  if (asked) zgame::PlayEffect(sound);
}

static void Hero_OnHeroLvupAck(const protocol::UpgradHeroLevelAck& answer) {
  const BaseHero& hero = answer.hero();
  UpdateOwned(hero);
  ShowGrowth([&] {
    Hero_Detail_LvupShow(hero.id(), answer.newskillid());
    Hero_Detail_PlayLvupEffect();
    Hero_Detail_PlayNewSkillPointEffect();
  });
  // Runs for every response to a level upgrade, even if none was pending.
  Gamelogic_UpdateAndRunHeroLevelOK(hero.level());
}
static void Hero_OnHeroSLGLvupAck(const BaseHero& hero) {
  UpdateOwned(hero);
  ShowGrowth(Hero_SLGLvup_PlayLvupEffect);
}
// This is the response for a higher quality and also for an awakening.
static void Hero_OnHeroAdvanceAck(const protocol::UpgradHeroQulityAck& answer) {
  UpdateOwned(answer.hero());
  ShowGrowth([&] {
    // heroBefore is empty if the hero wasn't owned at the time of the request. Then there is
    // nothing to compare, and only the general effect below plays.
    if (g_hero_Awaken) Hero_Awaken_PlayLvupEffect();
    else if (heroBefore) Hero_Detail_AdvanceLvupShow(*heroBefore, answer.hero());
    Hero_Detail_PlayLvupEffect();
  });
}
static void Hero_OnEquipLvupAck(const protocol::EquipDataNtf& answer) {
  // Replaces the equipment with the same ID. If the hero has none with this ID, nothing is added.
  if (const auto hero = Find(answer.heroid()); hero != g_heroList.end()) {
    for (protocol::EquipData& equip : *hero->edit().mutable_equips())
      if (equip.id() == answer.equip().id()) equip = answer.equip();
  }
  ShowGrowth(Hero_EquipCompose_PlayLvupEffect);
}
static void Hero_OnSkillLvupAck(const protocol::SkillDataNtf& answer) {
  if (const auto hero = Find(answer.heroid()); hero != g_heroList.end()) {
    for (protocol::SimpleSkill& skill : *hero->edit().mutable_skills())
      if (skill.skillid() == answer.skilldata().skillid()) skill = answer.skilldata();
  }
  ShowGrowth(Hero_Detail_PlaySkillLvupEffect);
}
static void Hero_OnHeroComposeAck(const BaseHero& hero) {
  // Store instead of UpdateOwned, because a composed hero is usually not in the list yet.
  Store(hero);
  ShowGrowth([&] { Hero_Employ_Show_OpenHero(hero.id(), hero.quality()); }, "Sfx_RewardReceived.ogg");
}

static void Hero_OnHeroTrainAck(const protocol::HeroTrainAck& answer) {
  // The result is only a proposal: it goes to the temporary properties, and the hero's own values
  // stay unchanged until the response to the confirmation.
  if (const auto hero = Find(answer.heroid()); hero != g_heroList.end()) {
    *hero->edit().mutable_tmptrainproperties() = answer.list();
    hero->edit().set_lasttraintype(answer.lasttraintype());
  }
  Answered(growthRequest);
  Heroes_Changed();
}
// The player has saved or discarded the result of a training.
static void Hero_OnHeroTrainConfirmAck(const protocol::HeroTrainConfirmAck& answer) {
  UpdateOwned(answer.hero());
  // heroBefore belongs to this response only if the request was pending, so everything that reads
  // it depends on `asked`.
  const bool asked = Answered(growthRequest);
  // The page refreshes when the animation ends.
  if (asked && answer.optype() == kSave) Hero_Train_RunTrainSuccAction(*heroBefore);
  Heroes_Changed();
  if (!asked) return;
  // Compares the rank before the training with the new one: from 3 to 4 plays the effect, from 4
  // to 3 shows the tip, and an equal rank does neither.
  const int oldRank = Hero_Hall_GetHeroTrainRank(heroBefore), rank = Hero_Hall_GetHeroTrainRank(answer.hero());
  if (rank > oldRank) Hero_Train_PlayLevelupEffect();
  if (rank < oldRank) Tip("LC_HERO_Hero_Training_Leveldown");
}

MODULE(Features, HeroList) {
  // Drops heroes, request and saved values, so that nothing from an earlier run of this block
  // remains.
  ClearHeroes();
  growthRequest = {};
  heroBefore = {};
  HANDLE(SYNC_HERO_INFO, Hero_OnSyncHeroInfo);
  HANDLE(SYNC_HERO_LIST, Hero_OnSyncHeroList);
  HANDLE(SYNC_HERO_PROPERTY, Hero_OnSyncHeroProperty);
  HANDLE(UPGRADE_HERO_LEVEL_ACK, Hero_OnHeroLvupAck);
  HANDLE(UPGRADE_HERO_RANK_LEVEL_ACK, Hero_OnHeroSLGLvupAck);
  HANDLE(UPGRADE_HERO_QUALITY_ACK, Hero_OnHeroAdvanceAck);
  HANDLE(UPGRADE_EQUIP_LEVEL_ACK, Hero_OnEquipLvupAck);
  HANDLE(UPGRADE_SKILL_LEVEL_ACK, Hero_OnSkillLvupAck);
  HANDLE(COMP_HERO_ACK, Hero_OnHeroComposeAck);
  HANDLE(HERO_TRAIN_ACK, Hero_OnHeroTrainAck);
  HANDLE(HERO_TRAIN_CONFIRM_ACK, Hero_OnHeroTrainConfirmAck);
}
