/*
 * Carries out the tile menu commands that don't send ordinary attacks: entering the city, skins,
 * sending resources, faith titles, appointments and skills. The module at the end connects five of
 * them to their menu buttons; the others are called directly. Most check the target, close the
 * panel and hand over to another page. Challenging for a faith title takes two steps that share
 * the remembered city: the first stores it and requests the rank, the second sends the army there.
 */
#include "SceneMap/tile/OtherCommands.h"

#include "Enum/EventType.h"
#include "Enum/March.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "Olympus/GodLordSkills.h"
#include "Olympus/Government.h"
#include "Olympus/SkillPage.h"
#include "Olympus/TitlePages.h"
#include "SceneMap/map/KingdomNotice.h"
#include "Skin/CitySkin.h"
#include "UISystem/Description.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "event/topbattle/Titles.h"
#include "gamestate/Load.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "outside/FaithTitle.h"
#include "outside/ResourceTransport.h"
#include "outside/SendPage.h"
#include "protobuf/map2.pb.h"

namespace {
struct State {
  // Kept because the selected tile may change between the request for the rank and the
  // confirmation.
  MapTarget m_faithTitleHolder;  // the city whose faith title the player wants to win
} state;

bool IsCity(const MapTarget& target) { return target.object.GetType() == enActorType_WildCityBuilding; }
}  // namespace

void WorldmapBuilding_EventCity(const MapTarget&, const TileChoice&) { WorldmapEnterMyCity(); }

// The world map will open at the same position again.
void WorldmapEnterMyCity() {
  // Without a current map there is no position to remember, but the city is loaded all the same.
  if (const zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel()) {
    const auto [x, y] = map.GetCurCenterTilePos();
    GetGameLogicManager().SetEnterWildMapFocusTilePos(x, y);
  }
  gamestate_Start_load_MainCity();
}

void WorldmapBuilding_EventSkin(const MapTarget&, const TileChoice&) { Skin_ReqSkinList(); }

void WorldmapBuilding_EventResTransport(const MapTarget& target, const TileChoice&) {
  if (!IsCity(target) || RefusedAbroad()) return;
  // Resources can only go to cities of the same home server; otherwise the player gets a tip and
  // the panel stays open.
  if (target.object.GetHomeServerID() != GetAccountData().GetHomeServerID())
    return Tip("LC_ALERT_ERROR_SEND_RES_DIFFERENT_SERVER");
  StartClosePanel();
  const protocol::ProCityTile& city = target.object.GetTile()->city();
  ResourceTransportOpenPage(target.object.GetOwnderUserId(), city.ownername(), target.tile.x, target.tile.y, city.icon());
}

void WorldmapBuilding_EventBuildingResTransport(const std::vector<int>& hiddenTypes, int resource) {
  // A copy, so the position used below stays the same even if the selection changes while the
  // panel closes.
  const MapTarget target = WildMap_GetTarget();
  const protocol::ProRebelTile& building = target.object.GetTile()->rebel();
  // Resources are accepted only while the building is in the state BUILDING_REBEL; otherwise
  // nothing happens and the panel stays open.
  if (building.stat() != BUILDING_REBEL) return;
  StartClosePanel();
  ResourceTransportOpenPageForEventTransport(
      building.cfgid(), GetGameTextChar(CommUIFunc_GetSpecialIconName(building.cfgid()).name),
      std::string(CommUIFunc_GetSmallIconByResType(resource)), hiddenTypes, target.tile.x, target.tile.y);
}

void WorldmapBuilding_ClickToViewTileDetail(const MapTarget& target, const TileChoice&) {
  // Only tiles on the server of the top battle have a description. Elsewhere the command just
  // closes the panel.
  if (target.server == Util_GetTopBattleServerID())
    Util_ShowDescription(GetGameTextChar("LC_TopBattlefield_holy_zone_name"),
                         GetGameTextChar("LC_TopBattlefield_holy_zone_detail"));
  StartClosePanel();
}

