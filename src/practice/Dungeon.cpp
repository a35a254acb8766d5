// The roguelike dungeon. Each run has three layers of twelve rounds. The game's texts describe what its buffs do.

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Fight.h"
#include "Enum/March.h"
#include "Enum/Roguelike.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Expeditions.h"
#include "practice/Fights.h"
#include "practice/Heroes.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "practice/events/Events.h"
#include "protobuf/march3.pb.h"
#include "protobuf/rogue3.pb.h"

namespace practice {
// Plays a dungeon run for one player, who starts it with a ticket, picks a hero and a buff, and
// then passes rounds until the last one is over or too many fights are lost. The handlers share
// one Dungeon record per role, which they get through DungeonOf and change in place. StartRun
// draws the offer, ChooseHero turns it into an army, and ChooseRound, AnswerEntry and Fight play
// the rounds. A finished round goes through PassRound, and SendRun shows the new state. The run's
// status must be 0 for a round to be played: other values wait for the choice of a hero or a
// reward.
struct Dungeon {
  protocol::RougeBattleInfo run;            // the current run, or the last one after its end
  protocol::RougeNewFightChooseInfo offer;  // the heroes, soldiers and buffs for the start of a run
  protocol::OpenRoundChooseInfo kinds;      // the kinds of rounds that the player can choose from
  protocol::RandomEntryInfo entry;          // the star sign or event that the player can accept
  bool stronger = false;                    // a bonus for the next fight, which the player has bought
  int64_t joining = 0;                      // soldiers who join the run after the last fight
  int highest = 0, total = 0;               // the highest passed round, and the number of all passed ones
  int paidRounds = 0;                       // the highest round that has given a talent point
  int64_t talentPoints = 0;
  std::set<int> talents;
  int64_t ticketsOn = 0;  // the day of the last free tickets
};
// Every field is listed, so an open offer and soldiers who are still to join are kept along with
// the run. A new field belongs in this list too.
void Keep(Saved& saved, Dungeon& dungeon) {
  KEEP_ALL(saved, dungeon, run, offer, kinds, entry, stronger, joining, highest, total, paidRounds, talentPoints, talents,
           ticketsOn);
}

namespace {
using protocol::RougeBattleInfo;
using protocol::SingleInt32;

constexpr int kLayers = 3, kRounds = 12;  // kRounds per layer
constexpr int kTicket = 17658, kTicketsADay = 3;
// Talent 305 adds one defeat to kDefeats, and talents 301 to 304 each add a tenth of kFirstTroops.
constexpr int64_t kDefeats = 3, kArmyMax = 4000, kFirstTroops = 1000;
constexpr int kBuffCost = 20, kBuffPercent = 20;
// The values are the IDs in the offer and in the player's choice. StartRun counts from the first
// to the last, so they must have no gaps.
enum GodBuffs { kManyTroops = 1, kStrongTroops, kForgives, kManyCoins };
enum Rewards { kTroops = 1, kHero, kEquip };

Dungeon& DungeonOf(const Session& session) { return session.role->records.Of<Dungeon>("Dungeon"); }
// PassRound writes this record, and the event reads its points from it.
constexpr char kBestRound[] = "dungeonRound";  // a record that lasts as long as the current event

// A run that was never started has round 0. Passing the last round leaves round 37 with a maximum
// of 36, which ends the run just as the last allowed defeat does.
bool IsRunning(const RougeBattleInfo& run) {
  return run.round() && run.round() <= run.maxround() && run.losepoint() < run.maxlosepoint();
}
// Rounds count from 1, so one is taken off before the remainder and added again: round 12 gives
// 12, and round 13 gives 1.
int LayerRound(int round) { return (round - 1) % kRounds + 1; }
// Places 6 and 12 of a layer have a boss, and 3 and 9 have a box. The test for 6 must come first,
// because its multiples can be divided by 3 as well.
int TypeOf(int round) {
  const int place = LayerRound(round);
  if (place % 6 == 0) return ROUND_TYPE_BOSS;
  return place % 3 == 0 ? ROUND_TYPE_BOX : ROUND_TYPE_NORMAL;
}
// Callers use the count as the number of steps by which a bonus grows.
int CountLearned(const Dungeon& dungeon, std::initializer_list<int> talents) {
  return static_cast<int>(std::ranges::count_if(talents, [&](int id) { return dungeon.talents.contains(id); }));
}

// ---- Rewards

void SendAward(Session& session, int type, int id, int amount = 0) {
  protocol::NewAwardAck award;
  award.set_awardtype(type);
  award.set_param(id);
  if (amount) award.set_param2(amount);
  session.Send(ROUGE_GET_NEW_AWARD_NTF, award);
}

// Adds random soldiers, but not more than the run has room for. Each layer gives the next level, whose types are 4 higher.
void GiveTroops(Session& session, int64_t count) {
  Dungeon& dungeon = DungeonOf(session);
  RougeBattleInfo& run = dungeon.run;
  // The buff's extra half is added before the limit, so it can't push the army over its maximum:
  // 400 soldiers become 600, but an army of 3700 out of 4000 takes only 300 of them.
  if (run.godofbuffid() == kManyTroops) count += count / 2;
  count = std::min(count, run.armymax() - SoldiersIn(run.armylist()));
  if (count <= 0) return;
  // Rounds 1 to 12 give types 1 to 3, and round 13 gives types 5 to 7. The fourth type of a level
  // is never drawn here.
  const int layer = (run.round() - 1) / kRounds, type = layer * 4 + zgame::Random(1, 3);
  protocol::ProArmyInfo& troops = TroopsOf(*run.mutable_armylist(), type);
  troops.set_armycount(troops.armycount() + count);
  SendAward(session, AWARD_TYPE_ARMY, type, static_cast<int>(count));
}

// Adds a random hero whom the run doesn't have yet, with the current round as the level. If there
// is none left, the player gets 300 soldiers instead. The quality starts at 2 and reaches 6 with
// all four talents.
void GiveHero(Session& session) {
  Dungeon& dungeon = DungeonOf(session);
  auto& heroes = *dungeon.run.mutable_herose()->mutable_list();
  std::vector<int> others;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileHeroBase); ++i) {
    const zgame::DataRow hero = GetDataManager().GetGameDataByIndex(DataFileHeroBase, i);
    const bool follows = hero.GetInt("PiecesID") > 0;  // heroes without fragments are only enemies
    if (follows && std::ranges::find(heroes, hero.GetInt("ID"), &protocol::BaseHero::id) == heroes.end())
      others.push_back(hero.GetInt("ID"));
  }
  if (others.empty()) return GiveTroops(session, 300);
  const int id = others[zgame::Random(0, static_cast<int>(others.size()) - 1)];
  const int quality = 2 + CountLearned(dungeon, {201, 202, 203, 204});
  // A temporary role builds the hero, which is then stored in the run. The player's own heroes
  // stay as they are.
  Role nobody;
  *heroes.Add() = nobody.AddHero(id, dungeon.run.round(), quality);
  SendAward(session, AWARD_TYPE_HERO, id, quality);
}

