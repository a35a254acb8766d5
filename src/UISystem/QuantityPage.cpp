/*
 * Opens a page on which the player chooses a number of one item, and passes that number to the
 * caller's callback. Each run of the count handler stores the number in the confirm button's user
 * data and rewrites the price and value texts. The touch handler reads the number back from the
 * button, so the two handlers share no other state.
 */
#include "UISystem/QuantityPage.h"

#include <algorithm>

#include "Enum/DataFile.h"
#include "UISystem/Changed.h"
#include "UISystem/CountChoice.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"

namespace {
constexpr char kPage[] = "UI/ui_bag_buy";

void Close() { UI_ClosePageLayerByName(kPage); }
}  // namespace

void Util_ExchangeMoreOpen(int itemId, int most, std::function<void(int count)> chosen, const QuantityOptions& options) {
  // An unknown item exists only in a newer version of the game.
  if (!GetGameData(DataFileItem, itemId)) return Tip("LC_COMMON_DOWNLOAD_FILE_TOO_MANY");
  const Page page = UI_OpenAnew(kPage);
  UI_ShowItem(page, {itemId}, {.icon = "Icon", .name = "Name", .tells = false});
  // Must follow UI_ShowItem, which is given the same "Name" widget.
  if (!options.name.empty()) Say(page, "Name", options.name);
  Say(page, "Title", options.title);
  Say(page, "OwnLabel", "LC_COMMON_Own");
  const auto showOwned = [=] { Write(page, "Owned", Short(Util_GetItemCount(itemId))); };
  showOwned();
  Items_Changed.on(page, showOwned);
  Show(page, "Limit", options.limit > 0);
  if (options.limit > 0) Say(page, "Limit", "LC_COMMON_Box_Max_Use_Number", {options.limit});
  Show(page, "Value", bool(options.value));
  Show(page, "ValueIcon", !options.valueIcon.empty());
  UI_GetImageView(page, "ValueIcon").loadTexture(options.valueIcon);

  // The layout has two confirm buttons: "Get" for a choice with a price and "Ok" for one without.
  // Just one of them is visible and gets the handler.
  const bool costs = bool(options.price);
  Show(page, "Ok", !costs);
  Show(page, "Get", costs);
  Say(page, costs ? "GetCaption" : "OkCaption", options.caption);
  const Button confirm = UI_GetButton(page, costs ? "Get" : "Ok");
  UI_GetTextField(page, "Field").setPlaceHolder("");
  // Copies the two functions, because `options` is only a reference and may be gone when the
  // player changes the number.
  const auto show = [=, price = options.price, value = options.value](int count) {
    confirm.setIntUserData(count);
    confirm.setEnabled(count > 0);
    if (price) Write(page, "Price", price(count));
    if (value) Write(page, "Value", value(count));
  };
  UI_ChooseCount(page, {"Slider", "Field", "Plus", "Minus", options.least, options.first}, most, show);
  confirm.addTouchEventListener([chosen = std::move(chosen)](const Node& touched) {
    const int count = touched.getIntUserData();
    const auto then = chosen;  // a copy: closing the page can delete this handler
    // Closes first, so that `then` can open this page again without having it closed.
    Close();
    if (then) then(count);
  });
}
