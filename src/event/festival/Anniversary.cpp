/*
 * Paints the anniversary page and handles the sign-in on it. One record from the server, kept in
 * `signInRecord`, decides the look of the day slots, the state of the button and its glow, and
 * whether the event reports a reward. The list request names the same ACK that the sign-in handler
 * receives, so the handler compares the new record with the old one to tell a fresh sign-in from a
 * plain update. The other activities are a fixed table, and only the server time changes what
 * their rows show.
 */
#include "event/festival/Anniversary.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "protobuf/event3.pb.h"

namespace {
Held<protocol::AnniversarySignInInfo> signInRecord;
Wanted signInRequest;

// Other activities of the anniversary, with their times in 2024.
struct Activity {
  std::string_view title, text, picture;
  // In milliseconds since 1970, the unit in which they are compared with GetCurrServerTime().
  int64_t begins, ends;
};
constexpr Activity kActivities[] = {
    {"LC_EVENT_Anniversary_14", "LC_EVENT_Anniversary_7", "ui_AC_5.png", 1715040000000, 1715299200000},
    {"LC_EVENT_King_Activities", "LC_EVENT_Anniversary_8", "ui_AC_6.png", 1715299200000, 1715644800000},
    {"LC_EVENT_chunjie_3", "LC_EVENT_Anniversary_9", "ui_AC_7.png", 1715731200000, 1715990400000}};

void ShowDays(const EventPage& page) {
  constexpr int kDays = 10;
  for (int day = 1; day <= kDays; ++day) {
    const Node slot = UI_GetNode(page, "Day" + std::to_string(day));
    // With signedday() 3 and cansign() true, days 1 to 3 are signed and marked, and day 4 is due:
    // green and full, but without the mark. Days 5 to 10 stay plain. If cansign() is false, day 4
    // looks like them.
    const bool signedIn = day <= signInRecord->signedday(),
               due = day == signInRecord->signedday() + 1 && signInRecord->cansign();
    UI_GetImageView(slot, "Back").loadTexture(signedIn || due ? "ui_button_5_green.png" : "ui_button_5.png");
    UI_GetLoadingBar(slot, "Bar").setPercent(signedIn || due ? 100 : 0);
    Write(slot, "Day", std::to_string(day));
    Show(slot, "Mark", signedIn);
  }
  UI_ShowItemInfoOnTouch(UI_GetNode(page, "Box5"), 18637);
  UI_ShowItemInfoOnTouch(UI_GetNode(page, "Box10"), 18638);
}

void ShowActivities(const EventPage& page) {
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const Activity& activity : kActivities) {
    const int64_t now = GetCurrServerTime();
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Say(row, "Name", activity.title);
    UI_ShowRichText(UI_GetNode(row, "Text"), GetGameTextChar(activity.text), {});
    // Both bounds belong to the activity. At 1715299200000 the first one ends and the second
    // begins, so for that millisecond both rows show the last of the three texts.
    Say(row, "State",
        now < activity.begins ? "LC_EVENT_Golden_age_7"
        : now > activity.ends ? "LC_OTHER_Activity_time"
                              : "LC_QUEST_Quest_button3");
    UI_GetImageView(row, "Picture").loadTexture(activity.picture);
  }
}

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Anniversary_15");
  Say(page, "Heading", "LC_EVENT_Anniversary_10");
  UI_ShowRichText(UI_GetNode(page, "Line1"), GetGameTextChar("LC_EVENT_Anniversary_12"), {});
  Say(page, "Line2", "LC_EVENT_6th_Anniversary_1");
  Say(page, "SignIn", "LC_EVENT_Anniversary_11");
  UI_GetButton(page, "SignIn").setEnabled(signInRecord->cansign());
  OnTouch(page, "SignIn", [] { Request(ANNIVERSARY_EVENT_SIGN_IN_REQ, signInRequest); });
  UI_LastingEffect(UI_GetNode(page, "Glow"), "UI_glow_button.bin");
  Show(page, "Glow", signInRecord->cansign());
  ShowActivities(page);
  ShowDays(page);
}
}  // namespace

void Event_VarnianBirthday2020_OnGetPandoraAwardAck(Held<protocol::AnniversarySignInInfo> record) {
  // This must be computed before SetMsg replaces the old record, or the two counts would always be
  // equal.
  const bool isSigned = record->signedday() > signInRecord->signedday();
  Event_VarnianBirthday2020_SetMsg(record);
  // Answered comes first in the condition, so it runs for each record, even if the number of days
  // hasn't grown.
  if (Answered(signInRequest) && isSigned) Tip("LC_EVENT_AnniversarySignMail");
}

void Event_VarnianBirthday2020_SetMsg(Held<protocol::AnniversarySignInInfo> record) {
  signInRecord = record;
  Event_Came(SOLO_EVENT_ANNIVERSARY, ANNIVERSARY_EVENT_SIGN_IN_ACK);
}
Held<protocol::AnniversarySignInInfo> Event_VarnianBirthday2020_GetMsg() { return signInRecord; }
// Despite the name, this is true while a sign-in is still open. The button, the glow and the
// event's reward state all follow the same flag.
bool Event_VarnianBirthday2020__HasFinish() { return signInRecord->cansign(); }

MODULE(Events, Anniversary) {
  signInRecord = {};
  signInRequest = {};
  Event_Is({SOLO_EVENT_ANNIVERSARY}, {.asks = {AskFor(ANNIVERSARY_EVENT_SIGN_LIST_REQ, ANNIVERSARY_EVENT_SIGN_IN_ACK)},
                                      .page = "UI/Event_VarnianBirthday2020",
                                      .paint = Paint,
                                      .hasReward = [](int) { return Event_VarnianBirthday2020__HasFinish(); }});
  HANDLE(ANNIVERSARY_EVENT_SIGN_IN_ACK, Event_VarnianBirthday2020_OnGetPandoraAwardAck);
}
