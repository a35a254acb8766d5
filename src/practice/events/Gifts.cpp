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
constexpr int kPoints = 20;  // of a gift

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
  CountDonation(session, SOLO_EVENT_GUERBANG_2020, int64_t{kPoints} * count);
  if (RunsNow(session, SOLO_EVENT_SEND)) GiftsOf(session).points += int64_t{kPoints} * count;
  if (RunsNow(session, SOLO_EVENT_FLOWER) && EventFlower_IsFlower(item))
    GiftsOf(session).charm += GetGameData(DataFileItem, item).GetInt64("INT_OpValue") * count;
}

ANSWERS(Gifts) {
  EventOf(SOLO_EVENT_SEND).ways.emplace();
  EventOf(SOLO_EVENT_SEND).detail = [](Session& session, protocol::ProEventDetailInfo& detail) {
    detail.set_points(GiftsOf(session).points);
  };
  EventOf(SOLO_EVENT_FLOWER).ways.emplace();
  EventOf(SOLO_EVENT_FLOWER).renewsDaily = true;
  EventOf(SOLO_EVENT_FLOWER).detail = [](Session& session, protocol::ProEventDetailInfo& detail) {
    detail.set_points(GiftsOf(session).charm);
  };
  answers.Add(SEND_LIST_REQ, &SendPlayers);
  answers.Add(FLOWER_INFO_REQ, &SendFlowers);
}

}  // namespace practice
