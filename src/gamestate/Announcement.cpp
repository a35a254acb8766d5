/*
 * Shows the announcement of the version check, with a countdown or the state of a maintenance, and
 * also an emergency announcement in the same page layout. The text and the server's status come
 * from the shared `state`, while `view` holds what belongs to the page. The normal page is left
 * through Continue, or its timer runs out and the version check is repeated, which can show the
 * page again. The emergency page has no timer and ends only in CloseEmergencyPage, which reports
 * to the logo. `view.m_emergency` tells which of the two was opened last.
 */
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/AppStore.h"
#include "UISystem/UI.h"
#include "core/Channel.h"
#include "core/Edition.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "gamestate/DeviceEvents.h"
#include "gamestate/Download.h"
#include "gamestate/DownloadState.h"
#include "gamestate/Logo.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

using namespace download;

namespace {
constexpr char kPage[] = "UI/ui_GameAnnouncement";

constexpr Color kBodyColor{0x3D, 0x2F, 0x24}, kShutColor{0xA2, 0x23, 0x23}, kOpenColor{0x2A, 0x9C, 0x44};
constexpr int kBodySize = 18;
constexpr double kMaintenanceCheck = 2;  // seconds between two checks whether the maintenance has ended
constexpr int kTapsToSkipMaintenance = 6;

struct View {
  // Opening a page doesn't reset this, so the chosen language also holds for the next
  // announcement.
  bool m_translated = true;  // false: in the original language
  int m_taps = 0;
  bool m_emergency = false;  // the page shows the emergency announcement, not the one of the version check
};
View view;

// ---- The text

std::string ShownText() {
  const Answer& answer = state.m_answer;
  const std::string& chosen = view.m_translated ? answer.m_translation : answer.m_announcement;
  const std::string& other = view.m_translated ? answer.m_announcement : answer.m_translation;
  return chosen.empty() ? other : chosen;  // not every announcement is translated
}

// Creates the text of the announcement. `arabicAnchor` is the position of Arabic text: 1 is the right edge, 0.5 the center.
Text MakeBody(const Page& page, double arabicAnchor = 1) {
  const std::string text = ShownText();
  // The copy of the hidden template first measures the text, then serves as an empty container for
  // the rich text that is really drawn.
  Text body = UI_GetCloneText(UI_GetText(page, "Body"));
  body.setVisible(true);
  body.setContentSize(body.getContentSize().width, 0);
  body.setString(text);
  const Size laidOut = body.GetTextRealSize();
  // A measured text of 320 x 400 gives a box of 300 x 420. The extra height leaves some room, as
  // the narrower box may need more lines.
  const Size size{laidOut.width - 20, laidOut.height + 20};
  body.setContentSize(size);
  // Without this, the plain text would be drawn behind the rich text.
  body.setString("");

  RichText rich = RichText::create();
  // Makes the rich text keep the given size and wrap at its width, instead of growing with its
  // content.
  rich.ignoreContentAdaptWithSize(false);
  rich.setContentSize(size);
  rich.pushBackElement({.text = text, .color = kBodyColor, .size = kBodySize});
  const double anchor = zgame::CZGUtils::IsAracbicVersion() ? arabicAnchor : 0;
  rich.setAnchorPoint(anchor, 1);
  // Anchor and position use the same fraction of the width: in a box of 300, an anchor of 1 puts
  // the right edge at 300, 0.5 puts the center at 150, and 0 puts the left edge at 0. Vertically,
  // the text hangs from the top.
  rich.setPosition(size.width * anchor, size.height);
  body.addChild(rich);
  return body;
}

void ShowBody(ListView list, const Text& body) {
  list.removeAllItems();
  list.pushBackCustomItem(body);
}

void ShowTranslateButton(const Page& page) {
  UI_GetButton(page, "Translate")
      .loadTextureNormal(view.m_translated ? "ui_button_translate_1.png" : "ui_button_translate_2.png");
}

void gamestate_Translate() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  view.m_translated = !view.m_translated;
  ShowTranslateButton(page);
  const ListView counting = UI_GetListView(page, "CountDownNews");
  // ShowCountDown and the emergency page each leave exactly one of the two lists visible, and that
  // one gets the new text.
  ShowBody(counting.isVisible() ? counting : UI_GetListView(page, "News"), MakeBody(page, 0.5));
}

// ---- The buttons

