// The page of a battle: the pause button, the countdown and the drops at the top, the player's heroes and their skills at
// the bottom.
#include "Cinematic/BattleGuide.h"
#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Scene.h"
#include "core/SoldierCamp.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "generalbattle/Battle.h"
#include "generalbattle/BattleState.h"
#include "host/Actions.h"
#include "host/Audio.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"

using zgame::CHeroBattle;
using zgame::CHeroTeam;
using zgame::MoveTo;
using zgame::Particle;
using zgame::ProgressTimer;

// The hero of portrait 1 is at index 0. This array links the object IDs that the host reports to
// the portraits: gamestate_setgeneralPortraintsInbattlemenubar fills it, and ForPortrait depends
// on it.
std::array<int, 6> generalBattleUI_ObjectIds{};

namespace {
constexpr double kSlide = 0.3;  // seconds
constexpr Color kWell{0x2B, 0xC6, 0x36}, kHurt{0xFF, 0xD3, 0x39}, kDying{0xF1, 0x2C, 0x2C}, kDark{0x55, 0x55, 0x55},
    kBright{};

// The controls of a portrait on the bottom panel. The number of the portrait is added to each. kRing and kGlow are created
// when a hero first needs them.
enum : int {
  // Portraits count from 1 to 6, so the gaps of at least 1000 keep the tags apart: the life bar of
  // portrait 3 is 2003, its picture 4003.
  kLifeBack = 1000,
  kLife = 2000,
  kBack = 3000,
  kPicture = 4000,
  // The touch handler subtracts this from the button's tag to get the portrait: 5003 gives 3.
  kSkill = 5000,
  kDead = 6000,
  kGlow = 7000,
  kRing = 8000,
  kShadow = 9000,
  kKindBack = 10000,
  kKind = 20000,
};
// Must equal the size of generalBattleUI_ObjectIds, which is filled in a loop up to this number
// without a bounds check.
constexpr int kPlaces = 6;
// The icon of the troop kind and its background get high layers, so that the ring and the glow,
// which are added later on layers 1 and 2, don't cover them.
constexpr int kGlowLayer = 2, kRingLayer = 1, kKindBackLayer = 887, kKindLayer = 888;

CHeroBattle& Battle() { return CHeroBattle::GetInstance(); }
Page Bar() { return UI_GetPageLayerByName(BattleBar::kPage); }
Node TopOf(const Page& bar) { return bar.getChildByTag(BattleBar::kTop); }
Node BottomOf(const Page& bar) { return bar.getChildByTag(BattleBar::kBottom); }
double ScreenHeight() { return zgame::Screen_GetVisibleSize().height; }

// Stops a slide that is still running, so that the latest call decides where the panel ends. The
// horizontal position stays.
void MoveY(const Node& panel, double y) {
  panel.stopAllActions();
  panel.runAction(MoveTo(kSlide, {panel.getPositionX(), y}));
}

// ---- The portraits

void ShowLife(const Node& panel, int place, const CHeroTeam& team) {
  // Stands in for the full life if the host reports 0 or less, which avoids a division by zero.
  constexpr double kUsualLife = 2000;
  const int64_t full = team.GetPVEBaseProp(HERO_HP);
  const double part = static_cast<double>(team.GetPVECurProp(HERO_HP)) / (full > 0 ? static_cast<double>(full) : kUsualLife);
  const LoadingBar life = UI_GetLoadingBar(panel, kLife + place);
  life.setPercent(100 * part);
  // The limits belong to the lower colour. With 2000 as full life, 1201 is kWell, 1200 is 60 % and
  // kHurt, and 400 is 20 % and kDying.
  life.setColor(part > 0.6 ? kWell : part > 0.2 ? kHurt : kDying);
}

void Glow(const Node& panel, int place, bool on) {
  Particle glow = UI_Find<Particle>(panel, kGlow + place);
  if (on) glow.Play();
  else glow.Stop();
}

// Shows the parts of a portrait. Without a hero, the first five show an empty frame, and the sixth one nothing.
void ShowParts(const Node& panel, int place, bool hero) {
  for (const int part : {kLifeBack, kLife, kPicture, kSkill, kKindBack, kKind}) Show(panel, part + place, hero);
  Show(panel, kDead + place, false);
  Show(panel, kBack + place, hero || place < kPlaces);
  Show(panel, kShadow + place, !hero && place < kPlaces);
  // A death darkens the frame, so a portrait that is filled again needs its brightness back.
  UI_GetNode(panel, kBack + place).setColor(hero ? kBright : kDark);
}

// Adds a ring that shows the cooldown of the hero's skill, and a glow that shows when the skill is ready. Both cover the
// hero's picture.
void AddSkill(const Node& panel, int place) {
  const ImageView picture = UI_GetImageView(panel, kPicture + place);
  const auto add = [&](const Node& child, int layer, int tag) {
    child.setAnchorPoint(0.5, 0.5);
    child.setContentSize(picture.getContentSize());
    // The position goes through world coordinates, so the child lies on the picture even if the
    // picture isn't a direct child of the panel.
    child.setPosition(panel.convertToNodeSpace(picture.getWorldPosition()));
    panel.addChild(child, layer, tag);
  };
  // Filling a portrait again finds the ring and the glow by their tags and reuses them, so they
  // don't pile up.
  if (!UI_Find(panel, kRing + place)) add(ProgressTimer::create("ui_fight_yellow.png"), kRingLayer, kRing + place);
  if (!UI_Find(panel, kGlow + place))
    add(GetParticleManager().CreateParticleEffect("UI_GeneralSkillPreparedOK.bin", true), kGlowLayer, kGlow + place);
  Show(panel, kRing + place);
  // Looks for the ring on the open page and not on `panel`, so `panel` has to be the bottom panel
  // of that page.
  gamestate_startGeneralCDProgressBarByUIIndex(place);
  Glow(panel, place, false);
}

void ShowHero(const Node& panel, int place, const protocol::FightHero& hero, bool hasTouch) {
  UI_GetImageView(panel, kBack + place).loadTexture(CommUIFunc_GetIconBGResByQuality(hero.quanlity()));
  UI_GetImageView(panel, kPicture + place).loadTexture(GetGameData(DataFileHeroBase, hero.heroid()).GetChar("Head_Icon"));
  UI_GetNode(panel, kPicture + place).setColor(kBright);
  UI_GetNode(panel, kKindBack + place).setLocalZOrder(kKindBackLayer);
  UI_GetNode(panel, kKind + place).setLocalZOrder(kKindLayer);
  const CHeroTeam team = Battle().GetTeamByObjectID(hero.objectid());
  if (team) ShowLife(panel, place, team);
  if (team.CheckHasManualSkill()) AddSkill(panel, place);
  const Button skill = UI_GetButton(panel, kSkill + place);
  skill.setTouchEnabled(hasTouch);
  if (hasTouch) skill.addTouchEventListener(gamestate_clickGeneralPortraitButton);
}

// Calls `change` for the portrait of this hero, if there is one.
template <class Change>
void ForPortrait(int objectID, Change change) {
  // Calls about a hero end here without effect if the page is closed or the hero has no portrait.
  const Node panel = gamestate_getGeneralMenuBarBottomPanel();
  const int place = gamestate_getGeneralUIIndexByHeroObjectId(objectID);
  if (panel && place > 0) change(panel, place);
}
}  // namespace

