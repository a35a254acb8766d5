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

// The replay: a battle between armies that the server has decided, shown on a field of its own.

struct Fighter {
  std::string name{};
  std::string headPng{};  // a picture of his own; without one his portrait shows
  int64_t userID = 0;
  int icon = 0;
  std::string avatar{};
};
void ShowFace(const ImageView& image, const Fighter& fighter);

struct BattleDisplay {
  int64_t mailID = 0;  // of the report
  bool isShareMail = false;
  int fightServerID = 0;
  Fighter attacker{}, defender{};
  Action back{};  // opens what the player came from, once he is there again
};

// Asks for the battle of a mail, and shows it.
void wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ(const BattleDisplay& mail);
void wildPVPFight_AskForChapterBoss(const protocol::FaithTitleChallenge& request);
void wildPVPFight_SetCurrentChapterMissionEnemyID(int enemyID);  // the boss whom the player challenges next

// Plays a battle of that kind (WILD_PVP_FIGHT_TYPE_...) before that picture, once the mist has closed. Leaving it leads
// back to where the player is now.
void EnterReplay(int kind, int background);
void wildPVPFight_ExitState();

// The report on show; none between matches.
Held<protocol::FightReport> wildPVPFight_GetCurrentUseFightReport();
struct TroopNum {
  int64_t totalNum = 0;
  int64_t lostNum = 0;  // dead and wounded
};
std::optional<TroopNum> wildPVPFight_GetTroopNum(const Held<protocol::FightReport>& report, int side);  // G_ATTACK_SIDE...

// How the battle stands: whole troops, and the part of each bar that is full. Left is the attacker.
struct RoundInstantData {
  int result = 0;
  int64_t leftTotalTroopCount = 0, rightTotalTroopCount = 0;
  int64_t leftCurrentTroopCount = 0, rightCurrentTroopCount = 0;
  double leftCurrentProportion = 0, rightCurrentProportion = 0;
};
RoundInstantData wildPVPFight_GetCurrentRoundInstantData();

// The battle on show
void gamestate_Update_WildPVPFight();  // every frame
bool wildPVPFight_StartFight();        // false: without armies; its time runs all the same
void wildPVPFight_StartFightUIRefresh();
void wildPVPFight_SetSpecialBattleLastTime(double lastSecond);  // nobody defends: it ends then
void wildPVPFight_FinishThisSLGBattle();
void wildPVPFight_StopFight();
void wildPVPFight_ShowFightResult();
