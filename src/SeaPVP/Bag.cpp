/*
 * Shows the player's bag in sea battles, with the worn gear, the slots and the chests, and sends
 * the player's actions on them. The contents lie in g_seaBattle and are replaced as a whole by
 * messages from the server; the page doesn't change them after an action. A tap sets the one
 * selection in the state, the details panel shows it, and its buttons turn it into a request.
 * Slots, chests and the cells of a chest count from 1. SeaBattle_Changed repaints the page except
 * for the chests, which have their own message and refresh.
 */
#include "SeaPVP/Bag.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "Enum/Monster.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/Battle.h"
#include "UISystem/Icon.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/CommonAck.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Waiting.h"
#include "protobuf/login.pb.h"

using protocol::SeaPvPEquipment;

namespace {
constexpr char kPage[] = "UI/Event_SeaPVP_bag";
constexpr int kSlots = 8, kChestCells = 13;

// The selected slot or gear position. The other one is 0.
struct Chosen {
  // Both are 0 if nothing is selected. This works because real slots and positions are above 0.
  int slot = 0, position = 0;
};
struct State {
  Chosen m_chosen;  // cleared when the player changes the bag or closes the page
  // The response to the first one opens the page. The second one is shared by the actions that
  // change the bag or a chest.
  Wanted m_openRequest, m_changeRequest;
} state;

// Callers also ask for slot 0 when nothing is selected, and rely on getting an item with ID 0,
// which counts as empty.
const SeaPvPEquipment& InSlot(int slot) { return At(g_seaBattle.bag->useritems(), slot); }
const SeaPvPEquipment& Worn(int position) {
  const auto& gear = g_seaBattle.bag->userequip();
  // Gear is found by its stored position, not by its index in the list. A free position gives the
  // default instance, whose ID 0 counts as empty.
  const auto worn = std::ranges::find(gear, position, &SeaPvPEquipment::pos);
  return worn == gear.end() ? SeaPvPEquipment::default_instance() : *worn;
}

protocol::PairValue Pair(int key, int value) {
  protocol::PairValue pair;
  pair.set_key(key);
  pair.set_value(value);
  return pair;
}

// ---- Items and gear

constexpr Numbered<zgame::Color, 6> kNameColors{
    {{30, 138, 58}, {30, 138, 58}, {16, 106, 169}, {149, 37, 162}, {30, 138, 58}, {30, 138, 58}}};
constexpr Numbered<zgame::Color, 6> kFrameColors{
    {{70, 255, 118}, {70, 255, 118}, {83, 168, 255}, {204, 116, 255}, {255, 205, 72}, {255, 120, 120}}};

bool IsGear(const SeaPvPEquipment& thing) { return thing.type() == SEA_PVP_PACKAGE_TYPE_EQUIPMENT; }
zgame::DataRow RowOf(const SeaPvPEquipment& thing) {
  // Gear and items have separate tables, so the ID means nothing without the type.
  return GetGameData(IsGear(thing) ? DataFileSeaPVPEquipment : DataFileItem, thing.equipid());
}
int QualityOf(const SeaPvPEquipment& thing) { return RowOf(thing).GetInt(IsGear(thing) ? "Quality" : "INT_Grade"); }

// An empty cell shows nothing and can't be tapped.
void ShowShipItem(const Node& cell, const SeaPvPEquipment& thing, Action touched) {
  // An empty cell and an ID that the tables don't contain both give an empty row, and the cell is
  // then drawn as empty.
  const zgame::DataRow row = thing.equipid() > 0 ? RowOf(thing) : zgame::DataRow();
  // Cells are reused at each refresh. An empty one must lose its old handler, or a tap would
  // select what is gone.
  cell.addTouchEventListener(row ? zgame::NodeHandler(std::move(touched)) : nullptr);
  const zgame::Color frame = kFrameColors.OrFirst(QualityOf(thing));
  // For anything but gear, the empty row hides what an earlier piece of gear has left in the cell.
  // The lines below then show icon and frame again for a usual item.
  SeaPVPBag_ShowGear(cell, IsGear(thing) ? row : zgame::DataRow(), frame);
  if (IsGear(thing) || !row) return;
  for (const char* part : {"Icon", "Frame"}) Show(cell, part);
  Util_SetIcon(UI_GetNode(cell, "Icon"), row, thing.cnt());
}

// Returns a bonus as text. The view range and the rest after a march are plain numbers, all others have a plus sign.
std::string BuffText(int buff, double value, double percent) {
  const zgame::DataRow attribute = GetGameData(DataFileCityAttributes, buff);
  if (!attribute) return "";
  const std::string name = GetGameTextChar(attribute.GetChar("Desc")) + " ";
  if (buff == BUFF_TYPE_SEA_PVP_EXPAND_VIEW || buff == BUFF_TYPE_SEA_PVP_MARCH_CD)
    return name + std::to_string(GetIntPartOfNumber(value));
  // A ValueType of 0 marks a percentage. Callers pass the number in both scales, because only this
  // row tells which one applies.
  if (!attribute.GetInt("ValueType")) return name + "+" + std::to_string(GetIntPartOfNumber(percent)) + "%";
  return name + "+" + std::to_string(GetIntPartOfNumber(value));
}

std::string AboutGear(const SeaPvPEquipment& gear) {
  // The column has the format of an item list, with the ID of the bonus in place of the item and
  // its value as the count. Only the first bonus is described.
  const ItemList buffs = GetItemList(RowOf(gear).GetChar("Buff"));
  if (buffs.empty()) return "";
  // A table value of 1250 becomes 12.5 and is shown as +12% or +12. Both scales are the same here,
  // unlike in the bonuses that the server sends for worn gear.
  const double value = static_cast<double>(buffs[0].count) / 100;  // the table stores all values in hundredths
  return BuffText(buffs[0].id, value, value);
}

// ---- Actions of the player

void Choose(Chosen chosen) {
  // Set first, since both refreshes read it. The cells themselves don't change with a selection
  // and aren't redrawn.
  state.m_chosen = chosen;
  SeaPVPBag_RefreshChosenImg();
  SeaPVPBag_RefreshItemInfoPanel();
}

void UseOrDiscard(bool discard) {
  const auto [slot, position] = state.m_chosen;
  // Worn gear is addressed by its position and bag items by their slot, each with its own request.
  // For worn gear, using means taking it off.
  if (position)
    return Request(SEA_PVP_USER_EQUIP_REQ,
                   Pair(discard ? SEA_PVP_EQUIPMENT_DISCARD_ITEM : SEA_PVP_EQUIPMENT_REMOVE_ITEM, position),
                   state.m_changeRequest);
  Request(SEA_PVP_USER_PACKAGE_REQ, Pair(discard ? SEA_PVP_PACKAGE_DISCARD_ITEM : SEA_PVP_PACKAGE_USE_ITEM, slot),
          state.m_changeRequest);
}

// Both numbers are places counted from 1: the chest in the list, not its box ID, and the item in
// the chest.
void TakeFromChest(int chest, int item) { Request(SEA_PVP_USE_ITEM_TYPE_BOX_REQ, Pair(chest, item), state.m_changeRequest); }

std::string NameOf(const protocol::ProSeaBox& chest) {
  // The box ID has two meanings: for a wreck it is the number in the name, otherwise the key of a
  // row in the table of boxes.
  const bool wreck = chest.optype() != SEA_PVP_BOX && chest.optype() != SEA_PVP_AIRDROP;
  if (wreck) return GameTextStringReplace(GetGameTextChar("LC_EVENT_Sea_Sunkenship_name"), chest.boxid(), 1);
  const zgame::DataRow row = GetGameData(DataFileSeaPvPBox, chest.boxid());
  return row ? GameTextStringReplace(GetGameTextChar(row.GetChar("Name")), row.GetInt("Level"), 1) : "";
}
}  // namespace

