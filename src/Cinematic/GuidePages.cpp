// Special functions of guides that open pages or use the pages of other features.
#include "Cinematic/Guide.h"
#include "Cinematic/GuideFlow.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/SpecialFunctions.h"
#include "Enum/AccountKey.h"
#include "Enum/Chat.h"
#include "Enum/Guide.h"
#include "Enum/MenuBar.h"
#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Session.h"
#include "gamestate/PlayerSwitches.h"
#include "generalbattle/Chapter.h"
#include "generalbattle/ChapterPage.h"
#include "generalbattle/LackingItem.h"
#include "hero/Growth.h"
#include "hero/HeroDetail.h"
#include "hero/HeroList.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/ChatService.h"
#include "login/AccountCentre.h"
#include "login/PlatformLogin.h"
#include "outside/Chat.h"
#include "outside/MainMenuBar.h"
#include "store/Purchase.h"

// Has nothing to do, but reports success so that a script with this step goes on.
bool Guide_SpecialProcessFunc_FocusMainMenuBarBuildingProg(const GuideParameters&) { return true; }

// ---- The account center: its guide is only for guest accounts

bool Guide_SpecialProcessFunc_JudgeBingAccGuideGoOn(const GuideParameters&) {
  if (!g_isGuestAcc) Cinematic_Guide_GiveUp();
  return true;
}
bool Guide_SpecialProcessFunc_OpenBingAccPage(const GuideParameters&) {
  Login_AccountCenterOpen();
  return true;
}

// ---- Explanations. Their page stays open after the guide has ended.

namespace {
constexpr char kExplanation[] = "UI/Guide_occupy";

// Sets the two texts that both explanations share, and returns the page so that the caller can
// fill in the rest.
Page OpenExplanation(const char* titleKey, const char* detailsKey) {
  const Page page = UI_OpenPage(kExplanation);
  Say(page, "Title", titleKey);
  Say(page, "Details", detailsKey);
  return page;
}
}  // namespace

bool Guide_SpecialProcessFunc_OpenLandOccupyPage(const GuideParameters&) {
  Say(OpenExplanation("LC_TUT_Occupy_Territories_Title", "LC_TUT_Occupy_Territories_Des"), "Text",
      "LC_TUT_Occupy_Territories_text");
  return true;
}
bool Guide_SpecialProcessFunc_OpenBattleFeverPage(const GuideParameters&) {
  const Page page = OpenExplanation("LC_STORE_Fury_title", "LC_STORE_Fury_detail");
  // This explanation has only a title and details, so the third text of the shared page is hidden.
  Show(page, "Text", false);
  UI_GetImageView(page, "Background").loadTexture("ui_bg_fury.png");
  return bool(page);
}

// Success means that the page is open after the call, not just that the call was made.
bool Guide_SpecialProcessFunc_OpenJumpPageToMainCity(const GuideParameters& item) {
  if (item.empty()) return false;
  CommUIFunc_GetItemJumpToMainCity(item[0], 0);
  return UI_HasPageLayer("UI/JumpToLackItem");
}

// ---- The chat

bool Guide_SpecialProcessFunc_SetChatPageTab(const GuideParameters& channel) {
  if (channel.empty()) return false;
  Chat_Main_SetActiveChannel(channel[0]);
  // The channel has already been switched here, so the tab stays changed even if the guide then
  // gives up.
  const bool hasGod = GetAccountData().GetIntParam(Account::GodID) > 0;
  // A player without a god has no faith channel.
  if (channel[0] == CHAT_CHANNEL_TYPE_PARLIAMENT && !hasGod) Cinematic_Guide_GiveUp();
  return true;
}
bool Guide_SpecialProcessFunc_JudgeChatServerOK(const GuideParameters&) {
  if (!zgame::CQLChatSdkHandler::GetInstance().IsLoggedIn()) Cinematic_Guide_GiveUp();
  return true;
}

// ---- The campaign, heroes, the shop

