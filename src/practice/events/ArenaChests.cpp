/*
 * Gives the player three chests to purify one at a time, and then to open or delete. The index of
 * a chest is its state: 1 to 3 is a waiting slot, 0 is the chest that is being purified or ready
 * to open. Purify moves a chest to 0 and sets its end time, ReportPurifiedChest announces the end
 * once, and OpenPureChest accepts the chest as soon as that time has come. All of them share one
 * record per role, and after a change they send the whole list again through SendChests.
 */
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "host/Clock.h"
#include "practice/City.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/item.pb.h"

// The chests that the arena purifies. All empty slots get new chests after the player has opened one, or when no chest is
// left.
namespace practice {
namespace {
constexpr int kFirstChest = 17000, kSlots = 3;
constexpr int64_t kPurification = 2 * kHour;

struct Chests {
  protocol::BarbarianChestList list;
  int found = 0;
  bool runs = false;  // a chest is being purified, or its completion hasn't been sent yet
};
void Keep(Saved& saved, Chests& chests) { KEEP_ALL(saved, chests, list, found, runs); }
Chests& ChestsOf(Session& session) { return session.role->records.Of<Chests>("ArenaChests"); }

auto Find(Chests& chests, int index) {
  return std::ranges::find(*chests.list.mutable_chests(), index, &protocol::BarbarianChest::index);
}
bool HasArena(const Session& session) { return LevelOf(*session.role, MainCity_Type_Arena) > 0; }

void FillSlots(Chests& chests) {
  for (int slot = 1; slot <= kSlots; ++slot) {
    if (Find(chests, slot) != chests.list.mutable_chests()->end()) continue;
    protocol::BarbarianChest& chest = *chests.list.add_chests();
    chest.set_index(slot);
    // Four IDs take turns across all slots: with `found` at 5, the new chest gets 17001 and
    // `found` becomes 6.
    chest.set_id(kFirstChest + chests.found++ % 4);
    chest.set_price(1000);
    chest.set_costtime(kPurification);
    chest.set_realtime(kPurification / 2);
  }
}

void SendChests(Session& session) {
  // Only a completely empty list is refilled here. While any chest is left, even the one at index
  // 0, the empty slots wait for OpenPureChest.
  if (HasArena(session) && !ChestsOf(session).list.chests_size()) FillSlots(ChestsOf(session));
  session.Send(BARBARIAN_CHEST_NTF, ChestsOf(session).list);
}

void Purify(Session& session, const protocol::SingleInt32& slot) {
  Chests& chests = ChestsOf(session);
  const auto chest = Find(chests, slot.id()), none = chests.list.mutable_chests()->end();
  // Find returns the first match, so a second chest at index 0 would be hidden behind the first
  // one.
  if (chest == none || Find(chests, 0) != none) return session.Refuse(UNLOCK_CHEST_REQ, "The arena is busy.");
  chest->set_index(0);
  chest->set_progstart(zgame::DeviceTime());
  chest->set_progend(zgame::DeviceTime() + chest->realtime());
  chests.runs = true;
  SendChests(session);
}

void ReportPurifiedChest(Session& session) {
  Chests& chests = ChestsOf(session);
  if (!chests.runs) return;
  const auto chest = Find(chests, 0);
  // Compares absolute times and relies on the saved `runs`, so a purification that ends while the
  // server is down is still reported afterwards.
  if (chest != chests.list.mutable_chests()->end() && chest->progend() > zgame::DeviceTime()) return;
  chests.runs = false;
  session.Send(UNLOCK_CHEST_COMPLETE_NTF);
}

void OpenPureChest(Session& session) {
  Chests& chests = ChestsOf(session);
  const auto chest = Find(chests, 0);
  if (chest == chests.list.mutable_chests()->end() || chest->progend() > zgame::DeviceTime())
    return session.Refuse(OPEN_CHEST_REQ, "This chest isn't pure yet.");
  protocol::OpenBarbarian opened;
  AddItems(*opened.mutable_items(), {{chest->id(), 1}});
  // Invalidates `chest`, so its ID had to be copied into `opened` before. The slot that it left in
  // Purify is still empty and gets filled next.
  chests.list.mutable_chests()->erase(chest);
  FillSlots(chests);
  GiveItems(session, opened.items());
  SendChests(session);
  session.Send(OPEN_CHEST_ACK, opened);
}

void Delete(Session& session, const protocol::SingleInt32& index) {
  Chests& chests = ChestsOf(session);
  const auto chest = Find(chests, index.id());
  if (chest == chests.list.mutable_chests()->end()) return session.Refuse(DELETE_CHEST_REQ, "This chest is gone.");
  // Without this, ReportPurifiedChest would find no chest at index 0 and announce a completion.
  if (!index.id()) chests.runs = false;
  // Takes at most what the player has: with 300 coins and a price of 1000, 300 are taken and the
  // chest is deleted all the same.
  GiveResource(session, RES_COIN, -std::min<int64_t>(chest->price(), session.role->Amount(RES_COIN)));
  chests.list.mutable_chests()->erase(chest);
  SendChests(session);
}
}  // namespace

ANSWERS(ArenaChests) {
  answers.atLogin.push_back(&SendChests);
  answers.everyFrame.push_back(&ReportPurifiedChest);
  answers.Add(BARBARIAN_CHEST_REQ, &SendChests);
  answers.Add(UNLOCK_CHEST_REQ, &Purify);
  answers.Add(OPEN_CHEST_REQ, &OpenPureChest);
  answers.Add(DELETE_CHEST_REQ, &Delete);
}

}  // namespace practice
