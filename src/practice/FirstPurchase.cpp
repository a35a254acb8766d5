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

// Gifts for the first purchase, and for a thousand bought diamonds: one per day, the first one at once.
namespace practice {
namespace {
struct Purchases {
  bool hasPurchased = false;
  int64_t purchasedOn = 0;      // day of the first purchase
  int purchaseGifts = 0;        // number of gifts that the player has received for it
  int64_t boughtDiamonds = 0;   // in all purchases
  int64_t greatPurchaseOn = 0;  // day when boughtDiamonds reached kGreatPurchase; 0: not yet
  int greatGifts = 0;
};
void Keep(Saved& saved, Purchases& purchases) {
  KEEP_ALL(saved, purchases, hasPurchased, purchasedOn, purchaseGifts, boughtDiamonds, greatPurchaseOn, greatGifts);
}
Purchases& PurchasesOf(Session& session) { return session.role->records.Of<Purchases>("FirstPurchase"); }

constexpr int kOffered = 1, kFirstPack = 1, kGreatPack = 2;
constexpr int kFirstGifts[] = {1, 2, 3}, kGreatGifts[] = {11, 12};  // one per day
constexpr int kGreatPurchase = 1000;                                // diamonds
constexpr int kHeroQuality = 3;                                     // of the heroes that come with the gifts

int64_t Today() { return zgame::DeviceTime() / (24 * 3600 * 1000LL); }

// `given` is the number of gifts that the player has received.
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

void SendGifts(Session& session) {
  const Purchases& own = PurchasesOf(session);
  const bool hasAll = own.purchaseGifts == std::size(kFirstGifts) && own.greatGifts == std::size(kGreatGifts);
  protocol::FirstNewRewardNtf gifts;
  gifts.set_isshow(hasAll ? FIRST_PAY_BOUNS_HIDE : kOffered);
  AddPack(*gifts.mutable_firstpacklist(), kFirstPack, "0.99", kFirstGifts, own.purchaseGifts);
  AddPack(*gifts.mutable_secondpacklist(), kGreatPack, "9.99", kGreatGifts, own.greatGifts);
  session.Send(FIRST_PAY_NEW_REWARD_NTF, gifts);
}

// Gives the next gift, one per day from the day `since` on. The first one comes with the pack's hero. Returns false if no
// gift is due.
bool GiveNextGift(Session& session, int pack, std::span<const int> gifts, int64_t since, int& given) {
  if (!since || given >= std::min<int64_t>(Today() - since + 1, std::ssize(gifts))) return false;
  if (!given) {
    const int hero = GetGameData(DataFileFirstPack, pack).GetInt("HeroID");
    const std::string name = GetGameTextChar(GetGameData(DataFileHeroBase, hero).GetChar("Name"));
    const bool isOwned = GiveHero(session, hero, kHeroQuality).has_convertpiece();
    // The title is the hero's name because unread gift mails with the same title are merged.
    PostGift(session, name,
             isOwned ? "Fragments of " + name + " come with your purchase, because this hero is already yours."
                     : name + " comes with your purchase.",
             {});
  }
  GiveItems(session, GetItemList(GetGameData(DataFileFirstPackTask, gifts[given++]).GetChar("Item")), REASON_COMMON_ITEM);
  return true;
}
void GiveDueGifts(Session& session) {
  Purchases& own = PurchasesOf(session);
  const bool first =
      GiveNextGift(session, kFirstPack, kFirstGifts, own.hasPurchased ? own.purchasedOn : 0, own.purchaseGifts);
  const bool great = GiveNextGift(session, kGreatPack, kGreatGifts, own.greatPurchaseOn, own.greatGifts);
  if (first || great) SendGifts(session);
}

// Awakens the titans that the game promises for the first purchase.
void WakeIncludedTitan(Session& session) {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTitanBase); ++i) {
    const zgame::DataRow titan = GetDataManager().GetGameDataByIndex(DataFileTitanBase, i);
    if (titan.GetInt("1stChargeGet")) WakeTitan(session, titan.GetInt("ID"));
  }
}

void CountPurchase(Session& session, const protocol::IAPPackageInfo& pack) {
  Purchases& own = PurchasesOf(session);
  if (!std::exchange(own.hasPurchased, true)) {
    own.purchasedOn = Today();
    WakeIncludedTitan(session);
  }
  own.boughtDiamonds += pack.diamonds();
  if (!own.greatPurchaseOn && own.boughtDiamonds >= kGreatPurchase) own.greatPurchaseOn = Today();
  GiveDueGifts(session);
}
}  // namespace

ANSWERS(FirstPurchase) {
  answers.atPurchase.push_back(&CountPurchase);
  answers.atLogin.push_back(&SendGifts);
  answers.everyFrame.push_back(&GiveDueGifts);
}

}  // namespace practice
