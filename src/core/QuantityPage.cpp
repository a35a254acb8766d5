#include "core/QuantityPage.h"

#include <algorithm>

#include "Enum/DataFile.h"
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

Node Middle() { return UI_GetNode(UI_GetPageLayerByName(kPage), kMiddle); }
Slider CountSlider() { return UI_GetSlider(Middle(), kSlider); }

// The slider holds the choice; its 0 stands for 1.
int Count() { return std::max(1, CountSlider().getPercent()); }
void SetCount(double count) {
  Slider slider = CountSlider();
  slider.setPercent(static_cast<int>(std::clamp<double>(count, 1, std::max(1, slider.getMaxPercent()))));
  UI_GetTextField(Middle(), kField).setString(std::to_string(Count()));
}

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
  ok.addTouchEventListener([chosen = std::move(chosen)] {
    const int count = Count();
    if (chosen) chosen(count);
    Close();
  });

  EditBox field = UI_GetTextField(Middle(), kField);
  field.setPlaceHolder("");
  field.addReturnListener([](const EditBox& typed) { SetCount(ToNumber(typed.getString())); });
  CountSlider().setMaxPercent(most);
  CountSlider().addEventListener([] { SetCount(Count()); });
  UI_GetButton(Middle(), kPlus).addTouchEventListener([] { SetCount(Count() + 1); });
  UI_GetButton(Middle(), kMinus).addTouchEventListener([] { SetCount(Count() - 1); });
  SetCount(1);
}
