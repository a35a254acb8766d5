/*
 * Keeps the player's campaign progress as one list of chapters, answers questions about it, and
 * changes it when messages or battle results arrive. A chapter holds two lists of stages, and
 * having a record in them is what opens an ordinary stage; a treasure hunt stage is open while the
 * account's event list names it. A full response replaces the list, later notifications replace
 * single chapters, and a battle result edits single stages. After a response or a result, the next
 * stages are opened locally, and then Chapters_Changed lets the pages refresh.
 */
#include "generalbattle/Chapter.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/TaskJump.h"
#include "generalbattle/ChapterPage.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/chapter3.pb.h"

using protocol::ChapterList;
using protocol::OneChapter;
using protocol::OneDungeon;
using zgame::DataRow;

namespace {
struct State {
  Held<ChapterList> m_chapters;
  bool m_complete = false;  // true after the response with all chapters; a notification may contain only some
  // Becomes true once ResetNewElliteDungeon finds the next elite stage already recorded instead of
  // creating it. Until then, MayAddChallenges refuses that stage. Only the reset of the whole
  // state clears it.
  bool m_nextEliteListed = false;
  // There is room for one action, so a newer request for the chapters replaces the action of an
  // older one.
  Action m_onReceived;
  Wanted m_chaptersRequest, m_awardRequest;
} state;

DataRow StageRow(int stage) { return GetGameData(DataFileDungeon, stage); }
bool IsEventStage(int stage) { return ChapterOf(stage) >= kFirstEventChapter; }
// Treasure hunt stages are stored among the elite stages whatever their table row says. Storing
// and finding a record must both use this rule, or a stage would be looked up in the wrong list.
bool IsInEliteList(int stage) { return IsEventStage(stage) || CheckDungeonIsEllite(stage); }

const auto& StagesOf(const OneChapter& chapter, bool elite) { return elite ? chapter.elitelist() : chapter.list(); }

// Returns the record of a stage, and creates it if it doesn't exist.
OneDungeon& EnsureRecord(int stage) {
  // An existing record is returned as it is, with its stars and challenges. Only a missing one is
  // added, so calling this repeatedly creates no duplicates.
  if (const Held<OneDungeon> known = GeneralBattleChapterDungeon_GetDungeonInfoById(stage)) return *known.share();
  const Held<OneChapter> known = GeneralBattleChapterDungeon_GetChapterInfoById(ChapterOf(stage));
  OneChapter& chapter = known ? *known.share() : *state.m_chapters.edit().add_list();
  // A chapter that was just added has no ID yet, and without one the next lookup would miss it and
  // add it again. For a known chapter, this writes the same value.
  chapter.set_chapterid(ChapterOf(stage));
  OneDungeon& record = IsInEliteList(stage) ? *chapter.add_elitelist() : *chapter.add_list();
  record.set_dungeonid(stage);
  return record;
}

// The extra challenges are set for the whole campaign, with one number for event stages and one
// for the other elite stages.
int ExtraChallenges(const DataRow& stage) {
  const bool event = stage.GetInt("IsEventDungeon") > 0;
  return event ? state.m_chapters->extrasearchtimes() : state.m_chapters->extraelitetimes();
}

// A new record has a score of 0, so the stage counts as open but not as passed.
void GeneralBattleChapterDungeon_ResetNewNormalDungeon() {
  if (state.m_chapters->nextdungeonid() > 0) EnsureRecord(state.m_chapters->nextdungeonid());
}
// Opens the next elite stage if its chapter is open. The first one also needs a victory in stage 103, any other one needs
// the previous elite stage to be open.
void GeneralBattleChapterDungeon_ResetNewElliteDungeon() {
  constexpr int kRequiredStage = 103;
  const int next = state.m_chapters->nextelitedungeonid(), before = GetPreElliteDungeonId(next);
  const DataRow row = StageRow(next);
  if (!row || !GeneralBattleChapterDungeon_GetChapterInfoById(ChapterOf(next))) return;
  if (GeneralBattleChapterDungeon_GetDungeonInfoById(next)) {
    // The record is left alone, so an allowance that the server has sent isn't overwritten with
    // the default one.
    state.m_nextEliteListed = true;
    return;
  }
  const bool opens = next == kFirstEliteStage ? generalbattle_checkDungeonPassed(kRequiredStage)
                                              : before > 0 && generalbattle_checkDungeonOpened(before);
  // The new record starts with the full allowance: with MaxTimes 3 and 2 extra challenges, it gets
  // 5.
  if (opens) EnsureRecord(next).set_maxchallengecnt(row.GetInt("MaxTimes") + ExtraChallenges(row));
}
// The normal stage must come first, because it can add the chapter that the elite stage needs. If
// the next stages are 301 and 351, the first step creates chapter 3, and only then does 351 pass
// the check for an open chapter.
void GeneralBattleChapterDungeon_ResetNewFreshDungeon() {
  GeneralBattleChapterDungeon_ResetNewNormalDungeon();
  GeneralBattleChapterDungeon_ResetNewElliteDungeon();
}

// Returns the first open stage of the same treasure hunt that the player hasn't won yet; `stage` if there is none.
int GeneralBattleChapterDungeon_GetNextFocusDungeonId(int stage) {
  for (const protocol::EventDungeonInfo& open : AccountData_GetEventDungeonInfo()->dungeonlist()) {
    if (ChapterOf(open.dungeonid()) == ChapterOf(stage) && !generalbattle_checkDungeonPassed(open.dungeonid()))
      return open.dungeonid();
  }
  return stage;
}

// Replaces the chapter as a whole. Stages that `received` doesn't contain are gone afterwards,
// even if they were known before.
void GeneralBattleChapterDungeon_InsertSyncChapterInfo(const OneChapter& received) {
  const Held<OneChapter> known = GeneralBattleChapterDungeon_GetChapterInfoById(received.chapterid());
  (known ? *known.share() : *state.m_chapters.edit().add_list()) = received;
}

// Takes the highest ID, so the order of the records doesn't matter. A chapter with the records
// 101, 103 and 102 gives 103, and an empty list gives -1.
int LastStageOf(int chapter, bool elite) {
  int last = -1;
  for (const OneDungeon& stage : StagesOf(*GeneralBattleChapterDungeon_GetChapterInfoById(chapter), elite))
    last = std::max(last, stage.dungeonid());
  return last;
}
}  // namespace

