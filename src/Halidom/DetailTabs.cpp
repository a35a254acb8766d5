/*
 * Fills the three tabs on the page of a treasure. HalidomDetail_RefreshSubTab is the way in: it
 * reads the shown treasure and the chosen tab, hides the contents of the tabs, and lets ShowLevels
 * or ShowStars show theirs again. Stars and blessings share ShowStars and differ by the StarTab
 * that it gets. Both functions write their bonuses to the same rows through ShowBuffs. No state is
 * kept here between refreshes, apart from the values that the exchange button carries for its
 * handler.
 */
#include "Halidom/DetailTabs.h"

#include "Halidom/Buffs.h"
#include "Halidom/Detail.h"
#include "Halidom/Exchange.h"
#include "Halidom/Growth.h"
#include "Halidom/Raise.h"
#include "UISystem/Attention.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Materials.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Numbered.h"

namespace {
Page Opened() { return UI_GetPageLayerByName(kHalidomDetail); }

// Shows the current bonuses and those after the next step. If `next` is empty, only the current ones.
void ShowBuffs(const Page& page, const TreasureBuffs& now, double times, const TreasureBuffs& next, double nextTimes) {
  constexpr int kRows = 3;
  for (int i = 1; i <= kRows; ++i) {
    const Node row = UI_GetNode(page, "Buff" + std::to_string(i));
    row.setVisible(i <= static_cast<int>(now.size()));
    // Without a next value, "Next" repeats the current one while "Now" and the arrow are hidden,
    // so a single number remains in the row.
    const bool rises = i <= static_cast<int>(next.size());
    const std::string value = At(now, i).exactValue(times);
    Write(row, "BuffName", At(now, i).name());
    Write(row, "Now", value);
    Write(row, "Next", rises ? At(next, i).exactValue(nextTimes) : value);
    for (const char* part : {"Now", "BuffArrow"}) Show(row, part, rises);
  }
}

// ---- Levels

void ShowLevels(const Page& page, const Treasure& treasure) {
  const Node panel = UI_GetNode(page, "Levels");
  const zgame::DataRow next = Treasure_LevelRow(treasure.id, treasure.level + 1);
  // A further level needs both a row in the table and room below the cap, which depends on the
  // stars.
  const bool rises = next && treasure.level < Treasure_LevelCap(treasure);
  const int64_t need = (rises ? next : Treasure_LevelRow(treasure.id, treasure.level)).GetInt64("NeedExp");
  // At the last possible level, both numbers are the NeedExp of the current row: if that is 500,
  // the text reads 500/500 and the bar is full.
  const int64_t exp = rises ? treasure.exp : need;
  // A new level doesn't change the stars, so the same factor applies to the bonuses before and
  // after.
  const double times = HalidomDetail_GetStarBuff(treasure.id, treasure.star);
  ShowBuffs(page, HalidomDetail_GetLevelBuff(treasure.id, treasure.level), times,
            rises ? HalidomDetail_GetLevelBuff(treasure.id, treasure.level + 1) : TreasureBuffs(), times);

  panel.setVisible(true);
  UI_GetLoadingBar(panel, "Bar").setPercent(rises ? Percent(exp, need) : 100);
  Write(panel, "Exp", std::to_string(exp) + "/" + std::to_string(need));
  Write(panel, "Level", LevelText(treasure.level));
  Write(panel, "NextLevel", LevelText(treasure.level + 1));
  for (const char* part : {"LevelArrow", "NextLevel", "Items", "Auto"}) Show(panel, part, rises);
  Show(panel, "MostLevel", !rises);
  Say(panel, "MostLevel", "LC_TREASURE_T_Treasure_levelmax");
  Say(panel, "ItemsTitle", "LC_COMMON_Titan_Detail_EXP_Item_Title");
  Say(panel, "Auto", "LC_COMMON_Titan_Detail_Quick_Upgrade");
  // The handler outlives this call, so it captures a copy of the ID.
  const int id = treasure.id;
  const bool any =
      ExpItems_Show(UI_GetNode(panel, "Items"), m_ExpItemList, [=](int item) { Treasure_UseExpItem(id, item); });
  UI_GetButton(panel, "Auto").setEnabled(any);
  OnTouch(panel, "Auto", Treasure_AskForNextLevel);
}

// ---- Stars and blessings

struct StarTab {
  int earlierStars;  // the stars from before this tab: 0, or 5 for blessings
  // starCount is the number of places in this tab. maxStar is compared with treasure.star, so for
  // blessings it includes the five normal stars.
  int starCount, maxStar;
  const char *picture, *raiseKey, *maxStarKey;
};

// `stars` counts from the start of the tab: a treasure with 7 stars lights two on the blessing
// tab, and 0 lights none.
void ShowFigure(const Node& panel, int stars, const StarTab& tab) {
  for (int i = 1; i <= kStars; ++i) {
    const ImageView star = UI_GetImageView(panel, "Light" + std::to_string(i));
    star.setVisible(i <= stars);
    star.loadTexture(tab.picture);
  }
}

void ShowFactors(const Node& panel, int treasure, int star, const StarTab& tab) {
  for (int i = 1; i <= kStars; ++i) {
    const Node factor = UI_GetNode(panel, "Factor" + std::to_string(i));
    factor.setVisible(i <= tab.starCount);
    // The rows number normal stars and blessings in one series, so place 2 of the blessing tab
    // reads star 5 + 2 = 7.
    Write(factor, "Times", "x" + Treasure_StarRow(treasure, tab.earlierStars + i).GetChar("Star_Buff"));
    Show(factor, "Lit", star >= tab.earlierStars + i);
  }
}

// Shows the items for a star. If there are three kinds, the shards of the quality below come first, and the shards of the
// treasure's own quality last.
void ShowCost(const Node& panel, const Treasure& treasure, int star) {
  std::vector<ItemCount> cost = Treasure_StarCost(treasure.id, star);
  const int universal = HalidomDetail_GetItemID(treasure.quality()),
            lesser = HalidomDetail_GetItemID(treasure.quality() - 1);
  // Items with the same rank keep their order. With three kinds, the lesser shard ranks 0, the
  // treasure's own shard 2 and other items 1. With fewer kinds, the own shard ranks 0 and so comes
  // before the other items.
  std::ranges::stable_sort(cost, {}, [&](const ItemCount& item) {
    if (item.id == lesser) return 0;
    if (item.id != universal) return 1;
    return cost.size() > 2 ? 2 : 0;
  });
  // At the highest star, the caller passes the star already reached. Its items are still listed,
  // but with a price of 0 and without a link to their sources.
  const bool rises = star > treasure.star;
  std::vector<Material> materials;
  for (const ItemCount& item : cost) {
    Action source;
    if (rises && Util_GetItemCount(item.id) < item.count) {
      // The hint tells the source page which fragments can be exchanged for the missing item. An
      // item that isn't one of the two shards gets kNoExchange.
      const int hint = item.id == universal ? kExchangeOwn : item.id == lesser ? kExchangeLesser : kNoExchange;
      source = [=, quality = treasure.quality()] { HalidomDetail_OpenItemSourcePage(item.id, quality, hint); };
    }
    materials.push_back({.price = {item.id, rises ? item.count : 0}, .source = source});
  }
  UI_ShowMaterials(panel, materials);
  if (rises) return;
  // Replaces the counts for the price of 0 with the owned amounts, so this has to come after
  // UI_ShowMaterials.
  for (size_t i = 0; i < cost.size(); ++i)
    if (const Node slot = UI_Find(panel, "Material" + std::to_string(i + 1)))
      Write(slot, "Count", "x" + std::to_string(Util_GetItemCount(cost[i].id)));
}

void ShowExchange(const Node& panel, const Treasure& treasure) {
  const int pieces = treasure.row.GetInt("PiecesID"), universal = HalidomDetail_GetItemID(treasure.quality());
  const int rate = Treasure_ExchangeRate(treasure.quality());
  // The division rounds down: 25 fragments at a rate of 10 give 2 exchanges. Without a shard or a
  // rate the result is 0, which avoids a division by zero and disables the button.
  const int64_t times = universal && rate ? Util_GetItemCount(pieces) / rate : 0;
  UI_ShowCost(UI_GetNode(panel, "Given"), {pieces, rate});
  UI_ShowCost(UI_GetNode(panel, "Taken"), {universal, 0});
  Write(UI_GetNode(panel, "Taken"), "Count", std::to_string(Util_GetItemCount(universal)));
  const Button exchange = UI_GetButton(panel, "DoExchange");
  Say(panel, "DoExchange", "LC_OTHER_exchange_code_button");
  exchange.setEnabled(times > 0);
  // The button carries the exchange to its readers: the shard as int, the number of exchanges as
  // int64 and the fragment as string. Halidom_ClickExchange and GoToExchange both depend on this
  // layout, so change them together.
  exchange.setIntUserData(universal);
  exchange.setInt64UserData(times);
  exchange.setStringUserData(std::to_string(pieces));
  exchange.addTouchEventListener(Halidom_ClickExchange);
}

void ShowStars(const Page& page, const Treasure& treasure, const StarTab& tab) {
  const Node panel = UI_GetNode(page, "Stars");
  const bool rises = treasure.star < tab.maxStar;
  // On the star tab, an awakened treasure stays at the normal limit: with 7 stars and a limit of
  // 5, star is 5 and rises is false. The copy passes the same clamped star on to the bonuses and
  // the cost.
  const int star = std::min(treasure.star, tab.maxStar);
  Treasure shown = treasure;
  shown.star = star;
  HalidomDetail_MaxStarAddPoint(shown, !rises);

  panel.setVisible(true);
  Say(panel, "StarsTitle", "LC_TREASURE_T_Treasure_starbuff");
  ShowFigure(UI_GetNode(panel, "StarsNow"), star - tab.earlierStars, tab);
  ShowFigure(UI_GetNode(panel, "StarsNext"), star - tab.earlierStars + 1, tab);
  ShowFactors(panel, treasure.id, star, tab);
  for (const char* part : {"StarsNext", "StarsArrow", "Raise"}) Show(panel, part, rises);
  Show(panel, "MostStars", !rises);
  Say(panel, "MostStars", tab.maxStarKey);
  Say(panel, "Raise", tab.raiseKey);
  OnTouch(panel, "Raise", [id = treasure.id] { Treasure_RaiseStar(id); });

  // Once stars and level reach their limits, the star tab offers to exchange fragments in place of
  // showing a cost. The blessing tab still shows its cost. The check uses the real treasure, not
  // the clamped copy.
  const bool exchanges = Treasure_IsFull(treasure) && !tab.earlierStars;
  Show(panel, "Cost", !exchanges);
  Show(panel, "Exchange", exchanges);
  if (exchanges) return ShowExchange(UI_GetNode(panel, "Exchange"), treasure);
  ShowCost(UI_GetNode(panel, "Cost"), shown, rises ? star + 1 : star);
}
}  // namespace

