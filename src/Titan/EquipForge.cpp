/*
 * Handles forging: the page of one piece with its materials, the pages on which a material or
 * drawing is composed, and the requests behind them. The buttons only send requests; the answers
 * raise Items_Changed, which redraws the open pages with the new counts. Each of the two request
 * types has its own Wanted, and further steps, such as opening the new piece or reporting a
 * dissolved one, follow only when Answered accepts the answer.
 */
#include "Titan/EquipForge.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Titan/EquipInfo.h"
#include "Titan/EquipLooks.h"
#include "Titan/EquipWarehouse.h"
#include "UISystem/Changed.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Making.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"

namespace {
constexpr char kForge[] = "UI/Titan_Equipment_Forge", kDrawing[] = "UI/Titan_Equipment_Synthesis";
// These types go into both kinds of request. Composing a drawing is sent as kForgeIt, too.
enum { kForgeIt = 1, kBreakUp };

struct State {
  int m_equip = 0, m_drawing = 0;
  Wanted m_materialRequest, m_pieceRequest;
} state;

void RequestMaterial(int type, int itemId, int count) {
  protocol::TitanEquipMaterialCompose request;
  request.set_type(type);
  request.set_itemid(itemId);
  request.set_cnt(count);
  Request(TITAN_EQUIP_MATERIAL_COMPOSE_REQ, request, state.m_materialRequest);
}

// Describes these materials to the shared material page, which sends its requests through `ask`.
// Item IDs are grouped in tens, one ten for each line of materials, and the last digit is the
// quality; TitanEquipmentForge_GetMaterialQuality relies on this.
constexpr MaterialKind kMaterials{.composeKey = "LC_OTHER_Synthesis_Button",
                                  .decomposeKey = "LC_OTHER_Decompose_Button",
                                  .ownKey = "LC_HERO_Hero_Information_1",
                                  .descriptionColumn = "STR_LC_E",
                                  .line = 10,
                                  .browsed = false,
                                  .ask = RequestMaterial};

// Forging passes 0 as `pieceId`, because the piece doesn't exist yet; dissolving passes the ID of
// the player's piece. The equipment ID is sent in both cases.
void RequestPiece(int type, int64_t pieceId, int equipId) {
  protocol::TitanEquipCompose request;
  request.set_type(type);
  request.set_id(pieceId);
  request.set_equipid(equipId);
  Request(TITAN_EQUIP_COMPOSE_REQ, request, state.m_pieceRequest);
}

// Shows the drawing or a material that the equipment needs, and how many of them the player has.
void ShowMaterial(const Node& slot, ItemCount material, bool isDrawing) {
  constexpr Color kEnough{255, 255, 255}, kShort{255, 88, 81};
  const int64_t held = Util_GetItemCount(material.id);
  const std::string own = Short(held), needed = std::to_string(material.count);
  if (GetGameData(DataFileItem, material.id)) Util_SetIconByItemID(UI_GetNode(slot, "Icon"), material.id);
  // With 3 held and 5 needed, this writes "3/5", or "5/3" if Util_IsPesiaVersion() holds. The
  // colour compares the full count, not the shortened text, so shortening can't affect it.
  Write(slot, "Count", Util_IsPesiaVersion() ? needed + "/" + own : own + "/" + needed);
  UI_GetText(slot, "Count").setTextColor(held >= material.count ? kEnough : kShort);
  OnTouch(slot, "Make", [=, item = material.id] {
    isDrawing ? TitanEquipmentForge_PaperComposeOpenPage(item) : TitanEquipmentForge_ComposeMaterialOpenPage(item);
  });
}

void TitanEquipmentForge_OnComposeAck(const protocol::TitanEquipMaterialCompose&) {
  // Raised before the check of the request, so the counts on open pages are updated even by an
  // answer that nobody here waits for.
  Items_Changed();
  if (!Answered(state.m_materialRequest)) return;
  TitanEquipBag_Warehouse_OnComondRefresh();
}

void TitanEquipmentForge_OnEquipComposeAck(const protocol::TitanEquipCompose& answer) {
  Items_Changed();
  if (!Answered(state.m_pieceRequest)) return;
  // A forged piece opens its bonus page as kTitanEquipForged, which offers the button to wear it.
  // After dissolving, that page is closed instead, since its piece is gone. Other types end here
  // without a visible effect.
  if (answer.type() == kForgeIt) {
    TitanEquipInfo_OpenPage(answer.equipid(), kTitanEquipForged);
    TitanEquipBag_Warehouse_OnComondRefresh();
  }
  if (answer.type() != kBreakUp) return;
  TitanEquipBag_Warehouse_OnDesomRefresh();
  MessageBox_CreateOne(GetGameTextChar("LC_COMMON_TitanEquip_Decompose_4"), GetGameTextChar("LC_COMMON_Tips_icon"),
                       GetGameTextChar("LC_COMMON_Ok"));
  UI_ClosePageLayerByName("UI/Titan_Equipment_BuffInfo");
}
}  // namespace

