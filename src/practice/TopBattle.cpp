/*
 * Runs the war for the temples on the battle server, the titles that their lords give, and the
 * football on the same map. Tiles are built when asked for: BattleTileAt combines the fixed places
 * of temples, balls and goals with the changes recorded in the world. The periods of two events
 * decide when temples are fought for, and ShowWars tells the players when one of these states
 * changes. The first stage and the final have separate commands but share their handlers, through
 * templates or AddForBoth.
 */
#include "practice/TopBattle.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Monster.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "host/Clock.h"
#include "host/MapManager.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/topbattle3.pb.h"

namespace practice {
namespace {
using protocol::ProTile;
using zgame::Tile;

constexpr int kLastFirstStageTemple = 5;  // the first stage is about the temples from kOwnTemple to this one
// Each ball starts 10 tiles from a goal with the same x, so a kick straight towards smaller y
// leads to it.
constexpr Tile kBalls[] = {{617, 515}, {417, 515}}, kGoals[] = {{617, 505}, {417, 505}};

// Keeps two tables, one for the battle server and one shared by all other servers. A table is
// filled on first use and searched again as long as it is empty. IDs without data on the map are
// left out.
std::map<Tile, int>& TemplesOf(int server) {
  static std::map<Tile, int> temples[2];
  std::map<Tile, int>& own = temples[server == kTopBattleServer];
  if (!own.empty()) return own;
  for (int id = 1; id <= kFinalTemple; ++id)
    if (const auto temple = zgame::CMapManager::GetInstance().GetMapTempleNumericInfoByID(id, server == kTopBattleServer))
      own[{temple.TilePosX, temple.TilePosY}] = id;
  return own;
}

// ---- The wars

// Returns the temple as it is now. Kingdoms fight for it as long as the event runs. In each new war it belongs to
// kTempleLord again.
ProTile TempleTile(const World& world, Tile at, int temple) {
  // The tile is first filled in as if kTempleLord held the temple. A conquest replaces it further
  // down.
  const Period war = PeriodOf(world, EventOfTemple(temple));
  const Lord& lord = kTempleLord;
  ProTile tile;
  tile.set_tiletype(TILE_TEMPLE);
  protocol::TileCommInfo& common = *tile.mutable_common();
  common.set_misc(zgame::PackTile(at, lord.god));
  protocol::ProTempleTile& place = *tile.mutable_temple();
  place.set_templeid(temple);
  place.set_topbattletemplestatus(war.isOn() ? TOP_BATTLE_TEMPLE_STATUS_FIGHT : TOP_BATTLE_TEMPLE_STATUS_PEACE);
  place.set_chgownbegintime(war.begin);
  place.set_chgownendtime(war.end);
  common.set_owner(lord.id);
  common.set_allianceid(lord.alliance);
  common.set_ownerhomeserverid(World::kServers[1]);
  place.set_allianceabbr(lord.abbreviation);
  place.set_ownername(AllianceOf(lord.alliance).name());
  place.set_oneoccupyinguid(lord.id);
  place.set_occupiername(lord.name);
  place.set_occupierhomeserverid(World::kServers[1]);
  place.set_topbattletempleownericon(lord.icon);
  const auto won = world.maps.changed.find({kTopBattleServer, at});
  // A conquest counts only if it carries the begin time of this war. When a new war has another
  // begin time, the old tile no longer matches and kTempleLord holds the temple again, without
  // anything being deleted.
  if (won == world.maps.changed.end() || won->second.temple().chgownbegintime() != war.begin) return tile;
  const int status = place.topbattletemplestatus();
  tile = won->second;
  // The stored tile still has the status from when it was recorded, so the present one is put in.
  // Otherwise the temple could seem to be fought for after the war has ended.
  tile.mutable_temple()->set_topbattletemplestatus(status);
  return tile;
}

// Adds a temple to the details of the event.
void AddTemple(const Session& session, protocol::EventTopBattleTempleDetail& list, int id) {
  const Tile at = PlaceOfTemple(kTopBattleServer, id);
  const protocol::ProTempleTile tile = TileAt(session.practice.world, kTopBattleServer, at).temple();
  const int home = session.role->user.homeserverid();
  protocol::EventTopBattleTemple& temple = *list.add_info();
  temple.set_templeid(id);
  *temple.mutable_pos() = PlaceOf(kTopBattleServer, at).pos();
  temple.set_fightbeginms(tile.chgownbegintime());
  temple.set_fightendms(tile.chgownendtime());
  // The player's own kingdom is listed, in first place, only at the final temple and at the temple
  // it fights for. The other kingdoms are listed at each temple.
  const bool isOurs = id == kFinalTemple || id == TempleOf(*session.role);
  if (isOurs) temple.add_serverlist(home);
  for (const int server : World::kServers)
    if (server != home) temple.add_serverlist(server);
  temple.set_overloarduid(tile.oneoccupyinguid());
  temple.set_overloardname(tile.occupiername());
  temple.set_overloardicon(tile.topbattletempleownericon());
}
void DescribeTemples(Session& session, protocol::ProEventDetailInfo& detail) {
  protocol::EventInfo& event = *detail.mutable_info();
  protocol::EventTopBattleTempleDetail& temples = *event.mutable_topbattletempleinfo();
  // Both events use this function, and the type of the event decides which temples it lists.
  if (event.type() == SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE) {
    AddTemple(session, temples, kFinalTemple);
  } else {
    for (int id = kOwnTemple; id <= kLastFirstStageTemple; ++id) AddTemple(session, temples, id);
  }
  temples.set_fighttempleid(session.role->user.topbattlefighttempleid());
  AddRankRewards(*event.mutable_rankrewards());
}

// ---- Lords and their titles

// Returns the requested temple. Without a position, returns the one that the player holds, or else the one that the player's
// kingdom fights for.
Tile RequestedTemple(const Session& session, const protocol::TilePos& place) {
  // An x of 0 counts as no position, since an unset number in a protobuf message reads as 0.
  if (place.xpos()) return {place.xpos(), place.ypos()};
  for (const auto& [at, id] : TemplesOf(kTopBattleServer))
    if (TileAt(session.practice.world, kTopBattleServer, at).common().owner() == session.role->user.id()) return at;
  return PlaceOfTemple(kTopBattleServer, TempleOf(*session.role));
}
// Asks for the tile as it is now, so the answer follows conquests and the start of a new war.
int64_t LordAt(const Session& session, Tile at) {
  return TileAt(session.practice.world, kTopBattleServer, at).common().owner();
}
bool IsFinal(Tile at) { return at == kRoyalTile; }

// Serves both stages. The caller passes the command of the response, which is the only difference.
void SendDetail(Session& session, const protocol::TopBattleTempleDetailReq& request, int answer) {
  const Tile at = RequestedTemple(session, request.pos());
  const int64_t lord = LordAt(session, at);
  protocol::TopBattleTempleDetailAck temple;
  temple.set_occupyuid(lord);
  temple.set_occupyname(UserOf(session.practice.world, lord).name());
  temple.set_occupyicon(UserOf(session.practice.world, lord).icon());
  *temple.mutable_occupypos() = HomeOf(session.practice.world, lord);
  temple.set_isoverloard(lord != 0);
  AddItems(*temple.mutable_awarditem(), TempleHonours());
  session.Send(answer, temple);
}

using Titles = std::map<int, int64_t>;  // user IDs, by title ID
// All players share these titles, and both stages keep theirs in the same map. Two are assigned at
// first use. Titles that are taken away are set to 0 and not erased, so the map doesn't become
// empty and isn't filled again.
Titles& TitlesIn(Session& session) {
  Titles& titles = session.practice.world.records.Of<Titles>("TopBattleTitles");
  if (titles.empty()) titles = {{53, kLords[1].id}, {63, kLords[2].id}};
  return titles;
}
void SendTitles(Session& session, Tile at, bool final, int answer) {
  const int ruler = final ? OVERLOARD_FINAL_TITLE_ID : OVERLOARD_TITLE_ID, last = final ? 65 : 61;
  protocol::TopBattleOverloardTitleAck list;
  for (int id = ruler; id <= last; ++id) {
    // The first title belongs to whoever holds the temple, so it is read from the tile and changes
    // hands with it. The others come from the map, where a title that was never given reads as 0.
    const int64_t user = id == ruler ? LordAt(session, at) : TitlesIn(session)[id];
    const protocol::SimpleUserInfo holder = UserOf(session.practice.world, user);
    protocol::TitleInfo& title = *list.add_titlelist();
    title.set_titleid(id);
    title.set_userid(user);
    title.set_name(holder.name());
    title.set_icon(holder.icon());
    title.mutable_alliance()->set_abbr(holder.abbr());
    // If the holder has no home kingdom, as may be with a free title, a fixed one is sent.
    title.set_serverid(holder.homeserverid() ? holder.homeserverid() : World::kServers[1]);
  }
  session.Send(answer, list);
}
template <bool kFinal>
void SendRequestedTitles(Session& session, const protocol::TopBattleOverloardTitleReq& request) {
  // The final has a single temple, so the position in the request matters only in the first stage.
  SendTitles(session, kFinal ? kRoyalTile : RequestedTemple(session, request.pos()), kFinal,
             kFinal ? TOP_BATTLE_FINAL_GET_OVERLOARD_TITLE_ACK : TOP_BATTLE_GET_OVERLOARD_TITLE_ACK);
}

// Sends the list of titles first, because the pages refresh from it when the response arrives.
template <bool kFinal>
void SetTitle(Session& session, const protocol::TopBattleSetOverloardTitleReq& request) {
  // Without a position, this finds the temple that the player holds. A player who holds none gets
  // the kingdom's temple, and the check of its lord below refuses the request.
  const Tile at = kFinal ? kRoyalTile : RequestedTemple(session, {});
  // These ranges leave out the ruler's own title, which SendTitles takes from the temple and which
  // can't be given away.
  const int first = kFinal ? 63 : 52, last = kFinal ? 65 : 61;
  if (LordAt(session, at) != session.role->user.id() || request.tileid() < first || request.tileid() > last)
    return session.Refuse(kFinal ? TOP_BATTLE_FINAL_SET_TITLE_REQ : TOP_BATTLE_SET_TITLE_REQ,
                          "Only the lord of the temple may do this.");
  Titles& titles = TitlesIn(session);
  // A player has at most one of these titles per stage, so the earlier one is freed first: if the
  // holder of 53 receives 55, 53 becomes 0. A target of 0 skips this and just frees the requested
  // title.
  for (int id = first; id <= last; ++id)
    if (request.targetuid() && titles[id] == request.targetuid()) titles[id] = 0;
  titles[request.tileid()] = request.targetuid();
  SendTitles(session, at, kFinal, kFinal ? TOP_BATTLE_FINAL_GET_OVERLOARD_TITLE_ACK : TOP_BATTLE_GET_OVERLOARD_TITLE_ACK);
  session.Send(kFinal ? TOP_BATTLE_FINAL_SET_TITLE_ACK : TOP_BATTLE_SET_TITLE_ACK);
}

// ---- History, kingdoms and rewards

void SendHistory(Session& session, const protocol::TopBattleOverloardHistoryReq&, int answer) {
  protocol::TopBattleOverloardHistoryAck history;
  // Each entry moves this day further back by the lord's number. If the first two had 2 and 3,
  // they would have taken office 2 and 5 days ago.
  int64_t since = DayOf(zgame::ServerTime());
  for (const Lord& lord : kLords) {
    protocol::TopBattleOverloardSimpleInfo& entry = *history.add_historyinfo();
    entry.set_overloardname(lord.name);
    entry.set_occupytime(lord.god * kDay + kHour + 61'000);
    entry.set_takeofficetime(since -= lord.god * kDay);
  }
  session.Send(answer, history);
}
void SendServers(Session& session, const protocol::TopBattleOverloardServerReq&, int answer) {
  protocol::TopBattleOverloardServerAck servers;
  for (const int server : World::kServers) servers.add_serverlist(server);
  session.Send(answer, servers);
}
void SendRewards(Session& session, const protocol::TopBattleOverloardAwardReq&, int answer) {
  protocol::TopBattleOverloardAwardAck awards;
  awards.set_level(2);
  awards.set_percent(40);
  // The period is always the current day, from its start to its end.
  awards.set_begintimems(DayOf(zgame::ServerTime()));
  awards.set_endtimems(awards.begintimems() + kDay);
  // The player's name appears among the receivers only once the war of the first stage is over.
  const bool getsOne = IsRewarded(*session.role) && !PeriodOf(session.practice.world, SERVER_EVENT_TOP_BATTLE_TEMPLE).isOn();
  for (const int item : kLordsGifts) {
    protocol::TopBattleAwardInfo& award = *awards.add_awardlist();
    award.set_awarditemid(item);
    // The last digit of the item's ID sets the number: an ID that ends in 3 gives 15.
    award.set_curnum(item % 10 * 5);
    for (const Lord& lord : kLords) award.add_username(lord.name);
    if (getsOne) award.add_username(session.role->user.name());
  }
  // The amounts grow with the level: level 3 gives 15 of item 201, 6 of item 202 and 3 of item
  // 301.
  for (int level = 1; level <= 4; ++level)
    AddItems(*awards.add_levelawardinfo()->mutable_items(), {{201, level * 5}, {202, level * 2}, {301, level}});
  session.Send(answer, awards);
}

// Registers a request handler for the first stage and for the final, which have separate commands. Each pair has a request
// and its response.
template <class Request>
void AddForBoth(Answers& answers, void (*send)(Session&, const Request&, int answer),
                std::initializer_list<std::pair<int, int>> commands) {
  for (const auto& [ask, answer] : commands)
    answers.Add(ask, [send, answer = answer](Session& session, std::string_view body) {
      Request request;
      // An empty body is fine and leaves each field at its default. RequestedTemple relies on this
      // when no position is sent.
      request.ParsePartialFromArray(body.data(), static_cast<int>(body.size()));
      send(session, request, answer);
    });
}

// ---- Football

// Returns the ID of the ball or goal that is on this tile at the beginning. A ball keeps it.
int IdAt(Tile at) { return at.x * 1000 + at.y; }
// The kind is stored as the state of the tile, and this is how NearestBall and KickBall tell balls
// from goals. The ID is passed separately because a ball that has moved keeps the ID of its first
// tile.
ProTile MakeFootballTile(Tile at, int kind, int id) {
  constexpr int kBall = 130, kGoal = 131;  // in the table of monsters
  ProTile tile;
  tile.set_tiletype(TILE_REBEL);
  tile.mutable_common()->set_misc(zgame::PackTile(at));
  tile.mutable_rebel()->set_cfgid(kind == FOOTBALL_REBEL ? kBall : kGoal);
  tile.mutable_rebel()->set_rebelid(id);
  tile.mutable_rebel()->set_level(1);
  tile.mutable_rebel()->set_stat(kind);
  return tile;
}
}  // namespace

int TempleAt(int server, Tile at) {
  const std::map<Tile, int>& temples = TemplesOf(server);
  const auto temple = temples.find(at);
  return temple == temples.end() ? 0 : temple->second;
}
// Searches by ID in a map that is ordered by place. An unknown ID gives a default tile.
Tile PlaceOfTemple(int server, int id) {
  for (const auto& [at, temple] : TemplesOf(server))
    if (temple == id) return at;
  return {};
}

int EventOfTemple(int temple) {
  return temple == kFinalTemple ? SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE : SERVER_EVENT_TOP_BATTLE_TEMPLE;
}

// The order matters. Temples come first, because TempleTile decides by itself whether a recorded
// change still counts. Changes come before the first places of balls and goals, so the emptied
// tile that a kicked ball leaves behind hides the ball that began there.
ProTile BattleTileAt(const World& world, Tile at) {
  if (const int temple = TempleAt(kTopBattleServer, at)) return TempleTile(world, at, temple);
  const auto changed = world.maps.changed.find({kTopBattleServer, at});
  if (changed != world.maps.changed.end()) return changed->second;
  if (std::ranges::count(kBalls, at)) return MakeFootballTile(at, FOOTBALL_REBEL, IdAt(at));
  if (std::ranges::count(kGoals, at)) return MakeFootballTile(at, DOOR_REBEL, IdAt(at));
  // An ordinary tile has only its position. Its type stays 0, which KickBall takes as free.
  ProTile bare;
  bare.mutable_common()->set_misc(zgame::PackTile(at));
  return bare;
}

// Returns an empty tile if there is no ball on the map.
ProTile NearestBall(const World& world, Tile from) {
  ProTile nearest;
  double distance = INFINITY;
  const auto look = [&](Tile at) {
    const ProTile tile = TileAt(world, kTopBattleServer, at);
    const double far = std::hypot(at.x - from.x, at.y - from.y);
    // Looks at the tile as it is now, so a first place whose ball has gone is passed over. A ball
    // that is found twice does no harm, because an equal distance is skipped.
    if (tile.rebel().stat() != FOOTBALL_REBEL || far >= distance) return;
    nearest = tile;
    distance = far;
  };
  // Balls that haven't moved aren't among the changes, so both sources are needed.
  for (const Tile at : kBalls) look(at);
  for (const auto& [place, tile] : world.maps.changed)
    if (place.first == kTopBattleServer) look(place.second);
  return nearest;
}

// Moves the ball farther for more soldiers. It stops before an obstacle. After a goal, it returns to its first tile, unless
// something is there.
void KickBall(Session& session, Tile ball, int direction, int64_t soldiers) {
  // The directions 1 to 8 go around the ball in steps of 45 degrees, starting towards smaller x.
  // Other numbers are ignored.
  constexpr Tile kSteps[] = {{-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}};
  if (direction < 1 || direction > std::ssize(kSteps)) return;
  const Tile step = kSteps[direction - 1];
  int jump = 0;
  // The last entry whose number of soldiers is reached decides, so the entries must be in
  // ascending order. With 100 for 2 tiles and 500 for 4, 600 soldiers kick the ball 4 tiles.
  for (const auto& kick : GetEntries(GetConstText("FootBallParam")))
    if (kick.size() > 1 && soldiers >= ToInt(kick[0])) jump = ToInt(kick[1]);
  Tile landing = ball;
  protocol::SoccerScoreList scores;
  protocol::SoccerScore& score = *scores.add_list();
  score.set_result(SOCCER_GROUND);
  // Goes tile by tile, so the ball can't jump over anything. A goal is an obstacle too: from {617,
  // 515} in direction 3, a kick of 10 over free tiles gets to {617, 506}, then meets the goal at
  // {617, 505} and scores. A kick of 9 ends before it.
  for (int i = 1; i <= jump; ++i) {
    const Tile next{ball.x + i * step.x, ball.y + i * step.y};
    const ProTile there = TileAt(session.practice.world, kTopBattleServer, next);
    if (there.rebel().stat() == DOOR_REBEL) score.set_result(SOCCER_DOOR);
    if (there.tiletype() || !IsOnMap(next)) break;
    landing = next;
  }
  const bool goal = score.result() == SOCCER_DOOR;
  // Read before the tile is emptied, because the ball's ID is needed to place it again.
  const ProTile kicked = TileAt(session.practice.world, kTopBattleServer, ball);
  const int id = static_cast<int>(kicked.rebel().rebelid());
  // Must come before the ball is placed. If the ball couldn't move, its tile is filled again
  // below, and if it scores from its first tile, that tile must already count as free.
  ChangeTile(session.practice, kTopBattleServer, ball, Emptied(kicked));
  // Recovers the place from IdAt: 617515 / 1000 is 617, and the remainder is 515.
  const Tile first{id / 1000, id % 1000};
  const bool returns = goal && !TileAt(session.practice.world, kTopBattleServer, first).tiletype();
  // If the first tile is taken, the ball stays in front of the goal, on the last free tile.
  const Tile rests = returns ? first : landing;
  ChangeTile(session.practice, kTopBattleServer, rests, MakeFootballTile(rests, FOOTBALL_REBEL, id));
  *score.mutable_pos() = PlaceOf(kTopBattleServer, rests).pos();
  session.Send(SOCCER_SCORE_NTF, scores);
  if (goal) session.Did({kGoalShot});
}

// Sends both lists even if they are empty, so a player who has lost a temple also learns that the
// title is gone.
void TellBattle(Session& session) {
  protocol::SyncTopBattleMineTitleNtf titles, finalTitles;
  for (const auto& [at, id] : TemplesOf(kTopBattleServer)) {
    if (LordAt(session, at) != session.role->user.id()) continue;
    IsFinal(at) ? finalTitles.add_titleid(OVERLOARD_FINAL_TITLE_ID) : titles.add_titleid(OVERLOARD_TITLE_ID);
  }
  session.Send(SYNC_TOP_BATTLE_MINE_TITLE_NTF, titles);
  session.Send(SYNC_TOP_BATTLE_FINAL_MINE_TITLE_NTF, finalTitles);
}

// Sends the temples and the players' titles to all players when a war starts or ends.
static void ShowWars(Session& session) {
  World& world = session.practice.world;
  auto& shown = world.records.Of<std::map<int, int64_t>>("TopBattleWars");  // by event, when its current state began
  for (const int type : {SERVER_EVENT_TOP_BATTLE_TEMPLE, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE}) {
    const Period war = PeriodOf(world, type);
    // The time when the present state began: the start of a war that is on, or the end of one that
    // is over. It changes at each switch, so comparing it with the stored value is enough to
    // notice one.
    const int64_t since = war.isOn() ? war.begin : war.end;
    // Stores the new time while comparing, so each switch is announced once, although this runs in
    // every frame.
    if (std::exchange(shown[type], since) == since) continue;
    for (const auto& [at, temple] : TemplesOf(kTopBattleServer))
      if (EventOfTemple(temple) == type) ShowTile(session.practice, kTopBattleServer, at);
    // Sessions without a role are skipped, because TellBattle needs the player's ID.
    for (const std::shared_ptr<Session>& player : session.practice.sessions())
      if (player->role) TellBattle(*player);
  }
}

ANSWERS(TopBattle) {
  // Both events get the same description function, which tells them apart by their type.
  for (const int type : {SERVER_EVENT_TOP_BATTLE_TEMPLE, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE}) {
    EventOf(type).runsFromStart = true;
    EventOf(type).detail = &DescribeTemples;
    EventOf(type).outcome = type;
  }
  answers.atLogin.push_back(&TellBattle);
  answers.everyFrame.push_back(&ShowWars);
  AddForBoth(answers, &SendDetail,
             {{TOP_BATTLE_GET_TEMPLE_DETAIL_REQ, TOP_BATTLE_GET_TEMPLE_DETAIL_ACK},
              {TOP_BATTLE_FINAL_GET_TEMPLE_DETAIL_REQ, TOP_BATTLE_FINAL_GET_TEMPLE_DETAIL_ACK}});
  AddForBoth(answers, &SendHistory,
             {{TOP_BATTLE_GET_OVERLOARD_HISTORY_REQ, TOP_BATTLE_GET_OVERLOARD_HISTORY_ACK},
              {TOP_BATTLE_FINAL_GET_OVERLOARD_HISTORY_REQ, TOP_BATTLE_FINAL_GET_OVERLOARD_HISTORY_ACK}});
  AddForBoth(answers, &SendServers,
             {{TOP_BATTLE_GET_OVERLOARD_SERVER_REQ, TOP_BATTLE_GET_OVERLOARD_SERVER_ACK},
              {TOP_BATTLE_FINAL_GET_OVERLOARD_SERVER_REQ, TOP_BATTLE_FINAL_GET_OVERLOARD_SERVER_ACK}});
  AddForBoth(answers, &SendRewards,
             {{TOP_BATTLE_GET_OVERLOARD_AWARD_REQ, TOP_BATTLE_GET_OVERLOARD_AWARD_ACK},
              {TOP_BATTLE_FINAL_GET_OVERLOARD_AWARD_REQ, TOP_BATTLE_FINAL_GET_OVERLOARD_AWARD_ACK}});
  // These handlers take the stage as a template argument, so they are registered one by one and
  // not through AddForBoth.
  answers.Add(TOP_BATTLE_GET_OVERLOARD_TITLE_REQ, &SendRequestedTitles<false>);
  answers.Add(TOP_BATTLE_FINAL_GET_OVERLOARD_TITLE_REQ, &SendRequestedTitles<true>);
  answers.Add(TOP_BATTLE_SET_TITLE_REQ, &SetTitle<false>);
  answers.Add(TOP_BATTLE_FINAL_SET_TITLE_REQ, &SetTitle<true>);
}

}  // namespace practice