void SeaPVPBag_ShowGear(const Node& cell, const zgame::DataRow& gear, zgame::Color frame) {
  // The corner picture is optional, so it has its own condition apart from icon and frame.
  const std::string corner = gear.GetChar("Subscript");
  for (const char* part : {"Icon", "Frame"}) Show(cell, part, bool(gear));
  Show(cell, "Corner", !corner.empty());
  UI_GetImageView(cell, "Corner").loadTexture(corner);
  Util_SetPVPGearIcon(UI_GetNode(cell, "Icon"), gear);
  UI_GetNode(cell, "Frame").setColor(frame);
}

// ---- Functions for other features

void SeaPVPBag_RequestPlayerBag() { Request(SEA_PVP_USER_ITEM_LIST_REQ, state.m_openRequest); }
void SeaPVPBag_ResetInfo() {
  g_seaBattle.bag = {};
  g_seaBattle.chests = {};
}
int SeaPVPBag_GetBagItemCnt() {
  int count = 0;
  // Counts the slots that are filled. An entry with ID 0 is an empty slot, so the size of the list
  // would not do.
  for (int slot = 1; slot <= kSlots; ++slot) count += InSlot(slot).equipid() > 0;
  return count;
}
SeaChests SeaPVPBag_GetChestCnt() {
  const auto& chests = g_seaBattle.chests->list();
  if (chests.empty()) return {};
  // The list isn't empty here, so there is a minimum. Three chests that disappear at 500, 300 and
  // 900 give a count of 3 and the time 300; a negative time becomes 0.
  const auto first = std::ranges::min_element(chests, {}, &protocol::ProSeaBox::disappeartime);
  return {chests.size(), std::max<int64_t>(first->disappeartime(), 0)};
}
zgame::COldSpriteInstance SeaPVPBag_GetShipPreview() {
  auto ship = zgame::COldSpriteInstance::create("SeaWarBattleCity.bsprite");
  ship.Play("move_2", true);
  return ship;
}

