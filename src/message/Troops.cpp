/*
 * Replaces the account's troop numbers and army positions with those from the server. For a troop
 * message, the new totals are first compared with the stored ones to find what was trained or
 * cured, because the refill erases the old numbers. Then the camp page and other views are
 * refreshed, and a finished training also ends the wait for its response and moves the guide on.
 */
#include <optional>

#include "Cinematic/CityLife.h"
#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "UISystem/Changed.h"
#include "UISystem/Tips.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/SoldierCamp.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "login/Connection.h"
#include "outside/TrainPage.h"
#include "protobuf/march.pb.h"

namespace {
// Why the troops changed.
enum : int { kTrained = 1, kCured = 2 };

struct AddedTroops {
  int armyType = 0;
  int64_t count = 0;
};
// Returns the first soldier type whose number has increased, and by how much.
std::optional<AddedTroops> FindAdded(const protocol::TroopInfo& troops) {
  for (const protocol::ProArmyInfo& troop : troops.totaltroops()) {
    // The message holds totals, not differences: 120 in the message against 100 in the account
    // means 20 added. Types with an equal or lower number are passed over.
    const int64_t added = troop.armycount() - GetAccountData().GetTroopInfo().GetTotlalTroopsNumByType(troop.armytype());
    if (added > 0) return AddedTroops{troop.armytype(), added};
  }
  return {};
}

void ShowAdded(const AddedTroops& added, std::string_view textKey) {
  const zgame::DataRow soldier = GetGameData(DataFileWarriorData, added.armyType);
  // Without a data row there is no soldier name to show, so the tip is left out.
  if (!soldier) return;
  Tip(textKey, {added.count, GetGameTextChar(soldier.GetChar("STR_LC_N"))});
}

// Runs after the new totals are stored. If no number has risen, `added` is false and the walk to
// the park is skipped, but the wait and the guide's event still end.
void EndTraining(int attackType, bool added) {
  Answered();
  const int camp = SoldierCamp_Train_GetBuildingTypeByAttackType(attackType);
  MainCityBuilding_Update(GetActorManager().FindMainCityBuildingByType(camp));
  if (added) City_Cinematic_StartMoveToPark(attackType);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_TrainSoldierSucc);
  City_Cinematic_RefreshBuildSoldier();
}
}  // namespace

void CommMsg_OnTroopNtf(const protocol::TroopInfo& troops) {
  Util_DebugShowCurProtocolName(__func__);
  std::optional<AddedTroops> added;
  // Must come before ClearTroopInfoData, or the comparison would run against emptied data. For
  // other reasons `added` stays empty and no tip appears.
  if (troops.type() == kTrained || troops.type() == kCured) added = FindAdded(troops);
  if (added) ShowAdded(*added, troops.type() == kTrained ? "LC_OTHER_Army_Trained_Tips" : "LC_OTHER_Army_Cured_Tips");

  zgame::CTroopInfo& account = GetAccountData().GetTroopInfo();
  // The lists are rebuilt, not patched, so a type that is missing from the message disappears from
  // the account.
  account.ClearTroopInfoData();
  for (const protocol::ProArmyInfo& troop : troops.totaltroops())
    account.AddTotalTroops(troop.armytype(), troop.armycount());
  for (const protocol::ProArmyInfo& troop : troops.citytroops()) account.AddCityTroops(troop.armytype(), troop.armycount());
  // Sorting has to wait until both lists are filled.
  account.SortTotalTroop();
  account.SortCityTroop();

  SoldierCamp_Train_ResetPage(false);
  Troops_Changed();
  if (troops.type() == kTrained) EndTraining(troops.armytype(), added.has_value());
}

// Stores where the player's armies are stationed on the world map.
void CommMsg_OnUserMapInfoNtf(const protocol::UserMapInfo& map) {
  Util_DebugShowCurProtocolName(__func__);
  // Cleared first, so that armies which have left their place don't remain. A message without
  // groups leaves the list empty.
  GetAccountData().ClearMapGroupInfo();
  for (const protocol::UserMapGroup& place : map.groups()) {
    GetAccountData().AddMapGroupInfo(place.tiletype(), place.pos().xpos(), place.pos().ypos(), place.group().maptroopid(),
                                     place.group().totalcount(), place.group().heroid(), place.rallyuserid(),
                                     place.group().titanid(), place.tilelevel());
  }
  Troops_Changed();
}

MODULE(Messages, CommMsg_Troops) {
  HANDLE(TROOP_NTF, CommMsg_OnTroopNtf);
  HANDLE(USER_MAP_NTF, CommMsg_OnUserMapInfoNtf);
}
