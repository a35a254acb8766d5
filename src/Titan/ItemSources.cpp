/*
 * Tells the item source page which ways lead to an item for titans. WayOfTitans turns a kind of
 * source into a picture, a title and an action that runs when the player chooses it. Kinds that it
 * doesn't handle give an empty way.
 */
#include "Titan/ItemSources.h"

#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Titan/Roster.h"
#include "UISystem/ItemSource.h"
#include "UISystem/Tips.h"
#include "core/Session.h"
#include "event/Event.h"
#include "outside/MainMenuBar.h"

namespace {
void GoHunting() { Util_IsOnSeaBattleServer() ? Tip("LC_EVENT_Sea_Titan_tips") : MainMenuBar_SwitchToWMState(); }

Action GoToEvent(int type) {
  // The event is looked up when the action runs, not when the page is built, so an event that has
  // ended meanwhile leads to the tip.
  return [=] { Event_GetSimpleEventInfo(type) ? Event_GotoByType(type) : Tip("LC_ALERT_istana_not_open"); };
}

ItemWay WayOfTitans(int kind, int) {
  switch (kind) {
    case SOURCE_TYPE_WILD: return {"icon_research_PreparedHunter.png", GetGameTextChar("LC_QUEST_Daily_name16"), GoHunting};
    case SOURCE_TYPE_TITANAWAKEN:
      return {"ui_button_TitanRouse.png", GetGameTextChar("LC_IAP_advertising_titan_text3"),
              [] { Titan_LeaveFor(MainCity_Type_Library); }};
    case SOURCE_TYPE_GOLDENAGE_NEW:
      // While the event's button is hidden, this kind gives the same empty way as an unknown one.
      if (!MainMenuBar_IsGoldenAgeBtnGuideVisible()) return {};
      return {"ui_event_EvtEntr_GoldenAge.png", GetGameTextChar("LC_EVENT_NewGoldenAge_Text6"),
              [] { Event_GotoByType(SOLO_GOLDEN_AGE); }};
    case SOURCE_TYPE_EVENT:
      return {"icon_Taitan_Essence_2.png", GetGameTextChar("LC_EVENT_ColossusEvent_N"), GoToEvent(SOLO_EVENT_NEW_TITAN)};
    case SOURCE_TYPE_RUNEITEM:
      return {"ui_button_giftpacks.png", GetGameTextChar("LC_EVENT_Rune_wheel"), GoToEvent(SOLO_EVENT_RUNE_PKG)};
    default: return {};
  }
}
}  // namespace

void TitanDetail_OpenItemSourcePage(int itemId) { ItemSource_Open(itemId, ItemSource_Ways(itemId, WayOfTitans)); }
