/*
 * Carries out the tile commands that send armies to gather, reinforce, occupy or camp, and those
 * that call them back. Sending commands fill a SendPage with a march from the player's home to the
 * target and open the send page with it; recalls go directly to the Soldier_Send functions. The
 * handlers keep no state of their own and work on the target and choice they are given. The module
 * at the end binds them to menu functions.
 */
#include "Cinematic/GuideTurn.h"
#include "Enum/March.h"
#include "Enum/Tile.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SceneMap/tile/MarchCommands.h"
#include "SceneMap/tile/TileQuestion.h"
#include "UISystem/MapLookups.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "protobuf/map2.pb.h"

using zgame::CWildMapBuilding;

namespace {
constexpr int kOccupyGuide = 12;

// Returns true and shows a tip if the player's city isn't in the kingdom in view, or if no hero can march.
bool Refused(const TileChoice& choice) {
  if (RefusedAbroad()) return true;
  // Only kNoMarch stops a command here; other refusal values let it go on.
  if (choice.refusal != kNoMarch) return false;
  Tip("LC_ALERT_Not_enough_captain");
  return true;
}

// Marches start out as MARCH_OCCUPY, even for gathering. The subtype and send type tell them
// apart, and a garrison may replace the march type afterwards.
SendPage MarchTo(int x, int y, int subType = 0, int sendType = 0) {
  return {.srcX = GetHome().x,
          .srcY = GetHome().y,
          .dstX = x,
          .dstY = y,
          .marchType = MARCH_OCCUPY,
          .subType = subType,
          .sendType = sendType};
}

// Serves both gathering commands, which differ only in joinsOwn. If the object has left, the panel
// just closes; after a refusal it stays open, because the return comes before StartClosePanel.
void Gather(const MapTarget& target, const TileChoice& choice, bool joinsOwn) {
  if (!target.object) return StartClosePanel();
  if (Refused(choice)) return;
  SendPage march = MarchTo(target.tile.x, target.tile.y, 0, SEND_TYPE_FARM);
  march.joinsOwn = joinsOwn;
  Soldier_Send_OpenSendPage(march);
  StartClosePanel();
}

bool IsOurs(const CWildMapBuilding& object) {
  const zgame::CAccountData& account = GetAccountData();
  // An empty object counts as not ours, and its owner isn't read.
  return object && WorldMap_CheckIsTheSameAlliance(account.GetPlayerUserID(), account.GetPlayerAllianceID(),
                                                   object.GetOwnderUserId(), object.GetAllianceId());
}
}  // namespace

void WorldmapBuilding_EventGarrison(const MapTarget& target, const TileChoice& choice) {
  if (Refused(choice)) return;
  if (!target.object) return StartClosePanel();
  StartClosePanel();
  WorldmapBuilding_ConfirmGarrison(target);
}
void WorldmapBuilding_ConfirmGarrison(const MapTarget& target, bool noShield, int parameter) {
  if (target.object) WorldmapBuilding_ExcuteGarrison(noShield, target.kind, target.tile.x, target.tile.y, parameter);
}
// Begins with the values for a temple and overrides them by kind. A city gets MARCH_REINFORCE with
// SEND_TYPE_REINFORCE, a royal building MARCH_REINFORCE with SEND_TYPE_REINFORCE_ROYAL, and other
// kinds keep MARCH_OCCUPY with SEND_TYPE_REINFORCE_TEMPLE.
void WorldmapBuilding_ExcuteGarrison(bool noShield, int kind, int tileX, int tileY, int parameter) {
  SendPage march = MarchTo(tileX, tileY, 0, SEND_TYPE_REINFORCE_TEMPLE);
  march.forceBreakShield = !noShield;
  if (kind == enActorType_WildCityBuilding || kind == enActorType_WildRoyalBuilding) march.marchType = MARCH_REINFORCE;
  if (kind == enActorType_WildCityBuilding) march.sendType = SEND_TYPE_REINFORCE;
  if (kind == enActorType_WildRoyalBuilding) march.sendType = SEND_TYPE_REINFORCE_ROYAL;
  // A parameter of 0 means none, and a city march doesn't carry one.
  if (kind != enActorType_WildCityBuilding && parameter) march.params = {parameter};
  Soldier_Send_OpenSendPage(march);
}

void WorldmapBuilding_EventCollection(const MapTarget& target, const TileChoice& choice) { Gather(target, choice, false); }
void WorldmapBuilding_EventReinforceMy(const MapTarget& target, const TileChoice& choice) { Gather(target, choice, true); }

