#pragma once
// What the files of the replay share.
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

  // Where the player comes from
  int exitTo = enGameState_MainCity;
  zgame::Tile exitTile;  // in the middle of the world map

  // A single battle; those of a match are kept with it
  Wanted mailRequest;  // the report of a mail
  Wanted bossRequest;  // the fight against the enemy of a chapter
  std::optional<BattleDisplay> display;
  Held<protocol::FightReport> report;
  ItemList loot;                   // of a dungeon's or the tower's fight
  int enemyID = 0;                 // the boss of a chapter
  std::set<size_t> shownFights{};  // digests of the fights that came unasked
  bool finished = false;

  // The report on show
  TroopNum left, right;
  int result = enFightResult_NULL;
  zgame::Tile fightTile = kReplayFight;
  int round = 0;
  double rounds = 0;  // one a second

  // Schedules
  int nextRound = 0, end = 0, resultPage = 0;
};
extern ReplayState replay;

void wildPVPFight_ResetlocalParams();  // the field, and what is still to come
void wildPVPFight_InitFightUIFromReport();
inline void wildOnePVPFight_InitFightUIFromReport() { wildPVPFight_InitFightUIFromReport(); }
bool IsFromTopBattle();  // where it was fought
void LookAtFight();
void LeaveReplay(Action then = {});    // what follows once the player is back
zgame::DataRow LeaderOf(int enemyID);  // the first warrior of a monster

// The armies on the field, from the report. False: none could be placed.
bool wildPVPFight_CreateArmyInReplay(const protocol::FightReport& report, zgame::Tile start, zgame::Tile fight,
                                     int show = PERSONARENA_SHOW_ALL);
bool wildPVPFight_CreateFightData(const protocol::FightReport& report, zgame::Tile start, zgame::Tile fight,
                                  int show = PERSONARENA_SHOW_ALL);
bool OrderReplayArmies();  // to fight
void RemoveReplayArmies();

// Who fights, how it stands, and what the player does who doesn't want to see it.
Page OpenBattlePage(const protocol::FightReport& report, const Fighter& attacker, const Fighter& defender, Action skip);

// How it has ended
void wildPVPFight_ChapterBossShowFightResult();
void wildPVPFight_ShowNormalFightResult();
void wildPVPFight_ShowRogueFightResult();

// A match: battles one after the other
bool Match_IsOn();
Held<protocol::FightReport> Match_GetReport();
void Match_Enter();
void Match_ShowRound();
void Match_EndBattle();
void Match_StageNextBattle();
void Match_StartNextBattle();
