/*
 * Mirrors the bag of constellations that the server keeps. One message replaces the whole list,
 * its capacity and its order, and another applies single changes. Both end with Stars_Changed, so
 * pages redraw from a finished state. Nothing is sorted here: the client asks the server for an
 * order and waits for the new list.
 */
#include "Constellation/StarBag.h"

#include "Constellation/ConstellationChest.h"
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "core/Owned.h"
#include "core/Packet.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

namespace {
struct State {
  Owned<StarEquip> m_StarEquipInBagList;
  int m_currStarOrderType = STAR_SORT_TYPE_STAR_HIGH;
  bool m_starEuipUpdate = false;  // a constellation has changed since the page for enhancing was last closed
} state;

// The operation type holds for the whole message. An expansion sets only the capacity, because the
// switch has no case for it and so skips any listed constellations.
void Change(const protocol::StarEquipInBagOp& change) {
  Owned<StarEquip>& bag = state.m_StarEquipInBagList;
  if (change.optype() == STAR_EQUIP_CAP_EXPANSION) bag.capacity = change.cap();
  for (const StarEquip& star : change.list()) {
    switch (change.optype()) {
      case STAR_EQUIP_ADD:
      case STAR_EQUIP_OPEN_CHEST: bag.add(star); break;
      // Uses |= because || would skip the update itself once the flag is set.
      case STAR_EQUIP_UPDATE: state.m_starEuipUpdate |= bag.update(star); break;
      case STAR_EQUIP_DEL: bag.remove(star.uuid()); break;
    }
  }
}

void Hero_Hall_STAR_EQUIP_INBAG_NTF(const protocol::StarEquipInBagList& bag) {
  state.m_StarEquipInBagList.assign(bag.list());
  state.m_StarEquipInBagList.capacity = bag.cap();
  // An order outside the known range is ignored and the previous one stays.
  if (bag.sorttype() >= STAR_SORT_TYPE_STAR_HIGH && bag.sorttype() <= STAR_SORT_TYPE_TYPE_HIGH)
    state.m_currStarOrderType = bag.sorttype();
  Stars_Changed();
}

void Hero_Hall_STAR_EQUIP_INBAG_CHG_NTF(const protocol::StarEquipInBagOp& change) {
  // The bag is changed first, so the reward windows and the refreshed pages find the new
  // constellations in it.
  Change(change);
  if (change.optype() == STAR_EQUIP_ADD) RewardShowManager_ShowConstellationReward(change.list());
  if (change.optype() == STAR_EQUIP_OPEN_CHEST) Util_StarAwardBoxGettedShow(change.list());
  Stars_Changed();
}
}  // namespace

Changed Stars_Changed;

const std::vector<StarEquip>& Hero_Hall_StarEquipList() { return state.m_StarEquipInBagList.list(); }
int Hero_Hall_StarEquipListSize() { return state.m_StarEquipInBagList.size(); }
const StarEquip& Hero_Hall_StarEquipByUid(int64_t uuid) { return state.m_StarEquipInBagList.find(uuid); }
int StarBag_Room() { return state.m_StarEquipInBagList.capacity; }
void Hero_Hall_RefreshConsBagPageViaACK() { Stars_Changed(); }

int StarBag_Order() { return state.m_currStarOrderType; }
// Doesn't store the order. StarBag_Order returns the old one until the server sends the bag again.
void StarBag_AskOrder(int order) { Packet_Number(STAR_EQUIP_SORT_CHG_REQ, order); }
void Hero_Hall_Star_Equip_Upgrade_Close() {
  // Reads and clears the flag in one step, so several updates lead to one request and closing
  // again without changes sends nothing.
  if (std::exchange(state.m_starEuipUpdate, false)) StarBag_AskOrder(state.m_currStarOrderType);
}

MODULE(Features, StarBag) {
  state = {};
  HANDLE(STAR_EQUIP_INBAG_NTF, Hero_Hall_STAR_EQUIP_INBAG_NTF);
  HANDLE(STAR_EQUIP_INBAG_CHG_NTF, Hero_Hall_STAR_EQUIP_INBAG_CHG_NTF);
}