// Adds a random piece of exactly one grade, from 1 up to 5 with all four talents, or 300 soldiers
// if none is left. Pieces that the run already has are left out, so Equip can find a piece by its
// ID alone. A new piece isn't worn until the player puts it on.
void GiveEquip(Session& session) {
  Dungeon& dungeon = DungeonOf(session);
  const int grade = 1 + CountLearned(dungeon, {101, 102, 103, 104});
  std::vector<int> pieces;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileEquipment); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileEquipment, i);
    const auto& owned = dungeon.run.equips();
    if (row.GetInt("Quality") == grade &&
        std::ranges::find(owned, row.GetInt("ID"), &protocol::RougeEquips::equipid) == owned.end())
      pieces.push_back(row.GetInt("ID"));
  }
  if (pieces.empty()) return GiveTroops(session, 300);
  protocol::RougeEquips& equip = *dungeon.run.add_equips();
  equip.set_equipid(pieces[zgame::Random(0, static_cast<int>(pieces.size()) - 1)]);
  equip.set_color(grade);
  SendAward(session, AWARD_TYPE_EQUIP, equip.equipid());
}

// Takes soldiers from the front of the list and carries the rest over to the next troop: a loss of
// 150 from troops of 100 and 200 leaves 0 and 150. Empty troops are then removed. A count of 0
// does only this cleaning, and a count above the whole army leaves no troops at all.
void LoseTroops(RougeBattleInfo& run, int64_t count) {
  for (protocol::ProArmyInfo& troop : *run.mutable_armylist()) {
    const int64_t lost = std::min(count, troop.armycount());
    troop.set_armycount(troop.armycount() - lost);
    count -= lost;
  }
  auto& troops = *run.mutable_armylist();
  troops.erase(std::remove_if(troops.begin(), troops.end(), [](const auto& troop) { return !troop.armycount(); }),
               troops.end());
}

// Sends the run. First adds soldiers who join after a fight: the game requests the run once it has shown the fight.
void SendRun(Session& session, int command = ROUGE_FIGHT_NTF) {
  Dungeon& dungeon = DungeonOf(session);
  // The number is cleared as it is read, so the soldiers join only once, however often the run is
  // sent. They are added before the message goes out, so that it already shows them.
  if (const int64_t joining = std::exchange(dungeon.joining, 0)) GiveTroops(session, joining);
  // The points outlast the runs and are counted in Dungeon. The run only carries a copy for the
  // game.
  dungeon.run.set_talentpoint(dungeon.talentPoints);
  session.Send(command, dungeon.run);
}

// ---- Layers and rounds

void SetLayer(RougeBattleInfo& run) {
  // After the last round the run stands at round 37, which would give a fourth layer. The limit
  // keeps the third one on show.
  const int layer = std::min((run.round() - 1) / kRounds, kLayers - 1);
  run.clear_layerinfo();
  for (int place = 1; place <= kRounds; ++place) {
    protocol::RoundInfo& round = *run.add_layerinfo();
    round.set_round(layer * kRounds + place);
    round.set_layer(layer + 1);
    round.set_layerround(place);
    round.set_roundtype(TypeOf(place));
  }
}