void WorldmapBuilding_EventRobFaithTitle(const MapTarget& target, const TileChoice&) {
  if (!IsCity(target) || RefusedAbroad()) return;
  StartClosePanel();
  const int title = target.object.GetTile()->city().faithtitleid();
  // The panel is already closed here, so a city without a faith title ends the command with no
  // further page.
  if (title <= 0) return;
  // Stored before the request, so that WorldmapBuilding_ConfirmRobFaithTitle finds the right city.
  state.m_faithTitleHolder = target;
  FaithTitle_SetCurrentChallengeTitleID(title);
  FaithTitle_RequestMyGodRankInfo(title, REQUEST_RANK_FOR_FAITH_TITLE_CHALLENGE_PLAYER_FROM_WILD);
}
void WorldmapBuilding_ConfirmRobFaithTitle() {
  const MapTarget& target = state.m_faithTitleHolder;
  if (!IsCity(target)) return;
  // The march starts at the player's home and goes to the remembered city, whatever tile is
  // selected by now.
  Soldier_Send_OpenSendPage({.srcX = GetHome().x,
                             .srcY = GetHome().y,
                             .dstX = target.tile.x,
                             .dstY = target.tile.y,
                             .marchType = MARCH_OCCUPY,
                             .subType = OCCUPY_CHALLENGE_MARCH,
                             .forceBreakShield = true,
                             .sendType = SEND_TYPE_ATTACK_FAITHTITLE_PLAYER});
}

void WorldmapBuilding_EventEmployJob(const Node& button) {
  // These values must match the numbers in the button's text.
  enum { kRoyal = 1, kPeak = 2, kFinalPeak = 6 };
  const int64_t user = button.getInt64UserData();
  std::vector<int> kinds;
  // The leading "#" yields an empty part, which is skipped along with anything else that isn't
  // above 0. "#1#6" gives the kinds 1 and 6, so the player chooses on the option page; "#6" gives
  // one kind, and its page opens directly.
  for (const std::string& kind : Split(button.getStringUserData(), '#'))
    if (ToNumber(kind) > 0) kinds.push_back(static_cast<int>(ToNumber(kind)));
  if (kinds.size() == 1) {
    switch (kinds[0]) {
      case kRoyal: Olympus_Job_OpenForEmploy(user, true); break;
      case kPeak: TopBattle_PopMenuDetail_OpenTitleEmploy(user); break;
      case kFinalPeak: TopBattle_PopMenuDetail_OpenTitleEmploy2(user); break;
    }
    // Closes the page with the choice of titles, since the choice is settled once a single kind is
    // left. This also happens for a kind that the switch doesn't know.
    UI_ClosePageLayerByName("UI/Olympus_EmployTitleOption");
  } else {
    Olympus_Job_OpenTitleOption(kinds, user);
  }
  StartClosePanel();
}
void WorldmapBuilding_EventOlympusSkill(const MapTarget& target) { Olympus_SkillDonate_OpenSkillPage(target); }
void WorldmapBuilding_EventGodLordSkill() { GodLordSkills_Ask(WildMap_GetTarget()); }

MODULE(Maps, OtherCommands) {
  // Forgets the city of an earlier challenge when the module starts.
  state = {};
  TileMenu_OnTouch(MENUFUNC_Enter, WorldmapBuilding_EventCity);
  TileMenu_OnTouch(MENUFUNC_Skin, WorldmapBuilding_EventSkin);
  TileMenu_OnTouch(MENUFUNC_ResTransport, WorldmapBuilding_EventResTransport);
  TileMenu_OnTouch(MENUFUNC_RobFaithTitle, WorldmapBuilding_EventRobFaithTitle);
  TileMenu_OnTouch(MENUFUNC_Detail, WorldmapBuilding_ClickToViewTileDetail);
}
