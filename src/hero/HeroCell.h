#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class BaseHero;
class SimpleSkill;
}  // namespace protocol

// A hero in a cell of any page: fills those of these controls that the cell has.
//   Icon      his head in the frame of his quality       Portrait   the same without a frame
//   Card      its background, tinted by quality          Strip      behind his name, tinted too
//   Name      with his level: "Hector +12"               Level      "+12"
//   Type      his troop kind                             Lineup     its badge
//   God       shown on the god hero                      TrainRank  shown from the level on that trains
//   Awaken    shown on an awakened hero, with AwakenLevel in it
// Some pages ask whether the city lets heroes awaken at all before they show it.
enum class AwakenBadge { ByQuality, IfCityAllows };
void UI_ShowHero(const Node& cell, const protocol::BaseHero& hero, AwakenBadge badge = AwakenBadge::IfCityAllows);

// The two for pages that have them apart.
void Hero_ShowName(const Node& name, const Node& strip, const protocol::BaseHero& hero);
void Hero_ShowAwaken(const Node& badge, const protocol::BaseHero& hero, AwakenBadge rule = AwakenBadge::IfCityAllows);
void Hero_ShowTrainRank(const Node& place, const protocol::BaseHero& hero, bool gray = false);

// An army skill: Frame and Strip tinted by the hero's quality, Icon, SmallIcon, Name; for one that isn't open yet Lock,
// and in OpenLevel the level that opens it. False, and nothing drawn, for a skill that this version doesn't know.
bool UI_ShowArmySkill(const Node& cell, const protocol::SimpleSkill& skill, int quality);
