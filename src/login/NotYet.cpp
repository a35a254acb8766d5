// Stands in for operations that others are writing right now; each gives way to the real one when it is there.
#include <string>

#include "UISystem/Icon.h"
#include "UISystem/WorldMapJump.h"
#include "core/UserRecords.h"
#include "host/Log.h"
#include "host/calls.h"

#define LATER __attribute__((weak))

LATER void GameLogic_Network_Flow(int command, int) { GameCmdRecord_AddCmdCnt(command); }
LATER void CommUIFunc_JumpToWorldMap(int x, int y, int server) {
  zgame::Note("CommUIFunc_JumpToWorldMap " + std::to_string(x) + " " + std::to_string(y) + " " + std::to_string(server));
}
LATER void Util_SetIcon(const Node& target, const zgame::DataRow& item, int64_t, bool) {
  ImageView(target).loadTexture(item.GetChar("STR_PIC"));
}
LATER Node Util_SetIconInWidget(const Node& target, std::string_view picture, int, int64_t, bool, IconMarks) {
  ImageView(target).loadTexture(picture);
  return target;
}
LATER void Util_SetConstellationIcon(const Node&, const protocol::StarEquip&, Size, int64_t) {}
