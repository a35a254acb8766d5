/*
 * Fills a page's list with gear that can be forged, two items for each piece: a row with its data
 * and a block with its bonuses. ShowGearRows collects and colors the lines, asks the caller's
 * `rowOf` for both copies, fills them and appends them in that order. Apart from this, two caches
 * keep panels, one for rows and one for blocks grouped by number of lines. ShowGearRows doesn't
 * read them; a `rowOf` that reuses panels can get them through the Gear_ functions.
 */
#include "Gear/GearRows.h"

#include "Enum/DataFile.h"
#include "Gear/Forge.h"
#include "Gear/GearBuffs.h"
#include "Gear/GearForge.h"
#include "Gear/GearLooks.h"
#include "Gear/GodLevel.h"
#include "UISystem/Attention.h"
#include "UISystem/Icon.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "host/GearSystem.h"
#include "host/ListContents.h"

using zgame::DataRow;

namespace {
constexpr int kFewestLines = 2, kMostLines = 5;
constexpr Color kMuted{138, 118, 98};

struct State {
  std::vector<Layout> m_forgePanelCache;
  std::map<int, std::vector<Layout>> m_textPanelCache;  // by number of lines
} state;

// Another number than 2 to 5 is mapped to 2: 3 stays 3, while 0, 1 and 6 give 2. The same mapping
// picks the cache, so a block is stored and looked up under one key.
int BlockOf(int lines) { return lines >= kFewestLines && lines <= kMostLines ? lines : kFewestLines; }

std::vector<BuffLine> LinesOf(int gearID, const std::vector<int>& chosen) {
  std::vector<BuffLine> lines;
  const auto add = [&](BuffLine line, bool isChosen) {
    if (isChosen) line.nameColor = line.valueColor = kGood;
    lines.push_back(std::move(line));
  };
  for (const GearBuff& buff : GearForge_GetBuffs(gearID)) add(LineOf(buff), TableFind(chosen, buff.BuffID));
  const std::vector<int> allied = Gear_GetKVKBuffAndName(gearID).ids;
  // The last two digits of the gear ID serve as the level of the allied bonus: an ID ending in 03
  // gives 3. The line can stand for several bonus IDs, so one chosen ID among them is enough to
  // color it.
  if (const auto ally = AllyLineOf(gearID, gearID % 100))
    add(*ally, std::ranges::any_of(allied, [&](int id) { return TableFind(chosen, id); }));
  return lines;
}

// Shows how many of this piece the player has, or whether it can be forged.
void ShowOwned(const Node& row, int gearID, const Requirements& needs) {
  const int count = GetGearSystem().GetGearCount(gearID);
  const bool can = needs.met >= needs.all;
  const Text status = UI_GetText(row, "Status");
  // One piece or none is described in words, more by a number: 3 pieces hide Status and show
  // OwnCount. Both sides are set on each call, because the row may be a reused one.
  status.setVisible(count <= 1);
  status.setTextColor(count ? kMuted : can ? kGood : kBad);
  Say(row, "Status", count ? "LC_HERO_Hero_Information_1" : can ? "LC_COMMON_Can_be_forged" : "LC_COMMON_not_owned");
  Say(row, "OwnTitle", "LC_COMMON_Own1");
  Write(row, "OwnCount", std::to_string(count));
  for (const char* text : {"OwnTitle", "OwnCount"}) {
    Show(row, text, count > 1);
    UI_GetText(row, text).setTextColor(kMuted);
  }
}

void ShowRow(const Node& row, int gearID, const DataRow& gear) {
  Say(row, "Name", gear.GetChar("Desc"));
  UI_GetText(row, "Name").setTextColor(CommUIFunc_GetTextQualityColor(gear.GetInt("Quality")));
  Util_SetGearIcon(UI_GetNode(row, "Icon"), gear, true);
  UI_GetImageView(row, "Type").loadTexture(g_gearTypeInfo[gear.GetInt("Type")].icon);
  const int level = gear.GetInt("LevelLimit");
  Write(
      row, "Level",
      GetGameTextChar("LC_MAIL_Mail_stencil_pvp_2") + GetGameTextChar("LC_ALLIANCE_GuildRC_research_26") + LevelText(level));
  UI_GetText(row, "Level").setTextColor(level > GodLevel() ? kBad : kPlain);
  UI_BlinkMark(UI_GetNode(row, "InForge"), gearID == GearForge_GetCurrInForgeGearID());
  Say(row, "Forge", "LC_OTHER_Forging_Button");
  // The forge is asked again on touch, since its current piece may have changed after the row was
  // painted.
  OnTouch(row, "Forge", [=] { GearForge_OpenPage(gearID, gearID == GearForge_GetCurrInForgeGearID()); });

  const Requirements needs = GearForge_ProgressByGearID(gearID);
  // Uses as many pips as the row has. With 4 requirements and 2 met, Pip1 to Pip4 are visible and
  // the first two show Met; further pips are hidden.
  for (int i = 1; const Node pip = UI_Find(row, "Pip" + std::to_string(i)); ++i) {
    pip.setVisible(i <= needs.all);
    Show(pip, "Met", i <= needs.met);
  }
  ShowOwned(row, gearID, needs);
}

template <class List>
Layout CachedPanel(const List& panels, int index) {
  return index >= 1 && index <= static_cast<int>(panels.size()) ? panels[index - 1] : Layout();
}
void AddToCache(std::vector<Layout>& panels, const Layout& panel) {
  if (!panel) return;
  panel.retain();
  panels.push_back(panel);
}
}  // namespace

