#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "practice/Session.h"
#include "protobuf/shop2.pb.h"

// The gifts for a first purchase. Those of the first day come with it.
namespace practice {
namespace {
constexpr int kOffered = 1;
constexpr int kFirstDay = 1;  // the task

void AddPack(protocol::FirstPack& pack, int id, const char* price, std::initializer_list<int> tasks, bool purchased) {
  pack.set_id(id);
  pack.set_iapid("practice." + std::string(price));
  pack.set_disprice("$" + std::string(price));
  pack.set_needvippoint(1000);
  for (const int task : tasks) {
    protocol::FirstPackTask& entry = *pack.add_firstpacktasklist();
    entry.set_id(task);
    entry.set_taskstatus(purchased && task == kFirstDay ? TASK_STATUS_AWARD : TASK_STATUS_RUNNING);
  }
}

void Offer(Session& session) {
  protocol::FirstNewRewardNtf gifts;
  gifts.set_isshow(kOffered);
  AddPack(*gifts.mutable_firstpacklist(), 1, "0.99", {1, 2, 3}, session.role->hasPurchased);
  AddPack(*gifts.mutable_secondpacklist(), 2, "9.99", {11, 12}, false);
  session.Send(FIRST_PAY_NEW_REWARD_NTF, gifts);
}
}  // namespace

void GiveFirstPurchase(Session& session) {
  if (std::exchange(session.role->hasPurchased, true)) return;
  GiveItems(session, GetItemList(GetGameData(DataFileFirstPackTask, kFirstDay).GetChar("Item")), REASON_COMMON_ITEM);
  Offer(session);
}

void FirstPurchase_Answers(Answers& answers) { answers.atLogin.push_back(&Offer); }

}  // namespace practice
