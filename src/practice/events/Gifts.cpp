#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "event/festival/Flower.h"
#include "practice/Map.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// Events in which lords send things to each other.
namespace practice {
namespace {
constexpr int kPoints = 20;                 // of a gift
constexpr int kSweet = 4114, kLamp = 4125;  // the feast's currency

struct Gifts {
  int64_t points = 0;  // in the event of gifts
  int64_t charm = 0;   // of the flowers that the player has sent
  int next = 0;        // of the lords who are proposed to him
};
void Keep(Saved& saved, Gifts& gifts) { KEEP_ALL(saved, gifts, points, charm, next); }
Gifts& GiftsOf(Session& session) { return ThisRound(*session.role).Of<Gifts>("gifts"); }

// Two at a time; whoever asks for others gets the next ones.
void SendPlayers(Session& session, const protocol::SendListReq& request) {
  constexpr int kShown = 2;
  int& next = GiftsOf(session).next;
  if (request.optype()) ++next;
  protocol::SimpleUserList players;
  players.set_eventtype(request.eventtype());
  for (int i = 0; i < kShown; ++i)
    *players.add_list() = UserOf(session.practice.world, kLords[(next + i) % std::size(kLords)].id);
  session.Send(SEND_LIST_ACK, players);
}

// A chest that he fills comes by mail.
void Earn(Session& session, int type, int64_t& points, int64_t earned) {
  if (!RunsNow(session, type)) return;
  const int64_t before = std::exchange(points, points + earned);
  protocol::EventInfo event;
  event.set_type(type);
  DescribePoints(event);
  for (const protocol::EventRewardParamInfo& chest : event.rewards())
    if (before < chest.score() && chest.score() <= points)
      PostGift(session, EventName(type), "You have filled a chest.", chest.items());
}
void Complete(protocol::ProEventDetailInfo& detail, int64_t points) {
  constexpr int kBest = 900, kGood = 300;  // as others have
  detail.set_points(points);
  detail.set_rank(points > kBest ? 1 : points > kGood ? 2 : 3);
}

// ---- Flowers

protocol::ProRankInfo Entry(Session& session, int64_t id, int64_t charm) {
  const protocol::SimpleUserInfo user = UserOf(session.practice.world, id);
  protocol::ProRankInfo entry;
  entry.set_userid(id);
  entry.set_name(user.name());
  entry.set_alliance(user.abbr());
  entry.set_allianceid(user.allianceid());
  entry.set_icon(user.icon());
  entry.set_serverid(user.homeserverid());
  entry.set_power(charm);
  return entry;
}

void SendFlowers(Session& session, const protocol::FlowerInfoReq& request) {
  constexpr int kGivers = 3, kBest = 1200, kGood = 400;
  const int64_t charm = GiftsOf(session).charm, own = session.role->user.id();
  protocol::FlowerInfo flowers;
  flowers.set_type(request.type());
  const bool givers = request.type() == kGivers;
  std::vector<protocol::ProRankInfo> ranks{Entry(session, kLords[givers].id, givers ? kGood : kBest)};
  if (charm) ranks.push_back(Entry(session, own, charm));
  std::ranges::stable_sort(ranks, std::greater(), &protocol::ProRankInfo::power);
  for (protocol::ProRankInfo& entry : ranks) {
    entry.set_rank(flowers.ranklist_size() + 1);
    *flowers.add_ranklist() = entry;
  }
  if (!givers) {
    *flowers.mutable_recvchampion() = Entry(session, kLords[0].id, kBest);
    *flowers.mutable_sendchampion() = flowers.ranklist(0);
    for (const int proposed : {1, 2}) *flowers.add_recomendlist() = Entry(session, kLords[proposed].id, 0);
  }
  session.Send(FLOWER_INFO_ACK, flowers);
}
}  // namespace

void CountGift(Session& session, int item, int count) {
  if (RunsNow(session, SOLO_EVENT_GUERBANG_2020)) GiveItems(session, {{kSweet, 10}, {kLamp, 5}});
  CountDonation(session, SOLO_EVENT_GUERBANG_2020, int64_t{kPoints} * count);
  Earn(session, SOLO_EVENT_SEND, GiftsOf(session).points, int64_t{kPoints} * count);
  if (EventFlower_IsFlower(item))
    Earn(session, SOLO_EVENT_FLOWER, GiftsOf(session).charm,
         GetGameData(DataFileItem, item).GetInt64("INT_OpValue") * count);
}

ANSWERS(Gifts) {
  for (const int type : {SOLO_EVENT_SEND, SOLO_EVENT_FLOWER}) EventOf(type).ways.emplace();
  EventOf(SOLO_EVENT_FLOWER).renewsDaily = true;
  EventOf(SOLO_EVENT_FLOWER).detail = [](Session& session, protocol::ProEventDetailInfo& detail) {
    Complete(detail, GiftsOf(session).charm);
  };
  EventOf(SOLO_EVENT_SEND).detail = [](Session& session, protocol::ProEventDetailInfo& detail) {
    constexpr int kGift = 65;  // a way to get points
    Complete(detail, GiftsOf(session).points);
    protocol::EventParamInfo& way = *detail.mutable_info()->add_params();
    way.set_effectid(kGift);
    way.set_effectparam(kPoints);
  };
  answers.Add(SEND_LIST_REQ, &SendPlayers);
  answers.Add(FLOWER_INFO_REQ, &SendFlowers);
}

}  // namespace practice
