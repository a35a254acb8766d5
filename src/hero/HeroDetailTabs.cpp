/*
 * Fills the three tabs of a hero's page from the hero's data and rows of the static tables. A
 * refresh writes texts, icons and visibility, sets the touch listeners anew and asks
 * Hero_Detail_TakeFocus whether the page must point at a button. Asking uses the focus up, so it
 * happens even when the button can't be tapped; otherwise a later refresh would point at it
 * unexpectedly. Listeners run after the refresh has returned, so they capture IDs and numbers by
 * value and not the hero.
 */
#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "core/Waiting.h"
#include "hero/AttrInfo.h"
#include "hero/Awaken.h"
#include "hero/EquipCompose.h"
#include "hero/Growth.h"
#include "hero/HeroCell.h"
#include "hero/HeroDetailPage.h"
#include "hero/HeroLooks.h"
#include "hero/SLGLvup.h"
#include "hero/SkillPages.h"
#include "hero/Train.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;
using zgame::DataRow;

namespace {
constexpr int kSlots = 6;

// Removes the ring of an earlier refresh first. Otherwise rings would pile up, and a button that
// no longer qualifies would keep its ring.
void ShowHighlight(const Node& button, bool shown) {
  button.removeChildByTag(kFocusRing);
  if (shown) CommUIFunc_QuickFocusClickCtrl(button);
}
void ShowTip(const Page& page, const char* key) {
  UI_ShowRichText(UI_GetNode(page, "Tip"), GetGameTextChar(key), {.color = {61, 47, 36}, .size = 18});
}

// An equipment ID of 0 means that the slot is still locked. `place` runs from 1 to kSlots and
// picks both the equipment and the tip that explains how to unlock it.
void FillSlot(const Node& slot, const BaseHero& hero, int place) {
  constexpr Numbered<const char*, kSlots> kUnlockTips{{"", "LC_HERO_HeroUpgrade_Tips1", "LC_HERO_HeroUpgrade_Tips2",
                                                       "LC_HERO_HeroUpgrade_Tips3", "LC_HERO_HeroUpgrade_Tips4",
                                                       "LC_HERO_HeroUpgrade_Tips5"}};
  const protocol::EquipData& equip = At(hero.equips(), place);
  // `worn` is tested first, so the check for a higher level runs for real equipment and not for
  // the empty entry of a locked slot.
  const bool worn = equip.id() != 0, canLevelUp = worn && Hero_Hall_CheckEquipCanLvup(hero, equip).can;
  Show(slot, "SlotLock", !worn);
  Write(slot, "SlotLevel", equip.level() > 0 ? "+" + std::to_string(equip.level()) : "");
  // A locked slot has no equipment ID of its own, so the table supplies the piece that belongs at
  // this place.
  const int piece = worn ? equip.id() : Hero_Detail_GetEquipIDByPos(hero.id(), place);
  Util_SetIconEquip(UI_GetNode(slot, "Piece"), piece, equip.level(), !worn);
  UI_FloatMark(UI_GetNode(slot, "Up"), canLevelUp);
  // Blinks when the piece can't level up although the hero's level has reached the piece's. With a
  // hero of level 20, a stuck piece of level 20 blinks, but one of level 21 doesn't.
  UI_BlinkMark(UI_GetNode(slot, "HoldsBack"), worn && !canLevelUp && hero.level() >= equip.level());
  const Node button = UI_GetNode(slot, "Equipment");
  if (!worn) {
    const std::string tip = GetGameTextChar(kUnlockTips[place]);
    // Leaves before the focus is taken. Hero_Detail_RefreshTab1 then drops a focus that was meant
    // for this slot.
    return button.addTouchEventListener([=] { Util_ShowItemInfoStr(button, tip); });
  }
  button.addTouchEventListener([id = hero.id(), piece, pos = equip.pos()] { Hero_EquipCompose_Open(id, piece, pos); });
  if (Hero_Detail_TakeSlotFocus(equip.pos())) Hero_Detail_PointAt(button);
}

constexpr int kAttributes = 4;
// The attributes that the page shows, by kind of troops.
struct Attributes {
  // Entries that aren't set stay 0, and FillAttribute hides the row of a 0.
  int list[kAttributes] = {};
};
// Indexed by the kind of troops, starting at 1. For example, kind 2 is the cavalry, whose fourth
// attribute is HERO_SPEED. The order within a list is the order of the rows on the page.
constexpr Numbered<Attributes, 4> m_tableShowAttr{{{{HERO_HP, HERO_DEFENCE, HERO_SKILL_PROFICIENCY, HERO_ATTACK}},
                                                   {{HERO_HP, HERO_DEFENCE, HERO_SKILL_PROFICIENCY, HERO_SPEED}},
                                                   {{HERO_HP, HERO_LUCKY, HERO_SKILL_PROFICIENCY, HERO_REPUTATION}},
                                                   {{HERO_HP, HERO_LUCKY, HERO_SKILL_PROFICIENCY, HERO_LEADERSHIP}}}};
// The table has no keys, so its order must match these numbers. If one of them changes, the build
// stops here instead of showing the wrong attributes.
static_assert(TROOP_INFANTRY == 1 && TROOP_CAVALRY == 2 && TROOP_ARCHER == 3 && TROOP_CATAPULT == 4);

void FillAttribute(const Node& row, const BaseHero& hero, int troopKind, int attribute) {
  row.setVisible(attribute != 0);
  if (!attribute) return;
  const int trained = Hero_AttrInfo_GetTrainAttrValByIndex(hero, attribute);
  UI_GetImageView(row, "AttributeIcon").loadTexture(Hero_AttrInfo_GetAttrIconByType(attribute));
  Write(row, "AttributeName", Hero_AttrInfo_GetAttrNameByType(attribute));
  Write(row, "Trained", "+" + Whole(trained));
  Say(row, "Most", "LC_ALLIANCE_guild_boss_level_max");
  UI_GetText(row, "Most").setTextColor({43, 157, 67});
  // The label appears once the trained points reach the limit. The comparison also covers a value
  // above it.
  Show(row, "Most", trained >= Hero_Train_GetTrainMaxPoint());
  const int untrained = Hero_AttrInfo_GetAttrValByIndex(hero, attribute);
  UI_ExplainAttributeOnTouch(UI_GetNode(row, "Explain"), troopKind, attribute, untrained);
}

// Looks the hero up again at the touch, so a level gained since the last refresh counts. Below the
// required level the player gets a tip instead of the training page.
void Hero_Detail_EventOpenHeroTrain(int heroID) {
  if (Hero_GetHeroByID(heroID)->level() >= Hero_Detail_GetTrainOpenLv()) return Hero_Train_Open(heroID);
  Tip("LC_HERO_Hero_Training_Tips");
}

// Shows the fragments that the next quality needs, and the button that raises the quality.
void ShowAdvance(const Node& panel, const BaseHero& hero, const DataRow& row) {
  const int id = hero.id(), piece = row.GetInt("PiecesID"), needed = Hero_Hall_GetNeedPiecesNum(id, hero.quality() + 1);
  const int64_t owned = Util_GetItemCount(piece);
  const bool enough = owned >= needed;
  const std::string& head = row.GetChar("Head_Icon");
  Util_SetIconInWidget(UI_GetNode(panel, "Now"), head, hero.quality());
  Util_SetIconInWidget(UI_GetNode(panel, "Then"), head, hero.quality() + 1);
  Util_SetIconInWidget(UI_GetNode(panel, "PieceIcon"), head, 1);
  Write(panel, "Pieces", Whole(owned) + "/" + Whole(needed));
  UI_GetText(panel, "Pieces").setTextColor(enough ? Color{255, 255, 255} : Color{255, 88, 81});
  // A full bar is set directly, because the player can own more than needed: 80 of 60 gives 100
  // and not more. If nothing is needed, `enough` is true as well, so Percent never gets a `needed`
  // of 0 here.
  UI_GetLoadingBar(panel, "PiecesBar").setPercent(enough ? 100 : Percent(owned, needed));
  OnTouch(panel, "GetPieces", [=] { Hero_Detail_EventOpenPieceDungeon(piece, needed); });

  const Button advance = UI_GetButton(panel, "Advance");
  advance.setEnabled(enough);
  advance.addTouchEventListener([=] { Request(UPGRADE_HERO_QUALITY_REQ, id, Hero_Grows(id)); });
  // Taken before `enough` is looked at, so that the focus doesn't wait for a later refresh in
  // which the fragments suffice.
  const bool hasFocus = Hero_Detail_TakeFocus(HeroFocus_Advance);
  const bool pointedAt = hasFocus && enough;
  // The button gets either the pointer or the ring, not both. Without enough fragments it gets
  // neither.
  ShowHighlight(advance, enough && !pointedAt);
  if (pointedAt) Hero_Detail_PointAt(advance);
}

// Fills the panel for heroes who can't get a higher normal quality. Some of them can awaken.
void ShowAwakening(const Node& panel, const BaseHero& hero, const DataRow& row) {
  // Awakening continues the count of qualities above the normal maximum. If that maximum were 6, a
  // hero of quality 8 would have awaken level 2, and one of quality 6 would have level 0.
  const int level = hero.quality() - Hero_Hall_GetMaxHeroQuality();
  const bool highest = level >= Hero_Hall_GetMaxAwakenLevel(), may = Hero_Hall_CheckHeroAwakenMeet(hero.id());
  Util_SetIconInWidget(UI_GetNode(panel, "OwnPieceIcon"), row.GetChar("Head_Icon"), 1);
  Write(panel, "OwnPieces", Whole(Util_GetItemCount(row.GetInt("PiecesID"))));
  Show(panel, "Highest", !may);
  Show(panel, "Awaken", may);
  const char* further = level > 0 ? "LC_HERO_Hero_Awaken_txt2" : "LC_HERO_Hero_Awaken_txt1";
  // The highest level takes precedence. Below it, the text depends on whether the hero has
  // awakened at least once.
  Say(panel, "Awaken", highest ? "LC_HERO_Hero_Awaken_txt10" : further);
  Say(panel, "Awakened", "LC_HERO_Hero_Awaken_txt11");
  Show(panel, "Awakened", may && highest);
  OnTouch(panel, "Awaken", [id = hero.id()] { Hero_Awaken_Open(id); });
}
}  // namespace

