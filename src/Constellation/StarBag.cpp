#include "Constellation/StarBag.h"

#include "Constellation/ConstellationChest.h"
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

namespace {
struct State {
  std::vector<StarEquip> m_StarEquipInBagList;
  int m_StarEquipBagCap = 0;
  int m_currStarOrderType = STAR_SORT_TYPE_STAR_HIGH;
  bool m_starEuipUpdate = false;  // one has changed since they were sorted
} state;

auto Find(int64_t uuid) { return std::ranges::find(state.m_StarEquipInBagList, uuid, &StarEquip::uuid); }

void Replace(const StarEquip& star) {
  const auto held = Find(star.uuid());
  if (held == state.m_StarEquipInBagList.end()) return;
  *held = star;
  state.m_starEuipUpdate = true;
}
void Remove(const StarEquip& star) {
  const auto held = Find(star.uuid());
  if (held != state.m_StarEquipInBagList.end()) state.m_StarEquipInBagList.erase(held);
}
void Add(const StarEquip& star) { state.m_StarEquipInBagList.push_back(star); }

void Hero_Hall_STAR_EQUIP_INBAG_NTF(const protocol::StarEquipInBagList& bag) {
  state.m_StarEquipInBagList.assign(bag.list().begin(), bag.list().end());
  state.m_StarEquipBagCap = bag.cap();
  if (bag.sorttype() >= STAR_SORT_TYPE_STAR_HIGH && bag.sorttype() <= STAR_SORT_TYPE_TYPE_HIGH)
    state.m_currStarOrderType = bag.sorttype();
  Stars_Changed();
}

void Hero_Hall_STAR_EQUIP_INBAG_CHG_NTF(const protocol::StarEquipInBagOp& change) {
  switch (change.optype()) {
    case STAR_EQUIP_CAP_EXPANSION: state.m_StarEquipBagCap = change.cap(); break;
    case STAR_EQUIP_ADD:
    case STAR_EQUIP_OPEN_CHEST: std::ranges::for_each(change.list(), Add); break;
    case STAR_EQUIP_UPDATE: std::ranges::for_each(change.list(), Replace); break;
    case STAR_EQUIP_DEL: std::ranges::for_each(change.list(), Remove); break;
  }
  if (change.optype() == STAR_EQUIP_ADD) RewardShowManager_ShowConstellationReward(change.list());
  if (change.optype() == STAR_EQUIP_OPEN_CHEST) Util_StarAwardBoxGettedShow(change.list());
  Stars_Changed();
}
}  // namespace

Changed Stars_Changed;

const std::vector<StarEquip>& Hero_Hall_StarEquipList() { return state.m_StarEquipInBagList; }
int Hero_Hall_StarEquipListSize() { return static_cast<int>(state.m_StarEquipInBagList.size()); }
const StarEquip& Hero_Hall_StarEquipByUid(int64_t uuid) {
  const auto star = Find(uuid);
  return star == state.m_StarEquipInBagList.end() ? StarEquip::default_instance() : *star;
}
int StarBag_Room() { return state.m_StarEquipBagCap; }
void Hero_Hall_RefreshConsBagPageViaACK() { Stars_Changed(); }

int StarBag_Order() { return state.m_currStarOrderType; }
void StarBag_AskOrder(int order) { Packet_Number(STAR_EQUIP_SORT_CHG_REQ, order); }
void Hero_Hall_Star_Equip_Upgrade_Close() {
  if (std::exchange(state.m_starEuipUpdate, false)) StarBag_AskOrder(state.m_currStarOrderType);
}

MODULE(Features, StarBag) {
  state = {};
  HANDLE(STAR_EQUIP_INBAG_NTF, Hero_Hall_STAR_EQUIP_INBAG_NTF);
  HANDLE(STAR_EQUIP_INBAG_CHG_NTF, Hero_Hall_STAR_EQUIP_INBAG_CHG_NTF);
}
