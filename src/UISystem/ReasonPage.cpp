/*
 * Fills one notice page with a title and two texts. The variant with a reason opens it through the
 * general function and then turns on a countdown if there is an end time.
 */
#include "UISystem/ReasonPage.h"

#include "UISystem/UI.h"

namespace {
constexpr char kPage[] = "UI/ErrorCode_ReasonParam";

void Close() { UI_ClosePageLayerByName(kPage); }
}  // namespace

void CommUIFunc_PopupTwoInfoMessageWindow(std::string_view title, std::string_view first, std::string_view second,
                                          Action confirm) {
  const Page page = UI_OpenPage(kPage);
  OnTouch(page, "Confirm", confirm ? std::move(confirm) : Close);
  Say(page, "ConfirmCaption", "LC_COMMON_Ok");
  Write(page, "Title", title);
  Write(page, "Reason", first);
  Text detail = UI_GetText(page, "Detail");
  detail.setVisible(!second.empty());
  detail.setString(second);
  // Hidden here for all notices; the caller below shows it again afterwards, so this order
  // matters.
  Show(page, "Countdown", false);
}

void CommUIFunc_PopupReasonParamErrorCodePage(std::string_view reason, std::string_view detail, int64_t until) {
  CommUIFunc_PopupTwoInfoMessageWindow(GetGameTextChar("LC_ALERT_CommonNoticeTitle"), reason, detail);
  if (until <= 0) return;
  // Looks the page up by its name, since the function that opened it returns nothing.
  TextBMFont countdown = UI_GetTextBMFont(UI_GetPageLayerByName(kPage), "Countdown");
  countdown.setVisible(true);
  countdown.startTimer(GetSecondsLeft(until));
}
