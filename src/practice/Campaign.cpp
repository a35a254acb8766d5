/*
 * Decides which stages are open, runs their hero battles and hands out drops, sweeps and chests.
 * All progress is in one Campaign record per role, and handlers get it through UpdatedCampaign,
 * which first resets the daily challenges and opens the next stages. StartBattle stores a scene
 * under a new battle ID. SendResult later judges that battle, and RewardVictory records the stars
 * and pays the drops. The next call of UpdatedCampaign sees the victory and moves on, so stages
 * open without a separate step.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Fight.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/City.h"
#include "practice/HeroBattle.h"
#include "practice/Heroes.h"
#include "practice/Purse.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/herofight.pb.h"

// The player's campaign: its chapters, the hero battles for its stages, and the chests.

namespace practice {

using protocol::OneChapter;
using protocol::OneDungeon;
using zgame::DataRow;

struct Campaign {
  protocol::ChapterList chapters;
  int stage = 0;      // of the current battle, or 0
  int fights = 0;     // ID of the last battle
  int64_t day = 0;    // for which the challenges are counted
  std::set<int> met;  // enemies that the player was introduced to
  // The result of the last battle. It is sent again on request, because it can be lost with the connection.
  protocol::SyncFightResult ended;
};
void Keep(Saved& saved, Campaign& campaign) { KEEP_ALL(saved, campaign, chapters, stage, fights, day, met, ended); }

namespace {
// A stage's number is its chapter times 100 plus its place: 101 is the first stage of chapter 1,
// and 5051 belongs to chapter 50.
constexpr int kFirstStage = 101, kFirstElite = 151, kFirstEventChapter = 50;
constexpr int kFirstHero = 4;  // joins the player after the first victory
constexpr int kUsualQuality = 2;
constexpr int64_t kDay = 86'400'000;

DataRow RowOf(int stage) { return GetGameData(DataFileDungeon, stage); }
bool IsElite(int stage) { return RowOf(stage).GetInt("Type") == 1; }
// One more enemy per chapter, at most four: stage 305 has 3, and stage 5051 has 4 instead of 50.
// StartBattle relies on this limit, because its list of enemies has four entries.
int EnemiesOf(int stage) { return std::min(stage / 100, 4); }  // event chapters have numbers from 50

// Returns the level of the enemies. From the third normal stage of a chapter on, each stage is harder than the one before,
// so that the player has to level up heroes.
int LevelOf(int stage) {
  constexpr int kEvent = 15, kElite = 15, kChapter = 5;
  const int chapter = stage / 100, place = stage % 100;
  // Must come before the formula, which would give chapter 50 a level of at least 245.
  if (chapter >= kFirstEventChapter) return kEvent;
  // Whole numbers, rounded down: stage 202 has level 5, stage 203 has 5 + 5 / 2 = 7, stage 204 has
  // 5 + 10 / 2 = 10. All elite stages of chapter 2 have 5 + 15 = 20.
  return kChapter * (chapter - 1) + (IsElite(stage) ? kElite : std::max(place - 2, 0) * kChapter / 2);
}

// Reads the stages from the chapter's row, where '#' separates them. Empty parts are skipped, so
// an empty cell gives an empty list and not a stage 0.
std::vector<int> StagesOf(int chapter, bool elite) {
  std::vector<int> stages;
  for (const std::string& stage :
       Split(GetGameData(DataFileChapter, chapter).GetChar(elite ? "EliteDungeonID" : "DungeonID"), '#'))
    if (!stage.empty()) stages.push_back(ToInt(stage));
  return stages;
}

// Searches the normal and the elite stages. The result points into the campaign, so callers change
// the record in place; it is null for a stage that was never added.
OneDungeon* FindStage(Campaign& campaign, int stage) {
  for (OneChapter& chapter : *campaign.chapters.mutable_list())
    for (auto* list : {chapter.mutable_list(), chapter.mutable_elitelist()})
      for (OneDungeon& record : *list)
        if (record.dungeonid() == stage) return &record;
  return nullptr;
}
// Adds an empty chapter if there is none with this number. Requests must therefore check the
// number first.
OneChapter& ChapterOf(Campaign& campaign, int number) {
  for (OneChapter& chapter : *campaign.chapters.mutable_list())
    if (chapter.chapterid() == number) return chapter;
  OneChapter& chapter = *campaign.chapters.add_list();
  chapter.set_chapterid(number);
  return chapter;
}
// Can be called repeatedly: a known stage keeps its stars and challenges. Having a record is what
// makes a stage of the usual chapters playable.
OneDungeon& AddStage(Campaign& campaign, int stage) {
  if (OneDungeon* known = FindStage(campaign, stage)) return *known;
  OneChapter& chapter = ChapterOf(campaign, stage / 100);
  OneDungeon& record = IsElite(stage) ? *chapter.add_elitelist() : *chapter.add_list();
  record.set_dungeonid(stage);
  record.set_maxchallengecnt(RowOf(stage).GetInt("MaxTimes"));
  return record;
}
// A record alone isn't enough, because open stages have one with a score of 0.
bool IsWon(Campaign& campaign, int stage) {
  const OneDungeon* record = FindStage(campaign, stage);
  return record && record->score() > 0;
}

// Returns the stage after this one. Returns the same stage if it isn't won, or if the next one is locked or doesn't exist.
int StageAfter(Campaign& campaign, int stage, int senateLevel) {
  const bool elite = IsElite(stage);
  if (!IsWon(campaign, stage)) return stage;
  const std::vector<int> here = StagesOf(stage / 100, elite), following = StagesOf(stage / 100 + 1, elite);
  // Finds the first stage with a higher number, which requires that the table lists a chapter's
  // stages in ascending order.
  const auto next = std::ranges::upper_bound(here, stage);
  // After the last stage of a chapter comes the first of the next chapter. If that has no stages,
  // the player stays where he is.
  const int after = next != here.end() ? *next : following.empty() ? stage : following[0];
  if (GetGameData(DataFileChapter, after / 100).GetInt("SenateLev") > senateLevel) return stage;
  const int opensIt = RowOf(after).GetInt("PreDungeonID");
  // A PreDungeonID of 0 means that no other stage has to be won first.
  return opensIt && !IsWon(campaign, opensIt) ? stage : after;
}

// Marks the normal stages of the first two chapters as won, for a grown player.
void WinChapters(Campaign& campaign) {
  for (const int chapter : {1, 2}) {
    for (const int stage : StagesOf(chapter, false)) {
      AddStage(campaign, stage).set_score(3);
      // Ends at the last stage that was won, not at the one after it. UpdatedCampaign then takes
      // the step into the third chapter, if the senate's level allows it.
      campaign.chapters.set_nextdungeonid(stage);
    }
  }
}

// Resets the challenges at the start of a day. Challenges that were added with items are kept until they are used.
void ResetDailyChallenges(Campaign& campaign) {
  const int64_t today = zgame::ServerTime() / kDay;
  // Stores the new day and compares the old one in a single step, so the reset runs once a day. A
  // new campaign starts with day 0 and therefore passes through here too.
  if (std::exchange(campaign.day, today) == today) return;
  for (OneChapter& chapter : *campaign.chapters.mutable_list()) {
    for (auto* list : {chapter.mutable_list(), chapter.mutable_elitelist()}) {
      for (OneDungeon& record : *list) {
        const int usual = RowOf(record.dungeonid()).GetInt("MaxTimes"),
                  added = std::max(0, record.maxchallengecnt() - usual);
        // Unused challenges carry over only up to the number that was added. With 3 usual and 2
        // added ones, 4 used leave 1, so the new maximum is 4. If none were used, 5 are left, but
        // only the 2 added ones count, and the maximum stays 5.
        record.set_maxchallengecnt(usual + std::clamp(record.maxchallengecnt() - record.challengecnt(), 0, added));
        record.set_challengecnt(0);
      }
    }
  }
}

// Creates the campaign on first use and brings it up to date. It is cheap to repeat: without a new
// day, a victory or a higher senate level, the same stages stay open.
Campaign& UpdatedCampaign(Session& session) {
  auto& campaign = session.role->records.Of<std::optional<Campaign>>("campaign");
  if (!campaign) {
    campaign.emplace();
    campaign->chapters.set_nextdungeonid(kFirstStage);
    campaign->chapters.set_nextelitedungeonid(kFirstElite);
    if (session.practice.world.beginning == Beginning::Grown) WinChapters(*campaign);
  }
  ResetDailyChallenges(*campaign);
  const int senate = session.role->SenateLevel();
  protocol::ChapterList& chapters = campaign->chapters;
  // Moves on by one stage at most per call. As long as the current stage isn't won, StageAfter
  // returns it unchanged.
  chapters.set_nextdungeonid(StageAfter(*campaign, chapters.nextdungeonid(), senate));
  chapters.set_nextelitedungeonid(StageAfter(*campaign, chapters.nextelitedungeonid(), senate));
  AddStage(*campaign, chapters.nextdungeonid());
  const int elite = chapters.nextelitedungeonid();
  // The next elite stage may still be locked. It gets its record, and with it the right to be
  // played, only after the stage named in its row is won.
  if (IsWon(*campaign, RowOf(elite).GetInt("PreDungeonID"))) AddStage(*campaign, elite);
  return *campaign;
}

void SendChapters(Session& session) { session.Send(RPG_GET_CHAPTER_ACK, UpdatedCampaign(session).chapters); }

// Sends the chapters after changes that the player didn't request: a new senate level, or a new day.
void SendChangedChapters(Session& session) { session.Send(SYNC_CHAPTER_NTF, UpdatedCampaign(session).chapters); }

// Returns the treasure hunts: stages with additional drops for the next 24 hours.
protocol::EventDungeonList TreasureHunts() {
  // Built anew for each call, so the end of the drops is counted from now. Sending the list again
  // at midnight extends it.
  protocol::EventDungeonList events;
  for (const auto& [stage, piece] :
       {std::pair(5051, 5001), std::pair(5052, 5004), std::pair(5053, 5007), std::pair(5054, 5023)}) {
    protocol::EventDungeonInfo& event = *events.add_dungeonlist();
    event.set_dungeonid(stage);
    event.set_dropendtime(zgame::DeviceTime() + kDay);
    protocol::ProItemInfo& drop = *event.add_circledroplist();
    drop.set_id(piece);
    drop.set_amount(2);
  }
  return events;
}
void SendTreasureHunts(Session& session) { session.Send(EVENT_DUNGEON_LIST, TreasureHunts()); }

// Used for battles and for sweeps, so both give the additional pieces of a treasure hunt.
ItemList DropsOf(int stage) {
  ItemList drops = GetItemList(RowOf(stage).GetChar("CommonDrop"));
  const protocol::EventDungeonList events = TreasureHunts();
  for (const protocol::EventDungeonInfo& event : events.dungeonlist())
    if (event.dungeonid() == stage) drops.push_back({event.circledroplist(0).id(), event.circledroplist(0).amount()});
  return drops;
}

// ---- Battles

// Returns the heroes in the player's formation for the campaign.
std::vector<const protocol::BaseHero*> Fighters(Role& role) {
  std::vector<const protocol::BaseHero*> heroes;
  // Places whose hero the role doesn't have are skipped. The result holds pointers to the role's
  // own heroes, so use it before they change.
  for (const protocol::PosHero& place : FormationsOf(role)[HERO_PVE_FORMATION].posherolist())
    if (const protocol::BaseHero* hero = role.Hero(place.heroid())) heroes.push_back(hero);
  return heroes;
}

// Adds a hero to one side; `times` multiplies his life. Each quality above the usual one adds the life of two levels.
void AddFighter(protocol::FightCell& side, int objectID, int hero, int level, int quality, double times = 1) {
  constexpr int kFirstLife = 500, kLife = 100, kSkill = 101;  // kLife is per level
  // At level 10 and quality 4, life is 500 + 100 * (10 + 2 * 2) = 1,900. A quality below the usual
  // one counts like the usual one and costs no life.
  const int life = kFirstLife + kLife * (level + 2 * std::max(quality - kUsualQuality, 0));
  protocol::FightHero& fighter = *side.add_herolist();
  fighter.set_objectid(objectID);
  fighter.set_heroid(hero);
  fighter.set_level(level);
  fighter.set_quanlity(quality);
  fighter.set_active(true);
  // The list holds bare values, so their order tells which attribute each one belongs to. Only
  // HERO_HP gets the life, the others get the level.
  for (int attribute = HERO_LEADERSHIP; attribute <= HERO_REPUTATION; ++attribute)
    fighter.add_fightproperty(attribute == HERO_HP ? static_cast<int64_t>(life * times) : level);
  protocol::HeroSkill& skill = *fighter.add_skilllist();
  skill.set_skillid(kSkill);
  skill.set_level(1);
}

// Sends the enemies that the player meets for the first time, so that the game explains them. Lessons do this themselves.
void IntroduceEnemies(Session& session, const protocol::FightCell& enemy) {
  protocol::ShowNewMonsterNtf unknown;
  // Inserting into `met` succeeds once per enemy, which both tests and remembers the first
  // meeting. The message goes out even if there is nobody new.
  for (const protocol::FightHero& fighter : enemy.herolist())
    if (UpdatedCampaign(session).met.insert(fighter.heroid()).second) unknown.add_monsterids(fighter.heroid());
  session.Send(SHOW_NEW_MONSTER_NTF, unknown);
}

// Checks everything that could prevent the battle before it changes the campaign, so a refused
// request leaves an earlier battle and its result as they were.
void StartBattle(Session& session, const protocol::ChallegeScence& request) {
  // Both sides share one range of object IDs. They start at 11 and 21, so they stay apart as long
  // as the player has at most ten heroes.
  constexpr int kEnemies[] = {FIRST_GENERAL_BATTLE_ENEMY_ID, 5, 7, 8}, kOwnObjects = 11, kEnemyObjects = 21;
  constexpr int64_t kTime = 90'000, kTimeToLearn = 600'000;  // in ms; the first two stages are lessons
  Campaign& campaign = UpdatedCampaign(session);
  Role& role = *session.role;
  const int stage = request.dungeonid();
  const DataRow row = RowOf(stage);
  const OneDungeon* record = FindStage(campaign, stage);
  // Stages of event chapters can be played without a record. All others need one, which they get
  // when UpdatedCampaign opens them.
  if (!row || (!record && stage / 100 < kFirstEventChapter))
    return session.Refuse(RPG_PVE_REQ, "This stage is not open yet.");
  // A maximum of 0 means that the number of challenges isn't limited.
  if (record && record->maxchallengecnt() && record->challengecnt() >= record->maxchallengecnt())
    return session.Refuse(RPG_PVE_REQ, "No challenges are left.");
  // The action points are only checked here. RewardVictory takes them, so a lost or cancelled
  // battle costs none.
  if (role.Amount(RES_ACTION) < row.GetInt("CostAP")) return session.Refuse(RPG_PVE_REQ, "You have too few action points.");

  const std::vector<const protocol::BaseHero*> heroes = Fighters(role);
  if (heroes.empty()) return session.Refuse(RPG_PVE_REQ, "There are no heroes in your formation.");
  protocol::FightInitScence scene;
  scene.set_fightid(++campaign.fights);
  // Stages 101 and 102 allow ten minutes until they are won, and 90 seconds like the others after
  // that.
  scene.set_fighttime(stage <= kFirstStage + 1 && record && !record->score() ? kTimeToLearn : kTime);
  protocol::FightCell& own = *scene.add_celllist();
  own.set_userid(role.user.id());
  own.set_name(role.user.name());
  own.set_isattacker(true);
  // The size of the list is read before the hero is added, so the object IDs are 11, 12 and so on.
  // Each hero's life grows with the bonus of an army of his type under him alone: a bonus of 0.4
  // multiplies it by 1.4.
  for (const protocol::BaseHero* hero : heroes)
    AddFighter(
        own, kOwnObjects + own.herolist_size(), hero->id(), hero->level(), hero->quality(),
        1 + ArmyBonus(session.practice.world, role, GetGameData(DataFileHeroBase, hero->id()).GetInt("Type"), {hero->id()}));
  protocol::FightCell& enemy = *scene.add_celllist();
  // In the first chapter, two enemies with half the life each teach the player to choose a target.
  const int enemies = EnemiesOf(stage), part = enemies == 1 ? 2 : 1;
  // Chapter 1 gives 1 * 2 enemies with 0.5 of the life, chapter 3 gives 3 * 1 with all of it. `i`
  // stays below the four entries of kEnemies.
  for (int i = 0; i < enemies * part; ++i)
    AddFighter(enemy, kEnemyObjects + i, kEnemies[i], LevelOf(stage), kUsualQuality, 1.0 / part);
  AddItems(*scene.mutable_droplist(), DropsOf(stage));
  campaign.stage = stage;
  // Clears the last result. Otherwise SendResult would send that one again instead of judging the
  // new battle.
  campaign.ended = {};
  HeroBattlesOf(role)[campaign.fights] = {scene, {}};
  if (stage > kFirstStage + 1) IntroduceEnemies(session, enemy);
  session.Send(RPG_FIGHT_SCENCE, scene);
}

// Needs campaign.stage, so the caller must not reset it earlier. The steps that ask for the first
// victory come before the new score is stored, because they recognize it by a score of 0.
void RewardVictory(Session& session, int stars, protocol::PVEResult& won) {
  Campaign& campaign = UpdatedCampaign(session);
  Role& role = *session.role;
  const int stage = campaign.stage;
  const DataRow row = RowOf(stage);
  OneDungeon& record = AddStage(campaign, stage);
  ItemList drops = DropsOf(stage);
  // The additional item comes only with the first victory, and only if the cell has exactly two
  // parts. It goes to the front of the drops.
  if (const std::vector<std::string> plan = Split(row.GetChar("ItemID"), '#'); !record.score() && plan.size() == 2)
    drops.insert(drops.begin(), {ToInt(plan[0]), 1});
  won.set_isfirstdrop(!record.score());
  if (stage == kFirstStage && !record.score()) *won.add_awardhero() = GiveHero(session, kFirstHero, 2);
  // Keeps the best result: one star after an earlier three leaves three, so the stage can still be
  // swept.
  record.set_score(std::max<int64_t>(record.score(), stars));
  // Only victories use up a challenge, since defeats don't get here.
  record.set_challengecnt(record.challengecnt() + 1);
  *won.mutable_dungeoninfo() = record;
  AddItems(*won.mutable_dropaward(), drops);
  GiveResource(session, RES_ACTION, -row.GetInt("CostAP"));
  GiveItems(session, drops);
  // Updates the campaign a second time, now with the new score, so that the result names the
  // stages that this victory opened.
  const protocol::ChapterList& chapters = UpdatedCampaign(session).chapters;
  won.set_nextnormaldungeoid(chapters.nextdungeonid());
  won.set_nextelitedungeonid(chapters.nextelitedungeonid());
}

// Ends the battle and sends its result. While both sides still have heroes, it only ends if the time is over.
void SendResult(Session& session, bool timeIsOver) {
  Campaign& campaign = UpdatedCampaign(session);
  // A stored result is only sent again. This keeps repeated requests from paying the rewards
  // twice.
  if (campaign.ended.fightid()) return session.Send(RPG_SYNC_RESULT, campaign.ended);
  const HeroFight& fight = HeroBattlesOf(*session.role)[campaign.fights];
  protocol::SyncFightResult result;
  result.set_result(ResultOf(fight));
  // Stays silent if no battle is running, for example after a cancellation, or if both sides still
  // have heroes and the time isn't over. The battle then goes on, and a later request can end it.
  if (!campaign.stage || (result.result() == RPG_FIGHT_TIMEOUT && !timeIsOver)) return;
  result.set_fightid(campaign.fights);
  result.set_dungeonid(campaign.stage);
  result.set_score(StarsOf(fight));
  if (result.result() == ATK_WIN) RewardVictory(session, StarsOf(fight), *result.mutable_pveresult());
  // Comes after RewardVictory, which reads the stage. From here on, `ended` answers further
  // requests until the next battle starts.
  campaign.stage = 0;
  campaign.ended = result;
  session.Send(RPG_SYNC_RESULT, result);
}

void Operate(Session& session, const protocol::RPGFightOperation& request) {
  switch (request.operate()) {
    // Leaves without a result, costs or rewards. With stage 0, later requests for the result of
    // this battle get no answer.
    case RPG_FIGHT_CANCEL: UpdatedCampaign(session).stage = 0; return;
    case RPG_FIGHT_DETAIL: return SendResult(session, false);
    case RPG_FIGHT_CLIENT_TIME_OUT: return SendResult(session, true);
  }
  // Other operations are only confirmed by sending them back.
  session.Send(RPG_SYNC_FIGHT_OPERATE_ACK, request);
}

// ---- Sweeps

void Sweep(Session& session, const protocol::DungeonWipeoutReq& request) {
  constexpr int kMastered = 3, kMost = 10;
  Role& role = *session.role;
  const int stage = request.dungeonid(), kind = request.wipeouttype();
  const auto refuse = [&](const char* why) { session.Refuse(RPG_DUNGEON_WIPE_REQ, why); };
  OneDungeon* record = FindStage(UpdatedCampaign(session), stage);
  if (!record || record->score() < kMastered) return refuse("Win this stage with three stars first.");
  // Stages without a limit allow 10 sweeps per request.
  const int left = record->maxchallengecnt() ? record->maxchallengecnt() - record->challengecnt() : kMost;
  // Apart from the two special values, the type is itself the number of sweeps. With 5 challenges
  // of which 2 are used, RPG_WIPEOUT_MAX gives 3.
  const int count = kind == RPG_WIPEOUT_ONCE ? 1 : kind == RPG_WIPEOUT_MAX ? left : kind;
  // Also catches RPG_WIPEOUT_MAX when no challenges are left, because the count is then 0.
  if (count <= 0 || count > left) return refuse("Too few challenges are left.");
  const int64_t cost = int64_t{count} * RowOf(stage).GetInt("CostAP");
  if (role.Amount(RES_ACTION) < cost) return refuse("You have too few action points.");

  record->set_challengecnt(record->challengecnt() + count);
  protocol::DungeonWipeoutAck answer;
  answer.set_wipeouttype(kind);
  *answer.mutable_dungeoninfo() = *record;
  ItemList drops = DropsOf(stage);
  for (int sweep = 0; sweep < count; ++sweep) {
    protocol::ProItemArray& won = *answer.add_wipeoutaward();
    AddItems(*won.mutable_dropaward(), drops);
  }
  // Must follow the loop above: the answer lists the drops of each sweep separately, while the bag
  // receives the total at once. For 3 sweeps with a drop of 2, the answer shows 2 three times, and
  // the player gets 6.
  for (ItemCount& drop : drops) drop.count *= count;
  GiveResource(session, RES_ACTION, -cost);
  GiveItems(session, drops);
  session.Send(RPG_DUNGEON_WIPE_ACK, answer);
}

void AddChallenges(Session& session, const protocol::DungeonAddTimesReq& request) {
  constexpr int kForElite = 17901, kForHunts = 17902;
  const int stage = request.dungeonid(), item = stage / 100 < kFirstEventChapter ? kForElite : kForHunts,
            count = request.itemnum();
  // Only elite stages that already have a record can get more challenges. The item must also fit
  // the chapter: one kind is for event chapters, the other for those before them.
  OneDungeon* record = IsElite(stage) ? FindStage(UpdatedCampaign(session), stage) : nullptr;
  if (!record || request.itemid() != item || count <= 0 || session.role->ItemAmount(item) < count)
    return session.Acknowledge(RPG_DUNGEON_ADD_CHALLENGE_CNT_REQ, ErrorCode::ITEM_CNT_ERR, "This adds no challenges here.");
  GiveItem(session, item, -count);
  // Raises the maximum instead of lowering the used challenges. ResetDailyChallenges recognizes
  // added ones by how far the maximum exceeds the table's value.
  record->set_maxchallengecnt(record->maxchallengecnt() + count);
  session.Send(RPG_DUNGEON_ADD_CHALLENGE_CNT_ACK);
}

// ---- Chests

void ClaimChest(Session& session, const protocol::ChapterAwardReq& request) {
  const bool elite = request.eliteflag() > 0;
  // Must come before ChapterOf, which would add a chapter for any number in a request.
  if (!GetGameData(DataFileChapter, request.chapterid()))
    return session.Refuse(GET_CHAPTER_AWARD_REQ, "There is no such chapter.");
  OneChapter& chapter = ChapterOf(UpdatedCampaign(session), request.chapterid());
  auto& taken = elite ? *chapter.mutable_eliteawardlist() : *chapter.mutable_awardlist();
  int64_t stars = 0;
  // Normal and elite stars are counted separately, each for their own chests.
  for (const OneDungeon& stage : elite ? chapter.elitelist() : chapter.list()) stars += stage.score();
  const DataRow row = GetGameData(DataFileChapter, request.chapterid());
  // Pairs of the required stars and the award's ID.
  const ItemList chests = GetItemList(row.GetChar(elite ? "EliteAward" : "Award"));
  // In each pair, the ID holds the required stars and the count holds the award: 10#501 would give
  // award 501 from 10 stars on.
  const bool earned = std::ranges::any_of(
      chests, [&](const ItemCount& chest) { return chest.count == request.awardid() && stars >= chest.id; });
  // Awards that were taken are remembered per chapter and separately for elite chests, so each can
  // be claimed once.
  if (!earned || TableFind(taken, request.awardid()))
    return session.Refuse(GET_CHAPTER_AWARD_REQ, "There is nothing to claim.");
  taken.Add(request.awardid());
  ItemList items;
  // Each entry has three numbers, of which only the item and its count are used.
  for (const auto& [kind, item, count] : GetNumbers(GetGameData(DataFileAward, request.awardid()).GetChar("Award")))
    items.push_back({static_cast<int>(item), count});
  GiveItems(session, items, REASON_CHAPTER_AWARD);
  protocol::ChapterAwardAck answer;
  answer.set_chapterid(request.chapterid());
  answer.set_awardid(request.awardid());
  answer.set_eliteflag(elite);
  *answer.mutable_awardlist() = taken;
  session.Send(GET_CHAPTER_AWARD_ACK, answer);
}
}  // namespace

ANSWERS(Campaign) {
  answers.atLogin.push_back(&SendTreasureHunts);
  answers.atMidnight.push_back(&SendTreasureHunts);
  // Sending the chapters goes through UpdatedCampaign, so this also resets the challenges for
  // players who are online at midnight.
  answers.atMidnight.push_back(&SendChangedChapters);
  // A finished building can be the senate, whose level may open the next chapter. Other deeds
  // don't affect the chapters.
  answers.atDeed.push_back([](Session& session, const Deed& deed) {
    if (deed.kind == Deed::Build) SendChangedChapters(session);
  });
  answers.Add(RPG_GET_CHAPTER_REQ, &SendChapters);
  answers.Add(RPG_PVE_REQ, &StartBattle);
  answers.Add(RPG_SYNC_FIGHT_OPERATE_REQ, &Operate);
  answers.Add(GET_CHAPTER_AWARD_REQ, &ClaimChest);
  answers.Add(RPG_DUNGEON_WIPE_REQ, &Sweep);
  answers.Add(RPG_DUNGEON_ADD_CHALLENGE_CNT_REQ, &AddChallenges);
}

}  // namespace practice
