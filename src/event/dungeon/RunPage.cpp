/*
 * Runs the main page of a dungeon run: it paints the state in g_run.record and turns taps on the
 * path into the next step. Event_RoguelikeMain_Open builds the page and connects its buttons and
 * listeners, then Event_RoguelikeMain_Refresh paints the parts. Many parts can also be refreshed
 * alone and then look up the open page themselves. RefreshRound stores the number of a round in
 * its button, and ClickRound reads it back to decide which page to open or what to request.
 */
#include "event/dungeon/RunPage.h"

#include "Enum/DataFile.h"
#include "Enum/Roguelike.h"
#include "UISystem/Effect.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "event/dungeon/Run.h"
#include "event/dungeon/RunChoice.h"
#include "event/dungeon/RunEquipment.h"
#include "event/dungeon/RunFight.h"
#include "event/dungeon/RunHeroes.h"
#include "event/dungeon/RunStart.h"
#include "event/dungeon/RunTables.h"
#include "event/dungeon/RunTalents.h"
#include "outside/Mail.h"
#include "outside/MailPages.h"

using protocol::RoundInfo;

namespace {
constexpr int kLowerRounds = 6;  // the number of rounds that are visible at the lower end of the path

Node GivenOrOpenPage(const Node& page) { return page ? page : UI_GetPageLayerByName(kRunPage); }

std::string Nth(const char* control, int number) { return control + std::to_string(number); }

// Scrolls to the end of the path where the current round is, once per round. The path starts at the lower end.
void ScrollToRound(const Node& page) {
  const ScrollView way = UI_GetScrollView(page, "Way");
  // The scroll view remembers the round it last scrolled for, so later refreshes in the same round
  // leave the player's own scrolling alone.
  if (way.getIntUserData() == g_run.record->round()) return;
  way.setIntUserData(g_run.record->round());
  // Uses the number within the layer, because the number of the run goes on from layer to layer.
  if (Event_RoguelikeMain_GetCurLayerAndLayerRound().round <= kLowerRounds) way.jumpToBottom();
  else way.jumpToTop();
}

void ShowBlessing(const Node& slot, const Blessing& blessing, zgame::NodeHandler touched) {
  Show(slot, "Picture", bool(blessing));
  UI_GetImageView(slot, "Picture").loadTexture(blessing.picture);
  Say(slot, "Name", blessing.name);
  // Without a blessing, the slot gets a null listener. It replaces the one from an earlier
  // refresh, so a tap can't open a blessing that is gone.
  slot.addTouchEventListener(blessing ? std::move(touched) : nullptr);
}

// Only hides the congratulations; the run page itself closes from the button of the message box.
void EndWonRun() {
  const Page page = UI_GetPageLayerByName(kRunPage);
  Show(page, "Won", false);
  MessageBox_CreateOne(GetGameTextChar("LC_EVENT_Roguelike_126"), GetGameTextChar("LC_EVENT_EVENT_congra"),
                       GetGameTextChar("LC_COMMON_Ok"), Event_RoguelikeMain_Close);
}
}  // namespace

void Event_RoguelikeMain_Open() {
  const Page page = UI_OpenAnew(kRunPage);
  UI_ClosePageLayerByName("UI/Mail_Combat_ShareCacheList");
  // Runs when the page closes, so Event_RoguelikeMain_Close doesn't have to reset anything itself.
  UI_SetCloseListener(page, Event_RoguelikeMain_Reset);
  OnTouch(page, "Close", Event_RoguelikeMain_Close);
  for (const auto& [button, caption, touched] : std::initializer_list<std::tuple<const char*, const char*, void (*)()>>{
           {"Reports", "LC_MAIL_Mail_Combat", Event_RoguelikeMain_OpenFightMail},
           {"Equipment", "LC_QUEST_Quest_type9", Event_RoguelikeMain_OpenEquipPage},
           {"Heroes", "LC_EVENT_Roguelike_17", Event_RoguelikeMain_ClickCheckHero},
           {"Talents", "LC_EVENT_Roguelike_154", Event_RoguelikeTalent_ReqTalentList}}) {
    Say(page, button, caption);
    OnTouch(page, button, touched);
  }
  OnTouch(page, "WonClose", EndWonRun);
  const ScrollView way = UI_GetScrollView(page, "Way");
  way.setInnerContainerSize(UI_GetNode(way, "Rounds").getContentSize());
  // The lambda supplies the default parameter, which a plain function pointer would lose.
  Mails_Changed.on(page, [] { Event_RoguelikeMain_RefreshMailRedNode(); });
  Items_Changed.on(page, Event_RoguelikeMain_RefreshItem);
  Outdated.on(page, Event_RoguelikeMain_ReqRogueFightNtf);
  Event_RoguelikeMain_Refresh();
  // Asks for the offered heroes only after the page is open, because RunStart ignores an offer
  // while there is no run page.
  if (g_run.record->status() == RSTATUE_CHOSE_HEROS) Event_RoguelikeMain_NewFightChooseListReq();
}

