#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"

// Returns a name with the home kingdom and the alliance. Texts and menus show the kingdom only if it isn't the player's own,
// lists always. The format is "#17(ABC)Kora" in texts, "#17 (ABC)Kora" in lists and "#17(ABC) Kora" in menus. The server ID
// 0 is left out. `name` can also be the name of the alliance.
enum class NameIn { Text, List, Menu };
std::string FullName(std::string_view name, std::string_view abbr, int server = 0, NameIn place = NameIn::Text);

// Write the name of an alliance or player after a prefix, such as "Player: ". Until the server has sent the name, the text
// is only the prefix. The ID 0 shows "None". With relationColor, the color shows the relation to the player.
void CommUIFunc_SetTextAllianceInfo(Text text, int allianceID, const std::string& prefix, bool relationColor = false);

struct PlayerWidgets {
  TextBMFont power{};
  ImageView portrait{};
  std::optional<Color> color{};  // of the text, unless relationColor is set
};
void CommUIFunc_SetTextUserInfo(Text text, int64_t userID, const std::string& prefix, bool relationColor = false,
                                PlayerWidgets others = {});

void CommUIFunc_ShowPortrait(const ImageView& picture, int64_t userID);  // requests the player's data first if necessary
Color RelationColor(int64_t userID, bool isAlly);  // for the player's own name, an ally's or another one

void PlayerNames_FillWaiting();  // fills in the names and portraits that have arrived
