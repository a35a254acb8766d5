/*
 * Runs the one page shared by temple guards, invasion camps, world bosses and similar enemies.
 * Opening stores the selected target, kind and monster ID in the state, and Paint rebuilds the
 * whole page from it; changed resources and matching refreshes call Paint again. So the state must
 * be set before painting, and each step must cope with being repeated. The buttons hold copies of
 * what they need: attack and rally check the spear points and pass the target to a march command,
 * while joining an invasion sends a request.
 */
#include "SceneMap/tile/OtherEnemy.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Monster.h"
#include "SceneMap/tile/MarchCommands.h"
#include "SceneMap/tile/RebelPoints.h"
#include "SceneMap/tile/TileFoot.h"
#include "SceneMap/tile/TileLook.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Changed.h"
#include "UISystem/MapSprites.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/ranks/MapEnemies.h"
#include "host/MapManager.h"
#include "protobuf/event.pb.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr char kPage[] = "UI/Ui_attack_newboss";

struct Enemy {
  MapTarget target;
  int kind = -1;
  int monster = 0;
};
struct State {
  // Keeps its value after the page closes; Paint therefore looks for the page first.
  Enemy m_enemy;  // the enemy of the open page
  // The pending request to join an invasion. It is marked as answered when a refresh for the
  // invasion arrives.
  Wanted m_joinRequest;
} state;

// The text keys and the picture for each kind of enemy.
struct Words {
  // An empty text means that the kind has none. The pointers are never null, and Paint relies on
  // that when it reads the first character of `about`.
  const char *name, *about, *figure;
};
Words WordsOf(int kind) {
  switch (kind) {
    // The name is empty here because ShowName takes it from the map's data for the temple at this
    // position.
    case OTHER_ENEMY_TYPE_TEMPLE: return {"", "LC_EVENT_PVE_Elite", "Temple_architecture"};
    case OTHER_ENEMY_TYPE_PERSIAN: return {"LC_EVENT_EVENT_Monster_siege_1", "LC_EVENT_EVENT_Monster_siege_3", "Enemy_Camp"};
    case OTHER_ENEMY_TYPE_BOSS: return {"LC_EVENT_EVENT_World_BOSS", "LC_EVENT_EVENT_World_BOSS_6", ""};
    default: return {"", "", ""};
  }
}

int CostOf(int monster) {
  constexpr int kUsual = 10;
  const zgame::DataRow row = GetGameData(DataFileTypePVEEnemy, monster);
  // A monster ID without a row costs the usual 10 points.
  return row ? row.GetInt("CostReBelPoint") : kUsual;
}

void Fight(const Enemy& enemy, TileCommand command) {
  // If the points don't suffice, the page stays open and no march begins.
  if (!RebelPoints_Suffice(CostOf(enemy.monster))) return;
  WorldmapBuilding_CloseOtherEnemyPage();
  WildMap_SetCurrentAttackRebelType(REBEL_NORMAL);
  // The command is called even if no march is available. It then receives kNoMarch as the reason
  // for a refusal.
  command(enemy.target, {.refusal = Hero_GetCanMarchCount() > 0 ? 0 : kNoMarch});
}

void Join(zgame::Tile camp) {
  protocol::JoinPersianInvasionReq request;
  request.mutable_pos()->set_xpos(camp.x);
  request.mutable_pos()->set_ypos(camp.y);
  Request(JOIN_PERSIAN_INVASION_REQ, request, state.m_joinRequest);
  // The page closes without waiting for the response, which arrives later as a new status of the
  // invasion.
  WorldmapBuilding_CloseOtherEnemyPage();
}

void ShowPicture(const Page& page, const Enemy& enemy) {
  const std::string_view figure = WordsOf(enemy.kind).figure;
  Node place = UI_GetNode(page, "Figure");
  // Paint runs repeatedly, so the earlier sprite has to go first, or the sprites would pile up.
  place.removeAllChildren();
  if (!figure.empty()) {
    zgame::COldSpriteInstance sprite = CommUIFunc_CreateSpritInstanceByBuildingName(figure);
    if (sprite) place.addChild(sprite);
  }
  // The flat picture takes the place of the sprite for kinds without a figure, such as bosses.
  Show(page, "Picture", figure.empty());
  if (enemy.kind == OTHER_ENEMY_TYPE_BOSS) UI_GetImageView(page, "Picture").loadTexture("monster_Boss.png");
}

