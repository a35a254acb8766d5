#pragma once
#include "Enum/Cmd.h"
#include "Enum/Hero.h"
#include "Titan/Roster.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "protobuf/item.pb.h"
#include "protobuf/titan3.pb.h"
#include "support/City.h"

// A city for tests with titans. In the tables, titans 1 to 3 have the same crew, and qualities 4, 5 and 6.
struct Titans : City {
  // Titans can wear equipment from senate level 10.
  explicit Titans(int senate = 9) : City({{MainCity_Type_Senate, senate}}) {
    zgame::SetServerTime(1'000'000'000);
    knowsSoldiers(true);
  }
  // Titans can't get stars without this research.
  static void knowsSoldiers(bool known) { GetAccountData().GetResearchInfo().Make(1).GetSubParam().SetInt("Level", known); }

  static protocol::BaseTitanInfo make(int id, int level = 10, int stars = 2) {
    protocol::BaseTitanInfo titan;
    titan.set_id(id);
    titan.set_level(level);
    titan.set_starlv(stars);
    titan.set_status(HERO_IN_CITY);
    titan.set_power(1000 * id);
    titan.set_curstamina(most(id, level));
    return titan;
  }
  static int most(int id, int level) {
    const int quality = GetGameData(DataFileTitanBase, id).GetInt("Type");
    return GetGameData(DataFileTitanLevelEXP, level, quality).GetInt("Maxstamina");
  }
  static int piecesOf(int id) { return GetGameData(DataFileTitanBase, id).GetInt("PiecesID"); }

  // Delivers the titans that the player has at the login.
  void owns(const std::vector<protocol::BaseTitanInfo>& titans) {
    protocol::ProTitanList list;
    for (const protocol::BaseTitanInfo& titan : titans) *list.add_list() = titan;
    deliver(TITAN_LIST_NTF, list);
    Titan_InitTitanDataAfterSecWaveMsg();
  }
  void have(int item, int amount) {
    protocol::UserItems items;
    items.add_items()->set_id(item);
    items.mutable_items(0)->set_amount(amount);
    deliver(ITEM_UPDATE_NTF, items);
  }

  static Node control(const char* page, const char* name) { return UI_GetNode(UI_GetPageLayerByName(page), name); }
  static std::string text(const char* page, const char* name) { return Text(control(page, name)).getString(); }
  static bool touch(const Node& node, const char* name) { return zgame::Screen_Tap(UI_GetNode(node, name)); }
};
