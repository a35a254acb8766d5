/*
 * Shows the bonuses of one kind of equipment or of one of the player's pieces, with the buttons
 * that fit. Opening the page stores the equipment and the piece in a static state, from which
 * later refreshes look the piece up again. Two groups of buttons exist: "Only" depends on how the
 * page was opened, and "Pair", for dissolving and wearing, appears only for an owned piece. Taking
 * a piece off spans two steps, a request here and a later call of TitanEquipInfo_PieceChanged.
 */
#include "Titan/EquipInfo.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Titan/Detail.h"
#include "Titan/EquipForge.h"
#include "Titan/EquipLooks.h"
#include "Titan/Equipment.h"
#include "Titan/MainPage.h"
#include "UISystem/Dissolve.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"

using protocol::TitanEquip;

namespace {
constexpr char kPage[] = "UI/Titan_Equipment_BuffInfo";

struct State {
  int m_equip = 0;
  int64_t m_piece = 0;  // the ID of the player's piece on the page; 0 if the page shows only a kind
  int64_t m_pieceToTakeOff = 0;
  Wanted m_takeOffRequest;  // for the notification that the piece was taken off
} state;

// Opens the page of the titan shown last, where the player can equip the piece. If the player doesn't own this titan, opens
// the page with all titans.
void OpenTitanPage() {
  // Closes the equipment pages from which the player may have come before a titan page opens.
  for (const char* page : {kPage, "UI/Titan_Equipment_ForgeList", "UI/Titan_Equipment_Forge", "UI/Titan_EquipmentReplace",
                           "UI/Titan_Equipment_Warehous"})
    UI_ClosePageLayerByName(page);
  TitanDetail_Shown().own ? TitanDetail_OpenPage() : Titan_OpenTianMainPage();
}

void TakeOff(int64_t pieceId) {
  // The piece is looked up by its ID at the time of the touch. If no titan wears it by then, the
  // page still closes, but nothing is sent.
  const TitanEquip piece = TitanMain_GetEquipInfoByID(pieceId);
  UI_ClosePageLayerByName(kPage);
  if (piece.titanid() <= 0) return;
  state.m_pieceToTakeOff = pieceId;
  // The wait is set up before the request goes out, and the piece is noted first, so
  // TitanEquipInfo_PieceChanged can match the notification with both.
  Await(TITAN_EQUIP_WEAR_REQ, state.m_takeOffRequest, kQuietly);
  TitanEquip_Wear(pieceId, piece.titanid(), false);
}

// Returns the drawing that is composed from this fragment. Fragment 18201 belongs to drawing 18101, fragment 18501 to 18001.
int DrawingOf(int fragment) { return fragment >= 18201 && fragment <= 18212 ? fragment - 100 : fragment - 500; }

void SetOnlyButton(const Page& page, const char* captionKey, const zgame::NodeHandler& touched) {
  Show(page, "Pair", false);
  Show(page, "Only");
  Say(page, "Only", captionKey);
  OnTouch(page, "Only", touched);
}
}  // namespace

void TitanEquipInfo_OpenPage(int id, int idKind, int64_t pieceId) {
  const bool isItem = idKind == kTitanEquipOfItem;
  // For an item, the drawing table gives the equipment. If it has none, no page opens and the
  // state stays as it was.
  const int equip = isItem ? GetGameData(DataFileTitanEquipmentDrawing, id).GetInt("EquipmentID") : id;
  if (!equip) return;
  state.m_equip = equip;
  // Takes the ID from the piece that was found, not from the argument, so a piece that isn't found
  // counts as none and the page shows only the kind.
  state.m_piece = TitanMain_GetEquipInfoByID(pieceId).id();
  const Page page = UI_OpenAnew(kPage);
  Say(page, "PageTitle", "LC_EQUIP_Titan_Title_2");
  // m_equip must be set by now, because the forge button captures it here. The second refresh then
  // decides on "Pair" by the piece.
  TitanEquipInfo_RefreshBtnGroup(id, idKind);
  TitanEquipInfo_RefreshEquipPage();
  Titans_Changed.on(page, TitanEquipInfo_RefreshEquipPage);
}

