/*
 * Shows the equipment of the current run and lets the player put pieces on or take them off. The
 * page has numbered slots for worn pieces, a bag with all pieces, and an info panel for the
 * selected one. Pieces are read from the record in g_run by ID. A tap on Wear only sends a
 * request; the slots and the bag change when the server's list arrives and replaces the one in the
 * record.
 */
#include "event/dungeon/RunEquipment.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Gear/GearBuffs.h"
#include "UISystem/Icon.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "event/dungeon/Run.h"

using protocol::RougeEquips;

namespace {
constexpr char kPage[] = "UI/Event_RroguelikeLookBag";
constexpr int kMaxEquipped = 8, kSquares = 32;
// Lives outside g_run, so a reset of the run doesn't clear it.
Wanted equipRequest;

bool IsEquipped(const RougeEquips& equip) { return equip.isequiped() > 0; }

// Fills the panel before showing it, so the previous piece doesn't appear.
void Select(int equip) {
  Event_RoguelikeMain_RefreshEquipInfo(equip);
  Show(UI_GetPageLayerByName(kPage), "Info");
}

// Shows a piece of equipment in a slot. An empty slot has no icon and can't be tapped.
void ShowPiece(const Node& place, const RougeEquips& equip) {
  // An ID of 0 stands for an empty slot.
  const int id = equip.equipid();
  const zgame::DataRow row = GetGameData(DataFileEquipment, id);
  const Node icon = UI_GetNode(place, "Icon");
  icon.setVisible(id != 0);
  if (id) Util_SetIconInWidget(icon, row.GetChar("Icon"), equip.color());
  Say(place, "Name", row.GetChar("Desc"));
  // Squares are reused at each refresh. The null handler removes the one of a piece that was here
  // before.
  place.addTouchEventListener(id ? zgame::NodeHandler([id] { Select(id); }) : nullptr);
}

// Looks the piece up again, because the list may have changed since the panel was filled; a
// missing piece has ID 0 and ends it here. The limit applies only to putting on: with 8 worn, a
// ninth gives the tip, but any of the 8 can still be taken off.
void ToggleEquipped(int id) {
  if (!Event_RoguelikeMain_GetEquipInfoByID(id).equipid()) return;
  const auto& all = g_run.record->equips();
  const bool worn = Event_RoguelikeMain_IsEquipOn(id);
  if (!worn && std::ranges::count_if(all, IsEquipped) >= kMaxEquipped) return Tip("LC_EVENT_Roguelike_118");
  Show(UI_GetPageLayerByName(kPage), "Info", false);
  Request(worn ? ROUGE_EQUIP_OFF_REQ : ROUGE_EQUIP_ON_REQ, id, equipRequest);
}

// A positive ValueType means a plain number: 50 becomes "+50". Otherwise the value is in
// hundredths of a percent, so 1250 is divided to 12.5 before the % sign is added.
std::string Value(const zgame::DataRow& attribute, int value) {
  return attribute.GetInt("ValueType") > 0 ? "+" + std::to_string(value) : ToText(value / 100.0) + "%";
}
}  // namespace

void Event_RoguelikeMain_OpenEquipPage() {
  const Page page = UI_OpenAnew(kPage, "LC_QUEST_Quest_type9");
  Say(page, "WornTitle", "LC_EVENT_Roguelike_31");
  Say(page, "BagTitle", "LC_OTHER_Storeroom_Title");
  OnTouch(page, "CloseInfo", [] { Show(UI_GetPageLayerByName(kPage), "Info", false); });
  // Creates the squares once per opening; RefreshEquipList only fills them.
  for (int square = 0; square < kSquares; ++square)
    UI_AddCell(UI_GetListView(page, "Bag"), UI_GetNode(page, "BagRow"), square);
  Event_RoguelikeMain_RefreshEquipList();
  // Opening the page counts as having seen the new equipment.
  UI_Find(UI_GetPageLayerByName(kRunPage), "RedEquipment").setVisible(false);
}

// Worn pieces appear twice: in the slots, without gaps, and in the bag with a mark. With 3 worn
// out of 10, Worn1 to Worn3 and the first 10 squares are filled, and the rest are cleared.
void Event_RoguelikeMain_RefreshEquipList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const auto& all = g_run.record->equips();
  std::vector<RougeEquips> worn;
  std::ranges::copy_if(all, std::back_inserter(worn), IsEquipped);
  for (int place = 1; place <= kMaxEquipped; ++place)
    ShowPiece(UI_GetNode(page, "Worn" + std::to_string(place)), At(worn, place));
  int place = 0;
  for (const Node& row : UI_GetListView(page, "Bag").getItems()) {
    for (const Node& square : row.getChildren()) {
      // Counts on across the rows, and is raised first because At starts at 1.
      const RougeEquips& equip = At(all, ++place);
      ShowPiece(square, equip);
      Show(square, "Mark", IsEquipped(equip));
    }
  }
}

bool Event_RoguelikeMain_IsEquipOn(int equipID) { return IsEquipped(Event_RoguelikeMain_GetEquipInfoByID(equipID)); }

// Leaves the panel unchanged if the page is closed or the tables don't know the piece.
void Event_RoguelikeMain_RefreshEquipInfo(int equipID) {
  const Page page = UI_GetPageLayerByName(kPage);
  const RougeEquips& equip = Event_RoguelikeMain_GetEquipInfoByID(equipID);
  const zgame::DataRow row = GetGameData(DataFileEquipment, equip.equipid());
  if (!page || !row) return;
  const Node info = UI_GetNode(page, "Info");
  Say(info, "Name", row.GetChar("Desc"));
  Util_SetIconInWidget(UI_GetNode(info, "Icon"), row.GetChar("Icon"), equip.color());
  Say(info, "Wear", IsEquipped(equip) ? "LC_OTHER_Disrobe_Button" : "LC_QUEST_Quest_type9");
  // Keeps the ID instead of the piece, since a new list from the server would replace the object.
  OnTouch(info, "Wear", [equipID] { ToggleEquipped(equipID); });
  Say(info, "AttributesTitle", "LC_OTHER_Equipment_Addition_Title");
  const ListView attributes = UI_GetListView(info, "Attributes");
  attributes.removeAllItems();
  for (const auto& [buff, value] : GearForge_GetBuffs(equipID)) {
    const zgame::DataRow attribute = GetGameData(DataFileCityAttributes, buff);
    const std::string name = Gear_GetBuffNameAndNumber(buff, value).name;
    // Buffs without a table row or a name can't be shown, so they get no line.
    if (!attribute || name.empty()) continue;
    const Layout line = UI_AddRow(attributes, UI_GetNode(page, "AttributeRow"));
    Write(line, "Name", name);
    Write(line, "Value", Value(attribute, value));
  }
}

// The message brings the complete list, which replaces the old one instead of being merged. If the
// run has been deleted meanwhile, there is no record to change. The page is refreshed last, from
// the new list.
void Event_RoguelikeMain_EquipAck(const protocol::RougeEquipList& equips) {
  Answered(equipRequest);
  if (g_run.record) *g_run.record.edit().mutable_equips() = equips.equips();
  Event_RoguelikeMain_RefreshEquipList();
}

MODULE(Events, RunEquipment) {
  equipRequest = {};
  HANDLE(ROUGE_EQUIP_ON_ACK, Event_RoguelikeMain_EquipAck);
}
