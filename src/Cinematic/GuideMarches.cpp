// Special functions of guides for a monster on the world map, and for the camera that follows the army.
#include "Cinematic/BattleGuide.h"
#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideCommands.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/SpecialFunctions.h"
#include "Enum/Cmd.h"
#include "Enum/Hero.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "hero/HeroOrder.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "protobuf/login.pb.h"

namespace {
// Shared by the functions below: some only set these values, and the update reads the camera's
// part of them later.
struct State {
  zgame::Tile m_monster;
  bool m_cameraFollows = false;
  int m_army = 0;
} state;

// One positive coordinate is enough: {0, 7} is a monster, {0, 0} means none.
bool HasMonster() { return state.m_monster.x > 0 || state.m_monster.y > 0; }
}  // namespace

void Guide_SpecialProcessFunc_SetGuideMonsterPos(int x, int y) { state.m_monster = {x, y}; }

// Has an effect only before FocusGuideMonster, which clears the position.
void Guide_SpecialProcessFunc_ResetGuideMonsterTouchRect() {
  if (!HasMonster()) return;
  const auto monster = GetActorManager().FindWildMapBuildingByTilePos(state.m_monster.x, state.m_monster.y);
  monster.GetNode().setContentSize(160, 140);
}

// Only sends the request, for kind 1 if the script gives none. The position has to come in through
// SetGuideMonsterPos before FocusGuideMonster can use it.
bool Guide_SpecialProcessFunc_CreateGuideMonster(const GuideParameters& kind) {
  protocol::SingleInt32 request;
  request.set_id(kind.empty() ? 1 : kind[0]);
  Packet_Full(REQUEST_ONE_REBEL_POS_REQ, request);
  return true;
}

bool Guide_SpecialProcessFunc_FocusGuideMonster(const GuideParameters&) {
  // Takes the position out of the state, so a second call without a new position gives up instead
  // of pointing at the old tile.
  const zgame::Tile monster = std::exchange(state.m_monster, {});
  if (monster.x <= 0 && monster.y <= 0) Cinematic_Guide_GiveUp();
  else cinematic::FocusMapBuilding{monster.x, monster.y}.Run();
  return true;
}

bool Guide_SpecialProcessFunc_JudgeCanSendSoilder(const GuideParameters&) {
  // Both are needed: with two heroes in the city but no troops there, the guide gives up.
  const bool canSend = Hero_GetCountByStatusType(HERO_IN_CITY) && GetAccountData().GetTroopInfo().GetCityTroopsDataLen();
  if (!canSend) Cinematic_Guide_GiveUp();
  return true;
}

bool Guide_SpecialProcessFunc_MoveCameraToPlayer(const GuideParameters& seconds) {
  const zgame::Point home = zgame::GetMapPosByTilePos(GetHome().x, GetHome().y);
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  // Passes the current zoom on, so only the position changes. Without a parameter the time is 0.
  map.MoveCamera(home, map.GetZoom(), seconds.empty() ? 0 : seconds[0]);
  return true;
}

// ---- The army that the camera follows

bool Guide_SpecialProcessFunc_LockCameraMarch(const GuideParameters&) { return state.m_cameraFollows = true; }
bool Guide_SpecialProcessFunc_UnLockCameraMarch(const GuideParameters&) {
  state.m_cameraFollows = false;
  // Forgets the army too. Otherwise the next lock would follow the old one until a new ID is set.
  state.m_army = 0;
  return true;
}
void Guide_SpecialProcessFunc_SetLockScreenArmyUID(int armyUID) { state.m_army = armyUID; }
void Guide_SpecialProcessFunc_UpdateLockScreenArmy() {
  // The lock and the army ID can be set in either order; the camera follows once both are there.
  if (!state.m_cameraFollows || state.m_army <= 0) return;
  const zgame::CArmy army = GetActorManager().FindArmyByUniID(state.m_army);
  // If the army isn't found, the camera stays where it is. The ID is kept, so following resumes if
  // the army turns up again.
  if (army) GetGameLogicManager().GetCurGameMapLevel().SetToCamera(army.GetPosition(), false);
}

void Guide_SpecialProcessFunc_Update() {
  // A lost battle ends the guide before the camera moves or another turn is taken.
  if (BattleGuide_HasLostItsBattle()) return Cinematic_Guide_End();
  Guide_SpecialProcessFunc_UpdateLockScreenArmy();
  // During a scene only the turns pause. The camera goes on following the army.
  if (!Cinematic_IsInScene()) Cinematic_Guide_TakeTurns();
}

MODULE(Features, GuideMarches) { state = {}; }
