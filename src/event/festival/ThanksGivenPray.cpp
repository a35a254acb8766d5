/*
 * Offers four prayers, described by one table that gives each button its wheel and number of
 * draws. A tap checks what the player owns, asks for confirmation if diamonds are spent, and then
 * requests the draw. The prizes come back separately through ThanksGiven_ShowPrayed. The prize
 * list and the draws use the wheels stored by the code of the Thanksgiving page.
 */
#include "event/festival/ThanksGivenPray.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/Effect.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "event/Draws.h"
#include "event/Rewards.h"
#include "event/festival/ThanksGivenDay.h"
#include "protobuf/draw3.pb.h"
#include "shopbag/ItemExchange.h"

namespace {
constexpr int kPrayItem = Event_ThanksGivenDay_GetPrayItemID(), kBonus = Event_ThanksGivenDay_GetUniversalExchangeItemID();

// A prayer for each of the buttons Pray1 to Pray4.
struct Prayer {
  // The wheel is given by its event type and also decides the currency.
  int wheel, draws;

  bool takesDiamonds() const { return wheel == SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE; }
  // One draw costs one item or the number of diamonds in the game's constants. Ten draws have no
  // discount: they cost 10 items, or 500 diamonds if the constant is 50.
  int64_t cost() const { return draws * (takesDiamonds() ? ToInt(GetConstText("Thanks_diamondturntable")) : 1); }
  int64_t owned() const {
    return takesDiamonds() ? CommUIFunc_GetResNumByResType(RES_DIAMOND) : Util_GetItemCount(kPrayItem);
  }
};
// The order must match the buttons: entry 0 belongs to Pray1, entry 3 to Pray4.
constexpr Prayer kPrayers[] = {{SPECIAL_EVENT_THANKS_GIVING, 1},
                               {SPECIAL_EVENT_THANKS_GIVING, 10},
                               {SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE, 1},
                               {SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE, 10}};

void Draw(const Prayer& prayer) {
  // A new draw has to wait until the previous one is over. The check also covers the time that a
  // diamond dialog was open, since it runs after the confirmation.
  if (!Draw_IsOver()) return Tip("LC_COMMON_Waiting");
  AskDraw(prayer.wheel, prayer.draws > 1);
}

void OpenShopPackageConfirm() { Event_GotoByType(SOLO_EVENT_PKG_SHOW_1); }

// The balance is checked before the confirmation, so nobody confirms a price that they can't pay.
// Owning exactly the price is enough. Prayers for items start at once, without a question.
void EventClickPray(const Prayer& prayer) {
  if (prayer.owned() < prayer.cost())
    return MessageBox_Ask(
        GetGameTextChar(prayer.takesDiamonds() ? "LC_ALERT_diamond_limit" : "LC_EVENT_Thanksgiving_event_2"),
        "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok", OpenShopPackageConfirm);
  if (!prayer.takesDiamonds()) return Draw(prayer);
  // The prayer is copied into the callback, which runs after this function has returned.
  MessageBox_CreateDiamondConfirm(prayer.cost(), [prayer] { Draw(prayer); });
}
void EventClickUniversalExg() { CommUIFunc_CommonUniversalExchange(kBonus); }
void EventClickAwardReview() { Event_ThanksGivenDay_ShowReward(); }

// Lists the wheel's nodes in their stored order. The wheel must have been received.
RewardRow PrizesOf(int wheel, std::string_view titleKey) {
  RewardRow prizes{"", GetGameTextChar(titleKey), {}};
  for (const protocol::TurntableNode& node : Event_Data(wheel).wheel->nodes())
    prizes.items.push_back({node.item().id(), node.item().amount()});
  return prizes;
}
}  // namespace

// Sets every text and handler anew, so it can run again whenever the balance or the data change.
void ThanksGiven_PaintPrayers(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Prayers");
  for (size_t i = 0; i < std::size(kPrayers); ++i) {
    const Prayer& prayer = kPrayers[i];
    const Button pray = UI_GetButton(panel, "Pray" + std::to_string(i + 1));
    pray.setVisible(prayer.cost() > 0);  // a price of 0 means that it isn't sold
    pray.setTitleText(GetGameTextChar(prayer.draws > 1 ? "LC_EVENT_Turntable_Name_1" : "LC_EVENT_EVENT_Treasures_2"));
    Write(pray, "Price", std::to_string(prayer.cost()));
    pray.addTouchEventListener([prayer] { EventClickPray(prayer); });
  }
  Write(panel, "Owned", Whole(Util_GetItemCount(kPrayItem)));
  Write(panel, "Diamonds", Whole(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
  Say(panel, "BonusText", "LC_STORE_Thanksgiving_bonus_2021");
  Write(panel, "BonusCount", "1");
  // The picture's name comes from the item table, so it follows the item ID.
  UI_GetImageView(panel, "Bonus").loadTexture(GetGameData(DataFileItem, kBonus).GetChar("STR_PIC"));
  OnTouch(panel, "Exchange", EventClickUniversalExg);
  OnTouch(panel, "Prizes", EventClickAwardReview);
  UI_LastingEffect(UI_GetNode(panel, "Smoke"), "UI_Thanksgiving_prayer_up.bin", 0.8);
  UI_LastingEffect(UI_GetNode(panel, "Fire"), "UI_Thanksgiving_prayer_down.bin", 0.8);
}

void ThanksGiven_ShowPrayed(const protocol::TurntableAck& won) { ShowWon(won.awarditems()); }

// Needs both wheels, since it lists the prizes of each under its own heading.
void Event_ThanksGivenDay_ShowReward() {
  RewardList_Open("LC_STORE_Thanksgiving_praystore_2021",
                  {PrizesOf(SPECIAL_EVENT_THANKS_GIVING, "LC_STORE_Thanksgiving_candlepray_2021"),
                   PrizesOf(SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE, "LC_STORE_Thanksgiving_diamondpray_2021")});
}
