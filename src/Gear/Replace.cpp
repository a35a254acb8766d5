/*
 * Runs the page on which the player compares the pieces for one position and puts one on or takes
 * it off. GearHero_ReplaceOpen sets the position and leaves the painting to
 * GearHero_ReplaceRefresh, which fetches the gear afresh, picks the selected piece and fills the
 * cells, details and bonuses. Touching a piece's cell changes m_selected and refreshes again.
 * Responses to wear and rune requests open or close a page only if they were awaited.
 */
#include "Gear/Replace.h"

#include "Enum/Cmd.h"
#include "Enum/Gear.h"
#include "Gear/Detail.h"
#include "Gear/Forge.h"
#include "Gear/ForgeList.h"
#include "Gear/GearBuffs.h"
#include "Gear/GearHero.h"
#include "Gear/GearLooks.h"
#include "Gear/GodLevel.h"
#include "Gear/Runes.h"
#include "UISystem/Icon.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/GearSystem.h"
#include "host/ListContents.h"
#include "protobuf/rune4.pb.h"

using zgame::CGear;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Gear_Replacement";

struct State {
  int m_position = 1;
  int64_t m_selected = 0;                    // the piece that the player has tapped; 0 for the first
  std::map<int64_t, Wanted> m_runeRequests;  // the pending requests by piece
  Wanted m_wearRequest;
} state;

// `gear` must not be empty. m_selected may be 0 or name a piece that has left the list; both fall
// back to the first piece.
CGear Selected(const std::vector<CGear>& gear) {
  const auto selected = std::ranges::find(gear, state.m_selected, &CGear::GetProtoID);
  return selected == gear.end() ? gear.front() : *selected;
}

BuffLine Colored(BuffLine line, int change) {
  line.valueColor = change < 0 ? kBad : change > 0 ? kGood : kPlain;
  return line;
}

// Returns how the bonuses change if `selected` replaces `worn`.
std::vector<GearBuff> Compare(const CGear& selected, const CGear& worn) {
  // Bonuses are matched by ID. Selected 1: 50, 2: 30 against worn 2: 40, 3: 20 gives 1: 50, 2:
  // -10, 3: -20. Equal bonuses stay in the list with a change of 0, and an empty `worn` leaves the
  // selected values as they are.
  std::vector<GearBuff> changes = BuffsOf(selected.GetBuffs());
  for (const GearBuff& lost : BuffsOf(worn.GetBuffs())) {
    const auto same = std::ranges::find(changes, lost.BuffID, &GearBuff::BuffID);
    if (same == changes.end()) {
      changes.push_back({lost.BuffID, -lost.BuffNum});
    } else {
      same->BuffNum -= lost.BuffNum;
    }
  }
  return changes;
}

void ShowBuffs(const Page& page, const CGear& selected, const CGear& worn) {
  const bool isWorn = selected == worn;
  // The worn piece isn't compared with itself, which would turn each change into 0. Its full
  // bonuses are listed in the plain color.
  const CGear replaced = isWorn ? CGear() : worn;
  const ListView list = UI_GetListView(page, "Buffs");
  SetContents(list, {selected.GetGearID()});
  list.removeAllItems();
  const auto add = [&](const BuffLine& line) { ShowBuffLine(UI_AddRow(list, UI_GetNode(page, "Buff")), line); };
  for (const GearBuff& buff : Compare(selected, replaced)) add(Colored(LineOf(buff), isWorn ? 0 : buff.BuffNum));
  const auto addAlly = [&](const CGear& gear, int sign) {
    // The sign is applied before the remainder, which keeps it in C++: an ID ending in 03 gives 3
    // for the selected piece and -3 for the replaced one, so the lost line turns red.
    const int level = sign * gear.GetGearID() % 100;
    if (const auto ally = AllyLineOf(gear.GetGearID(), level)) add(Colored(*ally, isWorn ? 0 : level));
  };
  addAlly(selected, 1);
  if (replaced) addAlly(replaced, -1);
}

void ShowCells(const Page& page, const std::vector<CGear>& gear, const CGear& selected) {
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const CGear& piece : gear) {
    // The index is worked out from the address, so the loop has to run over references into
    // `gear`.
    const Node cell = UI_AddCell(list, UI_GetNode(page, "Cells"), &piece - gear.data());
    ShowGear(cell, piece);
    // A jewel worn at another jewelry position counts as worn too: on the page for position 6, a
    // piece at 8 is also marked.
    Show(cell, "Worn", piece.GetPos() == state.m_position || (piece.GetPos() >= EQUIP_TYPE_JEWELRY));
    Show(cell, "Chosen", piece == selected);
    cell.addTouchEventListener([id = piece.GetProtoID()] {
      state.m_selected = id;
      GearHero_ReplaceRefresh();
    });
  }
  const Node forge = UI_AddCell(list, UI_GetNode(page, "Cells"), gear.size());
  Show(forge, "ForgeNew");
  Button(forge).setTitleText(GetGameTextChar("LC_OTHER_Forging_Button"));
  // Positions 6 to 8 lead to type 6, jewelry; position 3 stays type 3.
  forge.addTouchEventListener(
      [type = std::min<int>(state.m_position, EQUIP_TYPE_JEWELRY)] { Gear_SwitchToForgeList(type); });
}

