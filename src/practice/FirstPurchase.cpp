#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Session.h"
#include "protobuf/shop2.pb.h"

// The gifts for a first purchase. Those of the first day come with it.
namespace practice {
namespace {
constexpr int kOffered = 1;
constexpr int kTasks[] = {1, 2, 3};  // a gift for each day
constexpr int64_t kDay = 24 * 3600 * 1000LL;

// given: how many of its gifts the player has.
void AddPack(protocol::FirstPack& pack, int id, const char* price, std::span<const int> tasks, int given) {
  pack.set_id(id);
  pack.set_iapid("practice." + std::string(price));
  pack.set_disprice("$" + std::string(price));
  pack.set_needvippoint(1000);
  for (const int task : tasks) {
    protocol::FirstPackTask& entry = *pack.add_firstpacktasklist();
    entry.set_id(task);
    entry.set_taskstatus(pack.firstpacktasklist_size() <= given ? TASK_STATUS_AWARD : TASK_STATUS_RUNNING);
  }
}

void Offer(Session& session) {
  protocol::FirstNewRewardNtf gifts;
  gifts.set_isshow(kOffered);
  AddPack(*gifts.mutable_firstpacklist(), 1, "0.99", kTasks, session.role->purchaseGifts);
  AddPack(*gifts.mutable_secondpacklist(), 2, "9.99", std::array{11, 12}, 0);
  session.Send(FIRST_PAY_NEW_REWARD_NTF, gifts);
}

// One on the day of the purchase, and one on each day after it.
void Give(Session& session) {
  Role& role = *session.role;
  const int64_t days = (zgame::DeviceTime() / kDay) - role.purchasedOn;
  if (!role.hasPurchased || role.purchaseGifts >= std::min<int64_t>(days + 1, std::size(kTasks))) return;
  const int task = kTasks[role.purchaseGifts++];
  GiveItems(session, GetItemList(GetGameData(DataFileFirstPackTask, task).GetChar("Item")), REASON_COMMON_ITEM);
  Offer(session);
}
}  // namespace

void GiveFirstPurchase(Session& session) {
  if (std::exchange(session.role->hasPurchased, true)) return;
  session.role->purchasedOn = zgame::DeviceTime() / kDay;
  Give(session);
}

void FirstPurchase_Answers(Answers& answers) {
  answers.atLogin.push_back(&Offer);
  answers.everyFrame.push_back(&Give);
}

}  // namespace practice
