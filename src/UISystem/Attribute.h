#pragma once
#include <google/protobuf/repeated_field.h>

#include <string>

#include "UISystem/Widgets.h"
#include "host/DataManager.h"

namespace protocol {
class LevelBuff;
}

// The name and value of a bonus, such as {"Attack", "+2.5%"}. `shown` is the number to display: tables store it in different
// units, so the caller converts it. Both texts are empty for an unknown attribute.
struct AttributeText {
  std::string name, value;
};
AttributeText AttributeOf(int id, double shown);

// Fills the list "Levels" of the page with the levels of a bond, lowest first. The row template "Level" has the texts Title
// and Bonuses, and the mark "Reached" for the level `reached`. The titles are in the columns "Desc1", "Desc2"... of
// `titles`.
void UI_ShowBondLevels(const Node& page, const google::protobuf::RepeatedPtrField<protocol::LevelBuff>& levels, int reached,
                       const zgame::DataRow& titles);
