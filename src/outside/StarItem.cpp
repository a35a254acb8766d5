/*
 * Shows the price of equipping or removing one constellation, and sends the request when the
 * player confirms. Opening the page fills the shared state first, because painting and confirming
 * read the price, mode and UUID from there. The page is painted again whenever the player's items
 * change, so the button follows what the player can afford.
 */
#include "Constellation/Stars.h"
#include "Enum/Constellation.h"
#include "UISystem/Changed.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "outside/Material.h"
#include "protobuf/gear3.pb.h"

// The page to take off a constellation or to swap it for another one. The price is one item per star.

namespace {
constexpr char kPage[] = "UI/Hero_Star_demount";

struct State {
  ItemCount m_price;
  int m_mode = 0;
  int64_t m_uuid = 0;  // the constellation to take off or to equip
} state;

void Confirm() {
  // The constellation may have left the bag while the page was open; then the page closes and
  // nothing is sent.
  if (!Constellation_GetBagConsDataByUUID(state.m_uuid).uuid()) return UI_ClosePageLayerByName(kPage);
  const bool off = state.m_mode == G_CONSTELLATION_TYPE_TAKEOFF;
  Stars_Operate(off ? STAR_EQUIP_OPTYPE_UNEQUIP : STAR_EQUIP_OPTYPE_EQUIP, {state.m_uuid}, {}, state.m_price.id);
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  Util_SetConstellationIcon(UI_GetNode(page, "Star"), Constellation_GetBagConsDataByUUID(state.m_uuid));
  const bool enough = UI_ShowCost(UI_GetNode(page, "Price"), state.m_price);
  Say(page, "Text", "LC_HERO_Hero_Star_Demount", {state.m_price.count});
  Say(page, "Confirm", enough ? "LC_COMMON_Ok" : "LC_COMMON_Get");
  // With too few items, the button leads to the page of the missing item instead.
  OnTouch(page, "Confirm", [=] { enough ? Confirm() : Material_Single_OpenPage(state.m_price.id); });
}
}  // namespace

void Material_ConstellationItem_OpenPage(int itemID, int mode, int starLevel, int64_t uuid) {
  state = {{itemID, starLevel}, mode, uuid};
  const Page page =
      UI_OpenPage(kPage, mode == G_CONSTELLATION_TYPE_TAKEOFF ? "LC_OTHER_Disrobe_Button" : "LC_OTHER_Wear_Button");
  Paint();
  Items_Changed.on(page, Paint);
}

MODULE(Pages, MaterialStar) { state = {}; }
