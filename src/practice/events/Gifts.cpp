/*
 * Turns each gift that a player sends into event points and, for flowers, into charm for both the
 * sender and the receiver. CountGift is where a gift comes in. It updates the Gifts records of
 * this round through AddPoints, which also mails the chests that the new total fills. SendPlayers
 * and SendFlowers read the same records to answer requests for suggested players and for rankings.
 * The callbacks registered at the end let the event pages show the same totals.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "event/festival/Flower.h"
#include "practice/Mail.h"
#include "practice/Map.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"

// Events in which players send gifts and flowers to each other.
namespace practice {
namespace {
constexpr int kSweet = 4114, kLamp = 4125;  // for the festival's market

struct Gifts {
  int64_t points = 0;                  // in the event for gifts
  int64_t charm = 0;                   // from flowers that the player has sent or received
  int next = 0;                        // the first of the suggested players, as an index of kLords
  std::map<int64_t, int64_t> flowers;  // charm of the flowers that the player has sent, by receiver

  // Looks the receiver up without operator[], so asking about a player who got no flowers returns
  // 0 and adds no entry.
  int64_t CharmOf(int64_t lord) const { return flowers.contains(lord) ? flowers.at(lord) : 0; }
};
void Keep(Saved& saved, Gifts& gifts) { KEEP_ALL(saved, gifts, points, charm, next, flowers); }
constexpr char kGifts[] = "gifts";
Gifts& GiftsOf(Role& role) { return ThisRound(role).Of<Gifts>(kGifts); }
Gifts& GiftsOf(Session& session) { return GiftsOf(*session.role); }

// Suggests two players. A request for others moves on by one.
void SendPlayers(Session& session, const protocol::SendListReq& request) {
  constexpr int kShown = 2;
  int& next = GiftsOf(session).next;
  // Moves on before the players are read, so this same answer shows the new pair. From next = 0
  // the player sees lords 0 and 1, then 1 and 2. The index isn't reset; the modulo below wraps it.
  if (request.optype()) ++next;
  protocol::SimpleUserList players;
  players.set_eventtype(request.eventtype());
  for (int i = 0; i < kShown; ++i) {
    protocol::SimpleUserInfo& player = *players.add_list();
    // This assignment replaces the whole message, so the kingdom must be set after it.
    player = UserOf(session.practice.world, kLords[(next + i) % std::size(kLords)].id);
    player.set_homeserverid(session.role->user.homeserverid());  // computer players exist in every kingdom
  }
  session.Send(SEND_LIST_ACK, players);
}

// Adds points while the event runs, and sends the filled chests by mail.
void AddPoints(Session& session, Role& role, int type, int64_t& points, int64_t earned) {
  // Outside the event the total stays as it is and no chest is sent.
  if (!RunsNow(session, type)) return;
  // points refers to a field of the player's record, so this line already stores the new total.
  // The old one is kept to find the chests in between: going from 40 to 70 sends a chest at 50,
  // and the next call starts at 70, so it isn't sent twice.
  const int64_t before = std::exchange(points, points + earned);
  protocol::EventInfo event;
  event.set_type(type);
  DescribePoints(event);
  for (const protocol::EventRewardParamInfo& chest : event.rewards())
    if (before < chest.score() && chest.score() <= points)
      PostGift(session.practice, role, EventName(type), "You have filled a chest.", chest.items());
}

// ---- Flowers

protocol::ProRankInfo RankEntry(Session& session, int64_t id, int64_t charm) {
  // The charm travels in the power field, which is also what SendFlowers sorts by.
  const protocol::SimpleUserInfo user = UserOf(session.practice.world, id);
  protocol::ProRankInfo entry;
  entry.set_userid(id);
  entry.set_name(user.name());
  entry.set_alliance(user.abbr());
  entry.set_allianceid(user.allianceid());
  entry.set_icon(user.icon());
  entry.set_serverid(session.role->user.homeserverid());
  entry.set_power(charm);
  return entry;
}

// Sends the ranking by charm. For kGivers, ranks the players who have given flowers to the requested player.
void SendFlowers(Session& session, const protocol::FlowerInfoReq& request) {
  constexpr int kGivers = 3, kBest = 1200, kGood = 400;
  const Gifts& gifts = GiftsOf(session);
  // Flowers from this player raise the charm of the first lord: after 300 charm sent to him, he
  // stands at 1500.
  const int64_t best = kBest + gifts.CharmOf(kLords[0].id), own = session.role->user.id();
  protocol::FlowerInfo flowers;
  flowers.set_type(request.type());
  const bool givers = request.type() == kGivers, toBest = request.userid() == kLords[0].id;
  std::vector<protocol::ProRankInfo> ranks;
  if (!givers) ranks.push_back(RankEntry(session, kLords[0].id, best));
  if (givers && toBest) ranks.push_back(RankEntry(session, kLords[1].id, kGood));
  // Among givers, the player counts with what he sent to the requested receiver, otherwise with
  // his whole charm. With 0 he is left out of the ranking.
  if (const int64_t charm = givers ? gifts.CharmOf(request.userid()) : gifts.charm)
    ranks.push_back(RankEntry(session, own, charm));
  // Highest charm first. The sort is stable, so on a tie the computer player, added earlier, stays
  // ahead.
  std::ranges::stable_sort(ranks, std::greater(), &protocol::ProRankInfo::power);
  for (protocol::ProRankInfo& entry : ranks) {
    // The rank comes from the number of entries already in the list, so it must be set before this
    // one is added.
    entry.set_rank(flowers.ranklist_size() + 1);
    *flowers.add_ranklist() = entry;
  }
  // Outside kGivers the first lord is always in the list, so reading entry 0 below is valid. A
  // list of givers can be empty.
  if (!givers) {
    *flowers.mutable_recvchampion() = RankEntry(session, kLords[0].id, best);
    *flowers.mutable_sendchampion() = flowers.ranklist(0);
    for (const int proposed : {1, 2})
      *flowers.add_recomendlist() = RankEntry(session, kLords[proposed].id, gifts.CharmOf(kLords[proposed].id));
  }
  session.Send(FLOWER_INFO_ACK, flowers);
}

}  // namespace

void CountGift(Session& session, int64_t to, int item, int count) {
  // These items are given once per call, whatever the count.
  if (RunsNow(session, SOLO_EVENT_GUERBANG_2020)) GiveItems(session, {{kSweet, 10}, {kLamp, 5}});
  CountDonation(session, SOLO_EVENT_GUERBANG_2020, int64_t{kPointsOfGift} * count);
  AddPoints(session, *session.role, SOLO_EVENT_SEND, GiftsOf(session).points, int64_t{kPointsOfGift} * count);
  if (!EventFlower_IsFlower(item)) return;
  // Charm is the item's value times the count: 3 flowers worth 10 each give 30.
  const int64_t charm = GetGameData(DataFileItem, item).GetInt64("INT_OpValue") * count;
  GiftsOf(session).flowers[to] += charm;
  auto& players = session.practice.world.roles;
  // Uses find, so a receiver without a role in this world doesn't get one created. The receiver's
  // own record and role are passed on, so filled chests go to the receiver.
  if (const auto player = players.find(to); player != players.end())
    AddPoints(session, player->second, SOLO_EVENT_FLOWER, GiftsOf(player->second).charm, charm);
  AddPoints(session, *session.role, SOLO_EVENT_FLOWER, GiftsOf(session).charm, charm);
}

ANSWERS(Gifts) {
  EventOf(SOLO_EVENT_GUERBANG_2020).takes = {kSweet, kLamp};
  EventOf(IAP_SPECIAL_EVENT_4).packs = [](protocol::IAPListInfo& packs) { SellEach(packs, {kSweet, kLamp}); };
  for (const int type : {SOLO_EVENT_SEND, SOLO_EVENT_FLOWER}) EventOf(type).ways.emplace();
  EventOf(SOLO_EVENT_FLOWER).takes = {g_flowerItemIDs.begin(), g_flowerItemIDs.end()};
  EventOf(SOLO_EVENT_FLOWER).renewsDaily = true;
  // The role is const here, so GiftsOf can't be used. The key and the type must match those in
  // GiftsOf to reach the same record.
  EventOf(SOLO_EVENT_FLOWER).points = [](const Role& role) { return ThisRound(role).Of<Gifts>(kGifts).charm; };
  EventOf(SOLO_EVENT_SEND).points = [](const Role& role) { return ThisRound(role).Of<Gifts>(kGifts).points; };
  EventOf(SOLO_EVENT_SEND).describe = [](protocol::EventInfo& event) {
    protocol::EventParamInfo& way = *event.add_params();
    way.set_effectid(kGift);
    // The same constant that CountGift multiplies by, so the page shows what a gift really earns.
    way.set_effectparam(kPointsOfGift);
  };
  answers.Add(SEND_LIST_REQ, &SendPlayers);
  answers.Add(FLOWER_INFO_REQ, &SendFlowers);
}

}  // namespace practice