Node gamestate_getGeneralMenuBarBottomPanel() { return BottomOf(Bar()); }

int gamestate_getGeneralUIIndexByHeroObjectId(int objectID) {
  const auto found = std::ranges::find(generalBattleUI_ObjectIds, objectID);
  // Empty portraits hold 0, so a search for 0 would find the first of them. With the IDs {71, 72,
  // 0, 0, 0, 0}, 72 gives 2, and 0 gives -1 instead of 3.
  return objectID && found != generalBattleUI_ObjectIds.end()
             ? static_cast<int>(found - generalBattleUI_ObjectIds.begin()) + 1
             : -1;
}

// Puts higher hero IDs first: 5, 9, 7 becomes 9, 7, 5. Equal IDs keep their order because the sort
// is stable.
bool gamestate_HeroListCompare(const protocol::FightHero& one, const protocol::FightHero& other) {
  return one.heroid() > other.heroid();
}

void gamestate_setgeneralPortraintsInbattlemenubar(const Node& panel,
                                                   const google::protobuf::RepeatedPtrField<protocol::FightCell>& cells,
                                                   bool hasTouch) {
  if (!panel || !zgame::CZGUtils::CheckIsFightState()) return;
  // Searches from the end, so the last attacking cell counts if there are several.
  const auto attacker =
      std::find_if(cells.rbegin(), cells.rend(), [](const protocol::FightCell& cell) { return cell.isattacker(); });
  if (attacker == cells.rend()) return;
  std::vector<protocol::FightHero> heroes(attacker->herolist().begin(), attacker->herolist().end());
  // More heroes than portraits leave the page and the stored IDs untouched, as does a scene
  // without an attacker.
  if (heroes.size() > kPlaces) return;
  std::ranges::stable_sort(heroes, gamestate_HeroListCompare);
  // Runs through all six places even with fewer heroes, so that the IDs and pictures of an earlier
  // filling don't remain. At counts from 1, like the places.
  for (int place = 1; place <= kPlaces; ++place) {
    const protocol::FightHero& hero = At(heroes, place);
    generalBattleUI_ObjectIds[place - 1] = hero.objectid();
    const bool taken = place <= static_cast<int>(heroes.size());
    ShowParts(panel, place, taken);
    if (taken) ShowHero(panel, place, hero, hasTouch);
    else UI_GetImageView(panel, kBack + place).loadTexture("ui_icon_BG_Gray.png");
  }
}