bool Guide_SpecialProcessFunc_SetDungeonFocusType(const GuideParameters& shown) {
  // 0 gives false and any other number true. Without a parameter the current type stays.
  if (!shown.empty()) generalbattle_setDungeonFocusParticleType(shown[0] != 0);
  return true;
}
bool Guide_SpecialProcessFunc_CloseDungeonEntryPage(const GuideParameters&) {
  generalbattle_closeDungeonPage();
  CloseGeneralBattleEntrancePage();
  return true;
}
// Takes a hero ID and, optionally, the guide to finish. With {12, 7}, guide 7 is finished if hero
// 12 is found; with {12} it is guide 4. StopGuide then ends the running guide as well.
bool Guide_SpecialProcessFunc_CheckCallComposeHeroCondition(const GuideParameters& parameters) {
  if (parameters.empty()) return true;
  const int guide = parameters.size() > 1 ? parameters[1] : 4;
  if (!Hero_GetHeroByID(parameters[0])) return true;
  cinematic::FinishGuide{guide}.Run();
  return cinematic::StopGuide{}.Run();
}
bool Guide_SpecialProcessFunc_WaitForCanUpGradeHeroDetailPage(const GuideParameters&) {
  // The page is checked first, so the hero ID is read only while the page is open.
  return UI_HasPageLayer("UI/Hero_Detail") && Hero_Hall_CheckHeroCanLvup(Hero_Detail_GetCurrentHeroIDInPage()).can;
}
// Takes the Back button as the sign that the show is over. It has to be enabled too, because a
// button that is only shown can't be tapped yet.
bool Guide_SpecialProcessFunc_WaitForEmployShowPageShowOver(const GuideParameters&) {
  const Node back = UI_Find(UI_GetPageLayerByName("UI/Hero_Employ_ShowHero"), "Back");
  return back.isShown() && back.isEnabled();
}
// Sends the request and doesn't wait for the list.
bool Guide_SpecialProcessFunc_RequestForIapList(const GuideParameters&) {
  GameLogic_IapListReq();
  return true;
}

// ---- The main menu bar

namespace {
Page MenuBarPage() { return UI_GetPageLayerByName("UI/ui_mainmenubar"); }
}  // namespace

bool Guide_SpecialProcessFunc_ExpandBtnsPanel(const GuideParameters&) {
  MainMenuBar_ExpandBtnsPanelForGuide();
  return true;
}

// Plays the animation of the task bar. First the red frame appears again, then the text of the task.
bool Guide_SpecialProcessFunc_PlayMainMenuTaskBarAction(const GuideParameters&) {
  const Page bar = MenuBarPage();
  zgame::ActionTimeline timeline = GetUIManager().GetMainMenuBarCSBAction();
  // Creates a timeline from the page's own name if the UI manager has none.
  if (!timeline) timeline = zgame::ActionTimeline::create(bar.getName());
  // This check comes before anything is hidden, so a failure leaves the text and the red frame as
  // they were.
  if (!bar || !timeline) return false;
  // A timeline advances only while it runs as an action on a node, so playing it without this
  // would show nothing.
  bar.runAction(timeline);
  timeline.play("animation0", false);
  // The frame comes back at frame 130 and the text at the last frame. As the animation doesn't
  // loop, each callback comes once per play.
  timeline.addFrameEndCallFunc(130, "0", Guide_SpecialProcessFunc_ShowTaskParticle);
  timeline.setLastFrameCallFunc(Guide_SpecialProcessFunc_FinishTaskBarAction);
  // Hides both controls now, so that the callbacks can bring them back one after the other.
  for (const int control : {MenuBar::kTaskText, MenuBar::kTaskRed}) Show(bar, control, false);
  return true;
}
// Makes the mark visible before the effect starts, because children of a hidden node aren't drawn.
void Guide_SpecialProcessFunc_ShowTaskParticle() {
  const Node mark = UI_Find(MenuBarPage(), MenuBar::kTaskRed);
  mark.setVisible(true);
  UI_PlayEffect(mark, "UI_Recommended_Task_Tick.bin", 1);
}
void Guide_SpecialProcessFunc_FinishTaskBarAction() {
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_TaskBarActionPlayOver);
  UI_Find(MenuBarPage(), MenuBar::kTaskText).setVisible(true);
  // The setting decides whether the red bar shows in the end, not the animation.
  MainMeuBar_ShowTaskRedBar(Util_IsTaskRedBarEnable());
}

bool GuideSpecialFunction_DragonMap(const GuideParameters&) {
  const int dragons = Util_GetDragonBattleServerID();
  // An ID of 0 means that there is no such server. Without the first test, a location of 0 would
  // match it.
  return dragons > 0 && GetAccountData().GetLocationServerID() == dragons;
}
