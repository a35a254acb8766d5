/*
 * Runs the page on which the player picks a rune for one hole of a piece of gear. Opening it
 * stores the hole and the selected rune in a shared state that the refresh functions read, and
 * closing it resets that state. A refresh first rebuilds the list, which also corrects the
 * selection, and then paints the details and marks the selected cell. Setting or removing a rune
 * goes through Rune_Ask, and the answer handler in Runes.cpp closes the page.
 */
#include "Gear/RunePage.h"

#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Gear/GearLooks.h"
#include "Gear/RuneComplex.h"
#include "Gear/RunePanel.h"
#include "Gear/RuneSets.h"
#include "Gear/Runes.h"
#include "UISystem/UI.h"
#include "core/Module.h"

using protocol::RuneInfo;

namespace {
constexpr char kPage[] = "UI/Gear_RuneReplacement";
constexpr int64_t kComposeCell = -1;  // the cell that opens the page for composing runes
constexpr int kComposeCellID = 999;

struct State {
  RuneHole m_hole;
  int64_t m_selectedRune = 0;
} state;

// Looks in the stored runes of the piece for the one at this position. Hole 0 means that no hole
// is set and gives the default rune with uuid 0; without that check a rune with pos 0 could match.
const RuneInfo& InHole() {
  const auto& runes = Rune_OfGear(state.m_hole.protoID).runes();
  const auto rune = std::ranges::find(runes, state.m_hole.hole, &RuneInfo::pos);
  return state.m_hole.hole && rune != runes.end() ? *rune : RuneInfo::default_instance();
}

void SelectRune(int64_t uuid) {
  state.m_selectedRune = uuid;
  Rune_RefreshRuneChoosePanel();
  Rune_RefreshDetailInfoPanel();
}

// Sets a free rune into the hole of the page, or removes a rune from its hole.
void EquipOrRemove(int64_t uuid) {
  const RuneInfo& rune = Rune_GetRuneByProtoID(uuid);
  if (!rune.uuid()) return;
  protocol::RuneOpReq request;
  // The position decides the operation: a rune with pos 2 is removed from position 2, and a rune
  // with pos 0 goes into the hole of the page.
  request.set_optype(rune.pos() ? STAR_EQUIP_OPTYPE_UNEQUIP : STAR_EQUIP_OPTYPE_EQUIP);
  request.add_uuids(uuid);
  request.set_equipid(state.m_hole.protoID);
  request.set_pos(rune.pos() ? rune.pos() : state.m_hole.hole);
  Rune_Ask(request);
}
}  // namespace

std::vector<RuneInfo> Rune_GetRuneListByPos(int type) {
  std::vector<RuneInfo> runes;
  for (const RuneInfo& rune : Rune_GetRuneList())
    if (Rune_GetRuneData(rune.id()).GetInt("Type") == type) runes.push_back(rune);
  std::ranges::sort(runes, Rune_SortRune);
  // The rune in the hole may already be in the list, so it is erased by uuid before it goes to the
  // front; otherwise it would appear twice.
  if (const RuneInfo& inHole = InHole(); inHole.uuid()) {
    std::erase_if(runes, [&](const RuneInfo& rune) { return rune.uuid() == inHole.uuid(); });
    runes.insert(runes.begin(), inHole);
  }
  // Checked before the cell for composing is added, so that this cell never becomes the selected
  // one.
  const bool isHeld = std::ranges::count(runes, state.m_selectedRune, &RuneInfo::uuid) > 0;
  if (!isHeld) state.m_selectedRune = runes.empty() ? 0 : runes.front().uuid();
  RuneInfo composeCell;
  composeCell.set_uuid(kComposeCell);
  composeCell.set_id(kComposeCellID);
  runes.push_back(composeCell);
  return runes;
}

void Rune_OpenPage(int64_t uuid, const RuneHole& hole) {
  const Page page = OpenGearPage(kPage);
  state = {hole, uuid};
  UI_SetCloseListener(page, Rune_RestDefaultData);
  Say(page, "Title", "LC_EQUIP_Rune_text_6");
  UI_SetButton(page, "Book", "BookText", "LC_OTHER_Special_Equipment_Title", [] {
    Rune_ClosePage();
    RuneOpenSetType(true);
  });
  PaintWithGear(page, Rune_UpdateRuneData);
}

