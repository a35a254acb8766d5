/*
 * Lists the player's bookmarks on a page with tabs for the types. Opening it stores the tab and,
 * if given, a map tile in the shared state, and each refresh rebuilds the rows from the stored
 * bookmarks. The buttons of a row carry the bookmark's ID or position as user data, from which
 * their handlers work. With a tile, the page also offers to bookmark it, which leads to the edit
 * page.
 */
#include "Enum/MenuBar.h"
#include "SceneMap/map/Bookmarks.h"
#include "UISystem/KeptRows.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UI.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "outside/Mail.h"
#include "outside/MainMenuBar.h"

namespace {
constexpr char kPage[] = "UI/Map_CoordCollect";
constexpr int kTabs = 4;  // all bookmarks, then a tab for each type
KeptRows rows(kPage, "Row");

struct State {
  int m_nSelType = 1;
  std::string m_strCoordTitle;  // title of the tile that the page was opened for
  int m_posX = -1, m_posY = -1;
} state;

Layout Row(const Bookmark& bookmark) {
  // The row comes with its touch handlers set; what is written below tells them which bookmark it
  // shows.
  const Layout row = Map_CoordCollect_GetCacheItem();
  const protocol::TilePos& at = bookmark.pos();
  UI_GetImageView(row, "Icon").loadTexture(Map_CoordCollectEdit_GetCoordTypeIcon(bookmark.tag()));
  Write(row, "Name", bookmark.name());
  UI_GetTextBMFont(row, "Place").setString(Bookmark_Place(at.serverid(), at.xpos(), at.ypos()));
  UI_GetNode(row, "Delete").setIntUserData(bookmark.id());
  UI_GetNode(row, "Edit").setIntUserData(bookmark.id());
  // Position and server are joined as x#y#server, such as "120#45#7", for
  // Mail_Main_List_EventGoTo, which handles this button.
  UI_GetNode(row, "Go").setStringUserData(std::to_string(at.xpos()) + "#" + std::to_string(at.ypos()) + "#" +
                                          std::to_string(at.serverid()));
  return row;
}

// If the page was opened for a tile, shows the button that bookmarks it. If the player can't add bookmarks, shows a hint
// instead and makes the page taller for it.
void ShowAdd(const Page& page) {
  const bool forTile = state.m_posX >= 0, full = Map_CoordCollect_IsOutOfLimit();
  Show(page, "Add", forTile && !full);
  Show(page, "Full", forTile && full);
  const Node add = UI_GetNode(page, "Add"), background = UI_GetNode(page, "Background");
  // The extra height is the scaled height of the button plus 25. A button 60 high at scale 1 adds
  // 85, so the background grows from 775 to 860.
  const double more = forTile && full ? add.getContentSize().height * add.getScaleY() + 25 : 0;
  background.setContentSize({background.getContentSize().width, static_cast<float>(775 + more)});
}
}  // namespace

void Map_CoordCollect_Open(int x, int y, const std::string& title) {
  state = {};
  // Both coordinates must be 0 or more; otherwise they stay at -1, which means that the page has
  // no tile.
  if (x >= 0 && y >= 0) state = {1, title, x, y};
  const Page page = UI_OpenAnew(kPage, "LC_MAP_Mark_Title");
  Say(page, "Empty", "LC_MAP_Mark_None");
  Say(page, "Add", "LC_COMMON_Mark_tips_1");
  Say(page, "Full", "LC_COMMON_Mark_tips_2");
  for (int tab = 1; tab <= kTabs; ++tab) {
    const std::string name = "Tab" + std::to_string(tab);
    // Tab 1 shows everything, so a tab's type is its number less one: tab 2 stands for type 1.
    Say(page, name, tab == 1 ? "LC_MAP_Mark_Button5" : Map_CoordCollectEdit_GetCoordTypeName(tab - 1));
    if (tab > 1) {
      UI_GetImageView(page, "Icon" + std::to_string(tab)).loadTexture(Map_CoordCollectEdit_GetCoordTypeIcon(tab - 1));
    }
    UI_GetNode(page, name).setIntUserData(tab);
    OnTouch(page, name, [=] {
      state.m_nSelType = tab;
      Map_CoordCollect_Refresh(true);
    });
  }
  if (state.m_posX >= 0) {
    OnTouch(page, "Add", [] {
      Map_CoordCollectEdit_Open(state.m_posX, state.m_posY, g_Map_CoordCollectEdit_EditType_New, state.m_strCoordTitle);
    });
  }
  Map_CoordCollect_Refresh();
}

