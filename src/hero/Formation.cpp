/*
 * Lets the player put heroes into five slots, then sends them against a wild monster or into a
 * rally, or saves them for the campaign. Opening stores the march in shared state; a rally waits
 * for the server's answer before the page is built, while other marches build it at once. Touching
 * a hero or a slot changes the slots, and the page is redrawn from them. Sending first checks the
 * number of heroes and may ask the player, then saves the formation, sends the request that fits
 * the send type and closes the page.
 */
#include "hero/Formation.h"

#include "Enum/Cmd.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Page.h"
#include "Fight/ArmyBattle.h"
#include "ProgManager/MarchRequest.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/RebelPoints.h"
#include "UISystem/Changed.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "hero/HeroCell.h"
#include "hero/HeroFunctions.h"
#include "hero/HeroLooks.h"
#include "hero/HeroOrder.h"
#include "hero/HeroPower.h"
#include "outside/Material.h"
#include "outside/RallyTarget.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "outside/Union.h"
#include "protobuf/hero.pb.h"
#include "protobuf/herofight.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/rally2.pb.h"

using protocol::BaseHero;

namespace {
constexpr char kPage[] = "UI/Hero_Formation";
constexpr int kSlots = 5, kCellsInRow = 4;

// The state outlives the page: closing doesn't clear the slots, and building the page loads them
// anew.
struct State {
  SendPage m_march;
  std::array<int, kSlots> m_slots{};  // hero IDs; 0 for an empty slot
  Wanted m_rallyInfoRequest;          // for the number of free places
} state;

Page FormationPage() { return UI_GetPageLayerByName(kPage); }

bool StartsRally() { return state.m_march.sendType == SEND_TYPE_RALLY_XERXES; }
bool IsRally() { return StartsRally() || state.m_march.sendType == SEND_TYPE_JOIN_RALLY_XERXES; }
bool IsAgainstMonster() {
  const int type = state.m_march.sendType;
  return type == SEND_TYPE_ATTACK_WILD_MONSTER || type == SEND_TYPE_ATTACK_WILD_MONSTER_STORY;
}
bool IsCampaign() { return state.m_march.sendType == SEND_TYPE_ATTACK_DUNGEON_MONSTER; }
// A march may carry fewer parameters than asked for; a missing one reads as 0.
int64_t Param(size_t index) { return index < state.m_march.params.size() ? state.m_march.params[index] : 0; }
// The monster's ID is the second parameter of the march. It selects both the saved formation and
// the rally's cost.
int Monster() { return static_cast<int>(Param(1)); }

// Rallies share the formation type of wild monsters. Any other send type gives 0, for which no
// hero is refused because of its status.
int Hero_Formation_GetFormationType() {
  if (IsCampaign()) return HERO_PVE_FORMATION;
  return IsAgainstMonster() || IsRally() ? HERO_PVWM_FORMATION : 0;
}

// A hero that can't be found is refused for every type. Being away from the city matters only
// against wild monsters and in rallies, so the campaign can use heroes that are on a march.
bool Hero_Formation_IsHeroForbidden(int heroID) {
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  return !hero || (Hero_Formation_GetFormationType() == HERO_PVWM_FORMATION && hero->status() != HERO_IN_CITY);
}

// The result follows the slot order and skips empty slots. Slots 0, 17, 0, 23, 0 give hero 17 in
// slot 1 and hero 23 in slot 3. The senders treat the first entry as the leader, so the lowest
// occupied slot decides who leads.
SavedFormation Hero_Formation_GetUpFormationHeroIDs() {
  SavedFormation placed;
  for (int slot = 0; slot < kSlots; ++slot)
    if (state.m_slots[slot]) placed.push_back({state.m_slots[slot], slot});
  return placed;
}
// ID 0 is ruled out first, because it marks an empty slot and would be found in any formation that
// isn't full.
bool Hero_Formation_IsHeroInUIUpFormation(int heroID) { return heroID && TableFind(state.m_slots, heroID); }

// Returns how many heroes can join the rally. Empty for other marches, and until the server has sent the number.
std::optional<int> FreePlaces() {
  const Held<protocol::GetPreRallyInfoNtf> target = Soldier_SendNew_GetTargetInfo();
  if (!IsRally() || !target) return {};
  // With 20 places in total and 17 heroes already there, 3 are free.
  return target->totalheronum() - target->heronum();
}

// Loads the last formation against this kind of monster, or else the formation that the server stores.
void FillSlots() {
  state.m_slots = {};
  const int type = Hero_Formation_GetFormationType();
  SavedFormation heroes;
  if (type == HERO_PVWM_FORMATION) heroes = Hero_Formation_GetWildMonsterFormationByCfgID(Monster());
  // The server's formation is used only if no local one exists for this monster, and for the
  // campaign, which skips the local lookup.
  if (heroes.empty()) {
    for (const protocol::PosHero& entry : Hero_GetPlacesByFormationType(type))
      heroes.push_back({entry.heroid(), entry.pos()});
  }
  // Entries with a slot outside 0 to 4 are dropped, and of two entries for one slot the later
  // wins. Whether the heroes are available isn't checked here; the refresh that follows clears
  // those who aren't.
  for (const PlacedHero& entry : heroes)
    if (entry.slot >= 0 && entry.slot < kSlots) state.m_slots[entry.slot] = entry.hero;
}

// Declared early because the touch handlers below call it, while it in turn sets up those
// handlers.
void Hero_Formation_RefreshBottom();

void Hero_Formation_EventSelTop(int slot) {
  state.m_slots[slot] = 0;
  Hero_Formation_RefreshBottom();
}
// Removes the hero from the formation, or puts the hero into the first free slot.
void Hero_Formation_EventSelBotm(int heroID) {
  const auto occupied = std::ranges::find(state.m_slots, heroID), free = std::ranges::find(state.m_slots, 0);
  // The tip appears only for a hero who isn't placed yet. A placed hero can still be taken out of
  // a full formation. The search for 0 finds the lowest free slot, so a hero added after slot 0
  // was emptied becomes the leader.
  if (occupied == state.m_slots.end() && free == state.m_slots.end()) return Tip("LC_HERO_Formation_Full");
  if (occupied != state.m_slots.end()) *occupied = 0;
  else *free = heroID;
  Hero_Formation_RefreshBottom();
}

// Shows the hero's training rank, but not for the campaign and not before the hero can train.
void Hero_Formation_SetTrainLv(const Node& mark, const BaseHero& hero) {
  const bool shown = !IsCampaign() && hero.level() >= Hero_Detail_GetTrainOpenLv();
  mark.setVisible(shown);
  if (shown) Hero_ShowTrainRank(mark, hero);
}

void FillCandidate(const Node& cell, const BaseHero& hero) {
  UI_ShowHero(cell, hero);
  Hero_Formation_SetTrainLv(UI_GetNode(cell, "TrainMark"), hero);
  const bool placed = Hero_Formation_IsHeroInUIUpFormation(hero.id());
  Show(cell, "Cover", placed);
  Show(cell, "Mark", placed);
  // The action keeps a copy of the ID and not the reference to the hero, which may no longer be
  // valid when the player touches the cell.
  OnTouch(cell, "Choose", [id = hero.id()] { Hero_Formation_EventSelBotm(id); });
}

void ShowCandidates(const Page& page) {
  Heroes heroes = Hero_GetHeroListByOrderType(g_Hero_OrderType_Power);
  // Refused heroes are removed before counting, so they leave no gaps in the grid.
  std::erase_if(heroes, [](const auto& hero) { return Hero_Formation_IsHeroForbidden(hero->id()); });
  ListView list = UI_GetListView(page, "Heroes");
  // Rounds up to whole rows: 9 heroes need (9 + 3) / 4 = 3 rows.
  const int count = static_cast<int>(heroes.size()), rows = (count + kCellsInRow - 1) / kCellsInRow;
  if (list.getItemsCount() != rows) {  // otherwise, the list keeps its rows and scroll position
    list.removeAllItems();
    for (int row = 0; row < rows; ++row) list.pushBackCustomItem(UI_GetCloneLayout(UI_GetNode(page, "Row")));
  }
  for (int i = 0; i < rows * kCellsInRow; ++i) {
    // Tags within a row start at 1, so hero 5, counted from 0, is in row 1 under tag 2. The loop
    // also covers the spare cells of the last row and hides them; with 9 heroes these are the last
    // three.
    const Node cell = list.getItem(i / kCellsInRow).getChildByTag(i % kCellsInRow + 1);
    cell.setVisible(i < count);
    if (i < count) FillCandidate(cell, *heroes[i]);
  }
}

// Redraws the slots, the total power and the candidates from the state, after each touch and
// whenever heroes change. The slots must be cleaned first, since the marks on the candidates and
// the number of places used both depend on them.
void Hero_Formation_RefreshBottom() {
  const Page page = FormationPage();
  if (!page) return;
  int64_t power = 0;
  for (int slot = 0; slot < kSlots; ++slot) {
    // A reference, so clearing it below takes the hero out of the formation itself and not just
    // off the page.
    int& hero = state.m_slots[slot];
    if (Hero_Formation_IsHeroForbidden(hero)) hero = 0;  // for example because the hero is on a march
    const Node place = UI_GetNode(page, "Slot" + std::to_string(slot + 1));
    Show(place, "Hero", hero != 0);
    OnTouch(place, "Remove", [=] { Hero_Formation_EventSelTop(slot); });
    if (!hero) continue;
    UI_ShowHero(place, *Hero_GetHeroByID(hero));
    power += Hero_Hall_GetHeroPower(hero);
  }
  Write(page, "Power", Whole(power));
  ShowCandidates(page);
  Hero_Formation_RefreshOtherInfo();
}

// Sends the formation to the server under its type, with slots counted from 0 as they are when
// loaded. Against a wild monster, it is also recorded locally under the monster's ID, where the
// next visit looks first. Rallies and the campaign end after the request.
void SaveFormation(const SavedFormation& placed) {
  protocol::MiscFuncHeroList request;
  request.set_func(Hero_Formation_GetFormationType());
  for (const PlacedHero& entry : placed) {
    protocol::PosHero& hero = *request.add_posherolist();
    hero.set_heroid(entry.hero);
    hero.set_pos(entry.slot);
  }
  Hero_AskForFunction(request);
  if (!IsAgainstMonster()) return;
  GameFormationRecord_SetFormation(Monster(), placed);
  GameFormationRecord_SaveData();
}

// Adds all heroes except the first one, who is the leader.
template <class Followers>
void AddFollowers(Followers& followers, const SavedFormation& placed) {
  for (size_t i = 1; i < placed.size(); ++i) followers.Add(placed[i].hero);
}

void SendMarch(const SavedFormation& placed) {
  protocol::MarchReqInfo request = MarchRequest_Of(state.m_march);
  request.clear_sendtype();  // the response needs it only for reinforcements and scouts
  // The formation must not be empty here; the confirmation step has checked that before calling
  // any of the three senders.
  request.set_heroid(placed[0].hero);
  AddFollowers(*request.mutable_slaveherolist(), placed);
  Soldier_SendNew_SetCurrentSoldierSendMarchReqInfo(request);
  Packet_Full(MARCH_REQ, request);
}
void SendRally(const SavedFormation& placed) {
  protocol::RallyReqInfo request;
  request.set_preparetime(Soldier_SendNew_GetRallyAttackPrepareTime());
  request.set_type(Soldier_SendNew_GetRallyTargetType());
  request.mutable_targetpos()->set_xpos(state.m_march.dstX);
  request.mutable_targetpos()->set_ypos(state.m_march.dstY);
  request.set_needcheckshield(false);
  request.set_heroid(placed[0].hero);
  AddFollowers(*request.mutable_slaveheroeslist(), placed);
  Soldier_SendNew_SetSoldierSendRallyReq(request);
  Packet_Full(RALLY_REQ, request);
}
void JoinRally(const SavedFormation& placed) {
  protocol::RallyReinforceInfo request;
  request.set_heroid(placed[0].hero);
  // Someone joining names the player who leads the rally, whereas starting one sends the target's
  // position and the time to prepare.
  request.set_attackeruserid(Soldier_SendNew_GetRallyAttackerUserID());
  request.set_needcheckshield(false);
  AddFollowers(*request.mutable_herolist(), placed);
  Soldier_SendNew_SetSoldierSendRallyReq(request);
  Packet_Full(RALLY_REINFORCE_REQ, request);
  union_rally_CheckRallyDetailPageRefresh();
}

// Runs directly or after the player has confirmed the question. Heroes may have left the slots or
// the page may have closed in between, so the formation is read again and checked again.
void Hero_Formation_ComfirmSend() {
  const SavedFormation placed = Hero_Formation_GetUpFormationHeroIDs();
  if (placed.empty() || !FormationPage()) return;
  // No limit applies while the number of places is unknown. With 3 free places and 4 heroes, the
  // tip appears, nothing is saved and the page stays open for a correction.
  if (const std::optional<int> places = FreePlaces(); places && static_cast<int>(placed.size()) > *places)
    return Tip("LC_HERO_Rally_Full");
  SaveFormation(placed);
  switch (state.m_march.sendType) {
    case SEND_TYPE_ATTACK_WILD_MONSTER: SendMarch(placed); break;
    // This call gets no list of heroes; the formation has already gone to the server in the saving
    // step above, so that must come first. The campaign matches no case and is only saved.
    case SEND_TYPE_ATTACK_WILD_MONSTER_STORY: wildPVPFight_AskForChapterBoss({}); break;
    case SEND_TYPE_RALLY_XERXES: SendRally(placed); break;
    case SEND_TYPE_JOIN_RALLY_XERXES: JoinRally(placed); break;
  }
  Hero_Formation_ClosePage();
}

// Sends the heroes or, for the campaign, saves the formation. If more heroes could go, the player must confirm it first.
void CheckAndSend() {
  const int placed = static_cast<int>(Hero_Formation_GetUpFormationHeroIDs().size());
  if (!placed) return Tip("LC_ALERT_MARCH_TROOP_NO_HERO");
  // Compares with what is possible: with 3 heroes placed and 4 in the city, the limit is min(5, 4)
  // = 4, so the player is asked.
  const bool couldBeMore = placed < std::min(kSlots, Hero_GetCountByStatusType(HERO_IN_CITY));
  // A rally whose free places are all taken can't accept more, so the question is skipped. With 3
  // heroes for 3 places, they leave at once even if others are in the city.
  if (!couldBeMore || (IsRally() && placed >= FreePlaces().value_or(0))) return Hero_Formation_ComfirmSend();
  MessageBox_Ask(GetGameTextChar("LC_HERO_Hero_Team_Not_Full"), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 Hero_Formation_ComfirmSend);
}

void ShowRally(const Page& page) {
  Show(page, "Rally", IsRally());
  Show(page, "Send", !IsRally());
  if (!IsRally()) return;
  Write(page, "PointsTitle", GetGameTextChar("LC_EVENT_XxsText_21") + ":");
  Say(page, "SendRally", StartsRally() ? "LC_COMMON_Reason_Shield_4" : "LC_COMMON_Rally_Join");
  OnTouch(page, "MorePoints", [] { Material_SingleMain_ResItem(RES_REBEL_POINT); });
  OnTouch(page, "SendRally", CheckAndSend);
  ListView list = UI_GetListView(page, "Heroes");  // makes room for the panel with the costs
  const double height = UI_GetNode(page, "Rally").getContentSize().height;
  // The list moves up by the panel's height and gets shorter by the same amount: with a panel of
  // 150, an original height of 800 becomes 650.
  list.setPositionY(list.getLayoutPosition().y + height);
  list.setContentSize(list.getContentSize().width, list.GetOrigSize().height - height);
}

void BuildPage() {
  if (IsRally()) WorldMapMsg_CloseRebelPageNew();
  const Page page = UI_OpenFullPageAnew(kPage, "LC_HERO_Hero_Formation");
  Say(page, "Heading", "LC_HERO_Adventure_Corps2");
  Say(page, "Notice", "LC_HERO_Hero_Formation_Notice");
  Show(page, "Notice", !IsCampaign());
  Say(page, "Send", IsCampaign() ? "LC_MAIL_save_button1" : "LC_MAP_Stage_Button3");
  OnTouch(page, "Send", CheckAndSend);
  ShowRally(page);
  // The slots must be loaded before the first refresh, which checks and draws them. A change of
  // resources later needs only the smaller refresh, as it affects neither slots nor candidates.
  FillSlots();
  Hero_Formation_RefreshBottom();
  Heroes_Changed.on(page, Hero_Formation_RefreshBottom);
  Resources_Changed.on(page, Hero_Formation_RefreshOtherInfo);
}
}  // namespace

