/*
 * Shows the page of all treasures with three tabs: the owned ones, the others with their
 * fragments, and the collections. Halidom_RefreshMainPage empties the lists and fills only the
 * current tab, so the handlers first change m_CurrViewTab or the filters and then call it. The
 * filters themselves are kept by the functions of Halidom/Lists.h, and closing the page or going
 * on to the chests or the bag removes them. Refreshing does nothing while the page is closed.
 */
#include "Halidom/MainPage.h"

#include "Enum/DataFile.h"
#include "Halidom/Bag.h"
#include "Halidom/CollectionPage.h"
#include "Halidom/Collections.h"
#include "Halidom/Detail.h"
#include "Halidom/Growth.h"
#include "Halidom/Lists.h"
#include "Halidom/Looks.h"
#include "Halidom/Lottery.h"
#include "Halidom/Raise.h"
#include "UISystem/Attention.h"
#include "UISystem/Changed.h"
#include "UISystem/ChooseBuffs.h"
#include "UISystem/Description.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"

namespace {
// The values are also the numbers in the names of the controls, such as Tab1 and TabMark1, so they
// must stay consecutive from 1.
enum : int { kOwn = 1, kOthers, kCollections };
int m_CurrViewTab = kOwn;

Page Opened() { return UI_GetPageLayerByName(kHalidomMain); }

void FillOwn(const Node& cell, int id) {
  const Treasure treasure = Treasure_Get(id);
  Treasure_ShowIcon(cell, treasure);
  // The arrow appears if at least one step is affordable: the next level, the next star or the
  // next blessing.
  UI_FloatMark(UI_GetNode(cell, "Up"), HalidomDetail_SubTabShowLevelUpTips(treasure) ||
                                           HalidomDetail_SubTabShowStarUpTips(treasure) ||
                                           HalidomDetail_SubTabShowStarUpTips(treasure, true));
  Write(cell, "Level", std::to_string(treasure.level));
  Show(cell, "Favourite", treasure.favourite);
  Show(cell, "New", treasure.isNew);
  OnTouch(cell, "Detail", [=] { Halidom_OpenDetailPageByID(id); });
}

void FillOther(const Node& cell, int id, bool ready) {
  const Treasure treasure = Treasure_Get(id);
  const ItemCount pieces = Treasure_Pieces(treasure.row);
  const int64_t held = Util_GetItemCount(pieces.id);
  Treasure_ShowIcon(cell, treasure);
  UI_GetLoadingBar(cell, "Bar").setPercent(Percent(held, pieces.count));
  Write(cell, "Pieces", std::to_string(held) + "/" + std::to_string(pieces.count));
  Show(cell, "Compose", ready);
  Say(cell, "ComposeText", "LC_OTHER_Synthesis_Button");
  // Composing is sent as a request for a star. The response handler sees that the treasure wasn't
  // owned before and reports it as composed. If fragments are still lacking, a touch opens their
  // details instead.
  OnTouch(cell, "Detail", [=] { ready ? Treasure_RaiseStar(id) : Halidom_BagOpenDetail(id); });
}

void ShowOwn(const Page& page) {
  const std::vector<int> own = Halidom_GetOwnList();
  const Node panel = UI_GetNode(page, "Own");
  const ListView list = UI_GetListView(panel, "List");
  for (size_t i = 0; i < own.size(); ++i) FillOwn(UI_AddCell(list, UI_GetNode(panel, "Row"), i), own[i]);
  // An empty list has two causes: either the filter hides everything, which is said in a text, or
  // the player owns nothing yet and is shown the way to the chests.
  Show(page, "None", own.empty() && Halidom_IsFiltered(kFilterOwn));
  Say(page, "None", "LC_TREASURE_T_Treasure_tip3");
  Show(panel, "GoToChest", own.empty() && !Halidom_IsFiltered(kFilterOwn));
}

void ShowOthers(const Page& page) {
  const std::vector<int> ready = Halidom_GetReadyToComposeList(), missing = Halidom_GetNotOwnList();
  const Node panel = UI_GetNode(page, "Others");
  const ListView list = UI_GetListView(panel, "List");
  // One index runs through both loops: with two treasures ready to compose, the missing ones start
  // at cell 2.
  size_t index = 0;
  for (const int id : ready) FillOther(UI_AddCell(list, UI_GetNode(panel, "Row"), index++), id, true);
  for (const int id : missing) FillOther(UI_AddCell(list, UI_GetNode(panel, "Row"), index++), id, false);
  Show(page, "None", index == 0);
  Say(page, "None", "LC_TREASURE_T_Treasure_tip5");
}

// Returns the first bonus of each level as text, such as "Infantry attack+6%". Levels with the same bonus are added up. The
// text ends with the bonus of the last level.
std::string BonusText(std::vector<TreasureBuffs> levels) {
  for (size_t i = 0; i + 1 < levels.size(); ++i)
    for (size_t k = 0; k < std::min(levels[i].size(), levels[i + 1].size()); ++k)
      if (levels[i + 1][k].id == levels[i][k].id) levels[i + 1][k].amount += levels[i][k].amount;
  std::string text;
  for (const TreasureBuffs& level : levels) {
    const bool last = level[0].id == levels.back()[0].id;
    const TreasureBuff& buff = last ? levels.back()[0] : level[0];
    text += buff.name() + "+" + buff.value();
    // The total of the last bonus has just been written, so the remaining levels with it would
    // only repeat it.
    if (last) break;
    text += "\n";
  }
  return text;
}

void ShowCollections(const Page& page) {
  for (const auto& [id, row] : Halidom_GetCollectData()) {
    const Layout line = UI_AddRow(UI_GetListView(UI_GetNode(page, "Collections"), "List"), UI_GetNode(page, "Collection"));
    const TreasureGroup group = Halidom_GetGroupBuff(id);
    Say(line, "Title", group.name);
    Write(line, "Bonus", BonusText(group.levels));
    // The first member stands for the whole collection, so a collection needs at least one.
    Treasure_ShowIcon(line, Treasure_Get(Halidom_GroupMembers(row)[0]));
    // Halidom_ClickGroup is passed without an ID, so the control carries it.
    UI_GetNode(line, "Open").setIntUserData(id);
    OnTouch(line, "Open", Halidom_ClickGroup);
  }
}

void ChooseTab(int tab) {
  m_CurrViewTab = tab;
  if (tab == kCollections) Halidom_BondListReq();
  Haildom_ClearFilterType();
  // Going to one of the two lists removes the filter of the other. The collections leave both
  // filters as they are.
  if (tab == kOwn) Halidom_ShowAll(kFilterOthers);
  if (tab == kOthers) Halidom_ShowAll(kFilterOwn);
  Halidom_RefreshMainPage();
}

// The filters go first, so that the page being opened finds complete lists. The refresh then
// brings the main page underneath in line with them.
void OpenUnfiltered(void (*open)()) {
  Halidom_TempHalidomData();
  open();
  Halidom_RefreshMainPage();
}

// Set as the close listener of the page, so Close doesn't repeat these steps and adds only the way
// back to the event.
void ResetAfterClose() {
  Halidom_ClearData();
  Haildom_ClearFilterType();
  Halidom_TempHalidomData();
}
void Close() {
  UI_ClosePageLayerByName(kHalidomMain);
  EventGotoType();
}

void FilterBy(const ChosenBuffs& buffs) {
  // The new choice replaces the old one. Without this, the bonuses chosen earlier would be added
  // to it.
  Haildom_ClearFilterType();
  std::ranges::for_each(buffs, HaildomSetFilterBuff);
}
}  // namespace

