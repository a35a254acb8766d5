/*
 * Shows the dragon's page and starts an attack from it. Opening needs an object in the current map
 * selection. The refresh copies that selection, registers a paint function with Items_Changed and
 * paints once itself, so the prices, counts and buttons follow the player's items. A touch on an
 * attack button ends in Fight, which checks the conditions, closes the page and hands the copied
 * target to the attack command.
 */
#include "SceneMap/tile/DragonBoss.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Monster.h"
#include "Enum/Progress.h"
#include "SceneMap/tile/MarchCommands.h"
#include "SceneMap/tile/TileFoot.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Changed.h"
#include "UISystem/Icon.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "event/festival/PackStore.h"
#include "event/ranks/MapEnemies.h"
#include "host/ProgManager.h"
#include "protobuf/event.pb.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr char kPage[] = "UI/Ui_attack_dragonboss";

// Only the first entry of the constant counts. If the list is empty, the price falls back to one
// piece of item 18705.
ItemCount Price() {
  const std::vector<ItemCount> price = GetItemList(GetConstText("Dragon_cost"));
  return price.empty() ? ItemCount{18705, 1} : price.front();
}

// Returns whether an army is marching to a monster of the dragon's type. The page offers no attack then.
bool HasMarchToMonster() {
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_March); ++i) {
    const zgame::CZGBaseData march = GetProgManager().GetProgDataByTypeIndex(enProgType_March, i);
    if (march.GetSubParam().GetInt("DstTargetType") == REBEL_NORMAL) return true;
  }
  return false;
}

void Fight(const MapTarget& dragon, bool free) {
  const bool marches = Hero_GetCanMarchCount() > 0;
  // This warning needs a free hero. Without one the code goes on, so that the attack command
  // receives kNoMarch and deals with the refusal.
  if (marches && dragon.object.GetTile()->rebel().discoverer())
    return MessageBox_CreateOne(GetGameTextChar("LC_ALERT_ERROR_INSUFFICIENT_STRONGHOLD"),
                                GetGameTextChar("LC_COMMON_Warning"), GetGameTextChar("LC_COMMON_Ok"));
  if (!free && Util_GetItemCount(Price().id) < Price().count) return Tip("LC_OTHER_Equipment_IAP_NOT_TODAY");
  WorldmapBuilding_CloseDragonEnemyPage();
  WorldmapBuilding_EventAttack(dragon, {.refusal = marches ? 0 : kNoMarch});
}

void Paint(int kind, const MapTarget& dragon) {
  const Page page = UI_GetPageLayerByName(kPage);
  // A repaint can come after the page has closed or the dragon has left the map; the copied target
  // then has an empty object.
  if (!page || !dragon.object) return;
  const std::string name = GetGameTextChar("LC_EVENT_Battle_map_npc_big_boss");
  Write(page, "Title", name);
  Show(page, "Time", g_MonsterEventInfo && UI_ShowPeriod(UI_GetNode(page, "Time"), 0, g_MonsterEventInfo->endtime()));

  // With 3 free attacks and 1 made, 2 remain. With 4 made the result is -1: the text shows 0 and
  // the paid button appears.
  const int free = GetConstInt("Dragon_free_times") - dragon.object.GetTile()->rebel().attackdragoncnt();
  const bool busy = HasMarchToMonster();
  const ItemCount price = Price();
  Say(page, "FreeAttacks", "LC_EVENT_LimitTime_Lottery_Free_Time", {std::max(free, 0)});
  Show(page, "Refusal", busy);
  Say(page, "Refusal", "LC_COMMON_Attack_Monster_tips");
  // Either the refusal shows alone, or exactly one of the two attack buttons does; the cost goes
  // with the paid one.
  Show(page, "AttackFree", !busy && free > 0);
  Show(page, "Attack", !busy && free <= 0);
  Show(page, "Cost", !busy && free <= 0);
  for (const char* button : {"AttackFree", "Attack"}) Say(page, button, "LC_COMMON_ATK_Formation");
  Write(page, "Cost", std::to_string(price.count));
  // The handlers copy the target, so selecting another tile doesn't redirect the attack.
  OnTouch(page, "AttackFree", [=] { Fight(dragon, true); });
  OnTouch(page, "Attack", [=] { Fight(dragon, false); });

  Util_SetIconByItemID(UI_GetNode(page, "Item"), price.id);
  Write(page, "Items", std::to_string(Util_GetItemCount(price.id)) + "/" + std::to_string(price.count));
  OnTouch(page, "MoreItems", [] { Event_GotoPacks(SOLO_EVENT_DRAGON, IAP_SPECIAL_EVENT_J); });
  Tile_ShowFoot(page, dragon.tile, name);
  // A boss hides both buttons, while the Persian kind hides only the bookmark.
  Show(page, "Bookmark", kind != OTHER_ENEMY_TYPE_BOSS && kind != OTHER_ENEMY_TYPE_PERSIAN);
  Show(page, "Share", kind != OTHER_ENEMY_TYPE_BOSS);
}
}  // namespace

void WorldMapBuilding_OpenDragonEnemyPage(int kind, const protocol::RebelTileDetail& dragon) {
  if (!WildMap_GetTarget().object) return;
  TilePage_Open(kPage);
  WorldmapBuilding_RefreshDragonEnemyPage(kind, dragon);
}
void WorldmapBuilding_RefreshDragonEnemyPage(int kind, const protocol::RebelTileDetail& dragon) {
  if (dragon.cfgid() < 0) return;
  // Only cfgid is read from the message. The painted numbers come from the tile data of this
  // copied target.
  const auto paint = [kind, target = WildMap_GetTarget()] { Paint(kind, target); };
  Items_Changed.on(UI_GetPageLayerByName(kPage), paint);
  paint();
}
void WorldmapBuilding_CloseDragonEnemyPage() { UI_ClosePageLayerByName(kPage); }
