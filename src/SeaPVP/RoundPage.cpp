/*
 * Shows one round of sea battles on a page whose texts, countdown, conditions and button depend on
 * the way into the round that WayInto finds. Event_SeaPVP_OpenEnterFightFieldPage stores the ID of
 * the round and creates the page; Event_SeaPVP_EnterFightFieldRefresh then finds the way anew each
 * time and either calls one of the Show functions or closes the page with a tip. Those functions
 * fill the shared button and countdown through ShowOffer and append their conditions with
 * AddLines.
 */
#include "SeaPVP/RoundPage.h"

#include "Enum/March.h"
#include "Enum/Page.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/Season.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "outside/SendPage.h"

using protocol::SeaPvPSceneList;

namespace {
constexpr char kPage[] = "UI/Event_SeaPVP_RoundOpt";

// 0 until a page is opened. The sign-up and queue buttons read it when they are touched.
int shownRound = 0;  // the ID of the round on the page

int PlaceInQueue() { return SeaQueue().optype() == SEA_PVP_QUEUE ? SeaQueue().currank() : 0; }  // 0 if unknown

// Asks first, because a sea battle ends the shield and the veil of the city.
void ConfirmEntry() {
  // The ID is copied, since shownRound can change while the question is open. The season and the
  // way are looked up only after the answer, because the time for entry may have run out by then.
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Sea_Cancel_Buff"), "LC_COMMON_Warning", "LC_COMMON_Ok", [round = shownRound] {
    const auto& season = Event_SeaPVP_GetMsg();
    const RoundWay way = WayInto(Event_SeaPVP_GetRound(round));
    if (way.way != RoundWay::Enter) return Tip("LC_EVENT_SeaPVP_begin");
    Soldier_SendNew_OpenSendPage({.sendType = SEND_TYPE_GOTO_SEAPVP,
                                  .params = {round},
                                  .least = season->mintotalarmy(),
                                  .most = season->maxtotalarmy(),
                                  .until = way.until});
  });
}

// ---- Conditions

enum class Mark { None, Met, Missing };
Mark MarkOf(bool met) { return met ? Mark::Met : Mark::Missing; }

struct Line {
  std::string text;
  Mark mark = Mark::None;
};
// If marked is false, the lines carry neither sign: a player who has signed up reads what the
// entry will require, not whether it is met now.
std::vector<Line> BattleConditions(bool marked) {
  const SeaEntry entry = Event_SeaPVP_CanEnterFightField();
  const std::string troops = Short(Event_SeaPVP_GetMsg()->mintotalarmy());
  const auto mark = [=](bool met) { return marked ? MarkOf(met) : Mark::None; };
  return {{GetGameTextChar("LC_EVENT_Entry_Condition_text1"), mark(entry.noTroopsOut)},
          {GameTextStringReplace(GetGameTextChar("LC_EVENT_Entry_Condition_text2"), troops, 1), mark(entry.enoughTroops)},
          {GetGameTextChar("LC_EVENT_Entry_Condition_text3"), mark(entry.noFever)}};
}
std::vector<Line> SignUpConditions() {
  const SeaSignUp signUp = Event_SeaPVP_CanReport();
  return {{GameTextStringReplace(GetGameTextChar("LC_EVENT_Reserve_Condition_text1"), kSeaSenate, 1), MarkOf(signUp.senate)},
          {GetGameTextChar("LC_EVENT_Reserve_Condition_text2"), MarkOf(signUp.rank)}};
}

// Appends to the list, so a page can have several blocks, and the refresh must empty the list
// first. The numbers start at 1 again under each title.
void AddLines(const Page& page, const char* titleKey, const std::vector<Line>& lines) {
  const ListView list = UI_GetListView(page, "Lines");
  Write(UI_AddRow(list, UI_GetNode(page, "TitleRow")), "Text", GetGameTextChar(titleKey) + ":");
  for (size_t i = 0; i < lines.size(); ++i) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "LineRow"));
    Write(row, "Text", std::to_string(i + 1) + "." + lines[i].text);
    Show(row, "Met", lines[i].mark == Mark::Met);
    Show(row, "Missing", lines[i].mark == Mark::Missing);
  }
}

// ---- Actions

struct Offer {
  const char *title, *timeTitle, *caption;
  Action act;
  bool enabled = true;
  const char* picture = "ui_button_3.png";
};
void ShowOffer(const Page& page, const Offer& offer, int64_t until, Action atEnd = {}) {
  Say(page, "Title", offer.title);
  UI_ShowPeriod(UI_GetNode(page, "Time"), 0, until, offer.timeTitle, std::move(atEnd));
  Say(page, "Act", offer.caption);
  UI_GetButton(page, "Act").setEnabled(offer.enabled);
  // The same button serves all offers, so the picture is set each time; otherwise the one for
  // entry would stay when the offer changes.
  UI_GetButton(page, "Act").loadTextureNormal(offer.picture);
  OnTouch(page, "Act", offer.act);
}

void Close() { UI_ClosePageLayerByName(kPage); }
void CloseWith(const char* tip) {
  Close();
  Tip(tip);
}
// Serves both as the action at the end of a countdown and as the refresh's answer to
// RoundWay::TooLate.
void CloseTooLate() { CloseWith("LC_EVENT_SeaPVP_begin"); }
std::string Red(const std::string& text) { return "//[{254,47,47}]" + text + "/"; }
void SayAbout(const Page& page, const std::string& text) { UI_ShowRichText(UI_GetNode(page, "About"), text, {}); }

