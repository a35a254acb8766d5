/*
 * Builds the dialog about a bad connection: cancel logs out, retry reconnects quickly, and the
 * third choice calls ChooseNetWork_TryToGetTcpConnectStatus directly.
 */
#include "UISystem/HyperlinkDialog.h"
#include "core/Text.h"
#include "gamestate/Reconnect.h"
#include "ui/CityPages.h"

void Gamelogic_OfferReconnect() {
  CommUIFunc_CreateHyperLinkMessageBox(
      GetGameTextChar("LC_ALERT_NetTitle"), GetGameTextChar("LC_ALERT_YOUR_NETWORK_NOTGOOD"),
      {GetGameTextChar("LC_COMMON_Cancel"), [] { Gamelogic_Logout(); }},
      {GetGameTextChar("LC_COMMON_Retry"), [] { Gamelogic_QuickReconnect(); }},
      {GetGameTextChar("LC_ALERT_SWITCH_TO_OTHER_LINK"), ChooseNetWork_TryToGetTcpConnectStatus});
}
