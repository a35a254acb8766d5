// The result pages of replays. Closing a page also leaves the replay. Without a result to show, the replay ends at once.
#include "Fight/BattleResult.h"

#include "Cinematic/BattleGuide.h"
#include "Enum/MainCity.h"
#include "Enum/Monster.h"
#include "Fight/ReplayState.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "core/Host.h"
#include "event/dungeon/Roguelike.h"
#include "gamestate/Load.h"
#include "gamestate/MainCityState.h"
#include "outside/Task.h"

namespace {
constexpr char kPage[] = "UI/FaithTitle_ChallengeResult", kBossPage[] = "UI/Task_Boss";

// The page is returned along with the panel because the bust lies outside the panel:
// ShowBossDefeated looks it up on the page.
struct ResultPage {
  Page page;
  Node panel;  // "Won" or "Lost", whichever is visible
};
// Opens the shared page afresh and shows exactly one of its two panels. Callers fill in that panel
// and choose with `ok` what the button does.
ResultPage OpenResult(bool won, Action ok) {
  const Page page = UI_OpenAnew(kPage);
  Show(page, "Won", won);
  Show(page, "Lost", !won);
  const Node panel = UI_GetNode(page, won ? "Won" : "Lost");
  Say(panel, "OkText", "LC_COMMON_Ok");
  UI_LeaveOnTouch(panel, "Ok", std::move(ok));
  return {page, panel};
}

// ---- Chapter bosses

void wildPVPFight_EventClickLeaveTaskBossFightState() {
  // What the city does on entry must be set before its load starts, so that the function is in
  // place when the city is entered.
  gamestate_maincitystate_SetEnterFunc([] { Task_Detail_OpenSwitchDetailPage(); });
  gamestate_Start_load_MainCity();
}

void ShowBossDefeated(std::string_view picture) {
  const auto [page, won] = OpenResult(true, wildPVPFight_EventClickLeaveTaskBossFightState);
  Say(won, "Title", "LC_QUEST_ChapterBoss_Win");
  const ImageView bust = UI_GetImageView(page, "Bust");
  bust.setVisible(true);
  // Without a name, the image keeps the texture that it already has.
  if (!picture.empty()) bust.loadTexture(picture);
  UI_PlayEffect(UI_GetNode(won, "Effect"), "UI_FaithBattle_Win.bin");
}

void ShowHelp(const Node& row, const char* textKey, int building) {
  Say(row, "Text", textKey);
  UI_SetButton(row, "Go", "GoText", "LC_COMMON_Position", [building] {
    // The building type travels in a global variable, so it must be set before the city loads.
    g_enterMainCityFocusBuildingType = building;
    gamestate_Start_load_MainCity();
  });
}

// Uses a page of its own, with two hints that lead to buildings. The guide comes last, when the
// page and its buttons are already there.
void ShowBossNotDefeated(int bossID) {
  const Page page = UI_OpenAnew(kBossPage);
  GetUIManager().SetOnTop("UI/Task_Boss_UI");
  Say(page, "Title", "LC_ARENA_Lost");
  Say(page, "OkText", "LC_COMMON_Ok");
  UI_LeaveOnTouch(page, "Ok", wildPVPFight_EventClickLeaveTaskBossFightState);
  ShowHelp(UI_GetNode(page, "Help1"), "LC_COMMON_ChapterMisson_Fail_Help1", MainCity_Type_BathHouse);
  ShowHelp(UI_GetNode(page, "Help2"), "LC_COMMON_ChapterMisson_Fail_Help2", MainCity_Type_Barracks);
  Gamelogic_UpdateAndRunTaskBossFailedGuide(bossID);
}

// ---- The dungeon

void LeaveToDungeon() {
  wildPVPFight_ExitState();
  Event_RoguelikeMain_ReqRogueFightNtf();
}

// Layer 3 and round 2 give "3 - 2", which is put into the game text. In layer 0 the line is
// hidden, though its text is still set.
void SayRound(const Node& text, const char* textKey) {
  const RogueRound round = Event_RoguelikeMain_GetCurLayerAndLayerRound();
  text.setVisible(round.layer > 0);
  const std::string place = std::to_string(round.layer) + " - " + std::to_string(round.round);
  Text(text).setString(GameTextStringReplace(GetGameTextChar(textKey), place, 1));
}
}  // namespace

