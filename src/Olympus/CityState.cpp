/*
 * Turns the stored monument status into the image, caption and time shown for the royal city,
 * testing first whether its war is on and only then which kind it is.
 */
#include "Olympus/CityState.h"

#include "Olympus/OlympusMsg.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "protobuf/monument2.pb.h"

CityState RoyalCityState() { return RoyalCityState(GetAccountData().IsCurrViewServerInZVZ()); }

CityState RoyalCityState(bool kingdomsFight) {
  const auto city = Olympus_Msg_GetOlympusDetail();
  const protocol::MonumentStatus& status = city->status();
  // With kingdomsFight, peace has no time to show, so the opening time is dropped.
  if (!GetMapManager().IsOlympusRoyalWarEnable())
    return {"ui_sign_peace.png", "LC_COMMON_Olympus_peace_tittle", kingdomsFight ? 0 : status.opentime()};
  if (kingdomsFight) return {"ui_button_Zvz.png", "LC_COMMON_Olympus_KVK_tittle", status.occupyend()};
  return {"ui_button_Wonderfight.png", "LC_COMMON_Olympus_battle_tittle", status.occupyend()};
}
