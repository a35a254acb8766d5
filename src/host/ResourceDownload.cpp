#include "host/ResourceDownload.h"

#include "Enum/Login.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

namespace zgame {
namespace {
// The game is called back after it has returned.
void Later(void (*operation)()) { CGameLogic::GetInstance().getScheduler()->scheduleScriptFunc(operation, 0, 0); }
}  // namespace

void Download_Enter() { gamestate_downloadSendRequest(Device().channel, Device().versionCode, -1); }
void Download_Leave() {}

void CGameLogic::ReceiveResDownloadRequest(const std::string&, const std::string&, const std::string&, const std::string&,
                                           const std::string&, const std::string&, const std::string&) {
  SetDownloadState(enDownloadEnd);
}
void CGameLogic::SetDownloadKeyListFileDownloadOK(bool) {}

void CGameLogic::SetDownloadOpenAnnounceMentPage(bool open) {
  if (open) Later(gamestate_showAnnounceMentPage);
}

void CGameLogic::SetDownloadState(int state) {
  if (state == enDownloadEnd) Later(gamestate_Start_load_Base);
}

}  // namespace zgame
