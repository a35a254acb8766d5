// The page of a monster on the world map: its strengths, its loot and the attack. Xerxes can only be attacked in a rally.
#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Monster.h"
#include "SceneMap/tile/MarchCommands.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/RebelPoints.h"
#include "SceneMap/tile/TileFoot.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/SoldierCamp.h"
#include "gamestate/Ways.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "outside/Library.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr char kPage[] = "UI/ui_attack_newmonster";

// The monster of an open page. The buttons keep a copy, so later taps don't affect them.
struct Monster {
  // Both opening functions at the end fill this struct by position, so the order target, details,
  // xerxes matters. If the last value is left out, the monster is an ordinary one.
  MapTarget target;
  protocol::RebelTileDetail details;
  bool xerxes = false;

  // Looked up again on each call. Open refuses a monster without this row or without a warrior,
  // and the functions that fill the page rely on that.
  zgame::DataRow row() const { return GetGameData(DataFileTypePVEEnemy, details.cfgid()); }
  zgame::DataRow warrior() const {  // the first warrior in the monster's list
    return GetGameData(DataFileWarriorData, static_cast<int>(ToInteger(row().GetChar("WarriorList"))));
  }
  std::string text(std::string_view column) const {
    return GetGameTextChar(warrior().GetChar(Util_GetRealNumericKeyName(column)));
  }
  // Price of one attack or rally in spear points, the unit that Points() returns. Xerxes has its
  // own price function.
  int cost() const { return xerxes ? WorldMap_XerxesRPValue(details.cfgid()) : RebelPoints_CostOfHunt(details.cfgid()); }
  bool isRepeatable() const { return row().GetInt("GetDisplay") <= 0; }
};

int64_t Points() { return AccountData_GetResNumByType(RES_REBEL_POINT); }

// Returns how many attacks of one march the player's spear points allow; 0 if a march can attack the monster only once.
int MaxAttacks(const Monster& monster) {
  // Rounds down: 35 points at a cost of 10 allow 3 attacks, and 9 points allow 0. So 0 can also
  // mean that the points don't cover a single attack. The cost is tested before the division, so a
  // cost of 0 can't cause a division by zero.
  return monster.isRepeatable() && monster.cost() > 0 ? static_cast<int>(Points() / monster.cost()) : 0;
}

// ---- Attacks

// Checks the points again: they may have changed while a dialog was open.
void Attack(const Monster& monster, bool repeatedly) {
  // For a single attack the comparison becomes 1 or 0. A repeated attack is counted anew: if the
  // player had 35 points at a cost of 10 when the dialog opened and has 25 when it is confirmed,
  // the march gets 2 attacks, not 3.
  const int attacks = repeatedly ? MaxAttacks(monster) : Points() >= monster.cost();
  if (!attacks) return worldmap_openRebelActionPointBuyPage();
  WorldMapMsg_CloseRebelPageNew();
  StartClosePanel();
  // Open has already set this, but the pages of other enemies set the same shared value to
  // REBEL_NORMAL, so it is set again right before the march.
  WildMap_SetCurrentAttackRebelType(REBEL_NEW_MONSTER);
  WorldmapBuilding_ConfirmAttackSelMapActor(monster.target, true, attacks);
}

// Runs the checks in order: points for a repeated attack, points for one attack, then the time.
// Only a march that would take too long needs the player's consent; otherwise Attack follows
// directly.
void AskAndAttack(const Monster& monster, bool repeatedly) {
  if (repeatedly && !MaxAttacks(monster)) return worldmap_openRebelActionPointBuyPage();
  if (!RebelPoints_Suffice(monster.cost())) return;
  // Both sides are in milliseconds. A march of 60000 with 90000 left starts at once. With 45000
  // left, the monster would be gone before the army arrives, so the player is asked first.
  if (monster.details.costms() <= monster.details.disappeartime() - zgame::ServerTime()) return Attack(monster, repeatedly);
  MessageBox_Ask(GetGameTextChar("LC_OTHER_Hunt_timeout"), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 [=] { Attack(monster, repeatedly); });
}

// For Xerxes, shows either the rally button with its cost or the button to get points, depending
// on whether the points suffice. For other monsters all three are hidden. The rally handler
// doesn't test the points itself; it relies on its button being hidden when they run short.
void ShowRally(const Node& panel, const Monster& monster) {
  const bool enough = Points() >= monster.cost();
  Show(panel, "Rally", monster.xerxes && enough);
  Show(panel, "RallyCost", monster.xerxes && enough);
  Show(panel, "GetPoints", monster.xerxes && !enough);
  Say(panel, "Rally", "LC_ALLIANCE_GuildRC_research_21");
  Write(panel, "RallyCost", std::to_string(monster.cost()));
  Say(panel, "GetPoints", "LC_CHAT_Send_envelope");
  OnTouch(panel, "Rally", [=] { WorldmapBuilding_EventMassAttack(monster.target, {}); });
  OnTouch(panel, "GetPoints", worldmap_openRebelActionPointBuyPage);
}

