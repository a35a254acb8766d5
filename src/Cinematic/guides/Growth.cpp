// Guides for heroes, trade and the alliance, explanations, and guides that start at a senate level.
#include "Cinematic/Display.h"
#include "Cinematic/GuideWriter.h"
#include "Cinematic/SpecialFunctions.h"
#include "Cinematic/Waits.h"
#include "Enum/Chat.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"

using namespace cinematic;

namespace {
constexpr char kHero[] = "UI/Hero_Detail", kMenuBar[] = "UI/ui_mainmenubar", kChatPage[] = "UI/Chat_Main";
constexpr int kFunction = 311;  // control tag in a building's menu

// The player opens a page of the alliance, reads an explanation and closes the page again.
void VisitAlliance(GuideWriter& g, int row, int entry, const char* page, const char* text, int panel) {
  // The page argument is used twice: the first tap opens it and the last one closes it, so the
  // player is back on the alliance page for the next visit. The panel is the tag of the container
  // that holds button 30, and it differs between pages.
  constexpr char kBuildings[] = "UI/union_build";
  g.tap({kBuildings, {217}, "", row, {entry, 3}}, {.opens = page});
  g.tip({text});
  g.tap({page, {panel, 30}}, {.closes = page});
}
}  // namespace

// ---- Heroes

GUIDE(29, NewGame_GetEquipFromDungeon) {
  constexpr char kEquipment[] = "UI/Hero_EquipCompose", kSource[] = "UI/Hero_ItemSource";
  // The ring setting is made before the wait, so it already applies while the player finds the way
  // to the hero page.
  g.special(kSetStageRing, {true});
  g.awaitPage(kHero);
  // Each track call follows the step that it reports. For example, "8_2_OpenEquipCompose" comes
  // after the tap that opens the equipment page, so a player who stops earlier doesn't produce it.
  g.track("8_1_OpenHeroDetailPage");
  g.tap({kHero, {216, 1, 4}}, {.opens = kEquipment});
  g.track("8_2_OpenEquipCompose");
  g.tap({kEquipment, {277, 370, 3}}, {.opens = kSource});
  g.track("8_3_OpenSourceItemPage");
  g.tap({kSource, {374}, "", 0, {29}});
}

GUIDE(31, NewGame_HeroDevelop) {
  // The level-up page has to close before the hero page is awaited; otherwise the tip could appear
  // over the wrong page.
  g.awaitClose("UI/Hero_Lvup_Show");
  g.awaitPage(kHero);
  g.tip({"LC_TUT_Newguide_guide_1_20"});
  g.tap({kHero, {4271, 4278}}, {.taps = kPatient, .resetTouch = true});
  g.tap({kHero, {1149, 1, 1163}}, {.taps = kPatient, .opens = "UI/Hero_Train"});
  g.tip({"LC_TUT_Newguide_guide_1_21"});
}

GUIDE(49, Hero_SkillPage) {
  constexpr char kSkills[] = "UI/Hero_Skill_List", kSkill[] = "UI/Hero_SkillDetail1";
  // Three steps prepare the tap on the menu bar: the map switch has to succeed, the map has to be
  // there, and the menu has to be expanded so that its button can be pointed at.
  g.await(Cinematic_WaitingEvent_SwitchMapStateSucc);
  g.special(kAwaitDragonMap);
  g.special(kExpandMenuButtons);
  g.tap({kMenuBar, {230, 397, 567, 3, 2}}, {.opens = "UI/Hero_Hall"});
  // The argument 1 is the hero to point at. The step ends when the detail page opens, which the
  // next tap needs.
  g.ask(RunSpecialFunc{kPointAtHero, {1}}, WaitingForPageOpen{kHero});
  g.tap({kHero, {2311}}, {.opens = kSkills});
  // The 0 picks the entry of the list and {2798} is the control inside it, so the guide uses the
  // first skill.
  g.tap({kSkills, {2799}, "", 0, {2798}}, {.opens = kSkill});
  g.tap({kSkill, {648}});
}

// ---- Trade and the alliance

