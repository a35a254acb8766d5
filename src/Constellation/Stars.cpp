/*
 * Keeps the constellations that the current hero wears and sends the operations on them. The hero
 * ID and the list change together when the server answers, not when a request is sent. Two pending
 * requests are tracked apart: one decides whether a response opens the hero's page, the other
 * whether the result of an operation is shown. The searches combine this list with the bag from
 * StarBag, and every change of the list by a response ends in Stars_Changed.
 */
#include "Constellation/Stars.h"

#include "Constellation/BagPage.h"
#include "Constellation/Enhance.h"
#include "Constellation/MainPage.h"
#include "Constellation/StarBag.h"
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Enum/DataFile.h"
#include "UISystem/UIManager.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

namespace {
struct State {
  int m_CurrViewHeroID = 0;
  Stars m_CurrEquipList;
  Wanted m_openRequest, m_operationRequest;
} state;

// Returns a reference into the list, or to the shared empty message of protobuf if nothing fits. A
// reference into the list is valid only until the list changes, so copy what must outlast a
// response.
template <class Test>
const StarEquip& FindWorn(Test test) {
  const auto found = std::ranges::find_if(state.m_CurrEquipList, test);
  return found == state.m_CurrEquipList.end() ? StarEquip::default_instance() : *found;
}

void Constellation_STAR_EQUIPED_INFO_ACK(const protocol::EquipedStarInfoAck& answer) {
  const bool opens = Answered(state.m_openRequest);
  if (!opens && answer.heroid() != state.m_CurrViewHeroID) return;  // a late response for a hero whose page isn't open
  // The hero must be set before the list, because setting the list calls Stars_Changed and the
  // pages may then ask for the current hero.
  state.m_CurrViewHeroID = answer.heroid();
  Constellation_SetEquipList({answer.star().begin(), answer.star().end()});
  // A response to Constellation_AskAgain ends here: the list is refreshed, but no page is opened
  // or raised.
  if (!opens) return;
  Constellation_CloseBag();  // the hero hall may be open above the bag, because the player had to make room
  if (UI_HasPageLayer(kStarMain)) GetUIManager().SetOnTop(kStarMain);
  else Constellation_OpenMainPage();
}

void Constellation_STAR_EQUIP_OP_ACK(const protocol::StarEquipOpAck& answer) {
  // Hero ID 0 must not count as a match, since m_CurrViewHeroID is also 0 while no page is open.
  if (answer.heroid() && answer.heroid() == state.m_CurrViewHeroID)
    state.m_CurrEquipList.assign(answer.stars().begin(), answer.stars().end());
  // Settles the request before the refresh, so that pages drawn by Stars_Changed don't see the
  // operation as still pending.
  const bool isWanted = Answered(state.m_operationRequest);
  Stars_Changed();
  if (!isWanted) return;
  Constellation_RefreshEnhancePageViaACK();
  UI_ClosePageLayerByName("UI/Hero_Star_demount");
  if (answer.optype() == STAR_EQUIP_OPTYPE_UPGRADE) Constellation_PlayEnhanceParticle(answer.levelupres());
}
}  // namespace

void Constellation_RequestEquipsInfo(int heroID) {
  protocol::EquipedStarInfoReq request;
  request.set_heroid(heroID);
  Request(STAR_EQUIPED_INFO_REQ, request, state.m_openRequest);
}
void Constellation_AskAgain() {
  if (!state.m_CurrViewHeroID) return;  // the page is about to close
  protocol::EquipedStarInfoReq request;
  request.set_heroid(state.m_CurrViewHeroID);
  // Sent without marking m_openRequest, so the response only refreshes the page.
  Packet_Full(STAR_EQUIPED_INFO_REQ, request);
}
int Constellation_GetCurrHeroID() { return state.m_CurrViewHeroID; }
const Stars& Constellation_GetEquipList() { return state.m_CurrEquipList; }
void Constellation_SetEquipList(const Stars& stars) {
  state.m_CurrEquipList = stars;
  Stars_Changed();
}
// Doesn't call Stars_Changed. With the hero at 0, late responses for the closed page are dropped.
void Constellation_ClearData() {
  state.m_CurrViewHeroID = 0;
  state.m_CurrEquipList.clear();
}
void Constellation_UpdateConsData() { Stars_Changed(); }