// A tile can be occupied if it lies in the kingdom where the player is, isn't ours yet and shares
// an edge with a tile of ours. For (10, 20) the neighbours are (9, 20), (11, 20), (10, 19) and
// (10, 21); diagonal ones don't count.
bool WorldmapBuilding_CheckPosCanOccupy(const MapTarget& target) {
  if (target.server != GetAccountData().GetLocationServerID() || IsOurs(target.object)) return false;
  const auto [x, y] = target.tile;
  for (const zgame::Tile next : {zgame::Tile{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}})
    if (IsOurs(GetActorManager().FindWildMapLandingByTilePos(next.x, next.y))) return true;
  return false;
}
void WorldmapBuilding_EventGoOccupy(const MapTarget& target, const TileChoice& choice) {
  if (Refused(choice)) return;
  // The panel closes before the guide starts. When the guide runs, no send page opens, so the
  // player has to give the command again.
  StartClosePanel();
  if (Cinematic_Guide_Start(kOccupyGuide)) return;  // the first time, a guide explains what to do
  const auto [x, y] = target.tile;
  // A royal building takes the monument subtype and leaves the send type at 0. Other targets use
  // SEND_TYPE_OCCUPY.
  const bool royal = target.kind == enActorType_WildRoyalBuilding;
  Soldier_Send_OpenSendPage(royal ? MarchTo(x, y, OCCUPY_MONUMENT_MARCH)
                                  : MarchTo(x, y, ATK_MARCH_SUBTYPE_BACK, SEND_TYPE_OCCUPY));
}
void WorldmapBuilding_EventEncamp(const MapTarget& target, const TileChoice&) {
  StartClosePanel();
  if (target.object) Soldier_Send_OpenSendPage(MarchTo(target.tile.x, target.tile.y, ATK_MARCH_SUBTYPE_STAND));
}

void WorldmapBuilding_EventLeave(const MapTarget& target, const TileChoice&) {
  StartClosePanel();
  // The two zeros name no subtype and no group, unlike the calls in
  // WorldmapBuilding_EventLeaveAll.
  if (target.object) Soldier_Send_OccupyBack(target.tile.x, target.tile.y, 0, 0);
}
void WorldmapBuilding_EventCallBack(const MapTarget& target, const TileChoice& choice) {
  WorldmapBuilding_EventLeave(target, choice);
}
void WorldmapBuilding_EventLeaveAll(const MapTarget& target, const TileChoice&) {
  StartClosePanel();
  const auto [x, y] = target.tile;
  // The kind of building decides how its armies are found. Other types only get the panel closed.
  switch (target.object.GetType()) {
    case enActorType_WildTempleBuilding:
      // Each group is called back separately, and numbers of 0 or less are skipped: a list of 5,
      // 0, 7 leads to two calls.
      for (const int group : target.object.GetTile()->temple().mygrouplist())
        if (group > 0) Soldier_Send_OccupyBack(x, y, OCCUPY_TEMPLE, group);
      break;
    case enActorType_WildRoyalBuilding:
      if (const int march = CommUIFunc_GetMarchIDByMapGroupTilePos(x, y); march > 0)
        Soldier_Send_OccupyBack(x, y, OCCUPY_MONUMENT_MARCH, march);
      break;
    // Armies in a city are there as reinforcements, so they return through ReinForceBack instead
    // of OccupyBack.
    case enActorType_WildCityBuilding:
      if (const int march = CommUIFunc_GetMarchIDRallyUserIdInAllianceCity(x, y).marchID; march > 0)
        Soldier_Send_ReinForceBack(x, y, 0, march);
      break;
  }
}

MODULE(Maps, HoldCommands) {
  TileMenu_OnTouch(MENUFUNC_ReinForce, WorldmapBuilding_EventGarrison);
  TileMenu_OnTouch(MENUFUNC_Gather, WorldmapBuilding_EventCollection);
  TileMenu_OnTouch(ENUFUNC_ReinForceMy, WorldmapBuilding_EventReinforceMy);
  TileMenu_OnTouch(MENUFUNC_Occupy, WorldmapBuilding_EventGoOccupy);
  TileMenu_OnTouch(MENUFUNC_Recall, WorldmapBuilding_EventLeave);
  TileMenu_OnTouch(MENUFUNC_RecallAll, WorldmapBuilding_EventLeaveAll);
}
