// The war for a royal city opens every other day. Whoever holds the city when it ends is the king.
#include "Enum/Cmd.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "host/Clock.h"
#include "practice/Kingdom.h"

namespace practice {
namespace {
constexpr int64_t kHour = 3'600'000;
constexpr int64_t kLasts = kHour, kPeace = 48 * kHour;

void Tell(Practice& practice, const Kingdom& kingdom, const protocol::CommonNoticeInfo& news) {
  for (const std::shared_ptr<Session>& player : practice.sessions()) {
    if (!player->role || ServerOf(*player) != kingdom.city.serverid()) continue;
    SendRoyalCity(*player, kingdom.city.serverid());
    player->Send(MAP_NOTICE, news);
  }
}

void Begin(Session& session, Kingdom& kingdom) {
  kingdom.city.mutable_status()->set_status(MONUMENT_STAT_OPEN);
  kingdom.city.mutable_status()->set_occupyend(zgame::ServerTime() + kLasts);
  protocol::CommonNoticeInfo news;
  news.set_type(MONUMENT_NOTICE_WAR_START);
  news.mutable_monumentstart()->set_type(MONUMNET_WAR_START_AT_ONCE);
  *news.mutable_monumentstart()->mutable_simple() = RoyalCityOf(session.practice.world, kingdom).simple();
  Tell(session.practice, kingdom, news);
}

// The garrisons go home.
void End(Session& session, Kingdom& kingdom) {
  const int server = kingdom.city.serverid();
  kingdom.city.mutable_status()->set_status(MONUMENT_STAT_CLOSE);
  kingdom.city.mutable_status()->set_opentime(zgame::ServerTime() + kPeace);
  for (const std::shared_ptr<Session>& player : session.practice.sessions())
    if (player->role && ServerOf(*player) == server) CallBack(*player, kRoyalTile, 0);
  const int64_t holder = TileAt(session.practice.world, server, kRoyalTile).common().owner();
  if (holder != kingdom.city.simple().presidentid()) Crown(session.practice.world, kingdom, holder);
  protocol::CommonNoticeInfo news;
  news.set_type(MONUMENT_NOTICE_CHANGE_PRESIDENT);
  *news.mutable_simplemonument() = RoyalCityOf(session.practice.world, kingdom).simple();
  Tell(session.practice, kingdom, news);
}

void Step(Session& session) {
  Kingdom& kingdom = KingdomOf(session, ServerOf(session));
  const protocol::MonumentStatus& status = kingdom.city.status();
  const bool war = status.status() == MONUMENT_STAT_OPEN;
  if (zgame::ServerTime() >= (war ? status.occupyend() : status.opentime())) war ? End(session, kingdom) : Begin(session, kingdom);
}
}  // namespace

void RoyalWar_Answers(Answers& answers) { answers.everyFrame.push_back(&Step); }

}  // namespace practice