void ShowAttacks(const Node& panel, const Monster& monster) {
  const int most = MaxAttacks(monster);
  // A GetDisplay of 1 marks a monster with only the single attack: the button for repeated attacks
  // disappears, and the other one moves to the middle.
  const bool alone = monster.row().GetInt("GetDisplay") == 1;
  Show(panel, "Attack", !monster.xerxes);
  Show(panel, "AttackCost", !monster.xerxes);
  Show(panel, "Repeat", !monster.xerxes && !alone);
  Show(panel, "RepeatCost", !monster.xerxes && !alone && most > 0);
  const std::string attack = GetGameTextChar("LC_COMMON_ATK_Formation");
  Write(panel, "Attack", attack);
  Write(panel, "AttackCost", std::to_string(monster.cost()));
  // This button has two roles. With 35 points at a cost of 10 it offers "x3" for 30 points. When
  // no repeated attack is possible, its cost is hidden, its label and picture change, and a tap
  // leads to the page that sells points.
  Write(panel, "Repeat", most > 0 ? attack + " x" + std::to_string(most) : GetGameTextChar("LC_CHAT_Send_envelope"));
  Write(panel, "RepeatCost", std::to_string(monster.cost() * most));
  UI_GetButton(panel, "Repeat").loadTextureNormal(most > 0 ? "ui_button_11.png" : "ui_button_2.png");
  if (alone) {
    constexpr double kMiddle = 238;
    // Sets a fixed position, so repeated calls do no harm. Nothing moves the nodes back, which
    // works because the monster of an open page stays the same.
    UI_GetNode(panel, "Attack").setPositionX(kMiddle);
    UI_GetNode(panel, "AttackCost").setPositionX(kMiddle);
  }
  OnTouch(panel, "Attack", [=] { AskAndAttack(monster, false); });
  OnTouch(panel, "Repeat", [=] { AskAndAttack(monster, true); });
}

// Called again whenever the player's resources change, which include the spear points.
void ShowFight(const Page& page, const Monster& monster) {
  // Fills the panel even while it is hidden. ShowFightOrRequirement decides whether it is visible,
  // and a refresh leaves that decision alone.
  const Node panel = UI_GetNode(page, "Fight");
  Write(panel, "March",
        GetGameTextChar("LC_COMMON_Time_Until_Reach") + " " + GetFormatTimeString(monster.details.costms() / 1000));
  Write(panel, "Points", RebelPoints_Text());
  OnTouch(panel, "MorePoints", worldmap_openRebelActionPointBuyPage);
  ShowAttacks(panel, monster);
  ShowRally(panel, monster);
}

// ---- Requirements of an attack

void OpenAlliances() {
  WorldMapMsg_CloseRebelPageNew();
  GoToAlliance();
}
void GoToResearch(int research) {
  // MissingResearch can return -1 if no hunting research is configured; there is nothing to focus
  // on then.
  if (research <= 0) return;
  // The page closes only if the player has a library. The call below is made in either case.
  if (GetBuildLevel(MainCity_Type_Library)) WorldMapMsg_CloseRebelPageNew();
  Library_Research_SetFocus(research);
}

// Returns the research that the player still needs to hunt monsters of this level, or 0 if none is missing.
int MissingResearch(int level) {
  // The level counts as at least 1, so monsters of level 1 need no research even if the parameter
  // is still 0.
  const int hunts = std::max(GetAccountData().GetIntParam(Account::HunterLevel), 1);
  return hunts >= level ? 0 : WorldMapMsg_GetHunterSkillLvFromEnmeyLv(level);
}

// The order of the tests sets the priority: Xerxes shows the recommended power even to players
// without an alliance, a missing alliance comes before missing research, and the general rule
// appears when nothing is missing.
void ShowReason(const Page& page, const Monster& monster, bool allied, int research) {
  if (monster.xerxes)
    return Say(page, "Reason", "LC_EVENT_XxsText_03", {Whole(monster.warrior().GetInt("RecommendedPower"))});
  if (!allied) return Say(page, "Reason", "LC_COMMON_Join_Aliance_Hunt_Tips");
  if (!research) return Say(page, "Reason", "LC_COMMON_Attack_Rule_Tips");
  // The name of the research is read from its row for level 1. Without that row, the tip appears
  // without a name.
  const zgame::DataRow row = GetGameData(DataFileResearch, research, 1);
  row ? Say(page, "Reason", "LC_COMMON_Reserah_Tips", {GetGameTextChar(row.GetChar("STR_LcT"))})
      : Say(page, "Reason", "LC_COMMON_Reserah_Tips");
}

