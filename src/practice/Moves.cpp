// Relocations of cities: to a chosen tile, to any free one, next to the player's lover, into another kingdom and back.
#include "practice/Moves.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Login.h"
#include "Enum/Relocate.h"
#include "Enum/Tile.h"
#include "UISystem/ShopPrice.h"
#include "event/festival/Flower.h"
#include "host/Clock.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"
#include "practice/Bag.h"
#include "practice/Chat.h"
#include "practice/Expeditions.h"
#include "practice/Kingdom.h"
#include "practice/Marches.h"
#include "practice/Misc.h"
#include "practice/Purse.h"
#include "practice/Sea.h"
#include "practice/Session.h"
#include "practice/Shield.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"
#include "protobuf/march3.pb.h"
#include "protobuf/server.pb.h"
#include "protobuf/server3.pb.h"

namespace practice {
namespace {
using protocol::ProTile;
using zgame::Tile;

constexpr char kArmiesOut[] = "Your city can't move while armies are on their way.";
// One hour in ms: a visit to the lover at time T blocks the next until T + 3,600,000.
constexpr int64_t kLoverPause = 3'600'000;
constexpr int64_t kDragonStay = 18'000'000;  // in ms; then the city returns to its kingdom

int64_t& NextMoveToLover(Role& role) { return role.records.Of<int64_t>("lovesAgain"); }  // in server time

// The marches of all players share one map, so the owner's user ID has to be compared for each
// entry.
bool HasArmiesOut(const Session& session) {
  return std::ranges::any_of(session.practice.world.maps.marches, [&](const auto& entry) {
    return entry.second.news.simplemarch().userid() == session.role->user.id();
  });
}

Tile FreeTileNear(const Session& session, int server, Tile wanted) {
  return practice::FreeTileNear(session.practice.world, session.role->user, server, wanted);
}

// The events on the map of the top battle.
constexpr int kBattles[] = {SERVER_EVENT_TOP_BATTLE_TEMPLE, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE, SOLO_EVENT_PVP_SOCCER,
                            ALLIANCE_EVENT_PVP_SOCCER};
// Returns the latest end among the battles that run now: ends at 5000 and 8000 give 8000. Without
// a running battle the result is 0, which MayMoveTo takes as closed and ReturnFromBattle as a stay
// that is over.
int64_t EndOfBattles(Session& session) {
  int64_t end = 0;
  for (const int type : kBattles) {
    const protocol::SimpleEventInfo event = ListedEvent(session, type);
    if (Runs(event)) end = std::max(end, event.begintime() + event.lasttime());
  }
  return end;
}
// The order matters if several events are listed: the soccer event comes first, then the final,
// and the ordinary battle item is what remains. Being listed is enough here, while EndOfBattles
// counts an event only if it runs.
int ItemForBattle(Session& session) {
  if (IsListed(session, SOLO_EVENT_PVP_SOCCER)) return TELEPORT_ITEM_SENIOR;
  return IsListed(session, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE) ? TOP_BATTLE_FINAL_RELOCATE_COST_ITEM
                                                                 : TOP_BATTLE_RELOCATE_COST_ITEM;
}

// Returns the item that a relocation costs. It must be the same one that the game has shown.
int ItemFor(Session& session, int server, Tile tile) {
  const Role& role = *session.role;
  // Entering the top battle from elsewhere has its own item, whatever the player owns. A move
  // within that map goes on to the usual choice below.
  if (server == kTopBattleServer && ServerOf(session) != server) return ItemForBattle(session);
  // Senate level 5 still gets the beginner's item, level 6 doesn't. It takes precedence over the
  // alliance land item.
  if (role.ItemAmount(TELEPORT_ITEM_NEW) > 0 && role.SenateLevel() <= 5) return TELEPORT_ITEM_NEW;
  const ProTile land = TileAt(session.practice.world, server, tile);
  // The ownership of the land is looked up only for a player who is in an alliance.
  const bool ours = land.tiletype() == TILE_LAND && role.user.alliance().allianceid() && IsOurs(role.user, land.common());
  return ours && role.ItemAmount(TELEPORT_ITEM_LAND) > 0 ? TELEPORT_ITEM_LAND : TELEPORT_ITEM_SENIOR;
}

// Uses up an item if the player has one, and otherwise charges its shop price in diamonds. The
// item is gone once this returns true, so callers must make every check that can refuse the move
// beforehand.
bool Pay(Session& session, int request, int item) {
  if (session.role->ItemAmount(item) == 0) return PayDiamonds(session, request, CommUIFunc_GetShopPrice(item));
  GiveItem(session, item, -1);
  return true;
}

// Returns when the stay at the top battle or at the dragons ends, and the city returns home. 0 without a stay.
int64_t EndOfStay(Session& session) {
  if (ServerOf(session) == kTopBattleServer) return EndOfBattles(session);
  return session.role->records.Of<int64_t>("amongDragons");
}
// Sent at login and whenever the city changes servers. After a return home it sends 0, which
// replaces the earlier end.
void SendEndOfStay(Session& session) {
  protocol::SyncGSZvzInfo stay;
  stay.set_invasionfinishmses(EndOfStay(session));
  session.Send(SYNC_ZVZ_INFO_NTF, stay);
}

// Relocates the city, and sends this and both tiles to all players.
void Move(Session& session, int server, Tile to, int event = 0) {
  protocol::UserInfo& user = session.role->user;
  // The old place must be saved before the user is changed: it is needed below to detect a change
  // of servers and to update the tile that the city leaves.
  const int fromServer = user.locationserverid();
  const Tile from{user.xpos(), user.ypos()};
  user.set_locationserverid(server);
  user.set_xpos(to.x);
  user.set_ypos(to.y);
  // A shield doesn't survive a move into the Olympus area, also when the city moves within the
  // same server.
  if (HasShield(*session.role) && zgame::CZGUtils::CheckIsOlympusMountainArea(to.x, to.y)) BreakShield(session);
  if (server != fromServer) {
    // Must be set before SendEndOfStay, which reads it back. Arriving among the dragons at time T
    // stores T + 18,000,000, five hours later; a move to any other server clears the record.
    session.role->records.Of<int64_t>("amongDragons") = server == kDragonServer ? zgame::ServerTime() + kDragonStay : 0;
    SendEndOfStay(session);
    protocol::AwesomeRelocateInfo answer;
    answer.set_userid(user.id());
    // Without an event, the field stays unset in the answer.
    if (event) answer.set_optype(event);
    *answer.mutable_dst() = PlaceOf(server, to);
    session.Send(AWESOME_RELOCATE_ACK, answer);
    SendChatToken(session);
    TellKingdom(session);
  }
  protocol::RelocateNtfInfo news;
  *news.mutable_srcpos() = PlaceOf(fromServer, from);
  *news.mutable_dstpos() = PlaceOf(server, to);
  for (const auto& other : session.practice.sessions()) {
    // This connection hasn't logged in yet, so it has no player to notify.
    if (!other->role) continue;
    other->Send(RELOCATE_CITY_NTF, news);
    // Both tiles are sent with their own server, because the move can cross servers and each
    // tile's content is read from the world after the change.
    for (const auto& [where, tile] : {std::pair{fromServer, from}, std::pair{server, to}}) {
      protocol::TileUpdateInfo update;
      update.set_serverid(where);
      *update.mutable_tile() = TileAt(session.practice.world, where, tile);
      other->Send(TILE_UPDATE_NTF, update);
    }
  }
}

// Whenever this returns false, the request has already been answered, by MayMove or here. Callers
// should just return, without another refusal.
bool MayMoveTo(Session& session, int request, int server, Tile tile) {
  if (!MayMove(session, request)) return false;
  if (server == kTopBattleServer && !EndOfBattles(session)) {
    session.Refuse(request, "Nobody fights there at the moment.");
    return false;
  }
  // The two special servers aren't taken from the list of kingdoms, so they are allowed by name.
  // The tile is examined only if the server exists.
  const bool exists = server == kTopBattleServer || server == kDragonServer || std::ranges::count(World::kServers, server);
  if (exists && IsFree(session.practice.world, session.role->user, server, tile)) return true;
  session.Acknowledge(request, ErrorCode::RELOCATE_CITY_INTERNAL_CITY_POS_ERROR,
                      "Your city can't stand there: the place is taken.");
  return false;
}

void MoveHere(Session& session, const protocol::TilePos& request) {
  const int server = ServerOf(session);
  const Tile to{request.xpos(), request.ypos()};
  // The order of the conditions matters: payment comes last, so a refused move costs nothing.
  if (MayMoveTo(session, RELOCATE_CITY_REQ, server, to) && Pay(session, RELOCATE_CITY_REQ, ItemFor(session, server, to)))
    Move(session, server, to);
}

// Uses the item with which an event lets the player move to another kingdom. Returns false if he has none.
bool UseTicket(Session& session, int event) {
  // For any other event the ticket is 0, and the move goes on as an ordinary one without using up
  // anything.
  const int ticket = event == SOLO_EVENT_IMMIGRATION_A ? 909 : event == SOLO_EVENT_IMMIGRATION_B ? 910 : 0;
  if (!ticket || !session.role->ItemAmount(ticket)) return false;
  GiveItem(session, ticket, -1);
  return true;
}

// Moves the city to another kingdom, or back from the sea. Without a target tile, any free one is taken.
void MoveAbroad(Session& session, const protocol::AwesomeReloacteCity& request) {
  // At sea, the request means going back, so its target is ignored.
  if (IsAtSea(session)) return LeaveSea(session);
  const protocol::ServerTilePos& target = request.targetpos();
  const int server = target.serverid();
  if (server == ServerOf(session)) return session.Refuse(AWESOME_RELOCATE_CITY_REQ, "Your city is already in this kingdom.");
  const bool anywhere = target.pos().xpos() < 0;
  // The search for a free tile starts 30 tiles from the royal city along x. Coordinates given by
  // the player are used unchanged, and MayMoveTo checks them below.
  const Tile to = anywhere ? FreeTileNear(session, server, {kRoyalCity + 30, kRoyalCity})
                           : Tile{target.pos().xpos(), target.pos().ypos()};
  // ItemFor compares the target with the city's current server, so it has to be asked before Move
  // changes that.
  const int item = anywhere ? TELEPORT_ITEM_RANDOM : ItemFor(session, server, to);
  if (!MayMoveTo(session, AWESOME_RELOCATE_CITY_REQ, server, to)) return;
  if (server != kDragonServer && !Pay(session, AWESOME_RELOCATE_CITY_REQ, item)) return;  // moving to the dragons is free
  // The ticket is taken after the checks and the payment, so a refused move leaves it in the bag.
  // It comes on top of the relocation item.
  const int event = UseTicket(session, request.optype()) ? request.optype() : 0;
  // ReturnFromBattle sends cities to the home server, so after this a later stay abroad ends in
  // the new kingdom.
  if (event == SOLO_EVENT_IMMIGRATION_A) session.role->user.set_homeserverid(server);  // this move is permanent
  Move(session, server, to, event);
}

// Checks whether the player may move to another kingdom. The move itself is another request.
void Immigrate(Session& session, const protocol::ServerImmigrationReq& request) {
  if (!MayMoveTo(session, SERVER_IMMIGRATION_REQ, request.serverid(), {request.pos().xpos(), request.pos().ypos()})) return;
  // A limit of 0 lets everyone in. With a limit of 5000, a power of 5000 passes and 5001 is
  // refused.
  const int64_t most = KingdomOf(session, request.serverid()).immigration.curlimitpower();
  if (most && session.role->user.power() > most)
    return session.Refuse(SERVER_IMMIGRATION_REQ,
                          "The king lets in nobody with more power than " + std::to_string(most) + ".");
  session.Acknowledge(SERVER_IMMIGRATION_REQ, ErrorCode::OK);
}

void MoveToLover(Session& session) {
  if (NextMoveToLover(*session.role) > zgame::ServerTime())
    return session.Acknowledge(LOVER_RELOCATE_REQ, ErrorCode::ERROR_UNKOWN_PARAM);
  if (!MayMove(session, LOVER_RELOCATE_REQ)) return;
  const int server = ServerOf(session);
  // The pause must be stored before SendMisc, because AddLoverInfo copies it into that message.
  NextMoveToLover(*session.role) = zgame::ServerTime() + kLoverPause;
  SendMisc(session);
  Move(session, server, FreeTileNear(session, server, kLoverAt));
}

// Returns the reason for a refusal, or an empty text after the move. It tests the armies itself,
// since MayMove would need a request to acknowledge.
std::string UseRandomMove(Session& session, const zgame::DataRow&, int, const std::string&) {
  if (HasArmiesOut(session)) return kArmiesOut;
  MoveAnywhere(session);
  return "";
}

// Called by SendMisc, through the registration below. It sends the time of the next allowed visit,
// not the remaining wait.
void AddLoverInfo(Session& session, protocol::SyncMisc& misc) {
  misc.add_flowertitle(g_flowerTitles[0]);
  misc.set_flowerrelocatetime(NextMoveToLover(*session.role));
}

// Moves the city back for free when the player's stay has ended. Armies that are still out are recalled first.
void ReturnFromBattle(Session& session) {
  const Role& role = *session.role;
  const int server = ServerOf(session), home = role.user.homeserverid();
  // This runs in every frame, but the move home changes the server, so the next frame stops at
  // this test.
  if ((server != kDragonServer && server != kTopBattleServer) || zgame::ServerTime() < EndOfStay(session)) return;
  // While armies are out, the city stays and the loop below recalls them. The move follows in a
  // later frame that finds none left.
  if (!HasArmiesOut(session)) return Move(session, home, FreeTileNear(session, home, role.firstTile));
  for (const auto& [id, march] : session.practice.world.maps.marches)
    if (march.news.simplemarch().userid() == role.user.id()) CallBack(session, march.to(), id);
}
}  // namespace

// Moves at once: it tests neither the armies nor the tile and takes no payment, so the caller has
// to do that.
void MoveCity(Session& session, int server, Tile to) { Move(session, server, to); }

bool MayMove(Session& session, int request) {
  if (!HasArmiesOut(session)) return true;
  session.Acknowledge(request, ErrorCode::RELOCATE_COND_EXIST_MARCH, kArmiesOut);
  return false;
}

// The lover is a fixed ally who stands at the same spot of whichever server the player's city is
// on. MoveToLover looks for a free tile near that spot.
void FindLover(Session& session) {
  protocol::BatchSyncUserShowInfoAck answer;
  answer.set_type(SYNC_LOVER_RELOCATE_TARGET_INFO);
  protocol::UserShowInfo& lover = *answer.add_infoes();
  lover.set_uid(kAlly.id);
  lover.set_name(kAlly.name);
  *lover.mutable_pos() = PlaceOf(ServerOf(session), kLoverAt).pos();
  session.Send(BATCH_SYNC_USER_SHOW_INFO_ACK, answer);
}

// Checks no armies; UseRandomMove does so before calling it. The random point keeps 60 tiles from
// the edges, so on a map of size 1000 it lies between 60 and 940, and the city gets a free tile
// near it.
void MoveAnywhere(Session& session) {
  constexpr int kFar = 60;
  const protocol::UserInfo& user = session.role->user;
  const int size = zgame::CMapManager::GetInstance().GetMapSize();
  const Tile about{zgame::Random(kFar, size - kFar), zgame::Random(kFar, size - kFar)};
  Move(session, user.locationserverid(), FreeTileNear(session, user.locationserverid(), about));
}

ANSWERS(Moves) {
  Misc_On(&AddLoverInfo);
  Item_For(ITEM_OP_MOVE_ANYWHERE, &UseRandomMove);
  answers.atLogin.push_back(&SendEndOfStay);
  answers.everyFrame.push_back(&ReturnFromBattle);
  answers.Add(RELOCATE_CITY_REQ, &MoveHere);
  answers.Add(AWESOME_RELOCATE_CITY_REQ, &MoveAbroad);
  answers.Add(SERVER_IMMIGRATION_REQ, &Immigrate);
  answers.Add(LOVER_RELOCATE_REQ, &MoveToLover);
}

}  // namespace practice
