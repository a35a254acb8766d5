/*
 * Answers the game's search request with the position of a target. Football searches go to the top
 * battle map and start a cooldown, while other searches scan the map around the player's city in
 * growing squares. The cooldown is kept in the role's records, from where the misc message reads
 * it.
 */
#include "Enum/Cmd.h"
#include "Enum/Monster.h"
#include "host/Clock.h"
#include "practice/Misc.h"
#include "practice/Session.h"
#include "practice/TopBattle.h"
#include "protobuf/march3.pb.h"

// Finds the nearest monster for tasks that ask the player to defeat one.
namespace practice {
namespace {
// Finds the football that is nearest to the temple kOwnTemple. The game's search button then has a cooldown.
void FindBall(Session& session) {
  constexpr int64_t kCooldown = 30'000;
  const protocol::ProTile ball = NearestBall(session.practice.world, PlaceOfTemple(kTopBattleServer, kOwnTemple));
  if (!ball.has_rebel()) return session.Refuse(SEARCH_REBEL_POS_REQ, "There is no ball.");
  protocol::SearchRebelPosAck found;
  *found.mutable_pos() = PlaceOf(kTopBattleServer, zgame::UnpackTile(ball.common().misc())).pos();
  // Set before SendMisc, because the callback registered below reads the end of the cooldown from
  // this record.
  session.role->records.Of<int64_t>("FootballSearch") = zgame::ServerTime() + kCooldown;
  SendMisc(session);
  session.Send(SEARCH_REBEL_POS_ACK, found);
}

void Search(Session& session, const protocol::SearchRebelPosReq& request) {
  if (request.type() == FOOTBALL_REBEL) return FindBall(session);
  constexpr int kFarthest = 30;
  const protocol::UserInfo& user = session.role->user;
  // Growing distances make the first hit the nearest one, with a diagonal step counted as 1.
  for (int distance = 1; distance <= kFarthest; ++distance)
    for (int dx = -distance; dx <= distance; ++dx)
      for (int dy = -distance; dy <= distance; ++dy) {
        // Skips the inner tiles, which smaller distances have covered: at distance 2, 16 of the 25
        // offsets remain.
        if (std::max(std::abs(dx), std::abs(dy)) != distance) continue;
        const zgame::Tile at{user.xpos() + dx, user.ypos() + dy};
        if (!TileAt(session.practice.world, ServerOf(session), at).has_rebel()) continue;
        protocol::SearchRebelPosAck found;
        found.mutable_pos()->set_xpos(at.x);
        found.mutable_pos()->set_ypos(at.y);
        return session.Send(SEARCH_REBEL_POS_ACK, found);
      }
  session.Refuse(SEARCH_REBEL_POS_REQ, "There is no monster near your city.");
}
}  // namespace

ANSWERS(RebelSearch) {
  Misc_On([](Session& session, protocol::SyncMisc& misc) {
    misc.set_searchcd(session.role->records.Of<int64_t>("FootballSearch"));
  });
  answers.Add(SEARCH_REBEL_POS_REQ, &Search);
}

}  // namespace practice