void Hero_Detail_RefreshTab1(const Page& page, const BaseHero& hero) {
  for (int place = 1; place <= kSlots; ++place) FillSlot(UI_GetNode(page, "Slot" + std::to_string(place)), hero, place);
  // The result holds both the answer and the reason, so the button and the text that replaces it
  // can't contradict each other.
  const Growth growth = Hero_Hall_CheckHeroCanLvup(hero);
  Show(page, "LevelUp", growth.can);
  Show(page, "WhyNot", !growth.can);
  Write(page, "WhyNot", growth.why());
  OnTouch(page, "LevelUp", [id = hero.id()] { Request(UPGRADE_HERO_LEVEL_REQ, id, Hero_Grows(id)); });
  const bool hasFocus = Hero_Detail_TakeFocus(HeroFocus_LevelUp);
  if (hasFocus && growth.can) Hero_Detail_PointAt(UI_GetNode(page, "LevelUp"));
  Hero_Detail_TakeFocus(HeroFocus_Equipment);  // forgets the focus if its slot is still locked
  ShowTip(page, "LC_HERO_Hero_Up_Manual1");
}

void Hero_Detail_RefreshTab2(const Page& page, const BaseHero& hero) {
  // The type must be one of the four kinds of troops, since it serves directly as the index into
  // the table.
  const int troopKind = GetGameData(DataFileHeroBase, hero.id()).GetInt("Type");
  const Attributes attributes = m_tableShowAttr[troopKind];
  // Rows are numbered from 1 but the list starts at 0, so Attribute1 shows list[0].
  for (int row = 1; row <= kAttributes; ++row)
    FillAttribute(UI_GetNode(page, "Attribute" + std::to_string(row)), hero, troopKind, attributes.list[row - 1]);
  Write(page, "SkillPoints", Whole(hero.skillpoint()));
  const bool trains = hero.level() >= Hero_Detail_GetTrainOpenLv();
  const Node badge = UI_GetNode(page, "TrainBadge");
  // Below the required level just the badge turns gray. The Train button keeps its listener, which
  // then explains the required level.
  UI_SetGray(badge, !trains);
  Hero_ShowTrainRank(badge, hero, !trains);
  OnTouch(page, "Train", [id = hero.id()] { Hero_Detail_EventOpenHeroTrain(id); });
  if (Hero_Detail_TakeFocus(HeroFocus_Train)) Hero_Detail_PointAt(UI_GetNode(page, "Train"));
  Hero_ShowSkills(UI_GetNode(page, "Panel2"), hero);
  ShowTip(page, "LC_HERO_Hero_Up_Manual1");
}

