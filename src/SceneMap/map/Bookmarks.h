#pragma once
#include <string>
#include <vector>

#include "UISystem/Widgets.h"
#include "protobuf/march3.pb.h"

// The player's bookmarks of tiles on the world map, newest first. The server stores them. Until it has sent them, the player
// can't add any.
using Bookmark = protocol::MapPosCollection;
constexpr int m_nMaxCollectionNum = 30;

bool Map_CoordCollect_IsOutOfLimit();
const std::vector<Bookmark>& Map_CoordCollect_GetCollectionListData();
const Bookmark* Map_CoordCollect_GetCollectionDataByID(int id);  // null if there is none
const Bookmark* Map_CoordCollect_GetSamePosCollectionData(int server, int x, int y);
void Map_CoordCollect_AddCollectionData(const Bookmark& bookmark);
void Map_CoordCollect_UpdateCollectionData(const Bookmark& bookmark);
void Map_CoordCollect_DelCollectionData(int id);
void Map_CoordCollect_Sort();
void Bookmark_Save(const Bookmark& bookmark, bool isNew);  // sends the bookmark to the server
void Bookmark_Delete(int id);

// The list of bookmarks. If it is opened for a tile, it also offers to bookmark this tile.
void Map_CoordCollect_Open(int x = -1, int y = -1, const std::string& title = "");
void Map_CoordCollect_Refresh(bool needReset = false);
void Map_CoordCollect_RefreshTab();
std::vector<Bookmark> Map_CoordCollect_GetCollDatasBySelType();
Layout Map_CoordCollect_GetCacheItem();
void Map_CoordCollect_EventDel(const Node& button);
void Map_CoordCollect_EventEdit(const Node& button);
void Map_CoordCollect_Close();
void Map_CoordCollect_ClearData();  // forgets the tile that the list was opened for
void Map_CoordCollect_PerClear();

// The page that adds a bookmark or edits its name and type.
enum : int { g_Map_CoordCollectEdit_EditType_New = 1, g_Map_CoordCollectEdit_EditType_Edit };
void Map_CoordCollectEdit_Open(int xOrID, int y, int editType, const std::string& title = "");
void Map_CoordCollectEdit_Refresh();
void Map_CoordCollectEdit_Close();
std::string Map_CoordCollectEdit_GetCoordTypeIcon(int type);
std::string Map_CoordCollectEdit_GetCoordTypeName(int type);  // returns a text key
std::string Bookmark_Place(int server, int x, int y);         // "#:11 X: 20  Y: 30"

// A tap on the button then opens this page for the tile in the button's string user data: "x##y##title".
void Map_CoordCollectEdit_RegisterCollectFunc(const Node& button);
