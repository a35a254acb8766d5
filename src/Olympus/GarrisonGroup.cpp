/*
 * Fills and folds the details below an army's row on the garrison page. GarrisonGroup_Turn flips
 * the visibility of the row's "Detail" list, which GarrisonGroup_IsOpen reads as the state. The
 * first opening fills the list with heroes, then titans, then soldiers; later ones reuse these
 * rows. After each turn, the heights of the rows are added up and the army's row is resized to
 * fit.
 */
#include "Olympus/GarrisonGroup.h"

#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "hero/HeroCell.h"
#include "protobuf/hero.pb.h"
#include "protobuf/march.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr double kMargin = 10;

// Adds as many list rows as needed. Their cells are numbered, such as "Hero1" to "Hero5". Cells without contents are hidden.
template <class List, class Paint>
void AddCells(ListView detail, Layout (*newRow)(), const std::string& cellName, const List& list, int limit,
              const Paint& paint) {
  // The limit cuts off a longer list: with a limit of 5, seven heroes give five cells.
  const int count = std::min(list.size(), limit);
  for (int i = 0; i < count;) {
    const Layout row = newRow();
    detail.pushBackCustomItem(row);
    // Without a row, no cell would be found, `i` would not grow and the loop would not end.
    if (!row) return;
    // The layout decides how many cells a row has, as the search stops at the first missing
    // number. `i` runs on past `count` to hide the rest: with rows of four cells and five heroes,
    // the second row shows one and hides three.
    for (int place = 1; const Node cell = UI_Find(row, cellName + std::to_string(place)); ++place, ++i) {
      cell.setVisible(i < count);
      if (i < count) paint(cell, list.Get(i));
    }
  }
}

Layout NewRow(const char* kind) {
  return UI_GetCloneLayout(UI_Find(UI_GetPageLayerByName("UI/Olympus_NewCommGarrison"), kind));
}

void Fill(const ListView& detail, const protocol::TroopGroupDetail& group) {
  constexpr int kMaxCells = 5;
  AddCells(detail, Olympus_Garrison_GetCacheHeroItem, "Hero", group.hero(), kMaxCells,
           [&](const Node& cell, const protocol::GroupHeroInfo& info) {
             protocol::BaseHero hero;
             hero.set_id(info.heroid());
             hero.set_level(info.level());
             hero.set_quality(info.quanlity());
             UI_ShowHero(cell, hero);
             Show(cell, "God", info.heroid() == group.messager());
           });
  AddCells(detail, Olympus_Garrison_GetCacheTitanItem, "Titan", group.titanlist(), kMaxCells,
           [](const Node& cell, const protocol::SimpleFightTitan& info) {
             const zgame::DataRow titan = GetGameData(DataFileTitanBase, info.id());
             Util_SetIconInWidget(UI_GetNode(cell, "Icon"), titan.GetChar("Titan_Icon"), titan.GetInt("Type"));
             UI_GetImageView(cell, "Lineup").loadTexture(titan.GetChar("Titan_lineup"));
             Write(cell, "Level", LevelText(info.level()));
             UI_GetImageView(cell, "Stars").loadTexture(CommUIFunc_GetTitanStartIconByStarLv(info.stars()));
           });
  // The list's own size is the limit here, so no entry is cut off.
  AddCells(detail, Olympus_Garrison_GetCacheArmyItem, "Troop", group.troops(), group.troops_size(),
           [](const Node& cell, const protocol::ProArmyInfo& troop) {
             UI_GetImageView(cell, "Icon").loadTexture(GetGameData(DataFileWarriorData, troop.armytype()).GetChar("Icon"));
             UI_GetImageView(cell, "Stars").loadTexture(CommUIFunc_GetSoldierStartIconBytype(troop.armytype()));
             Write(cell, "Count", Whole(troop.armycount()));
             Show(cell, "Elite", troop.elite());
           });
}

// Sets the height of the details. The row grows with them, and its head stays on top.
void SetHeight(const Node& row, double detail) {
  // Details 200 high below a head of 80 put the head at 210 and make the row 290 high. When
  // closed, the head is at 0 and the row is as high as the head.
  const Node head = UI_GetNode(row, "Head");
  const double width = row.getContentSize().width;
  UI_GetListView(row, "Detail").setContentSize(width, detail);
  head.setPosition(head.getPositionX(), detail > 0 ? detail + kMargin : 0);
  row.setContentSize(width, head.getContentSize().height + (detail > 0 ? detail + kMargin : 0));
  // The list has to arrange its rows again, since the height of this one has changed.
  ListView(row.getParent()).refreshView();
}
}  // namespace

Layout Olympus_Garrison_GetCacheHeroItem() { return NewRow("Heroes"); }
Layout Olympus_Garrison_GetCacheTitanItem() { return NewRow("Titans"); }
Layout Olympus_Garrison_GetCacheArmyItem() { return NewRow("Troops"); }

bool GarrisonGroup_IsOpen(const Node& row) { return UI_GetNode(row, "Detail").isVisible(); }

void GarrisonGroup_Turn(const Node& row, const protocol::TroopGroupDetail& group) {
  const ListView detail = UI_GetListView(row, "Detail");
  const bool open = !detail.isVisible();
  detail.setVisible(open);
  UI_GetNode(row, "Unfold").setScaleY(open ? -1 : 1);
  if (open && detail.getItemsCount() == 0) Fill(detail, group);
  double height = 0;
  for (const Node& part : detail.getItems()) height += part.getContentSize().height;
  SetHeight(row, open ? height : 0);
}
