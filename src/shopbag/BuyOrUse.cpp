/*
 * Opens the quantity page on which the player buys an item, uses it or gives it to someone else.
 * ShopBag_BuyOrUseMoreOpen settles the cases that need no such page, then hands over to OpenToBuy
 * or OpenToUse. Each of these fills a QuantityOptions and passes a callback that gets the chosen
 * count. The callbacks can run after these functions have returned, so they hold copies of the
 * item, the recipient and the stage.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/ItemUse.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "Valhalla/Valhalla.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/GameData.h"
#include "event/quests/DiamondDiscount.h"
#include "generalbattle/Chapter.h"
#include "generalbattle/StageDetail.h"
#include "outside/Material.h"
#include "protobuf/chapter2.pb.h"
#include "shopbag/Gifts.h"
#include "shopbag/UseItem.h"

namespace {
constexpr int EliteItemID = 17901, TreasureItemID = 17902;  // give one more attempt at a stage of the campaign
constexpr int kObol = 17903;                                // players can buy up to 500 of them at once

bool IsChest(int operation) {
  return operation == ITEM_OP_SEVEN_DAY_BOX || operation == ITEM_OP_CHEST || operation == ITEM_OP_LARGE_CHEST;
}

// Returns whether the page for missing spear points offers this item.
bool GivesRebelPoints(int itemID) {
  // An item counts if either table lists it for RES_REBEL_POINT. A table without that key offers
  // nothing.
  const auto has = [=](const std::map<int, std::vector<int>>& offered) {
    const auto items = offered.find(RES_REBEL_POINT);
    return items != offered.end() && std::ranges::count(items->second, itemID);
  };
  return has(g_Material_Single_1_tableUnBuyResList) || has(g_Material_Single_1_tableResList);
}
// Returns how many items fill up the player's spear points. value: the points that one item gives.
int64_t MostRebelPoints(int64_t value) {
  // Points above the maximum count as 0 missing, not as a negative number.
  const int64_t missing =
      std::max<int64_t>(AccountData_GetMaxResRebelPoint() - AccountData_GetResNumByType(RES_REBEL_POINT), 0);
  // Rounds up, so the last item may go past the maximum: with 100 points missing and 30 per item,
  // (100 + 29) / 30 = 4. With 0 missing it gives 0. An item without a positive value gets INT_MAX,
  // which leaves the caller's limit as it is and avoids a division by zero.
  return value > 0 ? (missing + value - 1) / value : INT_MAX;
}

// For a gift, the player's own spear points and the limit for chests don't matter.
int MostToUse(int itemID, const zgame::DataRow& item, const Recipient& to) {
  constexpr int64_t kAtOnce = 5000;
  // The cap of 5000 also makes the casts to int below lossless.
  int64_t most = std::min(Util_GetItemCount(itemID), kAtOnce);
  if (to) return static_cast<int>(most);
  const int operation = item.GetInt("INT_OpType");
  // The limits add up: each one can only lower the result of those before it.
  if (GivesRebelPoints(itemID)) most = std::min(most, MostRebelPoints(item.GetInt64("INT_OpValue")));
  if (IsChest(operation)) most = std::min<int64_t>(most, ShopBag_GetBoxBatchUseMaxLimit());
  return static_cast<int>(most);
}

// The recipient is checked first, so a gift is sent even if a stage is given. After that, a
// dungeonID other than 0 sends whatever item it is to AddChallenges, so it must be 0 for ordinary
// use.
void Use(int itemID, int count, const Recipient& to, int dungeonID) {
  if (to) return ShopBag_Give(itemID, count, to, SEND_GIFT_FLAG_BAG);
  if (dungeonID) return AddChallenges(dungeonID, itemID, count);
  if (GetGameData(DataFileItem, itemID).GetInt("INT_OpType") == ITEM_OP_DIVINITY_POINTS)
    return DivinityPointsUseLimit(itemID, count);
  Util_UseItem(itemID, count);
}

// Shows how much of a resource the items contain.
void ShowValue(QuantityOptions& options, const zgame::DataRow& item) {
  const int resource = ResourceOfItem(item.GetInt("INT_OpType"));
  if (!resource) return;
  options.valueIcon = CommUIFunc_GetSmallIconByResType(resource);
  // The value is copied into the callback, which multiplies it as a 64-bit number: 50000 per item
  // and a count of 99 show 4950000.
  options.value = [value = item.GetInt64("INT_OpValue")](int count) { return Whole(value * count); };
}

void OpenToBuy(int itemID, const zgame::DataRow& item, const Recipient& to) {
  constexpr int kMost = 99, kMostObols = 500;
  const zgame::DataRow goods = GetGameData(DataFileShop, item.GetChar("ItemID"));
  // An item without a row in the shop's data has no price, so the page isn't opened.
  if (!goods) return Tip("LC_COMMON_NotForSale");
  QuantityOptions options;
  options.title = options.caption = to ? "LC_COMMON_buy_and_sent_gift_button" : "LC_COMMON_Get";
  ShowValue(options, item);
  if (itemID == kObol) options.name = item.GetChar("STR_LC_E");
  const double discount = Event_UseDiamondDiscount(false, bool(to));
  // The conversion is applied to the total and not to the price of one item, so fractions add up
  // first: 9.5 for one item and a count of 3 pass on 28.5.
  options.price = [price = goods.GetInt("INT_ShopPrice") * discount](int count) {
    return ShopBag_PriceStr(GetIntPartOfNumber(price * count));
  };
  const auto buy = [=](int count) {
    // The discount can start or end while the page is open. The page then opens again with the new
    // price, and nothing is bought at a price that the player hasn't seen.
    if (Event_UseDiamondDiscount(false, bool(to)) != discount) return OpenToBuy(itemID, item, to);  // the price has changed
    if (to) return ShopBag_Give(itemID, count, to, SEND_GIFT_FLAG_BUY);
    Util_BuyItem(itemID, count);
  };
  Util_ExchangeMoreOpen(itemID, itemID == kObol ? kMostObols : kMost, buy, options);
}

void OpenToUse(int itemID, const zgame::DataRow& item, const Recipient& to, int dungeonID) {
  const int most = MostToUse(itemID, item, to);
  QuantityOptions options;
  options.title = to ? "LC_COMMON_sent_gift_button" : "LC_COMMON_Use";
  options.caption = to ? "LC_COMMON_sent_gift_button" : "LC_COMMON_Ok";
  ShowValue(options, item);
  // The least count is 1, or 0 if nothing can be used, so that it doesn't exceed the most.
  options.least = std::min(most, 1);
  // Chests start at the highest count instead, and the page also gets the batch limit itself.
  if (!to && IsChest(item.GetInt("INT_OpType"))) {
    options.first = most;
    options.limit = ShopBag_GetBoxBatchUseMaxLimit();
  }
  Util_ExchangeMoreOpen(
      itemID, most, [=](int count) { Use(itemID, count, to, dungeonID); }, options);
}
}  // namespace

void ShopBag_BuyOrUseMoreOpen(int itemID, bool buy, const Recipient& to, int dungeonID) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemID);
  if (!item) return;
  // This comes before the branch for buying, so it holds for buying, using and giving alike.
  if (item.GetInt("INT_OpType") == ITEM_OP_DIVINITY_POINTS && !Valhalla_HasRespawnTroops())
    return Tip("LC_COMMON_Super_Hospital_Tips_1");
  if (buy) return OpenToBuy(itemID, item, to);
  const bool needsDungeon = itemID == EliteItemID || itemID == TreasureItemID;
  // Without a stage there is nothing to add an attempt to, so the page of chapters opens instead.
  // Buying and giving need no stage and aren't stopped here.
  if (needsDungeon && !to && !dungeonID) return generalbattle_tryOpenChapterPage();
  OpenToUse(itemID, item, to, dungeonID);
}
