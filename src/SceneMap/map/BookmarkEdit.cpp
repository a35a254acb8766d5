/*
 * Edits one bookmark, new or existing, on its own page. Opening the page puts a working copy into
 * the shared state; the type rows change its tag, and the name is taken from the text field only
 * on saving. Confirm stands before Save to ask about a tile that already has a bookmark. A map
 * button can also start the process, with the tile packed into its user data.
 */
#include "SceneMap/map/Bookmarks.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"

namespace {
constexpr char kPage[] = "UI/Map_CoordCollectEdit";
constexpr int kTypes = 3;

struct State {
  int m_EditType = g_Map_CoordCollectEdit_EditType_New;
  Bookmark bookmark;  // will be sent with the name from the text field
} state;

bool IsNew() { return state.m_EditType == g_Map_CoordCollectEdit_EditType_New; }
int ValidType(int type) { return type >= 1 && type <= kTypes ? type : 1; }

// The name must be read before the page closes. After a new bookmark the list page is closed too
// and forgets its tile; after an edit it stays open.
void Save() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  state.bookmark.set_name(UI_GetTextField(page, "Name").getString());
  Bookmark_Save(state.bookmark, IsNew());
  Map_CoordCollectEdit_Close();
  if (!IsNew()) return;
  Map_CoordCollect_ClearData();
  Map_CoordCollect_Close();
}

// Only a new bookmark can hit a tile that is already marked by another, as editing doesn't change
// the position.
void Confirm() {
  const protocol::TilePos& at = state.bookmark.pos();
  if (!IsNew() || !Map_CoordCollect_GetSamePosCollectionData(at.serverid(), at.xpos(), at.ypos())) return Save();
  MessageBox_Ask(GetGameTextChar("LC_MAP_Mark_Cover"), "LC_COMMON_Warning", "LC_COMMON_Ok", Save);
}

Bookmark NewAt(int x, int y, const std::string& title) {
  Bookmark bookmark;
  bookmark.set_id(0);
  bookmark.set_name(title);
  bookmark.set_tag(1);
  bookmark.mutable_pos()->set_serverid(GetAccountData().GetCurrentViewServerID());
  bookmark.mutable_pos()->set_xpos(x);
  bookmark.mutable_pos()->set_ypos(y);
  return bookmark;
}

// The button's text has the form x##y##title. "120##45##Mill" has its separators at 3 and 7, which
// gives x 120, y 45 and the title "Mill". Missing parts become 0 or an empty title, and anything
// after a further "##" is cut off.
void OpenForButton(const Node& button) {
  const std::string text = button.getStringUserData();
  const size_t first = text.find("##"), second = first == text.npos ? first : text.find("##", first + 2);
  const int x = static_cast<int>(ToNumber(text.substr(0, first)));
  const int y = first == text.npos ? 0 : static_cast<int>(ToNumber(text.substr(first + 2, second - first - 2)));
  std::string title = second == text.npos ? "" : text.substr(second + 2);
  title = title.substr(0, title.find("##"));
  if (!Map_CoordCollect_IsOutOfLimit()) {
    return Map_CoordCollectEdit_Open(x, y, g_Map_CoordCollectEdit_EditType_New, title);
  }
  // With a full list, the player is sent to the list page to delete something. The tile goes
  // along, so it can still be added there.
  MessageBox_Ask(GetGameTextChar("LC_COMMON_Mark_tips"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_GO_TO_DELETE",
                 [=] { Map_CoordCollect_Open(x, y, title); });
}
}  // namespace

void Map_CoordCollectEdit_RegisterCollectFunc(const Node& button) { button.addTouchEventListener(OpenForButton); }

// The first argument is the x coordinate for a new bookmark and the bookmark's ID for an edit,
// where y and title are ignored. An unknown ID opens nothing.
void Map_CoordCollectEdit_Open(int xOrID, int y, int editType, const std::string& title) {
  const bool isNew = editType == g_Map_CoordCollectEdit_EditType_New;
  if (isNew && Map_CoordCollect_IsOutOfLimit()) return Tip("LC_MAP_Mark_Full");
  const Bookmark* old = isNew ? nullptr : Map_CoordCollect_GetCollectionDataByID(xOrID);
  if (!isNew && !old) return;
  state = {editType, isNew ? NewAt(xOrID, y, title) : *old};
  // An invalid tag becomes 1 here; otherwise no row would be marked as selected.
  state.bookmark.set_tag(ValidType(state.bookmark.tag()));

  const Page page = UI_OpenAnew(kPage, isNew ? "LC_MAP_Mark_Button1" : "LC_COMMON_Edit");
  const protocol::TilePos& at = state.bookmark.pos();
  UI_GetTextBMFont(page, "Place").setString(Bookmark_Place(at.serverid(), at.xpos(), at.ypos()));
  UI_GetTextField(page, "Name").setString(state.bookmark.name());
  Say(page, "TypeTitle", "LC_MAP_Mark_Title1");
  Say(page, "Ok", "LC_COMMON_Ok");
  OnTouch(page, "Ok", Confirm);
  const ListView list = UI_GetListView(page, "Types");
  for (int type = 1; type <= kTypes; ++type) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Type"));
    UI_GetImageView(row, "Icon").loadTexture(Map_CoordCollectEdit_GetCoordTypeIcon(type));
    Say(row, "TypeName", Map_CoordCollectEdit_GetCoordTypeName(type));
    UI_GetNode(row, "Select").setIntUserData(type);
    OnTouch(row, "Select", [=] {
      state.bookmark.set_tag(type);
      Map_CoordCollectEdit_Refresh();
    });
  }
  Map_CoordCollectEdit_Refresh();
}

void Map_CoordCollectEdit_Refresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  for (const Node& row : UI_GetListView(page, "Types").getItems()) {
    Show(row, "Mark", UI_GetNode(row, "Select").getIntUserData() == state.bookmark.tag());
  }
}

void Map_CoordCollectEdit_Close() { UI_ClosePageLayerByName(kPage); }

std::string Map_CoordCollectEdit_GetCoordTypeIcon(int type) {
  // The numbers in the names are one higher than the type: type 1 uses icon 2, and type 3 uses
  // icon 4.
  return "ui_button_CoordCollect_" + std::to_string(ValidType(type) + 1) + ".png";
}
std::string Map_CoordCollectEdit_GetCoordTypeName(int type) {
  // The same shift applies to the texts: types 1 to 3 use Button2 to Button4, while Button1 is the
  // title for a new bookmark.
  return "LC_MAP_Mark_Button" + std::to_string(ValidType(type) + 1);
}
std::string Bookmark_Place(int server, int x, int y) {
  return "#:" + std::to_string(server) + " X: " + std::to_string(x) + "  Y: " + std::to_string(y);
}

MODULE(Features, BookmarkEdit) { state = {}; }
