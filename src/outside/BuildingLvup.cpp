/*
 * Shows what the next level of one building type requires and starts its construction or upgrade.
 * Opening the page stores the type in s_buildingType, which both the painting and the button's
 * handler read, so the page deals with one type at a time. Changes of items or resources repaint
 * it. The button sends a build request while the building has no level and an upgrade request
 * afterwards; either way a free builder is needed first, and the second builder may be offered
 * instead.
 */
#include "outside/BuildingLvup.h"

#include <string>

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "SceneMap/city/MainCity.h"
#include "SceneMap/city/RatePage.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemUse.h"
#include "UISystem/MessageBox.h"
#include "UISystem/ShopPrice.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "actor/BuildLink.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Time.h"
#include "gamestate/Ways.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/ZGUtils.h"
#include "outside/BuildingFunc.h"
#include "outside/MainMenuBar.h"
#include "outside/Material.h"
#include "outside/Requirements.h"
#include "protobuf/building.pb.h"

namespace {
constexpr char kPage[] = "UI/BuildingLvup";
constexpr int kSecondBuilder = 110;  // the item that opens the second build queue for a day

constexpr std::pair<const char*, const char*> kItemColumns[] = {{"INT_Item1Req", "INT_Item1ReqCnt"},
                                                                {"INT_Item2Req", "INT_Item2ReqCnt"}};

int s_buildingType = 0;  // the type of the building that the page shows

zgame::DataRow LevelRow(int type, int level) { return GetGameData(DataFileCityBuildingData, type, level); }

// The level here is the one to be reached, not the current one. For a building at level 4, the row
// of level 5 is read and the title gets 4. For one that isn't built yet, the level is 1 and the
// title is the bare name.
void Paint(const Page& page) {
  const int level = GetBuildLevel(s_buildingType) + 1;
  const zgame::DataRow row = LevelRow(s_buildingType, level);
  const std::string name = CommUIFunc_GetCityBuildingNameByType(s_buildingType);
  Write(page, "Title", level == 1 ? name : Requirements_Title(name, level - 1));
  // A refresh paints into the page that is already open, so the rows of the previous pass have to
  // go first.
  Requirements_Clear(page);
  for (const auto& [type, needed] : GetNeededBuildings(row)) {
    const std::string name = CommUIFunc_GetCityBuildingNameByType(type);
    // A type of 0 is an unused slot and gets no row; the same goes for item 0 below.
    if (type)
      Requirements_Add(page, name, GetBuildLevel(type), needed, "LC_COMMON_Position", [type = type] {
        BuildingLvup_ClosePage();
        Util_FocusMCBuildMenu(type, kUpgradeButton);
      });
  }
  Requirements_AddResources(page, row);
  for (const auto& [itemColumn, countColumn] : kItemColumns) {
    const int item = row.GetInt(itemColumn);
    const std::string name = GetGameTextChar(GetGameData(DataFileItem, item).GetChar("STR_LC_T"));
    if (item)
      Requirements_Add(page, name, Util_GetItemCount(item), row.GetInt(countColumn), "LC_COMMON_Get",
                       [=] { Material_Single_OpenPage(item); });
  }
  Requirements_AddTime(page, row, Account::BuidlingTimePercent);
  Requirements_ShowGain(page, row);
  Say(page, "Upgrade", level == 1 ? "LC_COMMON_Build" : "LC_COMMON_Upgrade");
  UI_GetButton(page, "Upgrade")
      .setEnabled(maincity_checkBuildingCanBuildOrLvUp(s_buildingType, level) == MainCity_LvUpConditionOK);
}

// A queue that is missing from the list counts as not at work: with one entry in the list, queue 1
// gives false without an access past its end.
bool IsBuilderAtWork(size_t queue) {
  const auto& queues = g_buildingProgStateList;
  return queue < queues.size() && queues[queue].progState == kQueueBuilds;
}
// Returns whether a builder is idle. The second one is only available for the time that the player has paid for.
bool IsBuilderFree() {
  if (!IsBuilderAtWork(0)) return true;
  const BuildingProgState& second = g_buildingProgStateList[1];
  // With itemProgEnd at 5000, an idle second builder is free at 4999 but no longer at 5000.
  return second.progState == kQueueIdle && GetCurrServerTime() < second.itemProgEnd;
}

// Offers the second builder. The response to the purchase then starts the upgrade of `building`. A new building has no ID
// yet (0): the page stays open, and the player taps the button again.
void OfferSecondBuilder(int building) {
  const char* const text = Util_GetItemCount(kSecondBuilder) ? "LC_BUILD_Own_Builder" : "LC_BUILD_Second_Builder";
  MessageBox_Ask(GameTextStringReplace(GetGameTextChar(text), CommUIFunc_GetShopPrice(kSecondBuilder), 1),
                 "LC_POPBOX_Titile_Notice", "LC_COMMON_Ok", [=] {
                   // An ID of 12 gives "UseSecBuildingQuene#12".
                   Util_UseAndBuyItem(kSecondBuilder, 1, building ? "UseSecBuildingQuene#" + std::to_string(building) : "");
                 });
}

void Upgrade() {
  if (!GetBuildLevel(s_buildingType)) {
    maincity_refreshBuildingCanBuild();  // the building site wasn't shown if the player couldn't afford the building before
    BuildingLvup_Build(s_buildingType, GetActorManager().FindMainCityBuildingByType(s_buildingType).GetBuildPosId());
    return;
  }
  // With both builders at work there is nothing to offer. This check comes before the page is
  // closed, so the page stays open under the tip.
  if (IsBuilderAtWork(0) && IsBuilderAtWork(1)) return Tip("LC_BUILD_Builders_Busy");
  const int building = GetAccountData().GetBuildingInfoByType(s_buildingType).GetSubParam().GetInt("ID");
  // The page closes even if only the offer follows. The offer doesn't depend on it, because it
  // keeps its own copy of the ID.
  BuildingLvup_ClosePage();
  if (!IsBuilderFree()) return OfferSecondBuilder(building);
  protocol::BuildingUpgradeInfo request;
  request.set_id(building);
  request.set_instant(false);
  Packet_Full(BUILDING_UPGRADE_REQ, request);
  if (s_buildingType == MainCity_Type_Senate) Util_OpenPleaseRatePage();
}
}  // namespace