// The button works only if all conditions of entry are met, while the list below shows which of
// them are missing.
void ShowEnter(const Page& page, int64_t until) {
  ShowOffer(page,
            {"LC_EVENT_Entrance_Opening", "LC_EVENT_Countdown_Enter", "LC_MAP_Ui_button19", ConfirmEntry,
             Event_SeaPVP_CanEnterFightField().all, "ui_button_11.png"},
            until, CloseTooLate);
  SayAbout(page, GetGameTextChar("LC_EVENT_Entry_Condition_text4"));
  AddLines(page, "LC_COMMON_Requirements", BattleConditions(true));
}

// Before and after the sign-up the title and the countdown to the start are the same. Only the
// button changes, from the request to merely closing the page, and the conditions change from
// those of the sign-up to those of the battle.
void ShowSignUp(const Page& page, const SeaPvPSceneList& round, bool signedUp) {
  const Offer signUp{"LC_EVENT_Reservation", "LC_EVENT_EVENT_begin_in", "LC_EVENT_Reserve",
                     [] { SeaQueue_Ask(SEA_PVP_SIGN_UP, shownRound); }, Event_SeaPVP_CanReport().all};
  const Offer done{"LC_EVENT_Reservation", "LC_EVENT_EVENT_begin_in", "LC_COMMON_Ok", Close};
  ShowOffer(page, signedUp ? done : signUp, round.starttime());
  const std::string others = GetGameTextChar("LC_EVENT_Reserve_Num") + ": " + Red(std::to_string(round.usernums()));
  SayAbout(page, signedUp ? GetGameTextChar("LC_EVENT_Reserve_Sucess_text") + "\n" + others : others);
  AddLines(page, "LC_COMMON_Requirements", signedUp ? BattleConditions(false) : SignUpConditions());
}

// Queuing has the same conditions as signing up, so the button and the list use those and not the
// ones for entry.
void ShowQueue(const Page& page, int64_t until) {
  ShowOffer(page,
            {"LC_EVENT_Entrance_Opening", "LC_EVENT_Queue_Wait_time", "LC_EVENT_Queue",
             [] { SeaQueue_Ask(SEA_PVP_QUEUE, shownRound); }, Event_SeaPVP_CanReport().all},
            until, CloseTooLate);
  // Must come after ShowOffer, which sets up the countdown in the same node with its own title.
  Write(UI_GetNode(page, "Time"), "Title", GetGameTextChar("LC_EVENT_Queue_Wait_time") + ":");
  SayAbout(page, GetGameTextChar("LC_EVENT_Not_Condition"));
  AddLines(page, "LC_COMMON_Requirements", SignUpConditions());
  AddLines(page, "LC_EVENT_Introduction", {{GetGameTextChar("LC_EVENT_Queue_Condition_text1")}});
}

// After a login the player's place in the queue is unknown until the server sends it.
void ShowQueued(const Page& page, const SeaPvPSceneList& round, int64_t until) {
  // No action is given for the end of the countdown, unlike in ShowQueue, so the countdown does
  // not close the page of a player who is in the queue.
  ShowOffer(page,
            {"LC_EVENT_Entrance_Opening", "LC_EVENT_Queue_Wait", "LC_EVENT_Cance_Queue",
             [] {
               SeaQueue_Ask(SEA_PVP_LEAVE_QUEUE, shownRound);
               Close();
             }},
            until);
  std::string about = GetGameTextChar("LC_EVENT_In_the_line") + "...";
  // A place of 0 is unknown, and its line is left out.
  if (const int place = PlaceInQueue())
    about += "\n" + GameTextStringReplace(GetGameTextChar("LC_EVENT_Queue_Num"), Red(std::to_string(place)), 1);
  SayAbout(page, about + "\n" + GetGameTextChar("LC_EVENT_Num_Round") + ":" + Red(std::to_string(round.usernums())));
}
}  // namespace

void Event_SeaPVP_OpenEnterFightFieldPage(int roundID) {
  // An ID of 0 in the result means that there is no such round; the page is not created and
  // shownRound keeps its value.
  if (!Event_SeaPVP_GetRound(roundID).sceneid()) return;
  shownRound = roundID;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_GetImageView(page, "Picture").loadTexture("ui_BG_SeaWar.png");
  // Comes last because it needs both the stored ID and the page.
  Event_SeaPVP_EnterFightFieldRefresh();
}

void Event_SeaPVP_EnterFightFieldRefresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  const SeaPvPSceneList& round = Event_SeaPVP_GetRound(shownRound);
  if (!page || !round.sceneid()) return;
  const RoundWay way = WayInto(round);
  const bool waits = way.way == RoundWay::Queued && PlaceInQueue();  // the player must leave the queue to close the page
  // Set or removed at every refresh, since the place can become known while the page is open: with
  // place 12 the page is kept, with place 0 it can be closed.
  waits ? page.addSubFlag(EUIWidgetFlag_KeepOnBack) : page.removeSubFlag(EUIWidgetFlag_KeepOnBack);
  // The empty handler takes the action away from the button.
  OnTouch(page, "Close", waits ? zgame::NodeHandler() : zgame::NodeHandler(Close));
  // Without this, every refresh would add the conditions once more.
  UI_GetListView(page, "Lines").removeAllItems();
  switch (way.way) {
    case RoundWay::Over: return CloseWith("LC_EVENT_SeaPVP_over");
    case RoundWay::TooLate: return CloseTooLate();
    case RoundWay::SignUp: return ShowSignUp(page, round, false);
    case RoundWay::SignedUp: return ShowSignUp(page, round, true);
    case RoundWay::Queue: return ShowQueue(page, way.until);
    case RoundWay::Queued: return ShowQueued(page, round, way.until);
    case RoundWay::Enter: return ShowEnter(page, way.until);
  }
}

MODULE(Events, SeaPVP_RoundPage) { shownRound = 0; }
