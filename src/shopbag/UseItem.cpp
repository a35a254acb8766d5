/*
 * Decides what happens when the player uses, gives or buys an item. Click_Use handles special
 * items and gifts first, then branches by INT_Use to UseOne or UseSeveral, which pick a dialog,
 * another page or immediate use by the item's ID or operation. Uses of a single item mostly end in
 * Shopbag_ConfirmUse, which gives the item away if there is a recipient.
 */
#include "shopbag/UseItem.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/ItemSource.h"
#include "UISystem/ItemUse.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "Valhalla/Valhalla.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/festival/Flower.h"
#include "event/gifts/HeavenVote.h"
#include "event/gifts/Immigration.h"
#include "outside/MainMenuBar.h"
#include "outside/Material.h"
#include "outside/SigninBox.h"
#include "outside/Temple.h"
#include "outside/Tower.h"
#include "shopbag/Gifts.h"
#include "shopbag/GodPower.h"
#include "shopbag/ItemExchange.h"

namespace {
constexpr int kRandomRelocation = 108, kFaithChange = 716;

// Values of INT_Use: whether the player can use an item in the bag or only give it away, and whether several at once.
enum : int { kNoUse, kUsesOne, kUsesSeveral, kGivesOne, kGivesSeveral };

void Ask(std::string_view textKey, std::string_view titleKey, Action yes, bool green = false) {
  MessageBox_Ask(GetGameTextChar(textKey), titleKey, "LC_COMMON_Ok", std::move(yes), green);
}

void Give(int itemID, int use, const Recipient& to) {
  // One item is given at once; for several, a dialog opens first.
  if (use == kUsesOne || use == kGivesOne) return Shopbag_ConfirmUse(itemID, to);
  if (use == kUsesSeveral || use == kGivesSeveral) ShopBag_BuyOrUseMoreOpen(itemID, false, to);
}

// Asks first if the item replaces an active bonus, conflicts with one, or relocates the city.
void UseOne(int itemID, const zgame::DataRow& item) {
  // This item and the choice boxes lead to steps of their own, so they skip the questions below.
  if (itemID == kFaithChange) return Shop_GodPowerReq();
  if (item.GetInt("INT_OpType") == ITEM_OP_CHOICE_BOX) return CommUIFunc_CommonGiftExchange(itemID);
  const Action use = [itemID] { Shopbag_ConfirmUse(itemID); };
  if (MainMenuBar_CheckBuffIsActivatedByItemID(itemID))
    return Ask("LC_POPBOX_Buff_Replace_Detail1", "LC_COMMON_Warning", use);
  if (MainMenuBar_CheckBuffIsConflictedByItemID(itemID))
    return Ask(GetGameData(DataFileBuffShow, item.GetInt("INT_BuffType"), 0).GetChar("STR_PromptDes"), "LC_COMMON_Warning",
               use);
  if (itemID != kRandomRelocation) return use();
  // A relocation asks one question in either case: the warning replaces the usual text, it doesn't
  // precede it.
  if (Tower_Enemy_IsShowAttackLineWarning()) return Ask("LC_POPBOX_shield_rule3", "LC_COMMON_Warning", use);
  Ask("LC_STORE_ITM_Intro_random_port", "LC_ALERT_CommonNoticeTitle", use, true);
}

void OpenSignInBox(int itemID) {
  SigninBox_SetBoxItemID(itemID);
  WaitingConnnect_Start();
  Packet_Number(SIGN_IN_BOX_REQ, itemID);
}

void GoVote() {
  if (!Event_HasEventByType(SOLO_EVENT_LIVABLE_SERVER)) return Tip("LC_ALERT_SIGNIN_IS_OVER");
  Event_GotoByType(SOLO_EVENT_LIVABLE_SERVER);
}

// Closes the bag, which would otherwise stay open above the map of the chosen kingdom.
void UsePassport(int itemID) {
  UI_ClosePageLayerByName("UI/ui_bag");
  EventImmigrant_UseItem(itemID);
}

// The order matters: the operation decides before the sign-in reward does, and the dragon item is
// used singly although its INT_Use allows several. The rest goes to the dialog for the count.
void UseSeveral(int itemID, const zgame::DataRow& item) {
  const int operation = item.GetInt("INT_OpType");
  if (operation == ITEM_OP_GOD_EXPERIENCE) return Batch_Single_Use_GodExp_Detail_OpenPage(itemID);
  if (operation == ITEM_OP_UNIVERSAL) return CommUIFunc_CommonUniversalExchange(itemID);
  if (!item.GetChar("SignReward").empty()) return OpenSignInBox(itemID);
  if (itemID == kDragonItem) return Shopbag_ConfirmUse(itemID);
  ShopBag_BuyOrUseMoreOpen(itemID, false);
}
}  // namespace

void Click_Use(int itemID, const Recipient& to) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemID);
  const int use = item.GetInt("INT_Use");
  // A row may still be on the screen after the last item is gone, so the count is checked again
  // here.
  if (use == kNoUse || Util_GetItemCount(itemID) <= 0) return;
  // Comes before the check for a recipient, so this item leads to its event even while a gift is
  // being chosen.
  if (itemID == g_EventHeavenVote_VoteItemID && use == kUsesOne) return GoVote();
  // Comes before the flowers and passports, so that these can be given away instead of being used.
  if (to) return Give(itemID, use, to);
  if (EventFlower_IsFlower(itemID)) return EventFlower_Go();
  if (itemID == kPassportA || itemID == kPassportB) return UsePassport(itemID);
  // Items that can only be given away match neither line, so nothing happens without a recipient.
  if (use == kUsesOne) UseOne(itemID, item);
  if (use == kUsesSeveral) UseSeveral(itemID, item);
}

void Click_Get(int itemID, const Recipient& to) { ShopBag_BuyOrUseMoreOpen(itemID, true, to); }

void Shopbag_ConfirmUse(int itemID, const Recipient& to) {
  if (to) return ShopBag_Give(itemID, 1, to, SEND_GIFT_FLAG_BAG);
  Util_UseItem(itemID, 1);
}

int ShopBag_GetBoxBatchUseMaxLimit() {
  constexpr int kNoLimitInTable = -1, kDefaultLimit = 10;
  const int limit = GetConstInt("Chest_Stack_Use_MAX", kNoLimitInTable);
  // A missing constant gives 10. A value from the table is taken as it is, even 0.
  return limit == kNoLimitInTable ? kDefaultLimit : limit;
}

void DivinityPointsUseLimit(int itemID, int count) {
  // Five items worth 100 each gain 500. If 300 points are needed, the player is asked first; if
  // 500 are needed, the items are used at once. The product has 64 bits, so large counts don't
  // overflow an int.
  const int64_t gain = GetGameData(DataFileItem, itemID).GetInt64("INT_OpValue") * count;
  const Action use = [=] { Util_UseItem(itemID, count); };
  if (Valhalla_RespawnNeedPoints() >= gain) return use();
  Ask("LC_COMMON_Super_Hospital_Tips_2", "LC_ALERT_CommonNoticeTitle", use);
}

MODULE(Features, UseItem) {
  // Offers the bag as a way to get an item: the action opens the dialog for the count in its
  // buying mode.
  ItemSource_On(SOURCE_TYPE_BAG, [](int itemId, int) -> ItemWay {
    return {"ui_button_bag.png", GetGameTextChar("LC_OTHER_buy_diamonds_title"),
            [=] { ShopBag_BuyOrUseMoreOpen(itemId, true); }};
  });
}
