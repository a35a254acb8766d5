#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class BaseHero;
class SimpleSkill;
}  // namespace protocol

// Shows a hero in a cell of any page. Fills those of these controls that the cell has:
//   Icon      head in a frame of the hero's quality      Portrait   head without a frame
//   Card      background, tinted by quality              Strip      background of the name, tinted by quality
//   Name      with the level: "Hector +12"               Level      "+12"
//   Type      icon for the kind of troops                Lineup     badge for the kind of troops
//   God       visible for the hero who uses the gear     TrainRank  visible if the hero's level allows training
//   Awaken    visible for an awakened hero, with AwakenLevel in it
// The Awaken badge is visible for all awakened heroes, or only for those of the player who can awaken at the current senate
// level.
enum class AwakenBadge { ByQuality, IfCityAllows };
void UI_ShowHero(const Node& cell, const protocol::BaseHero& hero, AwakenBadge badge = AwakenBadge::IfCityAllows);

// Show single parts of a hero, for pages without such a cell.
void Hero_ShowName(const Node& name, const Node& strip, const protocol::BaseHero& hero);
void Hero_ShowAwaken(const Node& badge, const protocol::BaseHero& hero, AwakenBadge rule = AwakenBadge::IfCityAllows);
void Hero_ShowTrainRank(const Node& place, const protocol::BaseHero& hero, bool gray = false);

// Shows an army skill: Icon, SmallIcon, Name, and Frame and Strip tinted by the hero's quality. If the skill is locked, also
// shows Lock and, in OpenLevel, the required hero level. Returns false and changes nothing if the skill isn't in the table.
bool UI_ShowArmySkill(const Node& cell, const protocol::SimpleSkill& skill, int quality);
