/*
 * Handles the scout, attack, dragon attack and rally buttons of the tile menu. The event handlers
 * turn refusals into tips and pass the target on to steps that build a march with MarchTo. A scout
 * is sent at once, while attacks and rallies open the page for the troops. The steps for attacks
 * and rallies check the object again, since it can disappear while a dialog or page is open. The
 * noShield flag travels along the chain and ends up inverted as forceBreakShield.
 */
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/MainCity.h"
#include "Enum/March.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "ProgManager/MarchRequest.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SceneMap/tile/MarchCommands.h"
#include "SceneMap/tile/TilePages.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "outside/Library.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march3.pb.h"

using zgame::CWildMapBuilding;

namespace {
// Returns true and shows a tip if the player's ship is in a sea battle that hasn't begun yet.
bool RefusedBeforeSeaBattle() {
  if (GetAccountData().GetLocationServerID() != Util_GetSeaBattleServerID() || Event_SeaPVP_Mainmenubar_IsFightBegin())
    return false;
  Tip("LC_EVENT_Sea_Waiting_tips");
  return true;
}

bool IsMonster(const MapTarget& target) {
  return target.kind == enActorType_WildGroupWarrior || target.kind == enActorType_WildSingleWarrior;
}
// Targets that aren't monsters yield 0. For a monster the object is read, so callers have to check
// first that it still exists.
int MonsterState(const MapTarget& target) { return IsMonster(target) ? target.object.GetTile()->rebel().stat() : 0; }

// Returns a march from the player's city to the tile.
SendPage MarchTo(const MapTarget& target, int subType, bool noShield) {
  return {.srcX = GetHome().x,
          .srcY = GetHome().y,
          .dstX = target.tile.x,
          .dstY = target.tile.y,
          .marchType = MARCH_OCCUPY,
          .subType = subType,
          .forceBreakShield = !noShield};
}

void Attack(const MapTarget& target, bool noShield, const ItemList& costs = {}) {
  // For a tile without rebel data, this ID keeps its default value. It is used below only if the
  // state is that of a world boss.
  const int state = MonsterState(target), monster = target.object.GetTile()->rebel().cfgid();
  SendPage march = MarchTo(target, target.kind == enActorType_WildRoyalBuilding ? OCCUPY_MONUMENT_MARCH : 0, noShield);
  if (state == MONSTER_REBEL || state == MONSTER_DRAGON) {
    march.sendType = SEND_TYPE_ATK_WORLDBOSS;
    // Only kDragonBoss is passed on as the boss; the others leave this field at 0.
    march.boss = monster == kDragonBoss ? monster : 0;
  }
  march.costs = costs;
  Soldier_Send_OpenSendPage(march);
}

// ---- Rallies

int RallyType(const MapTarget& target) {
  switch (MonsterState(target)) {
    case BARBARIAN_REBEL: return RALLY_TYPE_REBEL_BARBARIAN;
    case MONSTER_REBEL: return RALLY_TYPE_REBEL_WORLDBOSS;
    case XUEXISI_REBEL:
      // A group in this state leaves the switch without a result and becomes an ordinary rebel
      // rally below. A single warrior gets its own type.
      if (target.kind == enActorType_WildSingleWarrior) return RALLY_TYPE_REBEL_XUEXISI;
  }
  if (IsMonster(target)) return RALLY_TYPE_REBEL;
  switch (target.kind) {
    case enActorType_WildCityBuilding: return RALLY_TYPE_CITY;
    // A resource building in rebel state is fought like a rebel, although its kind is still that
    // of a building.
    case enActorType_WildResBuilding: return target.object.GetInRebelState() ? RALLY_TYPE_REBEL : RALLY_TYPE_RES;
    case enActorType_WildTempleBuilding: return RALLY_TYPE_TEMPLE;
    case enActorType_WildRoyalBuilding: return RALLY_TYPE_MONUMENT;
    // With 0, ConfirmMassAttack opens no page.
    default: return 0;
  }
}

void OpenRally(const MapTarget& target, int kind, int64_t seconds, bool noShield) {
  if (!target.object) return;  // the target may have left while the player selected the time
  SendPage march = MarchTo(target, 0, noShield);
  // This rally starts on the target's own tile instead of the city, so source and destination are
  // the same. It doesn't break the shield, whatever the caller passed.
  if (kind == RALLY_TYPE_REBEL_XUEXISI) {
    march.srcX = target.tile.x;
    march.srcY = target.tile.y;
    march.forceBreakShield = false;
    march.sendType = SEND_TYPE_RALLY_XERXES;
    march.params = {0, target.object.GetTile()->rebel().cfgid()};
  }
  Soldier_SendNew_OpenSendPage_ReqRally(march, kind, seconds);
}
}  // namespace

