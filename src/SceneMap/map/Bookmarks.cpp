/*
 * Keeps the player's bookmarks in memory and in step with the server. The list stays unset until
 * the server's list message arrives, and bookmarks received before it wait in a second vector that
 * is merged in then. Saving and deleting only send a request. The list changes when the answer
 * comes, in the handlers registered at the end, which call the add, update and delete functions
 * and then refresh the page.
 */
#include "SceneMap/map/Bookmarks.h"

#include <algorithm>
#include <optional>

#include "Enum/Cmd.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "protobuf/common.pb.h"

namespace {
enum { kNew, kEdited };

struct State {
  std::optional<std::vector<Bookmark>> m_coordCollectionInfo;  // nullopt until received
  std::vector<Bookmark> m_addedBeforeList;                     // received before the list
  Wanted m_saveRequest, m_deleteRequest;
} state;

// The pointer leads into the vector itself, so use it at once: a later add, delete or sort can
// leave it pointing at another bookmark or at freed memory.
template <class Test>
const Bookmark* First(Test test) {
  const std::vector<Bookmark>& all = Map_CoordCollect_GetCollectionListData();
  const auto found = std::ranges::find_if(all, test);
  return found == all.end() ? nullptr : &*found;
}
}  // namespace

// A list that hasn't arrived counts as full. After that, 29 bookmarks leave room for one more and
// 30 don't.
bool Map_CoordCollect_IsOutOfLimit() {
  return !state.m_coordCollectionInfo || state.m_coordCollectionInfo->size() >= m_nMaxCollectionNum;
}

const std::vector<Bookmark>& Map_CoordCollect_GetCollectionListData() {
  static const std::vector<Bookmark> none;
  return state.m_coordCollectionInfo ? *state.m_coordCollectionInfo : none;
}

const Bookmark* Map_CoordCollect_GetCollectionDataByID(int id) {
  return First([=](const Bookmark& bookmark) { return bookmark.id() == id; });
}

const Bookmark* Map_CoordCollect_GetSamePosCollectionData(int server, int x, int y) {
  return First([=](const Bookmark& bookmark) {
    return bookmark.pos().serverid() == server && bookmark.pos().xpos() == x && bookmark.pos().ypos() == y;
  });
}

void Map_CoordCollect_AddCollectionData(const Bookmark& bookmark) {
  std::vector<Bookmark>& all = state.m_coordCollectionInfo ? *state.m_coordCollectionInfo : state.m_addedBeforeList;
  // Removing the same ID first keeps IDs unique when a bookmark arrives twice. The new one goes to
  // the end, so the caller has to sort afterwards.
  std::erase_if(all, [&](const Bookmark& known) { return known.id() == bookmark.id(); });
  all.push_back(bookmark);
}

void Map_CoordCollect_UpdateCollectionData(const Bookmark& bookmark) {
  if (!state.m_coordCollectionInfo) return;
  const auto old = std::ranges::find(*state.m_coordCollectionInfo, bookmark.id(), &Bookmark::id);
  // An unknown ID is ignored, not added.
  if (old != state.m_coordCollectionInfo->end()) *old = bookmark;
}

void Map_CoordCollect_DelCollectionData(int id) {
  if (!state.m_coordCollectionInfo) return;
  std::erase_if(*state.m_coordCollectionInfo, [=](const Bookmark& bookmark) { return bookmark.id() == id; });
}

void Map_CoordCollect_Sort() {
  // Higher IDs come first: 7, 12, 9 becomes 12, 9, 7.
  if (state.m_coordCollectionInfo) std::ranges::sort(*state.m_coordCollectionInfo, std::greater(), &Bookmark::id);
}

void Bookmark_Save(const Bookmark& bookmark, bool isNew) {
  protocol::UpdateMapPosCollection request;
  request.set_optype(isNew ? kNew : kEdited);
  *request.mutable_mpc() = bookmark;
  Request(UPDATE_MAPPOS_COLLECTION_REQ, request, state.m_saveRequest);
}
void Bookmark_Delete(int id) { Request(DEL_MAPPOS_COLLECTION_REQ, id, state.m_deleteRequest); }

static void Map_CoordCollect_OnCollectionListAck(const protocol::MapPosCollectionListNtf& response) {
  state.m_coordCollectionInfo.emplace(response.list().begin(), response.list().end());
  // The list must be set before this loop, or the add function would put these bookmarks back into
  // the waiting vector. They replace entries of the list that have the same ID.
  for (const Bookmark& bookmark : std::exchange(state.m_addedBeforeList, {})) Map_CoordCollect_AddCollectionData(bookmark);
  Map_CoordCollect_Sort();
  Map_CoordCollect_Refresh();
}

static void Map_CoordCollect_OnCollectionUpdate(const protocol::UpdateMapPosCollection& answer) {
  const bool isNew = answer.optype() == kNew;
  if (isNew) Map_CoordCollect_AddCollectionData(answer.mpc());
  if (answer.optype() == kEdited) Map_CoordCollect_UpdateCollectionData(answer.mpc());
  Map_CoordCollect_Sort();
  Map_CoordCollect_Refresh();
  // The list has changed by now whatever Answered returns. Only the tip depends on it.
  if (Answered(state.m_saveRequest)) Tip(isNew ? "LC_MAP_Mark_Success" : "LC_MAP_Mark_EditSuccess");
}

static void Map_CoordCollect_OnCollectionDel(const protocol::SingleInt32& answer) {
  Map_CoordCollect_DelCollectionData(answer.id());
  Map_CoordCollect_Refresh();
  Answered(state.m_deleteRequest);
}

MODULE(Maps, Bookmarks) {
  state = {};
  HANDLE(MAPPOS_COLLECTION_LIST_NTF, Map_CoordCollect_OnCollectionListAck);
  HANDLE(UPDATE_MAPPOS_COLLECTION_ACK, Map_CoordCollect_OnCollectionUpdate);
  HANDLE(DEL_MAPPOS_COLLECTION_ACK, Map_CoordCollect_OnCollectionDel);
}
