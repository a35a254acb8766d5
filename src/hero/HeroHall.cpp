/*
 * Runs the hall of heroes with its three tabs: the player's heroes, the heroes still to get, and
 * the storeroom. Hero_Hall_EventChgTab stores the tab, Hero_Hall_RefreshTab shows the matching
 * controls, and Paint fills the content; signals about heroes, items and stars repaint it while
 * the page is open. Filling the first tab also records the order in which a hero's page can
 * browse. Tasks use the functions that pick a hero for some kind of growth and open that hero's
 * page.
 */
#include "hero/HeroHall.h"

#include "Constellation/StarBag.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/MenuBar.h"
#include "Enum/Page.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/KeptRows.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Jump.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "gamestate/TaskJump.h"
#include "generalbattle/ItemStages.h"
#include "hero/ChgSLGHero.h"
#include "hero/Growth.h"
#include "hero/HallPage.h"
#include "hero/HeroCell.h"
#include "hero/HeroDetail.h"
#include "hero/HeroFunctions.h"
#include "hero/HeroLooks.h"
#include "hero/HeroOrder.h"
#include "hero/HeroPower.h"
#include "hero/Overview.h"
#include "hero/RedPoints.h"
#include "hero/StarStoreroom.h"
#include "hero/Train.h"
#include "host/ListContents.h"
#include "outside/MainMenuBar.h"
#include "protobuf/hero2.pb.h"

using protocol::BaseHero;
using zgame::DataRow;

