#pragma once
#include <initializer_list>

#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "support/Game.h"

// A fresh game with a city. Each building is on the site that the game's tables have for its type.
struct CityBuilding {
  int type, level = 1, status = BSTATUS_NORMAL;
};
struct City : Game {
  City(std::initializer_list<CityBuilding> buildings = {}) {
    for (const DataFileRow& row : g_loadData)
      GetDataManager().LoadDataFile(row.storage, row.file, row.keyType, row.alternative);
    GetMapManager().InitMCBuildingPostionInfo();
    for (const CityBuilding& building : buildings) put(building);
    enter();
  }

  // The ID of a building is 100 plus its type.
  static int id(int type) { return 100 + type; }
  static int place(int type) { return GetMapManager().GetBuildingPosInfoByType(type).PosID; }
  void put(const CityBuilding& building) {
    GetAccountData().RemoveBuildingInfoByPosId(place(building.type));
    GetAccountData().AddBuildingInfo(id(building.type), building.type, building.status, building.level, place(building.type),
                                     0, 0, 0);
  }
  // Creates the scene again from the account data.
  void enter() { GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_City).SetCityBuildings(); }

  zgame::CMainCityBuilding at(int type) { return GetActorManager().FindMainCityBuildingByType(type); }
  void own(int resource, int64_t amount) { AccountData_SetResNumByType(resource, amount); }
};
