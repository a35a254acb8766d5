#include "Gear/GearForge.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Gear.h"
#include "Gear/Forge.h"
#include "Gear/GearBuffs.h"
#include "Gear/GearLooks.h"
#include "Gear/ItemForge.h"
#include "Gear/QualityBar.h"
#include "UISystem/Attention.h"
#include "UISystem/Icon.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/Materials.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/TaskJump.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/GearSystem.h"
#include "outside/Material.h"
#include "protobuf/gear2.pb.h"
#include "store/DiamondShop.h"

using zgame::CGear;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Gear_Forge";
constexpr int kMaterials = 4, kBuffs = 5;

struct State {
  int m_gearID = 0;             // the gear on the page
  int64_t m_preferredGear = 0;  // the piece for which the page was opened; 0 for any
  bool m_isAnimating = false;
} state;

DataRow RowOf(int gearID) { return GetGameData(DataFileEquipment, gearID); }

void Choose(int gearID) {
  state.m_gearID = gearID;
  GearForge_Refresh();
  GearForge_RefreshFilterPanel();
}

// Returns the piece to upgrade: the one for which the page was opened if it has the quality below. Otherwise any piece that
// has it, an equipped one first.
CGear GearToUpgrade() {
  const CGear chosen = GetGearSystem().GetGearByProtoID(state.m_preferredGear);
  return chosen.GetGearID() == state.m_gearID - 1 ? chosen : GetGearSystem().GetGearByGearID(state.m_gearID - 1);
}

void Forge(bool instant) {
  protocol::EquipUpgrade request;
  const DataRow row = RowOf(state.m_gearID);
  // Quality 1 is made anew and named by its EquipID. A higher quality raises an owned piece, named
  // by its proto ID; if there is no such piece, nothing is sent.
  const bool isNew = row.GetInt("Quality") == 1;
  const CGear raised = isNew ? CGear() : GearToUpgrade();
  if (!isNew && !raised) return;
  request.set_type(isNew ? EQUIP_COMPOSE : EQUIP_UPGRADE);
  if (isNew) request.set_equipid(row.GetInt("EquipID"));
  if (raised) request.set_id(raised.GetProtoID());
  if (instant) request.set_instant(true);
  GearForge_Ask(request);
}

void OpenSource() {
  constexpr int kMaterialSubType = 802;
  const int pack = RowOf(state.m_gearID).GetInt("Material_source");
  if (!pack) return Material_SingleMain_NormalItem(kMaterialSubType);
  DiamondShop_GoTo(pack, "LC_OTHER_Equipment_IAP_NOT_TODAY");
}

// Shows the needed materials and the needed piece of the quality below.
void ShowNeeds(const Page& page, const DataRow& row) {
  ItemList items = GearForge_GetItems(state.m_gearID);
  // The page has four slots for materials, so further items are left out.
  if (items.size() > kMaterials) items.resize(kMaterials);
  std::vector<Material> materials;
  for (const ItemCount& item : items) {
    materials.push_back({.price = item,
                         .source = [id = item.id] { GearItemForge_Open(id, id % 100 > 1); },
                         .marked = GearForge_IsEnoughItem(item.id, item.count)});
  }
  UI_ShowMaterials(UI_GetNode(page, "Materials"), materials);

  const int below = GearForge_GetLowGearID(state.m_gearID), held = GetGearSystem().GetGearCount(below);
  const Node slot = UI_GetNode(page, "Below");
  slot.setVisible(bool(RowOf(below)));
  Util_SetGearIcon(UI_GetNode(slot, "Icon"), RowOf(below), true);
  Write(slot, "Count", std::to_string(held) + "/1");
  UI_GetText(slot, "Count").setTextColor(held > 0 ? kPlain : kBad);
  // Blinks if the piece below is missing and can itself be forged. Source moves this page to that
  // piece.
  UI_BlinkMark(UI_GetNode(slot, "Short"), held == 0 && GearForge_CanCompose(below));
  OnTouch(slot, "Source", [=] { Choose(below); });
  Util_SetGearIcon(UI_GetNode(page, "Result"), row);
}