Changed Chapters_Changed;

// ---- Stages

int GetDungeonIndex(int dungeonId, int chapterId) {
  // Elite stages are counted from 1 again: 206 gives 6, and 254 gives 54 - 50 = 4.
  const int place = dungeonId - 100 * chapterId;
  return place < 50 ? place : place - 50;
}
// The check for a positive ID covers -1, which callers pass to mean the next normal stage.
bool CheckDungeonIsEllite(int dungeonId) { return dungeonId > 0 && StageRow(dungeonId).GetInt("Type") == 1; }
bool IsEliteDungeon(int dungeonId) { return dungeonId % 100 >= 50; }
bool generalbattle_checkDungeonIsBoss(int dungeonId) { return StageRow(dungeonId).GetInt("BOSS") > 0; }
bool GeneralBattleChapterDungeon_CheckIsLastDungeonInChapter(int dungeonId) {
  // The first four are the last normal stages of chapters 1 to 4, the others their last elite
  // stages. A stage of a later chapter gives false.
  constexpr int kLast[] = {106, 212, 312, 412, 152, 254, 354, 454};
  return TableFind(kLast, dungeonId);
}
int GetPreElliteDungeonId(int dungeonId) {
  const int chapter = ChapterOf(dungeonId);
  if (dungeonId == kFirstEliteStage) return 0;
  // Within a chapter, and in all of chapter 1, the previous stage has the previous number: 253
  // gives 252, and 152 gives 151.
  if (chapter < 2 || dungeonId % 100 > 51) return dungeonId - 1;
  // The first elite stage of a chapter follows the last one of the chapter before. Chapter 1 ends
  // at 152 and later ones at 54, so 251 gives 152 and 351 gives 254.
  return chapter == 2 ? 152 : (chapter - 1) * 100 + 54;
}

std::string StagePicture(int stage, int place) {
  constexpr int kTreasures = 4;
  if (!CheckDungeonIsEllite(stage))
    return generalbattle_checkDungeonIsBoss(stage) ? "ui_Chapter_boss.png" : "ui_Chapter_ordinary.png";
  // Only the first four places of a treasure hunt have a picture of their own. From the fifth on,
  // the common elite picture is used.
  if (!IsEventStage(stage) || place > kTreasures) return "ui_Chapter_Elite.png";
  return "ui_Chapter_Treasure_" + std::to_string(place) + ".png";
}

