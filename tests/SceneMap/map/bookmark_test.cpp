/*
 * Checks the player's map bookmarks and the two pages that list and edit them. The server sends
 * the whole list or answers about single bookmarks, and the stored list and an open page must
 * follow. Pages send requests, and the tests deliver the answers themselves.
 */
#include <gtest/gtest.h>

#include "SceneMap/map/Bookmarks.h"
#include "UISystem/UI.h"
#include "protobuf/common.pb.h"
#include "support/Map.h"

namespace {
// Deriving from WorldMap lets the tests call deliver, tap and sent directly.
struct Bookmarks : testing::Test, WorldMap {
  static Bookmark at(int id, int x, int type = 1) {
    Bookmark bookmark;
    bookmark.set_id(id);
    bookmark.set_name("Place " + std::to_string(id));
    bookmark.set_tag(type);
    bookmark.mutable_pos()->set_serverid(kServer);
    bookmark.mutable_pos()->set_xpos(x);
    bookmark.mutable_pos()->set_ypos(7);
    return bookmark;
  }
  void deliverList(int count) {
    protocol::MapPosCollectionListNtf all;
    // The x coordinate equals the id, and the types go round: id 1 gets type 2, id 2 gets 3, id 3
    // gets 1.
    for (int id = 1; id <= count; ++id) *all.add_list() = at(id, id, id % 3 + 1);
    deliver(MAPPOS_COLLECTION_LIST_NTF, all);
  }
};

TEST_F(Bookmarks, NewBookmarkGetsTheEnteredName) {
  deliverList(2);
  Map_CoordCollectEdit_Open(100, 200, g_Map_CoordCollectEdit_EditType_New, "Camp");
  const Page page = UI_GetPageLayerByName("UI/Map_CoordCollectEdit");
  EXPECT_EQ(UI_GetTextBMFont(page, "Place").getString(), "#:11 X: 100  Y: 200");
  EXPECT_EQ(UI_GetTextField(page, "Name").getString(), "Camp");
  UI_GetTextField(page, "Name").setString("Gold");
  tap("UI/Map_CoordCollectEdit", "Ok");
  const auto request = sent<protocol::UpdateMapPosCollection>(UPDATE_MAPPOS_COLLECTION_REQ);
  EXPECT_EQ(request.mpc().name(), "Gold");
  EXPECT_EQ(request.mpc().pos().ypos(), 200);
  // A new bookmark is sent with id 0; the ids in the stored list come from the server's messages.
  EXPECT_EQ(request.mpc().id(), 0);
}

TEST_F(Bookmarks, RenamingKeepsTheTileAndAddsNoBookmark) {
  deliverList(2);
  // For an edit, the first argument is the bookmark's id, not x. The tile in the request must
  // therefore come from the stored bookmark.
  Map_CoordCollectEdit_Open(2, 0, g_Map_CoordCollectEdit_EditType_Edit);
  UI_GetTextField(UI_GetPageLayerByName("UI/Map_CoordCollectEdit"), "Name").setString("Gold");
  tap("UI/Map_CoordCollectEdit", "Ok");
  const auto request = sent<protocol::UpdateMapPosCollection>(UPDATE_MAPPOS_COLLECTION_REQ);
  EXPECT_EQ(request.optype(), 1);
  EXPECT_EQ(request.mpc().id(), 2);
  EXPECT_EQ(request.mpc().pos().xpos(), 2);
  // Request and answer have the same message type, so the request can serve as the server's
  // answer.
  deliver(UPDATE_MAPPOS_COLLECTION_ACK, request);
  ASSERT_EQ(Map_CoordCollect_GetCollectionListData().size(), 2u);
  EXPECT_EQ(Map_CoordCollect_GetCollectionDataByID(2)->name(), "Gold");
}

TEST_F(Bookmarks, DuplicateResponseAddsOneBookmarkEvenBeforeTheList) {
  // The answer comes before any list. The list that follows lacks bookmark 9 but must not drop it,
  // and the repeated answer must not add it twice: 1 + 2 = 3.
  protocol::UpdateMapPosCollection made;
  *made.mutable_mpc() = at(9, 50);
  deliver(UPDATE_MAPPOS_COLLECTION_ACK, made);
  deliverList(2);
  deliver(UPDATE_MAPPOS_COLLECTION_ACK, made);
  ASSERT_EQ(Map_CoordCollect_GetCollectionListData().size(), 3u);
  // The bookmark with the highest id comes first.
  EXPECT_EQ(Map_CoordCollect_GetCollectionListData().front().id(), 9);
}

TEST_F(Bookmarks, FullListOffersNoNewBookmarkUntilOneIsDeleted) {
  EXPECT_TRUE(Map_CoordCollect_IsOutOfLimit());  // the list wasn't received yet
  // 30 bookmarks reach the limit, so the page opens without its Add button.
  deliverList(30);
  Map_CoordCollect_Open(100, 200, "Camp");
  const Page page = UI_GetPageLayerByName("UI/Map_CoordCollect");
  EXPECT_FALSE(UI_GetNode(page, "Add").isVisible());
  protocol::SingleInt32 gone;
  gone.set_id(30);
  // The page stays open and must bring back the button and shorten its list by itself.
  deliver(DEL_MAPPOS_COLLECTION_ACK, gone);
  EXPECT_TRUE(UI_GetNode(page, "Add").isVisible());
  EXPECT_EQ(UI_GetListView(page, "List").getItems().size(), 29u);
  EXPECT_EQ(Map_CoordCollect_GetCollectionListData().front().id(), 29);
  deliverList(12);  // the list after a reconnect; another device has deleted some bookmarks
  EXPECT_EQ(UI_GetListView(page, "List").getItems().size(), 12u);
}
}  // namespace
