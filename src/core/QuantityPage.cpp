#include "core/QuantityPage.h"

#include <algorithm>

#include "Enum/DataFile.h"
#include "UISystem/CountChoice.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"

namespace {
constexpr char kPage[] = "UI/ui_bag_buy";
enum {
  kIcon = 262, kName = 265, kTitle = 214, kClose = 258,
  kBase = 154, kOwnLabel = 475, kOwn = 529, kOk = 274, kOkCaption = 27, kGet = 131,
  kMiddle = 478, kSlider = 232, kField = 29, kPlus = 153, kMinus = 155,
};

void Close() { UI_ClosePageLayerByName(kPage); }
}  // namespace

void Util_ExchangeMoreOpen(int itemId, int most, std::function<void(int count)> chosen) {
  const Page page = GetGameData(DataFileItem, itemId) ? UI_CreatePageLayerByFileName(kPage) : Page();
  if (!page) return;
  UI_ShowItem(page, {itemId}, {.icon = kIcon, .name = kName});
  UI_GetText(page, kTitle).setString(GetGameTextChar("LC_OTHER_exchange_code_button"));
  UI_CloseOnTouch(page, kClose);

  Node base = UI_GetNode(page, kBase);
  UI_GetText(base, kOwnLabel).setString(GetGameTextChar("LC_COMMON_Own"));
  UI_GetText(base, kOwn).setString(GetFormatNumberString(static_cast<double>(Util_GetItemCount(itemId))));
  UI_GetButton(base, kGet).setVisible(false);
  UI_GetText(base, kOkCaption).setString(GetGameTextChar("LC_COMMON_Ok"));
  Button ok = UI_GetButton(base, kOk);
  ok.setVisible(true);
  const Node middle = UI_GetNode(page, kMiddle);
  UI_GetTextField(middle, kField).setPlaceHolder("");
  UI_ChooseCount(middle, {kSlider, kField, kPlus, kMinus}, most);
  ok.addTouchEventListener([slider = UI_GetSlider(middle, kSlider), chosen = std::move(chosen)] {
    const int count = std::max(1, slider.getPercent());
    if (chosen) chosen(count);
    Close();
  });
}
