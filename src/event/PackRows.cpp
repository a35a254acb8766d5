/*
 * Turns a received pack list into separate packs and fills page rows with their items, limits and
 * prices. Pack_ShowRow includes Pack_ShowItems, and the listeners capture the pack itself, since
 * they run long after the row is filled.
 */
#include "event/PackRows.h"

#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "event/EventData.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Packs.h"
#include "store/Price.h"

std::vector<Pack> Pack_All(int list) {
  std::vector<Pack> packs;
  const Held<protocol::IAPListInfo> held = Event_Packs(list);
  // Without a received list the result is empty, so callers can loop over it without a check.
  if (held)
    for (protocol::IAPPackageInfo& pack : *held.share()->mutable_list()) packs.emplace_back(held, pack);
  return packs;
}

// If there are more items than controls, the items can't be tapped. The page of the button More describes each of them.
void Pack_ShowItems(const Node& row, const Pack& pack) {
  UI_ShowFirstItems(row, PackItems(*pack), "", [pack] { MainMenuBar_OpenGodsDetail(*pack); });
  if (!UI_Find(row, "More").isVisible()) return;
  // The loop ends at the first number without a control, so the items must be numbered without
  // gaps.
  for (int place = 1; const Node item = UI_Find(row, "Item" + std::to_string(place)); ++place) item.setTouchEnabled(false);
}

void Pack_ShowRow(const Node& row, const Pack& pack) {
  Pack_ShowItems(row, pack);
  Write(row, "Vip", "+" + std::to_string(pack->vipexp()));
  Write(row, "Limit", GetGameTextChar("LC_EVENT_Week_Activities_1") + std::to_string(pack->limit()));
  Write(row, "Buy", Util_GetPriceStr(*pack).price);
  UI_GetButton(row, "Buy").setEnabled(pack->limit() > 0);
  OnTouch(row, "Buy", [pack] { Util_BuyPacket(*pack); });
}
