#pragma once
#include <cstdint>
#include <string>

#include "login/PortalRequest.h"

// The portal's last response to the version check. Download.cpp requests it, Announcement.cpp shows it.
namespace download {

// Whether the announcement counts down until the server closes or opens.
enum : int { kNoCountDown, kServerShuts, kServerOpens };

struct Answer {
  std::string m_announcement, m_translation;
  std::string m_resourceVersion, m_keyListDigest;
  std::string m_address, m_port, m_address2, m_port2;
  std::string m_clientNewVersion;
  int m_minVersionCode = 1;
  int m_status = kNoCountDown;
  int64_t m_countDown = 0;                     // milliseconds
  int64_t m_maintainFrom = 0, m_openFrom = 0;  // start and end of the maintenance, in seconds
};

struct State {
  Answer m_answer;
  bool m_maintenance = false;
  int m_suggestedVersionCode = 0, m_suggestedVersionCodeGP = 0;  // older clients should update: on iOS; from Google Play

  int m_versionCode = 1;
  int m_channelID = 0;
  bool m_externalUpdate = false;  // the resources are updated outside the game
  PortalRequest m_request;
  bool m_asksToUpdate = false;  // the dialog is open
};
extern State state;

void Continue();     // continues with the download of the resources, unless they are updated outside the game
void AskToUpdate();  // shows the dialog for clients that are too old

void Announcement_Close();  // closes the announcement of the version check, but not the emergency announcement

}  // namespace download

void gamestate_reconnectDownloadServer();  // repeats the version check with the portal's next address
