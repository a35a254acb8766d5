/*
 * Shows lists of items in two kinds of pages: the contents of a box that isn't opened yet, and the
 * items from an opened one. OpenBox builds the first kind for Util_OpenAwardBox and
 * Event_OpenAwardBoxByID, which then add their own texts; both use the same page, so only one can
 * be open at a time. Util_OpenBoxShowItem shows the second kind unless something else already
 * does, and Util_ShowOpenedBox skips that check.
 */
#include "UISystem/AwardBox.h"

#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/AppStore.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "host/Kept.h"

namespace {
constexpr char kBoxPage[] = "UI/Event_chest", kOpenedPage[] = "UI/ui_bag_usemoreboxs";

void MoveDown(Node node, double distance) { node.setPositionY(node.getPositionY() - distance); }

// Makes the frame as high as the rows, and keeps it in the middle of the screen.
void FitToRows(Node panel, ListView list, Size row, int mostRows) {
  constexpr double kLayoutHeight = 150;
  // With rows 100 high, 4 items and mostRows 3, `height` is 300 and `more` is 150. The list and
  // the background move down by 150, the background becomes 450 high, and the panel rises by 75 to
  // stay centered. For a short list `more` is negative, and the moves are reversed.
  const double height = std::min(list.getItemsCount(), mostRows) * row.height, more = height - kLayoutHeight;
  list.setContentSize(row.width, height);
  MoveDown(list, more);
  Node background = UI_GetNode(panel, "Back");
  MoveDown(background, more);
  background.setContentSize(background.getContentSize().width, kLayoutHeight + height);
  MoveDown(panel, -more / 2);
}

// Opens the page of a box without its texts. Returns an empty node if such a page is already open.
Node OpenBox(const ItemList& items, int zorder, int mostRows, const zgame::NodeHandler& touched,
             const std::vector<std::string_view>& marks = {}) {
  if (UI_HasPageLayer(kBoxPage)) return {};
  const Page page = UI_CreatePageLayerByFileName(kBoxPage, EUIOpenAction_None, zorder);
  UI_CloseOnTouch(page, "Close");
  const Node panel = UI_GetNode(page, "Panel");
  const ListView list = UI_GetListView(panel, "List");
  const Node row = UI_GetNode(page, "Row");
  for (size_t i = 0; i < items.size(); ++i) {
    Node cell = UI_AddCell(list, row, i);
    Show(cell, "Surprise", i < marks.size() && !marks[i].empty());
    if (i < marks.size()) UI_GetImageView(cell, "Surprise").loadTexture(marks[i]);
    // The cell has already been added, so an unknown item leaves a place without an icon or a
    // touch handler, and the remaining items are still shown. Several unknown items lead to one
    // offer, because the offers are limited in time.
    if (!GetGameData(DataFileItem, items[i].id)) {
      Util_ItemIDNotFoundAndGoToStore();
      continue;
    }
    UI_ShowItem(cell, items[i], {.icon = "Icon", .tells = false});
    // The handler receives just the cell, so the cell has to carry the item id.
    cell.setIntUserData(items[i].id);
    cell.addTouchEventListener(touched);
  }
  FitToRows(panel, list, row.getContentSize(), mostRows);
  return panel;
}
}  // namespace

const std::vector<std::string_view> g_tableEventAwardBoxName = {
    "LC_ALLIANCE_FactionGift_Type3", "LC_ALLIANCE_FactionGift_Type4", "LC_ALLIANCE_FactionGift_Type5",
    "LC_ALLIANCE_FactionGift_Type3", "LC_ALLIANCE_FactionGift_Type4", "LC_ALLIANCE_FactionGift_Type5",
    "LC_ALLIANCE_FactionGift_Type3", "LC_ALLIANCE_FactionGift_Type4", "LC_ALLIANCE_FactionGift_Type5",
    "LC_EVENT_EVENT_Monster_siege_8"};

void Util_OpenAwardBox(const ItemList& items, int boxIndex, const std::vector<std::string_view>& marks) {
  // INT_MAX sets no limit, so the frame grows with the number of items.
  const Node panel = OpenBox(items, enZorderUI, INT_MAX, Click_ShowItemInfo, marks);
  // Index 1 reads the first title and 10 the last. Any other index, such as 0, keeps the title of
  // the layout.
  if (boxIndex >= 1 && boxIndex <= static_cast<int>(g_tableEventAwardBoxName.size()))
    Say(panel, "Title", g_tableEventAwardBoxName[boxIndex - 1]);
}

bool Event_OpenAwardBoxByID(const ItemList& items, const std::string& title, const std::string& text, int mostRows,
                            int mark) {
  // `mark` is captured by value because the handler runs after this function has returned.
  const Node panel =
      OpenBox(items, enZorderAwardDrop, mostRows, [mark](const Node& cell) { Util_ShowItemInfo(cell, {}, true, mark); });
  if (!panel) return false;
  Write(panel, "Title", title);
  Text line = UI_GetText(panel, "Text");
  line.setString(text);
  line.setVisible(true);
  return true;
}

static Kept<bool (*)()> shownElsewhere;
void OpenedBox_Unless(bool (*isShownElsewhere)()) { shownElsewhere = isShownElsewhere; }

void Util_OpenBoxShowItem(const ItemList& items, std::string_view titleKey) {
  // The registered function is called only if there is one; without it, only an open page prevents
  // the new one.
  if (!UI_HasPageLayer(kOpenedPage) && !(*shownElsewhere && (*shownElsewhere)())) Util_ShowOpenedBox(items, titleKey);
}
void Util_ShowOpenedBox(const ItemList& items, std::string_view titleKey) {
  const Page page = UI_OpenPage(kOpenedPage);
  if (!page) return;
  const Node panel = UI_GetNode(page, "Panel");
  Say(panel, "Title", titleKey.empty() ? "LC_EVENT_Monopoly_GetPrize" : titleKey);

  UI_ShowItems(UI_GetListView(panel, "List"), UI_GetNode(page, "Row"), items, {.icon = "Icon", .name = "Name"});
}