// ---- The page

void SeaPVPBag_OpenBagPage() {
  const Page page = UI_OpenPage(kPage, "LC_EVENT_Sea_Mybag");
  // The next opening must not start with an old selection.
  UI_SetCloseListener(page, [] { state.m_chosen = {}; });
  UI_GetImageView(page, "Sea").loadTexture("ui_BG_SeaWar.png");
  UI_GetImageView(page, "Deck").loadTexture("ui_BG_SeaWar_2.png");
  const Node ship = UI_GetNode(page, "Ship");
  ship.removeAllChildren();
  ship.addChild(SeaPVPBag_GetShipPreview());
  SeaBattle_Changed.on(page, SeaPVPBag_RefreshBagPage);
  // Sent without m_openRequest, so the response updates the bag but doesn't open the page anew.
  Outdated.on(page, [] { Packet_Cmd(SEA_PVP_USER_ITEM_LIST_REQ); });
  SeaPVPBag_RefreshBagPage();
  // Drawn separately, because SeaPVPBag_RefreshBagPage leaves the chests out. Later changes arrive
  // through SeaPVPBag_SEA_BOX_NTF.
  SeaPVPBag_RefreshChestList();
}

void SeaPVPBag_RefreshBagPage() {
  SeaPVPBag_RefreshGearAndInfoPanel();
  // Must come before the marks, because it clears a selection whose item is gone. In the other
  // order, the mark would stay on the empty cell.
  SeaPVPBag_RefreshItemInfoPanel();
  SeaPVPBag_RefreshItemPanel();
  SeaPVPBag_RefreshChosenImg();
}