void gamestate_clickGeneralPortraitButton(const Node& button) {
  if (gamestate_checkInCinematicPauseState()) return;
  const int place = button.getTag() - kSkill;
  CHeroTeam team = Battle().GetTeamByObjectID(At(generalBattleUI_ObjectIds, place));
  // A tap has no effect unless the host reports the hero's team as active.
  if (!team.IsActived()) return;
  team.UseManualSkillInPVEMode(true);
}

// ---- Calls from the host about a hero

void gamestate_refreshGeneralHPDisplayInbattlemenubarByID(int objectID) {
  if (!zgame::CZGUtils::CheckIsFightState()) return;
  ForPortrait(objectID, [&](const Node& panel, int place) {
    if (const CHeroTeam team = Battle().GetTeamByObjectID(objectID)) ShowLife(panel, place, team);
  });
}

void gamestate_SetHeroPanelService(int objectID, int troopKind) {
  // Other values have no icon here, so the portrait keeps the one it has.
  if (troopKind < TROOP_INFANTRY || troopKind > TROOP_CATAPULT) return;
  ForPortrait(objectID, [&](const Node& panel, int place) {
    UI_GetImageView(panel, kKind + place).loadTexture(SoldierCamp_ArmyTypeIcon(troopKind));
  });
}

// Darkens the portrait and takes away the signs of the skill. The stored ID stays, so later calls
// still find this portrait.
void gamestate_SetHeroPanelInDeadStateByObjectID(int objectID) {
  ForPortrait(objectID, [](const Node& panel, int place) {
    Show(panel, kDead + place);
    for (const int part : {kBack, kPicture, kKindBack}) UI_GetNode(panel, part + place).setColor(kDark);
    Glow(panel, place, false);
    for (const int part : {kGlow, kRing}) UI_Find(panel, part + place).setVisible(false);
  });
}

void gamestate_ShowSkillCoolDownParticle(int objectID) {
  ForPortrait(objectID, [](const Node& panel, int place) { Glow(panel, place, true); });
}
void gamestate_HideSkillCoolDownParticle(int objectID) {
  ForPortrait(objectID, [](const Node& panel, int place) { Glow(panel, place, false); });
}

// Sets the ring to 0 %. The host then reports the progress of the cooldown.
void gamestate_startGeneralCDProgressBarByUIIndex(int place) {
  UI_Find<ProgressTimer>(gamestate_getGeneralMenuBarBottomPanel(), kRing + place).setPercentage(0);
}
// The second argument isn't needed, because the ring gets its progress from
// gamestate_setGeneralCDProgressBarPercentageByObjectId.
void gamestate_GeneralMenuBarRefreshCoolDownTime(int objectID, double) {
  ForPortrait(objectID, [](const Node& panel, int place) {
    gamestate_startGeneralCDProgressBarByUIIndex(place);
    Glow(panel, place, false);
  });
}
void gamestate_setGeneralCDProgressBarPercentageByObjectId(int objectID, double percent) {
  ForPortrait(objectID, [&](const Node& panel, int place) {
    UI_Find<ProgressTimer>(panel, kRing + place).setPercentage(percent);
    // A full ring means that the skill is ready: 99.9 stops the glow, 100 plays it.
    Glow(panel, place, percent >= 100);
  });
}

// ---- The page

TextBMFont GetCountDown() { return UI_Find<TextBMFont>(TopOf(Bar()), BattleBar::kCountDown); }

void OpenBattleBar(const protocol::FightInitScence& scene, bool replay, Action pause) {
  // Has to come first, because GetCountDown looks the page up by its name.
  const Page bar = UI_OpenAnew(BattleBar::kPage);
  const Node top = TopOf(bar), bottom = BottomOf(bar);
  UI_GetNode(top, BattleBar::kPause).setTouchEnabled(true);
  UI_LeaveOnTouch(bar, BattleBar::kPause, std::move(pause));
  // The scene gives the time in milliseconds: 180000 is shown as 180 seconds. The countdown itself
  // starts in SlideInBattleBar.
  GetCountDown().setString(GetFormatTimeString(scene.fighttime() / 1000.0));
  gamestate_setgeneralPortraintsInbattlemenubar(bottom, scene.celllist(), !replay);
  const Button automatic = UI_GetButton(bar, BattleBar::kAuto);
  automatic.setVisible(!replay);
  // Starts beyond the right edge, by its own width. SlideInBattleBar brings it back to its place
  // in the layout.
  automatic.setPositionX(zgame::Screen_GetVisibleSize().width + automatic.getContentSize().width);
  top.setPositionY(ScreenHeight());
  bottom.setPositionY(-bottom.getContentSize().height);
  Battle().CreateSkillShowEffects(UI_GetNode(bar, BattleBar::kSkillShow));
  battle.m_currItemNum = 0;
  Write(top, BattleBar::kDropCount, "0");
  battle.m_killPanelList.clear();
}

