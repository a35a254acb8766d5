/*
 * Describes the opening battle as four scripts, which are lists of commands that the script runner
 * works through in order. Small helpers fill in the fields that dialogue lines, teams and walks
 * have in common. The first three scripts end with SetNextScript, and the last one with
 * EnterLoading, which leads through End_Begin_Scripts to the story or the city. The armies outlive
 * the script that creates them, so a later script relies on the UIDs and positions that an earlier
 * one has left behind.
 */
#include "Cinematic/Opening.h"

#include "Cinematic/Armies.h"
#include "Cinematic/Dialogue.h"
#include "Cinematic/GodSelection.h"
#include "Cinematic/Naming.h"
#include "Cinematic/Plot.h"
#include "Cinematic/Skip.h"
#include "Cinematic/Story.h"
#include "Enum/Login.h"
#include "Enum/MainCity.h"
#include "UISystem/UIManager.h"
#include "core/Analytics.h"
#include "core/Module.h"
#include "gamestate/Load.h"
#include "host/calls.h"
#include "message/CommMsg.h"

using namespace cinematic;

// Empty until the init functions fill them. The script runner holds its own reference, so emptying
// these doesn't end a script that is running.
Script g_script_begin_firstFight, g_script_begin_secondFight, g_script_begin_thirdFight, g_script_begin_fourthFight;

namespace {
// UIDs of the armies. A new army replaces an earlier one with the same UID.
constexpr int kOwn = 1001, kEnemy = 2001, kElephants = 2002, kRunaways = 2004;
// kPersians and kOwn are both 1001 but don't clash: Team takes a type of soldiers, while
// CreateArmy and Walk take the UID of an army.
constexpr int kSpartans = 1004, kPersians = 1001, kElephant = 6005;  // types of soldiers
constexpr int kPlayersGod = -1;
constexpr char kDialogue[] = "UI/Beginmap_Dialog";

// In these scripts `clear` is set on the last line before the dialogue page closes, and a
// WaitingDialogSkip follows each line.
ShowDialog King(const char* text, bool clear = false) {
  return {.uid = 2002,
          .header = "ui_Persianking.png",
          .name = "LC_TUT_Persianking",
          .pos = 1,
          .isEnemy = true,
          .clear = clear,
          .text = text};
}
ShowDialog Player(const char* text, bool clear = false) {
  return {.uid = 1002,
          .header = "ui_I.png",
          .isFlipX = true,
          .name = "LC_TUT_Player",
          .pos = 1,
          .isPlayer = true,
          .clear = clear,
          .text = text};
}

// The side follows from the type of soldiers: only kSpartans become friends. Another type on the
// player's side would need a change here, or its team would count as hostile.
zgame::StageTeamData Team(int warrior, int count, zgame::Point born, zgame::Point face) {
  return {.warriorResID = warrior,
          .warriorNum = count,
          .bornPos = born,
          .facePos = face,
          .scale = 1.2,
          .dontShowFlag = 1,
          .isFriend = warrior == kSpartans};
}

// Gives a team a single waypoint. Teams are numbered from 1, in the order in which CreateArmy
// lists them. Speeds are chosen against distances: in the first fight, team 1 of kOwn covers about
// 643 at speed 300, and team 1 of kEnemy covers 253 at speed 120. Both quotients are about 2.1, so
// the two lines meet at nearly the same time.
TeamMove Walk(int army, int team, zgame::Point to, zgame::Point face, double speed = 120) {
  return {army, team, {{to, speed}}, face};
}
}  // namespace

