#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"

// A player as others read of him: "#17(ABC)Kora". His server stands there when it isn't ours, in lists (with a blank after
// it, "#17 (ABC)Kora") always; menus put the blank after the alliance, "#17(ABC) Kora". A server of 0 is not told. The name
// may also be that of the alliance itself.
enum class NameIn { Text, List, Menu };
std::string FullName(std::string_view name, std::string_view abbr, int server = 0, NameIn place = NameIn::Text);

// Write who a player or an alliance is behind a prefix, such as "Player: ". Whom the client doesn't know yet is asked for:
// until the server has answered, the prefix stands alone. Relation colours tell own people from others.
void CommUIFunc_SetTextAllianceInfo(Text text, int allianceID, const std::string& prefix, bool relationColor = false);

struct PlayerWidgets {
  TextBMFont power{};
  ImageView portrait{};
  std::optional<Color> color{};  // of the text, without a relation colour
};
void CommUIFunc_SetTextUserInfo(Text text, int64_t userID, const std::string& prefix, bool relationColor = false,
                                PlayerWidgets others = {});

void CommUIFunc_ShowPortrait(const ImageView& picture, int64_t userID);  // as soon as the player is known
Color RelationColor(int64_t userID, bool isAlly);                        // of a name: the player's own, his ally's, others'

void PlayerNames_FillWaiting();  // the server has answered