// Raises all soldiers by one level, at the start of a new layer.
void Promote(RougeBattleInfo& run) {
  // Must match the step between levels in GiveTroops and EnemyType: type 2 becomes 6.
  constexpr int kKinds = 4;
  for (protocol::ProArmyInfo& troop : *run.mutable_armylist()) troop.set_armytype(troop.armytype() + kKinds);
}

// Closes the current round, however it was passed, and opens the next one. The records are taken
// before the number goes up. The old kinds and entry must be cleared, because OfferKinds and
// OfferEntry draw something new only when they are empty.
void PassRound(Session& session) {
  constexpr int kPaying = 12;
  Dungeon& dungeon = DungeonOf(session);
  RougeBattleInfo& run = dungeon.run;
  const int round = run.round();
  dungeon.highest = std::max(dungeon.highest, round);
  int& best = ThisRound(*session.role).Of<int>(kBestRound);
  best = std::max(best, round);
  ++dungeon.total;
  // Each of the first twelve rounds gives a point once, not once per run. A player who was paid up
  // to round 5 gets nothing for rounds 1 to 5 of the next run, and a point again for round 6.
  if (round <= kPaying && round > dungeon.paidRounds) {
    dungeon.paidRounds = round;
    ++dungeon.talentPoints;
  }
  run.set_round(round + 1);
  run.set_status(0);
  // The comparison gives 1 before a boss and 0 otherwise. So BuyBuff can sell its bonus before a
  // boss, and an offer left over from a defeat ends with the round.
  run.set_tempbufftimes(TypeOf(round + 1) == ROUND_TYPE_BOSS);
  dungeon.kinds = {};
  dungeon.entry = {};
  // Round 13 is the first place of the second layer. The old soldiers rise there to the level of
  // those whom GiveTroops adds from then on.
  if (LayerRound(round + 1) == 1) Promote(run);
  SetLayer(run);
}

// The buff doubles the coins first, then each talent adds a tenth, and fractions are dropped: 8
// coins become 16, and both talents make it 16 + 3 = 19.
ItemList CoinsFor(const Dungeon& dungeon, bool elite) {
  int64_t coins = elite ? 8 : 4;
  if (dungeon.run.godofbuffid() == kManyCoins) coins *= 2;
  coins += coins * CountLearned(dungeon, {401, 403}) / 10;
  return {{ROGUELIKE_ITEM_ID, coins}};
}

// ---- Start of a run

void SendEvent(Session& session) {
  Dungeon& dungeon = DungeonOf(session);
  const int64_t today = DayOf(zgame::DeviceTime()) + 1;
  // Tickets are filled up to three, not added to the old ones: a player with one gets two, and a
  // player with five keeps five.
  const int missing = kTicketsADay - session.role->ItemAmount(kTicket);
  // The day is noted even if no ticket is missing. Whoever opens the event with three tickets and
  // uses one gets no other on the same day.
  const bool isNewDay = std::exchange(dungeon.ticketsOn, today) != today;
  if (isNewDay && missing > 0) GiveItem(session, kTicket, missing);
  protocol::RougeEventInfo event;
  event.set_status(IsRunning(dungeon.run));
  event.set_round(dungeon.run.round());
  event.set_maxround(kLayers * kRounds);
  event.set_hightestround(dungeon.highest);
  event.set_totalround(dungeon.total);
  session.Send(ROUGE_EVENT_ACK, event);
}

// Replaces the old run, even one that is still going, while records, talents and points stay. The
// new run waits in its first status until ChooseHero, so no round can be played before that.
void StartRun(Session& session) {
  Dungeon& dungeon = DungeonOf(session);
  if (!session.role->ItemAmount(kTicket)) return session.Refuse(ROUGE_NEW_FIGHT_REQ, "You have no ticket for a new run.");
  GiveItem(session, kTicket, -1);
  dungeon.run = {};
  dungeon.stronger = false;
  // Otherwise, soldiers who were still to join the old run would be added to the new one by
  // SendRun below.
  dungeon.joining = 0;
  RougeBattleInfo& run = dungeon.run;
  run.set_status(RSTATUE_CHOSE_HEROS);
  run.set_round(1);
  run.set_maxround(kLayers * kRounds);
  run.set_maxlosepoint(kDefeats + CountLearned(dungeon, {305}));
  run.set_armymax(kArmyMax);
  SetLayer(run);
  dungeon.kinds = {};
  dungeon.entry = {};
  dungeon.offer = {};
  // Each of the four talents adds 100 soldiers, so the offer goes from 1000 up to 1400.
  dungeon.offer.set_armynum(kFirstTroops + kFirstTroops * CountLearned(dungeon, {301, 302, 303, 304}) / 10);
  for (int buff = kManyTroops; buff <= kManyCoins; ++buff) dungeon.offer.add_godofbuffid(buff);
  // The three heroes have neighbouring IDs: a start at 7 offers 7, 8 and 9.
  const int first = zgame::Random(1, 7);
  for (int hero = first; hero < first + 3; ++hero) {
    Role nobody;
    *dungeon.offer.mutable_herose()->add_list() = nobody.AddHero(hero, 1, 2 + CountLearned(dungeon, {201, 202, 203, 204}));
  }
  SendRun(session, ROUGE_FIGHT_ACK);
}