void ShowLife(const Page& page, const Enemy& enemy) {
  // Only a boss that stands on the map as a single warrior shows its life. For other targets the
  // function ends before it reads the tile's life points.
  const bool boss = enemy.kind == OTHER_ENEMY_TYPE_BOSS && enemy.target.kind == enActorType_WildSingleWarrior;
  Show(page, "Life", boss);
  if (!boss) return;
  const protocol::ProRebelTile& rebel = enemy.target.object.GetTile()->rebel();
  // The maximum is 0 until the first attack.
  const double left = rebel.maxhp() ? Percent(rebel.curhp(), rebel.maxhp()) : 100;
  UI_GetLoadingBar(page, "LifeBar").setPercent(left);
  Write(page, "LifeLeft", ToText(GetPreciseDecimal(left, 2)) + "%");
}

// Shows the texts about the enemy. Returns its name, which is also used for the bookmark.
std::string ShowName(const Page& page, const Enemy& enemy) {
  const bool temple = enemy.target.kind == enActorType_WildTempleBuilding && enemy.kind == OTHER_ENEMY_TYPE_TEMPLE;
  // Looked up for every enemy, but used only if both the tile and the kind are those of a temple.
  const zgame::TempleInfo info = GetMapManager().GetMapTempleNumericInfoByPos(enemy.target.tile.x, enemy.target.tile.y);
  const std::string_view key = temple ? std::string_view(info.nameKey) : WordsOf(enemy.kind).name;
  const bool resource = enemy.target.kind == enActorType_WildResBuilding;  // the enemy occupies a resource
  // An occupied resource is named after the resource, whatever the kind of enemy. Otherwise the
  // key decides, and without a key the title stays empty.
  const std::string name = resource ? LookOf(enemy.target.object).Title() : key.empty() ? "" : GetGameTextChar(key);
  Write(page, "Title", name);
  Say(page, "Description", temple ? std::string_view(info.textKey) : "LC_EVENT_EVENT_title_tips");
  const bool ends = enemy.kind == OTHER_ENEMY_TYPE_BOSS && g_MonsterEventInfo;
  // The time is filled in only for a boss whose event data has arrived, because the test of `ends`
  // comes first and guards the pointer. It is shown only if UI_ShowPeriod also returns true.
  Show(page, "Time", ends && UI_ShowPeriod(UI_GetNode(page, "Time"), 0, g_MonsterEventInfo->endtime()));
  return name;
}

void ShowCommands(const Page& page, const Enemy& enemy) {
  // An invasion is joined, not attacked, so its page hides the whole fight panel. The join button
  // appears only once a status has arrived that says the player hasn't joined.
  const bool invasion = enemy.kind == OTHER_ENEMY_TYPE_PERSIAN;
  const std::string cost = std::to_string(CostOf(enemy.monster));
  const Node panel = UI_GetNode(page, "Fight");
  panel.setVisible(!invasion);
  Say(panel, "Attack", "LC_COMMON_ATK_Formation");
  Say(panel, "Rally", "LC_MAP_Ui_button7");
  Write(panel, "AttackCost", cost);
  Write(panel, "RallyCost", cost);
  Write(panel, "Points", RebelPoints_Text());
  OnTouch(panel, "MorePoints", worldmap_openRebelActionPointBuyPage);
  // The handlers copy the enemy, so they keep their target even if the state changes later.
  OnTouch(panel, "Attack", [=] { Fight(enemy, WorldmapBuilding_EventAttack); });
  OnTouch(panel, "Rally", [=] { Fight(enemy, WorldmapBuilding_EventMassAttack); });
  Show(page, "Join",
       invasion && g_PersianInvasionStatusNtf && g_PersianInvasionStatusNtf->status() == PERSIAN_INVASION_UNJOIN);
  Say(page, "Join", "LC_EVENT_EVENT_Monster_siege_4");
  OnTouch(page, "Join", [camp = enemy.target.tile] { Join(camp); });
}

