/*
 * Keeps the state of all gifts in one Gifts record per role and answers the requests that claim
 * them. BeginDay is the turning point of each day: it runs at login and in every frame, but does
 * its work only when the day differs from the stored one. It adds prizes to the reward center,
 * restarts a finished series of sign-ins and drops old prizes. The handlers compare stored days or
 * times with the device clock, update the record, and send what was given. AddOnlineChest passes
 * on the times of the chest.
 */
#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/MailKind.h"
#include "core/Flags.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Misc.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/account.pb.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/reward.pb.h"

// Gifts for players who log in regularly: the daily sign-in, the sign-in of the newest kingdom, the chest of the cave, and
// the rewards in the reward center. Also the reward for rating the game.
namespace practice {
namespace {
constexpr int kDays = 7;

// The record starts with zeros, and the code reads them as "never": a day of 0 differs from today,
// and a chestDue of 0 means that the chest hasn't been set up.
struct Gifts {
  // Sign-ins in the current series of seven and in total, and the number of claimed rewards for the total.
  int signedDays = 0, allDays = 0, sums = 0;
  // Days as Today returns them, not times: the last sign-in, and the last day that BeginDay has
  // handled.
  int64_t signedOn = 0, toldOn = 0;
  int newDays = 0;  // claimed days in the newest kingdom
  int64_t newSignedOn = 0;
  int chests = 0;
  // Times of the device clock. The chest can be opened from chestDue on.
  int64_t chestStart = 0, chestDue = 0;
  // The id given last. It only grows, so a new prize never gets the id of one that was claimed or
  // dropped.
  int64_t lastPrize = 0;
  protocol::PrizeList prizes;
};
void Keep(Saved& saved, Gifts& gifts) {
  KEEP_ALL(saved, gifts, signedDays, allDays, sums, signedOn, toldOn, newDays, newSignedOn, chests, chestStart, chestDue,
           lastPrize, prizes);
}
Gifts& GiftsOf(Session& session) { return session.role->records.Of<Gifts>("WelcomeGifts"); }
int64_t Today() { return DayOf(zgame::DeviceTime()); }

// ---- The daily sign-in

ItemList GiftOfDay(int day) {
  // The amount grows with the day, from 2 on day 1 to 8 on day 7, and the last day adds one more
  // item.
  ItemList gift{{EventItem(day), day + 1}};
  if (day == kDays) gift.push_back({1001, 1});
  return gift;
}

void AddRewards(google::protobuf::RepeatedPtrField<protocol::ProRewardInfo>& list, const ItemList& items) {
  for (const ItemCount& item : items) {
    protocol::ProRewardInfo& reward = *list.Add();
    reward.set_rewardid(item.id);
    reward.set_rewardcnt(static_cast<int>(item.count));
  }
}

// Returns the total of sign-ins needed for the next reward, given how many were claimed. After the
// table it goes on in steps of 30: 4 claimed need 30 days, 5 need 30 * (5 - 4 + 1) = 60, and 6
// need 90.
int DaysForSum(int sums) {
  constexpr int kNeeded[] = {1, 3, 7, 14, 30};
  const int last = std::size(kNeeded) - 1;
  return sums <= last ? kNeeded[sums] : kNeeded[last] * (sums - last + 1);
}
ItemList GiftOfSum(int sums) { return {{EventItem(sums), 10}, {EventItem(sums + 1), 5}, {1003, 1}}; }
// Several rewards can be open at once: with 7 days and none claimed, the thresholds 1, 3 and 7 are
// all met, and each takes its own request.
bool CanClaimSum(const Gifts& gifts) { return gifts.allDays >= DaysForSum(gifts.sums); }

protocol::SumRewardInfo NextSum(const Gifts& gifts) {
  protocol::SumRewardInfo sum;
  sum.set_totalcnt(gifts.allDays);
  sum.set_nextcnt(DaysForSum(gifts.sums));
  AddRewards(*sum.mutable_reward(), GiftOfSum(gifts.sums));
  return sum;
}

protocol::SignListInfo Calendar(const Gifts& gifts) {
  protocol::SignListInfo calendar;
  calendar.set_signedday(gifts.signedDays);
  calendar.set_cansign(gifts.signedOn != Today());
  calendar.set_cansum(CanClaimSum(gifts));
  for (int number = 1; number <= kDays; ++number) {
    protocol::SignRewardInfo& day = *calendar.add_info();
    day.set_day(number);
    AddRewards(*day.mutable_reward(), GiftOfDay(number));
    // Only days 3 and 6 get past this line. On the others viplv stays 0, which SignIn reads as no
    // doubling.
    if (number % 3) continue;
    day.set_viplv(number);  // from this VIP level on, the gift is twice as large
    day.set_crit(2);
  }
  *calendar.mutable_sumreward() = NextSum(gifts);
  return calendar;
}

void SignIn(Session& session) {
  Gifts& gifts = GiftsOf(session);
  if (gifts.signedOn == Today()) return session.Refuse(SIGN_IN_REQ, "You have already signed in today.");
  gifts.signedOn = Today();
  gifts.signedDays %= kDays;  // the request may arrive before BeginDay has started the next series
  ++gifts.allDays;
  // The doubling is read from the same calendar that the player sees, so both follow one rule.
  const protocol::SignListInfo calendar = Calendar(gifts);
  // The old count is the index of today's entry, and the raised count is its number. With 2 days
  // signed, info(2) is day 3 and GiftOfDay(3) gives 4 items, or 8 from VIP level 3 on.
  const protocol::SignRewardInfo& day = calendar.info(gifts.signedDays++);
  ItemList items = GiftOfDay(gifts.signedDays);
  for (ItemCount& item : items)
    if (day.viplv() && day.viplv() <= session.role->user.vip().curlevel()) item.count *= day.crit();
  GiveItems(session, items);
  protocol::SignListInfo answer;
  // After the seventh sign-in the answer says 0, while the record keeps 7 until BeginDay, so a
  // calendar sent later that day still shows the full series.
  answer.set_signedday(gifts.signedDays % kDays);
  answer.set_cansum(CanClaimSum(gifts));
  session.Send(SIGN_IN_ACK, answer);
}

void ClaimSum(Session& session) {
  Gifts& gifts = GiftsOf(session);
  if (!CanClaimSum(gifts)) return session.Refuse(SIGN_SUM_REWARD_REQ, "Sign in on more days first.");
  // The gift belongs to the old count. The answer is built after the increase and describes the
  // next reward.
  GiveItems(session, GiftOfSum(gifts.sums++));
  session.Send(SIGN_SUM_REWARD_ACK, NextSum(gifts));
}

// ---- The sign-in of the newest kingdom

ItemList GiftOfNewDay(int day) { return {{day == kDays ? 5004 : EventItem(day), day * 2}}; }
// Compares the kingdom where the role was created, so moving the city elsewhere doesn't change the
// result.
bool IsNewcomer(const Session& session) { return session.role->firstServer == *std::rbegin(World::kServers); }
// Returns 0 if a day was already claimed today. Days needn't follow each other, since a missed day
// doesn't set the count back.
int ClaimableDay(const Gifts& gifts) { return gifts.newSignedOn == Today() ? 0 : gifts.newDays + 1; }

void SendNewcomerStatus(Session& session) {
  const Gifts& gifts = GiftsOf(session);
  if (!IsNewcomer(session) || gifts.newDays == kDays) return;
  protocol::NewSignStatus status;
  status.set_point(ClaimableDay(gifts) > 0);
  session.Send(NEW_SIGN_DISPLAY_ACK, status);
}

void SendNewDays(Session& session) {
  enum { kClosed = 1, kClaimable, kClaimed };
  constexpr int kHero = 4, kItsSkill = 101;
  const Gifts& gifts = GiftsOf(session);
  protocol::NewSignInfo days;
  // Shows one entry more than there are days to claim. The extra one holds the hero and skill
  // numbers in place of an item and its amount.
  for (int number = 1; number <= kDays + 1; ++number) {
    protocol::NewSignOneByOne& day = *days.add_signstatuslist();
    day.set_day(number);
    day.set_status(number <= gifts.newDays ? kClaimed : number == ClaimableDay(gifts) ? kClaimable : kClosed);
    AddItems(*day.mutable_itemlist(), number > kDays ? ItemList{{kHero, kItsSkill}} : GiftOfNewDay(number));
  }
  session.Send(NEW_SIGN_INIT_ACK, days);
}

void ClaimNewDay(Session& session, const protocol::SingleInt32& day) {
  Gifts& gifts = GiftsOf(session);
  if (!IsNewcomer(session) || gifts.newDays == kDays || day.id() != ClaimableDay(gifts))
    return session.Refuse(NEW_SIGN_ACTION_REQ, "This day can't be claimed now.");
  // Raised before the gift is made, because GiftOfNewDay expects the number of the day being
  // claimed: the third day gives 3 * 2 = 6 items.
  ++gifts.newDays;
  gifts.newSignedOn = Today();
  GiveItems(session, GiftOfNewDay(gifts.newDays), REASON_COMMON_ITEM);
  protocol::NewSignResp answer;
  answer.set_result(true);
  answer.set_signday(gifts.newDays);
  session.Send(NEW_SIGN_ACTION_ACK, answer);
}

// ---- The chest of the cave

// Returns the time until the next chest is full, in milliseconds. It grows with each opened chest, up to an hour.
int64_t WaitAfter(int chests) {
  // Needs at least one opened chest, since 0 would index before the table. The first chest leads
  // to a wait of 1 minute, or 60,000 ms, and the fifth and all later ones to 60 minutes.
  constexpr int kMinutes[] = {1, 5, 15, 30, 60};
  return kMinutes[std::min<size_t>(chests, std::size(kMinutes)) - 1] * 60'000LL;
}

void OpenChest(Session& session) {
  Gifts& gifts = GiftsOf(session);
  if (zgame::DeviceTime() < gifts.chestDue) return session.Refuse(GET_CHEST_REWARD_REQ, "The chest isn't full yet.");
  protocol::GetChestRewardAckInfo reward;
  // Every third chest is doubled. The count is raised here first, and both the wait and the items
  // below use the new count.
  reward.set_crit(++gifts.chests % 3 ? 0 : 2);
  gifts.chestStart = zgame::DeviceTime();
  gifts.chestDue = gifts.chestStart + WaitAfter(gifts.chests);
  ItemList items{{EventItem(gifts.chests), 2}, {EventItem(gifts.chests + 1), 1}};
  // The message lists the plain amounts together with crit, so it must be filled before the
  // amounts are multiplied. The third chest lists 2 and 1 but gives 4 and 2.
  AddItems(*reward.mutable_items(), items);
  // A crit of 0 means no multiplier, hence the lower limit of 1.
  for (ItemCount& item : items) item.count *= std::max(reward.crit(), 1);
  GiveItems(session, items);
  // AddOnlineChest reads the new start and due times, so they have to be set before this.
  SendMisc(session);
  session.Send(GET_CHEST_REWARD_ACK, reward);
}

// A player who rates the game in the app store is rewarded once, and isn't asked again.
bool& HasRated(Session& session) { return session.role->records.Of<bool>("hasRated"); }
void SendHasRated(Session& session) {
  if (!HasRated(session)) return;
  protocol::UserMisc flags;
  flags.set_misc(Util_AddFlag(0, USER_MISC_BIT_RECOMMEND));
  session.Send(SYNC_USER_MISC, flags);
}
void ThankForRating(Session& session) {
  // The flag is set before the gift, and a repeated request ends here without an answer.
  if (std::exchange(HasRated(session), true)) return;
  GiveItems(session, GetItemList(GetConstText("Rating_Reward")), REASON_COMMON_ITEM);
  SendHasRated(session);
}

// ---- The reward center

protocol::PrizeInfo& AddPrize(Gifts& gifts, int kind, const ItemList& items) {
  // Returns the stored prize rather than a copy, so that callers can add texts, resources or a
  // channel to it.
  protocol::PrizeInfo& prize = *gifts.prizes.add_list();
  prize.set_id(++gifts.lastPrize);
  prize.set_type(kind);
  prize.set_createtime(zgame::DeviceTime());
  AddItems(*prize.mutable_info()->mutable_item(), items);
  return prize;
}

// Adds one reward with its own text, one of resources only, and, for members of an alliance, one that looks like a card.
void AddWelcomePrizes(const Session& session, Gifts& gifts) {
  protocol::SimplePrize& welcome = *AddPrize(gifts, PRIZE_CENTER_CUSTOM_PRIZE, {{201, 3}, {301, 5}}).mutable_info();
  welcome.set_content("LC_OTHER_PrizeCenter_Welcome");
  welcome.add_newparam(std::to_string(session.role->user.homeserverid()));
  protocol::SimplePrize& mine = *AddPrize(gifts, PRIZE_CENTER_DIAMOND_MINE_GIFT, {}).mutable_info();
  for (const auto& [resource, amount] : {std::pair{RES_FOOD, 5000}, {RES_WOOD, 5000}, {RES_DIAMOND, 20}}) {
    protocol::SimpleRes& entry = *mine.add_reslist();
    entry.set_type(resource);
    entry.set_amount(amount);
  }
  if (!session.role->user.has_alliance()) return;
  constexpr int kCard = 10041001;
  AddPrize(gifts, PRIZE_CENTER_ALLIANCE_LEVEL_UP, {{4028, 20}, {4185, 3}, {301, 1}, {302, 1}, {1001, 1}, {1003, 1}})
      .mutable_info()
      ->set_channel(kCard);
}

void DropOldPrizes(Gifts& gifts) {
  auto& prizes = *gifts.prizes.mutable_list();
  // A prize goes as soon as it is exactly 30 days old.
  const auto isOld = [](const protocol::PrizeInfo& prize) { return prize.createtime() + 30 * kDay <= zgame::DeviceTime(); };
  prizes.erase(std::remove_if(prizes.begin(), prizes.end(), isOld), prizes.end());
}

void ClaimPrize(Session& session, const protocol::SingleInt64& wanted) {
  Gifts& gifts = GiftsOf(session);
  auto& prizes = *gifts.prizes.mutable_list();
  const auto found = std::ranges::find(prizes, wanted.id(), &protocol::PrizeInfo::id);
  if (found == prizes.end()) return session.Refuse(GET_PRIZE_REQ, "This reward has already been claimed.");
  // Copied because erasing removes the element that the iterator points to, while its contents are
  // still needed below.
  const protocol::PrizeInfo prize = *found;
  prizes.erase(found);
  GiveItems(session, prize.info().item());
  for (const protocol::SimpleRes& resource : prize.info().reslist())
    GiveResource(session, resource.type(), resource.amount());
  session.Send(GET_PRIZE_ACK, wanted);
}

// ---- The start of a new day

bool BeginDay(Session& session) {
  Gifts& gifts = GiftsOf(session);
  // Storing today at once makes further calls on the same day return false. This matters because
  // CheckNewDay calls it in every frame.
  const int64_t before = std::exchange(gifts.toldOn, Today());
  if (before == Today()) return false;
  // The flag tells about the time before this day and is cleared for the new one, even when the
  // role gets the welcome prizes instead.
  const bool hasEarned = std::exchange(HasEarnedPoints(*session.role), false);
  if (!before) AddWelcomePrizes(session, gifts);
  else if (hasEarned)
    AddPrize(gifts, PRIZE_CENTER_DAILY_EVENT_POINTS_PRIZE, {{EventItem(gifts.allDays), 3}, {kLuckyTicket, 1}});
  // The series restarts with the new day and not right at the seventh sign-in.
  if (gifts.signedDays == kDays) gifts.signedDays = 0;
  DropOldPrizes(gifts);
  return true;
}
void SendGifts(Session& session) {
  session.Send(SIGN_LIST_INFO_NTF, Calendar(GiftsOf(session)));
  session.Send(GET_PRIZE_LIST_ACK, GiftsOf(session).prizes);
  SendNewcomerStatus(session);
}
void CheckNewDay(Session& session) {
  if (BeginDay(session)) SendGifts(session);
}
void SendAtLogin(Session& session) {
  // The result is ignored, because a login needs the lists even if the day has already begun.
  BeginDay(session);
  SendGifts(session);
}

void AddOnlineChest(Session& session, protocol::SyncMisc& misc) {
  Gifts& gifts = GiftsOf(session);
  if (!gifts.chestDue) gifts.chestStart = gifts.chestDue = zgame::DeviceTime();  // the first chest is full at once
  misc.set_nextonlinecheststart(gifts.chestStart);
  misc.set_nextonlinechesttime(gifts.chestDue);
}
}  // namespace

ANSWERS(WelcomeGifts) {
  Misc_On(&AddOnlineChest);
  answers.atLogin.push_back(&SendAtLogin);
  answers.atLogin.push_back(&SendHasRated);
  answers.everyFrame.push_back(&CheckNewDay);
  answers.Add(SIGN_IN_REQ, &SignIn);
  answers.Add(SIGN_SUM_REWARD_REQ, &ClaimSum);
  answers.Add(NEW_SIGN_REQ, &SendNewDays);
  answers.Add(NEW_SIGN_ACTION_REQ, &ClaimNewDay);
  answers.Add(GET_CHEST_REWARD_REQ, &OpenChest);
  answers.Add(GET_PRIZE_REQ, &ClaimPrize);
  answers.Add(RECOMMEND_PRIZE_REQ, &ThankForRating);
}

}  // namespace practice