void Halidom_OpenHalidomMainPage() {
  const Page page = UI_CreatePageLayerByFileName(kHalidomMain);
  m_CurrViewTab = kOwn;
  UI_SetCloseListener(page, ResetAfterClose);
  Outdated.on(page, Treasure_AskList);
  UI_LeaveOnTouch(page, "Close", Close);
  Say(page, "Title", "LC_TREASURE_T_Treasure_N");
  UI_HelpOnTouch(page, "Help", "LC_TREASURE_T_Treasure_N", "LC_TREASURE_T_Treasure_D");
  const char* const tabs[] = {"LC_HERO_Hero_Information_1", "LC_HERO_Hero_Information_2", "LC_TREASURE_T_Treasure_group"};
  for (int tab = kOwn; tab <= kCollections; ++tab) {
    Say(page, "Tab" + std::to_string(tab), tabs[tab - 1]);
    OnTouch(page, "Tab" + std::to_string(tab), [=] { ChooseTab(tab); });
  }
  Say(page, "Chests", "LC_TREASURE_T_Treasure_Chest");
  // The inner lambda is needed because a function pointer doesn't carry the default arguments of
  // Halidom_LotteryReq.
  OnTouch(page, "Chests", [] { OpenUnfiltered([] { Halidom_LotteryReq(); }); });
  Say(page, "Bag", "LC_TREASURE_T_Treasure_bag");
  OnTouch(page, "Bag", [] { OpenUnfiltered(Halidom_OpenHalidomBagPage); });
  for (const char* closed : {"Closed1", "Closed2"}) Say(page, closed, "LC_COMMON_function_closed");

  for (const auto& [panel, lists] : {std::pair{"Own", kFilterOwn}, {"Others", kFilterOthers}}) {
    Say(UI_GetNode(page, panel), "Filter", "LC_ALLIANCE_guild_filter");
    OnTouch(UI_GetNode(page, panel), "Filter", [lists = lists] { Halidom_OpenAdvFilterPage(lists); });
  }
  Say(page, "BuffList", "LC_TREASURE_T_Treasure_bonus");
  OnTouch(page, "BuffList", Halidom_OpenBuffList);
  Say(page, "ChestTitle", "LC_TREASURE_T_Treasure_Chest");
  Say(page, "ChestName", "LC_TREASURE_T_Treasure_chest1");
  Say(page, "ChestTip", "LC_TREASURE_T_Treasure_tip4");
  OnTouch(page, "ToChest", [] { Halidom_LotteryReq(); });

  Halidom_RefreshMainPage();
  Treasures_Changed.on(page, Halidom_RefreshMainPage);
  Items_Changed.on(page, Halidom_RefreshMainPage);
}

