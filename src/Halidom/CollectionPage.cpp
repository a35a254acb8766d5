/*
 * Shows the player's total bonuses, and a page for one collection with a row for each of its
 * levels. The totals combine what the treasures give with what the collections add. The collection
 * page is painted from the current data when it opens, and again each time the treasures change.
 */
#include "Halidom/CollectionPage.h"

#include "Halidom/Collections.h"
#include "Halidom/Looks.h"
#include "Halidom/Treasures.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"

namespace {
constexpr char kBuffs[] = "UI/Ui_BuffList", kPage[] = "UI/Ui_Halidom_GroupPop";
constexpr int kPlaces = 5;

void ShowMember(const Node& slot, int id) {
  const Treasure treasure = Treasure_Get(id);
  Treasure_ShowIcon(slot, treasure);
  const Node cover = UI_GetNode(slot, "Cover");
  // The cover lies over treasures that the player lacks. It carries the ID of the fragment, so
  // that a tap on it can show that item.
  cover.setVisible(!treasure.own);
  cover.setIntUserData(treasure.row.GetInt("PiecesID"));
  cover.addTouchEventListener(Click_ShowItemInfo);
}

void PaintGroup(int id) {
  const Page page = UI_GetPageLayerByName(kPage);
  const zgame::DataRow row = Halidom_GetCollecyByID(id);
  const TreasureGroup group = Halidom_GetGroupBuff(id);
  const std::vector<int> members = Halidom_GroupMembers(row);
  Say(page, "Title", group.name);
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  // Levels count from 1, so "Desc1" belongs to levels[0].
  for (int level = 1; level <= static_cast<int>(group.levels.size()); ++level) {
    const Layout line = UI_AddRow(list, UI_GetNode(page, "Row"));
    Say(line, "Caption", row.GetChar("Desc" + std::to_string(level)));
    // Levels build on each other: at bond level 2, rows 1 and 2 are both marked.
    Show(line, "InForce", level <= Halidom_BondLevel(id));
    Say(line, "InForceText", "LC_STORE_Item_Prompt_3");
    std::string text;
    for (const TreasureBuff& buff : group.levels[level - 1])
      text += (text.empty() ? "" : "\n") + buff.name() + "+" + buff.value();
    Write(line, "Buffs", text);
    // Each row repeats the same members. Places without a member are hidden.
    for (int place = 1; place <= kPlaces; ++place) {
      const Node slot = UI_GetNode(line, "Member" + std::to_string(place));
      slot.setVisible(place <= static_cast<int>(members.size()));
      if (slot.isVisible()) ShowMember(slot, members[place - 1]);
    }
  }
}
}  // namespace

void Halidom_OpenBuffList() {
  const Page page = UI_OpenAnew(kBuffs, "LC_TREASURE_T_Treasure_bonus");
  const TreasureBuffs bonuses = Halidom_GroupData();
  // Takes a copy, so the bonus of the collections can be added to it: 3 from treasures and 2 from
  // collections show as 5.
  for (TreasureBuff buff : Halidom_AddAllBuff()) {
    for (const TreasureBuff& bonus : bonuses)
      if (bonus.id == buff.id) buff.amount += bonus.amount;
    const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
    Write(row, "Name", buff.name());
    Write(row, "Value", buff.value());
  }
}

void Halidom_OpenGrounpPop(int id) {
  const Page page = UI_OpenPage(kPage);
  PaintGroup(id);
  // Keeps the ID by value, as the handler runs long after this call.
  Treasures_Changed.on(page, [=] { PaintGroup(id); });
}
// The touched node must hold the collection's ID as its number.
void Halidom_ClickGroup(const Node& sender) { Halidom_OpenGrounpPop(sender.getIntUserData()); }