void Continue(Session& session) {
  if (!IsRunning(DungeonOf(session).run)) return session.Refuse(ROUGE_CONTINUE_FIGHT_REQ, "This run is over.");
  SendRun(session, ROUGE_FIGHT_ACK);
}

// The offer was drawn by StartRun and is stored, so asking again shows the same heroes.
void SendOffer(Session& session) {
  const Dungeon& dungeon = DungeonOf(session);
  if (dungeon.run.status() != RSTATUE_CHOSE_HEROS)
    return session.Refuse(ROUGE_GET_NEWFIGHT_CHOOSE_LIST_REQ, "This run has already begun.");
  session.Send(ROUGE_NEWFIGHT_CHOOSE_NTF, dungeon.offer);
}

// Turns the offer into an army. The hero and the buff must both come from the stored offer, and
// the status lets this happen only once per run.
void ChooseHero(Session& session, const protocol::ChoseHeroInfo& choice) {
  Dungeon& dungeon = DungeonOf(session);
  RougeBattleInfo& run = dungeon.run;
  const auto& heroes = dungeon.offer.herose().list();
  const auto hero = std::ranges::find(heroes, choice.heroid(), &protocol::BaseHero::id);
  if (run.status() != RSTATUE_CHOSE_HEROS || hero == heroes.end() ||
      !TableFind(dungeon.offer.godofbuffid(), choice.godofbuffid()))
    return session.Refuse(ROUGE_CHOOSE_HERO_REQ, "This hero can't begin the run.");
  run.set_status(0);
  // Must be set before the gifts below: GiveEquip and GiveHero can fall back to GiveTroops, which
  // reads the buff.
  run.set_godofbuffid(choice.godofbuffid());
  // This comes on top of talent 305, so with both it is the fifth defeat that ends the run.
  if (choice.godofbuffid() == kForgives) run.set_maxlosepoint(run.maxlosepoint() + 1);
  *run.mutable_herose()->add_list() = *hero;
  // For 1100 soldiers, the types get 1102 / 3 = 367, 1101 / 3 = 367 and 1100 / 3 = 366.
  for (const int64_t type : {1, 2, 3})  // rounds up for the first types, so that the sum is right
    TroopsOf(*run.mutable_armylist(), static_cast<int>(type)).set_armycount((dungeon.offer.armynum() + 3 - type) / 3);
  if (dungeon.talents.contains(105)) GiveEquip(session);
  if (dungeon.talents.contains(205)) GiveHero(session);
  SendRun(session);
}

// ---- Rounds

bool IsAt(const RougeBattleInfo& run, int type) { return IsRunning(run) && !run.status() && TypeOf(run.round()) == type; }

// Offers a fight against infantry, archers, cavalry or battering rams, a harder fight, and a round without a fight.
void OfferKinds(Session& session) {
  Dungeon& dungeon = DungeonOf(session);
  if (!IsAt(dungeon.run, ROUND_TYPE_NORMAL))
    return session.Refuse(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_REQ, "There is nothing to choose now.");
  // The list stays until PassRound clears it, because ChooseRound and RefusalReason accept only
  // kinds that are in it.
  if (!dungeon.kinds.chooseids_size()) {
    const int round = dungeon.run.round();
    // The kinds follow from the round alone. Round 7 offers 1 + 3 = 4, the harder fight 5 + 1 = 6,
    // and the entry after ENTRY_TYPE_STAR, which is an event.
    for (const int kind : {1 + round % 4, 5 + round % 3, ENTRY_TYPE_STAR + round % 2}) dungeon.kinds.add_chooseids(kind);
  }
  session.Send(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_NTF, dungeon.kinds);
}

void OfferEntry(Session& session, int type) {
  constexpr int kStarSigns = 30, kEvents = 20;
  Dungeon& dungeon = DungeonOf(session);
  protocol::RandomEntryInfo& entry = dungeon.entry;
  // An entry that was already drawn is sent again unchanged, so asking twice doesn't bring another
  // one.
  if (!entry.id()) {
    entry.set_entrytype(type);
    // Chooses an event, or a star sign that the run doesn't have yet.
    do entry.set_id(zgame::Random(1, type == ENTRY_TYPE_STAR ? kStarSigns : kEvents));
    while (type == ENTRY_TYPE_STAR && TableFind(dungeon.run.starsigns(), entry.id()));
  }
  session.Send(ROUGE_RANDOM_ENTRY_INFO_NTF, entry);
}

