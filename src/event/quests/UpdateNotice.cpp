// An event that asks players to install the latest version, and rewards players whose version is new enough.
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/AppStore.h"
#include "UISystem/ItemRow.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "host/ZGUtils.h"
#include "protobuf/event3.pb.h"

namespace {
// Paint reads this without a check, so a notice has to arrive before the page is drawn. Each new
// notice replaces it as a whole.
Held<protocol::NoticeUpdateInfo> notice;
Wanted claimRequest;

void Paint(const EventPage& page) {
  const int own = zgame::Device().versionCode;
  const auto version = [&](Control title, std::string_view key, Control value, int code) {
    Say(page, title, key);
    Write(page, value, "v" + std::to_string(code));
  };
  version("LeastTitle", "LC_COMMON_low_version", "Least", notice->minversion());
  version("OwnTitle", "LC_COMMON_current_version", "Own", own);
  version("LatestTitle", "LC_COMMON_latest_version", "Latest", notice->latestversion());
  Say(page, "Text", page.row().GetChar("Desc"));
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body", GetGameTextChar("LC_COMMON_updatetext"));
  UI_ShowFirstItems(page, notice->items(), GetGameTextChar("LC_COMMON_Bonus"));

  Say(page, "Update", "LC_ALERT_Update_button");
  // Version codes are compared as whole numbers. With own 120, minimum 100 and latest 130, both
  // buttons are enabled: the player can claim the reward and still update.
  UI_GetButton(page, "Update").setEnabled(own < notice->latestversion());
  OnTouch(page, "Update", Util_OpenStoreUrl);
  Say(page, "Claim", "LC_QUEST_Quest_button1");
  // The minimum version is enough for the reward. With own 100 and minimum 100 the claim is open,
  // until the notice says that the reward was taken.
  UI_GetButton(page, "Claim").setEnabled(own >= notice->minversion() && !notice->isgetaward());
  OnTouch(page, "Claim", [] { Request(NOTICE_UPDATE_EVENT_GET_AWARD_REQ, claimRequest); });
  Show(page, "Claimed", notice->isgetaward());
}
}  // namespace

// This is also the response to a claim.
void Event_UpdateHint_OpenNtf(Held<protocol::NoticeUpdateInfo> news) {
  notice = news;
  // The result is ignored because the notice counts even if no claim was sent. After a claim, its
  // isgetaward value is what disables the button and shows the claimed mark.
  Answered(claimRequest);
  Event_Came(SOLO_EVENT_UPDATE_NOTICE, NOTICE_UPDATE_EVENT_NTF);
}

MODULE(Events, UpdateNotice) {
  notice = {};
  claimRequest = {};
  Event_Is(
      {SOLO_EVENT_UPDATE_NOTICE},
      {.asks = {AskFor(NOTICE_UPDATE_EVENT_REQ, NOTICE_UPDATE_EVENT_NTF)}, .page = "UI/Event_UpdateHint", .paint = Paint});
  HANDLE(NOTICE_UPDATE_EVENT_NTF, Event_UpdateHint_OpenNtf);
}