void Halidom_RefreshMainPage() {
  const Page page = Opened();
  if (!page) return;
  for (int tab = kOwn; tab <= kCollections; ++tab) Show(page, "TabMark" + std::to_string(tab), tab == m_CurrViewTab);
  Show(page, "ComposeDot", !Halidom_GetReadyToComposeList().empty());
  Show(page, "Own", m_CurrViewTab == kOwn);
  Show(page, "Others", m_CurrViewTab == kOthers);
  Show(page, "Collections", m_CurrViewTab == kCollections);
  Show(page, "Cuts", m_CurrViewTab != kCollections);
  // This text is shared by the first two tabs. The collections don't set it, so it would stay
  // visible from the tab before.
  Show(page, "None", false);
  // The tabs add rows to their lists, so without this each refresh would show the rows again below
  // the old ones.
  for (const char* panel : {"Own", "Others", "Collections"})
    UI_GetListView(UI_GetNode(page, panel), "List").removeAllItems();
  if (m_CurrViewTab == kOwn) return ShowOwn(page);
  if (m_CurrViewTab == kOthers) return ShowOthers(page);
  ShowCollections(page);
}

void Halidom_LotteryIsthereFree(int64_t freeTime) {
  // The answer of the raffle can arrive while this page is closed, and there is nothing to mark
  // then.
  if (const Page page = Opened()) Show(page, "FreeDraw", freeTime <= GetCurrServerTime());
}

void Halidom_OpenDetailPageByID(int id) {
  // The list comes first, because the index set below is a position in it. It is the filtered
  // list, so the detail page gets the same treasures that the player sees here.
  HalidomDetail_SetViewList(Halidom_GetOwnList());
  HalidomDetail_SetViewType(ENUM_HALIDOM_OWN);
  HalidomDetail_SetViewIndex(HalidomDetail_GetViewDataById(id));
  HalidomDetail_OpenPage();
}

void Halidom_OpenAdvFilterPage(int lists) {
  // Filters add up, so a new choice on top of an old one would show only treasures that pass both.
  // The old filter is therefore removed before the player chooses again.
  if (Haildom_GetFilterBuffSize()) Halidom_ShowAll(lists);
  Halidom_RefreshMainPage();
  std::vector<BuffName> buffs;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTreasureBuffDes); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileTreasureBuffDes, i);
    buffs.push_back({row.GetInt("ID"), GetGameTextChar(row.GetChar("Buff_Desc"))});
  }
  // Ignores its argument: Halidom_FilterBuffSort uses the stored choice, which FilterBy fills.
  const auto filter = [=](const ChosenBuffs&) {
    Halidom_FilterBuffSort(lists);
    Halidom_RefreshMainPage();
  };
  ChooseBuffs(buffs, Haildom_GetFilterBuff(), true, filter, FilterBy);
}

MODULE(Features, HalidomMainPage) { m_CurrViewTab = kOwn; }