namespace {
// Starts at 1 because the number is also part of control names such as Tab1 and TabMark1.
enum : int { kOwned = 1, kOthers, kStoreroom };
constexpr int kEquipmentSlots = 6;
constexpr int kToCompose = 194250;  // stored in the row of a hero that can be composed; a guide looks for it
// The second tab shows a banner above the same list, so the list gives up 935 - 655 = 280 units of
// height there.
constexpr int kHighList = 935, kListUnderBanner = 655;

struct State {
  int m_tab = kOwned;
  std::vector<int> m_sortedIDs;     // the player's heroes, as last sorted
  std::vector<int> m_browsableIDs;  // the heroes that the player can browse on a hero's page
  int m_prepareChgHeroID = 0;       // the hero that the player last wanted to put into the army
} state;
KeptRows ownRows(kHeroHall, "Own"), otherRows(kHeroHall, "Other");

// An empty slot is hidden as a whole, and the function returns before the checks that need real
// equipment.
void FillEquipment(const Node& slot, const BaseHero& hero, const protocol::EquipData& equip) {
  slot.setVisible(equip.id() != 0);
  if (!equip.id()) return;
  Util_SetIconEquip(UI_GetNode(slot, "Piece"), equip.id(), equip.level());
  Write(slot, "PieceLevel", equip.level() > 0 ? "+" + std::to_string(equip.level()) : "");
  UI_FloatMark(UI_GetNode(slot, "Up"), Hero_Hall_CheckEquipCanLvup(hero, equip).can);
}

// Remembers the hero because the server's answer comes later. Hero_Hall_PlayChgSlgFormationEffect
// then uses the ID to find the row that gets the effect.
void Hero_Hall_EventGoFormation(int heroID) {
  state.m_prepareChgHeroID = heroID;
  Hero_ChgSLGHero_Open(heroID);
}

void Hero_Hall_EventBack() { Hero_Hall_Close(); }
void Hero_Hall_EventHeroDetail(int heroID) { Hero_Detail_Open(heroID); }
void Hero_Hall_EventOpenDungeon(int pieceID, int needed) { OpenItemSourcePageToDungeonList(pieceID, needed); }
void Hero_Hall_HeroOverView(int heroID) { Hero_Overview_Open(heroID); }

// Rows are fetched by place and not by hero, so after a new sort a row can show someone else. That
// is why both InArmy and ToBattle are set here, whichever one is visible.
void FillOwn(const Layout& row, const BaseHero& hero) {
  const int id = hero.id();
  // Hero_Hall_PlayChgSlgFormationEffect recognizes the row by this ID.
  row.setIntUserData(id);
  UI_ShowHero(row, hero, AwakenBadge::ByQuality);
  const bool inArmy = Hero_IsHeroHasFunction(id, HERO_SLG_FORMATION);
  Show(row, "InArmy", inArmy);
  Show(row, "ToBattle", !inArmy);
  Say(row, "InArmy", "LC_HERO_Battle_Information");
  Say(row, "ToBattle", "LC_HERO_Battle_Button");
  OnTouch(row, "ToBattle", [=] { Hero_Hall_EventGoFormation(id); });
  Write(row, "Power", Whole(Hero_Hall_GetHeroPower(hero)));
  Write(row, "Troops", Whole(Hero_Hall_GetMaxSendSoldierNum(id)));
  UI_FloatMark(UI_GetNode(row, "RedPoint"), Hero_Hall_IsOneHeroShowRedPoint(hero));
  for (int place = 1; place <= kEquipmentSlots; ++place)
    FillEquipment(UI_GetNode(row, "Equip" + std::to_string(place)), hero, At(hero.equips(), place));
  UI_GetNode(row, "Detail").setIntUserData(id);
  OnTouch(row, "Detail", [=] { Hero_Hall_EventHeroDetail(id); });
}

void Hero_Hall_EventHeroCompose(int heroID) {
  protocol::CompHeroReq request;
  request.set_heroid(heroID);
  Request(COMP_HERO_REQ, request, Hero_Grows(heroID));
}

// Serves both tabs. With `canCompose` the row offers Summon; without it, it offers the sources of
// the fragments and a preview. The cost is a number of fragments, so it also goes to the list of
// sources as the needed amount.
void FillOther(const Layout& row, int heroID, bool canCompose) {
  const DataRow hero = GetGameData(DataFileHeroBase, heroID);
  const int piece = hero.GetInt("PiecesID"), cost = GetConstInt("Hero_Comp_Cost");
  row.setIntUserData(canCompose ? kToCompose : 0);
  UI_GetImageView(row, "Portrait").loadTexture(hero.GetChar("Head_Icon"));
  UI_GetImageView(row, "Lineup").loadTexture(hero.GetChar("Hero_lineup"));
  UI_GetImageView(row, "Type").loadTexture(Hero_Hall_GetHeroTypeIcon(hero.GetInt("Type")));
  Say(row, "Name", hero.GetChar("Name"));
  Write(row, "Pieces", Whole(Util_GetItemCount(piece)));
  Say(row, "Tip", "LC_HERO_Hero_summon", {cost});
  Say(row, "Sources", "LC_COMMON_Get");
  Say(row, "Preview", "LC_OTHER_Details_Button");
  Say(row, "Summon", "LC_HERO_Hero_summonbutton");
  Show(row, "Summon", canCompose);
  Show(row, "Sources", !canCompose);
  Show(row, "Preview", !canCompose);
  OnTouch(row, "Summon", [=] { Hero_Hall_EventHeroCompose(heroID); });
  OnTouch(row, "Sources", [=] { Hero_Hall_EventOpenDungeon(piece, cost); });
  OnTouch(row, "Preview", [=] { Hero_Hall_HeroOverView(heroID); });
}

// Decides on which tab a hero who isn't owned appears: with enough fragments on the first,
// otherwise on the second. Both tabs must use this same test, or a hero could be on both or on
// neither.
bool HasPiecesToCompose(int heroID) { return Hero_PiecesHeld(heroID) >= GetConstInt("Hero_Comp_Cost"); }

// Both tabs share one list control, so its old rows go and its height is set on each refresh. The
// width stays.
ListView EmptyList(const Page& page, double height) {
  ListView list = UI_GetListView(page, "Heroes");
  SetContents(list, {state.m_tab, Hero_Hall_GetOrder()});
  list.removeAllItems();
  list.setContentSize(list.getContentSize().width, height);
  return list;
}

// Lists the heroes that can be composed, then the player's heroes.
void Hero_Hall_RefreshTab1(const Page& page) {
  // While the training page is open, the heroes keep their places, even if their power changes.
  if (!UI_HasPageLayer("UI/Hero_Train")) state.m_sortedIDs = Hero_GetIDs(Hero_GetHeroListByOrderType(Hero_Hall_GetOrder()));
  // Filled again below with the player's heroes in the order of the list. Heroes that can be
  // composed aren't added, since they have no page of their own yet.
  state.m_browsableIDs.clear();
  ListView list = EmptyList(page, kHighList);
  int place = 0;
  for (const int id : Hero_Hall_GetHeroPieces()) {
    if (!HasPiecesToCompose(id)) continue;
    const Layout row = Hero_Hall_GetCacheItemByIndex1(++place);
    FillOther(row, id, true);
    list.pushBackCustomItem(row);
  }
  // Counting starts again because the player's heroes use their own set of kept rows. `place`
  // counts rows in use, so skipped heroes leave no gaps.
  place = 0;
  for (const int id : state.m_sortedIDs) {
    const Held<BaseHero> hero = Hero_GetHeroByID(id);
    // The sorted IDs can be older than the list of heroes while the training page is open, so an
    // ID may no longer have a hero.
    if (!hero) continue;
    state.m_browsableIDs.push_back(id);
    if (!GetGameData(DataFileHeroBase, id)) continue;
    const Layout row = Hero_Hall_GetCacheItemByIndex(++place);
    FillOwn(row, *hero);
    list.pushBackCustomItem(row);
  }
}

// Nothing can be browsed from this tab, so Hero_Hall_FindNextHeroID returns 0 afterwards. The list
// is emptied before the test of the version, which leaves it blank there instead of showing rows
// of the previous tab.
void Hero_Hall_RefreshTab2(const Page& page) {
  state.m_browsableIDs.clear();
  ListView list = EmptyList(page, kListUnderBanner);
  if (Util_IsBanShuVersion()) return;
  int place = 0;
  for (const int id : g_Hero_Hall_ShowIDs) {
    // Leaves out heroes the player owns, heroes that the first tab offers to compose, and IDs
    // without a row in the table.
    if (Hero_IsHasHero(id) || HasPiecesToCompose(id) || !GetGameData(DataFileHeroBase, id)) continue;
    const Layout row = Hero_Hall_GetCacheItemByIndex1(++place);
    FillOther(row, id, false);
    list.pushBackCustomItem(row);
  }
}

// Hero_Hall_RefreshList does nothing for the storeroom, so that tab needs its own call.
void Paint() {
  Hero_Hall_RefreshList();
  if (Hero_Hall_ShowsStoreroom()) Hero_Hall_RefreshTab3();
}

// Sets the visibility of the shared controls for the current tab, closes the choice of the order
// and then paints. The tab must be stored in the state before this call.
void Hero_Hall_RefreshTab() {
  const Page page = HeroHall();
  const int tab = state.m_tab;
  for (int i = kOwned; i <= kStoreroom; ++i) Show(page, "TabMark" + std::to_string(i), i == tab);
  Hero_Hall_ShowOrderPage(false);
  Show(page, "Sort", tab == kOwned);
  Show(page, "Heroes", tab != kStoreroom);
  Show(page, "Banner", tab == kOthers);
  Show(page, "Storeroom", tab == kStoreroom);
  Hero_Hall_ResetConsBag();
  Hero_Hall_RefreshOrderPage();
  Paint();
}

void Hero_Hall_EventChgTab(int tab) {
  state.m_tab = tab;
  Hero_Hall_RefreshTab();
}

// Goes through the heroes in order of power and opens the first one that passes `can`, with the
// focus on the matching button. Clearing the browsable heroes means that the page finds no
// neighbours in a list the player didn't come from.
void OpenStrongest(HeroFocus focus, bool (*can)(const BaseHero&)) {
  constexpr int kFirstHero = 2;  // every player owns this hero; the page shows what is missing
  state.m_browsableIDs.clear();
  const Heroes heroes = Hero_GetHeroListByOrderType(g_Hero_OrderType_Power);
  const auto found = std::ranges::find_if(heroes, [=](const auto& hero) { return can(*hero); });
  Hero_Detail_Open(found == heroes.end() ? kFirstHero : (*found)->id(), focus);
}
}  // namespace

