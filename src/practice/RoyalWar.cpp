// The war for a royal city starts two days after the last one has ended. A player who takes the city becomes king. The war
// ends when a king has held the city long enough.
#include "Enum/Cmd.h"
#include "Enum/Royal.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "host/Clock.h"
#include "practice/Kingdom.h"
#include "practice/Marches.h"
#include "practice/Session.h"

namespace practice {
namespace {
constexpr int64_t kMinute = 60'000, kPeace = 48 * 60 * kMinute;

// Returns how long a king must hold the city in this war. The table lists the minutes backwards: "3#20;2#40;1#60" means 60
// minutes in the first war, 40 in the second and 20 in all later ones.
int64_t HoldingTime(int war) {
  const auto times = GetEntries(GetConstText("MonumentOccupyTime"));
  const size_t place = std::clamp<size_t>(war, 1, times.size());
  return ToInt(times[times.size() - place].back()) * kMinute;
}

void Announce(Practice& practice, const Kingdom& kingdom, const protocol::CommonNoticeInfo& notice) {
  for (const std::shared_ptr<Session>& player : practice.sessions()) {
    if (!player->role || ServerOf(*player) != kingdom.city.serverid()) continue;
    TellKingdom(*player);
    player->Send(MAP_NOTICE, notice);
  }
}

void AnnounceHolder(Practice& practice, const Kingdom& kingdom) {
  protocol::CommonNoticeInfo notice;
  *notice.mutable_simplemonument() = RoyalCityOf(practice.world, kingdom).simple();
  const bool conquered = notice.simplemonument().allianceserverid() != kingdom.city.serverid();
  notice.set_type(conquered ? MONUMENT_NOTICE_OCCUPIED_BY_OTHERGS : MONUMENT_NOTICE_CHANGE_PRESIDENT);
  Announce(practice, kingdom, notice);
}

void BeginWar(Session& session, Kingdom& kingdom) {
  kingdom.city.mutable_status()->set_status(MONUMENT_STAT_OPEN);
  kingdom.city.mutable_status()->set_occupyend(zgame::ServerTime() + HoldingTime(++kingdom.wars));
  protocol::CommonNoticeInfo notice;
  notice.set_type(MONUMENT_NOTICE_WAR_START);
  notice.mutable_monumentstart()->set_type(MONUMNET_WAR_START_AT_ONCE);
  *notice.mutable_monumentstart()->mutable_simple() = RoyalCityOf(session.practice.world, kingdom).simple();
  Announce(session.practice, kingdom, notice);
}

// Also sends the garrison back to its cities.
void EndWar(Session& session, Kingdom& kingdom) {
  kingdom.city.mutable_status()->set_status(MONUMENT_STAT_CLOSE);
  kingdom.city.mutable_status()->set_opentime(zgame::ServerTime() + kPeace);
  CallAllBack(session.practice, kingdom.city.serverid(), kRoyalTile);
  AnnounceHolder(session.practice, kingdom);
}

void UpdateWar(Session& session) {
  Kingdom& kingdom = HomeKingdom(session);
  protocol::MonumentStatus& status = *kingdom.city.mutable_status();
  const int64_t now = zgame::ServerTime();
  if (status.status() != MONUMENT_STAT_OPEN) {
    if (now >= status.opentime()) BeginWar(session, kingdom);
    return;
  }
  const World& world = session.practice.world;
  const int64_t holder = TileAt(world, kingdom.city.serverid(), kRoyalTile).common().owner();
  if (holder && holder != kingdom.city.simple().presidentid()) {
    Crown(world, kingdom, holder);
    status.set_occupyend(now + HoldingTime(kingdom.wars));
    return AnnounceHolder(session.practice, kingdom);
  }
  if (now >= status.occupyend()) EndWar(session, kingdom);
}
}  // namespace

ANSWERS(RoyalWar) { answers.everyFrame.push_back(&UpdateWar); }

}  // namespace practice
