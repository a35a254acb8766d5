/*
 * Adapts the packs of several events before they are offered, and reacts when one is bought. For
 * the packs with chosen contents, one function builds the items for both display and delivery, so
 * the two agree. Purchases also feed the quests that count payments, and a separate part mails
 * gifts as the senate grows.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/Number.h"
#include "host/Clock.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/task3.pb.h"

// Packs of events with rules of their own, and rewards for a newcomer's senate levels.
namespace practice {
namespace {
// ---- Packs whose contents the player chooses. One item is fixed.
constexpr int kOptional = SOLO_EVENT_OPTIONAL_PKG;
constexpr int kCandidates[] = {4001, 4002, 304, 1002, 1003, 4500, 19401, 202};

using Choices = std::map<int, std::vector<int>>;  // the chosen items, by pack
// The choices are kept after the event, because a receipt may arrive later.
Choices& ChoicesOf(Session& session) {
  constexpr char kName[] = "optionalPacks";
  Choices& choices = session.role->records.Of<Choices>(kName);
  // The merge moves only packs that have no entry here yet, so a choice already kept is not
  // overwritten.
  choices.merge(ThisRound(*session.role).Of<Choices>(kName));  // where an earlier version stored them
  return choices;
}

ItemList ContentsOf(Session& session, int pack) {
  ItemList items{{EventItem(pack), 10}};
  // For a pack without a choice, the lookup adds an empty one, and the pack holds just its fixed
  // item.
  for (const int item : ChoicesOf(session)[pack]) items.push_back({item, 5});
  return items;
}

void SendOptionalPacks(Session& session) {
  protocol::OptionalPkgInfo info;
  const protocol::IAPListInfo packs = PacksOf(session, kOptional);
  for (const protocol::IAPPackageInfo& pack : packs.list()) {
    protocol::OptionalPkgList& entry = *info.add_pkglist();
    entry.set_pkgid(pack.id());
    // The entry itself is already counted, so the first pack allows 2 chosen items, the second 3,
    // and so on. ChooseContents has to enforce the same numbers.
    entry.set_maxnum(info.pkglist_size() + 1);
    entry.set_islimit(pack.limit() <= 0);
    *entry.mutable_iappkg() = pack;
    AddItems(*entry.mutable_selected(), ContentsOf(session, pack.id()));
    for (const int item : kCandidates) AddItems(*entry.mutable_itemlist(), {{item, 5}});
  }
  session.Send(IAP_GET_OPTIONAL_PKG_ACK, info);
}

void ChooseContents(Session& session, const protocol::OptionalPkgItem& request) {
  std::vector<int> chosen;
  // The loop skips entry 0, the place of the fixed item, which ContentsOf adds by itself.
  for (int i = 1; i < request.selectdata_size(); ++i) chosen.push_back(request.selectdata(i).id());
  const auto isOffered = [](int item) { return std::ranges::find(kCandidates, item) != std::end(kCandidates); };
  const protocol::IAPListInfo packs = PacksOf(session, kOptional);
  const auto pack = std::ranges::find(packs.list(), request.pkgid(), &protocol::IAPPackageInfo::id);
  // The position in the list gives the limit, index + 2. A smaller choice is accepted too. The
  // test for the end comes first, because a pack that isn't listed has no position.
  if (pack == packs.list().end() || !std::ranges::all_of(chosen, isOffered) ||
      static_cast<int>(chosen.size()) > pack - packs.list().begin() + 2)
    return session.Refuse(IAP_SELECT_OPTIONAL_PKG_REQ, "This can't be in the pack.");
  ChoicesOf(session)[request.pkgid()] = chosen;
  SendOptionalPacks(session);
}

// ---- A chain of packs. Every second one is free.
void MakeChain(protocol::IAPListInfo& packs) {
  *packs.add_list() = packs.list(1);
  // This expects a list that arrived with three packs, so that the copy of the second one is at
  // index 3. The copy needs an id other than its original's.
  packs.mutable_list(3)->set_id(packs.list(2).id() + 1);
  for (int i = 0; i < packs.list_size(); ++i) {
    protocol::IAPPackageInfo& pack = *packs.mutable_list(i);
    pack.set_limit(1);
    pack.set_baglimit(1);
    // Packs 0 and 2 keep their price, 1 and 3 become gifts. Their zero VIP points also make
    // CountPayment ignore them.
    if (i % 2 == 0) continue;
    pack.set_price(0);
    pack.set_diamonds(0);
    pack.set_vipexp(0);
    pack.set_productid("practice.gift." + std::to_string(i));
  }
}

// ---- A series of packs, each with more diamonds than the shop sells for this price. The last pack contains all others, for
// less than their sum.
void MakeSeries(protocol::IAPListInfo& packs) {
  // There is one price more than there are amounts of diamonds, because the last price belongs to
  // the combined pack. The three single prices add up to 34.97, against 22.49 for all.
  constexpr const char* kPrices[] = {"4.99", "9.99", "19.99", "22.49"};
  constexpr int kDiamonds[] = {1050, 2100, 3950};
  for (int i = 0; i < packs.list_size(); ++i) {
    packs.mutable_list(i)->set_diamonds(kDiamonds[i]);
    packs.mutable_list(i)->set_vipexp(kDiamonds[i] / 10);
  }
  // The sum starts from a copy of the first pack and is complete before it joins the list, so it
  // can't include itself. It reaches 7100 diamonds and 105 + 210 + 395 = 710 VIP points.
  protocol::IAPPackageInfo all = packs.list(0);
  all.set_id(packs.list().rbegin()->id() + 1);
  all.set_title("All of them");
  for (int i = 1; i < packs.list_size(); ++i) {
    all.mutable_list()->MergeFrom(packs.list(i).list());
    all.set_diamonds(all.diamonds() + packs.list(i).diamonds());
    all.set_vipexp(all.vipexp() + packs.list(i).vipexp());
  }
  *packs.add_list() = all;
  // This loop runs after the combined pack was added, so that this one gets its own price and
  // product id instead of those copied from the first pack.
  for (int i = 0; i < packs.list_size(); ++i) {
    protocol::IAPPackageInfo& pack = *packs.mutable_list(i);
    pack.set_productid("practice." + std::to_string(packs.type()) + "." + kPrices[i]);
    pack.set_disprice("$" + std::string(kPrices[i]));
    pack.set_price(ToNumber(kPrices[i]));
  }
}

// ---- Events that count payments: their VIP points, or the days with a payment.
constexpr int kPaid[] = {SOLO_EVENT_TOTAL_PAY, SOLO_EVENT_ALL_TOTAL_PAY, SOLO_EVENT_TOTAL_PAY_1, SOLO_EVENT_TOTAL_PAY_2};

void CountPayment(Session& session, const protocol::IAPPackageInfo& pack) {
  if (pack.vipexp() <= 0) return;
  for (const int type : kPaid) CountForQuests(session, type, pack.vipexp());
  int64_t& last = ThisRound(*session.role).Of<int64_t>("payDay");
  const int64_t today = DayOf(zgame::DeviceTime());
  // The exchange stores today and returns the day of the previous payment, so several payments on
  // one day count as one.
  if (std::exchange(last, today) != today) CountForQuests(session, SOLO_EVENT_PAYDAYS, 1);
}

// ---- Rewards for a newcomer's senate levels. They are sent by mail.
constexpr int kSteps = 4;  // a fifth one would need a higher level than a senate can reach
// This number is kept outside the round's records, so a new round doesn't give the same levels
// again.
int& LevelsGiven(const Session& session) { return session.role->records.Of<int>("levelGifts"); }
void RewardLevels(Session& session) {
  constexpr int kLevelsPerStep = 5;
  int& given = LevelsGiven(session);
  protocol::NewUserTaskInfo levels;
  for (int step = 1; step <= kSteps; ++step) {
    const int level = step * kLevelsPerStep;
    const ItemList items{{EventItem(step), step * 2}};
    // Steps are visited in rising order, so a senate that skipped some gets each missing gift
    // once: at level 12 with nothing given, steps 1 and 2 are mailed. The status below is set
    // afterwards and already shows them as awarded.
    if (level <= session.role->SenateLevel() && given < step) {
      PostGift(session, EventName(SOLO_EVENT_LEVEL_UP), "Your senate has reached level " + std::to_string(level) + ".",
               items);
      given = step;
    }
    protocol::NewUserTask& task = *levels.add_tasks();
    task.set_taskid(step);
    task.set_stanelv(level);
    task.set_status(step <= given ? TASK_STATUS_AWARD : TASK_STATUS_RUNNING);
    AddItems(*task.mutable_awards(), items);
  }
  session.Send(NEW_USER_TASK_ACK, levels);
}
}  // namespace

ANSWERS(EventPacks) {
  EventOf(kOptional).packs = [](protocol::IAPListInfo& packs) {
    // The stock contents are removed because ContentsOf supplies the real ones.
    for (protocol::IAPPackageInfo& pack : *packs.mutable_list()) pack.clear_list();
  };
  EventOf(IAP_SPECIAL_EVENT_C).packs = &MakeChain;
  EventOf(IAP_SPECIAL_EVENT_L).packs = &MakeSeries;
  EventOf(SOLO_EVENT_TWO_FOR_ONE_PKG).runsFromStart = true;
  answers.Add(IAP_GET_OPTIONAL_PKG_REQ, &SendOptionalPacks);
  answers.Add(IAP_SELECT_OPTIONAL_PKG_REQ, &ChooseContents);
  answers.atDeed.push_back([](Session& session, const Deed& deed) {
    if (deed.kind == Deed::Build && RunsNow(session, SOLO_EVENT_LEVEL_UP)) RewardLevels(session);
  });
  answers.Add(NEW_USER_TASK_REQ, &RewardLevels);
  // The event is over for a player once the last step has been mailed.
  EventOf(SOLO_EVENT_LEVEL_UP).isHeld = [](const Session& session) { return LevelsGiven(session) < kSteps; };
  answers.atPurchase.push_back(&CountPayment);
  answers.atPurchase.push_back([](Session& session, const protocol::IAPPackageInfo& pack) {
    if (pack.type() == kOptional) GiveItems(session, ContentsOf(session, pack.id()), REASON_COMMON_ITEM);
  });
  // Only choosing is bound to the event. The list of packs can be requested at other times too.
  OnlyDuring(kOptional, answers, {IAP_SELECT_OPTIONAL_PKG_REQ});
}

}  // namespace practice
