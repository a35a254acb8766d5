/*
 * Fills the panel that describes one rune and carries out its dissolving. ShowRunePanel paints the
 * panel and connects its two buttons. Touching Dissolve puts the rune on a shared list and opens a
 * dialog; on confirmation SendDissolve checks the listed runes again and sends one request for
 * those that remain. The other button opens the page for composing with the type and quality of
 * this rune as its filter.
 */
#include "Gear/RunePanel.h"

#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Gear/GearLooks.h"
#include "Gear/RuneComplex.h"
#include "Gear/Runes.h"
#include "UISystem/Attribute.h"
#include "UISystem/Dissolve.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/ItemList.h"
#include "core/Module.h"

using protocol::RuneInfo;

namespace {
struct State {
  std::vector<int64_t> m_DissolveRuneList;
} state;

// Returns the icons of the gear that can hold runes of a type.
std::vector<std::string_view> PlacesOf(int type) {
  // These types must agree with Rune_TypeForGear: 1 for weapons, 2 for armor and the rest for
  // jewelry.
  switch (type) {
    case 1: return {"Icon_Oracle_Sub_Weapon.png", "Icon_Oracle_Weapon.png"};
    case 2: return {"Icon_Oracle_Body_Armor.png", "Icon_Oracle_Head_Armor.png", "Icon_Oracle_Pants_Armor.png"};
    default: return {"Icon_Oracle_Jewelry.png"};
  }
}

void Dissolve(int64_t uuid) {
  // A rune of quality 1 can't be dissolved, so the player gets a tip and no dialog.
  if (Rune_GetRuneByProtoID(uuid).quality() <= 1) return Tip("LC_EQUIP_Rune_text_10");
  Rune_ClearRuneDissolveList();
  Rune_AddRuneDissolveList(uuid);
  Rune_OpenDissolvePage();
}

void SendDissolve(const std::vector<int64_t>& uuids) {
  protocol::RuneOpReq request;
  request.set_optype(STAR_EQUIP_OPTYPE_DISTORY_STAR);
  for (const int64_t uuid : uuids) {
    const RuneInfo& rune = Rune_GetRuneByProtoID(uuid);
    if (rune.uuid() && rune.pos() == 0) request.add_uuids(uuid);  // the player may have set the rune into gear since then
  }
  Rune_ClearRuneDissolveList();
  // Nothing is sent if each listed rune is gone or in gear by now.
  if (request.uuids().empty()) return;
  Rune_Ask(request);
}
}  // namespace

void ShowRuneBuffs(const Node& panel, std::string_view listName, const std::vector<RuneBuff>& buffs) {
  const ListView list = UI_GetListView(panel, listName);
  list.removeAllItems();
  for (const RuneBuff& buff : buffs) {
    const AttributeText text = AttributeOf(buff.buffID, buff.buffVal);
    // An attribute without a name is unknown, and its bonus gets no row.
    if (text.name.empty()) continue;
    const Layout line = UI_AddRow(list, UI_GetNode(panel, "Buff"));
    Write(line, "Name", text.name);
    Write(line, "Value", text.value);
  }
}

bool ShowRunePanel(const Node& panel, const RuneInfo& rune) {
  const zgame::DataRow row = Rune_GetRuneData(rune.id());
  panel.setVisible(bool(row));
  if (!row) return false;
  ShowRune(UI_GetNode(panel, "Icon"), rune.id(), rune.quality());
  Say(panel, "Name", row.GetChar("Desc"));
  UI_GetText(panel, "Name").setTextColor(CommUIFunc_GetTextQualityColor(row.GetInt("Quality")));
  const int type = row.GetInt("Type");
  const std::vector<std::string_view> places = PlacesOf(type);
  // The panel has three places for icons and hides those it doesn't need: type 1 fills two and
  // hides Place3.
  for (size_t i = 0; i < 3; ++i) {
    const ImageView place = UI_GetImageView(panel, "Place" + std::to_string(i + 1));
    place.setVisible(i < places.size());
    if (i < places.size()) place.loadTexture(places[i]);
  }
  std::vector<RuneBuff> buffs;
  for (const auto& [id, value] : Rune_GetCurrRuneBuffMap(rune)) buffs.push_back({id, value});
  ShowRuneBuffs(panel, "Buffs", buffs);
  Say(panel, "Dissolve", "LC_OTHER_Decompose_Button");
  Show(panel, "Dissolve", rune.pos() == 0);
  // The listeners copy the uuid, type and quality, because the rune behind the reference may be
  // gone when the button is touched.
  OnTouch(panel, "Dissolve", [uuid = rune.uuid()] { Dissolve(uuid); });
  Say(panel, "Compose", "LC_HERO_Evolution_button1");
  OnTouch(panel, "Compose", [type, quality = rune.quality()] { Rune_OpenRuneRuneComplex(type, quality); });
  return true;
}

void Rune_ClearRuneDissolveList() { state.m_DissolveRuneList.clear(); }
void Rune_AddRuneDissolveList(int64_t uuid) { state.m_DissolveRuneList.push_back(uuid); }

void Rune_OpenDissolvePage(bool) {
  const std::vector<int64_t>& uuids = state.m_DissolveRuneList;
  const RuneInfo& first = Rune_GetRuneByProtoID(uuids.empty() ? 0 : uuids.front());
  // The dialog shows what the first listed rune yields. The callback holds its own copy of the
  // list, so clearing the shared list doesn't change what is dissolved.
  AskDissolve(GetGameTextChar("LC_EQUIP_Rune_break"),
              GetItemList(Rune_GetRuneData(first.id()).GetChar("Equipment_Decomposition")),
              [uuids] { SendDissolve(uuids); });
}

MODULE(Features, RunePanel) { state = {}; }
