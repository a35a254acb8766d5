/*
 * Shows the statues in the player's gallery and lets the player build more. Statues are ordinary
 * entries in the account's building list, recognised by a row for their type in the statue table.
 * The main page lists them and then the free places; a free place opens the list of types not yet
 * owned, and a statue under construction leads to finishing or speeding up the build. Both the
 * page and ArtGallery_HasPositionToBuild rely on the same count and limit.
 */
#include "outside/ArtGallery.h"

#include <algorithm>

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "outside/BuildingLvup.h"
#include "outside/Requirements.h"
#include "outside/SpeedUp.h"

using zgame::Note;
using zgame::ZGProperty;

namespace {
constexpr char kPage[] = "UI/ArtGallery_Main", kList[] = "UI/ArtGallery_List";

std::vector<ZGProperty> Statues() {
  std::vector<ZGProperty> statues;
  for (int i = 0; i < GetAccountData().GetBuildingInfoLen(); ++i) {
    const ZGProperty building = GetAccountData().GetBuildingInfoByIndex(i).GetSubParam();
    if (ArtGallery_CheckBuildingTypeIsStatue(building.GetInt("Type"))) statues.push_back(building);
  }
  return statues;
}
// Returns how many statues the gallery can hold: one per level.
size_t StatueLimit() {
  // Level 4 with 10 statue types gives 4, level 12 gives 10. The lower bound of 0 matters because
  // a negative number would become a huge size_t.
  return std::max(0, std::min(GetBuildLevel(MainCity_Type_ArtGallery), GetDataManager().GetDataSize(DataFileStatue)));
}

// The key is the building's ID, not its type. The result is empty when no build is running for it.
ZGProperty BuildRecord(int statue) { return GetProgManager().GetProgData(enProgType_Build, statue).GetSubParam(); }

// ---- The list of statues to build

// Without a free builder, the list stays open, so that the player can hire one and tap the statue again.
void StartBuilding(int statue) {
  if (BuildingLvup_Build(statue, statue)) UI_ClosePageLayerByName(kList);  // the site of a statue is its own type
}

void OpenList() {
  const Page page = UI_OpenAnew(kList, "LC_BUILD_Menu_Statues");
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileStatue); ++i) {
    const zgame::DataRow statue = GetDataManager().GetGameDataByIndex(DataFileStatue, i);
    const int type = statue.GetInt("ID");
    // A type can be owned once, so those already in the account are left out, including any still
    // under construction.
    if (GetAccountData().GetBuildingInfoByType(type)) continue;
    const Layout row = UI_AddRow(UI_GetListView(page, "Statues"), UI_GetNode(page, "Row"));
    Say(row, "Name", statue.GetChar("Name"));
    // A new statue starts at level 1, so the cost comes from that row.
    Requirements_Write(row, "Cost", Requirements_Sum({{GetGameData(DataFileCityBuildingData, type, 1), 1}}));
    Say(row, "Make", "LC_COMMON_Build");
    OnTouch(row, "Make", [=] { StartBuilding(type); });
  }
}

// ---- The main page

void TapStatue(int statue) {
  const ZGProperty build = BuildRecord(statue);
  // No build record means that the statue is finished and there is nothing to speed up.
  if (!build) return Tip("LC_BUILD_Statue_Stands");
  // Checked before the speed-up page opens, so that the player isn't offered a paid way when
  // finishing is free.
  if (maincity_CanFinishForFree(build)) return maincity_FinishForFree(statue);
  SpeedUp_OpenSpeedUpPage(enProgType_Build, statue);
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  ListView rows = UI_GetListView(page, "Places");
  rows.removeAllItems();
  const std::vector<ZGProperty> statues = Statues();
  // With a limit of 3 and 2 statues, there are 2 statues and 1 free place. With a limit of 1 and 2
  // statues, both still get a row, and no place is free.
  for (size_t place = 0; place < std::max(StatueLimit(), statues.size()); ++place) {
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    if (place >= statues.size()) {
      Say(row, "Statue", "LC_BUILD_Statue_Place");
      OnTouch(row, "Statue", OpenList);
      continue;
    }
    const int id = statues[place].GetInt("ID");
    const std::string name = CommUIFunc_GetCityBuildingNameByType(statues[place].GetInt("Type"));
    // A running build wraps the name in a text about the work; a finished statue shows the name
    // alone.
    if (BuildRecord(id)) Say(row, "Statue", "LC_BUILD_Statue_Work", {name});
    else Write(row, "Statue", name);
    OnTouch(row, "Statue", [=] { TapStatue(id); });
  }
}
}  // namespace

bool ArtGallery_CheckBuildingTypeIsStatue(int buildingType) { return bool(GetGameData(DataFileStatue, buildingType)); }

bool ArtGallery_CheckBuildingIDIsStatue(int buildingID) {
  const zgame::CZGBaseData building = GetAccountData().GetBuildingInfoById(buildingID);
  // An unknown ID gives an empty record and therefore false, without reading its type.
  return building && ArtGallery_CheckBuildingTypeIsStatue(building.GetSubParam().GetInt("Type"));
}

// Statues under construction take up a place too. With a limit of 3, 2 statues give true and 3
// give false.
bool ArtGallery_HasPositionToBuild() { return Statues().size() < StatueLimit(); }

void ArtGallery_OpenMainPage() {
  const Page page = UI_OpenAnew(kPage, "LC_BUILD_Name_ArtGallery");
  // Paint finds the page by its name, so the page must be open first.
  Paint();
}

void ArtGallery_RefreshCurrentGalleryPage() { Paint(); }
void ArtGallery_RefreshStatueDetailPage() { Note(__func__); }
void ArtGallery_RefreshStatue(int, int) { Note(__func__); }
void ArtGallery_RefreshStatueByUID(int) { Note(__func__); }