void ShowGearRows(const Page& page, const std::vector<int>& gearIDs, const std::vector<int>& chosenBuffs,
                  const RowOf& rowOf) {
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, gearIDs);
  list.removeAllItems();
  for (const int gearID : gearIDs) {
    const DataRow gear = GetGameData(DataFileEquipment, gearID);
    if (!gear || gear.GetInt("Not_forgable") == 1) continue;
    const std::vector<BuffLine> lines = LinesOf(gearID, chosenBuffs);
    const int count = BlockOf(static_cast<int>(lines.size()));
    const Layout row = rowOf(UI_GetNode(page, "Row"), 0);
    ShowRow(row, gearID, gear);
    const Node background = UI_GetNode(row, "Background");  // also covers the bonuses below the row
    // Starts from the original size, not the present one, so that a reused row doesn't grow with
    // each use. For 3 lines the background becomes 80 + 20 * 3 = 140 higher.
    background.setContentSize(background.GetOrigSize().width, background.GetOrigSize().height + 80 + 20 * count);
    list.pushBackCustomItem(row);

    const Layout block = rowOf(UI_GetNode(page, "Lines" + std::to_string(count)), count);
    for (int i = 1; i <= count; ++i) {
      const Node line = UI_GetNode(block, "Line" + std::to_string(i));
      // A piece with one bonus still gets the block for 2 lines, with Line2 hidden.
      line.setVisible(i <= static_cast<int>(lines.size()));
      if (line.isVisible()) ShowBuffLine(line, lines[i - 1]);
    }
    list.pushBackCustomItem(block);
  }
}

Layout Gear_GetCachedPanel(int index) { return CachedPanel(state.m_forgePanelCache, index); }
void Gear_AddPanelToCache(const Layout& panel) { AddToCache(state.m_forgePanelCache, panel); }
void Gear_PerClearForgePanel() { state.m_forgePanelCache.clear(); }
Layout Gear_GetCachedTextPanel(int index, int lines) { return CachedPanel(state.m_textPanelCache[BlockOf(lines)], index); }
void Gear_AddTextPanelToCache(const Layout& panel, int lines) { AddToCache(state.m_textPanelCache[BlockOf(lines)], panel); }
void Gear_PerClearTextPanel() { state.m_textPanelCache.clear(); }

MODULE(Features, GearRows) {
  state = {};
  Logout_OnCleanUp(LogoutPlace::Gear_ForgePanel, Gear_PerClearForgePanel);
  Logout_OnCleanUp(LogoutPlace::Gear_TextPanel, Gear_PerClearTextPanel);
}