void Event_RoguelikeMain_Close() { UI_ClosePageLayerByName(kRunPage); }

void Event_RoguelikeMain_Refresh() {
  const Page page = UI_GetPageLayerByName(kRunPage);
  // Without an open run page, the pages of the start and the choice aren't refreshed either.
  if (!page) return;
  Event_RoguelikeMain_RefreshItem();
  Event_RoguelikeMain_RefreshFailurePart(page);
  Event_RoguelikeMain_RefreshStarSignList(page);
  Event_RoguelikeMain_RefreshRound(page);
  Event_RoguelikeMain_RefreshMailRedNode(page);
  Event_RoguelikeMain_RefreshTalentRedNode(page);
  RunStart_Refresh();
  RunChoice_Refresh();
}

void Event_RoguelikeMain_KeepInFight() {
  for (const char* page : {kRunPage, kRunEntryPage}) UI_AddSLGFightReivewNotClosePage(page);
}

void Event_RoguelikeMain_RefreshFailurePart(Layout given) {
  const Node page = GivenOrOpenPage(given);
  if (!page) return;
  const RogueFails fails = Event_RoguelikeMain_GetFailTimes();
  const bool won = Event_RoguelikeMain_IsSuccess();
  Say(page, "FailsTitle", won ? "LC_ALERT_ERROR_ROUGE_LIKE_WIN" : "LC_EVENT_Roguelike_39");
  Show(page, "Fails", !won);
  Write(page, "Fails", std::to_string(fails.count) + "/" + std::to_string(fails.most));
}

void Event_RoguelikeMain_RefreshItem() {
  const Page page = UI_GetPageLayerByName(kRunPage);
  if (!page) return;
  UI_GetImageView(page, "Coin").loadTexture(GetGameData(DataFileItem, ROGUELIKE_ITEM_ID).GetChar("STR_PIC"));
  Write(page, "Coins", std::to_string(Util_GetItemCount(ROGUELIKE_ITEM_ID)));
}

void Event_RoguelikeMain_RefreshStarSignList(Layout given) {
  const Node page = GivenOrOpenPage(given);
  if (!page) return;
  const int god = g_run.record->godofbuffid();
  ShowBlessing(UI_GetNode(page, "Blessing1"), GodBuff(god),
               [god] { Event_RoguelikeMain_OpenConfirmPage(god, EVENT_START_BUFF, GodBuff(god)); });
  // Slot 1 belongs to the god's buff, so slot 2 shows the first star sign, and MAX_STARSIGN_NUM is
  // the number of the last slot, not of the last star sign.
  for (int place = 2; place <= MAX_STARSIGN_NUM; ++place) {
    const int sign = At(g_run.record->starsigns(), place - 1);
    ShowBlessing(UI_GetNode(page, Nth("Blessing", place)), StarSign(sign),
                 [sign] { Event_RoguelikeMain_OpenConfirmPage(sign, ENTRY_TYPE_STAR); });
  }
}

void Event_RoguelikeMain_RefreshRound(Layout given) {
  const Node page = GivenOrOpenPage(given);
  const auto& layer = g_run.record->layerinfo();
  if (!page || layer.empty()) return;
  Say(page, "Title", LayerTitle(layer[0].layer()));
  const int current = g_run.record->round();
  for (int place = 1; place <= layer.size(); ++place) {
    const RoundInfo& round = layer[place - 1];
    const Node button = UI_Find(page, Nth("Round", place));
    // The path has a limited set of buttons, so a layer with more rounds is cut off at the first
    // missing one.
    if (!button) break;
    const bool done = round.round() < current;
    // With round 8 as the current one, 7 is done, 8 is open and 9 is locked. If the run has
    // failed, 8 is locked as well.
    const bool locked = round.round() > current || (round.round() == current && Event_RoguelikeMain_IsFailure());
    Write(button, "Round", std::to_string(round.layerround()));
    Show(button, "Done", done);
    Show(button, "Lock", locked);
    UI_SetGray(UI_GetNode(button, "Picture"), locked);
    // The open round is neither done nor locked, so its line keeps the picture that it has.
    if (done || locked)
      UI_Find<ImageView>(page, Nth("Line", place)).loadTexture(done ? "icon_Event_line1.png" : "icon_Event_line2.png");
    button.setIntUserData(round.round());
    button.addTouchEventListener(Event_RoguelikeMain_ClickRound);
  }
  ScrollToRound(page);
}

