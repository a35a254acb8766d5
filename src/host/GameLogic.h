#pragma once
#include <cstdint>
#include <string>

#include "Enum/GameState.h"
#include "host/MapLevel.h"
#include "host/Scheduler.h"

namespace zgame {

class Node;

// The game states (such as login, city and world map), the current map, and the scheduler.
class CGameLogic {
 public:
  static CGameLogic& GetInstance();

  int GetCurrentStateType() const { return m_state; }
  // Requests a change of state. At the end of the frame, the game leaves the old state and enters the new one.
  void SetNextState(int state);
  void ChangeState();

  // Sets the state without leaving the old one or entering the new one, for tests of a single page.
  void PutInState(int state) { m_state = state; }

  // The map below the pages. There is at most one: creating a map deletes the previous one.
  CGameMapLevel CreateLevelMap(int kind);  // GameMapLevelType_...
  void DeleteLevelMap();
  CGameMapLevel GetCurGameMapLevel() const { return CGameMapLevel(m_level); }
  // The tile that the world map shows when it opens the next time; (-1, -1): the player's city.
  void SetEnterWildMapFocusTilePos(int x, int y) { m_focusX = x, m_focusY = y; }
  int GetEnterWildMapFocusTilePosX() const { return m_focusX; }
  int GetEnterWildMapFocusTilePosY() const { return m_focusY; }

  void ExitGameToLogin();            // deletes the map and the player's data in the host
  void SetUseProGameData(bool use);  // whether to read the alternative rows of the game tables
  void SetDefaultLanguage(std::string_view code);

  // Each call creates a new icon.
  Node GetIconTemplateObj() const;  // an image
  Node GetConstellationIconObj() const;
  Node GetHeadIconObj() const;

  // A tap on a link in the text calls Hyperlinkcmd_Callback.
  void SetRichtextHyperlinkTouchCallBack(const Node& richText);

  bool IsBackGroundThreadRunning() const { return false; }  // there are no background threads

  void LoadGameConfig();

  // The resource download, which follows the game's version check.
  void ReceiveResDownloadRequest(const std::string& version, const std::string& keyListDigest, const std::string& address,
                                 const std::string& port, const std::string& address2, const std::string& port2,
                                 const std::string& clientNewVersion);
  void SetDownloadKeyListFileDownloadOK(bool agreed);  // the player has accepted the size of the download
  void SetDownloadOpenAnnounceMentPage(bool open);     // the login portal has an announcement
  void SetDownloadState(int state);                    // enDownloadEnd: continues without a download

  Scheduler* getScheduler() { return &m_scheduler; }
  int64_t GetTimeInMilliseconds() const;  // the device's clock

 private:
  void LookAtEntryTile();

  int m_state = enGameState_NULL;
  int m_next = enGameState_NULL;
  Scheduler m_scheduler;
  std::shared_ptr<CGameMapLevel::Level> m_level;
  int m_focusX = -1, m_focusY = -1;
};

}  // namespace zgame