void Rune_ClosePage() { UI_ClosePageLayerByName(kPage); }
void Rune_RestDefaultData() { state = {}; }
// The selection becomes 0 for an empty hole, and the next Rune_GetRuneListByPos then selects the
// first rune.
void Rune_SelectInHole() {
  if (UI_HasPageLayer(kPage)) state.m_selectedRune = InHole().uuid();
}

void Rune_UpdateRuneData() {
  // Comes first because building the list may replace the selected rune, which the other two
  // refreshes read.
  Rune_RefreshPos();
  Rune_RefreshDetailInfoPanel();
  Rune_RefreshRuneChoosePanel();
}
void Rune_RefreshRunePage(bool focus) {
  if (focus) Rune_UpdateRuneData();
}

void Rune_SetRuneItemPanel(const Node& cell, const RuneInfo& rune) {
  const bool isRune = rune.uuid() != kComposeCell;
  // The cell for composing stores 0 instead of its uuid of -1, and Rune_RefreshRuneChoosePanel
  // never marks a cell with 0.
  cell.setInt64UserData(isRune ? rune.uuid() : 0);
  Show(cell, "Worn", rune.pos() != 0);
  Show(cell, "New", !isRune);
  if (!isRune) Button(cell).setTitleText(GetGameTextChar("LC_STORE_ITM_SKIN_COMP"));
  if (!isRune) return cell.addTouchEventListener([] { Rune_OpenRuneRuneComplex(state.m_hole.runeType); });
  ShowRune(UI_GetNode(cell, "Icon"), rune.id(), rune.quality());
  cell.addTouchEventListener([uuid = rune.uuid()] { SelectRune(uuid); });
}

void Rune_RefreshPos() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const std::vector<RuneInfo> runes = Rune_GetRuneListByPos(state.m_hole.runeType);
  if (runes.size() <= 1) return Rune_ClosePage();  // only the cell for composing is left
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (size_t i = 0; i < runes.size(); ++i) Rune_SetRuneItemPanel(UI_AddCell(list, UI_GetNode(page, "Cells"), i), runes[i]);
}

void Rune_RefreshRuneChoosePanel() {
  UI_MarkCells(UI_GetListView(UI_GetPageLayerByName(kPage), "List"),
               [](int64_t uuid) { return uuid && uuid == state.m_selectedRune; });
}

void Rune_ShowDetailInfoPanel() { Rune_RefreshDetailInfoPanel(); }
void Rune_HideDetailInfoPanel() { Show(UI_GetPageLayerByName(kPage), "RunePanel", false); }

void Rune_RefreshDetailInfoPanel() {
  const Page page = UI_GetPageLayerByName(kPage);
  const RuneInfo& rune = Rune_GetRuneByProtoID(state.m_selectedRune);
  if (!page) return;
  const Node panel = UI_GetNode(page, "RunePanel");
  if (!ShowRunePanel(panel, rune)) return;
  Say(panel, "BuffTitle", "LC_EQUIP_Rune_text_1");
  Say(panel, "SetBuffTitle", "LC_EQUIP_Rune_Suit_N");
  Say(panel, "SetNote", "LC_EQUIP_Rune_Suit_D");
  const protocol::RuneInfoAck& gear = Rune_OfGear(state.m_hole.protoID);
  const bool isHere = std::ranges::count(gear.runes(), rune.uuid(), &RuneInfo::uuid) > 0;
  // These bonuses belong to the whole piece, so they are shown only for a rune that sits in it.
  // With no bonus to show, the note takes their place.
  const std::vector<RuneBuff> ofSets = isHere ? Rune_SuitBuffsOf(gear) : std::vector<RuneBuff>();
  ShowRuneBuffs(panel, "SetBuffs", ofSets);
  Show(panel, "SetNote", ofSets.empty());
  Say(panel, "Set", rune.pos() ? "LC_OTHER_Disrobe_Button" : "LC_OTHER_Equipment_Mosaic_Title");
  Show(panel, "Set", rune.pos() == 0 || isHere);  // a rune in another piece can only be removed on the page of that piece
  OnTouch(panel, "Set", [uuid = rune.uuid()] { EquipOrRemove(uuid); });
  // Composing yields the next quality, and it isn't offered from quality 6 on.
  Show(panel, "Compose", rune.quality() < 6);
}

MODULE(Features, RunePage) { state = {}; }
