/*
 * Fills the controls of a cell from a hero's record and its table row, so that pages with
 * different layouts show heroes and army skills alike. UI_ShowHero looks up controls by name and
 * passes name, training rank and awakening to the smaller functions, which pages can also call
 * directly. Cells may be filled repeatedly, so visibility, color and gray state are set for both
 * outcomes and not just switched on.
 */
#include "hero/HeroCell.h"

#include "Enum/DataFile.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "hero/Growth.h"
#include "hero/HeroCard.h"
#include "hero/HeroLooks.h"
#include "hero/Skills.h"
#include "host/GearSystem.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;
using zgame::DataRow;

namespace {
void Tint(ImageView picture, std::string_view texture, Color color) {
  picture.loadTexture(texture);
  picture.setColor(color);
}
// An awakened hero gets a strip with its own colors, and white as tint leaves them unchanged. The
// other strip is one shared picture that takes the color of the quality.
void TintStrip(const Node& strip, int quality) {
  const bool awakened = quality > kHighestQuality;
  Tint(ImageView(strip), awakened ? "ui_bg_Awaken.png" : "ui_bg_task2.png",
       awakened ? Color{255, 255, 255} : g_Hero_Hall_tableNameColor.OrFirst(quality));
}

// Level 0 gives an empty text instead of "+0".
std::string Level(const BaseHero& hero) { return hero.level() > 0 ? "+" + std::to_string(hero.level()) : ""; }

}  // namespace

void Hero_ShowName(const Node& name, const Node& strip, const BaseHero& hero) {
  // The level is wrapped in markup for UI_ShowRichText: level 12 adds "//4 +12/" to the name. At
  // level 0 the markup is left out as well.
  const std::string level = hero.level() > 0 ? "//4 " + Level(hero) + "/" : "";
  UI_ShowRichText(name, GetGameTextChar(GetGameData(DataFileHeroBase, hero.id()).GetChar("Name")) + level,
                  {{255, 255, 255}});
  TintStrip(strip, hero.quality());
}

void Hero_ShowAwaken(const Node& badge, const BaseHero& hero, AwakenBadge rule) {
  // Awakening levels follow the highest quality, so the difference is 0 or negative for a hero who
  // isn't awakened, and the badge stays hidden.
  const int level = hero.quality() - Hero_Hall_GetMaxHeroQuality();
  // ByQuality skips the check of ownership and senate level, which suits heroes that may belong to
  // other players.
  badge.setVisible(level > 0 && (rule == AwakenBadge::ByQuality || Hero_Hall_CheckHeroAwakenMeet(hero.id())));
  Text(badge.find("AwakenLevel")).setString(std::to_string(level));
}

void Hero_ShowTrainRank(const Node& place, const BaseHero& hero, bool gray) {
  constexpr int kMarks = 194251;  // the tag of the rank marks; `place` can also contain an effect
  // Removed before the new marks are requested, so a hero without marks doesn't keep those of the
  // hero shown before.
  place.removeChildByTag(kMarks);
  const Layout marks = CommUIFunc_GetHeroTrainRankIconNode(hero.id(), gray);
  if (!marks) return;
  // The anchor in the middle of the row, placed at the middle of `place`, centers the marks
  // whatever their size.
  marks.setAnchorPoint(0.5, 0.5);
  marks.setPosition(place.getContentSize().width / 2, place.getContentSize().height / 2);
  place.addChild(marks, 0, kMarks);
}

void UI_ShowHero(const Node& cell, const BaseHero& hero, AwakenBadge badge) {
  const DataRow row = GetGameData(DataFileHeroBase, hero.id());
  if (const Node icon = cell.find("Icon")) Util_SetIconInWidget(icon, row.GetChar("Head_Icon"), hero.quality());
  UI_Find<ImageView>(cell, "Portrait").loadTexture(row.GetChar("Head_Icon"));
  UI_Find<ImageView>(cell, "Lineup").loadTexture(row.GetChar("Hero_lineup"));
  UI_Find<ImageView>(cell, "Type").loadTexture(Hero_Hall_GetHeroTypeIcon(row.GetInt("Type")));
  cell.find("Card").setColor(g_Hero_Hall_tableBGColor.OrFirst(hero.quality()));
  if (const Node name = cell.find("Name")) Hero_ShowName(name, cell.find("Strip"), hero);
  UI_Find<Text>(cell, "Level").setString(Level(hero));
  cell.find("God").setVisible(hero.id() == GetGearSystem().GetProperty().GetInt("GodHero"));
  if (const Node place = cell.find("TrainRank")) {
    // The marks are created even below the training level, but stay hidden with their place.
    place.setVisible(hero.level() >= Hero_Detail_GetTrainOpenLv());
    Hero_ShowTrainRank(place, hero);
  }
  if (const Node awaken = cell.find("Awaken")) Hero_ShowAwaken(awaken, hero, badge);
}

bool UI_ShowArmySkill(const Node& cell, const protocol::SimpleSkill& skill, int quality) {
  const DataRow row = GetGameData(DataFileSkill, skill.skillid());
  // Returns before the first change, so the caller can still hide or reuse the cell.
  if (!row) return false;
  // Awakened heroes have a quality above kHighestQuality and use the color of the highest one.
  const Color color = Hero_Detail_GetSkillQuality(std::min(quality, kHighestQuality));
  const bool closed = skill.openflag() <= 0;
  const std::string& small = row.GetChar("Skill_Icon_Small");
  const ImageView frame = UI_Find<ImageView>(cell, "Frame"), icon = UI_Find<ImageView>(cell, "Icon"),
                  corner = UI_Find<ImageView>(cell, "SmallIcon");
  // The frame is converted to Node so that the list has a single element type.
  for (const Node& tinted : {Node(frame), cell.find("Strip")}) tinted.setColor(color);
  icon.loadTexture(row.GetChar("Skill_Icon"));
  corner.loadTexture(small);
  // The table may hold "0" instead of an empty text for a skill without a small icon.
  corner.setVisible(!small.empty() && small != "0");
  // Called for open skills too, with false, because a reused cell may still be gray from a locked
  // one.
  for (const Node& grayed : {Node(frame), Node(icon), Node(corner)}) UI_SetGray(grayed, closed);
  UI_Find<Text>(cell, "Name").setString(GetGameTextChar(row.GetChar("Skill_Name")));
  cell.find("Lock").setVisible(closed);
  const Text opens = UI_Find<Text>(cell, "OpenLevel");
  opens.setVisible(closed);
  opens.setString(Skill_OpensAt(skill));
  return true;
}