void Hero_Detail_RefreshTab3(const Page& page, const BaseHero& hero) {
  Hero_ShowArmySkills(UI_GetNode(page, "Panel3"), hero);
  const Node rank = UI_GetNode(page, "Rank");
  UI_GetImageView(page, "RankIcon").loadTexture(Hero_Detail_GetSLGRankIcon(hero.advlevel()));
  Write(page, "RankName", Hero_Detail_GetSLGRankName(hero.advlevel()));
  const int troops = GetGameData(DataFileHeroAdvance, hero.advlevel()).GetInt("ArmyCnt");
  Write(page, "Troops", "+" + Whole(troops));
  rank.addTouchEventListener([id = hero.id()] { Hero_SLGLvup_Open(id); });
  ShowHighlight(rank, Hero_Hall_CheckHeroSLGCanLvup(hero).can);
  if (Hero_Detail_TakeFocus(HeroFocus_RankUp)) Hero_Detail_PointAt(rank);

  const DataRow row = GetGameData(DataFileHeroBase, hero.id());
  // A hero at or above the normal maximum gets the other panel. Only the panel that is shown gets
  // filled, so the hidden one may hold old content.
  const bool advances = hero.quality() < Hero_Hall_GetMaxHeroQuality();
  Show(page, "AdvancePanel", advances);
  Show(page, "HighestPanel", !advances);
  if (advances) ShowAdvance(UI_GetNode(page, "AdvancePanel"), hero, row);
  else ShowAwakening(UI_GetNode(page, "HighestPanel"), hero, row);
  // ShowAdvance has already taken this focus if it ran. After ShowAwakening it is still pending
  // and is dropped here, since that panel has no button for it.
  Hero_Detail_TakeFocus(HeroFocus_Advance);
  ShowTip(page, "LC_HERO_Hero_Up_Manual2");
}