// The level bonuses are the same on both sides, and just the star factor differs. The rows are
// looked up on the open page, so the page must exist.
void HalidomDetail_MaxStarAddPoint(const Treasure& treasure, bool isMaxStarLV) {
  const TreasureBuffs buffs = HalidomDetail_GetLevelBuff(treasure.id, treasure.level);
  ShowBuffs(Opened(), buffs, HalidomDetail_GetStarBuff(treasure.id, treasure.star), isMaxStarLV ? TreasureBuffs() : buffs,
            HalidomDetail_GetStarBuff(treasure.id, treasure.star + 1));
}

void HalidomDetail_RefreshSubTab() {
  const Page page = Opened();
  const Treasure treasure = HalidomDetail_Shown();
  if (!page || !treasure) return;
  const int tab = HalidomDetail_Tab();
  // The marks follow the order of the tabs, and they stay off for a treasure that isn't owned.
  const bool marks[] = {HalidomDetail_SubTabShowLevelUpTips(treasure), HalidomDetail_SubTabShowStarUpTips(treasure),
                        HalidomDetail_SubTabShowStarUpTips(treasure, true)};
  for (int i = ENUM_HALIDOM_LEVEL_UP; i <= ENUM_HALIDOM_GEAR; ++i) {
    Show(page, "TabMark" + std::to_string(i), i == tab);
    UI_FloatMark(UI_GetNode(page, "TabUp" + std::to_string(i)), marks[i - 1]);
  }
  // Hidden first because the tabs share the bonus rows, and because a treasure that isn't owned
  // returns below with none of these shown.
  for (const char* part : {"Levels", "Stars", "Buff1", "Buff2", "Buff3"}) Show(page, part, false);
  if (!treasure.own) return;
  const int quality = treasure.quality();
  switch (tab) {
    case ENUM_HALIDOM_LEVEL_UP: return ShowLevels(page, treasure);
    case ENUM_HALIDOM_STAR_UP:
      return ShowStars(page, treasure,
                       {0, kStars, Treasure_MaxStar(quality), "ui_icon_Skin_star_light.png", "LC_TREASURE_T_Treasure_starup",
                        "LC_TREASURE_T_Treasure_starmax"});
    case ENUM_HALIDOM_GEAR:
      return ShowStars(page, treasure,
                       {kStars, kBlessings, Treasure_MaxBlessing(quality), "ui_icon_RedStar_light.png",
                        "LC_TREASURE_T_Treasure_awaken", "LC_TREASURE_T_Treasure_awakenmax"});
  }
}