// Shows the bonuses next to those of the quality below.
void ShowBuffs(const Page& page) {
  const int below = GearForge_GetLowGearID(state.m_gearID);
  const std::vector<GearBuff> buffs = GearForge_GetBuffs(state.m_gearID), before = GearForge_GetBuffs(below);
  std::vector<std::pair<BuffLine, std::string>> lines;  // the second value is the bonus of the quality below
  // Bonuses are paired by place, not by ID, so both qualities must list them in the same order. A
  // bonus past the end of the lower list gets no earlier value.
  for (size_t i = 0; i < buffs.size(); ++i)
    lines.emplace_back(LineOf(buffs[i]), i < before.size() ? Gear_GetBuffNumber(before[i].BuffID, before[i].BuffNum) : "");
  const int quality = state.m_gearID % 100;
  // The quality serves as the level of the ally bonus. At quality 3, the earlier value is level 2,
  // but only if the piece below has such a bonus.
  if (const auto ally = AllyLineOf(state.m_gearID, quality, quality > 1))
    lines.emplace_back(*ally, AllyLineOf(below, quality - 1) ? LevelText(quality - 1) : "");
  // At counts from 1 here, like the controls Buff1 to Buff5. Unused controls are hidden, and a
  // sixth line would not be shown.
  for (int i = 1; i <= kBuffs; ++i) {
    const Node line = UI_GetNode(page, "Buff" + std::to_string(i));
    const auto& [buff, earlier] = At(lines, i);
    line.setVisible(i <= static_cast<int>(lines.size()));
    ShowBuffLine(line, buff);
    Write(line, "Before", earlier);
    for (const char* part : {"Before", "Arrow"}) Show(line, part, !earlier.empty());
  }
}

// Shows the price in a resource. While the forge is free, also shows the duration and the price of instant forging.
void ShowPrice(const Page& page, const DataRow& row) {
  // The cost is a resource type and an amount: "2#5000" is 5000 of resource 2. Text without
  // exactly two parts counts as 1 of resource 1.
  const auto cost = Split(row.GetChar("Coin_Cost"), '#');
  const int resource = cost.size() == 2 ? ToInt(cost[0]) : 1;
  const int64_t amount = cost.size() == 2 ? ToInteger(cost[1]) : 1;
  const int64_t held = CommUIFunc_GetResNumByResType(resource);
  UI_GetImageView(page, "CostIcon").loadTexture(CommUIFunc_GetSmallIconByResType(resource));
  Write(page, "Cost", Short(held) + "/" + Short(amount));
  UI_GetText(page, "Cost").setTextColor(held >= amount ? kPlain : kBad);
  OnTouch(page, "CostBox", [=] { Material_List_OpenPage(resource, amount); });

  const Node box = UI_GetNode(page, "TimeBox");
  const int seconds = row.GetInt("Forging_Time");
  // The parameter is a factor, and the result is rounded down to whole seconds: 1000 seconds at
  // 0.75 take 750.
  const double real = std::floor(seconds * GetAccountData().GetFloatParam(Account::EquipBonus));
  const int64_t missing = std::max<int64_t>(amount - held, 0);
  // Instant forging pays for the real time and for the part of the resource that is short: with
  // 800 held of 1000, the missing 200 are converted too. So Instant doesn't need enough of the
  // resource, while Forge does.
  const int64_t price =
      int64_t{TimeConvertToDiamond(real)} + (missing ? ResConvertToDiamond(g_resCostNameTable[resource], missing) : 0);
  const bool can = GearForge_CanCompose(state.m_gearID);
  box.setVisible(!GearForge_IsRunning());
  Write(box, "BaseTime", GetFormatTimeString(seconds));
  Write(box, "RealTime", GetFormatTimeString(real));
  Write(box, "Price", Whole(price));
  UI_GetNode(box, "Forge").setEnabled(can && missing == 0);
  UI_GetNode(box, "Instant").setEnabled(can);
}

void ShowRunning(const Page& page, bool focus) {
  const Node box = UI_GetNode(page, "Running");
  const DataRow forged = GearForge_GetGearData();
  if (ShowForge(box)) {
    Write(box, "Name", forged ? GetGameTextChar(forged.GetChar("Desc")) + " " + LevelText(forged.GetInt("LevelLimit")) : "");
    UI_GetText(box, "Name").setTextColor(CommUIFunc_GetTextQualityColor(forged.GetInt("Quality")));
    if (focus) CommUIFunc_QuickFocusClickCtrl(UI_GetNode(box, "SpeedUp"));
  }
  // The effect belongs to the piece on the page, while the box above shows whatever piece is in
  // the forge.
  ShowEffect(UI_GetNode(page, "ForgeEffect"), "UI_forging.bin", GearForge_GetCurrInForgeGearID() == state.m_gearID);
}

// Serves as the callback of the listeners, which pass no argument, so a later repaint doesn't
// focus SpeedUp again.
void Paint() {
  GearForge_Refresh();
  GearForge_RefreshFilterPanel();
}
}  // namespace

void GearForge_Refresh(bool focus) {
  const Page page = UI_GetPageLayerByName(kPage);
  const DataRow row = RowOf(state.m_gearID);
  // A repaint during the animation would change icons that are still moving. GearForge_StartAnim
  // paints at the end instead.
  if (!page || !row || state.m_isAnimating) return;
  Say(page, "Name", row.GetChar("Desc"));
  UI_GetText(page, "Name").setTextColor(CommUIFunc_GetTextQualityColor(row.GetInt("Quality")));
  ShowNeeds(page, row);
  ShowBuffs(page);
  ShowPrice(page, row);
  ShowRunning(page, focus);
}