void Hero_Hall_Open(int tab, int bagTab) {
  const Page page = UI_OpenFullPage(kHeroHall, "LC_HERO_HeroPreviewTitle");
  UI_SetCloseListener(page, [] { Hero_Hall_RedPointUpdateCallback(); });
  OnTouch(page, "Back", Hero_Hall_EventBack);
  OnTouch(page, "Close", Hero_Hall_EventBack);
  const char* const tabs[] = {"LC_HERO_Hero_Information_1", "LC_HERO_Hero_Information_2", "LC_HERO_Hero_Storeroom_Title"};
  for (int i = kOwned; i <= kStoreroom; ++i) {
    const std::string button = "Tab" + std::to_string(i);
    Say(page, button, tabs[i - 1]);
    OnTouch(page, button, [=] { Hero_Hall_EventChgTab(i); });
  }
  Hero_Hall_InitOrder(page);
  Hero_Hall_OpenConsBag(page);
  Hero_Hall_ChangeBagTab(bagTab);
  Hero_Hall_RefreshHeroBanner();
  // Comes after the order and the bag are set up, because changing the tab refreshes both at once.
  Hero_Hall_EventChgTab(tab);
  Heroes_Changed.on(page, Hero_Hall_RefreshList);
  Items_Changed.on(page, Paint);
  // New stars can affect the page for the order too, so it is refreshed along with the content.
  Stars_Changed.on(page, [] {
    Paint();
    Hero_Hall_RefreshOrderPage();
  });
}
void Hero_Hall_Close() { UI_ClosePageLayerByName(kHeroHall); }

bool Hero_Hall_ShowsStoreroom() { return state.m_tab == kStoreroom; }