// The same request serves two choices. In a normal round the number is a kind without a fight, and
// in a box round or after a boss it is a reward. Kinds with a fight are refused here, because they
// arrive as a march in Fight.
void ChooseRound(Session& session, const SingleInt32& choice) {
  Dungeon& dungeon = DungeonOf(session);
  const int id = choice.id();
  if (IsAt(dungeon.run, ROUND_TYPE_NORMAL) && id >= ENTRY_TYPE_STAR && TableFind(dungeon.kinds.chooseids(), id))
    return OfferEntry(session, id);
  const bool rewards = IsAt(dungeon.run, ROUND_TYPE_BOX) || dungeon.run.status() == RSTATUE_AFTER_BOSS;
  if (!rewards || id < kTroops || id > kEquip) return session.Refuse(ROUGE_CHOOSE_ROUND_REQ, "You can't choose that now.");
  if (id == kTroops) GiveTroops(session, 400);
  if (id == kHero) GiveHero(session);
  if (id == kEquip) GiveEquip(session);
  // The reward comes before the next round begins. Soldiers chosen after round 12 still get the
  // old level, and PassRound then raises them with the others.
  PassRound(session);
  SendRun(session);
}

// There are four events. Higher IDs repeat them with other texts.
void PlayEvent(Session& session, int event) {
  RougeBattleInfo& run = DungeonOf(session).run;
  enum { kCamp = 1, kSmith, kPriestess };
  // IDs from 1 to 20 give each event five times: 1, 5, 9, 13 and 17 are the camp. Multiples of 4
  // bring coins.
  switch (event % 4) {
    case kCamp:
      if (zgame::Random(1, 3) == 1) LoseTroops(run, 150);
      else GiveTroops(session, zgame::Random(100, 300));
      return;
    case kSmith:
      LoseTroops(run, 200);
      GiveEquip(session);
      return;
    case kPriestess:
      LoseTroops(run, 300);
      // Takes back one defeat, but never goes below 0.
      run.set_losepoint(std::max<int64_t>(0, run.losepoint() - 1));
      return;
    default: GiveItem(session, ROGUELIKE_ITEM_ID, 10);
  }
}

// Any answer but ENTRY_CONFIRMED declines the offer. The round is passed all the same.
void AnswerEntry(Session& session, const SingleInt32& answer) {
  Dungeon& dungeon = DungeonOf(session);
  const protocol::RandomEntryInfo entry = dungeon.entry;
  if (!entry.id()) return session.Refuse(ROUGE_CONFIRM_ENTRY_REQ, "Nothing is offered any more.");
  const bool accepts = answer.id() == ENTRY_CONFIRMED, isStar = entry.entrytype() == ENTRY_TYPE_STAR;
  if (accepts && isStar) {
    // This returns before PassRound, so the entry stays open. The player can drop a sign and
    // accept again, or decline.
    if (dungeon.run.starsigns_size() >= MAX_STARSIGN_NUM - 1)
      return session.Refuse(ROUGE_CONFIRM_ENTRY_REQ, "Three star signs already shine on this run.");
    dungeon.run.add_starsigns(entry.id());
    SendAward(session, AWARD_TYPE_STAR, entry.id());
  }
  if (accepts && !isStar) PlayEvent(session, entry.id());
  if (!SoldiersIn(dungeon.run.armylist())) GiveTroops(session, 100);  // without soldiers, the player couldn't continue
  PassRound(session);
  SendRun(session);
}

// Makes room for another sign. If the run doesn't have the given one, nothing changes and the run
// is just sent again.
void DropStar(Session& session, const SingleInt32& sign) {
  auto& signs = *DungeonOf(session).run.mutable_starsigns();
  signs.erase(std::remove(signs.begin(), signs.end(), sign.id()), signs.end());
  SendRun(session);
}

// ---- Fights

// Returns the bonus of the star signs in percent. Every five signs repeat the kinds: infantry, archers, other soldiers, all
// soldiers, fewer losses. The last three signs count twice.
int StarBonus(const RougeBattleInfo& run, int kind) {
  // Sign 1 has (1 - 1) % 5 = 0 and gives infantry 10 percent. Sign 29 has 28 % 5 = 3 and counts
  // twice, so all soldiers get 5 * 2 = 10 percent.
  constexpr int kStrongFrom = 28;
  int percent = 0;
  for (const int sign : run.starsigns())
    if ((sign - 1) % 5 == kind) percent += (kind == 3 ? 5 : 10) * (sign >= kStrongFrom ? 2 : 1);
  return percent;
}