void GearForge_RefreshFilterPanel() {
  // With 1203 on the page, 1205 in the forge marks quality 5, while 1305 belongs to another line
  // and gives 0.
  const int line = state.m_gearID / 100, forged = GearForge_GetCurrInForgeGearID();
  if (const Page page = UI_GetPageLayerByName(kPage))
    ShowQualities(page, state.m_gearID % 100, forged / 100 == line ? forged % 100 : 0,
                  [=](int quality) { Choose(line * 100 + quality); });
}

void GearForge_OpenPage(int gearID, bool focus) {
  if (!RowOf(gearID)) return;
  // This also drops the preferred piece, so GearForge_OpenPageByProtoID must set m_preferredGear
  // after this function. The first paint doesn't need it; Forge reads it later.
  state = {.m_gearID = gearID};
  const Page page = OpenGearPage(kPage);
  // The flag is otherwise reset by an action that runs on the page, so closing the page must reset
  // it too.
  UI_SetCloseListener(page, [] { state.m_isAnimating = false; });
  Say(page, "Title", "LC_OTHER_Forging_Title");
  Say(page, "BuffTitle", "LC_OTHER_Equipment_Addition_Title");
  Say(page, "BaseTitle", "LC_BUILD_Main_originaltime");
  Say(page, "RealTitle", "LC_BUILD_Main_realtime");
  UI_SetButton(page, "Instant", "InstantText", "LC_OTHER_Immediate _Forging_Button", [] { Forge(true); });
  UI_SetButton(page, "Forge", "ForgeText", "LC_OTHER_Forging_Button", [] { Forge(false); });
  UI_SetButton(page, "MaterialSource", "MaterialSourceText", "LC_OTHER_Source_Acquisition_Tips", OpenSource);
  UI_SetOnTopListener(page, Paint);
  for (Changed* change : {&Gear_Changed, &Items_Changed, &Resources_Changed, &Bonuses_Changed}) change->on(page, Paint);
  GearForge_RefreshFilterPanel();
  GearForge_Refresh(focus);
}

void GearForge_OpenPageByProtoID(int64_t protoID) {
  const CGear gear = GetGearSystem().GetGearByProtoID(protoID);
  // A piece of the highest quality has no row after it, so no page opens.
  if (!gear || !RowOf(gear.GetGearID() + 1)) return;
  GearForge_OpenPage(gear.GetGearID() + 1);
  state.m_preferredGear = protoID;
}

void GearForge_GoOnFrom(int gearID) {
  // 1203 moves on to 1204. Without a row for 1204, the selection stays.
  if (state.m_gearID == gearID && RowOf(gearID + 1)) state.m_gearID = gearID + 1;
}

void GearForge_StartAnim() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page || state.m_isAnimating) return;
  const Node result = UI_GetNode(page, "Result");
  std::vector<Node> icons;
  for (int i = 1; i <= kMaterials; ++i)
    icons.push_back(UI_GetNode(UI_GetNode(page, "Material" + std::to_string(i)), "Icon"));
  icons.push_back(UI_GetNode(UI_GetNode(page, "Below"), "Icon"));
  state.m_isAnimating = true;
  for (const Node& icon : icons) {
    // MoveTo works in the space of the icon's parent, so the position of the result is converted
    // for each icon. Icons that aren't shown don't move.
    if (icon.isShown()) icon.runAction(zgame::MoveTo(0.5, icon.getParent().convertToNodeSpace(result.getWorldPosition())));
  }
  // The delay matches the duration of the moves. The flag must be cleared before Paint, or
  // GearForge_Refresh would return at once. The icons go back to their layout positions, ready for
  // the next run.
  page.runAction(zgame::Sequence({zgame::DelayTime(0.5), zgame::CallFunc([icons] {
                                    state.m_isAnimating = false;
                                    for (const Node& icon : icons) icon.setPosition(icon.getLayoutPosition());
                                    Paint();
                                  })}));
}

void GearEvent_OpenForge(const zgame::Node& touched) { GearForge_OpenPage(touched.getIntUserData()); }
void GearEvent_OpenItemForge(const zgame::Node& touched) {
  const int item = touched.getIntUserData();
  GearItemForge_Open(item, item % 100 > 1);
}

MODULE(Features, GearForgePage) {
  state = {};
  // The goal holds the line and the quality apart: 12 and 3 open gear 1203.
  Task_On(TaskBy::TitanType, 7, [](const TaskGoal& goal) { GearForge_OpenPage(goal.param1 * 100 + goal.param2); });
}
