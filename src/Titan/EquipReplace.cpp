/*
 * Lets the player put a piece of equipment on a titan or take it off. Opening the page stores the
 * titan, the position and the selected piece, and the refresh functions look everything else up
 * again by these numbers. A touch on a cell changes only the selection. The Wear button only sends
 * a request, and the page is drawn anew when Titans_Changed reports new data.
 */
#include "Titan/EquipReplace.h"

#include "Enum/DataFile.h"
#include "Titan/EquipBag.h"
#include "Titan/EquipLooks.h"
#include "Titan/Roster.h"
#include "Titan/WornEquip.h"
#include "UISystem/Description.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Module.h"

using protocol::TitanEquip;

namespace {
constexpr char kPage[] = "UI/Titan_EquipmentReplace";

struct State {
  int m_position = 1, m_titan = 0;
  int64_t m_piece = 0;  // the selected piece
} state;

Page ReplacePage() { return UI_GetPageLayerByName(kPage); }
std::vector<TitanEquip> Candidates() { return TitanEquip_WearableBy(state.m_titan, state.m_position); }

void Choose(int64_t piece) {
  state.m_piece = piece;
  Titan_EquipmentReplace_RefreshEquip();
}

// The last cell of the list leads here. It opens the forge for the same position, but only if the
// titan is owned and has reached the level limit. Below the limit the player gets a tip.
void ForgeMore() {
  const Titan titan = Titan_Get(state.m_titan);
  if (!titan.own) return;
  if (titan.info->level() < TitanDetail_GetTitanEquipCutPageLimitLevel()) return Tip("LC_ALERT_FUNC_NOT_OPEN");
  TitanEquipBag_Forge_OpenPage(state.m_position);
}

// The direction follows from the piece itself: a positive wear() takes it off, otherwise it is put
// on. An ID of 0 means that no piece is selected, so nothing is sent.
void WearOrTakeOff() {
  const TitanEquip piece = TitanMain_GetEquipInfoByID(state.m_piece);
  if (piece.id()) TitanEquip_Wear(piece.id(), state.m_titan, piece.wear() <= 0);
}
}  // namespace

void Titan_EquipmentReplace_Reset() { state = {}; }

void Titan_EquipmentReplace_OpenPage(int position, int titanId) {
  if (position < 1 || position > 4) return;
  // Must come before Candidates(), which reads the titan and the position from the state.
  state = {.m_position = position, .m_titan = titanId};
  const auto candidates = Candidates();
  if (candidates.empty()) return;
  state.m_piece = candidates.front().id();
  const Page page = UI_OpenAnew(kPage);
  UI_SetCloseListener(page, Titan_EquipmentReplace_Reset);
  OnTouch(page, "Wear", WearOrTakeOff);
  UI_HelpOnTouch(page, "Help", "LC_EVENT_TITAN_EQUIP_HELP_TITLE", "LC_EVENT_TITAN_EQUIP_HELP");
  Say(page, "PageTitle", "LC_OTHER_Equipment_Replacement_Title");
  Say(page, "ListTitle", "LC_EQUIP_Titan_Title_1");
  Say(page, "PieceTitle", "LC_EQUIP_Titan_Title_2");
  Titan_EquipmentReplace_RefreshEquip();
  Titans_Changed.on(page, Titan_EquipmentReplace_RefreshEquip);
}

// If the selected piece isn't available any more, selects the first one.
void Titan_EquipmentReplace_RefreshEquip() {
  if (!ReplacePage()) return;
  const auto candidates = Candidates();
  // The selection stays if the piece is still listed. With an empty list it becomes 0, and
  // RefreshBuff then hides the piece and the button.
  if (std::ranges::find(candidates, state.m_piece, &TitanEquip::id) == candidates.end())
    state.m_piece = candidates.empty() ? 0 : candidates.front().id();
  Titan_EquipmentReplace_RefreshEquipList();
  Titan_EquipmentReplace_RefreshBuff();
  Titan_EquipmentReplace_RefreshSuitBuff();
}

void Titan_EquipmentReplace_RefreshEquipList() {
  const Page page = ReplacePage();
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  size_t place = 0;
  for (const TitanEquip& piece : Candidates()) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "Row"), place++);
    cell.setInt64UserData(piece.id());
    UI_ShowTitanPiece(cell, piece);
    // Captures the ID by value, because the piece belongs to a list that lives only as long as
    // this loop.
    OnTouch(cell, "Choose", [id = piece.id()] { Choose(id); });
  }
  UI_MarkCells(list, [](int64_t id) { return id == state.m_piece; });
  // After the loop `place` equals the number of pieces, so this cell follows the last one: five
  // pieces take the places 0 to 4, and it gets 5.
  const Node more = UI_AddCell(list, UI_GetNode(page, "Row"), place);
  for (const char* part : {"Corner", "Worn", "Badge", "Chosen"}) Show(more, part, false);
  UI_GetImageView(more, "Icon").loadTexture("icon_plus.png");
  OnTouch(more, "Choose", ForgeMore);
}

void Titan_EquipmentReplace_RefreshBuff() {
  const Page page = ReplacePage();
  const TitanEquip piece = TitanMain_GetEquipInfoByID(state.m_piece);
  if (!page) return;
  Show(page, "Piece", piece.id() != 0);
  Show(page, "Wear", piece.id() != 0);
  // The same test as in WearOrTakeOff, so that the text agrees with what the button does.
  Say(page, "Wear", piece.wear() > 0 ? "LC_OTHER_Disrobe_Button" : "LC_OTHER_Wear_Button");
  UI_ShowTitanEquip(UI_GetNode(page, "Piece"), piece.equipid());
}

// The list contains the piece's own bonuses and those of its series.
void Titan_EquipmentReplace_RefreshSuitBuff() {
  const Page page = ReplacePage();
  const TitanEquip piece = TitanMain_GetEquipInfoByID(state.m_piece);
  if (page) UI_ShowTitanEquipLines(page, piece.equipid(), Titan_Get(state.m_titan).row.GetInt("LineupID"));
}

MODULE(Features, TitanEquipReplace) { state = {}; }