// Returns the bonuses of the run as a number of additional soldiers.
int64_t BonusSoldiers(const Dungeon& dungeon, const google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops) {
  const RougeBattleInfo& run = dungeon.run;
  // The percentages are added up, not multiplied. For 1000 infantry, one infantry sign and the
  // bought bonus make 10 + 20 = 30 percent, which is 300 more soldiers.
  double everybody = StarBonus(run, 3) + 5 * CountLearned(dungeon, {402, 404, 405}) + (dungeon.stronger ? kBuffPercent : 0);
  if (run.godofbuffid() == kStrongTroops) everybody += 15;
  for (const protocol::RougeEquips& equip : run.equips())
    if (equip.isequiped())
      for (const ItemCount& buff : GetItemList(GetGameData(DataFileEquipment, equip.equipid()).GetChar("Buff")))
        // In hundredths of a percent. Only a tenth of it counts, because it helps only some of the soldiers.
        everybody += static_cast<double>(buff.count) / 1000;
  double soldiers = 0;
  for (const protocol::ProArmyInfo& troop : troops) {
    const int kind = GetGameData(DataFileWarriorData, troop.armytype()).GetInt("INT_AtkType");
    // Whatever is neither infantry nor archers falls under the third kind of star sign.
    const int star = kind == TROOP_INFANTRY ? 0 : kind == TROOP_ARCHER ? 1 : 2;
    soldiers += static_cast<double>(troop.armycount()) * (everybody + StarBonus(run, star)) / 100;
  }
  return static_cast<int64_t>(soldiers);
}

// Round 10 has 150 + 450 = 600 soldiers, or 900 in a harder fight. Dividing last matters, because
// 3 / 2 alone would be cut to 1.
int64_t EnemyCount(int round, bool elite) { return (150 + round * 45) * (elite ? 3 : 2) / 2; }
// Returns the soldiers' type for a kind of round: infantry, archers, cavalry or battering rams.
int EnemyType(int round, int kind) {
  // Kinds 5 to 7 are the harder fights and repeat the types of kinds 1 to 3. The first place only
  // fills the array, since BossOf asks for kinds 1 to 3. Kind 2 in round 13 gives 4 + 3 = 7.
  constexpr int kTypes[] = {0, 1, 3, 2, 4, 1, 3, 2};
  return (round - 1) / kRounds * 4 + kTypes[kind];
}

// The soldiers depend on the round alone, so Scout shows the same ones that FightOf uses later.
// Round 12 has heroes 2 to 4 and 1035 / 3 = 345 soldiers of each type.
protocol::RougeScoutAck BossOf(int round) {
  protocol::RougeScoutAck boss;
  for (int hero = round / 6; hero < round / 6 + 3; ++hero) {
    Role nobody;
    *boss.mutable_herose()->add_list() = nobody.AddHero(hero, round, 6);
  }
  for (const int kind : {1, 2, 3}) {
    protocol::ProArmyInfo& troop = *boss.add_armylist();
    troop.set_armytype(EnemyType(round, kind));
    troop.set_armycount(EnemyCount(round, true) / 3);
  }
  return boss;
}

// Builds both sides and lets Decide settle the fight. The heroes are taken from the run, and a
// hero in the march whom the run doesn't have is left out. Kind 0 is the boss. This must happen
// before Fight clears the bought bonus, which BonusSoldiers reads.
protocol::FightReport FightOf(const Session& session, const protocol::MarchReqInfo& march, int kind) {
  const Dungeon& dungeon = DungeonOf(session);
  const int round = dungeon.run.round();
  protocol::FightReport fight;
  protocol::FightUser &attacker = *fight.mutable_attacker(), &defender = *fight.mutable_defender();
  SetUser(attacker, session.role->user);
  attacker.set_maptroopid(1);
  std::vector<int> leaders(march.slaveherolist().begin(), march.slaveherolist().end());
  leaders.push_back(march.heroid());
  for (const protocol::BaseHero& hero : dungeon.run.herose().list())
    if (TableFind(leaders, hero.id())) AddHero(*attacker.mutable_herolist(), &hero);
  AddTroops(attacker, march.troops());
  defender.set_maptroopid(2);
  defender.set_name(kind ? "Shades" : "Warden of the stairs");
  if (kind) {
    AddTroops(defender, EnemyType(round, kind), EnemyCount(round, kind > 4));
  } else {
    const protocol::RougeScoutAck boss = BossOf(round);
    AddTroops(defender, boss.armylist());
  }
  Decide(session.practice.world, fight, BonusSoldiers(dungeon, march.troops()));
  return fight;
}

// Removes the killed soldiers from the run, except those whom a star sign saves. The wounded recover at once.
void ApplyLosses(Dungeon& dungeon, const protocol::FightUser& army) {
  // With 20 percent spared, 200 killed soldiers cost the run only 160. The limit of 100 below
  // keeps several signs from turning losses into gains.
  const int spared = StarBonus(dungeon.run, 4);
  for (const protocol::ProFightTroop& fallen : army.troop()) {
    protocol::ProArmyInfo& troop = TroopsOf(*dungeon.run.mutable_armylist(), fallen.warriorresid());
    troop.set_armycount(troop.armycount() - fallen.killedcnt() * (100 - std::min(spared, 100)) / 100);
  }
  // Takes nobody else, but removes the troops that are now empty.
  LoseTroops(dungeon.run, 0);
}

