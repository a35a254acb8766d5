/*
 * Keeps each player's points and claimed rewards for several festivals, by type of event, in the
 * records of the round. Deeds arrive through Count, which passes their points to every festival,
 * and CountDonation drops those for festivals that aren't running. Describe turns the stored state
 * into the message for the client, and the claiming code checks rewards against that same message,
 * so what is shown and what can be claimed agree. Rewards are taken one by one on request, or all
 * together by TakeDonationAwards.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// Festivals for which all players of a kingdom collect points together. An action gives points to the player and to the
// kingdom.
namespace practice {
namespace {
// At the feast, the members of the alliance collect together instead.
constexpr int kFeast = SOLO_EVENT_ALLIANCE_FEAST,
              kFestivals[] = {SOLO_EVENT_DONATE, SOLO_EVENT_GUERBANG_2020, SOLO_EVENT_CHRISTMAS_SEVEN_DAY, kFeast};
// Points for one unit of a deed; Count multiplies them by the deed's amount, so defeating 3
// monsters gives 150. Kinds of deeds that aren't listed give nothing.
const std::map<int, int> kPoints{{Deed::Build, 100}, {Deed::Research, 100}, {Deed::Train, 1}, {Deed::DefeatMonster, 50}};
constexpr int kSteps = 6, kOwnStep = 300, kCommonStep = 20'000, kCrystal = 7585;

struct Donation {
  int64_t points = 0;
  std::set<int> claimed;
};
void Keep(Saved& saved, Donation& donation) { KEEP_ALL(saved, donation, points, claimed); }
using Donations = std::map<int, Donation>;  // by type of event
// Creates an empty donation when the type has no entry yet, so callers never have to check for
// one.
Donation& DonationTo(Session& session, int type) { return ThisRound(*session.role).Of<Donations>("donations")[type]; }

// Returns the player's points in the ranking of the seven winter nights.
int64_t PointsInSevenDays(const Role& role) {
  // The role is const here, so the entry is looked up without creating it. A player who hasn't
  // donated has 0 points.
  const Donations& all = ThisRound(role).Of<Donations>("donations");
  const auto donation = all.find(SOLO_EVENT_CHRISTMAS_SEVEN_DAY);
  return donation == all.end() ? 0 : donation->second.points;
}

protocol::EventDonateInfo Describe(Session& session, int type) {
  constexpr int kOthers = 45'000;
  const Donation& donation = DonationTo(session, type);
  protocol::EventDonateInfo info;
  info.set_eventtype(type);
  info.set_userid(session.role->user.id());
  info.set_minepoint(donation.points);
  info.set_totalpoint(kOthers + donation.points);
  // Levels start at 1 and each takes 300 points: 750 points show level 3 with 150 of 300. The
  // level isn't capped at the number of rewards.
  info.set_curlv(static_cast<int>(donation.points / kOwnStep) + 1);
  info.set_curlvpoint(donation.points % kOwnStep);
  info.set_lvpoint(kOwnStep);
  info.mutable_item()->set_id(kCrystal);
  info.mutable_item()->set_amount(1);
  for (int level = 1; level <= kSteps; ++level) {
    protocol::AMChest& step = *info.add_list();
    step.set_level(level);
    step.set_userlimit(level * kOwnStep);
    // The common total is a fixed 45,000 plus the player's points. The first two levels need
    // 20,000 and 40,000, so only the player's own limit matters there. Level 3 needs 60,000, which
    // takes 15,000 own points although its own limit is 900.
    step.set_totallimit(level * kCommonStep);
    step.set_status(donation.claimed.contains(level) ? AWARD_RECEIVED : AWARD_UNRECEIVE);
    // A higher level adds both more kinds and more of each: level 3 gets the event items 0 to 2
    // with a count of 3.
    for (int item = 0; item < level; ++item) AddItems(*step.mutable_items(), {{EventItem(item), level}});
  }
  // A copy, so that the gift is added for one festival only.
  std::map<int, int> ways = kPoints;
  if (type == SOLO_EVENT_GUERBANG_2020) ways[kGift] = kPointsOfGift;
  for (const auto& [deed, points] : ways) {
    protocol::EventDonateParam& way = *info.add_params();
    way.set_id(deed);
    way.set_text("LC_EVENT_EVENT_func_" + std::to_string(deed));
    way.set_pic("icon_event_1.png");
    way.set_point(points);
  }
  return info;
}

void SendFestival(Session& session, const protocol::DonateInfoReq& request) {
  session.Send(DONATE_EVENT_INFO_ACK, Describe(session, request.eventtype()));
}

void SendFeast(Session& session, const protocol::DonateInfoReq&) {
  session.Send(AF_EVENT_INFO_ACK, Describe(session, kFeast));
}

bool IsReached(const protocol::EventDonateInfo& info, const protocol::AMChest& step) {
  // The status rules out claimed rewards, and both limits must be met.
  return step.status() == AWARD_UNRECEIVE && info.minepoint() >= step.userlimit() && info.totalpoint() >= step.totallimit();
}

// Marks a reward as claimed and returns its items. If the player can't claim it, refuses the request and returns nothing.
ItemList TakeAward(Session& session, int command, int type, int level) {
  const protocol::EventDonateInfo info = Describe(session, type);
  const auto step = std::ranges::find(info.list(), level, &protocol::AMChest::level);
  // An unknown level from the client isn't found in the list and is refused like a reward that
  // isn't reached.
  if (step == info.list().end() || !IsReached(info, *step)) {
    session.Refuse(command, "You haven't reached this reward yet.");
    return {};
  }
  // The step belongs to the local message, not to the stored donation, so it stays valid after
  // this change.
  DonationTo(session, type).claimed.insert(level);
  return step->items();
}
// The request for the seven winter nights has no event type.
void Claim(Session& session, const protocol::EventDonateReward& request) {
  const int type = request.eventtype() ? request.eventtype() : SOLO_EVENT_CHRISTMAS_SEVEN_DAY;
  const ItemList won = TakeAward(session, DONATE_EVENT_REWARD_REQ, type, request.rewardid());
  // An empty list means that TakeAward has already sent the refusal, so no second answer may
  // follow.
  if (won.empty()) return;
  GiveItems(session, won);
  session.Send(DONATE_EVENT_REWARD_ACK, request);
}
void ClaimAtFeast(Session& session, const protocol::EventDonateReward& request) {
  const ItemList won = TakeAward(session, AF_EVENT_REWARD_REQ, kFeast, request.rewardid());
  if (won.empty()) return;
  // Unlike the other festivals, the feast delivers its reward by mail.
  PostGift(session, EventName(kFeast), "Thank you for what you have done for your alliance.", won);
  session.Send(AF_EVENT_REWARD_ACK, request);
}

void SendRanks(Session& session) {
  protocol::EventDonateRank ranks;
  *ranks.mutable_ranklist() = RanksIn(session, SOLO_EVENT_CHRISTMAS_SEVEN_DAY);
  session.Send(DONATE_EVENT_RANK_ACK, ranks);
}

void Count(Session& session, const Deed& deed) {
  const auto points = kPoints.find(deed.kind);
  if (points == kPoints.end()) return;
  for (const int type : kFestivals) CountDonation(session, type, points->second * deed.amount);
}
}  // namespace

// The new state of the feast isn't sent, because the client requests it when the player opens the page.
void AddDonation(Session& session, int type, int64_t points) {
  // Keeps types that aren't festivals from creating entries. Whether the festival is running isn't
  // checked here; callers who need that use CountDonation.
  if (!std::ranges::count(kFestivals, type)) return;
  DonationTo(session, type).points += points;
  if (type != kFeast) session.Send(DONATE_EVENT_ACK, Describe(session, type));
}
void CountDonation(Session& session, int type, int64_t points) {
  if (RunsNow(session, type)) AddDonation(session, type, points);
}

ItemList TakeDonationAwards(Session& session, int type) {
  ItemList items;
  if (!std::ranges::count(kFestivals, type)) return items;
  // This copy of the state is taken once. Claiming a step doesn't change the points, so the later
  // steps can still be judged by it.
  const protocol::EventDonateInfo info = Describe(session, type);
  for (const protocol::AMChest& step : info.list()) {
    if (!IsReached(info, step)) continue;
    // The rewards are only marked here. The caller has to deliver the returned items.
    DonationTo(session, type).claimed.insert(step.level());
    std::ranges::copy(ItemList(step.items()), std::back_inserter(items));
  }
  return items;
}

ANSWERS(EventDonations) {
  EventOf(SOLO_EVENT_DONATE).needs = {SOLO_EVENT_PKG_SHOW_1};
  // IsOfUse counts the crystal as useful only while an event that takes it is running.
  EventOf(SOLO_EVENT_DONATE).takes = {kCrystal};
  EventOf(SOLO_EVENT_CHRISTMAS_SEVEN_DAY).points = &PointsInSevenDays;
  EventOf(SOLO_EVENT_DONATE).renewsDaily = true;
  answers.atDeed.push_back(&Count);
  answers.Add(DONATE_EVENT_INFO_REQ, &SendFestival);
  answers.Add(DONATE_EVENT_REWARD_REQ, &Claim);
  answers.Add(AF_EVENT_INFO_REQ, &SendFeast);
  answers.Add(AF_EVENT_REWARD_REQ, &ClaimAtFeast);
  answers.Add(DONATE_EVENT_RANK_REQ, &SendRanks);
}

}  // namespace practice