void ShowInvasion(const Page& page, const Enemy& enemy) {
  const bool known = enemy.kind == OTHER_ENEMY_TYPE_PERSIAN && g_PersianInvasionStatusNtf;
  Show(page, "Waves", known);
  // Hidden first, because an earlier painting may have shown it. Only an invasion that is ready or
  // in progress shows it again at the end.
  Show(page, "WavesTime", false);
  if (!known) return;
  const protocol::PersianInvasionStatusNtf& invasion = *g_PersianInvasionStatusNtf;
  // Progress such as "3/10", added to the text while the invasion is in progress or finished.
  const std::string waves = std::to_string(invasion.curvalue()) + "/" + std::to_string(invasion.maxvalue());
  const int status = invasion.status();
  if (status == PERSIAN_INVASION_READY) Say(page, "Waves", "LC_EVENT_EVENT_Monster_siege_5");
  else if (status == PERSIAN_INVASION_IN_PROGRESS)
    Write(page, "Waves", GetGameTextChar("LC_EVENT_EVENT_Monster_siege_6") + waves);
  else if (status == PERSIAN_INVASION_FINISH)
    Write(page, "Waves", GetGameTextChar("LC_EVENT_EVENT_Monster_siege_7") + waves);
  else Say(page, "Waves", "LC_EVENT_EVENT_Monster_siege_2");
  if (status != PERSIAN_INVASION_READY && status != PERSIAN_INVASION_IN_PROGRESS) return;
  Show(page, "WavesTime");
  UI_GetTextBMFont(page, "WavesTime").startTimer(GetSecondsLeft(invasion.deltamsec()));
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Enemy& enemy = state.m_enemy;
  // The page may have been closed before a late refresh arrives, and after a reset there is no
  // target.
  if (!page || !enemy.target.object) return;
  ShowPicture(page, enemy);
  ShowLife(page, enemy);
  const std::string name = ShowName(page, enemy);
  const char* about = WordsOf(enemy.kind).about;
  const bool resource = enemy.target.kind == enActorType_WildResBuilding;
  Write(page, "About", *about && !resource ? GetGameTextChar(about) : "");
  if (resource) Show(page, "Description", false);  // the heading of "About", which is empty for these enemies
  ShowCommands(page, enemy);
  ShowInvasion(page, enemy);
  Tile_ShowFoot(page, enemy.target.tile, name);
  // Invasion camps and bosses can't be bookmarked from this page.
  Show(page, "Bookmark", enemy.kind != OTHER_ENEMY_TYPE_PERSIAN && enemy.kind != OTHER_ENEMY_TYPE_BOSS);
}
}  // namespace

void WorldmapBuilding_OpenOtherEnemyPage(int kind, int monster) {
  // An ID of 0 is allowed, since invasions are opened with it. Without a selected object, the
  // state and any open page stay as they are.
  if (monster < 0 || !WildMap_GetTarget().object) return;
  state.m_enemy = {WildMap_GetTarget(), kind, monster};
  // The page shows the player's points, so a change of resources repaints it.
  Resources_Changed.on(TilePage_Open(kPage), Paint);
  Paint();
}
// The join request is settled before the comparison, so it ends even if the page is closed or
// shows another enemy. Only a refresh with the same kind and monster repaints.
void WorldmapBuilding_RefreshOtherEnemyPage(int kind, int monster) {
  // The status of the invasion is also the response to joining it.
  if (kind == OTHER_ENEMY_TYPE_PERSIAN) Answered(state.m_joinRequest);
  if (state.m_enemy.kind != kind || state.m_enemy.monster != monster) return;
  Paint();
}
void WorldmapBuilding_CloseOtherEnemyPage() { UI_ClosePageLayerByName(kPage); }

MODULE(Maps, OtherEnemy) { state = {}; }
