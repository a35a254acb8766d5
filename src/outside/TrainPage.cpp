/*
 * Shows the page of a camp, with its current training and a row for each soldier type, and keeps
 * the training records up to date. Train sends a request, and the server's TROOP_TRAIN_NTF leads
 * to OnTraining, which stores the record and then announces Buildings_Changed, to which the open
 * page listens. The page draws trainings from those records; the state holds only the open camp,
 * the guide's flag and the slider amounts.
 */
#include "outside/TrainPage.h"

#include "Cinematic/CityLife.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Changed.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/SoldierCamp.h"
#include "core/Waiting.h"
#include "core/WorkTime.h"
#include "host/AccountData.h"
#include "host/FightData.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "outside/MainMenuBar.h"
#include "outside/Requirements.h"
#include "outside/SpeedUp.h"
#include "protobuf/march.pb.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/SoldierCamp_Train";
constexpr int kMaxSoldiers = 500, kDefaultSoldiers = 50;  // soldiers per training

struct State {
  int m_camp = 0;                  // type of the building whose page is open
  bool m_forGuide = false;         // true: a guide uses the page, which closes when the training starts
  std::map<int, int> m_amounts{};  // set on the page, by soldier type
} state;
// Kept apart from the state because opening a page replaces the state, and a request that still
// waits for its answer must survive that.
Wanted trainRequest;

int AttackType() { return SoldierCamp_Train_GetAttackTypeByBuildingType(state.m_camp); }
// Trainings are found by attack type, not by building, so the camp's type is converted first. The
// result tests as false if the camp has no training.
zgame::CZGBaseData TrainingIn(int camp) {
  return GetProgManager().GetTroopProgDataByAttackerType(SoldierCamp_Train_GetAttackTypeByBuildingType(camp));
}
zgame::CZGBaseData Training() { return TrainingIn(state.m_camp); }

std::vector<ResourceCost> CostsOf(int soldier, int count) {
  // The factor scales the number of soldiers before the costs are summed. With a factor of 0.9, 50
  // soldiers cost as much as 45.
  return Requirements_Sum({{GetGameData(DataFileWarriorData, soldier), count * AccountData_GetResReducePercent(soldier)}});
}

void Train(int soldier, int count) {
  // Nothing is sent if the slider stands at 0 or if something needed for the costs is missing.
  if (count <= 0 || Requirements_GetMissing(CostsOf(soldier, count))) return;
  protocol::ProArmyInfo request;
  request.set_armytype(soldier);
  request.set_armycount(count);
  Request(TROOP_TRAIN_REQ, request, trainRequest);
}

// Shows the current training. Trained soldiers wait there until the player collects them.
void PaintRunning(const Page& page) {
  const zgame::CFightUserData record(Training());
  const zgame::ZGProperty training = record.GetSubParam();
  const Node panel = UI_GetNode(page, "Running");
  panel.setVisible(bool(training));
  if (!training) return;
  // A record can lack a troop entry. An empty property then stands in, since reading element 0 of
  // an empty list would be undefined.
  const zgame::ZGProperty troop = record.GetProArmyList().empty() ? zgame::ZGProperty() : record.GetProArmyList()[0];
  const std::string name = GetGameTextChar(GetGameData(DataFileWarriorData, troop.GetInt("ArmyType")).GetChar("STR_LC_N"));
  Write(panel, "Title", std::to_string(troop.GetInt64("ArmyCount")) + " " + name);
  const bool waits = training.GetBoolean("IsWait");
  UI_ShowPeriod(panel, training.GetInt64("ProgStart"), training.GetInt64("ProgEnd"));
  Show(panel, "TimeLeft", !waits);
  Say(panel, "SpeedUp", waits ? "LC_TROOP_Collect" : "LC_COMMON_Speed_Up");
  // One button serves both purposes. The handler keeps the values from this painting, so the page
  // must be painted again when the training finishes. Collecting isn't limited to this camp, while
  // speeding up applies to this training's ID.
  OnTouch(panel, "SpeedUp", [waits, id = training.GetInt("ProgID")] {
    waits ? SoldierCamp_Train_Collect() : SpeedUp_OpenSpeedUpPage(enProgType_Troops, id);
  });
}

void AddRow(const Page& page, int soldier) {
  const Layout row = UI_AddRow(UI_GetListView(page, "Soldiers"), UI_GetNode(page, "Row"));
  const bool unlocked = SoldierCamp_Train_IsSoldierUnlock(soldier);
  const zgame::DataRow kind = GetGameData(DataFileWarriorData, soldier);
  Say(row, "Name", kind.GetChar("STR_LC_N"));
  Write(row, "Owned", Whole(GetAccountData().GetTroopInfo().GetTotlalTroopsNumByType(soldier)));
  for (Control control : {"Amount", "Cost", "Time", "Train"}) Show(row, control, unlocked);
  Show(row, "Locked", !unlocked);
  Write(row, "Locked",
        GameTextStringReplaceTab(GetGameTextChar("LC_TROOP_Locked"),
                                 {CommUIFunc_GetCityBuildingNameByType(state.m_camp), kind.GetInt("INT_PreBuildLevel")}));
  const Slider amount = UI_GetSlider(row, "Amount");
  amount.setMaxPercent(kMaxSoldiers);
  // Inserts the default only for a type without an entry, so repainting keeps the player's choice.
  // A slider set to 120 is still at 120 after the resources change, although all rows are built
  // anew.
  amount.setPercent(state.m_amounts.try_emplace(soldier, kDefaultSoldiers).first->second);
  // Captures by value because the slider calls it long after AddRow has returned.
  const auto showPrice = [row, kind, soldier](const Slider& moved) {
    state.m_amounts[soldier] = moved.getPercent();
    const double saved = GetAccountData().GetFloatParam(Account::TrainTimePercent);
    Write(row, "Time", GetFormatTimeString(WorkTime(kind, saved, moved.getPercent())));
    Requirements_Write(row, "Cost", CostsOf(soldier, moved.getPercent()));
  };
  amount.addEventListener(showPrice);
  // Called once directly so that the time and cost are filled in before the player moves the
  // slider.
  showPrice(amount);
  Say(row, "Train", "LC_COMMON_Train");
  // A camp handles one training at a time. Soldiers waiting to be collected still have a record,
  // so they block the button too.
  UI_GetButton(row, "Train").setEnabled(!Training());
  OnTouch(row, "Train", [soldier, amount] { Train(soldier, amount.getPercent()); });
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  PaintRunning(page);
  UI_GetListView(page, "Soldiers").removeAllItems();
  for (int soldier : SoldierCamp_Train_GetArmyTypeListByAtkType(AttackType())) AddRow(page, soldier);
}

