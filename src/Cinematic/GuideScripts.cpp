/*
 * Stores a guide as unconfirmed before asking the server to save it, and holds the default page
 * for sending marches.
 */
#include "Cinematic/GuideScripts.h"

#include "Cinematic/Guide.h"
#include "Enum/Cinematic.h"
#include "Enum/Cmd.h"
#include "core/Packet.h"
#include "protobuf/account2.pb.h"

std::map<int, std::string> Cinematic_Alter_PageName_List = {{SEND_SOLDIER_PAGE, "UI/Soldier_SendNew"}};

void Cinematic_FinishGuide(int guideId) {
  Cinematic_Guide_SetUnFinishGuideID(guideId);
  protocol::PlayerGuide request;
  request.set_guideid(guideId);
  Packet_Full(SAVE_PLAYER_GUIDE_REQ, request);
}
