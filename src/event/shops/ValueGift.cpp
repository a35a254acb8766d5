/*
 * Shows a list of packs for real money, each with its price, a higher reference price and a
 * discount. The packs come from the shared store of packs and are sorted by ID, and their position
 * in that order selects both the reference and the layout of the row. One condition over all packs
 * enables or disables every buy button together.
 */
#include "event/shops/ValueGift.h"

#include <algorithm>

#include "Enum/EventType.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "event/EventPage.h"
#include "event/PackRows.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Packs.h"
#include "store/Price.h"

namespace {
constexpr int kType = SOLO_EVENT_PKG_1, kList = IAP_SPECIAL_EVENT_L;

// The price that is shown for comparison: the price of another product in the app store, or `price` if the app store sends
// none.
struct Reference {
  const char *product = "", *price = "";
  int discount = 0;  // in percent
};
// Matched by position and not by ID: the pack with the lowest ID gets the first entry. There are
// four entries, so a fifth pack would need one of its own.
constexpr Numbered<Reference, 4> kReferences{{{"com.quorlin.varnhold.0799", "USD 7.99", 38},
                                              {"com.quorlin.varnhold.1599", "USD 15.99", 38},
                                              {"com.quorlin.varnhold.2999", "USD 29.99", 33},
                                              {"com.quorlin.varnhold.4999", "USD 49.99", 55}}};

void ShowPack(const Node& row, Pack pack, const Reference& reference, bool enabled) {
  // The reference must be written into the pack before Util_GetPriceStr, which receives the pack
  // and the fallback text. The buy button passes on the same changed pack.
  pack.edit().set_disstringprice(reference.product);
  pack.edit().set_discountprice(reference.discount);
  const PackPrice price = Util_GetPriceStr(*pack, reference.price);
  Write(row, "Vip", "+" + std::to_string(pack->vipexp()));
  Write(row, "Buy", price.price);
  Write(row, "Reference", price.reference);
  Write(row, "Discount", "-" + std::to_string(reference.discount) + "%");
  Show(row, "Discount", reference.discount > 0);
  UI_GetButton(row, "Buy").setEnabled(enabled);
  OnTouch(row, "Buy", [pack] { Util_BuyPacket(*pack); });
}

// The last pack contains all others, so nothing can be bought if any of the packs can be bought only once more.
void Paint(const EventPage& page) {
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  std::vector<Pack> packs = Pack_All(kList);
  // Decides more than the order on the page: the highest ID becomes the pack with all contents,
  // and the references follow the same order.
  std::ranges::sort(packs, {}, [](const Pack& pack) { return pack->id(); });
  // Limits of 3, 3 and 1 disable all three buttons, limits of 2, 2 and 2 leave them enabled.
  const bool enabled = std::ranges::all_of(packs, [](const Pack& pack) { return pack->limit() >= 2; });
  for (size_t i = 0; i < packs.size(); ++i) {
    const Pack& pack = packs[i];
    const auto more = [pack, enabled] { MainMenuBar_OpenGodsDetail(*pack, !enabled); };
    // The last row has its own layout, with a button for details in place of the first items.
    const bool all = i + 1 == packs.size();
    const Layout row = UI_AddRow(list, UI_GetNode(page, all ? "All" : "Pack"));
    ShowPack(row, pack, kReferences[static_cast<int64_t>(i) + 1], enabled);
    if (all) OnTouch(row, "More", more);
    else UI_ShowFirstItems(row, PackItems(*pack), "", more);
  }
}
}  // namespace

void EventValueGiftOpen() {
  // Without packs the page would be empty, so the player gets a message instead.
  if (Pack_All(kList).empty()) return Tip("LC_COMMON_buy_pack_max");
  EventPage_Open(kType);
}

MODULE(Events, ValueGift) {
  // The event's own way of opening goes through EventValueGiftOpen, so the check for packs applies
  // there too. OptionalPack uses the same page layout with another row template, so changes to the
  // layout affect both.
  Event_Is({kType}, {.asks = {AskPacks(kList)}, .page = "UI/Event_CustomizeGift", .paint = Paint, .open = [](int) {
                       EventValueGiftOpen();
                     }});
}