// The player chooses a name and a god before the skip button appears, because the city needs both.
void initScript_Begin_FirstFight() {
  // An existing script is kept, because the runner may already be working with it.
  if (g_script_begin_firstFight) return;
  // Points that the teams face, not places where they stand. Opposing teams share them, so both
  // sides look towards the same part of the front.
  const zgame::Point high{703, 713}, middle{619, 597}, low{538, 445}, lower{538, 597};
  // The nine walks follow each other without a wait, so the lines advance together, and the two
  // IsTeamCurStateAt commands then hold the script. The elephants are created around x = 1950, far
  // to the right of the camera at 700, and remain for the second script. The player's line is
  // spoken during the fight, which is why WaitFightFinished comes after it. Removing kEnemy leaves
  // that UID free for the fourth script. SetNextScript has to be the last command, because the
  // runner switches scripts in the next frame and would drop whatever followed.
  g_script_begin_firstFight = MakeScript({
      ShowStoryAnim{"Beginmap_gobattle"},
      IsActionTimelineEnd{},
      ClosePage{"UI/Beginmap_gobattle", EUICloseAction_FadeOut, 1.4},
      ShowStoryAnim{"Beginmap_Thermopylae"},
      IsActionTimelineEnd{},
      ClosePage{"UI/Beginmap_Thermopylae", EUICloseAction_FadeOut, 0},
      CreateArmy{kOwn,
                 {Team(kSpartans, 600, {0, 770}, high), Team(kSpartans, 600, {0, 681}, middle),
                  Team(kSpartans, 600, {0, 596}, low)}},
      CreateArmy{kEnemy,
                 {Team(kPersians, 300, {1013, 731}, high), Team(kPersians, 300, {966, 599}, high),
                  Team(kPersians, 300, {904, 485}, middle), Team(kPersians, 300, {830, 365}, middle),
                  Team(kPersians, 300, {820, 244}, lower), Team(kPersians, 300, {820, 142}, lower)}},

      CameraMoveTo{{700, 600}, 1.2},
      IsCameraMoveEnd{},
      King("LC_TUT_guide_2_1"),
      WaitingDialogSkip{},
      King("LC_TUT_guide_2_2"),
      WaitingDialogSkip{},
      King("LC_TUT_guide_2_3", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      OpenInputName{},
      WaitingNameReq{},
      Player("LC_TUT_guide_2_4"),
      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_4_1", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      OpenSelectGod{},
      ShowSelectParticle{},
      WaitingSelectGod{},
      ClosePage{"UI/UserOption_Faith"},
      ShowSkipButton{},

      Walk(kEnemy, 1, {760, 731}, high),
      Walk(kEnemy, 2, {740, 640}, high),
      Walk(kEnemy, 3, {690, 560}, middle),
      Walk(kEnemy, 4, {680, 480}, middle),
      Walk(kEnemy, 5, {650, 400}, lower),
      Walk(kEnemy, 6, {640, 330}, lower),
      Walk(kOwn, 1, {640, 713}, high, 300),
      Walk(kOwn, 2, {560, 597}, middle, 300),
      Walk(kOwn, 3, {480, 445}, low, 300),
      IsTeamCurStateAt{kOwn, 1},
      IsTeamCurStateAt{kOwn, 3},
      CreateArmy{kElephants,
                 {Team(kElephant, 40, {1950, 900}, high), Team(kElephant, 40, {2000, 780}, high),
                  Team(kElephant, 40, {1950, 660}, high)}},
      Fight{.seconds = 6,
            .attacker = {.armyUID = kEnemy,
                         .teams = {{{1}, 0, 3}, {{1}, 0, 4}, {{2}, 0, 4}, {{2}, 0, 5}, {{3}, 0, 5}, {{3}, 0, 6}},
                         .face = middle},
            .defender = {.armyUID = kOwn,
                         .god = kPlayersGod,
                         .teams = {{{1, 2}, 560, 6}, {{3, 4}, 580, 6}, {{5, 6}, 540, 6}},
                         .face = {904, 485}}},
      Player("LC_TUT_guide_2_4_2", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      WaitFightFinished{kOwn},
      RemoveArmy{kEnemy},
      SetNextScript{g_script_begin_secondFight},
  });
}

// The elephants attack the player's soldiers, but then flee towards the Persians, who run away.
void initScript_Begin_SecondFight() {
  if (g_script_begin_secondFight) return;
  // Both are mainly points to face, but `east` is also the goal of the fleeing Persians. Moving it
  // changes where the third script finds them.
  const zgame::Point west{1171, 224}, east{1828, 773};
  // Needs kOwn and kElephants from the first script. The elephants come in two stages, first to x
  // of about 1558 to 1600, then faster to 1320 and 1330, while the player's teams stop at 1230 and
  // 1250. That leaves a gap of 80 to 90 between the fronts. All three of his teams must have
  // arrived before the fight starts. The elephants get two lines of dialogue to flee before they
  // are removed. At the end, kRunaways and kOwn stay where the third script expects them.
  g_script_begin_secondFight = MakeScript({
      King("LC_TUT_guide_2_5"),
      WaitingDialogSkip{},
      King("LC_TUT_guide_2_6", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue, EUICloseAction_None, 0.1},
      StartShack{2.0},
      Walk(kElephants, 1, {1558, 807}, west),

      Walk(kElephants, 2, {1600, 700}, west),
      Walk(kElephants, 3, {1558, 600}, west),
      CameraMoveTo{{1400, 700}, 1.5},
      IsCameraMoveEnd{},
      Player("LC_TUT_guide_2_7"),
      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_8", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      IsTeamCurStateAt{kElephants, 1},
      StopShack{},
      King("LC_TUT_guide_2_9", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      Walk(kOwn, 1, {1250, 780}, east, 300),
      Walk(kOwn, 2, {1230, 690}, east, 300),
      Walk(kOwn, 3, {1250, 600}, east, 300),
      StartShack{3.0},
      Walk(kElephants, 1, {1330, 790}, west, 160),
      Walk(kElephants, 2, {1320, 690}, west, 160),
      Walk(kElephants, 3, {1330, 600}, west, 160),
      Player("LC_TUT_guide_2_10", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      IsTeamCurStateAt{kOwn, 1},
      IsTeamCurStateAt{kOwn, 2},
      IsTeamCurStateAt{kOwn, 3},
      Fight{.seconds = 3,
            .attacker = {.armyUID = kElephants, .teams = {{{1}, 25, 3}, {{2}, 30, 3}, {{3}, 20, 3}}, .face = west},
            .defender =
                {.armyUID = kOwn, .god = kPlayersGod, .teams = {{{1}, 420, 3}, {{2}, 460, 3}, {{3}, 400, 3}}, .face = east}},
      WaitFightFinished{kOwn},
      StopShack{},
      SetTeamEscape{kElephants, 1, {2000, 900}},
      SetTeamEscape{kElephants, 2, {2050, 780}},
      SetTeamEscape{kElephants, 3, {2000, 660}},
      King("LC_TUT_guide_2_11"),
      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_12", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      RemoveArmy{kElephants},
      CreateArmy{kRunaways, {Team(kPersians, 900, {1700, 700}, east)}},
      CameraMoveTo{{1700, 600}, 1.2},
      IsCameraMoveEnd{},
      King("LC_TUT_guide_2_13"),
      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_14", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      Walk(kRunaways, 1, east, {1649, 431}),
      Walk(kOwn, 1, {1620, 520}, east, 300),
      Walk(kOwn, 2, {1649, 431}, east, 300),
      Walk(kOwn, 3, {1680, 350}, east, 300),
      IsTeamCurStateAt{kRunaways, 1},
      IsTeamCurStateAt{kOwn, 1},
      IsTeamCurStateAt{kOwn, 2},
      IsTeamCurStateAt{kOwn, 3},
      SetNextScript{g_script_begin_thirdFight},
  });
}

// The player's soldiers follow the enemies who run away.
void initScript_Begin_ThirdFight() {
  if (g_script_begin_thirdFight) return;
  // Starts from the last positions of the second script: the runaways at (1828, 773) and team 2 of
  // kOwn at (1649, 431), which are also the points the two sides face. kRunaways has a single
  // team, so its list has one entry. As in the other fights, the last number of an entry doesn't
  // exceed `seconds`, here 1.2 against 1.3. The fight is paused while the story page is shown, and
  // the runaways are removed before that page closes, so they don't vanish in view.
  // PauseFight{false} must follow on the normal path; Clear_Begin_Scripts covers a player who
  // leaves in between.
  g_script_begin_thirdFight = MakeScript({
      Fight{.seconds = 1.3,
            .attacker = {.armyUID = kRunaways, .teams = {{{2}, 30000, 1.2}}, .face = {1649, 431}},
            .defender = {.armyUID = kOwn, .teams = {{{1}, 0, 1.2}, {{1}, 100000, 1.2}, {{1}, 0, 1.2}}, .face = {1828, 773}}},
      SetTeamCurState{kRunaways, 1, enActionState_Stand},
      CameraMoveTo{{1763, 622}, 1.2},
      IsCameraMoveEnd{},
      WaitFightFinished{kOwn},
      SetTeamCurState{kOwn, 2, enActionState_Stand},
      PauseFight{true},
      ShowStoryAnim{"Beginmap_persiaFall"},
      IsActionTimelineEnd{},
      RemoveArmy{kRunaways},
      ClosePage{"UI/Beginmap_persiaFall", EUICloseAction_FadeOut, 0.6},
      PauseFight{false},
      IsTeamCurStateAt{kOwn, 2, enActionState_Stand, true},
      SetNextScript{g_script_begin_fourthFight},
  });
}

// The player's last soldiers are surrounded. They fight on, so that the others can escape.
void initScript_Begin_FourthFight() {
  if (g_script_begin_fourthFight) return;
  // Must equal the goal of team 2 of kOwn in the second script, since nothing moves that team
  // here.
  const zgame::Point stand{1649, 431};  // position of the player's last soldiers
  // kElephants now stands for three teams of Persians that arrive from the left, while six teams
  // of kEnemy come from the right. Their goals, x from 1530 to 1560 and from 1720 to 1780, close a
  // ring around `stand` at 1649. Only kEnemy takes part in the Fight command. The empty first and
  // third entries of the defender keep the places of those teams, so that the second entry applies
  // to team 2, which faces all six attackers. EnterLoading comes last, after the final page has
  // closed, because it ends the opening.
  g_script_begin_fourthFight = MakeScript({
      King("LC_TUT_guide_2_22"),
      WaitingDialogSkip{},
      King("LC_TUT_guide_2_22_1", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue, EUICloseAction_None, 0.5},
      StartShack{2.0},
      Player("LC_TUT_guide_2_23"),

      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_24"),
      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_25", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      StopShack{},
      CreateArmy{kEnemy,
                 {Team(kPersians, 900, {2000, 760}, stand), Team(kPersians, 900, {2050, 640}, stand),
                  Team(kPersians, 900, {2060, 520}, stand), Team(kPersians, 900, {2050, 400}, stand),
                  Team(kPersians, 900, {2030, 280}, stand), Team(kPersians, 900, {2000, 160}, stand)}},
      CreateArmy{kElephants,
                 {Team(kPersians, 900, {1250, 560}, stand), Team(kPersians, 900, {1230, 431}, stand),
                  Team(kPersians, 900, {1250, 300}, stand)}},
      CameraMoveTo{stand, 1.2},
      IsCameraMoveEnd{},
      Walk(kEnemy, 1, {1720, 560}, stand),
      Walk(kEnemy, 2, {1760, 510}, stand),
      Walk(kEnemy, 3, {1780, 460}, stand),
      Walk(kEnemy, 4, {1780, 400}, stand),
      Walk(kEnemy, 5, {1760, 350}, stand),
      Walk(kEnemy, 6, {1720, 300}, stand),
      Walk(kElephants, 1, {1560, 520}, stand),
      Walk(kElephants, 2, {1530, 431}, stand),
      Walk(kElephants, 3, {1560, 340}, stand),
      King("LC_TUT_guide_2_26"),
      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_27", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      IsTeamCurStateAt{kEnemy, 1},
      IsTeamCurStateAt{kElephants, 1},
      StartShack{3.0},
      Fight{.seconds = 8,
            .attacker = {.armyUID = kEnemy,
                         .teams = {{{2}, 300, 8}, {{2}, 0, 5}, {{2}, 0, 6}, {{2}, 200, 8}, {{2}, 0, 7}, {{2}, 400, 8}},
                         .face = stand},
            .defender =
                {.armyUID = kOwn, .god = kPlayersGod, .teams = {{}, {{1, 2, 3, 4, 5, 6}, 1, 8}, {}}, .face = {1780, 431}}},
      King("LC_TUT_guide_2_28"),
      WaitingDialogSkip{},
      Player("LC_TUT_guide_2_29", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      WaitFightFinished{kOwn},
      StopShack{},
      RemoveArmy{kElephants},
      RemoveArmy{kEnemy},
      King("LC_TUT_guide_2_30"),
      WaitingDialogSkip{},
      King("LC_TUT_guide_2_31", true),
      WaitingDialogSkip{},
      ClosePage{kDialogue},
      ShowStoryAnim{"Beginmap_back"},
      IsActionTimelineEnd{},
      ClosePage{"UI/Beginmap_back", EUICloseAction_FadeOut, 1.4},
      EnterLoading{},
  });
}

void Init_Begin_Scripts() {
  // In another order, a script would hold an empty successor. Its SetNextScript would then fail
  // until the step timed out, and the runner would go to the city without the remaining fights.
  initScript_Begin_FourthFight();
  initScript_Begin_ThirdFight();
  initScript_Begin_SecondFight();
  initScript_Begin_FirstFight();
}

bool Run_Begin_FirstFight() {
  Util_MissionOnBegin("firstFight");
  // Needs Init_Begin_Scripts first, because an empty script isn't started and gives false.
  return Cinematic_StartScript(g_script_begin_firstFight);
}

// Shared by the end of the battle, the end of the story and the runner, which calls it when a
// battle scene has no script left.
void Opening_EnterCity() {
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  UI_CloseAllPageLayerByZOrder(enZorderMsgBox);
  gamestate_Start_load_MainCity(enLoadMainCity_FromGuide);
  Util_MissionOnBegin("FirstLoadToCity");
}

void End_Begin_Scripts() {
  Util_MissionOnCompleted("firstFight");
  // Without the story, the player goes straight to his city. The pages are closed on both paths,
  // here by Opening_EnterCity.
  if (GetClientSwitchValueByKey(CLIENT_SWITCH_PLAY_ANIMATION) != CLIENT_SWITCH_VALUE_OPEN) return Opening_EnterCity();
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  UI_CloseAllPageLayerByZOrder(enZorderMsgBox);
  Util_MissionOnBegin("NewCinemaTrailer");
  // The battle stage stays loaded behind the story, so its armies have to stop.
  Cinematic_func_Plot_EndArmyFight();
  // Queued, not started: the runner picks it up in the next frame. If the story's script hasn't
  // been created, the call changes nothing, and the runner leaves for the city once no script is
  // left.
  Cinematic_SetNextScript(g_script_Plot_first);
}

void Clear_Begin_Scripts() {
  g_script_begin_firstFight = g_script_begin_secondFight = g_script_begin_thirdFight = g_script_begin_fourthFight = {};
  Cinematic_Clear();
  // The player may have left during the third script, between PauseFight{true} and
  // PauseFight{false}.
  Cinematic_Func_PauseFight(false);
}

MODULE(Features, Opening) {
  // Emptied so that the init functions, which keep existing scripts, build them again.
  g_script_begin_firstFight = g_script_begin_secondFight = g_script_begin_thirdFight = g_script_begin_fourthFight = {};
}
