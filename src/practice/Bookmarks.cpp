/*
 * Stores the bookmarks in the role's records and answers requests to add, change and delete them.
 * The game gets the whole list at login and afterwards a message for each change, including
 * bookmarks that a new one pushes out. New IDs come from a counter that is saved with the
 * bookmarks and only rises, so it doesn't hand out the ID of a deleted bookmark again.
 */
#include "Enum/Cmd.h"
#include "practice/Session.h"
#include "protobuf/common.pb.h"
#include "protobuf/march3.pb.h"

// The player's bookmarks on the world map. A new bookmark replaces an older one on the same tile.
namespace practice {
namespace {
struct Bookmarks {
  std::map<int, protocol::MapPosCollection> bookmarks;  // by ID
  int lastBookmark = 0;
};
void Keep(Saved& saved, Bookmarks& own) { KEEP_ALL(saved, own, bookmarks, lastBookmark); }
Bookmarks& BookmarksOf(Session& session) { return session.role->records.Of<Bookmarks>("Bookmarks"); }

void SendAll(Session& session) {
  protocol::MapPosCollectionListNtf all;
  for (const auto& [id, bookmark] : BookmarksOf(session).bookmarks) *all.add_list() = bookmark;
  session.Send(MAPPOS_COLLECTION_LIST_NTF, all);
}

void Update(Session& session, const protocol::UpdateMapPosCollection& request) {
  std::map<int, protocol::MapPosCollection>& bookmarks = BookmarksOf(session).bookmarks;
  protocol::UpdateMapPosCollection answer = request;
  if (request.optype() == 0) {
    // Compares the serialized positions, so all fields of a position must match, not only the
    // coordinates.
    const std::string place = request.mpc().pos().SerializeAsString();
    for (auto old = bookmarks.begin(); old != bookmarks.end();) {
      if (old->second.pos().SerializeAsString() != place) {
        ++old;
        continue;
      }
      protocol::SingleInt32 gone;
      gone.set_id(old->first);
      // The same message as for a requested deletion, so the game drops the old bookmark before it
      // learns of the new one.
      session.Send(DEL_MAPPOS_COLLECTION_ACK, gone);
      old = bookmarks.erase(old);
    }
    answer.mutable_mpc()->set_id(++BookmarksOf(session).lastBookmark);
  }
  // For operation 0, this is the new ID, which adds an entry. Other operations keep the ID of the
  // request and overwrite that bookmark.
  bookmarks[answer.mpc().id()] = answer.mpc();
  session.Send(UPDATE_MAPPOS_COLLECTION_ACK, answer);
}

void Delete(Session& session, const protocol::SingleInt32& request) {
  BookmarksOf(session).bookmarks.erase(request.id());
  session.Send(DEL_MAPPOS_COLLECTION_ACK, request);
}
}  // namespace

ANSWERS(Bookmarks) {
  answers.atLogin.push_back(&SendAll);
  answers.Add(UPDATE_MAPPOS_COLLECTION_REQ, &Update);
  answers.Add(DEL_MAPPOS_COLLECTION_REQ, &Delete);
}

}  // namespace practice