void WorldmapBuilding_EventScouts(const MapTarget& target, const TileChoice& choice) {
  constexpr int kScouting = 201;
  // All refusals come before StartClosePanel, so the menu stays open when the player gets a tip.
  if (RefusedBeforeSeaBattle() || !target.object || RefusedAbroad()) return;
  if (choice.refusal == kNoMarch) return Tip("LC_ALERT_Not_enough_eagle");
  // For this button kNotYet means that scouting isn't researched. Without a library the player
  // gets a tip; with one, the library opens at this research and no scout is sent.
  const bool known = choice.refusal != kNotYet;
  if (!known && GetBuildLevel(MainCity_Type_Library) < 1) return Tip("LC_ALERT_can_not_scout_dueto_lv");
  StartClosePanel();
  UI_ClosePageLayerByName("UI/ui_attack_monster");
  known ? WorldmapBuilding_ConfirmScoutSelMapActor(target) : Library_Research_SetFocus(kScouting);
}

void WorldmapBuilding_ConfirmScoutSelMapActor(const MapTarget& target, bool noShield) {
  SendPage march = MarchTo(target, 0, noShield);
  // MarchTo prepares an occupation, so the march type has to be replaced before the request is
  // built from it.
  march.marchType = MARCH_SCOUT;
  march.sendType = SEND_TYPE_NORMAL_SCOUT;
  protocol::MarchReqInfo request = MarchRequest_Of(march);
  request.set_heroid(0);
  request.set_needcheckshield(true);
  // The consent has to be set before the packet goes out. With noShield it is false from the
  // start, since there is no shield to give up.
  Soldier_Send_SetConfirmForceMarchByClient(!noShield);
  Soldier_SendNew_SetCurrentSoldierSendMarchReqInfo(request);
  Packet_Full(MARCH_REQ, request);
  Soldier_Send_SetConfirmForceMarchByClient(false);  // the player has agreed to lose the shield for this march only
}

void WorldmapBuilding_EventAttack(const MapTarget& target, const TileChoice& choice) {
  if (RefusedBeforeSeaBattle() || RefusedAbroad()) return;
  if (choice.refusal == kNoMarch) return Tip("LC_ALERT_Not_enough_captain");
  if (!target.object) return;
  StartClosePanel();
  WorldmapBuilding_ConfirmAttackSelMapActor(target);
}

void WorldmapBuilding_ConfirmAttackSelMapActor(const MapTarget& target, bool noShield, int attacks) {
  if (!target.object) return;
  // The number of attacks matters just for monsters of the new type. The other targets go to
  // Attack, which doesn't take it.
  if (!IsMonster(target) || WildMap_GetCurrentAttackRebelType() != REBEL_NEW_MONSTER) return Attack(target, noShield);
  SendPage march = MarchTo(target, 0, noShield);
  march.sendType = SEND_TYPE_ATTACK_WILD_MONSTER;
  march.params = {attacks, target.object.GetTile()->rebel().cfgid()};
  Soldier_Send_OpenSendPage(march);
}

bool WorldmapBuilding_TargetWillCauseCloseShield(const CWildMapBuilding& target) {
  // A tile without temple data yields Protobuf's default message here, so the reference can be
  // taken before the type is known.
  const protocol::ProTempleTile& temple = target.GetTile()->temple();
  switch (target.GetType()) {
    case enActorType_WildCityBuilding:
    case enActorType_WildFortBuilding:
    case enActorType_WildLandBuilding:
    case enActorType_WildRoyalBuilding: return true;
    // Fighting rebels at a resource building leaves the shield alone.
    case enActorType_WildResBuilding: return !target.GetInRebelState();
    case enActorType_WildTempleBuilding:
      // A temple counts if it has an owner or if one of its times for a change of owner is set.
      // With owner 0 and both times 0, the shield stays.
      return target.GetOwnderUserId() > 0 || temple.chgownbegintime() != 0 || temple.chgownendtime() != 0;
    default: return false;
  }
}

bool WorldmapBuiding_DragonAttackItemEnough(const ItemList& costs) {
  // The first item that falls short ends the check, so the player sees one tip. With costs of 2
  // and 1 and with 2 and 0 owned, the first item passes and the second refuses. An empty list
  // passes.
  for (const auto& [item, count] : costs) {
    if (Util_GetItemCount(item) >= count) continue;
    Tip("LC_ALERT_item_cnt_err");
    return false;
  }
  return true;
}
// The message about missing items has one button, and touching it has no further effect.
void WorldmapBuiding_DragonAttack_Item_NotEnough() {}
void WorldmapBuilding_DragonAttack_UseItem1(const MapTarget& target, const ItemList& costs) {
  // This can run after a dialog, during which the target may have left or items may have been
  // spent, so both are checked here.
  if (!target.object || !WorldmapBuiding_DragonAttackItemEnough(costs)) return;
  StartClosePanel();
  // Passing true for noShield means that this march doesn't ask to break the shield.
  Attack(target, true, costs);
}
void WorldmapBuilding_DragonAttack_UseItem2(const MapTarget& target, const ItemList& costs) {
  WorldmapBuilding_DragonAttack_UseItem1(target, costs);
}

