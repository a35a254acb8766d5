#include "Titan/MainPage.h"

#include "Enum/Cmd.h"
#include "UISystem/Tips.h"
#include "core/Packet.h"

void Titan_OpenTianMainPage() {
  Tip("LC_COMMON_Titan_Entry_Tips");
  Packet_Cmd(TITAN_LIST_REQ);
}