void ShowFightOrRequirement(const Page& page, const Monster& monster) {
  const bool allied = GetAccountData().GetPlayerAllianceID() > 0;
  const int research = monster.xerxes ? 0 : MissingResearch(monster.details.level());
  // An alliance is required for every monster, including Xerxes. Xerxes skips the tests of
  // research and of canattack. Exactly one of "Go", "Refusal" and "Fight" is visible: not ready,
  // ready but refused, or ready and not refused.
  const bool ready = allied && !research;
  const bool refused = !monster.xerxes && monster.details.canattack() != REBEL_CAN_BE_ATTACK;
  ShowReason(page, monster, allied, research);
  Show(page, "Go", !ready);
  Say(page, "Go", allied ? "LC_COMMON_Research" : "LC_ALLIANCE_alliance_world_button2");
  // Players without an alliance are sent there first, even if research is missing too.
  OnTouch(page, "Go", [=] { allied ? GoToResearch(research) : OpenAlliances(); });
  Show(page, "Refusal", ready && refused);
  Say(page, "Refusal", "LC_COMMON_Attack_Monster_tips");
  Show(page, "Fight", ready && !refused);
  ShowFight(page, monster);
}

// ---- The monster

void ShowAltar(const Page& page, const Monster& monster) {
  // Signed, in hundredths of a percent: -1500 gives the red circle and texts that mention 15%, and
  // 1500 gives the blue circle. The sign only selects the texts and the effect, since the number
  // is shown without it. 0 means no altar effect, so the help button is hidden.
  const double bonus = monster.details.altardamage();
  Show(page, "AltarHelp", bonus != 0);
  if (bonus == 0) return;
  UI_LastingEffect(UI_GetNode(page, "AltarEffect"), bonus < 0 ? "Red_Circle.bin" : "Blue_Circle.bin");
  OnTouch(page, "AltarHelp", [=] {
    const std::string text = GetGameTextChar(bonus < 0 ? "LC_EVENT_AltarOfGod_text17" : "LC_EVENT_AltarOfGod_text18");
    Util_ShowDescription(
        GetGameTextChar(bonus < 0 ? "LC_EVENT_AltarOfGod_text8" : "LC_EVENT_AltarOfGod_text9"),
        GameTextStringReplaceTab(text, {GetConstInt("AltarOfGod_Resources_Radius"), ToText(std::abs(bonus) / 100) + "%"}));
  });
}

void ShowLife(const Page& page, const Monster& monster) {
  Show(page, "Life", !monster.xerxes);
  // Needs the map object of the target; Open has checked that there is one.
  const protocol::ProRebelTile& rebel = monster.target.object.GetTile()->rebel();
  const bool unhurt = !rebel.maxhp();  // the maximum is 0 until the first attack
  const double left = unhurt ? 100 : Percent(rebel.curhp(), rebel.maxhp());
  UI_GetLoadingBar(page, "LifeBar").setPercent(left);
  // A remainder of 0 or less is written as 0.01%, while the bar keeps the calculated value.
  Write(page, "LifeLeft", ToText(left > 0 ? GetPreciseDecimal(left, 2) : 0.01) + "%");
}

void ShowHead(const Page& page, const Monster& monster, const std::string& name) {
  Write(page, "Title", name);
  UI_GetImageView(page, "Bust").loadTexture(monster.warrior().GetChar(Util_GetRealNumericKeyName("BUST")));
  UI_ShowPeriod(page, monster.details.appeartime(), monster.details.disappeartime());
  ShowLife(page, monster);
  OnTouch(page, "About",
          [=](const Node& button) { Util_ShowItemInfoStr(button, monster.text("STR_LC_N"), monster.text("STR_LC_T")); });
  Show(page, "Help", monster.xerxes);
  UI_HelpOnTouch(page, "Help", "LC_EVENT_XxsText_12", "LC_EVENT_XxsText_09");
  ShowAltar(page, monster);
}

