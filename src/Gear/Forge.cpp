/*
 * Keeps the last progress the server reported for the forge, and works out what can be forged from
 * the player's gear and materials. A progress message replaces m_forge and clears the end flag,
 * while a cancellation or completion sets the flag. From then on GearForge_GetCurrInForgeGearID
 * returns -1, although GearForge_IsRunning follows m_forge until the next progress message. Both
 * parts rely on IDs whose last two digits are the quality, so the next quality is the ID plus 1.
 */
#include "Gear/Forge.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Gear/GearForge.h"
#include "Gear/Replace.h"
#include "ProgManager/Queues.h"
#include "UISystem/Attention.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "host/GearSystem.h"
#include "outside/MainMenuBar.h"
#include "outside/SpeedUp.h"
#include "protobuf/common.pb.h"
#include "protobuf/gear2.pb.h"

using protocol::ProEquipProg;
using zgame::CGear;
using zgame::DataRow;

namespace {
constexpr int kHighestQuality = 6;

struct State {
  Held<ProEquipProg> m_forge;
  bool m_hasEnded = false;  // the forging has ended, even if m_forge still contains it
  Wanted m_cancelRequest, m_startRequest;
} state;

// An upgrade carries the ID of the owned piece in id, a new piece its kind in equipid. If both are
// 0, the forge is idle.
bool IsActive(const ProEquipProg& forge) { return forge.id() > 0 || forge.equipid() > 0; }

// Returns the row ID of the gear in the forge: the current quality of the piece that is upgraded, or the lowest quality of a
// new one.
int GearInForge(const ProEquipProg& forge) {
  // For a new piece, equipid 12 gives row 1201.
  return forge.id() > 0 ? GetGearSystem().GetGearByProtoID(forge.id()).GetGearID() : forge.equipid() * 100 + 1;
}
int ForgedGear(const ProEquipProg& forge) {
  const int gearID = GearInForge(forge);
  // An idle forge needs its own test, because GearInForge returns 1 for it, not 0. The 0 stands
  // for an owned piece that can't be found.
  if (!IsActive(forge) || gearID == 0) return -1;
  // Upgrading 1203 will yield 1204, whereas a new 1201 is already the result.
  return forge.id() > 0 ? gearID + 1 : gearID;
}
void SetEnded(bool hasEnded) {
  // The flag has to be set first, since the published ID is computed from it.
  state.m_hasEnded = hasEnded;
  GetGearSystem().GetProperty().SetInt("ForgeGearID", GearForge_GetCurrInForgeGearID());
}

// Returns how much the player has of a material in all qualities up to that of `itemID`, counted in units of the lowest
// quality. Four units of one quality make one of the next.
int64_t GetMatItemBaseCount(int itemID) {
  int64_t count = 0;
  // Starts at quality 1 of the same material. For an item ending in 03, a stock of 5, 2 and 1
  // counts as 5 * 1 + 2 * 4 + 1 * 16 = 29.
  for (int quality = itemID % 100, worth = 1, item = itemID - quality + 1; item <= itemID; ++item, worth *= 4)
    count += Util_GetItemCount(item) * worth;
  return count;
}

void ConfirmCancel() {
  MessageBox_Ask(
      GetGameTextChar("LC_OTHER_Cancel_Forging_Tips"), "LC_COMMON_Warning", "LC_COMMON_Ok", [asked = state.m_forge] {
        const ProEquipProg& runs = *state.m_forge;
        // The start time tells two forgings of the same gear apart.
        if (runs.id() != asked->id() || runs.equipid() != asked->equipid() || runs.progstart() != asked->progstart())
          return;  // this forging has ended while the dialog was open
        Request(EQUIPMENT_UPGRADE_CACEL_REQ, state.m_cancelRequest);
      });
}

void GearForge_EQUIP_PROG_NTF(Held<ProEquipProg> forge) {
  // The old progress is kept to recognize a start or an end below.
  const Held<ProEquipProg> before = std::exchange(state.m_forge, forge);
  if (IsActive(*forge)) {
    AddProgByType(forge->progstart(), forge->progend(), enProgType_Equip);
  } else if (IsActive(*before)) {
    RemoveProgByType(enProgType_Equip);
  }
  SpeedUp_UpdateData();
  MainMenu_RefreshBuildProgressBar(MainCity_Type_Temple);
  // Must follow the replacement of m_forge, because it also publishes the gear ID of the new
  // progress.
  SetEnded(false);
  // `before` is empty for the first message after a reset, so a forging that was already running
  // then starts no animation.
  if (before && !IsActive(*before) && IsActive(*forge)) GearForge_StartAnim();
  Gear_Changed();
}

void GearForge_EQUIPMENT_UPGRADE_ACK() {
  if (Answered(state.m_startRequest)) UI_ClosePageLayerByName("UI/Gear_Forge");
}

void GearForge_EQUIPMENT_UPGRADE_CACEL_ACK() {
  Answered(state.m_cancelRequest);
  // m_forge still holds the cancelled forging here, so the flag must be set before the pages
  // repaint.
  SetEnded(true);
  Gear_Changed();
}

void GearForge_EQUIPMENT_COMPLETE_NTF(const protocol::SingleInt32& done) {
  const CGear gear = GetGearSystem().GetGearByProtoID(done.id());
  const DataRow row = gear.GetGearData();
  if (!row) return;
  Util_GearComplete(
      GameTextStringReplace(GetGameTextChar("LC_OTHER_Forging_Complete_Tips"), GetGameTextChar(row.GetChar("Desc")), 1),
      row);
  SetEnded(true);
  GearForge_GoOnFrom(gear.GetGearID());
  Gear_Changed();
  if (GameLogic_IsEnterGame()) Gear_RuneInfoREQ(done.id());  // opens its page, but only in the city or on the world map
}
}  // namespace