void Event_AnnounceMentPage_ClickConfirmButton() {
  // With a version that isn't accepted, the button does nothing and the page stays open.
  if (!gamestate_checkVersionCodeIsCorrect()) return;
  UI_ClosePageLayerByName(kPage);
  Continue();
}

void gamestate_EventcheatCode() {
  // The first five taps only count. From the sixth on, "Confirm" gets the handler that continues,
  // in place of the one for the maintenance. The version is still checked there.
  if (++view.m_taps < kTapsToSkipMaintenance) return;
  OnTouch(UI_GetPageLayerByName(kPage), "Confirm", Event_AnnounceMentPage_ClickConfirmButton);
}

bool IsUpdateSuggested() {
  const int version = gamestate_getVersionCode();
  // iOS and Google Play have separate limits, and other channels never get a suggestion. With a
  // limit of 120, version 119 gets one and version 120 doesn't.
  return (Util_GetPlatform() == zgame::Platform_IOS && version < state.m_suggestedVersionCode) ||
         (gamestate_getChannelID() == kGooglePlay && version < state.m_suggestedVersionCodeGP);
}

void ShowButtons(const Page& page, bool opened) {
  const bool accepted = gamestate_checkVersionCodeIsCorrect(), suggested = IsUpdateSuggested();
  const bool ios = Util_GetPlatform() == zgame::Platform_IOS;
  Button confirm = UI_GetButton(page, "Confirm");
  Layout update = UI_GetLayout(page, "Update");
  // These are the handlers for normal operation. A maintenance replaces some of them further down,
  // so the order matters.
  UI_SetButton(page, "Confirm", "ConfirmCaption", "LC_COMMON_Ok", Event_AnnounceMentPage_ClickConfirmButton);
  UI_SetButton(update, "Skip", "SkipCaption", "LC_COMMON_Skip", Event_AnnounceMentPage_ClickConfirmButton);
  UI_SetButton(update, "UpdateButton", "UpdateCaption", "LC_ALERT_Update_button", Util_OpenStoreUrl);
  // An accepted version shows either "Confirm" or the "Update" panel. One that isn't accepted
  // shows neither, and the player is asked to update instead.
  confirm.setVisible(accepted && !suggested);
  update.setVisible(accepted && suggested);
  // During a maintenance, the check repeats every few seconds, so the question appears only when
  // the page is new, not on each repetition.
  if (!accepted && (opened || !state.m_maintenance)) AskToUpdate();
  if (!state.m_maintenance) return;

  // During a maintenance, the buttons only quit the game or open the app store. On iOS there is no button to quit.
  confirm.setVisible(ios == suggested);
  // This leaves four cases. On iOS, "Confirm" leads to the store if an update is suggested,
  // otherwise there is no button. Elsewhere, "Confirm" quits if nothing is suggested, otherwise
  // the panel offers both quitting and the store.
  update.setVisible(!ios && suggested);
  if (!ios) {
    UI_SetButton(page, "Confirm", "ConfirmCaption", "LC_CHAT_Button_leave", Gamelogic_QuitGameOnAnnoucement);
    UI_SetButton(update, "Skip", "SkipCaption", "LC_CHAT_Button_leave", Gamelogic_QuitGameOnAnnoucement);
  } else if (suggested) {
    confirm.loadTextureNormal("ui_button_2.png");
    UI_SetButton(page, "Confirm", "ConfirmCaption", "LC_ALERT_Update_button", Util_OpenStoreUrl);
  }
}

// ---- The countdown

void ShowCountDown(const Page& page) {
  const int status = state.m_answer.m_status;
  const bool counts = status != kNoCountDown;
  Show(page, "CountDownBack", counts);
  Show(page, "CountDownNews", counts);
  Show(page, "News", !counts);
  Text caption = UI_GetText(page, "CountDownCaption");
  caption.setVisible(counts);
  TextBMFont countDown = UI_GetTextBMFont(page, "CountDown");
  // The page may still be open from the previous check, with its timer running.
  countDown.stopTimer();
  countDown.setVisible(counts || state.m_maintenance);
  if (!counts) {
    // There is no time to show, but the end of this timer triggers the next version check.
    if (state.m_maintenance) countDown.startTimer(kMaintenanceCheck, true, false);
    return;
  }
  // The status only selects the caption and color. The time is rounded to whole seconds below:
  // 1499 ms gives 1 s, 1500 ms gives 2 s, and 400 ms would give 0 and is raised to 1.
  if (status == kServerShuts) {
    caption.setString(GetGameTextChar("LC_OTHER_Server_shut_time"));
    countDown.setColor(kShutColor);
  } else if (status == kServerOpens) {
    caption.setString(GetGameTextChar("LC_OTHER_Server_open_time"));
    countDown.setColor(kOpenColor);
  }
  // At least 1 s: the end of the countdown repeats the version check, which must not happen in every frame.
  countDown.startTimer(std::max<int64_t>(1, (state.m_answer.m_countDown + 500) / 1000));
}

