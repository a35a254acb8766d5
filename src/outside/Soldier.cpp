/*
 * Sends the requests that bring troops home, and works out the size, speed and duration of marches
 * from the account's bonuses. Both recall functions go through one helper and differ in the march
 * type that they pass on. The message box for a march takes the target tile from the progress data
 * and then recalls in the same way. Nothing is stored here, so each result follows the account's
 * present values.
 */
#include "outside/Soldier.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/March.h"
#include "Enum/Progress.h"
#include "ProgManager/MarchRequest.h"
#include "UISystem/MessageBox.h"
#include "UISystem/NotAvailable.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "hero/HeroList.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "protobuf/hero.pb.h"
#include "protobuf/march3.pb.h"

using zgame::Note;

namespace {
constexpr int64_t kTroopsOfMarch = 5000;  // before bonuses

void RecallTroops(int marchType, int x, int y, int subType, int64_t id) {
  protocol::MarchReqInfo request = MarchRequest_To(x, y, subType);
  request.set_marchtype(marchType);
  // The parameter is an int, so the ID must fit in one.
  request.set_param(static_cast<int>(id));
  Packet_Full(MARCH_REQ, request);
}
}  // namespace

int64_t Soldier_SendNew_GetMaxSendNum() {
  // The account's value is a factor, not a percentage: 1.5 gives 7500 soldiers. Any fraction of a
  // soldier is dropped.
  return GetIntPartOfNumber(kTroopsOfMarch * GetAccountData().GetFloatParam(Account::MaxArmyCountPercent));
}
Held<protocol::BaseHero> Soldier_SendNew_GetHeroByID(int heroID, int) { return Hero_GetHeroByID(heroID); }
double Soldier_Send_GetMarchSpeedPercent() { return 100 + GetAccountData().GetMarchSpeed(); }
double Soldier_Send_GetRebelSpeedPercent() { return 100 + GetAccountData().GetRebelMarchSpeed(); }
// Uses the straight line from the player's city; the army types have no influence. 30 by 40 tiles
// are 50 tiles or 100 seconds, which a speed of 125 percent cuts to 80. The minimum applies before
// the speed, so a fast army can take less than 3 seconds.
int64_t Soldier_SendNew_CalculateTopBattleFootBallMarchTime(const std::vector<int>&, int x, int y) {
  constexpr double kSecondsATile = 2, kShortest = 3;
  const double dx = x - GetHome().x, dy = y - GetHome().y;
  return static_cast<int64_t>(std::max(std::hypot(dx, dy) * kSecondsATile, kShortest) * 100 /
                              Soldier_Send_GetMarchSpeedPercent());
}

int64_t Soldier_SendNew_GetRallyAttackerUserID() { return 0; }

void Soldier_Send_OccupyBack(int x, int y, int subType, int64_t id) { RecallTroops(MARCH_OCCUPY_BACK, x, y, subType, id); }
void Soldier_Send_ReinForceBack(int x, int y, int subType, int64_t marchID) {
  RecallTroops(MARCH_REINFORCE_BACK, x, y, subType, marchID);
}

void Soldier_SendNew_RefreshBottomTitans() { Note(__func__); }
void Soldier_Defence_RefreshBottomTitans() { Note(__func__); }
void Soldier_Defence_SeaPVPDefenseOpenPage() { NotAvailable(__func__); }
void Soldier_Overview_EventOpen() { NotAvailable(__func__); }

void TroopProgList_RefreshInfoPage() { Note(__func__); }
void TroopProgList_OpenTroopDetailPage(const protocol::TroopGroup&) { NotAvailable(__func__); }
void TroopProgList_SetReinForceCityName(const protocol::CityTileDetail&, int, int) { Note(__func__); }
void TroopProgList_OpenRecallItemMessageBox(int64_t marchID) {
  const zgame::ZGProperty march = GetProgManager().GetProgData(enProgType_March, static_cast<int>(marchID)).GetSubParam();
  if (!march) return;
  const int x = march.GetInt("EndTilePosX"), y = march.GetInt("EndTilePosY");
  // The player answers later, so the callback keeps copies of the tile and the ID.
  MessageBox_Ask(GetGameTextChar("LC_POPBOX_Recall_March"), "LC_COMMON_Recall", "LC_COMMON_Ok",
                 [=] { Soldier_Send_OccupyBack(x, y, 0, marchID); });
}

void Soldier_Defence_PerClear() { Note(__func__); }
