/*
 * Lists the flowers that the player can send to the recipient given to ShopBag_FlowerBagOpen. Each
 * row shows how many the player owns, and its button either sends the flower or, if there are
 * none, leads to a pack in the diamond shop.
 */
#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "UISystem/Description.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "event/festival/Flower.h"
#include "shopbag/Gifts.h"
#include "shopbag/UseItem.h"
#include "store/DiamondShop.h"
#include "store/Packs.h"
#include "store/Purchase.h"

namespace {
constexpr char kPage[] = "UI/Flower_bag";

struct State {
  // Kept because ShopBag_FlowerBagRefresh takes no recipient but builds the buttons again.
  Recipient m_to;  // the receiver of the flowers
} state;

// Opens the diamond shop at the pack for 49.99, which contains flowers.
void GoToPack() {
  // Set before the request, so that the index is in place when the answer comes.
  g_IAPJumpIndex = Util_FindPackByDiamonds("49.99");
  GameLogic_IapListReq();
}

void ShowFlower(const Layout& row, int flower) {
  const int64_t owned = Util_GetItemCount(flower);
  Say(row, "OwnLabel", "LC_COMMON_Own");
  Write(row, "Owned", Short(owned));
  // Hidden first, so a flower without item data shows its count but no button.
  Show(row, "Send", false);
  const zgame::DataRow item = GetGameData(DataFileItem, flower);
  if (!item) return;
  UI_ShowItem(row, {flower}, {.icon = "Icon", .name = "Name"});
  UI_ShowRichText(UI_GetNode(row, "Description"), GetGameTextChar(item.GetChar("STR_LC_D")), {.size = 18});
  const Button send = UI_GetButton(row, "Send");
  send.setVisible(true);
  Say(row, "Send", owned > 0 ? "LC_COMMON_sent_gift_button" : "LC_EVENT_VIP_Shop_Btn_Buy");
  // The recipient is copied, so a button keeps the one it was built for.
  if (owned > 0) return send.addTouchEventListener([flower, to = state.m_to] { Click_Use(flower, to); });
  send.loadTextureNormal("ui_button_2.png");
  send.addTouchEventListener(GoToPack);
}
}  // namespace

void ShopBag_FlowerBagOpen(const Recipient& to) {
  const Page page = UI_OpenFullPage(kPage, "LC_EVENT_Flower_Vote_Page_Charm_2");
  if (!page) return;
  // Must come before the refresh, which copies it into the buttons.
  state.m_to = to;
  UI_HelpOnTouch(page, "Rules", "LC_EVENT_Flower_Vote_Page_Charm_2", "LC_EVENT_Flower_Vote_Page_intro2");
  ShopBag_FlowerBagRefresh();
}

void ShopBag_FlowerBagRefresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  ListView flowers = UI_GetListView(page, "Flowers");
  flowers.removeAllItems();
  for (const int flower : g_flowerItemIDs) {
    const Layout row = UI_AddRow(flowers, UI_GetNode(page, "Row"));
    ShowFlower(row, flower);
  }
}