std::string ChapterTitle(int stage) {
  // Ordinary stages have no event drops, so they take the title from the chapter table. So does a
  // treasure hunt stage that the event doesn't list or lists without drops.
  const ItemList drops = EventDrops(stage);
  if (drops.empty()) return GetGameTextChar(GetGameData(DataFileChapter, ChapterOf(stage)).GetChar("text"));
  const std::string item = GetGameTextChar(GetGameData(DataFileItem, drops[0].id).GetChar("STR_LC_T"));
  return GameTextStringReplaceTab(GetGameTextChar("LC_MAP_chapter_50Condition1"), {item});
}

// ---- Progress

Held<ChapterList> Chapters() { return state.m_chapters; }
bool HasAllChapters() { return state.m_complete; }

// The result refers to the entry in the stored list, not to a copy. Writing through share()
// therefore changes the player's progress.
Held<OneChapter> GeneralBattleChapterDungeon_GetChapterInfoById(int chapterId) {
  if (!state.m_chapters) return {};
  for (OneChapter& chapter : *state.m_chapters.edit().mutable_list())
    if (chapter.chapterid() == chapterId) return {state.m_chapters, chapter};
  return {};
}
Held<OneDungeon> GeneralBattleChapterDungeon_GetDungeonInfoById(int dungeonId) {
  const Held<OneChapter> chapter = GeneralBattleChapterDungeon_GetChapterInfoById(ChapterOf(dungeonId));
  if (!chapter) return {};
  OneChapter& stages = *chapter.share();
  for (OneDungeon& stage : IsInEliteList(dungeonId) ? *stages.mutable_elitelist() : *stages.mutable_list())
    if (stage.dungeonid() == dungeonId) return {chapter, stage};
  return {};
}
int GeneralBattleChapterDungeon_GetNextDungeonID(bool elite) {
  if (!state.m_chapters) return -1;
  return elite ? state.m_chapters->nextelitedungeonid() : state.m_chapters->nextdungeonid();
}

// For elite, the chapter alone isn't enough: it must also have at least one elite stage on record.
bool generalbattle_checkChapterOpened(int chapterId, bool elite) {
  const Held<OneChapter> chapter = GeneralBattleChapterDungeon_GetChapterInfoById(chapterId);
  return chapter && (!elite || !chapter->elitelist().empty());
}
// A treasure hunt stage depends only on the current event list. Stars from an earlier victory
// don't keep it open.
bool generalbattle_checkDungeonOpened(int dungeonId) {
  if (!IsEventStage(dungeonId)) return static_cast<bool>(GeneralBattleChapterDungeon_GetDungeonInfoById(dungeonId));
  return std::ranges::any_of(AccountData_GetEventDungeonInfo()->dungeonlist(),
                             [=](const auto& open) { return open.dungeonid() == dungeonId; });
}
bool generalbattle_checkDungeonPassed(int dungeonId) {
  return GeneralBattleChapterDungeon_GetDungeonInfoById(dungeonId)->score() > 0;
}
bool generalbattle_CheckHasOpenedElliteDungeon() {
  constexpr int kRequiredStage = 206;
  const int next = GeneralBattleChapterDungeon_GetNextDungeonID(true);
  // The check for a positive ID also rejects the -1 that stands for missing chapters. While 151 is
  // still the next elite stage, a victory in 206 is required, although 151 gets its record after a
  // victory in 103.
  return next > 0 && (next != kFirstEliteStage || generalbattle_checkDungeonPassed(kRequiredStage));
}
int generalbattle_getMaxNormalDungeonIdByChapterId(int chapterId) { return LastStageOf(chapterId, false); }
int generalbattle_getMaxElliteDungeonIdByChapterId(int chapterId) { return LastStageOf(chapterId, true); }
int generalbattle_getChapterStarCount(int chapterId, bool elite) {
  int64_t stars = 0;
  for (const OneDungeon& stage : StagesOf(*GeneralBattleChapterDungeon_GetChapterInfoById(chapterId), elite))
    stars += stage.score();
  return static_cast<int>(stars);
}

ItemList EventDrops(int stage) {
  for (const protocol::EventDungeonInfo& open : AccountData_GetEventDungeonInfo()->dungeonlist())
    if (open.dungeonid() == stage && !open.circledroplist().empty()) return open.circledroplist();
  return {};
}

