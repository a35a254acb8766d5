/*
 * Paints the tab from the titan it's given and keeps no state between calls.
 * TitanDetail_ShowStarTab works out the next star's cost and, from ownership, stars and fragments,
 * which parts are visible; the helpers fill them. A touch on the star button reads the titan again
 * by its id, then either asks for the star or, if a research is missing, offers to train the
 * soldiers concerned.
 */
#include "Enum/DataFile.h"
#include "Titan/Detail.h"
#include "Titan/Growth.h"
#include "Titan/ItemSources.h"
#include "Titan/Looks.h"
#include "UISystem/Attribute.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/Materials.h"
#include "UISystem/MessageBox.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "event/Stores.h"
#include "host/AccountData.h"
#include "protobuf/titan3.pb.h"
#include "store/Purchase.h"

// The tab with a titan's stars: their bonuses and the price of the next one. For a titan that the player doesn't own, it
// shows the price of the titan.

namespace {
void ShowStars(const Node& panel, int stars, bool highest) {
  // The highest star level is rounded up to a multiple of this: 7 gives (7 + 2) / 3 * 3 = 9, and 9
  // stays 9.
  constexpr int kTier = 3;
  Show(panel, "Arrow", !highest);
  Show(panel, "Then", !highest);
  // With the highest star, all three symbols are shown, even if the star level has fewer.
  Titan_ShowStarGroup(UI_GetNode(panel, "Now"), highest ? (stars + kTier - 1) / kTier * kTier : stars);
  Titan_ShowStarGroup(UI_GetNode(panel, "Then"), stars + 1);
}

// Lists the bonuses from the second star on, with those not yet reached in gray. A titan that
// isn't owned has one star, so its whole list is gray.
void ShowBonuses(const Node& panel, const Titan& titan) {
  constexpr Color kGray{141, 132, 127}, kBrown{61, 47, 36};
  const ListView list = UI_GetListView(panel, "Bonuses");
  // The same panel is painted repeatedly, so without this the rows would pile up.
  list.removeAllItems();
  for (int star = 2; star <= Titan_MostStars(titan); ++star) {
    const auto bonus = GetNumbers(GetGameData(DataFileTitanStarBuff, titan.id(), star).GetChar("Star_Buff"));
    const AttributeText text = bonus.empty() ? AttributeText() : AttributeOf(static_cast<int>(bonus[0][0]), 0);
    // A star without a bonus, or with an attribute that has no name, gets no row.
    if (text.name.empty()) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(panel, "BonusRow"));
    const bool reached = star <= titan.info->starlv();
    UI_GetImageView(row, "StarIcon").loadTexture(CommUIFunc_GetTitanStartIconByStarLv(star));
    UI_SetGray(UI_GetNode(row, "StarIcon"), !reached);
    Write(row, "BonusName", text.name);
    // Bonuses are stored in hundredths of a percent, so 1500 is shown as "+15%".
    Write(row, "Bonus", "+" + ToText(static_cast<double>(bonus[0][1]) / 100) + "%");
    for (const char* part : {"BonusName", "Bonus"}) UI_GetText(row, part).setTextColor(reached ? kBrown : kGray);
  }
}

// A star can require a research that opens a kind of soldier. Returns this soldier type if the research is missing, or else
// 0. Also returns 0 before the researches are received; then only the server checks them.
int MissingSoldier(const Titan& titan, int star) {
  const auto& researches = GetAccountData().GetResearchInfo();
  if (!researches.GetLen()) return 0;
  for (const auto& entry : GetEntries(titan.row.GetChar("TitanFix"))) {
    if (ToInt(entry[0]) != star) continue;
    // A short entry has no research, so the star is free of this condition. So is a star without
    // an entry.
    if (entry.size() < 5) return 0;
    const int level = researches.GetstResearchByType(ToInt(entry[3])).GetSubParam().GetInt("Level");
    // The fourth and fifth values are the research and its level, the second is the soldier type.
    // With the entry 3, 101, 0.5, 20, 4, the third star needs research 20 at level 4: at level 3
    // the result is 101, at level 4 it's 0.
    return level < ToInt(entry[4]) ? ToInt(entry[1]) : 0;
  }
  return 0;
}

// Composing a titan counts as its first star, so it's checked against star 1, while an owned titan
// is checked against the star after its current one.
void RaiseOrCompose(int titanId) {
  const Titan titan = Titan_Get(titanId);
  const int soldier = MissingSoldier(titan, titan.own ? titan.info->starlv() + 1 : 1);
  if (!soldier) return TitanDetail_AskForStar(titanId);
  const zgame::DataRow row = GetGameData(DataFileWarriorData, soldier);
  if (!row) return;
  const std::string name = GetGameTextChar(row.GetChar("STR_LC_N"));
  MessageBox_Ask(GameTextStringReplace(GetGameTextChar("LC_COMMON_Titan_Troop_Limit"), name, 1),
                 "LC_COMMON_Titan_Troop_Limit_Title", "LC_COMMON_Ok", [=] { Titan_Train(soldier); });
}