void Hero_Formation_OpenPage(const SendPage& march) {
  state.m_march = march;
  if (!IsRally()) return BuildPage();
  // The page for a rally needs the number of free places, so only the request goes out here. The
  // march stays in the state until the answer arrives and Hero_Formation_OpenPageInner builds the
  // page.
  Await(GET_PRE_RALLY_INFO_REQ, state.m_rallyInfoRequest);
  Packet_Place(GET_PRE_RALLY_INFO_REQ, march.dstX, march.dstY);
}
void Hero_Formation_OpenCampaign() {
  // The campaign has no position on the map, so the coordinates are filled with -1; the send type
  // alone steers the page.
  Hero_Formation_OpenPage({.srcX = -1,
                           .srcY = -1,
                           .dstX = -1,
                           .dstY = -1,
                           .marchType = -1,
                           .subType = -1,
                           .sendType = SEND_TYPE_ATTACK_DUNGEON_MONSTER});
}
SavedFormation Hero_Formation_GetWildMonsterFormationByCfgID(int monster) {
  return GameFormationRecord_GetFormation(monster);
}
void Hero_Formation_ClosePage() { UI_ClosePageLayerByName(kPage); }

void Hero_Formation_OpenPageInner() {
  // Builds the page only if this code was waiting for the answer, so the same message requested
  // elsewhere doesn't open it.
  if (Answered(state.m_rallyInfoRequest)) BuildPage();
}

void Hero_Formation_RefreshOtherInfo() {
  const Page page = FormationPage();
  const std::optional<int> places = FreePlaces();
  // For marches other than rallies, the number of places is empty, so nothing is written.
  if (!page || !places) return;
  const int64_t points = AccountData_GetResNumByType(RES_REBEL_POINT), cost = WorldMap_XerxesRPValue(Monster());
  const std::string most = Whole(AccountData_GetMaxResRebelPoint());
  Write(page, "Points", Whole(points) + "/" + most);
  Write(page, "Cost", Whole(cost));
  // Having exactly the cost is enough: 50 points for a cost of 50 leave the button enabled.
  UI_GetButton(page, "SendRally").setEnabled(points >= cost);
  // Shows heroes placed against free places, such as 2/3, and not against the rally's total.
  Write(page, "Places", std::to_string(Hero_Formation_GetUpFormationHeroIDs().size()) + "/" + std::to_string(*places));
}

MODULE(Features, Hero_Formation) { state = {}; }
