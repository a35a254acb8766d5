#pragma once
#include <google/protobuf/repeated_field.h>

#include <string>

#include "UISystem/Widgets.h"
#include "host/DataManager.h"

namespace protocol {
class LevelBuff;
}

// What a bonus is called and how it is written: {"Attack", "+2.5%"}. Tables store their amounts in several ways: the caller
// says what is shown. An attribute that doesn't exist has no name.
struct AttributeText {
  std::string name, value;
};
AttributeText AttributeOf(int id, double shown);

// The levels of a bond, lowest first, as rows of the page's list "Levels": its row "Level" has the Title, the Bonuses and the
// mark "Reached". Their titles are the texts "Desc1", "Desc2"... of the bond's table row.
void UI_ShowBondLevels(const Node& page, const google::protobuf::RepeatedPtrField<protocol::LevelBuff>& levels, int reached,
                       const zgame::DataRow& titles);