// Returns the text of the refusal, or null if the fight can begin. Kind 0 asks for the boss, and
// other kinds must be in the list that OfferKinds has stored. The heroes aren't checked here,
// because FightOf picks only those of the run.
const char* RefusalReason(const Dungeon& dungeon, const protocol::MarchReqInfo& march) {
  const int kind = march.param();
  const bool isBoss = !kind && IsAt(dungeon.run, ROUND_TYPE_BOSS);
  const bool isOffered =
      IsAt(dungeon.run, ROUND_TYPE_NORMAL) && kind < ENTRY_TYPE_STAR && TableFind(dungeon.kinds.chooseids(), kind);
  if (!isBoss && !isOffered) return "Nobody fights there now.";
  for (const protocol::ProArmyInfo& troop : march.troops()) {
    const auto& own = dungeon.run.armylist();
    const auto held = std::ranges::find(own, troop.armytype(), &protocol::ProArmyInfo::armytype);
    if (troop.armycount() <= 0 || held == own.end() || held->armycount() < troop.armycount())
      return "You don't have that many soldiers in this run.";
  }
  return march.troops().empty() ? "Choose soldiers for the fight." : nullptr;
}

// After a defeat, the game's page shows the current run, so this is sent first. After a victory it shows the round that was
// won, so the next round isn't sent yet.
void Fight(Session& session, const protocol::MarchReqInfo& march) {
  Dungeon& dungeon = DungeonOf(session);
  if (const char* why = RefusalReason(dungeon, march)) return session.Refuse(MARCH_REQ, why);
  const int kind = march.param();
  const protocol::FightReport fight = FightOf(session, march, kind);
  const bool won = fight.result() == ATK_WIN;
  const ItemList loot = won ? CoinsFor(dungeon, kind > 4 || !kind) : ItemList();
  // Must be read before PassRound raises the round.
  const int floor = -dungeon.run.round();  // negative, because positive floors belong to the tower
  // The bought bonus is used up by this fight, whether it was won or lost.
  dungeon.stronger = false;
  ApplyLosses(dungeon, fight.attacker());
  GiveItems(session, loot);
  KeepFight(*session.role, {.mail = ++session.practice.world.lastMail, .floor = floor, .report = fight});
  if (!won) {
    dungeon.run.set_losepoint(dungeon.run.losepoint() + 1);
    // Lets the player buy the bonus for the next try.
    dungeon.run.set_tempbufftimes(1);
    SendRun(session);
    // Set after SendRun, which would otherwise add them at once. They join when the game next
    // requests the run. Nobody joins after the last allowed defeat.
    if (IsRunning(dungeon.run)) dungeon.joining = 300;  // soldiers who join after a defeat
  } else if (kind) {
    // Counts with the round that was won, so it comes before PassRound. A harder fight in round 10
    // brings 150 + 50 = 200 soldiers.
    dungeon.joining = (kind > 4 ? 150 : 50) + 5 * dungeon.run.round();  // soldiers who join after a victory
    PassRound(session);
  } else {
    // The round isn't passed until the player picks a reward in ChooseRound. Until then, this
    // status makes IsAt false, so the same boss can't be fought again.
    dungeon.run.set_status(RSTATUE_AFTER_BOSS);
  }

  protocol::CommonFightReport report;
  report.set_atkuserid(session.role->user.id());
  report.set_atkname(session.role->user.name());
  report.set_atkicon(session.role->user.icon());
  report.set_defname(fight.defender().name());
  *report.mutable_reportinfo() = fight;
  AddItems(*report.mutable_lootitems(), loot);
  session.Send(ROUGE_FAKE_FIGHT_REPORT_ACK, report);
}

void Scout(Session& session) {
  const RougeBattleInfo& run = DungeonOf(session).run;
  if (!IsAt(run, ROUND_TYPE_BOSS)) return session.Refuse(ROUGE_FAKE_SCOUT_ENEMY_REQ, "No boss is here.");
  session.Send(ROUGE_FAKE_SCOUT_ENEMY_ACK, BossOf(run.round()));
}

void BuyBuff(Session& session, const SingleInt32&) {
  Dungeon& dungeon = DungeonOf(session);
  // The value is 1 before a boss or after a defeat. The purchase sets it to 0, so each offer is
  // sold once. The bonus then waits for the next fight, even if a round without one comes first.
  if (dungeon.run.tempbufftimes() != 1) return session.Refuse(ROUGE_DUNGEON_BUY_TEMP_BUFF_REQ, "This isn't offered now.");
  if (session.role->ItemAmount(ROGUELIKE_ITEM_ID) < kBuffCost)
    return session.Refuse(ROUGE_DUNGEON_BUY_TEMP_BUFF_REQ, "You have too few coins of the underworld.");
  GiveItem(session, ROGUELIKE_ITEM_ID, -kBuffCost);
  dungeon.run.set_tempbufftimes(0);
  dungeon.stronger = true;
  SendAward(session, AWARD_TYPE_TEMP_BUFF, 1);
}

// ---- Equipment and talents

