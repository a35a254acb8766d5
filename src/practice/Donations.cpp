// The players' donations to the royal city, and the rankings of players and alliances. A player can donate a limited number
// of times per day.
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Royal.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "host/Clock.h"
#include "practice/Kingdom.h"
#include "practice/Purse.h"
#include "practice/Session.h"

namespace practice {
namespace {
// The kinds are numbered from 1 to 3. Each can be used five times a day, and a constant of the
// game data limits their sum as well.
constexpr int kKinds = 3, kTimesOfEach = 5;
constexpr int64_t kDay = 86'400'000;

// Finds the player's record and resets it when the day has changed, so reading a donor by another
// way could give yesterday's counts. The points of the week survive within the same block of seven
// days: from day 15 to 20 both give 2 and they are kept, from day 20 to 21 the result goes from 2
// to 3 and they restart at 0.
Donor& DonorOf(const Session& session, Kingdom& kingdom) {
  constexpr int kWeek = 7;
  Donor& donor = kingdom.donors[session.role->user.id()];
  const int64_t day = zgame::ServerTime() / kDay;
  if (donor.day == day) return donor;
  return donor = {.day = day, .week = donor.day / kWeek == day / kWeek ? donor.week : 0};
}

// A kind without an entry hasn't been used today, so all five times are left.
int TimesLeft(const Donor& donor, int kind) {
  const auto times = donor.times.find(kind);
  return kTimesOfEach - (times == donor.times.end() ? 0 : times->second);
}
// Counts back from what is left: 3, 5 and 4 times left mean 2 + 0 + 1 = 3 donations.
int DonationsToday(const Donor& donor) {
  int times = 0;
  for (int kind = 1; kind <= kKinds; ++kind) times += kTimesOfEach - TimesLeft(donor, kind);
  return times;
}

void SendDonations(Session& session) {
  // A copy, because AddDonations appends this player's counts; in the stored city they would pile
  // up with every call.
  protocol::MonumentDetailInfo city = HomeKingdom(session).city;
  AddDonations(session, HomeKingdom(session), city);
  protocol::MonumentDonatAck answer;
  answer.set_mydonatetimes(city.mydonatetimes());
  answer.set_donatepoint(city.donatepoint());
  *answer.mutable_mydonatetimesbymode() = city.mydonatetimesbymode();
  session.Send(MONUMENT_DONATE_ACK, answer);
}

// A constant describes each kind of donation: the points that it gives, the price, then the items for the player.
void Donate(Session& session, const protocol::SingleInt32& kind) {
  Role& role = *session.role;
  Donor& donor = DonorOf(session, HomeKingdom(session));
  protocol::MonumentDetailInfo& city = HomeKingdom(session).city;
  const std::vector<ItemCount> mode = GetItemList(GetConstText("MonumentDonateMode_" + std::to_string(kind.id())));
  // Without points and a price there is no such donation. The game just gets the current state
  // back.
  if (mode.size() < 2) return SendDonations(session);
  const ItemCount price = mode[1];
  const int most = ToInt(GetConstText("MonumentMaxDonateTimes"));
  // Both limits apply: the five times of this kind, and the total over all kinds.
  if (TimesLeft(donor, kind.id()) <= 0 || DonationsToday(donor) >= most)
    return session.Refuse(MONUMENT_DONATE_REQ, "You can donate again tomorrow.");
  if (role.Amount(price.id) < price.count)
    return session.Refuse(MONUMENT_DONATE_REQ, "You have too little for this donation.");
  GiveResource(session, price.id, -price.count);
  ++donor.times[kind.id()];
  // Only the count of the first entry matters here: it is the points, for the day and the week
  // alike.
  donor.today += mode[0].count;
  donor.week += mode[0].count;
  // Only the city's points are capped. With a maximum of 1000, a donation of 20 takes the city
  // from 990 to 1000, while the player is still credited with all 20.
  city.set_donatepoint(std::min<int64_t>(city.donatepoint() + mode[0].count, GetConstInt("MonumentMaxDonatePoint")));
  // The size was checked above, so skipping two entries is valid; what remains may be empty.
  GiveItems(session, std::vector<ItemCount>(mode.begin() + 2, mode.end()), REASON_MONUMENT_DONATE);
  SendDonations(session);
}

// ---- Ranks. Computer players donate the same amount every day.

struct Rank {
  int64_t score;
  protocol::SimpleUserInfo user;
};

// Lists the player first and then the computer players, unsorted. Their scores are computed rather
// than stored: a power of 8000 gives 200 points a day, and so 600 in the weekly ranking on the
// third day.
std::vector<Rank> Ranks(Session& session, bool weekly) {
  constexpr int64_t kPowerPerPoint = 40;  // a computer player donates one point per day for this much power
  // Runs from 1 to 7 and uses the same blocks of seven days as DonorOf, so all weekly scores
  // restart together.
  const int64_t daysOfWeek = zgame::ServerTime() / kDay % 7 + 1;
  const Donor& donor = DonorOf(session, HomeKingdom(session));
  std::vector<Rank> ranks = {{weekly ? donor.week : donor.today, UserOf(session.practice.world, session.role->user.id())}};
  for (const Lord& lord : kLords)
    ranks.push_back({lord.power / kPowerPerPoint * (weekly ? daysOfWeek : 1), UserOf(session.practice.world, lord.id)});
  return ranks;
}

// Expects the ranks sorted, highest first, since it copies their order. It keeps only members of
// this alliance who have donated, and a position in the shortened list is the rank, from 1. A
// player without points gets no rank.
void AddPlayers(protocol::AsMemMDonateList& list, const std::vector<Rank>& ranks, int64_t player, int alliance) {
  for (const auto& [score, user] : ranks) {
    if (user.allianceid() != alliance || !score) continue;
    protocol::UserMDonate& entry = *list.add_list();
    entry.set_userid(user.userid());
    entry.set_name(user.name());
    entry.set_icon(user.icon());
    entry.set_score(score);
    if (user.userid() == player) list.set_myrank(list.list_size());
  }
}

void AddAlliances(protocol::AsMDonateList& list, const std::vector<Rank>& ranks, int own) {
  std::map<int, std::pair<int64_t, int>> sums;  // by alliance: score and number of members
  // Members without any points count here too, unlike in AddPlayers.
  for (const auto& [score, user] : ranks) sums[user.allianceid()].first += score, ++sums[user.allianceid()].second;
  std::vector<std::pair<int64_t, int>> order;
  // The scores are negated so that an ascending sort puts the highest first: 300 and 500 become
  // -500, -300. Equal scores are ordered by the lower alliance ID. The sign is turned back when
  // the entry is filled.
  for (const auto& [alliance, sum] : sums) order.emplace_back(-sum.first, alliance);
  std::ranges::sort(order);
  for (const auto& [score, alliance] : order) {
    protocol::AsMDonate& entry = *list.add_list();
    entry.set_allianceid(alliance);
    entry.set_abbr(AllianceOf(alliance).abbr());
    entry.set_name(AllianceOf(alliance).name());
    entry.set_memcnt(sums[alliance].second);
    entry.set_score(-score);
    for (const Lord& lord : kLords)
      if (lord.alliance == alliance) entry.set_god(lord.god);
    if (alliance == own) list.set_myrank(list.list_size());
  }
}

void SendRanks(Session& session, const protocol::MonumentDonateListReq& request) {
  const int type = request.type(), alliance = session.role->user.alliance().allianceid();
  // Two of the types ask for weekly scores, the others for today's. Both lists are filled in
  // either case.
  std::vector<Rank> ranks = Ranks(session, type == MONUMENT_DONATE_MEMBER_WEEKLY || type == MONUMENT_DONATE_ALLIANCE_WEEKLY);
  // The stable sort keeps the player, who comes first in Ranks, ahead of others with the same
  // score.
  std::ranges::stable_sort(ranks, std::greater(), &Rank::score);
  protocol::MonumentDonateList answer;
  answer.set_type(type);
  AddPlayers(*answer.mutable_memlist(), ranks, session.role->user.id(), alliance);
  AddAlliances(*answer.mutable_alliancelist(), ranks, alliance);
  session.Send(MONUMENT_DONATE_RANK_ACK, answer);
}
}  // namespace

// Sets the total but appends the times left per kind, in the order 1 to 3, so the given city must
// not hold such entries yet.
void AddDonations(Session& session, Kingdom& kingdom, protocol::MonumentDetailInfo& city) {
  const Donor& donor = DonorOf(session, kingdom);
  city.set_mydonatetimes(DonationsToday(donor));
  for (int kind = 1; kind <= kKinds; ++kind) city.add_mydonatetimesbymode(TimesLeft(donor, kind));
}

ANSWERS(Donations) {
  answers.Add(MONUMENT_DONATE_REQ, &Donate);
  answers.Add(MONUMENT_DONATE_RANK_REQ, &SendRanks);
}

}  // namespace practice