void BuildingLvup_OpenLvupPage(int buildingType) {
  const bool isBegun = GetAccountData().GetBuildingInfoByType(buildingType) && !GetBuildLevel(buildingType);
  // A building with an entry in the account data but level 0 counts as begun and gets no page, nor
  // does a type without a row for level 1.
  if (isBegun || !LevelRow(buildingType, 1)) return;
  s_buildingType = buildingType;
  const Page page = UI_OpenPage(kPage);
  // The guide's event is finished in the callback of FocusDesBack, not directly when the page
  // closes.
  UI_SetCloseListener(page, [] {
    zgame::CZGUtils::FocusDesBack(0.2,
                                  [] { Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_BuildingFocusBackEnd); });
  });
  OnTouch(page, "Upgrade", Upgrade);
  Items_Changed.on(page, BuildingLvup_RefreshPage);
  Resources_Changed.on(page, BuildingLvup_RefreshPage);
  Paint(page);
}

bool BuildingLvup_Build(int buildingType, int place) {
  if (!IsBuilderFree()) {
    // If the second builder works too, buying its time wouldn't help, so a tip is shown instead of
    // the offer.
    if (IsBuilderAtWork(1)) Tip("LC_BUILD_Builders_Busy");
    else OfferSecondBuilder(0);
    return false;
  }
  // Closed only once a builder is free, so that a player without one can tap the button again.
  BuildingLvup_ClosePage();
  protocol::BuildReqInfo request;
  request.set_buildtype(buildingType);
  request.set_pos(place);
  request.set_instant(false);
  Packet_Full(BUILD_REQ, request);
  return true;
}

void BuildingLvup_RefreshPage() {
  if (const Page page = UI_GetPageLayerByName(kPage)) Paint(page);
}

void BuildingLvup_ClosePage() { UI_ClosePageLayerByName(kPage); }
