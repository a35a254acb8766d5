/*
 * Keeps a mark on one big prize while the player browses the rounds, and turns it into a wish only
 * when Ok is touched. Event_SummerPartyRewardOpen fills the list and sets the first mark,
 * ToggleChoice moves it, and Wish passes it to CardFlip_WishFor. The prizes left under the cards
 * take another path: CardFlip_AskForRest sends a request, and the handler of the response stores
 * the list and then opens the page that reads it. Both paths share `state`, which the module sets
 * back to empty.
 */
#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/shops/CardFlip.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"

// Two pages of the card game: the big prizes of all rounds, where the player chooses a wish, and the prizes that are left
// under the cards.
namespace {
constexpr char kPage[] = "UI/Event_SummerPartyWishAward", kRest[] = "UI/Event_SummerPartyResidueAward";

struct State {
  BigPrize m_chosen;  // the marked prize; at first the current wish
  Held<protocol::FlipBrandRemainingList> m_rest;
  // Ties the response to CardFlip_AskForRest: a list that arrives without a waiting request is
  // stored but opens no page.
  Wanted m_restRequest;
} state;

// Puts the round in the upper 32 bits and the ID in the lower ones, so equal IDs in different
// rounds don't collide: round 2 with ID 7 gives 8589934599. The cast to uint32_t keeps a negative
// ID from overwriting the round with sign bits.
int64_t KeyOf(const BigPrize& prize) { return int64_t{prize.round()} << 32 | static_cast<uint32_t>(prize.id()); }
bool IsLeft(const BigPrize& prize) { return prize.selectcnt() > 0; }
bool CanBeChosen(const BigPrize& prize) { return IsLeft(prize) && CardFlip_IsUnlocked(prize.round()); }

// Returns whether the marked prize can still be chosen; also true if none is marked. New lists can arrive while the page is
// open.
bool IsStillAvailable(const BigPrize& chosen) {
  // Judges the entry in the current list, not `chosen` itself, because that copy keeps the count
  // it had when it was marked.
  return !chosen.id() || std::ranges::any_of(CardFlip_PrizesOf(chosen.round()), [&](const BigPrize& prize) {
    return KeyOf(prize) == KeyOf(chosen) && CanBeChosen(prize);
  });
}

void MarkChosen(const Page& page) {
  // An empty prize has the key 0, so the check of the ID comes first: without a mark, no cell
  // matches.
  UI_MarkCells(UI_GetListView(page, "List"),
               [](int64_t key) { return state.m_chosen.id() && key == KeyOf(state.m_chosen); });
}

void ToggleChoice(const Page& page, const BigPrize& prize, const Node& icon) {
  // A marked prize is recognised before its availability is checked, so the player can remove the
  // mark even if the prize has run out since. An unmarked prize that can't be chosen shows its
  // item info instead.
  const bool isChosen = state.m_chosen.id() && KeyOf(prize) == KeyOf(state.m_chosen);
  if (!isChosen && !CanBeChosen(prize)) return Click_ShowItemInfo(icon);
  state.m_chosen = isChosen ? BigPrize() : prize;
  MarkChosen(page);
}

void ShowPrize(const Page& page, const Node& cell, const BigPrize& prize) {
  UI_ShowItem(cell, {prize.items().id(), prize.items().amount()}, {.icon = "Item"});
  // ToggleChoice passes only the icon to Click_ShowItemInfo, so the icon itself has to carry the
  // item's ID.
  UI_GetNode(cell, "Item").setIntUserData(prize.items().id());
  Write(cell, "Left", std::to_string(prize.selectcnt()) + "/" + std::to_string(prize.totalcnt()));
  // The mask covers locked rounds as well as used-up prizes, while "Done" means used up only. A
  // prize with 2 of 3 left in a locked round gets just the mask; with 0 of 3 left it gets both.
  Show(cell, "Mask", !CanBeChosen(prize));
  Show(cell, "Done", !IsLeft(prize));
  cell.setInt64UserData(KeyOf(prize));
  OnTouch(cell, "Item", [page, prize](const Node& icon) { ToggleChoice(page, prize, icon); });
}

void Wish() {
  if (!state.m_chosen.id()) return Tip("LC_EVENT_SummerParty_text3");
  CardFlip_WishFor(state.m_chosen);
  UI_ClosePageLayerByName(kPage);
}
}  // namespace

void Event_SummerPartyRewardOpen() {
  // Keeps an unconfirmed mark if this runs again while the page is open and the prize can still be
  // chosen; otherwise the current wish is marked. The check has to come before UI_OpenPage, after
  // which the page would count as open in any case.
  if (!UI_HasPageLayer(kPage) || !IsStillAvailable(state.m_chosen)) state.m_chosen = CardFlip_Wish();
  const Page page = UI_OpenPage(kPage, "LC_EVENT_SummerParty_text4");
  Say(page, "Ok", "LC_COMMON_Ok");
  OnTouch(page, "Ok", Wish);
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const int round : CardFlip_Rounds()) {
    Say(UI_AddRow(list, UI_GetNode(page, "Round")), "Text", "LC_EVENT_Ancient_Tree_Other1", {round});
    const std::vector<BigPrize> prizes = CardFlip_PrizesOf(round);
    for (size_t i = 0; i < prizes.size(); ++i) ShowPrize(page, UI_AddCell(list, UI_GetNode(page, "Prizes"), i), prizes[i]);
  }
  MarkChosen(page);
}

void CardFlip_AskForRest() { Request(FLIP_BRAND_REMAINING_LIST_REQ, SOLO_EVENT_FLIP_BRAND, state.m_restRequest); }

void Event_SummerPartyResidueAwardOpen() {
  const Page page = UI_OpenAnew(kRest, "LC_EVENT_SummerParty_text6");
  Say(page, "Text", "LC_EVENT_SummerParty_text7");
  Say(page, "PrizeTitle", "LC_COMMON_Bonus");
  Say(page, "LeftTitle", "LC_COMMON_Remain");
  for (const protocol::RemainingRewardInfo& prize : state.m_rest->remainingrewards()) {
    if (prize.selectcnt() <= 0) continue;
    const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
    Say(row, "Name", GetGameData(DataFileItem, prize.id()).GetChar("STR_LC_T"));
    Write(row, "Left", std::to_string(prize.selectcnt()) + "/" + std::to_string(prize.totalcnt()));
  }
}

void Event_FLIP_BRAND_REMAINING_LIST_ACK(Held<protocol::FlipBrandRemainingList> rest) {
  // Store first: the page that may open on the next line takes its rows from m_rest.
  state.m_rest = rest;
  if (Answered(state.m_restRequest)) Event_SummerPartyResidueAwardOpen();
}

MODULE(Events, CardWish) {
  state = {};
  HANDLE(FLIP_BRAND_REMAINING_LIST_ACK, Event_FLIP_BRAND_REMAINING_LIST_ACK);
}