zgame::DataRow Star_Row(const StarEquip& star) { return GetGameData(DataFileStars, star.id()); }

const StarEquip& Constellation_GetEquippedConsByPos(int position) {
  // The check for a positive position keeps 0 from matching a row that has 0 as its position.
  return FindWorn([=](const StarEquip& star) { return position > 0 && Star_Row(star).GetInt("position") == position; });
}
const StarEquip& Constellation_GetCurrEquippedConsByPos(int position) {
  return Constellation_GetEquippedConsByPos(position);
}
const StarEquip& Constellation_GetBagConsDataByUUID(int64_t uuid) {
  // The bag comes first. A UUID of 0 in the result means that the bag doesn't have it.
  if (const StarEquip& held = Hero_Hall_StarEquipByUid(uuid); held.uuid()) return held;
  return FindWorn([=](const StarEquip& star) { return star.uuid() == uuid; });
}

static auto OrderOf(const StarEquip& star) {
  // Tuples compare from left to right, and the minus signs put high values first. Of two
  // unequipped ones, 5 stars at level 1 gives (true, -5, -1) and comes before 4 stars at level 10
  // with (true, -4, -10). The UUID decides between equal ones, so the order doesn't vary from one
  // sort to the next.
  return std::tuple(!star.isequiped(), -star.star(), -star.level(), star.id(), star.uuid());
}
bool Constellation_SortCons(const StarEquip& one, const StarEquip& other) { return OrderOf(one) < OrderOf(other); }
Stars Star_Sort(Stars stars) {
  std::ranges::sort(stars, Constellation_SortCons);
  return stars;
}

Stars Constellation_GetConsListByID(int id, bool includeEquipped, int level, int star) {
  const auto fits = [=](const StarEquip& held) {
    return held.id() == id && (!level || held.level() == level) && (!star || held.star() == star);
  };
  Stars stars;
  // If none is worn, FindWorn gives ID 0, which doesn't fit any real ID.
  if (const StarEquip& worn = FindWorn([=](const StarEquip& one) { return one.id() == id; }); includeEquipped && fits(worn))
    stars.push_back(worn);
  std::ranges::copy_if(Hero_Hall_StarEquipList(), std::back_inserter(stars), fits);
  return Star_Sort(std::move(stars));
}

StarsAt Constellation_GetConsListByPos(int position, bool includeEquipped) {
  if (position < 1) return {};
  StarsAt found;
  std::ranges::copy_if(Hero_Hall_StarEquipList(), std::back_inserter(found.stars),
                       [=](const StarEquip& star) { return Star_Row(star).GetInt("position") == position; });
  // The worn UUID stays 0 if the slot is empty or the caller doesn't want equipped ones.
  if (const StarEquip& worn = Constellation_GetEquippedConsByPos(position); includeEquipped && worn.uuid()) {
    found.stars.push_back(worn);
    found.worn = worn.uuid();
  }
  found.stars = Star_Sort(std::move(found.stars));
  return found;
}

// Only sends the request. The lists here change when the server answers.
void Stars_Operate(int type, const std::vector<int64_t>& uuids, const std::vector<int64_t>& materials, int item) {
  protocol::StarEquipOpReq request;
  request.set_optype(type);
  for (const int64_t uuid : uuids) request.add_uuids(uuid);
  // Destroying goes without a hero, while the other types name the current one.
  if (type != STAR_EQUIP_OPTYPE_DISTORY_STAR) request.set_heroid(state.m_CurrViewHeroID);
  for (const int64_t uuid : materials) request.add_materials(uuid);
  if (item) request.set_itemid(item);
  Request(STAR_EQUIP_OP_REQ, request, state.m_operationRequest);
}
bool Stars_IsOperating() { return state.m_operationRequest.IsAsked(); }

MODULE(Features, ConstellationStars) {
  state = {};
  HANDLE(STAR_EQUIPED_INFO_ACK, Constellation_STAR_EQUIPED_INFO_ACK);
  HANDLE(STAR_EQUIP_OP_ACK, Constellation_STAR_EQUIP_OP_ACK);
}
