#include "SceneMap/map/Bookmarks.h"

#include <algorithm>
#include <optional>

#include "Enum/Cmd.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/common.pb.h"

namespace {
struct State {
  std::optional<std::vector<Bookmark>> m_coordCollectionInfo;  // none before the server has told
  std::vector<Bookmark> m_early;                               // made before that
} state;

template <class Test>
const Bookmark* First(Test test) {
  const std::vector<Bookmark>& all = Map_CoordCollect_GetCollectionListData();
  const auto found = std::ranges::find_if(all, test);
  return found == all.end() ? nullptr : &*found;
}
}  // namespace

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
  std::vector<Bookmark>& all = state.m_coordCollectionInfo ? *state.m_coordCollectionInfo : state.m_early;
  std::erase_if(all, [&](const Bookmark& known) { return known.id() == bookmark.id(); });
  all.push_back(bookmark);
}

void Map_CoordCollect_UpdateCollectionData(const Bookmark& bookmark) {
  if (!state.m_coordCollectionInfo) return;
  const auto old = std::ranges::find(*state.m_coordCollectionInfo, bookmark.id(), &Bookmark::id);
  if (old != state.m_coordCollectionInfo->end()) *old = bookmark;
}

void Map_CoordCollect_DelCollectionData(int id) {
  if (!state.m_coordCollectionInfo) return;
  std::erase_if(*state.m_coordCollectionInfo, [=](const Bookmark& bookmark) { return bookmark.id() == id; });
}

void Map_CoordCollect_Sort() {
  if (state.m_coordCollectionInfo) std::ranges::sort(*state.m_coordCollectionInfo, std::greater(), &Bookmark::id);
}

static void Map_CoordCollect_OnCollectionListAck(const protocol::MapPosCollectionListNtf& told) {
  state.m_coordCollectionInfo.emplace(told.list().begin(), told.list().end());
  for (const Bookmark& bookmark : std::exchange(state.m_early, {})) Map_CoordCollect_AddCollectionData(bookmark);
  Map_CoordCollect_Sort();
}

static void Map_CoordCollect_OnCollectionUpdate(const protocol::UpdateMapPosCollection& answer) {
  if (answer.optype() == 0) {
    Tip("LC_MAP_Mark_Success");
    Map_CoordCollect_AddCollectionData(answer.mpc());
    Map_CoordCollect_Sort();
  } else if (answer.optype() == 1) {
    Tip("LC_MAP_Mark_EditSuccess");
    Map_CoordCollect_UpdateCollectionData(answer.mpc());
  }
  Map_CoordCollect_Refresh();
  WaitingConnnect_End();
}

static void Map_CoordCollect_OnCollectionDel(const protocol::SingleInt32& answer) {
  Map_CoordCollect_DelCollectionData(answer.id());
  Map_CoordCollect_Refresh();
  WaitingConnnect_End();
}

MODULE(Maps, Bookmarks) {
  state = {};
  HANDLE(MAPPOS_COLLECTION_LIST_NTF, Map_CoordCollect_OnCollectionListAck);
  HANDLE(UPDATE_MAPPOS_COLLECTION_ACK, Map_CoordCollect_OnCollectionUpdate);
  HANDLE(DEL_MAPPOS_COLLECTION_ACK, Map_CoordCollect_OnCollectionDel);
}
