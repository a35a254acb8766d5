#include "UISystem/ReasonPage.h"

#include "UISystem/UI.h"

namespace {
constexpr char kPage[] = "UI/ErrorCode_ReasonParam";
enum : int {
  kClose = 120,
  kConfirmCaption = 192,
  kReason = 538,
  kCountdown = 539,
  kConfirm = 648,
  kTitle = 649,
  kDetail = 1524,
};

void Close() { UI_ClosePageLayerByName(kPage); }
}  // namespace

void CommUIFunc_PopupTwoInfoMessageWindow(std::string_view title, std::string_view first, std::string_view second,
                                          Action confirm) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_CloseOnTouch(page, kClose);
  OnTouch(page, kConfirm, confirm ? std::move(confirm) : Close);
  Say(page, kConfirmCaption, "LC_COMMON_Ok");
  Write(page, kTitle, title);
  Write(page, kReason, first);
  Text detail = UI_GetText(page, kDetail);
  detail.setVisible(!second.empty());
  detail.setString(second);
  Show(page, kCountdown, false);
}

void CommUIFunc_PopupReasonParamErrorCodePage(std::string_view reason, std::string_view detail, int64_t until) {
  CommUIFunc_PopupTwoInfoMessageWindow(GetGameTextChar("LC_ALERT_CommonNoticeTitle"), reason, detail);
  if (until <= 0) return;
  TextBMFont countdown = UI_GetTextBMFont(UI_GetPageLayerByName(kPage), kCountdown);
  countdown.setVisible(true);
  countdown.startTimer(GetSecondsLeft(until));
}