template <int kRequest>
void Equip(Session& session, const SingleInt32& piece) {
  constexpr int kMostEquipped = 8;
  auto& equips = *DungeonOf(session).run.mutable_equips();
  const auto equip = std::ranges::find(equips, piece.id(), &protocol::RougeEquips::equipid);
  if (equip == equips.end()) return session.Refuse(kRequest, "You don't have this piece.");
  const bool on = kRequest == ROUGE_EQUIP_ON_REQ;
  // Only putting on is limited. Taking off works with any number of pieces.
  if (on && std::ranges::count_if(equips, &protocol::RougeEquips::isequiped) >= kMostEquipped)
    return session.Refuse(kRequest, "You are already wearing eight pieces.");
  equip->set_isequiped(on);
  protocol::RougeEquipList list;
  *list.mutable_equips() = equips;
  // Both requests get the same answer, with all pieces of the run and not just the changed one.
  session.Send(ROUGE_EQUIP_ON_ACK, list);
}

void SendTalents(Session& session) {
  const Dungeon& dungeon = DungeonOf(session);
  protocol::TalentListInfo list;
  // There are four rows of five talents, from 101 to 105 up to 401 to 405.
  for (int kind = 100; kind <= 400; kind += 100) {
    for (int id = kind + 1; id <= kind + 5; ++id) {
      protocol::TalentAckInfo& talent = *list.add_alltalentlist();
      talent.set_talentid(id);
      talent.set_islearned(dungeon.talents.contains(id));
    }
  }
  list.set_talentpoint(dungeon.talentPoints);
  session.Send(ROUGE_DUNGEON_TALENT_LIST_ACK, list);
}
void Learn(Session& session, const SingleInt32& talent) {
  Dungeon& dungeon = DungeonOf(session);
  // ID 203 is row 2, place 3. A row is learned in order, so 203 needs 202, while 201 needs no
  // other talent.
  const int id = talent.id(), kind = id / 100, place = id % 100;
  const bool exists = kind >= 1 && kind <= 4 && place >= 1 && place <= 5;
  if (!exists || dungeon.talents.contains(id) || (place > 1 && !dungeon.talents.contains(id - 1)))
    return session.Refuse(ROUGE_DUNGEON_BUY_TALENT_REQ, "You can't learn that now.");
  if (dungeon.talentPoints < 1) return session.Refuse(ROUGE_DUNGEON_BUY_TALENT_REQ, "You have no talent points.");
  --dungeon.talentPoints;
  dungeon.talents.insert(id);
  SendTalents(session);
}
}  // namespace

// Links the requests to their handlers, and the event's points to the best round. Fight is
// registered as the target of a march, so it doesn't appear among the answers.
ANSWERS(Dungeon) {
  EventKind& kind = EventOf(SOLO_EVENT_ROUGE_LIKE);
  kind.needs = {SOLO_EVENT_ROUGE_LIKE_SHOP};
  kind.best = 27;
  kind.points = [](const Role& role) -> int64_t { return ThisRound(role).Of<int>(kBestRound); };
  kind.ways.emplace();
  kind.describe = [](protocol::EventInfo& event) { event.clear_rewards(); };  // no rewards for points
  answers.Add(ROUGE_EVENT_REQ, &SendEvent);
  answers.Add(ROUGE_NEW_FIGHT_REQ, &StartRun);
  answers.Add(ROUGE_CONTINUE_FIGHT_REQ, &Continue);
  answers.Add(ROUGE_GET_NEWFIGHT_CHOOSE_LIST_REQ, &SendOffer);
  answers.Add(ROUGE_CHOOSE_HERO_REQ, &ChooseHero);
  // The lambda is needed because SendRun has a second parameter, and its default doesn't count
  // when a function is passed by address.
  answers.Add(ROUGE_DUNGEON_REFRESH_REQ, [](Session& session) { SendRun(session); });
  answers.Add(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_REQ, &OfferKinds);
  answers.Add(ROUGE_CHOOSE_ROUND_REQ, &ChooseRound);
  answers.Add(ROUGE_CONFIRM_ENTRY_REQ, &AnswerEntry);
  answers.Add(ROUGE_STAR_SIGN_DROP_REQ, &DropStar);
  answers.Add(ROUGE_FAKE_SCOUT_ENEMY_REQ, &Scout);
  answers.Add(ROUGE_DUNGEON_BUY_TEMP_BUFF_REQ, &BuyBuff);
  answers.Add(ROUGE_EQUIP_ON_REQ, &Equip<ROUGE_EQUIP_ON_REQ>);
  answers.Add(ROUGE_EQUIP_OFF_REQ, &Equip<ROUGE_EQUIP_OFF_REQ>);
  answers.Add(ROUGE_DUNGEON_TALENT_LIST_REQ, &SendTalents);
  answers.Add(ROUGE_DUNGEON_BUY_TALENT_REQ, &Learn);
  March_To(SEND_TYPE_ROUGE_LIKE, Fight);
}

}  // namespace practice