Changed Gear_Changed;

void GearForge_Ask(const protocol::EquipUpgrade& request) { Request(EQUIPMENT_UPGRADE_REQ, request, state.m_startRequest); }

std::pair<int64_t, int64_t> GearForge_GetUpgradeTime() { return {state.m_forge->progstart(), state.m_forge->progend()}; }
bool GearForge_IsRunning() { return IsActive(*state.m_forge); }
// A new piece has the ID 0 in the forge, so without the first test a protoID of 0 would match it.
bool GearForge_GetGearInForge(int64_t protoID) { return protoID > 0 && state.m_forge->id() == protoID; }
int GearForge_GetCurrInForgeGearID() { return state.m_hasEnded ? -1 : ForgedGear(*state.m_forge); }
// Ignores the end flag, unlike the function above, and gives the row before the upgrade.
DataRow GearForge_GetGearData() {
  return GearForge_IsRunning() ? GetGameData(DataFileEquipment, GearInForge(*state.m_forge)) : DataRow();
}
std::string GearForge_GetCurPorgGearName() { return GetGameTextChar(GearForge_GetGearData().GetChar("Desc")); }

bool ShowForge(const Node& panel) {
  const bool runs = GearForge_IsRunning();
  panel.setVisible(runs);
  if (!runs) return false;
  const auto [start, end] = GearForge_GetUpgradeTime();
  UI_ShowPeriod(panel, start, end, "LC_OTHER_In_Forging_Tips");
  Say(panel, "SpeedUp", "LC_COMMON_Speed_Up");
  Say(panel, "Cancel", "LC_COMMON_Cancel");
  OnTouch(panel, "SpeedUp", [] { SpeedUp_OpenSpeedUpPage(enProgType_Equip, 0); });
  OnTouch(panel, "Cancel", ConfirmCancel);
  return true;
}

ItemList GearForge_GetItems(int gearID) { return GetItemList(GetGameData(DataFileEquipment, gearID).GetChar("Upgrade")); }

bool GearForge_IsEnoughItem(int itemID, int64_t count) {
  constexpr Numbered<int, kHighestQuality> kWorth{{1, 4, 16, 64, 256, 1024}};
  const int worth = kWorth[itemID % 100];
  // Two items of quality 3 cost 2 * 16 = 32 units, so a stock worth 29 falls short by three of the
  // lowest quality.
  return worth > 0 && GetMatItemBaseCount(itemID) >= worth * count;
}

Requirements GearForge_ProgressByGearID(int gearID) {
  const DataRow row = GetGameData(DataFileEquipment, gearID);
  if (!row || row.GetInt("Not_forgable") == 1) return {};
  Requirements needs;
  // Above quality 1, the piece of the quality below counts as one more requirement. With that
  // piece and two of three materials, the result is 3 met of 4.
  if (row.GetInt("Quality") > 1) needs = {GetGearSystem().GetGearCount(gearID - 1) > 0, 1};
  for (const auto& fields : GetEntries(row.GetChar("Upgrade"))) {
    ++needs.all;
    // A malformed entry counts as a requirement that is never met, which keeps the row from being
    // forged.
    needs.met += fields.size() == 2 && GearForge_IsEnoughItem(ToInt(fields[0]), ToInteger(fields[1]));
  }
  return needs;
}

bool GearForge_CanCompose(int gearID) {
  const Requirements needs = GearForge_ProgressByGearID(gearID);
  // A row that is unknown or not forgable has 0 of 0 requirements, which must not pass as
  // fulfilled.
  return needs.all > 0 && needs.met == needs.all;
}
bool GearForge_CanLvlUp(int gearID) { return gearID % 100 < kHighestQuality && GearForge_CanCompose(gearID + 1); }
// Returns 0 for the lowest quality, which has none below it.
int GearForge_GetLowGearID(int gearID) { return gearID % 100 > 1 ? gearID - 1 : 0; }
bool GearForge_HasCanCompse() {
  return !GearForge_IsRunning() && std::ranges::any_of(GetGearSystem().GetGearList(), GearForge_CanLvlUp, &CGear::GetGearID);
}

MODULE(Features, GearForge) {
  // Emptying m_forge also makes the next progress message count as the first one.
  state = {};
  HANDLE(EQUIP_PROG_NTF, GearForge_EQUIP_PROG_NTF);
  HANDLE(EQUIPMENT_UPGRADE_ACK, GearForge_EQUIPMENT_UPGRADE_ACK);
  HANDLE(EQUIPMENT_UPGRADE_CACEL_ACK, GearForge_EQUIPMENT_UPGRADE_CACEL_ACK);
  HANDLE(EQUIPMENT_COMPLETE_NTF, GearForge_EQUIPMENT_COMPLETE_NTF);
}