// Without a positive MaxTimes, the stage is unlimited and the numbers stay 0. Otherwise, take
// MaxTimes 3, 2 extra challenges and an elite record that allows 7 with 4 used: `total` is 5,
// `allowed` is 7, and the result is 3 left of 7. A normal stage ignores the allowance in its
// record.
Challenges ChallengesOf(int stage) {
  const DataRow row = StageRow(stage);
  const int most = row.GetInt("MaxTimes");
  if (most <= 0) return {};
  const Held<OneDungeon> record = GeneralBattleChapterDungeon_GetDungeonInfoById(stage);
  const int total = CheckDungeonIsEllite(stage) ? most + ExtraChallenges(row) : most;
  const int allowed = CheckDungeonIsEllite(stage) && record ? record->maxchallengecnt() : total;
  return {true, std::max(0, allowed - record->challengecnt()), std::max(allowed, total)};  // items can raise `allowed`
}
// The next elite stage is refused while its record has only just been created on the device.
// Earlier elite stages need no more than a record.
bool MayAddChallenges(int stage) {
  if (!CheckDungeonIsEllite(stage) || !GeneralBattleChapterDungeon_GetDungeonInfoById(stage)) return false;
  return state.m_nextEliteListed || stage != state.m_chapters->nextelitedungeonid();
}

// ---- Updates

void GeneralBattleChapterDungeon_SyncDungeonInfoByFightResult(const protocol::PVEResult& result) {
  if (!result.has_dungeoninfo() || !state.m_chapters) return;
  const OneDungeon& fought = result.dungeoninfo();
  const int stage = fought.dungeonid(), next = result.nextnormaldungeoid(), nextElite = result.nextelitedungeonid();
  ChapterList& chapters = state.m_chapters.edit();
  // The next stages never move backwards: if 205 is already known and a result names 104, 205
  // stays.
  chapters.set_nextdungeonid(std::max(chapters.nextdungeonid(), next));
  chapters.set_nextelitedungeonid(std::max(chapters.nextelitedungeonid(), nextElite));
  // The result must be stored before the next stages are opened, because opening 151 checks the
  // stars of 103. A treasure hunt stage may have no record before its first victory, so one is
  // created for it here.
  if (IsEventStage(stage) || GeneralBattleChapterDungeon_GetDungeonInfoById(stage)) EnsureRecord(stage) = fought;
  GeneralBattleChapterDungeon_ResetNewFreshDungeon();

  const bool elite = CheckDungeonIsEllite(stage);
  // A treasure hunt goes on with its next unwon stage. The stage just fought already has its new
  // score at this point, so it is skipped if it was won.
  GeneralBattleChapterDungeon_SetFocusToDungeonId(IsEventStage(stage)
                                                      ? GeneralBattleChapterDungeon_GetNextFocusDungeonId(stage)
                                                  : elite ? nextElite
                                                          : next);
  // If the last stage of a chapter stays the next stage after it was fought, nothing has opened
  // behind it. Winning 212 with 212 still next makes the page show what chapter 3 needs.
  const bool endsChapter = !elite && next == stage && GeneralBattleChapterDungeon_CheckIsLastDungeonInChapter(stage);
  if (endsChapter && !IsEventStage(stage) && fought.score() > 0) ChapterPage_TellOfNextChapter();
  Chapters_Changed();
}

void SetChallenges(const OneDungeon& received) {
  const Held<OneDungeon> record = GeneralBattleChapterDungeon_GetDungeonInfoById(received.dungeonid());
  if (!record) return;
  record.share()->set_challengecnt(received.challengecnt());
  // ChallengesOf reads the stored allowance only for elite stages, so it isn't kept for others.
  if (CheckDungeonIsEllite(received.dungeonid())) record.share()->set_maxchallengecnt(received.maxchallengecnt());
  Chapters_Changed();
}

void RequestForChapterDungeonInfo(Action then) {
  state.m_onReceived = then ? std::move(then) : generalbattle_openToSetFocusToDungeonId;
  Request(RPG_GET_CHAPTER_REQ, state.m_chaptersRequest);
}

