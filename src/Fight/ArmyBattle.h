#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "UISystem/Widgets.h"
#include "host/Action.h"
#include "host/Held.h"

namespace protocol {
class FaithTitleChallenge;
class FightReport;
}  // namespace protocol

// The replay of an army battle that the server has decided.

struct Fighter {
  std::string name{};
  std::string headPng{};  // an image to show instead of the player's portrait
  int64_t userID = 0;
  int icon = 0;
  std::string avatar{};
};
void ShowFace(const ImageView& image, const Fighter& fighter);

struct BattleDisplay {
  int64_t mailID = 0;  // the mail with the report
  bool isShareMail = false;
  int fightServerID = 0;
  Fighter attacker{}, defender{};
  Action back{};  // opens the page from which the replay was started, after the return
};

// Requests the battle of a mail and plays it.
void wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ(const BattleDisplay& mail);
void wildPVPFight_AskForChapterBoss(const protocol::FaithTitleChallenge& request);
void wildPVPFight_SetCurrentChapterMissionEnemyID(int enemyID);  // the boss that the player fights next

// Loads the battlefield with this background and plays a battle; `kind` is a WILD_PVP_FIGHT_TYPE_... constant.
// wildPVPFight_ExitState then returns to the city, or to the world map if the player was there.
void EnterReplay(int kind, int background);
void wildPVPFight_ExitState();

// Returns the report of the shown battle. Empty if there is none.
Held<protocol::FightReport> wildPVPFight_GetCurrentUseFightReport();
struct TroopNum {
  int64_t totalNum = 0;
  int64_t lostNum = 0;  // killed and wounded
};
// Returns the soldiers of a side (G_ATTACK_SIDE or G_DEFEND_SIDE). Empty if the report doesn't contain them.
std::optional<TroopNum> wildPVPFight_GetTroopNum(const Held<protocol::FightReport>& report, int side);

// The current state of the battle: the numbers of soldiers, and the filled part of each bar from 0 to 1. The attacker is on
// the left.
struct RoundInstantData {
  int result = 0;
  int64_t leftTotalTroopCount = 0, rightTotalTroopCount = 0;
  int64_t leftCurrentTroopCount = 0, rightCurrentTroopCount = 0;
  double leftCurrentProportion = 0, rightCurrentProportion = 0;
};
RoundInstantData wildPVPFight_GetCurrentRoundInstantData();

// The shown battle.
void gamestate_Update_WildPVPFight();  // called every frame during a replay
bool wildPVPFight_StartFight();        // returns false without an attacker; a timer ends the battle if nothing else does
void wildPVPFight_StartFightUIRefresh();
void wildPVPFight_SetSpecialBattleLastTime(double lastSecond);  // ends a battle without a defender after this many seconds
void wildPVPFight_FinishThisSLGBattle();
void wildPVPFight_StopFight();
void wildPVPFight_ShowFightResult();
