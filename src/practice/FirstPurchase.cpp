#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Heroes.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Titans.h"
#include "protobuf/shop2.pb.h"

// The gifts for a first purchase, and for a thousand diamonds in all. Those of the first day come with it.
namespace practice {
namespace {
struct Purchases {
  bool hasPurchased = false;
  int64_t purchasedOn = 0;      // the day, from which the gifts for it count
  int purchaseGifts = 0;        // that he has
  int64_t boughtDiamonds = 0;   // in all
  int64_t greatPurchaseOn = 0;  // the same for those who have bought many; 0: not yet
  int greatGifts = 0;
};
void Keep(Saved& saved, Purchases& purchases) {
  KEEP_ALL(saved, purchases, hasPurchased, purchasedOn, purchaseGifts, boughtDiamonds, greatPurchaseOn, greatGifts);
}
Purchases& PurchasesOf(Session& session) { return session.role->records.Of<Purchases>("FirstPurchase"); }

constexpr int kOffered = 1, kFirstPack = 1, kGreatPack = 2;
constexpr int kFirst[] = {1, 2, 3}, kGreat[] = {11, 12};  // a gift for each day
constexpr int kGreatPurchase = 1000;                      // diamonds
constexpr int kQuality = 3;                               // of their heroes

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
  const Purchases& own = PurchasesOf(session);
  const bool hasAll = own.purchaseGifts == std::size(kFirst) && own.greatGifts == std::size(kGreat);
  protocol::FirstNewRewardNtf gifts;
  gifts.set_isshow(hasAll ? FIRST_PAY_BOUNS_HIDE : kOffered);
  AddPack(*gifts.mutable_firstpacklist(), kFirstPack, "0.99", kFirst, own.purchaseGifts);
  AddPack(*gifts.mutable_secondpacklist(), kGreatPack, "9.99", kGreat, own.greatGifts);
  session.Send(FIRST_PAY_NEW_REWARD_NTF, gifts);
}

// One on the day when they are earned, with the pack's hero, and one on each day after it.
bool GiveNext(Session& session, int pack, std::span<const int> gifts, int64_t since, int& given) {
  if (!since || given >= std::min<int64_t>(Today() - since + 1, std::ssize(gifts))) return false;
  if (!given) {
    const int hero = GetGameData(DataFileFirstPack, pack).GetInt("HeroID");
    const std::string name = GetGameTextChar(GetGameData(DataFileHeroBase, hero).GetChar("Name"));
    const bool isOwned = GiveHero(session, hero, kQuality).has_convertpiece();
    // The title is the hero's name because unread letters with the same title are merged.
    PostGift(session, name,
             isOwned ? "Fragments of " + name + " come with your purchase, because this hero is already yours."
                     : name + " comes with your purchase.",
             {});
  }
  GiveItems(session, GetItemList(GetGameData(DataFileFirstPackTask, gifts[given++]).GetChar("Item")), REASON_COMMON_ITEM);
  return true;
}
void Give(Session& session) {
  Purchases& own = PurchasesOf(session);
  const bool first = GiveNext(session, kFirstPack, kFirst, own.hasPurchased ? own.purchasedOn : 0, own.purchaseGifts);
  const bool great = GiveNext(session, kGreatPack, kGreat, own.greatPurchaseOn, own.greatGifts);
  if (first || great) Offer(session);
}

// The titan whose page says that he comes with it.
void WakePromised(Session& session) {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTitanBase); ++i) {
    const zgame::DataRow titan = GetDataManager().GetGameDataByIndex(DataFileTitanBase, i);
    if (titan.GetInt("1stChargeGet")) WakeTitan(session, titan.GetInt("ID"));
  }
}

void Count(Session& session, const protocol::IAPPackageInfo& pack) {
  Purchases& own = PurchasesOf(session);
  if (!std::exchange(own.hasPurchased, true)) {
    own.purchasedOn = Today();
    WakePromised(session);
  }
  own.boughtDiamonds += pack.diamonds();
  if (!own.greatPurchaseOn && own.boughtDiamonds >= kGreatPurchase) own.greatPurchaseOn = Today();
  Give(session);
}
}  // namespace

ANSWERS(FirstPurchase) {
  answers.atPurchase.push_back(&Count);
  answers.atLogin.push_back(&Offer);
  answers.everyFrame.push_back(&Give);
}

}  // namespace practice