void ShowSelected(const Page& page, const CGear& selected, const CGear& worn) {
  const DataRow row = selected.GetGearData();
  const bool isWorn = selected == worn;
  const int level = row.GetInt("LevelLimit");
  Say(page, "Name", row.GetChar("Desc"));
  UI_GetText(page, "Name").setTextColor(CommUIFunc_GetTextQualityColor(row.GetInt("Quality")));
  Write(page, "Level", LevelText(level));
  Util_SetGearIcon(UI_GetNode(page, "Picture"), row, true);
  UI_GetImageView(page, "TypeIcon").loadTexture(g_gearTypeInfo[state.m_position].icon);
  Say(page, "BuffTitle", isWorn ? "LC_OTHER_Equipment_Addition_Title" : "LC_OTHER_Equipment_Repalce_Addition_Title");
  ShowEffect(UI_GetNode(page, "Shine"), "UI_button_shine.bin", GearForge_CanLvlUp(selected.GetGearID()));
  Say(page, "DetailsText", "LC_OTHER_Details_Button");
  OnTouch(page, "Details", [id = selected.GetProtoID()] { Gear_RuneInfoREQ(id); });
  Say(page, "WearText", isWorn ? "LC_OTHER_Disrobe_Button" : "LC_OTHER_Wear_Button");
  // Position 0 takes the piece off. The level matters only for putting on, and is compared with
  // the god's level at the time of the touch.
  OnTouch(page, "Wear", [=, id = selected.GetProtoID(), position = isWorn ? 0 : state.m_position] {
    if (!isWorn && level > GodLevel()) return Tip("LC_OTHER_Wear_Level_Tips");
    Gear_Wear(id, position);
  });
}

void Gear_EQUIPMENT_WEAR_ACK() {
  if (Answered(state.m_wearRequest)) UI_ClosePageLayerByName(kPage);
  Gear_Changed();
}

void GearHero_RUNE_INFO_ACK(const protocol::RuneInfoAck& runes) {
  Rune_KeepGear(runes);
  // The lookup adds an entry if this piece had no request, so the entry is erased in both cases.
  const bool isWanted = Answered(state.m_runeRequests[runes.equipid()]);
  state.m_runeRequests.erase(runes.equipid());
  if (isWanted) return Gear_OpenDetailInfoPage(runes);
  Gear_Changed();
}
}  // namespace

void GearHero_ReplaceOpen(int position) {
  state.m_position = position;
  state.m_selected = 0;
  const Page page = OpenGearPage(kPage);
  Say(page, "Title", "LC_OTHER_Equipment_Replacement_Title");
  PaintWithGear(page, GearHero_ReplaceRefresh);
  const std::vector<CGear> gear = GetGearSystem().GetGearListByPos(position);
  // m_selected is still 0 here, so this asks for the runes of the first piece.
  if (m_runeguide && !gear.empty()) Gear_RuneInfoREQ(Selected(gear).GetProtoID());
}

void GearHero_ReplaceRefresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const std::vector<CGear> gear = GetGearSystem().GetGearListByPos(state.m_position);
  // Has to come before Selected, which needs at least one piece.
  if (gear.empty()) return UI_ClosePageLayerByName(kPage);
  const CGear selected = Selected(gear), worn = GetGearSystem().GetGearByPoS(state.m_position);
  ShowCells(page, gear, selected);
  ShowSelected(page, selected, worn);
  ShowBuffs(page, selected, worn);
}

void Gear_Wear(int64_t protoID, int position) {
  protocol::EquipWear request;
  request.set_id(protoID);
  request.set_pos(position);
  Request(EQUIPMENT_WEAR_REQ, request, state.m_wearRequest);
}

void Gear_RuneInfoREQ(int64_t protoID) { Request(RUNE_INFO_REQ, protoID, state.m_runeRequests[protoID]); }

MODULE(Features, GearReplace) {
  state = {};
  HANDLE(EQUIPMENT_WEAR_ACK, Gear_EQUIPMENT_WEAR_ACK);
  HANDLE(RUNE_INFO_ACK, GearHero_RUNE_INFO_ACK);
}