void SeaPVPBag_RefreshGearAndInfoPanel() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // Depends on consecutive numbers for the positions from attack to march. The nodes of the page
  // bear the same numbers.
  for (int position = SEA_PVP_EQUIPMENT_POS_ATTACK; position <= SEA_PVP_EQUIPMENT_POS_MARCH; ++position) {
    const SeaPvPEquipment& gear = Worn(position);
    const Node cell = UI_GetNode(page, "Gear" + std::to_string(position));
    ShowShipItem(cell, gear, [position] { Choose({.position = position}); });
    const protocol::ProBuff& buff = At(gear.buffs(), 1);
    // The server sends percentages in hundredths but plain values as they are: 1250 is shown as
    // +12% or as +1250, depending on the kind of bonus.
    const std::string text = BuffText(buff.buffid(), buff.buffnum(), buff.buffnum() / 100.0);
    // A free position has no text. Gear without a known bonus gets a general text instead of an
    // empty line.
    Write(cell, "Buff", !gear.equipid() ? "" : text.empty() ? GetGameTextChar("LC_MAP_resource_bonus_old_4") : text);
  }
  const protocol::SeaPvPUserItems& bag = *g_seaBattle.bag;
  Write(page, "Available", GetGameTextChar("LC_EVENT_Sea_AvailableTroops") + Short(bag.totaltroops()));
  Write(page, "Strength", GetGameTextChar("LC_EVENT_Sea_RealStrength") + Short(bag.realtroops()));
}

void SeaPVPBag_RefreshItemPanel() {
  const Page page = UI_GetPageLayerByName(kPage);
  for (int slot = 1; page && slot <= kSlots; ++slot)
    ShowShipItem(UI_GetNode(page, "Slot" + std::to_string(slot)), InSlot(slot), [slot] { Choose({.slot = slot}); });
}

void SeaPVPBag_RefreshChosenImg() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // The unused field of the selection is 0 and matches no cell. With slot 3 selected, only Slot3
  // is marked in the two loops.
  for (int slot = 1; slot <= kSlots; ++slot)
    Show(UI_GetNode(page, "Slot" + std::to_string(slot)), "Mark", slot == state.m_chosen.slot);
  for (int position = SEA_PVP_EQUIPMENT_POS_ATTACK; position <= SEA_PVP_EQUIPMENT_POS_MARCH; ++position)
    Show(UI_GetNode(page, "Gear" + std::to_string(position)), "Mark", position == state.m_chosen.position);
}

// Clears the selection if the item no longer exists.
void SeaPVPBag_RefreshItemInfoPanel() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const bool worn = state.m_chosen.position != 0;
  const SeaPvPEquipment& thing = worn ? Worn(state.m_chosen.position) : InSlot(state.m_chosen.slot);
  const bool shown = thing.equipid() > 0;
  // Otherwise an item that later arrives in the same slot would be selected without a tap.
  if (!shown) state.m_chosen = {};
  const Node info = UI_GetNode(page, "Info");
  info.setVisible(shown);
  Show(page, "Nothing", !shown);
  if (!shown) return;
  // Gear and usual items come from different tables, so the columns for the name and the
  // description differ too.
  const zgame::DataRow row = RowOf(thing);
  Say(info, "Name", row.GetChar(IsGear(thing) ? "Name" : "STR_LC_T"));
  UI_GetText(info, "Name").setTextColor(kNameColors.OrFirst(QualityOf(thing)));
  Write(info, "About", IsGear(thing) ? AboutGear(thing) : GetGameTextChar(row.GetChar("STR_LC_D")));
  Say(info, "Use", worn ? "LC_OTHER_Disrobe_Button" : "LC_COMMON_Use");
  Say(info, "Discard", "LC_EVENT_Throw_Away");
  OnTouch(info, "Use", [] { UseOrDiscard(false); });
  OnTouch(info, "Discard", [] { UseOrDiscard(true); });
}

