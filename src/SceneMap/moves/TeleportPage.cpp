/*
 * Shows what a city move costs and starts the move when the player confirms. The caller supplies
 * the cost as a function, so Paint can ask for it again after a change of the items. The button
 * then follows from this cost and the amount owned.
 */
#include "SceneMap/moves/TeleportPage.h"

#include "Enum/DataFile.h"
#include "SceneMap/moves/Relocate.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Changed.h"
#include "UISystem/Icon.h"
#include "UISystem/ShopPrice.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"

namespace {
constexpr char kPage[] = "UI/ui_teleport";

void PaintButton(Button use, const TeleportCost& cost, bool buys) {
  use.loadTextureNormal(buys ? "ui_button_2.png" : "ui_button_3.png");
  Say(use, "UseCaption", "LC_COMMON_Use");
  Say(use, "BuyCaption", "LC_COMMON_Get_Use");
  Write(use, "Price", std::to_string(CommUIFunc_GetShopPrice(cost.item)));
  Show(use, "UseCaption", !buys);
  for (const char* part : {"BuyCaption", "Price", "Diamond"}) Show(use, part, buys);
}

void Paint(const Page& page, const TeleportPage& teleport) {
  const Node panel = UI_GetNode(page, "Panel");
  const TeleportCost cost = teleport.cost();
  const bool abroad = teleport.server != GetAccountData().GetLocationServerID();
  const std::string warning = abroad ? RevengeWarning(teleport.server) : "";
  // The revenge warning takes precedence over the hint that comes with the cost.
  Write(panel, "Notice", warning.empty() ? cost.notice : warning);
  const zgame::DataRow item = GetGameData(DataFileItem, cost.item);
  if (!item) return;
  const int64_t owned = Util_GetItemCount(cost.item);
  Util_SetIcon(UI_GetNode(panel, "Icon"), item);
  Say(panel, "Title", item.GetChar("STR_LC_T"));
  Say(panel, "Description", item.GetChar("STR_LC_D"));
  Write(panel, "Owned", GetGameTextChar("LC_COMMON_Own1") + std::to_string(owned));
  // With none owned, the button shows the price, unless the item is never sold. With one or more,
  // it shows plain use.
  PaintButton(UI_GetButton(panel, "Use"), cost, owned <= 0 && !cost.neverSold);
}
}  // namespace

Page TeleportPage_Open(const TeleportPage& teleport) {
  const Page page = TilePage_Open(kPage);
  if (!page) return page;
  // The page closes first, because the move may open a dialog of its own. Use and purchase run the
  // same action.
  OnTouch(page, "Use", [move = teleport.move] {
    UI_ClosePageLayerByName(kPage);
    move();
  });
  // Repaints come after this call has returned, so the lambda keeps a copy of the teleport.
  const auto paint = [page, teleport] { Paint(page, teleport); };
  Items_Changed.on(page, paint);
  paint();
  return page;
}