GUIDE(32, NewGame_TradeOccupyLand) {
  constexpr char kTrade[] = "UI/Trade_New_Hall";
  g.add(WaitingForMCBuildingCreateOK{MainCity_Type_Trade});
  g.tapMenu(MainCity_Type_Trade, kFunction, {.opens = kTrade});
  g.tip({"LC_TUT_Newguide_guide_1_23"});
  // Moving the slider and saving have separate events, and each is reset just before the step that
  // causes it. A value that changed earlier therefore doesn't count as the player's move.
  g.reset(Cinematic_WaitingEvent_SlideBarValueChange);
  // This is an ask and not a tap, because the step should end when the slider's value changes, not
  // at a mere touch.
  g.ask(FocusListControl{{kTrade, {258, 4703}, "", 1, {5016}}, kPointWithSlidingFinger},
        WaitingEvent{Cinematic_WaitingEvent_SlideBarValueChange}, kPatient);
  g.reset(Cinematic_WaitingEvent_NewTradeModifySave);
  g.tap({kTrade, {258, 4306}}, {.taps = kPatient});
  g.await(Cinematic_WaitingEvent_NewTradeModifySave);
  // The two taps go to neighbouring controls, 2 and 3 of the same parent, and each is followed by
  // the tip that explains what is now shown.
  g.tap({kTrade, {163, 2}}, {.taps = kPatient, .resetTouch = true});
  g.tip({"LC_TUT_Newguide_guide_1_24"});
  g.tap({kTrade, {163, 3}}, {.taps = kPatient, .resetTouch = true});
  g.tip({"LC_TUT_Newguide_guide_1_25"});
}

GUIDE(43, NewGame_FirstEnterAlliancePage) {
  // The three visits start from this page, so it must be open first. Each visit closes its own
  // page again, and the guide ends when the player leaves the alliance page.
  g.awaitPage("UI/union_build");
  g.tip({"LC_COMMON_Alliance_Guidelines_1"});
  VisitAlliance(g, 0, 3, "UI/rally_list", "LC_COMMON_Alliance_Guidelines_2", 208);
  VisitAlliance(g, 0, 4, "UI/union_chests", "LC_COMMON_Alliance_Guidelines_3", 208);
  // This visit differs in row and panel: it uses row 1 instead of 0, and the closing button is in
  // container 1607 instead of 208.
  VisitAlliance(g, 1, 3, "UI/union_research", "LC_COMMON_Alliance_Guidelines_4", 1607);
  g.awaitClose("UI/union_build");
}

// ---- Explanations

GUIDE(12, Next_Occupy) { g.special(kExplainTerritories); }
GUIDE(21, NewGame_FurorTeutonicus) { g.special(kExplainBattleFever); }

// ---- Guides for a senate level

GUIDE(15, Senate_Band) {
  // Open pages are closed before the account center opens, so the tip at the end belongs to that
  // page alone.
  g.add(CloseAllUIPage{});
  g.special(kRequireGuestAccount);
  g.special(kOpenAccountCenter);
  g.tip({"LC_TUT_Band_Gift"});
}

GUIDE(27, Senate_RedBag) {
  g.tip({"LC_TUT_Band_Gift"});
  // The channel is selected before the tap that opens the chat page, so the later taps on that
  // page find the parliament channel chosen.
  g.special(kSelectChatChannel, {CHAT_CHANNEL_TYPE_PARLIAMENT});
  g.tap({kMenuBar, {MenuBar::kWorld, MenuBar::kChatBar, MenuBar::kChat}}, {.opens = kChatPage});
  g.tap({kChatPage, {337, 86, 937}});
  g.tap({kChatPage, {337, 126, 230}}, {.taps = 0});
}

GUIDE(37, Senate_GoldenAge) {
  g.special(kShowGoldenAge);
  g.tap({"UI/GoldenAgeGuide", {1978}});
  g.tip({"LC_EVENT_Golden_age_SSS"});
  // The reset comes before the icon starts to move. After the move the second tip explains the
  // icon, and the last step points at it in its place in the menu bar.
  g.reset(Cinematic_WaitingEvent_GoldenAgeIconMoveEnd);
  g.special(kMoveGoldenAgeIcon);
  g.await(Cinematic_WaitingEvent_GoldenAgeIconMoveEnd);
  g.tip({"LC_EVENT_Golden_age_SSL"});
  g.tap({kMenuBar, {MenuBar::kRight, MenuBar::kGoldenAge}}, {.focusType = kPointWithFinger});
}

GUIDE(42, Senate_InGameHelper) {
  // Two texts in one tip are a single step, and the button is pointed at after both.
  g.tip({"LC_TUT_Stronger_Tips1", "LC_TUT_Stronger_Tips5"});
  g.tap({kMenuBar, {MenuBar::kLeft, MenuBar::kAdvice}},
        {.focusType = kPointWithFinger, .taps = 15, .opens = "UI/InGameHelper"});
}