void Hero_Hall_RefreshList() {
  const Page page = HeroHall();
  // Callers don't have to know whether the hall is open; without the page there is nothing to
  // fill.
  if (!page) return;
  if (state.m_tab == kOwned) Hero_Hall_RefreshTab1(page);
  if (state.m_tab == kOthers) Hero_Hall_RefreshTab2(page);
}

// Rows of heroes to get hold 0 or kToCompose instead of a hero ID. The test for a nonzero ID keeps
// rows with 0 from matching when no hero was chosen.
void Hero_Hall_PlayChgSlgFormationEffect() {
  for (const Node& row : UI_GetListView(HeroHall(), "Heroes").getItems())
    if (state.m_prepareChgHeroID && row.getIntUserData() == state.m_prepareChgHeroID)
      UI_PlayEffect(UI_GetNode(row, "Effect"), "UI_gobattle.bin");
}

// Doesn't wrap around. With the heroes 5, 9 and 7, forward from 9 gives 7, while forward from 7
// and back from 5 give 0. A hero who isn't in the list also gives 0.
int Hero_Hall_FindNextHeroID(int heroID, bool forward) {
  const std::vector<int>& heroes = state.m_browsableIDs;
  const auto found = std::ranges::find(heroes, heroID);
  if (found == heroes.end()) return 0;
  if (forward) return found + 1 == heroes.end() ? 0 : found[1];
  return found == heroes.begin() ? 0 : found[-1];
}

void Hero_Hall_OpenCanSLGLvupHero() {
  OpenStrongest(HeroFocus_RankUp, [](const BaseHero& hero) { return Hero_Hall_CheckHeroSLGCanLvup(hero).can; });
}
void Hero_Hall_OpenCanLvupHero() {
  OpenStrongest(HeroFocus_LevelUp, [](const BaseHero& hero) { return Hero_Hall_CheckHeroCanLvup(hero).can; });
}
void Hero_Hall_OpenCanAdvanceHero() {
  OpenStrongest(HeroFocus_Advance, [](const BaseHero& hero) { return Hero_Hall_CheckHeroCanAdvance(hero).can; });
}
// Looks at the level alone, so a hero whose training is already far along can be chosen.
void Hero_Hall_OpenCanTrainHero() {
  OpenStrongest(HeroFocus_Train, [](const BaseHero& hero) { return hero.level() >= Hero_Detail_GetTrainOpenLv(); });
}
// Opens the training page directly for the first hero in g_heroList who may train and is still
// below `rank`. With a rank of 3, a hero at 2 qualifies and one at 3 doesn't. If none qualifies,
// nothing opens.
void Hero_Hall_OpenStoryHeroTrain(int rank) {
  for (const auto& hero : g_heroList)
    if (hero->level() >= Hero_Detail_GetTrainOpenLv() && Hero_Hall_GetHeroTrainRank(hero) < rank)
      return Hero_Train_Open(hero->id());
}

// Gives an empty layout for a place below 1 or while the hall is closed.
Layout Hero_Hall_GetCacheItemByIndex(int place) { return place > 0 && HeroHall() ? ownRows.Same(place) : Layout(); }
Layout Hero_Hall_GetCacheItemByIndex1(int place) { return place > 0 && HeroHall() ? otherRows.Same(place) : Layout(); }
void Hero_Hall_PerClear() {
  ownRows.Clear();
  otherRows.Clear();
}

// Resets the state and registers the ways into the hall. Several task numbers share one opener,
// for example quest parameter 5 and mission class 503.
MODULE(Features, HeroHall) {
  state = {};
  Task_On(TaskBy::QuestParameter, 5, Hero_Hall_OpenCanSLGLvupHero, Campaign::Closes);
  Task_On(TaskBy::QuestParameter, 6, Hero_Hall_OpenCanLvupHero, Campaign::Closes);
  Task_On(TaskBy::QuestParameter, 7, Hero_Hall_OpenCanAdvanceHero, Campaign::Closes);
  Task_On(TaskBy::MissionClass, 503, Hero_Hall_OpenCanSLGLvupHero, Campaign::Closes);
  Task_On(TaskBy::MissionClass, 801, Hero_Hall_OpenCanTrainHero);
  Task_On(TaskBy::MissionClass, 802, Hero_Hall_OpenCanAdvanceHero, Campaign::Closes);
  Task_On(TaskBy::MissionClass, 804, Hero_Hall_OpenCanLvupHero, Campaign::Closes);
  Logout_OnCleanUp(LogoutPlace::Hero_Hall, Hero_Hall_PerClear);
  // The lambda is needed for the default arguments, which apply in a direct call but not through a
  // function pointer.
  Jump_On("openherohall", [] { Hero_Hall_Open(); });
  MainMenuBar_OnTouch(MenuBar::kHeroes, [] { Hero_Hall_Open(); });
}