void Event_RoguelikeMain_RefreshMailRedNode(Layout given) {
  const Node page = GivenOrOpenPage(given);
  if (!page) return;
  const int unread = Mail_Main_List_GetShareCacheTotalUnreadCount();
  // In round 1 without a lost point, the mark stays hidden even if there are unread reports; their
  // number is written regardless.
  const bool begun = g_run.record->round() > 1 || g_run.record->losepoint() > 0;
  Show(page, "RedReports", begun && unread > 0);
  Write(page, "Unread", std::to_string(unread));
}

// Shows the mark after a change but doesn't hide it without one, so it stays until
// Event_RoguelikeMain_OpenHeroPage hides it.
void Event_RoguelikeMain_RefreshHeroRedNode(Layout given, const RogueHeroes& oldHeroes, const RogueTroops& oldTroops,
                                            const RogueHeroes& newHeroes, const RogueTroops& newTroops) {
  if (Event_RoguelikeMain_IsHeroAndArmyChange(oldHeroes, oldTroops, newHeroes, newTroops))
    UI_Find(GivenOrOpenPage(given), "RedHeroes").setVisible(true);
}
void Event_RoguelikeMain_RefreshEquipRedNode(Layout given, const RogueEquips& before, const RogueEquips& now) {
  if (Event_RoguelikeMain_IsEquipChange(before, now)) UI_Find(GivenOrOpenPage(given), "RedEquipment").setVisible(true);
}

void Event_RoguelikeMain_Success(Layout given) {
  const Node page = GivenOrOpenPage(given);
  if (!page || !Event_RoguelikeMain_IsSuccess()) return;
  Show(page, "Won");
  UI_PlayEffect(UI_GetNode(page, "Won"), "UI_Congratulations.bin");
}

// ---- Taps on the path

void Event_RoguelikeMain_ClickCheckHero() { Event_RoguelikeMain_OpenHeroPage(); }

// Opens the choice that the player still has to make: the hero at the start, the reward after a boss, or an offered event or
// star sign. If there is none, starts the current round.
void Event_RoguelikeMain_ClickRound(const Node& button) {
  if (Event_RoguelikeMain_IsFailure()) return Tip("LC_ALERT_ERROR_ROUGE_LIKE_LOST");
  const auto& layer = g_run.record->layerinfo();
  // Searches by number rather than position, since the button keeps the number from the last
  // refresh. If that round is no longer in the layer, or isn't the current one, the tap does
  // nothing.
  const auto round = std::ranges::find(layer, button.getIntUserData(), &RoundInfo::round);
  if (round == layer.end() || round->round() != g_run.record->round()) return;
  // Pending choices come before the battle: each of these lines returns, so the round's own page
  // can't open while one is left.
  if (g_run.record->status() == RSTATUE_CHOSE_HEROS) return Event_RoguelikeMain_NewFightChooseListReq();
  if (g_run.record->status() == RSTATUE_AFTER_BOSS) return Event_RoguelikeMain_OpenBossChoosePage();
  if (g_run.offeredEntry) return RunChoice_ShowEntry();
  // Doesn't end the function: the question about the buff comes in addition to the page or request
  // of the round.
  Event_RoguelikeMain_OpenTempBuffSelect();
  switch (round->roundtype()) {
    case ROUND_TYPE_NORMAL: return RunChoice_AskRounds();
    case ROUND_TYPE_BOX: return Event_RoguelikeMain_OpenChooseRoundPage(true);
    case ROUND_TYPE_BOSS: return Event_RoguelikeMain_OpenBossRoundPage();
  }
}

void Event_RoguelikeMain_OpenTempBuffSelect() {
  if (g_run.record->tempbufftimes() != 1) return;
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Roguelike_123"), "LC_EVENT_Roguelike_124",
                 "LC_ALLIANCE_alliance_applicationAndinvite5", Event_RoguelikeMain_ReqTempBuff);
}
