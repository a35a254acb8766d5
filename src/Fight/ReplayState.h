#pragma once
// The state and the functions that the source files of the replay share.
#include <set>

#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Fight/ArmyBattle.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/ItemList.h"
#include "core/Waiting.h"
#include "host/MapLevel.h"
#include "protobuf/fight2.pb.h"

constexpr zgame::Tile kReplayStart{-1, 0}, kReplayFight{9, 6}, kReplayFarEnd{19, 13};

struct ReplayState {
  int kind = WILD_PVP_FIGHT_TYPE_SINGLE_BATTLE;
  int state = PVPFIGHT_STATE_NONE;

  // Where the player returns to.
  int exitTo = enGameState_MainCity;
  zgame::Tile exitTile;  // the middle of the visible part of the world map

  // A single battle. Matches store their own data.
  Wanted mailRequest;  // for the report of a mail
  Wanted bossRequest;  // for the battle against a chapter boss
  std::optional<BattleDisplay> display;
  Held<protocol::FightReport> report;
  ItemList loot;                   // from a battle in the dungeon or the tower
  int enemyID = 0;                 // the chapter boss
  std::set<size_t> shownFights{};  // hashes of responses, to ignore duplicates
  bool finished = false;

  // The shown battle.
  TroopNum left, right;
  int result = enFightResult_NULL;
  zgame::Tile fightTile = kReplayFight;
  int round = 0;
  double rounds = 0;  // one per second

  // IDs of schedules.
  int nextRound = 0, end = 0, resultPage = 0;
};
extern ReplayState replay;

void wildPVPFight_ResetlocalParams();  // resets the tile of the battle and cancels all schedules
void wildPVPFight_InitFightUIFromReport();
inline void wildOnePVPFight_InitFightUIFromReport() { wildPVPFight_InitFightUIFromReport(); }
bool IsFromTopBattle();  // true: the battle was fought in the top battle
void LookAtFight();
void LeaveReplay(Action then = {});    // `then` runs after the return
zgame::DataRow LeaderOf(int enemyID);  // the first soldier type in a monster's army

// Create the armies on the battlefield from the report. Return false if that fails.
bool wildPVPFight_CreateArmyInReplay(const protocol::FightReport& report, zgame::Tile start, zgame::Tile fight,
                                     int show = PERSONARENA_SHOW_ALL);
bool wildPVPFight_CreateFightData(const protocol::FightReport& report, zgame::Tile start, zgame::Tile fight,
                                  int show = PERSONARENA_SHOW_ALL);
bool OrderReplayArmies();  // starts the attack; false without an attacker
void RemoveReplayArmies();

// Opens the page with both sides, their soldiers and the button that skips the battle.
Page OpenBattlePage(const protocol::FightReport& report, const Fighter& attacker, const Fighter& defender, Action skip);

// The result pages.
void wildPVPFight_ChapterBossShowFightResult();
void wildPVPFight_ShowNormalFightResult();
void wildPVPFight_ShowRogueFightResult();

// A match with several battles.
bool Match_IsOn();
Held<protocol::FightReport> Match_GetReport();
void Match_Enter();
void Match_ShowRound();
void Match_EndBattle();
void Match_StageNextBattle();
void Match_StartNextBattle();
