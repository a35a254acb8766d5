#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "UISystem/Widgets.h"

// Write who a player or an alliance is behind a prefix, such as "Player: ". Whom the client doesn't know yet is asked for:
// until the server has answered, the prefix stands alone. Relation colours tell own people from others.
void CommUIFunc_SetTextAllianceInfo(Text text, int allianceID, const std::string& prefix, bool relationColor = false);

struct PlayerWidgets {
  TextBMFont power;
  ImageView portrait;
  std::optional<Color> color;  // of the text, without a relation colour
};
void CommUIFunc_SetTextUserInfo(Text text, int64_t userID, const std::string& prefix, bool relationColor = false,
                                PlayerWidgets others = {});

void PlayerNames_FillWaiting();  // the server has answered
