#include "core/Jump.h"

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "Gear/GearForge.h"
#include "UISystem/ItemUse.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "UISystem/WorldMapJump.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/gifts/Knife.h"
#include "event/topbattle/RebelBuildings.h"
#include "gamestate/MainCityState.h"
#include "gamestate/Purchase.h"
#include "gamestate/WorldMapState.h"
#include "generalbattle/Chapter.h"
#include "hero/HeroHall.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/calls.h"
#include "protobuf/event3.pb.h"
#include "protobuf/march3.pb.h"
#include "outside/Chat.h"
#include "outside/DiamondShop.h"
#include "outside/MainMenuBar.h"
#include "outside/Union.h"

namespace {
// The fields of a command. The head is field 1; one that is missing reads "" and 0.
class Command {
 public:
  explicit Command(std::string_view text) : m_fields(Split(text, '#')) {}

  std::string head() const {
    std::string head = m_fields[0];
    for (char& c : head) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
    return head;
  }
  size_t size() const { return m_fields.size(); }
  std::string text(size_t field) const { return field <= m_fields.size() ? m_fields[field - 1] : ""; }
  int number(size_t field) const { return ToInt(text(field)); }

 private:
  std::vector<std::string> m_fields;
};

bool InState(int state) { return GetGameLogicManager().GetCurrentStateType() == state; }

// An operation by its name, with two (kind, value) pairs: "func#Util_UseAndBuyItem#number#3001#number#2". The tables
// reach only what is named here.
void CallOperation(const Command& command) {
  const auto isValue = [&](size_t field) { return command.text(field) == "number" || command.text(field) == "string"; };
  if (command.text(2) != "Util_UseAndBuyItem" || command.size() != 6 || !isValue(3) || !isValue(5)) return;
  Util_UseAndBuyItem(command.number(4), command.number(6));
}

void EnterMap(const Command&) {
  UI_CloseAllPageLayerByZOrder();
  if (InState(enGameState_MainCity)) MainMenuBar_SwitchToWMState();
}

void OpenChapter(const Command& command) {
  if (!CheckMainCityBuildOK(MainCity_Type_Dungeon)) {
    return TipsManager_ShowTips(GetGameTextChar("LC_ALERT_EVENT_Jump_Arena"));
  }
  const bool elite = command.number(2) == 2;
  if (!elite || !generalbattle_CheckHasOpenedElliteDungeon()) return generalbattle_tryOpenChapterPage();
  generalbattle_tryOpenToDungeon(GeneralBattleChapterDungeon_GetNextDungeonID(true), true);
}

// The knives are thrown in the theatre.
void OpenKnife(void (*open)()) {
  if (Util_getMainCityBuildingLvByType(MainCity_Type_Treater) == 0) {
    return TipsManager_ShowTips(GetGameTextChar("LC_ALERT_Jump_prompt"));
  }
  UI_CloseAllPageLayerByZOrder();
  open();
}

void SendResources(const Command&) {
  const auto& buildings = (*g_RebelBuildingNodes)->nodes();
  if (buildings.empty()) return;
  if (buildings.size() > 1) return Event_OpenResBuildingGo();
  CommUIFunc_JumpToWorldMap(buildings[0].pos().xpos(), buildings[0].pos().ypos());
}

void SearchRebel(const Command& command) {
  protocol::SearchRebelPosReq request;
  request.set_type(command.number(2));
  request.set_typeparam(command.number(3));
  Packet_Full(SEARCH_REBEL_POS_REQ, request);
  WaitingConnnect_Start();
}

void SearchMonsterOrHole(int kind, int level) {
  WaitingConnnect_Start();
  protocol::BatchSearchTile request;
  request.set_level(level);
  request.set_type(2);
  request.set_param(kind);
  request.set_param1(1);
  Packet_Full(BATCH_SEARCH_TILE_REQ, request);
}

void GoToSignIn(const Command&) {
  if (!InState(enGameState_MainCity)) {
    MainMenuBar_SwitchToMCState();
    return gamestate_maincitystate_SetEnterFunc(MainMenuBar_FocusSignIn);
  }
  UI_CloseAllPageLayerByZOrder();
  MainMenuBar_FocusSignIn();
}

void OpenDiamondShopAt(const Command& command) {
  const int kind = command.number(2);
  if (GearForge_FindPackForMonSuit(kind) == -1) {
    return TipsManager_ShowTips(GetGameTextChar("LC_OTHER_Bacchus_Festival_WP"));
  }
  g_IAPJumpKind = kind;
  GameLogic_IapListReq();
}

struct Row {
  size_t m_leastFields;
  void (*m_run)(const Command&);
};

const std::map<std::string, Row>& Heads() {
  static const std::map<std::string, Row> heads = [] {
    std::map<std::string, Row> rows;
    rows["func"] = {2, CallOperation};
    rows["buydiamond"] = {1, [](const Command&) { GameLogic_IapListReq(); }};
    rows["asarena"] = {1, [](const Command&) { Union_Arena(); }};
    rows["comebackcity"] = {1, [](const Command&) { UI_CloseAllPageLayerByZOrder(); }};
    rows["entermap"] = {1, EnterMap};
    rows["chapter"] = {2, OpenChapter};
    rows["openknife"] = {1, [](const Command&) { OpenKnife([] { Knife_Open(); }); }};
    rows["openfateknife"] = {1, [](const Command&) { OpenKnife([] { Knife_OpenCheck(); }); }};
    rows["sendres"] = {1, SendResources};
    rows["searchrebel"] = {3, SearchRebel};
    rows["searchcommonmonsterandhole"] = {3, [](const Command& command) {
      const int kind = command.number(2), level = command.number(3);
      if (InState(enGameState_WildMap)) return SearchMonsterOrHole(kind, level);
      MainMenuBar_SwitchToWMState();
      gamestate_worldmapstate_SetEnterFunc([=] { SearchMonsterOrHole(kind, level); });
    }};
    rows["focussign"] = {1, GoToSignIn};
    rows["openchat"] = {2, [](const Command& command) {
      Chat_Main_SetCurrentActiveChannelType(command.number(2));
      Chat_Main_OpenMainWindow();
    }};
    rows["focusbuilding"] = {1, [](const Command&) {
      Util_FocusMCBuildMenu(MainMenuBar_findLowestPriority(), kUpgradeButton);
    }};
    rows["focusbuildingmenu"] = {2, [](const Command& command) { Util_FocusMCBuildMenu(command.number(2)); }};
    rows["openwangzheevent"] = {1, [](const Command&) { Event_GotoFirst(200, 217); }};
    rows["opendanrenevent"] = {1, [](const Command&) { Event_GotoFirst(1, 10); }};
    rows["showtips"] = {1, [](const Command& command) { TipsManager_ShowTips(GetGameTextChar(command.text(2))); }};
    rows["openalliancemempage"] = {1, [](const Command&) { Union_OpenOrFind(); }};
    rows["jumptodiamondshop"] = {1, OpenDiamondShopAt};
    rows["openherohall"] = {1, [](const Command&) { Hero_Hall_Open(); }};
    return rows;
  }();
  return heads;
}
}  // namespace

void Util_JumpCmdStr(std::string_view text) {
  if (text.empty()) return;
  const Command command(text);
  const auto row = Heads().find(command.head());
  if (row == Heads().end()) return zgame::Log("cmdHead not find = " + command.head());
  if (command.size() >= row->second.m_leastFields) row->second.m_run(command);
}

// A link in a rich text. Command 1 goes to a tile of the world map: "1##120#340".
void Hyperlinkcmd_Callback(const std::string& parameter) {
  if (parameter.empty()) return;
  const Command command(parameter);
  zgame::Log("--------Hyper link Cmds: " + command.text(1));
  if (ToNumber(command.text(1)) == 1 && command.size() >= 4) {
    CommUIFunc_JumpToWorldMap(command.number(3), command.number(4));
  }
}