void GeneralBattleChapterDungeon_Msg_OnRPG_GET_CHAPTER_ACK(Held<ChapterList> chapters) {
  state.m_chapters = std::move(chapters);
  GeneralBattleChapterDungeon_ResetNewFreshDungeon();
  // This must be set before the action runs. The functions that open the campaign check it, and
  // would otherwise send the request again.
  state.m_complete = true;
  Chapters_Changed();
  // The action is taken out before it runs, so it can run only once and can itself set a new one.
  const Action then = std::exchange(state.m_onReceived, {});
  // A response that nobody is waiting for, such as one to the refresh in the module below, updates
  // the data but runs no action.
  if (Answered(state.m_chaptersRequest) && then) then();
}

void GeneralBattleChapterDungeon_Msg_OnSYNC_CHAPTER_NTF(Held<ChapterList> received) {
  // Before the full response, the notification becomes the whole list, but m_complete stays false
  // so that opening the campaign still requests all chapters. Afterwards, only the chapters it
  // contains are replaced.
  if (state.m_complete) {
    for (const OneChapter& chapter : received->list()) GeneralBattleChapterDungeon_InsertSyncChapterInfo(chapter);
  } else {
    state.m_chapters = std::move(received);
  }
  Chapters_Changed();
}

void generalbattle_ClickButtonGetChapterAward(int chapterId, int bonusId, bool elite) {
  protocol::ChapterAwardReq request;
  request.set_chapterid(chapterId);
  request.set_awardid(bonusId);
  request.set_eliteflag(elite);
  Request(GET_CHAPTER_AWARD_REQ, request, state.m_awardRequest);
}
void GeneralBattleChapterDungeon_Msg_OnGET_CHAPTER_AWARD_ACK(const protocol::ChapterAwardAck& answer) {
  // This comes before the early return, so the request counts as answered even if the chapter is
  // unknown.
  Answered(state.m_awardRequest);
  const Held<OneChapter> chapter = GeneralBattleChapterDungeon_GetChapterInfoById(answer.chapterid());
  if (!chapter) return;
  OneChapter& record = *chapter.share();
  (answer.eliteflag() > 0 ? *record.mutable_eliteawardlist() : *record.mutable_awardlist()) = answer.awardlist();
  Chapters_Changed();
}

void ResetChapterDungeonFields() {
  state = {};
  // The stage to open next is kept apart from this state, so it has to be cleared separately.
  GeneralBattleChapterDungeon_SetFocusToDungeonId(0);
}

// The icons are numbered 1231 down to 1228. With two drops, 1231 and 1230 are shown and the other
// two hidden.
void ShowDrops(const Node& row, const ItemList& drops) {
  constexpr int kFirst = 1231, kPlaces = 4;  // the next icons have descending numbers
  for (int place = 0; place < kPlaces; ++place) {
    const Node icon = UI_GetNode(row, kFirst - place);
    icon.setVisible(place < static_cast<int>(drops.size()));
    // A hidden icon has no drop, and reading `drops` at its place would go past the end.
    if (!icon.isVisible()) continue;
    UI_ShowItem(row, drops[place], {.icon = kFirst - place});
  }
}

void ShowStars(const Node& row, int64_t stars) {
  constexpr int kFirst = 1056, kStars = 3;
  // The stars are numbered from 0: with two stars, 1056 and 1057 keep their color and 1058 turns
  // gray.
  for (int star = 0; star < kStars; ++star) UI_SetGray(UI_GetNode(row, kFirst + star), star >= stars);
}

MODULE(Features, Chapter) {
  // The second parameter of such a goal is the stage. If it is closed, the campaign opens at the
  // next stage instead.
  Task_On(TaskBy::QuestParameter, 10, [](const TaskGoal& goal) { generalbattle_tryOpenToDungeon(goal.param2, true); });
  ResetChapterDungeonFields();
  // Only a complete list is renewed. Otherwise, the request is left to whoever opens the campaign
  // first.
  Outdated.always([] {
    if (state.m_complete) Packet_Cmd(RPG_GET_CHAPTER_REQ);
  });
  HANDLE(RPG_GET_CHAPTER_ACK, GeneralBattleChapterDungeon_Msg_OnRPG_GET_CHAPTER_ACK);
  HANDLE(SYNC_CHAPTER_NTF, GeneralBattleChapterDungeon_Msg_OnSYNC_CHAPTER_NTF);
  HANDLE(GET_CHAPTER_AWARD_ACK, GeneralBattleChapterDungeon_Msg_OnGET_CHAPTER_AWARD_ACK);
}