// Shows soldier types from a text such as "1#3". "0" stands for none.
void ShowKinds(const Node& panel, const std::string& side, const std::string& kinds) {
  const std::vector<std::string> list = kinds.empty() || kinds == "0" ? std::vector<std::string>{} : Split(kinds, '#');
  Show(panel, side + "None", list.empty());
  Say(panel, side + "None", "LC_COMMON_Unoccupied");
  // The page has four icons for each side. For "1#3" the first two are shown and the others
  // hidden; a fifth type would be ignored.
  for (size_t i = 0; i < 4; ++i) {
    ImageView icon = UI_GetImageView(panel, side + std::to_string(i + 1));
    icon.setVisible(i < list.size());
    if (i < list.size()) icon.loadTexture(SoldierCamp_ArmyTypeIcon(ToInt(list[i])));
  }
}

void ShowStrengths(const Page& page, const Monster& monster) {
  const Node panel = UI_GetNode(page, "Strengths");
  Say(panel, "WeakTitle", "LC_COMMON_Weak_vs");
  Say(panel, "StrongTitle", "LC_COMMON_Strong_vs");
  // The weak side comes before the semicolon, the strong side after it: "1#3;2" means weak against
  // 1 and 3, strong against 2.
  std::vector<std::string> sides = Split(monster.warrior().GetChar("WeakStrong"), ';');
  // Makes both indexes below valid. A missing side becomes an empty text, which ShowKinds treats
  // as none, and extra parts are dropped.
  sides.resize(2);
  ShowKinds(panel, "Weak", sides[0]);
  ShowKinds(panel, "Strong", sides[1]);
}

// Shows the items of this particular monster first, then those of its kind.
void ShowLoot(const Page& page, const Monster& monster) {
  const Node panel = UI_GetNode(page, "Loot");
  ItemList loot = monster.details.items();
  // Entries without a valid ID are removed from the monster's own items only. The list isn't
  // merged afterwards, so an item that is in both sources appears twice.
  std::erase_if(loot, [](const ItemCount& item) { return item.id <= 0; });
  for (const ItemCount& item : GetItemList(monster.row().GetChar("Award1"))) loot.push_back(item);
  Say(panel, "LootTitle", "LC_OTHER_PVE_Loot");
  Say(panel, "More", "LC_COMMON_Ui_More");
  UI_ShowFirstItems(panel, loot, GetGameTextChar("LC_OTHER_PVE_Loot"));
}

void Open(const Monster& monster) {
  const protocol::RebelTileDetail& details = monster.details;
  // These checks come before the page opens, so details that can't be shown don't leave a
  // half-filled page. The functions below rely on the object and both rows.
  if (!monster.target.object || details.level() <= 0 || !monster.row() || !monster.warrior()) return;
  // The response can arrive after the monster's time has run out; no page opens then.
  if (details.disappeartime() <= zgame::ServerTime()) return;
  const Page page = TilePage_Open(kPage);
  const std::string name = LevelText(details.level()) + "  " + monster.text("STR_LC_T");
  WildMap_SetCurrentAttackRebelType(REBEL_NEW_MONSTER);
  ShowHead(page, monster, name);
  ShowStrengths(page, monster);
  ShowLoot(page, monster);
  ShowFightOrRequirement(page, monster);
  Tile_ShowFoot(page, monster.target.tile, name);
  // Only the fight panel is refreshed. The alliance, research and refusal shown are those from
  // when the page opened.
  Resources_Changed.on(page, [=] { ShowFight(page, monster); });
}
}  // namespace

void WorldMapMsg_OpenRebelPageNew(const protocol::RebelTileDetail& rebel, int) { Open({WildMap_GetTarget(), rebel}); }
void WorldMapMsg_OpenXerxesPage(const protocol::RebelTileDetail& rebel, int) { Open({WildMap_GetTarget(), rebel, true}); }
void WorldMapMsg_CloseRebelPageNew() { UI_ClosePageLayerByName(kPage); }

// Each hunting research allows a few more levels. Returns the first one that is sufficient, or else the last one.
int WorldMapMsg_GetHunterSkillLvFromEnmeyLv(int level) {
  // Stays -1 if the configured list is empty.
  int last = -1, levels = 0;
  for (const auto& entry : GetEntries(GetConstText("HunterSkill_IDs"))) {
    for (const std::string& research : entry) {
      last = ToInt(research);
      const zgame::DataRow first = GetGameData(DataFileResearch, last, 1);
      // Adds up the levels in list order. If each research allows 3, level 5 needs the second one,
      // because 3 is too few and 6 is enough. Negative values count as 0.
      levels += std::max(first.GetInt("INT_Param2"), 0);
      // A research without a row isn't accepted as sufficient, but it can still be returned as the
      // last one.
      if (first && levels >= level) return last;
    }
  }
  return last;
}
