// Stands in for operations that others are writing right now; each gives way to the real one when it is there.
#include <string>

#include "UISystem/Icon.h"
#include "gamestate/ViewServer.h"
#include "host/Log.h"

#define LATER __attribute__((weak))

LATER void Util_SetIcon(const Node& target, const zgame::DataRow& item, int64_t, bool) {
  ImageView(target).loadTexture(item.GetChar("STR_PIC"));
}
LATER Node Util_SetIconInWidget(const Node& target, std::string_view picture, int, int64_t, bool, IconMarks) {
  ImageView(target).loadTexture(picture);
  return target;
}
LATER void Util_SetConstellationIcon(const Node&, const protocol::StarEquip&, Size, int64_t) {}
LATER void Call_SwitchServerByID(int server, int, int, int) { zgame::Note("Call_SwitchServerByID " + std::to_string(server)); }
