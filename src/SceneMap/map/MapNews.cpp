/*
 * Shows short-lived news on the world map, such as damage to the event's monster, the end of a
 * festival monster and goals in the soccer event. The server messages registered at the end start
 * most of it. Effects and damage texts are put into the map and remove themselves when they are
 * over, so nothing here keeps track of them.
 */
#include "SceneMap/map/MapNews.h"

#include "Enum/Cmd.h"
#include "Enum/Tile.h"
#include "Enum/Zorder.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/TileMenu.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/ChatIcons.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Portrait.h"
#include "event/ranks/MapEnemies.h"
#include "host/Actions.h"
#include "host/Audio.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"
#include "protobuf/event.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/topbattle3.pb.h"

namespace {
std::string PortraitOf(const protocol::UserHurt& hit) {
  if (hit.avatar().empty()) return Util_GetIconImageFile(hit.icon());
  // Asks for the player's own picture. Until its texture is ready, the standard icon stands in, so
  // a first hit may show the icon and a later one the picture.
  Chat_Helper_GetIcon(hit.userid(), hit.avatar());
  return Chat_Helper_GetIconTextureReady(hit.userid()) ? Chat_Helper_GetIconTexture(hit.userid())
                                                       : Util_GetIconImageFile(hit.icon());
}
}  // namespace

zgame::Particle WorldMap_PlayOnce(std::string_view file, int layer, zgame::Point place) {
  zgame::Particle effect = GetParticleManager().CreateParticleEffect(file);
  // If the effect can't be created, the caller gets the empty handle.
  if (!effect) return effect;
  effect.setPosition(place);
  zgame::CZGUtils::AddInMap(effect, layer);
  // The effect takes itself off the map when it ends, so callers needn't keep or remove it.
  effect.AddParticleEndEvent([](const Node& over) { over.removeFromParent(); });
  effect.Play();
  return effect;
}

void InitSomeWildParams() {}

void WorldMapMsg_UserHurtNtf(const protocol::UserHurt& hit) {
  constexpr double kSeconds = 3;
  // The message doesn't say where the monster stands. Without the event's info there is no place
  // for the text, so the hit is skipped.
  if (!g_MonsterEventInfo) return;
  const Page floater = UI_CreatePageLayer("UI/Boss_WABD");
  const Node panel = UI_GetNode(floater, "Panel");
  const zgame::Point boss = zgame::GetMapPosByTilePos(g_MonsterEventInfo->pos().xpos(), g_MonsterEventInfo->pos().ypos());
  // The random offset spreads hits that arrive together. With the monster at 1000, 500, the panel
  // lands between 700 and 900 across and between 400 and 600 in height.
  panel.setPosition(boss.x + zgame::Random(-300, -100), boss.y + zgame::Random(-100, 100));
  UI_GetImageView(panel, "Portrait").loadTexture(PortraitOf(hit));
  Write(panel, "Damage", GetGameTextChar("LC_EVENT_GVE_Mail_D1") + " -" + Short(hit.hurt()));
  // The floater moves while the panel keeps its place inside it, so the target 0, 150 doesn't
  // depend on where the monster is.
  floater.runAction(zgame::Sequence({zgame::EaseCubicOut(zgame::MoveTo(kSeconds, {0, 150})), zgame::RemoveSelf()}));
  zgame::CZGUtils::AddInMap(floater, enMapZorder_Sky);
}

void WorldMap_ExeFuncWhenSingleRebelDie(const zgame::CBaseActor& monster) {
  const int festival = GetConstInt("Festival_Monster");
  // The type must be checked before the next line treats the actor as a building. A festival
  // constant of 0 turns the effect off.
  if (monster.GetType() != enActorType_WildSingleWarrior || !festival) return;
  if (zgame::CWildMapBuilding(monster).GetTile()->rebel().cfgid() != festival) return;
  WorldMap_PlayOnce("UI_explode_flash_box.bin", enMapZorder_Paricle, monster.GetNode().getPosition());
}

void WorldmapBuilding_BarMenuTimeEnd(const Node& countdown) {
  // The countdown carries the ID of its building. The menu closes only if that building is still
  // the selected one, so an old countdown can't close the menu of another.
  if (countdown.getIntUserData() == WildMap_GetCurrSelectedMapActor().GetWildMapBuildingSequnceId()) StartClosePanel();
}

void WorldMap_OnRallyBarBarFail() { Tip("LC_OTHER_Heretic_March_Not_Enough"); }

void WorldMapMsg_OnFootballNtf(const protocol::SoccerScoreList& scores) {
  if (!GetMapManager().IsCurrentInTopBattleWild()) return;
  for (const protocol::SoccerScore& score : scores.list()) {
    // A goal on the ground plays at its tile. One at a temple or monument is centered on the
    // screen, so it needs no position. A door gives only a sound, and other results are ignored.
    switch (score.result()) {
      case SOCCER_GROUND:
        WorldMap_PlayOnce("UI_football_goal.bin", enMapZorder_Land,
                          zgame::GetMapPosByTilePos(score.pos().xpos(), score.pos().ypos()));
        zgame::PlayEffect("Fever.ogg");
        break;
      case SOCCER_TEMPLE:
      case SOCCER_MONUMENT:
        WorldMap_PlayOnce("UI_football_city.bin", enMapZorder_MapTop, {}).setFocusScreenCenter(true);
        zgame::PlayEffect("Sfx_Goal.ogg");
        break;
      case SOCCER_DOOR: zgame::PlayEffect("Sfx_rewards.ogg"); break;
    }
  }
}

void WorldMap_UpdateExtraGirdInfo(std::string_view) { zgame::Log("in fresh"); }

MODULE(Maps, MapNews) {
  HANDLE(USER_HURT_NTF, WorldMapMsg_UserHurtNtf);
  HANDLE(RALLY_BARBARIAN_CANCEL, WorldMap_OnRallyBarBarFail);
  HANDLE(SOCCER_SCORE_NTF, WorldMapMsg_OnFootballNtf);
}