void Map_CoordCollect_RefreshTab() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  for (int tab = 1; tab <= kTabs; ++tab)
    Show(UI_GetNode(page, "Tab" + std::to_string(tab)), "Mark", tab == state.m_nSelType);
}

// Rebuilds the list for the selected tab. The tabs pass needReset to start again at the top, since
// the scroll position belonged to other rows.
void Map_CoordCollect_Refresh(bool needReset) {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Map_CoordCollect_RefreshTab();
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  const std::vector<Bookmark> shown = Map_CoordCollect_GetCollDatasBySelType();
  for (const Bookmark& bookmark : shown) list.pushBackCustomItem(Row(bookmark));
  if (needReset) list.jumpToTop();
  // The count covers all bookmarks, whichever tab is selected, because the limit applies to the
  // total.
  Write(page, "Count",
        "(" + std::to_string(Map_CoordCollect_GetCollectionListData().size()) + "/" + std::to_string(m_nMaxCollectionNum) +
            ")");
  Show(page, "Empty", shown.empty());
  ShowAdd(page);
}

std::vector<Bookmark> Map_CoordCollect_GetCollDatasBySelType() {
  // This is a copy, so filtering it leaves the stored bookmarks untouched.
  std::vector<Bookmark> shown = Map_CoordCollect_GetCollectionListData();
  if (state.m_nSelType > 1) {
    std::erase_if(shown, [](const Bookmark& bookmark) { return bookmark.tag() != state.m_nSelType - 1; });
  }
  return shown;
}

Layout Map_CoordCollect_GetCacheItem() {
  if (!UI_HasPageLayer(kPage)) return {};
  const Layout row = rows.Free();
  OnTouch(row, "Delete", Map_CoordCollect_EventDel);
  OnTouch(row, "Go", Mail_Main_List_EventGoTo);
  OnTouch(row, "Edit", Map_CoordCollect_EventEdit);
  return row;
}

void Map_CoordCollect_EventDel(const Node& button) {
  // The ID is read now and kept by value, because the list may be rebuilt before the player
  // answers.
  MessageBox_Ask(GetGameTextChar("LC_MAP_Mark_DeleteNotice"), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 [id = button.getIntUserData()] { Bookmark_Delete(id); });
}

void Map_CoordCollect_EventEdit(const Node& button) {
  Map_CoordCollectEdit_Open(button.getIntUserData(), 0, g_Map_CoordCollectEdit_EditType_Edit);
}

void Map_CoordCollect_Close() { UI_ClosePageLayerByName(kPage); }

// Save calls this after adding a bookmark, so that the tile it was opened for isn't offered again.
void Map_CoordCollect_ClearData() {
  state.m_strCoordTitle.clear();
  state.m_posX = state.m_posY = -1;
}

void Map_CoordCollect_PerClear() { rows.Clear(); }

MODULE(Features, BookmarkList) {
  state = {};
  // The kept rows outlive a single refresh, so they are cleared in the cleanup at logout.
  Logout_OnCleanUp(LogoutPlace::Map_CoordCollect, Map_CoordCollect_PerClear);
  MainMenuBar_OnTouch(MenuBar::kBookmarks, [] { Map_CoordCollect_Open(); });
}