void PlaceList(ListView list, Point place, double height) {
  list.setPosition(place);
  list.setContentSize(list.getContentSize().width, height);
}

// Shows the community button during a maintenance, and makes room for it.
void PlaceLists(const Page& page) {
  const ListView counting = UI_GetListView(page, "CountDownNews"), plain = UI_GetListView(page, "News");
  const Point place = counting.getLayoutPosition();
  Show(page, "Community", state.m_maintenance);
  if (state.m_maintenance) {
    PlaceList(counting, place, 300);
    PlaceList(plain, place, 345);
  } else {
    // The list starts 70 lower and is 70 higher than during a maintenance, so its top edge stays
    // in place: y + 300 equals y - 70 + 370.
    PlaceList(counting, {place.x, place.y - 70}, 370);
    PlaceList(plain, plain.getLayoutPosition(), 420);
  }
}

Page OpenPage(const char* titleKey) {
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderAwardDrop);
  // The callers have to handle a missing page, each in its own way.
  if (!page) return page;
  Say(page, "Title", titleKey);
  ShowTranslateButton(page);
  OnTouch(page, "Translate", gamestate_Translate);
  return page;
}

void CloseEmergencyPage() {
  UI_ClosePageLayerByName(kPage);
  gamestate_logo_SettleAnnouncement();
}
}  // namespace

void gamestate_showAnnounceMentPage() {
  // Has to be determined before OpenPage, after which the layer exists in any case.
  const bool opened = !UI_HasPageLayer(kPage);
  const Page page = OpenPage("LC_ALLIANCE_guild_announcement");
  // Without a page there is no button to go on with, so the start continues directly.
  if (!page) return Continue();
  view.m_taps = 0;
  view.m_emergency = false;
  page.addSubFlag(EUIWidgetFlag_KeepOnBack);
  UI_SetButton(page, "Community", "CommunityCaption", "LC_COMMON_Facebook_jump", Util_OpenFBForumUrl);
  UI_Find<Button>(page, "Pass").addTouchEventListener(gamestate_EventcheatCode);
  // Serves both uses of the timer: the end of a countdown and the regular check during a
  // maintenance.
  UI_GetTextBMFont(page, "CountDown").addTimerEndEventListener(gamestate_reconnectDownloadServer);
  ShowCountDown(page);
  PlaceLists(page);
  const bool counts = state.m_answer.m_status != kNoCountDown;
  // The page may have been open with the other list in use, so the old text is removed from the
  // one that is hidden now.
  UI_GetListView(page, counts ? "News" : "CountDownNews").removeAllItems();
  ShowBody(UI_GetListView(page, counts ? "CountDownNews" : "News"), MakeBody(page));
  ShowButtons(page, opened);
}

void gamestate_showSpecialAnnouncementPage() {
  const Page page = OpenPage("LC_COMMON_Emergency_Announcement");
  if (!page) return CloseEmergencyPage();  // without the page, nobody could confirm the announcement
  view.m_emergency = true;
  // The layer may come from the version check, so its timer is stopped and its other controls are
  // hidden. Otherwise the end of the timer would repeat the check while the player reads this.
  UI_GetTextBMFont(page, "CountDown").stopTimer();
  for (Control control : {"CountDownCaption", "CountDown", "CountDownBack", "CountDownNews", "Update", "Community"})
    Show(page, control, false);
  Show(page, "News", true);
  ShowBody(UI_GetListView(page, "News"), MakeBody(page));
  Say(page, "ConfirmCaption", "LC_COMMON_Ok");
  UI_LeaveOnTouch(page, "Confirm", CloseEmergencyPage);
}

void download::Announcement_Close() {
  // An emergency announcement stays open, because closing it here would skip the report to the
  // logo.
  if (!view.m_emergency) UI_ClosePageLayerByName(kPage);
}

MODULE(States, Announcement) {
  view = {};
  // Otherwise the countdown of the page would repeat the version check.
  Logout_OnCleanUp(LogoutPlace::Announcement, [] { UI_ClosePageLayerByName(kPage); });
}
