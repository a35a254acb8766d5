/*
 * Answers questions about the world map from data that the client already holds: where the
 * player's armies stand or march, which server is in view, and how long a camera movement takes.
 * Stationed armies come from the map groups in the account data, marches from the entries of type
 * enProgType_March. The searches walk these lists anew on each call and store nothing here, so a
 * result is only as current as the two managers.
 */
#include "UISystem/MapLookups.h"

#include <cmath>

#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/Tile.h"
#include "core/Flags.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/ProgManager.h"

using zgame::ZGProperty;

namespace {
std::vector<ZGProperty> MapGroups() {
  std::vector<ZGProperty> groups;
  for (int i = 0; i < GetAccountData().GetMapGroupInfoLen(); ++i) {
    groups.push_back(GetAccountData().GetMapGroupInfoByIndex(i).GetSubParam());
  }
  return groups;
}
bool IsOnTile(const ZGProperty& group, int tileX, int tileY) {
  return group.GetInt("TilePosX") == tileX && group.GetInt("TilePosY") == tileY;
}

// Returns the first march to the tile.
ZGProperty FindMarch(int tileX, int tileY, bool ownOnly) {
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_March); ++i) {
    const ZGProperty march = GetProgManager().GetProgDataByTypeIndex(enProgType_March, i).GetSubParam();
    if (march.GetInt("EndTilePosX") != tileX || march.GetInt("EndTilePosY") != tileY) continue;
    if (!ownOnly || march.GetInt64("UserID") == GetAccountData().GetPlayerUserID()) return march;
  }
  // An empty property stands for "no march". It converts to false in
  // CommUIFunc_CheckMeHasArmyWidthPosition, and its ArmyID reads as 0.
  return {};
}
}  // namespace

RallyMarch CommUIFunc_GetMarchIDByHeroId(int heroID) {
  for (const ZGProperty& group : MapGroups()) {
    if (group.GetInt("HeroID") == heroID) return {group.GetInt("MapTroopID"), group.GetInt64("RallyUserID")};
  }
  return {};
}

RallyMarch CommUIFunc_GetMarchIDRallyUserIdInAllianceCity(int tileX, int tileY) {
  RallyMarch found;
  // Groups with a leader fill only leaderID and the others only marchID, so the result can combine
  // two armies. A group with MapTroopID 7 and no leader plus one with MapTroopID 8 and leader 55
  // give {7, 55}. The loop doesn't stop early, so the last match of each kind wins.
  for (const ZGProperty& group : MapGroups()) {
    if (!IsOnTile(group, tileX, tileY)) continue;
    if (group.GetInt64("RallyUserID") > 0) {
      found.leaderID = group.GetInt64("RallyUserID");
    } else if (group.GetInt("MapTroopID") > 0) {
      found.marchID = group.GetInt("MapTroopID");
    }
  }
  return found;
}

int CommUIFunc_GetMarchIDByMapGroupTilePos(int tileX, int tileY) {
  for (const ZGProperty& group : MapGroups()) {
    if (IsOnTile(group, tileX, tileY)) return group.GetInt("MapTroopID");
  }
  return 0;
}

int CommUIFunc_GetArmyIDByTargetTilePos(int tileX, int tileY, bool ownOnly) {
  return FindMarch(tileX, tileY, ownOnly).GetInt("ArmyID");
}

bool CommUIFunc_CheckMeHasArmyWidthPosition(int tileX, int tileY) {
  for (const ZGProperty& group : MapGroups()) {
    if (IsOnTile(group, tileX, tileY)) return true;
  }
  // No stationed army matched, so only the player's own marches to the tile are left to check.
  return bool(FindMarch(tileX, tileY, true));
}

std::string PlaceText(int server, int x, int y) {
  return "#:" + std::to_string(server) + " X:" + std::to_string(x) + " Y:" + std::to_string(y);
}
bool CommUIFunc_CheckPosIsOlympus(int tileX, int tileY) { return tileX == kRoyalCity && tileY == kRoyalCity; }

bool CommUIFunc_CheckIsWorldBossCfgId(int monsterID) { return monsterID == GetConstInt("Monster_BOSS_ID", 4001); }

const char* CommUIFunc_GetWildMapAnimNameByResType(int resourceType) {
  switch (resourceType) {
    case RES_WOOD: return "wood";
    case RES_IRON: return "iron";
    case RES_COIN: return "coin";
    case RES_DIAMOND: return "diamond";
    // RES_FOOD and unlisted types end up here.
    default: return "food";
  }
}

bool CommUIFunc_IsCityStatusOpened(int status) {
  return Util_CheckFlag(GetAccountData().GetIntParam(Account::CityStatus), status);
}

bool CommUIFunc_IsCurrentViewServerEqualLocation() {
  return GetAccountData().GetCurrentViewServerID() == GetAccountData().GetLocationServerID();
}
bool CommUIFunc_IsCurrentViewServerEqualLocationAndHomeServer() {
  // Both comparisons together require three equal IDs. With view 2, location 2 and home 1, the
  // first one holds but the result is false.
  return CommUIFunc_IsCurrentViewServerEqualLocation() &&
         GetAccountData().GetCurrentViewServerID() == GetAccountData().GetHomeServerID();
}

double CommUIFunc_GetCameraMoveTime(zgame::Point from, zgame::Point to, int gameState, double secondsElsewhere) {
  if (gameState != enGameState_MainCity) return secondsElsewhere;
  // 3000 units take 0.6 s. Below 1000 units the minimum applies, so 500 units take 0.2 s instead
  // of 0.1 s.
  return std::max(0.2, 0.4 * std::hypot(to.x - from.x, to.y - from.y) / 2000);
}
