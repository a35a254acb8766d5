#include "UISystem/ReasonPage.h"

#include "UISystem/UIManager.h"
#include "core/Text.h"
#include "core/Time.h"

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
  UI_GetButton(page, kConfirm).addTouchEventListener(confirm ? std::move(confirm) : Close);
  UI_GetText(page, kConfirmCaption).setString(GetGameTextChar("LC_COMMON_Ok"));
  UI_GetText(page, kTitle).setString(title);
  UI_GetText(page, kReason).setString(first);
  Text detail = UI_GetText(page, kDetail);
  detail.setVisible(!second.empty());
  detail.setString(second);
  UI_GetTextBMFont(page, kCountdown).setVisible(false);
}

void CommUIFunc_PopupReasonParamErrorCodePage(std::string_view reason, std::string_view detail, int64_t until) {
  CommUIFunc_PopupTwoInfoMessageWindow(GetGameTextChar("LC_ALERT_CommonNoticeTitle"), reason, detail);
  if (until <= 0) return;
  TextBMFont countdown = UI_GetTextBMFont(UI_GetPageLayerByName(kPage), kCountdown);
  countdown.setVisible(true);
  countdown.startTimer(GetSecondsLeft(until));
}
