#pragma once
#include <cstdint>
#include <string>

#include "login/PortalRequest.h"

// What the portal last said of the client's version and of the servers. Download.cpp asks, Announcement.cpp shows it.
namespace download {

// Whether the server is about to shut or to open, and the page counts the time down.
enum : int { kNoCountDown, kServerShuts, kServerOpens };

struct Answer {
  std::string m_announcement, m_translation;
  std::string m_resourceVersion, m_keyListDigest;
  std::string m_address, m_port, m_address2, m_port2;
  std::string m_clientNewVersion;
  int m_minVersionCode = 1;
  int m_status = kNoCountDown;
  int64_t m_countDown = 0;                     // milliseconds
  int64_t m_maintainFrom = 0, m_openFrom = 0;  // seconds
};

struct State {
  Answer m_answer;
  bool m_maintenance = false;
  int m_suggestedVersionCode = 0, m_suggestedVersionCodeGP = 0;  // on iOS, and from Google Play

  int m_versionCode = 1;
  int m_channelID = 0;
  bool m_externalUpdate = false;  // something else fetches the resources
  PortalRequest m_request;
  bool m_asksToUpdate = false;  // the dialog is open
};
extern State state;

void Continue();     // to the resources
void AskToUpdate();  // the portal accepts this client no more

void Announcement_Close();  // what the version check had to say; the emergency announcement waits for its reader

}  // namespace download

void gamestate_reconnectDownloadServer();  // asks again, at the portal's next address
