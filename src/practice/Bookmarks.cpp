#include "Enum/Cmd.h"
#include "practice/Session.h"
#include "protobuf/common.pb.h"

// The places that a player has marked on the map. A new one takes the place of an older one on the same tile.
namespace practice {
namespace {
void SendAll(Session& session) {
  protocol::MapPosCollectionListNtf all;
  for (const auto& [id, bookmark] : session.role->bookmarks) *all.add_list() = bookmark;
  session.Send(MAPPOS_COLLECTION_LIST_NTF, all);
}

void Update(Session& session, const protocol::UpdateMapPosCollection& request) {
  std::map<int, protocol::MapPosCollection>& bookmarks = session.role->bookmarks;
  protocol::UpdateMapPosCollection answer = request;
  if (request.optype() == 0) {
    const std::string place = request.mpc().pos().SerializeAsString();
    for (auto old = bookmarks.begin(); old != bookmarks.end();) {
      if (old->second.pos().SerializeAsString() != place) {
        ++old;
        continue;
      }
      protocol::SingleInt32 gone;
      gone.set_id(old->first);
      session.Send(DEL_MAPPOS_COLLECTION_ACK, gone);
      old = bookmarks.erase(old);
    }
    answer.mutable_mpc()->set_id(++session.role->lastBookmark);
  }
  bookmarks[answer.mpc().id()] = answer.mpc();
  session.Send(UPDATE_MAPPOS_COLLECTION_ACK, answer);
}

void Delete(Session& session, const protocol::SingleInt32& request) {
  session.role->bookmarks.erase(request.id());
  session.Send(DEL_MAPPOS_COLLECTION_ACK, request);
}
}  // namespace

void Bookmark_Answers(Answers& answers) {
  answers.atLogin.push_back(&SendAll);
  answers.Add(UPDATE_MAPPOS_COLLECTION_REQ, &Update);
  answers.Add(DEL_MAPPOS_COLLECTION_REQ, &Delete);
}

}  // namespace practice