void SeaPVPBag_RefreshChestList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const auto& chests = g_seaBattle.chests->list();
  Show(page, "ChestPanel", !chests.empty());
  const ListView list = UI_GetListView(page, "Chests");
  list.removeAllItems();
  for (int place = 1; place <= chests.size(); ++place) {
    const protocol::ProSeaBox& chest = chests[place - 1];
    const Layout row = UI_AddRow(list, UI_GetNode(page, "ChestRow"));
    Write(row, "Name", NameOf(chest));
    UI_GetTextBMFont(row, "TimeLeft").startTimer(GetSecondsLeft(chest.disappeartime()));
    Say(row, "Delete", "LC_EVENT_Throw_Away");
    // The server gets the place in the list, not an ID. So the rows must be rebuilt whenever the
    // chests change, or a button would act on another chest.
    OnTouch(row, "Delete", [place] { Request(SEA_PVP_USER_DELETE_BOX_REQ, place, state.m_changeRequest); });
    for (int item = 1; item <= kChestCells; ++item) {
      const Node cell = UI_GetNode(row, "Item" + std::to_string(item));
      cell.setVisible(item <= chest.boxinfo_size());
      // Hidden cells go through this as well. They get an empty item and with it no touch handler.
      ShowShipItem(cell, At(chest.boxinfo(), item), [=] { TakeFromChest(place, item); });
    }
  }
}

// ---- Messages from the server

void SeaPVPBag_SEA_PVP_USER_ITEM_LIST_ACK(Held<protocol::SeaPvPUserItems> bag) {
  // Stored first, because the page reads the bag from g_seaBattle while it opens.
  SeaBattle_Keep(&SeaBattle::bag, std::move(bag));
  if (Answered(state.m_openRequest)) SeaPVPBag_OpenBagPage();
}
void SeaPVPBag_SEA_PVP_USER_UPDATE_ITEM_ACK(Held<protocol::SeaPvPUserItems> bag) {
  // Cleared before the new bag is stored, so that a repaint with the new bag can't show the old
  // selection. An update that answers no change of the player keeps the selection, and the details
  // panel drops it if its item is gone.
  if (Answered(state.m_changeRequest)) state.m_chosen = {};
  SeaBattle_Keep(&SeaBattle::bag, std::move(bag));
}
void SeaPVPBag_SEA_BOX_NTF(Held<protocol::SeaBoxList> chests) {
  SeaBattle_Keep(&SeaBattle::chests, std::move(chests));
  SeaPVPBag_RefreshChestList();  // not with every refresh of the page, which would interrupt a tap on a chest
  // New chests also end the wait for a change, since deleting a chest and taking something from
  // one use the same mark.
  Answered(state.m_changeRequest);
}

namespace {
// Handles common responses. They also report success (code 0), because the new bag arrives in a separate message.
bool OnChange(const protocol::CommonAckInfo& answer) {
  // The result is true if the player has been told about the error here, and false for success and
  // for codes that this page doesn't know.
  switch (answer.code()) {
    case 0: Answered(state.m_changeRequest); return false;
    case ErrorCode::ERROR_SEA_PVP_PACKAGE_IS_FULL: Tip("LC_ALERT_max_equip_bag"); return true;
    case ErrorCode::ERROR_SEA_PVP_CAN_NOT_REPLACE: Tip("LC_EVENT_Sea_item_full_tips"); return true;
    case ErrorCode::ERROR_SEA_PVP_USE_ITEM_IN_CD: Tip("LC_ALERT_ERROR_LOVE_RELOCATE_CD"); return true;
    default: return false;
  }
}
}  // namespace

MODULE(Events, SeaPVP_Bag) {
  state = {};
  HANDLE(SEA_PVP_USER_ITEM_LIST_ACK, SeaPVPBag_SEA_PVP_USER_ITEM_LIST_ACK);
  HANDLE(SEA_PVP_USER_UPDATE_ITEM_ACK, SeaPVPBag_SEA_PVP_USER_UPDATE_ITEM_ACK);
  HANDLE(SEA_BOX_NTF, SeaPVPBag_SEA_BOX_NTF);
  Ack_On(SEA_PVP_USE_ITEM_TYPE_BOX_REQ, OnChange);
  Ack_On(SEA_PVP_USER_PACKAGE_REQ, OnChange);
}
