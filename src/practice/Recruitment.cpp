/*
 * Offers three kinds of recruits, takes the payment and gives the hero, or fragments if the player
 * has that hero already. The role's records hold the waiting times, the recruited heroes and the
 * unlocked skills. A recruit first picks the hero, then pays, then records the hero and sends new
 * offers, so a refusal at either of the first two steps changes nothing. Legends return when their
 * time is over, which is checked in each frame and at login.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Hero.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Heroes.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/hero2.pb.h"

// Recruits heroes, sends previews of heroes, and unlocks extra skills.

namespace practice {
namespace {
struct Recruits {
  std::map<int, int64_t> nextRecruit;  // by type: when the next recruit is free, or when all legends are offered again
  // Gets the heroes of all types, but only legends are looked up and removed again.
  std::set<int> recruited;
  // Counts the recruits of all types and selects the next hero of the types that aren't legends.
  int recruits = 0;
  std::set<std::pair<int, int>> extraSkills;  // pairs of a hero ID and an unlocked skill ID
};
void Keep(Saved& saved, Recruits& own) { KEEP_ALL(saved, own, nextRecruit, recruited, recruits, extraSkills); }
Recruits& RecruitsOf(Role& role) { return role.records.Of<Recruits>("Recruitment"); }

constexpr int kCoins = 4007;  // the item that pays for a recruit
constexpr int64_t kMinute = 60'000;

struct Kind {
  int type, diamonds;
  int64_t pause;  // ms until the next free recruit, or until all legends are offered again
  // In the order in which they are recruited.
  std::vector<int> heroes;
};
const Kind kKinds[] = {{ENLIST_TYPE_NORMAL_ONCE, 0, 5 * kMinute, {3, 1, 2}},
                       {ENLIST_TYPE_DIAMOND_ONCE, 100, 30 * kMinute, {4, 6, 5}},
                       {ENLIST_TYPE_RICH_ONCE, 200, 24 * 60 * kMinute, {7, 8, 9}}};

void SendOffers(Session& session) {
  Role& role = *session.role;
  const int64_t now = zgame::DeviceTime();
  protocol::EnlistInfoNtf offers;
  for (const Kind& kind : kKinds) {
    protocol::EnlistInfo& offer = *offers.add_info();
    offer.set_enlisttype(kind.type);
    // A new entry starts at 0, which is in the past: the first recruit is free, and the legends
    // get their first period.
    int64_t& next = RecruitsOf(role).nextRecruit[kind.type];
    // The renewal happens while the offers are built, so the status of each legend below is
    // already the new one.
    if (kind.type == ENLIST_TYPE_RICH_ONCE && next <= now) {
      next = now + kind.pause;
      for (const int hero : kind.heroes) RecruitsOf(role).recruited.erase(hero);
    }
    // A time that has passed is sent as 0, not as a negative wait.
    offer.set_deltamsec(std::max<int64_t>(0, next - now));
    offer.set_picname("ui_recruit_" + std::to_string(kind.type) + ".png");
    offer.set_costdiamond(kind.diamonds);
    offer.mutable_costitem()->set_id(kCoins);
    offer.mutable_costitem()->set_amount(1);
    if (kind.type != ENLIST_TYPE_RICH_ONCE) continue;
    for (const int hero : kind.heroes) {
      protocol::EnlistHero& entry = *offer.add_awardheroes();
      entry.set_baseid(hero);
      entry.set_quality(4);
      entry.set_status(RecruitsOf(role).recruited.contains(hero));
    }
  }
  session.Send(ENLIST_NTF, offers);
}

// Offers all legends again when their time is over, also while the player is online.
void RenewLegends(Session& session) {
  // SendOffers moves this time into the future, so the offers are sent once per period and not in
  // each frame.
  if (RecruitsOf(*session.role).nextRecruit[ENLIST_TYPE_RICH_ONCE] <= zgame::DeviceTime()) SendOffers(session);
}

// Pays with a free recruit, a coin or diamonds, in this order. Legends always cost diamonds, normal recruits never.
bool PayRecruit(Session& session, const Kind& kind) {
  Role& role = *session.role;
  int64_t& next = RecruitsOf(role).nextRecruit[kind.type];
  if (kind.type != ENLIST_TYPE_RICH_ONCE && next <= zgame::DeviceTime()) {
    // The pause starts when the free recruit is used. Unused periods don't add up.
    next = zgame::DeviceTime() + kind.pause;
    return true;
  }
  if (kind.type != ENLIST_TYPE_RICH_ONCE && role.ItemAmount(kCoins) > 0) {
    GiveItem(session, kCoins, -1);
    return true;
  }
  // PayDiamonds sends its own refusal. Only the normal type, with a price of 0, gets past this
  // line.
  if (kind.diamonds) return PayDiamonds(session, ENLIST_REQ, kind.diamonds);
  session.Acknowledge(ENLIST_REQ, ErrorCode::BAD_PARAM, "Nobody volunteers yet.");
  return false;
}

// Returns the ID of the next hero. Each offered legend can be recruited once; returns 0 if none is left.
int NextHero(Role& role, const Kind& kind) {
  // With 4 recruits so far, 4 % 3 = 1 selects the second hero: 1 for a normal recruit, 6 for one
  // with diamonds.
  if (kind.type != ENLIST_TYPE_RICH_ONCE) return kind.heroes[RecruitsOf(role).recruits % kind.heroes.size()];
  const auto next = std::ranges::find_if(kind.heroes, [&](int hero) { return !RecruitsOf(role).recruited.contains(hero); });
  return next == kind.heroes.end() ? 0 : *next;
}

void Recruit(Session& session, const protocol::EnlistReq& request) {
  const auto kind = std::ranges::find(kKinds, request.enlisttype(), &Kind::type);
  if (kind == std::end(kKinds)) return session.Acknowledge(ENLIST_REQ, ErrorCode::ERROR_UNKOWN_PARAM);
  Role& role = *session.role;
  const int id = NextHero(role, *kind), quality = kind->type + 1;
  // Checked before the payment, so the player doesn't pay when no legend is left.
  if (!id) return session.Refuse(ENLIST_REQ, "All of these heroes have come. Others will follow.");
  if (!PayRecruit(session, *kind)) return;
  // Counted after NextHero has read the number, so the next request moves on to the next hero.
  ++RecruitsOf(role).recruits;
  protocol::EnlistAck answer;
  // Recorded before SendOffers, which marks this legend as taken.
  RecruitsOf(role).recruited.insert(id);
  *answer.add_award()->add_awardhero() = GiveHero(session, id, quality);
  SendOffers(session);
  session.Send(ENLIST_ACK, answer);
}

// Sends a hero at level 1, as a preview.
void ShowHero(Session& session, const protocol::SingleInt32& request) {
  if (!GetGameData(DataFileHeroBase, request.id()))
    return session.Acknowledge(TEMP_HERO_INFO_REQ, ErrorCode::ERROR_UNKOWN_PARAM);
  // A temporary role builds the hero's message, so the player's own heroes stay unchanged.
  Role nobody;
  session.Send(TEMP_HERO_INFO_ACK, nobody.AddHero(request.id(), 1, 1));
}

void SendExtraSkills(Session& session, const protocol::NewHeroSkillReq& request) {
  protocol::NewHeroSkillAck answer;
  // The set is sorted by hero and then by skill, so the skills are sent in ascending order of
  // their IDs.
  for (const auto& [hero, skill] : RecruitsOf(*session.role).extraSkills)
    if (hero == request.heroid()) answer.add_unlockskilllist()->set_skillid(skill);
  session.Send(NEW_HERO_SKILL_ACK, answer);
}
void UnlockExtraSkill(Session& session, const protocol::NewHeroSkillUnlockReq& request) {
  enum { kUnlocked, kUnknown, kTooFew };
  Role& role = *session.role;
  protocol::NewHeroSkillUnlockAck answer;
  // The first entry of this list is the price that is checked and taken.
  const std::vector<ItemCount> price = GetItemList(GetGameData(DataFileHeroSkill, request.skillid()).GetChar("Unlock"));
  // The order matters: an empty price ends the check before price[0] is read. It also covers
  // skills without a price in the table.
  answer.set_result(price.empty() || !role.Hero(request.heroid())   ? kUnknown
                    : role.ItemAmount(price[0].id) < price[0].count ? kTooFew
                                                                    : kUnlocked);
  if (answer.result() == kUnlocked) {
    GiveItem(session, price[0].id, -price[0].count);
    RecruitsOf(role).extraSkills.insert({request.heroid(), request.skillid()});
  }
  // Sent in all cases; the result tells the game whether the skill was unlocked.
  session.Send(NEW_HERO_SKILL_UNLOCK_ACK, answer);
}

void RefuseBonds(Session& session) { session.Refuse(HERO_BOND_INFO_REQ, "Your heroes have no bonds yet."); }
}  // namespace

// The answer names the hero in both cases. If the player has the hero already, it also names the
// fragments given in its place, and the quality has no effect on the role.
protocol::EnlistAwardHero GiveHero(Session& session, int id, int quality) {
  constexpr int kFragments = 10;
  protocol::EnlistAwardHero given;
  given.mutable_hero()->set_id(id);
  given.mutable_hero()->set_quality(quality);
  if (!session.role->Hero(id)) {
    session.Send(SYNC_HERO_INFO, session.role->AddHero(id, 1, quality));
    // The formations are sent only if the new hero has joined one, and after the hero, so the game
    // knows the hero they refer to.
    if (JoinCampaign(*session.role, id)) SendFormations(session);
    return given;
  }
  const int piece = GetGameData(DataFileHeroBase, id).GetInt("PiecesID");
  GiveItem(session, piece, kFragments);
  given.mutable_convertpiece()->set_id(piece);
  given.mutable_convertpiece()->set_amount(kFragments);
  return given;
}

ANSWERS(Recruitment) {
  answers.atLogin.push_back(&SendOffers);
  answers.everyFrame.push_back(&RenewLegends);
  answers.Add(ENLIST_REQ, &Recruit);
  answers.Add(TEMP_HERO_INFO_REQ, &ShowHero);
  answers.Add(NEW_HERO_SKILL_REQ, &SendExtraSkills);
  answers.Add(NEW_HERO_SKILL_UNLOCK_REQ, &UnlockExtraSkill);
  answers.Add(HERO_BOND_INFO_REQ, &RefuseBonds);
}

}  // namespace practice
