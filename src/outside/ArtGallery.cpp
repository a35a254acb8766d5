#include "outside/ArtGallery.h"

#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

bool ArtGallery_CheckBuildingTypeIsStatue(int buildingType) { return bool(GetGameData(DataFileStatue, buildingType)); }

bool ArtGallery_CheckBuildingIDIsStatue(int buildingID) {
  const zgame::CZGBaseData building = GetAccountData().GetBuildingInfoById(buildingID);
  return building && ArtGallery_CheckBuildingTypeIsStatue(building.GetSubParam().GetInt("Type"));
}

// Each level of the gallery has room for one statue more.
bool ArtGallery_HasPositionToBuild() {
  int statues = 0;
  for (int i = 0; i < GetAccountData().GetBuildingInfoLen(); ++i) {
    const zgame::CZGBaseData building = GetAccountData().GetBuildingInfoByIndex(i);
    statues += ArtGallery_CheckBuildingTypeIsStatue(building.GetSubParam().GetInt("Type"));
  }
  return statues < GetBuildLevel(MainCity_Type_ArtGallery);
}

void ArtGallery_OpenMainPage() { NotAvailable(__func__); }
void ArtGallery_RefreshStatue(int, int) { Note(__func__); }
void ArtGallery_RefreshStatueByUID(int) { Note(__func__); }
void ArtGallery_RefreshCurrentGalleryPage() { Note(__func__); }
void ArtGallery_RefreshStatueDetailPage() { Note(__func__); }
