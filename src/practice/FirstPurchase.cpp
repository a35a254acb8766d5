#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Session.h"
#include "protobuf/shop2.pb.h"

// The gifts for a first purchase, and for a thousand diamonds in all. Those of the first day come with it.
namespace practice {
namespace {
constexpr int kOffered = 1;
constexpr int kFirst[] = {1, 2, 3}, kGreat[] = {11, 12};  // a gift for each day
constexpr int kGreatPurchase = 1000;                      // diamonds

int64_t Today() { return zgame::DeviceTime() / (24 * 3600 * 1000LL); }

// given: how many of its gifts the player has.
void AddPack(protocol::FirstPack& pack, int id, const char* price, std::span<const int> gifts, int given) {
  pack.set_id(id);
  pack.set_iapid("practice." + std::string(price));
  pack.set_disprice("$" + std::string(price));
  pack.set_needvippoint(kGreatPurchase);
  for (const int gift : gifts) {
    protocol::FirstPackTask& entry = *pack.add_firstpacktasklist();
    entry.set_id(gift);
    entry.set_taskstatus(pack.firstpacktasklist_size() <= given ? TASK_STATUS_AWARD : TASK_STATUS_RUNNING);
  }
}

void Offer(Session& session) {
  const Role& role = *session.role;
  const bool hasAll = role.purchaseGifts == std::size(kFirst) && role.greatGifts == std::size(kGreat);
  protocol::FirstNewRewardNtf gifts;
  gifts.set_isshow(hasAll ? FIRST_PAY_BOUNS_HIDE : kOffered);
  AddPack(*gifts.mutable_firstpacklist(), 1, "0.99", kFirst, role.purchaseGifts);
  AddPack(*gifts.mutable_secondpacklist(), 2, "9.99", kGreat, role.greatGifts);
  session.Send(FIRST_PAY_NEW_REWARD_NTF, gifts);
}

// One on the day when they are earned, and one on each day after it.
bool GiveNext(Session& session, std::span<const int> gifts, int64_t since, int& given) {
  if (!since || given >= std::min<int64_t>(Today() - since + 1, std::ssize(gifts))) return false;
  GiveItems(session, GetItemList(GetGameData(DataFileFirstPackTask, gifts[given++]).GetChar("Item")), REASON_COMMON_ITEM);
  return true;
}
void Give(Session& session) {
  Role& role = *session.role;
  const bool first = GiveNext(session, kFirst, role.hasPurchased ? role.purchasedOn : 0, role.purchaseGifts);
  const bool great = GiveNext(session, kGreat, role.greatPurchaseOn, role.greatGifts);
  if (first || great) Offer(session);
}
}  // namespace

void CountPurchase(Session& session, int64_t diamonds) {
  Role& role = *session.role;
  if (!std::exchange(role.hasPurchased, true)) role.purchasedOn = Today();
  role.boughtDiamonds += diamonds;
  if (!role.greatPurchaseOn && role.boughtDiamonds >= kGreatPurchase) role.greatPurchaseOn = Today();
  Give(session);
}

void FirstPurchase_Answers(Answers& answers) {
  answers.atLogin.push_back(&Offer);
  answers.everyFrame.push_back(&Give);
}

}  // namespace practice