// Stores the training of a camp in place of the one before. If the camp trains no soldiers now, only removes the old one.
void StoreTraining(const protocol::TroopProgInfo& info) {
  const zgame::CZGBaseData before = GetProgManager().GetProgData(enProgType_Troops, info.progid());
  // A different start time means that another training has taken over this ID. If the stored start
  // is 1000 and the message says 2000, the old record goes and a new one is made below; if it says
  // 1000 again, the record stays and its troop entry with it.
  if (info.troops().empty() || before.GetSubParam().GetInt64("ProgStart") != info.progstart())
    GetProgManager().RemoveProgDataByTypeID(enProgType_Troops, info.progid());
  if (info.troops().empty()) return;
  const auto [record, isNew] =
      AddTroopProg(info.progid(), info.progstart(), info.progend(), info.iswait(), info.armytype(), info.traintype());
  // An existing record already has its troop entry; adding one again would list the soldiers
  // twice.
  if (!isNew) return;
  zgame::ZGProperty troop = zgame::ZGProperty::create();
  // This is the soldier type. The armytype of the message itself is the attack type, which
  // OnTraining converts to a camp.
  troop.SetInt("ArmyType", info.troops(0).armytype());
  troop.SetInt64("ArmyCount", info.troops(0).armycount());
  zgame::CFightUserData(record).AddProArmyList(troop);
}

void OnTraining(const protocol::TroopProgInfo& info) {
  Answered(trainRequest);
  // Must come before the refreshes below, because the page and the check for the guide read the
  // stored records.
  StoreTraining(info);
  const int camp = SoldierCamp_Train_GetBuildingTypeByAttackType(info.armytype());
  MainMenu_RefreshBuildProgressBar(camp);
  MainCityBuilding_Update(GetActorManager().FindMainCityBuildingByType(camp));
  City_Cinematic_RefreshBuildSoldier();
  Buildings_Changed();
  // The message can also report that a camp has no training, or concern another camp. The page
  // closes for the guide only if the camp it shows is training now.
  if (state.m_forGuide && camp == state.m_camp && Training()) SoldierCamp_Train_ClosePage();
}
}  // namespace

void SoldierCamp_Train_OpenTrainPage(int buildingType, int) {
  // Forgets the slider amounts, so each opening starts from the default, but keeps the guide's
  // flag, which may have been set before the page opens.
  state = {.m_camp = buildingType, .m_forGuide = state.m_forGuide};
  const Page page = UI_OpenPage(kPage);
  Write(page, "Title", CommUIFunc_GetCityBuildingNameByType(buildingType));
  // Without this, the flag would outlive the guide's visit, and the page would also close itself
  // when the player later starts a training on his own.
  UI_SetCloseListener(page, [] { state.m_forGuide = false; });
  for (Changed* changed : {&Resources_Changed, &Buildings_Changed, &Troops_Changed}) changed->on(page, Paint);
  Paint();
}
// The camp's type remains in the state after the page closes, so the type alone doesn't tell
// whether the page is open.
bool SoldierCamp_Train_IsOpen(int buildingType) { return UI_HasPageLayer(kPage) && state.m_camp == buildingType; }
void SoldierCamp_Train_ClosePage() { UI_ClosePageLayerByName(kPage); }
void SoldierCamp_Train_ResetPage(bool) { Note(__func__); }
void SoldierCamp_Train_RefreshTrainBtnState() { Paint(); }
int m_currSelectedArmyType = 0;  // always 0, because the page has a row for each soldier type and selects none
void SoldierCamp_SetOpenForGuide(bool guide) { state.m_forGuide = guide; }
void SoldierCamp_Destory_RefreshHasInfo() { Note(__func__); }
void SoldierCamp_Destory_RefreshTrainBtnState() { Note(__func__); }

// Sends one request for each training that waits. The loop removes no records itself;
// StoreTraining does that when the server reports an ID without troops.
void SoldierCamp_Train_Collect() {
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Troops); ++i) {
    const zgame::ZGProperty training = GetProgManager().GetProgDataByTypeIndex(enProgType_Troops, i).GetSubParam();
    if (!training.GetBoolean("IsWait")) continue;
    protocol::SingleInt32 request;
    request.set_id(training.GetInt("ProgID"));
    Packet_Full(TROOP_COLLECT_REQ, request);
  }
}

MODULE(Pages, TrainPage) {
  trainRequest = {};
  state = {};
  HANDLE(TROOP_TRAIN_NTF, OnTraining);
}