void TitanEquipInfo_RefreshBtnGroup(int id, int idKind) {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Show(page, "Only", false);
  if (idKind == kTitanEquipForged) return SetOnlyButton(page, "LC_OTHER_Wear_Button", OpenTitanPage);
  if (idKind != kTitanEquipOfItem) return;
  // An item with an empty Material_Synthesis is treated as a fragment, so the button leads to
  // composing its drawing. With an entry there, the item is the drawing itself, and the button
  // leads to the forge.
  if (GetGameData(DataFileItem, id).GetChar("Material_Synthesis").empty())
    return SetOnlyButton(page, "LC_OTHER_Synthesis_Button",
                         [=] { TitanEquipmentForge_PaperComposeOpenPage(DrawingOf(id)); });
  SetOnlyButton(page, "LC_OTHER_Forging_Equipment_Button", [equip = state.m_equip] {
    TitanEquipmentForge_OpenPage(equip);
    UI_ClosePageLayerByName(kPage);
  });
}

void TitanEquipInfo_RefreshEquipPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const TitanEquip piece = TitanMain_GetEquipInfoByID(state.m_piece);
  UI_ShowTitanEquip(UI_GetNode(page, "Piece"), state.m_equip);
  UI_ShowTitanEquipLines(page, state.m_equip);
  // The piece is looked up anew at each refresh. Once it is gone its ID is 0, so both buttons
  // disappear while the bonuses stay.
  Show(page, "Pair", piece.id() != 0);
  Say(page, "BreakUp", "LC_OTHER_Decompose_Button");
  OnTouch(page, "BreakUp", TitanEquipInfo_OpenDissolvePage);
  const bool worn = piece.titanid() > 0;
  Say(page, "Wear", worn ? "LC_OTHER_Disrobe_Button" : "LC_OTHER_Wear_Button");
  // `worn` and the ID are captured at the time of the refresh, so the caption and the action of
  // the button match.
  OnTouch(page, "Wear", [=, id = piece.id()] { worn ? TakeOff(id) : OpenTitanPage(); });
}

// The dialog dissolves the piece for which it was opened, even if the page shows another one by then.
void TitanEquipInfo_OpenDissolvePage() {
  const TitanEquip piece = TitanMain_GetEquipInfoByID(state.m_piece);
  if (!piece.id()) return;
  const std::string wearer = GetGameTextChar(GetGameData(DataFileTitanBase, piece.titanid()).GetChar("Name"));
  const std::string text = piece.wear() > 0
                               ? GameTextStringReplace(GetGameTextChar("LC_COMMON_TitanEquip_Decompose_1"), wearer, 1)
                               : GetGameTextChar("LC_COMMON_TitanEquip_Decompose_2");
  const ItemList yields =
      GetItemList(GetGameData(DataFileTitanEquipment, piece.equipid()).GetChar("Equipment_Decomposition"));
  AskDissolve(text, yields, [id = piece.id(), equip = piece.equipid()] {
    // The piece can vanish while the dialog is open, so it is looked up again before the request
    // is sent.
    if (TitanMain_GetEquipInfoByID(id).id()) TitanEquipInfo_DeposeEquipReq(id, equip);
  });
}

// Ignores other pieces and a piece that is still worn. m_pieceToTakeOff isn't cleared afterwards;
// whether the tip appears for a later change of the same piece depends on Answered.
void TitanEquipInfo_PieceChanged(int64_t pieceId) {
  const TitanEquip piece = TitanMain_GetEquipInfoByID(pieceId);
  if (!piece.id() || piece.id() != state.m_pieceToTakeOff || piece.wear() > 0) return;
  if (Answered(state.m_takeOffRequest)) Tip("LC_COMMON_Titan_tips_Putoff");
}

MODULE(Features, TitanEquipInfo) { state = {}; }
