/*
 * Runs the training page of a camp and keeps the records of trainings in step with the server.
 * Opening fills state and builds the page; a tap on a soldier or a move of the slider changes
 * state and calls Paint, which draws everything from it. Train sends the request and closes the
 * page, but the record of the training is made only when TROOP_PROG_NTF arrives.
 * SoldierCamp_GainTroops asks for the soldiers of trainings that have ended.
 */
#include "ui/TrainPage.h"

#include <algorithm>
#include <set>

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "ProgManager/Queues.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/DeviceEvents.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "protobuf/march.pb.h"
#include "ui/MainMenuBar.h"
#include "ui/SoldierCamp.h"
#include "ui/SpeedUp.h"

using zgame::Note;
using zgame::ZGProperty;

namespace {
constexpr char kPage[] = "UI/SoldierCamp_Train";
enum { kClose = 2, kTitle = 3, kChosen = 4, kCost = 5, kSoldiers = 109, kPart = 203, kTrain = 211,
       kRow = 1001, kSoldier = 12, kCount = 13 };
constexpr int64_t kTrainedTogether = 100;  // for each level of the camp

// Describes the open page. Closing sets it back, so without a page the selected type is 0.
struct State {
  int m_building = 0, m_level = 0;
  int m_selectedArmyType = 0;
  int m_percent = 100;  // of what the camp trains together
} state;

double FoodOf(int armyType) {
  // The reduction enters as a plain factor: 50 food at 0.8 makes 40 for one soldier.
  return GetGameData(DataFileWarriorData, armyType).GetInt("INT_FoodReq") * AccountData_GetResReducePercent(armyType);
}

// As many as were chosen, unless the food runs out before.
int64_t Count() {
  // A camp of level 5 with a TrainCapacity of 200 trains 5 * 100 + 200 = 700 together. At 50
  // percent 350 are chosen, but 1200 food at 4 each is enough for 300, so 300 is the count.
  const double most = double(kTrainedTogether) * state.m_level + double(GetAccountData().GetInt64Param(Account::TrainCapacity));
  const double chosen = most * state.m_percent / 100, food = FoodOf(state.m_selectedArmyType);
  // A soldier that costs no food is limited by the choice alone, which also avoids a division by
  // zero.
  return GetIntPartOfNumber(food > 0 ? std::min(chosen, double(AccountData_GetResNumByType(RES_FOOD)) / food) : chosen);
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  // The refresh functions call this whether or not the page is open.
  if (!page) return;
  ListView soldiers = UI_GetListView(page, kSoldiers);
  // Each painting builds the rows anew, and without this they would pile up.
  soldiers.removeAllItems();
  for (const int type : SoldierCamp_Train_GetArmyTypeListByAtkType(
           SoldierCamp_Train_GetAttackTypeByBuildingType(state.m_building))) {
    const zgame::DataRow soldier = GetGameData(DataFileWarriorData, type);
    // A camp of level 2 shows the soldiers of levels 1 and 2 only.
    if (soldier.GetInt("INT_Level") > state.m_level) continue;
    const Layout row = UI_GetCloneLayout(UI_GetLayout(page, kRow));
    UI_GetButton(row, kSoldier).setTitleText(GetGameTextChar(soldier.GetChar("STR_LC_N")));
    // The type is copied into the listener, since the loop is long over when the player taps. The
    // repaint brings name, count and cost in line with the new choice.
    UI_GetButton(row, kSoldier).addTouchEventListener([=] {
      state.m_selectedArmyType = type;
      Paint();
    });
    // This is the number of such soldiers that the account has, not the number to be trained.
    UI_GetText(row, kCount).setString(std::to_string(GetAccountData().GetTroopInfo().GetTotlalTroopsNumByType(type)));
    soldiers.pushBackCustomItem(row);
  }
  const std::string name = GetGameTextChar(GetGameData(DataFileWarriorData, state.m_selectedArmyType).GetChar("STR_LC_N"));
  UI_GetText(page, kChosen).setString(name + " x " + std::to_string(Count()));
  UI_GetText(page, kCost).setString(GetGameTextChar(CommUIFunc_GetNameByResType(RES_FOOD)) + " " +
                                    std::to_string(GetIntPartOfNumber(Count() * FoodOf(state.m_selectedArmyType))));
  UI_GetButton(page, kTrain).setEnabled(Count() > 0);
}

void Train() {
  // Checked again although the button is disabled at 0, because the count depends on the food at
  // this moment and not on that of the last painting.
  if (Count() <= 0) return;
  protocol::TroopTrainInfo request;
  protocol::ProArmyInfo& soldiers = *request.add_troops();
  soldiers.set_armytype(state.m_selectedArmyType);
  soldiers.set_armycount(Count());
  WaitingConnnect_Start();
  Packet_Full(TROOP_TRAIN_REQ, request);
  // Closing resets state, so it must come after the request has taken the type and the count from
  // it.
  SoldierCamp_Train_ClosePage();
}

// Every training that runs, or has ended and waits for the player. Those that stay keep their records, which know what he
// has been told.
void SoldierCamp_OnTROOP_PROG_NTF(const protocol::TroopProgList& trainings) {
  // First holds every known ID; those that the message names are struck out and the rest removed.
  // With 1, 2, 3 known and 2, 3, 4 in the message, 1 goes and 4 is added. The camps are gathered
  // from old and new records alike, so that the bar of a camp whose training is gone is refreshed
  // too.
  std::set<int> ended, camps;
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Troops); ++i) {
    const zgame::CZGBaseData training = GetProgManager().GetProgDataByTypeIndex(enProgType_Troops, i);
    ended.insert(training.GetSubParam().GetInt("ProgID"));
    camps.insert(ProgManager_GetBuildingTypeByProgTypeAndID(training));
  }
  for (const protocol::TroopProgInfo& training : trainings.progs()) {
    ended.erase(training.progid());
    const auto [record, isNew] = AddTroopProg(training.progid(), training.progstart(), training.progend(),
                                              training.iswait(), training.armytype(), training.traintype());
    camps.insert(ProgManager_GetBuildingTypeByProgTypeAndID(record));
    // A record that was there before has its soldiers already, and adding them again would count
    // them twice.
    if (!isNew) continue;
    for (const protocol::ProArmyInfo& troop : training.troops()) {
      ZGProperty soldiers = ZGProperty::create();
      soldiers.SetInt("ArmyType", troop.armytype());
      soldiers.SetInt64("ArmyCount", troop.armycount());
      zgame::CFightUserData(record).AddProArmyList(soldiers);
    }
  }
  // Removal waits until both loops are done, as the first walks the records by index. The bars
  // come after it, so that they are drawn from the final records.
  for (const int id : ended) GetProgManager().RemoveProgDataByTypeID(enProgType_Troops, id);
  for (const int camp : camps) MainMenu_RefreshBuildProgressBar(camp);
  SpeedUp_UpdateData();
}
}  // namespace

