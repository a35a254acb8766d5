/*
 * Takes the server's answers about the player's guides and lets the waiting guide continue.
 * Progress is stored twice, in the host's account data and through the AccountData functions, and
 * both must stay in step. Waiting events are finished last, so a guide that continues finds the
 * new data in place.
 */
#include "Cinematic/Guide.h"
#include "Cinematic/Trailer.h"
#include "Enum/Cmd.h"
#include "Enum/Guide.h"
#include "core/AccountData.h"
#include "core/Analytics.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "protobuf/account2.pb.h"

void CommMsg_OnSaveGuideAck(const protocol::PlayerGuide& saved) {
  Cinematic_Guide_Confirm(saved.guideid());
  GetAccountData().FinishGuide(saved.guideid());
  AccountData_FinishGuide(saved.guideid());
  // Guide 12 is reported as "newbieSLG_12" while the trailer is in use, otherwise as "newbie12".
  Util_MissionOnCompleted((Trailer_IsInUse() ? "newbieSLG_" : "newbie") + std::to_string(saved.guideid()));
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_GuideUpdateSucc);
}

void CommMsg_OnReloginPLayerGuideAck(const protocol::PlayerGuideAck& guides) {
  GetAccountData().SetGuideFlag(guides.playerguide());
  AccountData_SetGuideFlag({guides.guidelist().begin(), guides.guidelist().end()});
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_GuideUpdateSucc);
}

// Handles the position of the monster that the server has created for a guide. Both coordinates are 0 if there is none.
void CommMsg_OnGuideRebelAck(const protocol::TilePos& monster) {
  // Both coordinates must be 0 or less, so a monster at (0, 5) still counts. Without a monster,
  // the map's focus becomes (-1, -1), while the guide function below receives the original
  // coordinates.
  const bool none = monster.xpos() <= 0 && monster.ypos() <= 0;
  GetGameLogicManager().SetEnterWildMapFocusTilePos(none ? -1 : monster.xpos(), none ? -1 : monster.ypos());
  Guide_SpecialProcessFunc_SetGuideMonsterPos(monster.xpos(), monster.ypos());
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_GuideMonsterCreateSucc);
}

void CommMsg_OnPLAYER_GUIDE_SERVER_NOTICE(const protocol::SingleInt32& guide) {
  Gamelogic_UpdateAndRunServerTriggerGuide(guide.id());
}

MODULE(Messages, CommMsg_Guides) {
  HANDLE(SAVE_PLAYER_GUIDE_ACK, CommMsg_OnSaveGuideAck);
  HANDLE(PLAYER_GUIDE_ACK, CommMsg_OnReloginPLayerGuideAck);
  HANDLE(REQUEST_ONE_REBEL_POS_ACK, CommMsg_OnGuideRebelAck);
  HANDLE(PLAYER_GUIDE_SERVER_NOTICE, CommMsg_OnPLAYER_GUIDE_SERVER_NOTICE);
}