// Declared with the bonus page but defined here, because it shares RequestPiece and the pending
// request with forging.
void TitanEquipInfo_DeposeEquipReq(int64_t pieceId, int equipId) { RequestPiece(kBreakUp, pieceId, equipId); }

// Forgets only the equipment. The pending requests stay, so an answer that comes after the page
// was closed is still recognised.
void TitanEquipmentForge_Reset() { state.m_equip = 0; }

void TitanEquipmentForge_OpenPage(int equipId) {
  if (!equipId) return;
  state.m_equip = equipId;
  const Page page = UI_OpenAnew(kForge);
  UI_SetCloseListener(page, TitanEquipmentForge_Reset);
  for (const char* text : {"PageTitle", "MaterialsTitle", "Forge"}) Say(page, text, "LC_OTHER_Forging_Title");
  OnTouch(page, "Forge", [=] { RequestPiece(kForgeIt, 0, equipId); });
  TitanEquipmentForge_RefreshEquipPanel();
  TitanEquipmentForge_RefreshListView();
  // Only the panel depends on the player's items. The bonus lines depend on the equipment alone,
  // so they are filled once, when the page opens.
  Items_Changed.on(page, TitanEquipmentForge_RefreshEquipPanel);
}

void TitanEquipmentForge_RefreshEquipPanel() {
  const Page page = UI_GetPageLayerByName(kForge);
  const zgame::DataRow equip = GetGameData(DataFileTitanEquipment, state.m_equip);
  if (!page || !equip) return;
  UI_ShowTitanEquip(UI_GetNode(page, "Piece"), state.m_equip);
  const auto materials = GetItemList(equip.GetChar("Equipment_Composition"));
  // The slots in the layout decide how far the loop goes, and those without a material are hidden.
  // The first entry of the composition is the drawing, so its button leads to another page than
  // those of the other materials.
  for (size_t i = 0; const Node slot = UI_Find(page, "Material" + std::to_string(i + 1)); ++i) {
    slot.setVisible(i < materials.size());
    if (i < materials.size()) ShowMaterial(slot, materials[i], i == 0);
  }
}
void TitanEquipmentForge_RefreshListView() {
  if (const Page page = UI_GetPageLayerByName(kForge)) UI_ShowTitanEquipLines(page, state.m_equip);
}

void TitanEquipmentForge_ComposeMaterialOpenPage(int itemId) { MaterialPage_Open(kMaterials, itemId, true); }
void TitanEquipmentForge_RefreshComposeMaterial() { MaterialPage_Refresh(kMaterials); }
std::pair<int, int> TitanEquipmentForge_GetMaterialItemID() {
  const Making making = MaterialPage_Shown();
  return {making.from, making.to};
}
int TitanEquipmentForge_GetMaterialQuality() {
  const auto [from, to] = TitanEquipmentForge_GetMaterialItemID();
  // The higher ID is the better material, whether the player composes or decomposes: with 4503 and
  // 4504 the result is 4504 % 10 = 4 in both directions.
  return std::max(from, to) % kMaterials.line;
}

void TitanEquipmentForge_PaperComposeOpenPage(int drawing) {
  if (!drawing) return;
  state.m_drawing = drawing;
  const Page page = UI_OpenAnew(kDrawing);
  Say(page, "PageTitle", "LC_OTHER_Synthesis_Button");
  Say(page, "Own", "LC_HERO_Hero_Information_1");
  TitanEquipmentForge_RefreshPaperCompose();
  Items_Changed.on(page, TitanEquipmentForge_RefreshPaperCompose);
}

// Reads the drawing from the state, so it serves both the opening of the page and later item
// changes. If the page is closed or the item has no row, nothing is touched.
void TitanEquipmentForge_RefreshPaperCompose() {
  const Page page = UI_GetPageLayerByName(kDrawing);
  const zgame::DataRow drawing = GetGameData(DataFileItem, state.m_drawing);
  if (!page || !drawing) return;
  Util_SetIcon(UI_GetNode(page, "Icon"), drawing);
  UI_ShowItemInfoOnTouch(UI_GetNode(page, "Icon"), state.m_drawing);
  Say(page, "Name", drawing.GetChar("STR_LC_T"));
  UI_ShowRichText(UI_GetText(page, "Description"), GetGameTextChar(drawing.GetChar("STR_LC_E")),
                  {.color = {61, 47, 36}, .stands = Stands::Top});
  UI_ShowMaking(page, Making_Of(state.m_drawing),
                [id = state.m_drawing](int count) { RequestMaterial(kForgeIt, id, count); });
}

MODULE(Features, TitanEquipForge) {
  state = {};
  HANDLE(TITAN_EQUIP_MATERIAL_COMPOSE_ACK, TitanEquipmentForge_OnComposeAck);
  HANDLE(TITAN_EQUIP_COMPOSE_ACK, TitanEquipmentForge_OnEquipComposeAck);
}