void SoldierCamp_Train_OpenTrainPage(int buildingType, int level) {
  const int attackType = SoldierCamp_Train_GetAttackTypeByBuildingType(buildingType);
  // A building that is no camp opens nothing.
  if (!attackType) return;
  // Both ways out of this block leave before state is set, so no page opens for a camp that has a
  // training. IsWait tells one that has ended from one that still runs.
  if (const zgame::CZGBaseData training = GetProgManager().GetTroopProgDataByAttackerType(attackType)) {
    if (training.GetSubParam().GetBoolean("IsWait")) return SoldierCamp_GainTroops();
    return SpeedUp_OpenSpeedUpPage(enProgType_Troops, training.GetSubParam().GetInt("ProgID"));
  }
  // The fields left out take their defaults: no soldier selected yet, and the slider at 100
  // percent.
  state = {.m_building = buildingType, .m_level = level};
  for (const int type : SoldierCamp_Train_GetArmyTypeListByAtkType(attackType)) {
    // The last type within the level wins. If the table lists levels upwards, a camp of level 3
    // starts with its soldier of level 3.
    if (GetGameData(DataFileWarriorData, type).GetInt("INT_Level") <= level) state.m_selectedArmyType = type;
  }
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_GetText(page, kTitle).setString(CommUIFunc_GetCityBuildingNameByType(buildingType));
  // The button and the back key share one function, so that state is reset either way.
  UI_GetButton(page, kClose).addTouchEventListener(SoldierCamp_Train_ClosePage);
  UI_GetSlider(page, kPart).setPercent(state.m_percent);
  UI_GetSlider(page, kPart).addEventListener([](const Slider& slider) {
    state.m_percent = slider.getPercent();
    Paint();
  });
  UI_GetButton(page, kTrain).setTitleText(GetGameTextChar("LC_COMMON_Train"));
  UI_GetButton(page, kTrain).addTouchEventListener(Train);
  Paint();
}

// Train ends here as well, after its request has gone out.
void SoldierCamp_Train_ClosePage() {
  UI_ClosePageLayerByName(kPage);
  state = {};
}
int SoldierCamp_Train_GetSelectedArmyType() { return state.m_selectedArmyType; }
void SoldierCamp_Train_ResetPage(bool) { Paint(); }
void SoldierCamp_Train_RefreshTrainBtnState() { Paint(); }

// Sends one request for each training that waits, named by its attack type and not by its ID. The
// records stay untouched here; they go when a later TROOP_PROG_NTF no longer names them.
void SoldierCamp_GainTroops() {
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Troops); ++i) {
    const ZGProperty training = GetProgManager().GetProgDataByTypeIndex(enProgType_Troops, i).GetSubParam();
    if (!training.GetBoolean("IsWait")) continue;
    protocol::GainTroopInfo request;
    request.set_atktype(training.GetInt("AttackerType"));
    Packet_Full(TROOP_GAIN_REQ, request);
  }
}

void SoldierCamp_SetOpenForGuide(bool) { Note(__func__); }
void SoldierCamp_Destory_RefreshHasInfo() { Note(__func__); }
void SoldierCamp_Destory_RefreshTrainBtnState() { Note(__func__); }

void TrainPage_Load() {
  state = {};
  HANDLE(TROOP_PROG_NTF, SoldierCamp_OnTROOP_PROG_NTF);
  OnClosedByBackKey(kPage, SoldierCamp_Train_ClosePage);
}