void ShowChapterBossResult(bool won, std::string_view picture, int bossID) {
  won ? ShowBossDefeated(picture) : ShowBossNotDefeated(bossID);
}
void wildPVPFight_ChapterBossShowFightResult() {
  if (!replay.report) return gamestate_Start_load_MainCity();
  // The player counts as the attacker here: a result other than enFightResult_ATK_WIN opens the
  // page for a defeat.
  ShowChapterBossResult(replay.result == enFightResult_ATK_WIN, LeaderOf(replay.enemyID).GetChar("BUST"), replay.enemyID);
}

static void wildPVPFight_EventClickResultConfirmButton() { wildPVPFight_ExitState(); }

// Always shows the winner's name on the page for a victory, because the player may not have taken part.
void wildPVPFight_ShowNormalFightResult() {
  const Held<protocol::FightReport> report = wildPVPFight_GetCurrentUseFightReport();
  if (!replay.display || !report) return wildPVPFight_ExitState();
  const Fighter& winner = report->result() == ATK_WIN ? replay.display->attacker : replay.display->defender;
  const Node won = OpenResult(true, wildPVPFight_EventClickResultConfirmButton).panel;
  Write(won, "Title", winner.name + " " + GetGameTextChar("LC_COMMON_PlayerInfo_Win"));
  const ImageView portrait = UI_GetImageView(won, "Portrait");
  portrait.setVisible(true);
  ShowFace(portrait, winner);
}

void wildPVPFight_ShowRogueFightResult() {
  if (!replay.display || !replay.report) return wildPVPFight_ExitState();
  const bool won = replay.report->result() == ATK_WIN;
  const Node panel = OpenResult(won, LeaveToDungeon).panel;
  Show(panel, "Title", false);  // the text about the round replaces it
  const Node dungeon = UI_GetNode(panel, "Dungeon");
  dungeon.setVisible(true);
  if (won) {
    SayRound(UI_GetNode(dungeon, "Text"), "LC_EVENT_Roguelike_29");
    // Ends here after a victory, so the number of failures below only appears after a defeat.
    return UI_ShowFirstItems(dungeon, replay.loot, "");
  }
  const RogueFails fails = Event_RoguelikeMain_GetFailTimes();
  SayRound(UI_GetNode(dungeon, "Text"), "LC_EVENT_Roguelike_122");
  // A maximum of 0 hides the counter. With 1 failure out of 3, its text ends in ":1/3".
  Show(dungeon, "Fails", fails.most > 0);
  Write(dungeon, "Fails",
        GetGameTextChar("LC_EVENT_Roguelike_39") + ":" + std::to_string(fails.count) + "/" + std::to_string(fails.most));
}

// Matches borrow the dungeon's node for their text and rewards. They show the title, which
// ShowRogueFightResult hides.
void ShowMatchResult(bool won, std::string_view meaning, const ItemList& rewards, Action ok) {
  const Node panel = OpenResult(won, std::move(ok)).panel;
  Show(panel, "Title");
  Say(panel, "Title", won ? "LC_ARENA_Won" : "LC_ARENA_Lost");
  const Node more = UI_GetNode(panel, "Dungeon");
  more.setVisible(true);
  Write(more, "Text", meaning);
  UI_ShowFirstItems(more, rewards, "");
}

// ---- Names in mails

namespace {
// For a special user ID, `special` is the key of a game text, not the name itself. Other users get
// a name made from the side's own Name and Abbr.
std::string NameOf(const zgame::ZGProperty& side, int64_t level) {
  const int64_t user = side.GetInt64("UserID");
  if (const std::string special = CommUIFunc_GetSpecialIconName(user).name; !special.empty()) {
    const std::string name = GetGameTextChar(special);
    // Only these three IDs have the level put into their text. Other special names are returned as
    // the text stands.
    const bool hasLevel = user == PERSIAN_INVASION_UID || user == PERSIAN_INVASOION_ELITE_UID || user == BARBARIAN_REBEL_UID;
    return hasLevel ? GameTextStringReplace(name, level, 1) : name;
  }
  return FullName(side.GetString("Name"), side.GetString("Abbr"));
}
}  // namespace

SideNames GetAttackNameAndDefendName(const zgame::CFightData& mail) {
  // The mail has one level for both sides. NameOf ignores it unless the user is one of the three
  // with a level in the name.
  const int64_t level = mail.GetBaseParam().GetInt64("ExtraData1");
  return {NameOf(mail.GetAttacker().GetSubParam(), level), NameOf(mail.GetDefender().GetSubParam(), level)};
}