bool SlideInBattleBar(const protocol::FightInitScence& scene) {
  const Page bar = Bar();
  if (!bar) return false;
  // On a screen 1000 high, a top panel of 120 moves from 1000, where it is out of view, to 880.
  // The bottom panel moves from minus its height to 0.
  MoveY(TopOf(bar), ScreenHeight() - TopOf(bar).getContentSize().height);
  MoveY(BottomOf(bar), 0);
  // This switch is on the page itself and not on a panel, so it needs a move of its own, sideways.
  const Node automatic = UI_GetNode(bar, BattleBar::kAuto);
  automatic.runAction(MoveTo(kSlide, {automatic.getLayoutPosition().x, automatic.getPositionY()}));
  // With a time of 0, no countdown starts. The check for a pause has to follow, because a timer
  // that isn't running yet can't be held.
  if (scene.fighttime() > 0) GetCountDown().startTimer(static_cast<double>(scene.fighttime()) / 1000);
  if (Battle().IsPVEFightPause()) GetCountDown().stopTimer();  // the battle was paused before the panels appeared
  return true;
}

void gamestate_generalbattlestate_runBattleMenuBarHideAction() {
  const Page bar = Bar();
  MoveY(TopOf(bar), ScreenHeight());
  MoveY(BottomOf(bar), -BottomOf(bar).getContentSize().height);
}

void LockBattleBar() {
  GetCountDown().stopTimer();
  TopOf(Bar()).find(BattleBar::kPause).setTouchEnabled(false);
}

void CloseBattleScreen() {
  MainMenu_ShowMainMenuBar();
  UI_ClosePageLayerByName(BattleBar::kPage);
  ClearAllParticles();
}

// ---- Only for hero battles, not for replays

namespace {
// Sets the host's mode and the look of the switch together, so that they agree.
void SetAuto(bool on) {
  Battle().SetFightInAutoMode(on);
  const Button automatic = UI_GetButton(Bar(), BattleBar::kAuto);
  automatic.setBright(on);
  Show(automatic, "Chosen", on);
}
}  // namespace

// Needs the scene in battle.m_pveFightReqData, which is read without a check.
void gamestate_opengeneralbattlemenubar() {
  OpenBattleBar(*battle.m_pveFightReqData, false, gamestate_generalbattlestate_OpenInGameMenu);
  const Page bar = Bar();
  // Keeps the host's current mode and makes the new page show it.
  SetAuto(Battle().GetFightInAutoMode());
  OnTouch(bar, BattleBar::kAuto, [] { SetAuto(!Battle().GetFightInAutoMode()); });
  GetCountDown().addTimerEndEventListener(gamestate_opengeneralbattleTimeEnd);
}

void gamestate_startShowBattleMenuBarEnterEffect() {
  // Comes before the check of the page, so that touches are released even if the page is closed.
  WaitingConnnect_End(kCityLoadLock);  // this battle may have interrupted a load of the city, which blocks touches
  const Page bar = Bar();
  if (!bar) return;
  // The battle waits for the end of this effect, which calls gamestate_showBattleMenuBarEnter by
  // its name. That function slides the panels in and starts the fight.
  UI_PlayEffect(UI_GetNode(bar, BattleBar::kStartEffect), "UI_generalfight_start.bin")
      .AddParticleEndEvent(NAME(gamestate_showBattleMenuBarEnter));
  zgame::PlayEffect("Sfx_battlebegin.ogg");
}

void gamestate_showBattleMenuBarEnter() {
  // If the page was closed during the animation, neither the fight nor the guide starts here.
  if (!SlideInBattleBar(*battle.m_pveFightReqData)) return;
  gamestate_generalbattlestate_StartFight();
  Gamelogic_UpdateAndRunPVEDungeonGuide(battle.m_currentBattleDungeonId);
}

// Forgets the heroes of the last battle, so that their object IDs no longer lead to a portrait.
MODULE(Features, BattleBar) { generalBattleUI_ObjectIds = {}; }
