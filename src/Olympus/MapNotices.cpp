#include "Enum/Cmd.h"
#include "Enum/Royal.h"
#include "Olympus/Government.h"
#include "Olympus/Titles.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/monument2.pb.h"

// What the server tells everybody of its map. Only changes of titles are taken yet: whoever makes one waits for them.
void Olympus_Msg_OnMAP_NOTICE(const protocol::CommonNoticeInfo& notice) {
  if (notice.type() != MONUMENT_NOTICE_TITLE_CHANGE) return;
  WaitingConnnect_End();
  Olympus_Job_UpdateJobInfo(notice.title());
  Olympus_Job_RefreshJobPage();
}

MODULE(Features, MapNotices) { HANDLE(MAP_NOTICE, Olympus_Msg_OnMAP_NOTICE); }