// The number of fragments is the limit for the quantity page, which isn't opened without any. The
// amount chosen there is sent with the exchange's id.
void ExchangePieces(int exchange, int item, int pieces) {
  if (pieces <= 0) return;
  Util_ExchangeMoreOpen(item, pieces, [=](int count) { Exchange_Send(exchange, count); });
}

// Lets the player exchange the fragments that a titan with all stars no longer needs.
void ShowExchange(const Node& panel, const Titan& titan, int64_t pieces) {
  const int exchange = titan.info->piecesexchangeid();
  const auto needed = GetItemList(GetGameData(DataFileItemExchange, std::to_string(exchange)).GetChar("NeedItem"));
  // The first needed item of the exchange is taken as the fragment. It's 0 if the exchange has no
  // row or needs nothing, and then the touch below does nothing.
  const int item = needed.empty() ? 0 : needed[0].id;
  UI_HelpOnTouch(panel, "ExchangeTip", "LC_COMMON_Tips_icon", "LC_COMMON_Colossus_evolution_D");
  Say(panel, "ExchangePieces", "LC_OTHER_exchange_code_button");
  Util_SetIconByItemID(UI_GetNode(panel, "ExchangeIcon"), item);
  Write(panel, "ExchangeCount", std::to_string(Util_GetItemCount(item)));
  OnTouch(panel, "ExchangePieces", [=, most = static_cast<int>(pieces)] {
    if (item) ExchangePieces(exchange, item, most);
  });
}

// Shows up to two prices, fragments and an extra item; an id of 0 or less means that there's no
// such price. An item leads to its sources only while the player has too few of it.
void ShowMaterials(const Node& panel, const TitanStarCost& cost, bool highest) {
  std::vector<Material> materials;
  for (const ItemCount& price : {cost.pieces, cost.extra}) {
    if (price.id <= 0) continue;
    const bool lacks = !highest && Util_GetItemCount(price.id) < price.count;
    const Action source = [item = price.id] { TitanDetail_OpenItemSourcePage(item); };
    materials.push_back({.price = price, .source = lacks ? source : Action(), .marked = false});
  }
  const Node slots = UI_GetNode(panel, "Materials");
  UI_ShowMaterials(slots, materials);
  // With all stars there's nothing left to pay, so the count is replaced by the owned amount
  // alone. This must follow UI_ShowMaterials, which fills the slots. Slot names count from 1, the
  // list from 0.
  for (size_t i = 0; highest && i < materials.size(); ++i)
    Write(UI_GetNode(slots, "Material" + std::to_string(i + 1)), "Count",
          "x" + std::to_string(Util_GetItemCount(materials[i].price.id)));
}
}  // namespace

void TitanDetail_ShowStarTab(const Node& panel, const Titan& titan) {
  const int stars = titan.info->starlv(), quality = titan.row.GetInt("Type");
  const bool highest = stars >= Titan_MostStars(titan);
  // Such a titan comes with the first payment, so the offer to buy takes the place of the
  // materials and the compose button.
  const bool firstPay = !titan.own && titan.row.GetInt("1stChargeGet") == 1;
  const TitanStarCost cost = Titan_CostOfStar(titan, titan.own ? stars + 1 : 1);
  const int64_t pieces = Util_GetItemCount(cost.pieces.id);

  Say(panel, "BonusTitle", "LC_COMMON_Titan_Detail_Star_BUFF_Detail");
  ShowStars(panel, stars, highest);
  ShowBonuses(panel, titan);
  Show(panel, "Materials", !firstPay);
  // Ownership is part of the condition, so a titan that isn't owned keeps its price and the links
  // to sources.
  ShowMaterials(panel, cost, titan.own && highest);

  Show(panel, "FirstPay", firstPay);
  Say(panel, "FirstPayText", "LC_IAP_Package48_D");
  OnTouch(panel, "BuyFirst", [] { GameLogic_IapListReq(); });

  // Only owned titans of Type 4 or 5 with all their stars can trade fragments, and only if their
  // data allows it.
  const bool canExchange = titan.own && highest && (quality == 4 || quality == 5) && titan.info->canexchangepiece();
  Show(panel, "Exchange", canExchange);
  Show(panel, "ExchangeTip", canExchange);
  if (canExchange) ShowExchange(panel, titan, pieces);

  const bool canCompose = pieces >= cost.pieces.count || Util_GetItemCount(cost.extra.id) >= cost.extra.count;
  // An owned titan has the button until its highest star, even with too few fragments. For others,
  // exactly one of "FirstPay", "StarUp" and "NotOwned" is visible.
  Show(panel, "StarUp", titan.own ? !highest : !firstPay && canCompose);
  Show(panel, "NotOwned", !titan.own && !firstPay && !canCompose);
  Say(panel, "NotOwned", "LC_HERO_Hero_Information_2");
  Say(panel, "StarUp", titan.own ? "LC_OTHER_Advanced_Button" : "LC_OTHER_Synthesis_Button");
  OnTouch(panel, "StarUp", [id = titan.id()] { RaiseOrCompose(id); });
}