void WorldmapBuilding_EventDragonAttack(const MapTarget& target, const TileChoice& choice) {
  if (RefusedAbroad()) return;
  if (choice.refusal == kNoMarch) return Tip("LC_ALERT_Not_enough_captain");
  if (choice.refusal == kItemsShort)
    return MessageBox_CreateOne(GetGameTextChar("LC_ALERT_ERROR_INSUFFICIENT_SIEGE_PROPS"),
                                GetGameTextChar("LC_COMMON_Warning"), GetGameTextChar("LC_COMMON_Ok"),
                                WorldmapBuiding_DragonAttack_Item_NotEnough);
  if (!target.object) return;
  const ItemList& costs = choice.costs;
  // A strong or weak target is a warning, not a refusal: the player can confirm and go on. Without
  // such a warning the attack starts directly.
  if (choice.refusal != kStrongTarget && choice.refusal != kWeakTarget)
    return WorldmapBuilding_DragonAttack_UseItem1(target, costs);
  const bool strong = choice.refusal == kStrongTarget;
  // The lambda copies target and costs, although both are references here, so it can run after the
  // caller's objects are gone.
  MessageBox_Ask(GetGameTextChar(strong ? "LC_ALERT_ERROR_INSUFFICIENT_SPECIAL_SIEGE_1"
                                        : "LC_ALERT_ERROR_INSUFFICIENT_SPECIAL_SIEGE_2"),
                 "LC_COMMON_Warning", "LC_COMMON_Ok", [=] {
                   strong ? WorldmapBuilding_DragonAttack_UseItem1(target, costs)
                          : WorldmapBuilding_DragonAttack_UseItem2(target, costs);
                 });
}

void WorldmapBuilding_EventMassAttack(const MapTarget& target, const TileChoice& choice) {
  if (!target.object || RefusedAbroad()) return;
  if (choice.refusal == kNoAlliance) return Tip("LC_COMMON_Cursed_Cave_Rally_Attack");
  // Only a group of warriors in this state needs the arena. The test comes before the one for a
  // free march, so a player who lacks both learns about the building first.
  const bool camp = target.kind == enActorType_WildGroupWarrior && MonsterState(target) == BARBARIAN_REBEL;
  if (camp && GetBuildLevel(MainCity_Type_Arena) < 1) return Tip("LC_OTHER_Heretic_No_Build");
  if (choice.refusal == kNoMarch) return Tip("LC_ALERT_Not_enough_captain");
  // For this button kNotYet means that the player already has such a rally, not that research is
  // missing as for the scout.
  if (choice.refusal == kNotYet) return Tip("LC_ALERT_DUPLICATE_USER_RALLY");
  StartClosePanel();
  WorldmapBuilding_ConfirmMassAttack(target);
}

void WorldmapBuilding_ConfirmMassAttack(const MapTarget& target, bool noShield) {
  constexpr char kPage[] = "UI/rally_choosetime";
  // The label and the seconds state the same time twice and have to agree: "8" with the unit for
  // hours is 28800.
  constexpr struct {
    const char *button, *count, *unit;
    int seconds;
  } kTimes[] = {{"Time1", "5", "LC_COMMON_Minute", 300},
                {"Time2", "15", "LC_COMMON_Minute", 900},
                {"Time3", "30", "LC_COMMON_Minute", 1800},
                {"Time4", "8", "LC_COMMON_Hour2", 28800}};
  // The type is fixed when the page opens. OpenRally later checks just that the object still
  // exists.
  const int kind = target.object ? RallyType(target) : 0;
  if (!kind) return;
  // This many seconds are taken off each rally time.
  const int64_t saved = GetAccountData().GetInt64Param(Account::RallyTime);
  const Page page = TilePage_Open(kPage);
  Say(page, "Title", "LC_MAP_Ui_button7");
  Say(page, "Description", "LC_MAP_March_Rallytime");
  const bool camp = kind == RALLY_TYPE_REBEL_BARBARIAN;
  Show(page, "Notice", camp || kind == RALLY_TYPE_CITY || kind == RALLY_TYPE_TEMPLE || kind == RALLY_TYPE_MONUMENT);
  Say(page, "Notice", camp ? "LC_OTHER_Heretic_March_Add" : "LC_COMMON_Rally_Tips_1");
  for (const auto& time : kTimes) {
    // The label keeps the full time, so "<" marks that the rally really takes less.
    Write(page, time.button, (saved > 0 ? "<" : "") + std::string(time.count) + " " + GetGameTextChar(time.unit));
    // The result can't fall below 0. With 400 seconds saved, the choice of 300 gives 0 and that of
    // 900 gives 500.
    OnTouch(page, time.button, [=, seconds = std::max<int64_t>(time.seconds - saved, 0)] {
      UI_ClosePageLayerByName(kPage);
      OpenRally(target, kind, seconds, noShield);
    });
  }
}

MODULE(Maps, AttackCommands) {
  TileMenu_OnTouch(MENUFUNC_Scout, WorldmapBuilding_EventScouts);
  TileMenu_OnTouch(MENUFUNC_Attack, WorldmapBuilding_EventAttack);
  TileMenu_OnTouch(MENUFUNC_DragonAttack, WorldmapBuilding_EventDragonAttack);
  TileMenu_OnTouch(MENUFUNC_Rally, WorldmapBuilding_EventMassAttack);
}
