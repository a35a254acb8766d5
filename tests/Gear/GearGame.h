#pragma once
#include "Enum/Cmd.h"
#include "Enum/Gear.h"
#include "Enum/Item.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Waiting.h"
#include "host/Clock.h"
#include "host/GearSystem.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/gear2.pb.h"
#include "protobuf/hero.pb.h"
#include "protobuf/rune4.pb.h"
#include "support/City.h"

// A city with a god of level 10, and functions that deliver gear and runes. `gearID` is a row of DataFileEquipment.
struct GearGame : City {
  GearGame() : City({{MainCity_Type_Temple, 12}, {MainCity_Type_Library, 21}}) {
    protocol::SyncGodInfo god;
    god.set_level(10);
    god.set_exp(30);
    deliver(SYNC_GOD_INFO, god);
  }

  static protocol::ProEquipment piece(int id, int gearID, int position = 0) {
    protocol::ProEquipment gear;
    gear.set_id(id);
    gear.set_equipid(gearID / 100);
    gear.set_quality(gearID % 100);
    gear.set_pos(position);
    gear.set_holenum(1);
    return gear;
  }
  static void buff(protocol::ProEquipment& gear, int id, int amount) {
    protocol::ProBuff& buff = *gear.add_buffs();
    buff.set_buffid(id);
    buff.set_buffnum(amount);
  }
  void have(const std::vector<protocol::ProEquipment>& gear, int cells = 8) {
    protocol::EquipmentList list;
    for (const protocol::ProEquipment& each : gear) *list.add_equiplist() = each;
    list.set_cellnum(cells);
    list.set_godhero(2);
    deliver(EQUIPMENT_LIST_NTF, list);
  }
  void change(int kind, const protocol::ProEquipment& gear) {
    protocol::EquipmentUpdate update;
    update.set_type(kind);
    *update.mutable_equip() = gear;
    deliver(EQUIPMENT_UPDATE_NTF, update);
  }
  static void bag(int item, int64_t count) { GetAccountData().UpdateProItemData(item, count); }

  // protoID: the piece that is upgraded. equipID: the new piece that is forged. With 0 for both the forge is idle.
  void forge(int protoID, int equipID) {
    protocol::ProEquipProg forge;
    if (protoID) forge.set_id(protoID);
    if (equipID) forge.set_equipid(equipID);
    if (protoID || equipID) {
      forge.set_progstart(zgame::ServerTime());
      forge.set_progend(zgame::ServerTime() + 60'000);
    }
    deliver(EQUIP_PROG_NTF, forge);
  }

  static protocol::RuneInfo rune(int uuid, int id, int hole = 0) {
    protocol::RuneInfo rune;
    rune.set_uuid(uuid);
    rune.set_id(id);
    rune.set_quality((id - 1) % 6 + 1);
    rune.set_pos(hole);
    return rune;
  }
  void runes(const std::vector<protocol::RuneInfo>& runes, int capacity = 8) {
    protocol::RuneList list;
    list.mutable_list()->Assign(runes.begin(), runes.end());
    list.set_cap(capacity);
    deliver(RUNE_LIST_NTF, list);
  }
  // Delivers the runes of a piece. Its page opens if the game has requested them.
  void tell(int protoID, const std::vector<protocol::RuneInfo>& runes, int holes = 1) {
    protocol::RuneInfoAck answer;
    answer.set_equipid(protoID);
    answer.set_holenum(holes);
    answer.mutable_runes()->Assign(runes.begin(), runes.end());
    deliver(RUNE_INFO_ACK, answer);
  }

  static std::string text(std::string_view page, zgame::Control control) {
    return UI_GetText(UI_GetPageLayerByName(page), control).getString();
  }
  static Node at(std::string_view page, zgame::Control control) { return UI_GetNode(UI_GetPageLayerByName(page), control); }
  // Taps a button of a dialog, which takes up to half a second to open.
  bool answer(std::string_view dialog, std::string_view button) {
    run(0.5);
    return tap(dialog, button);
  }
  bool ok() { return answer("UI/ui_messageBox", "Right"); }
};
