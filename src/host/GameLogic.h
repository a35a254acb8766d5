#pragma once
#include <cstdint>
#include <string>

#include "Enum/GameState.h"
#include "host/MapLevel.h"
#include "host/Scheduler.h"

namespace zgame {

class Node;

// The game-state machine and the scheduler.
class CGameLogic {
 public:
  static CGameLogic& GetInstance();

  int GetCurrentStateType() const { return m_state; }
  // Only asks: the change is carried out at the end of the frame, after the asker has returned, leave before enter.
  void SetNextState(int state);
  void ChangeState();

  // Puts the game into a state without its leave and enter operations, for tests of a single page.
  void PutInState(int state) { m_state = state; }

  // The map under the pages. There is one at most; making another ends the old one.
  CGameMapLevel CreateLevelMap(int kind);  // GameMapLevelType_...
  void DeleteLevelMap();
  CGameMapLevel GetCurGameMapLevel() const { return CGameMapLevel(m_level); }
  // The tile on which the next world map opens; (-1, -1) is the player's own.
  void SetEnterWildMapFocusTilePos(int x, int y) { m_focusX = x, m_focusY = y; }
  int GetEnterWildMapFocusTilePosX() const { return m_focusX; }
  int GetEnterWildMapFocusTilePosY() const { return m_focusY; }

  void ExitGameToLogin();                          // ends his map and forgets everything that the host knows of the player
  void SetUseProGameData(bool use);                // the game tables' alternative rows
  void SetDefaultLanguage(std::string_view code);  // in which the game speaks

  // What the common icons are copied from; each call makes a new one.
  Node GetIconTemplateObj() const;  // an image
  Node GetConstellationIconObj() const;
  Node GetHeadIconObj() const;

  // Links in the text lead the player to what they name.
  void SetRichtextHyperlinkTouchCallBack(const Node& richText);

  bool IsBackGroundThreadRunning() const { return false; }  // everything runs in the frame

  void LoadGameConfig();

  // The resource download. Its state begins with the game's version check, which hands over with one of these.
  void ReceiveResDownloadRequest(const std::string& version, const std::string& keyListDigest, const std::string& address,
                                 const std::string& port, const std::string& address2, const std::string& port2,
                                 const std::string& clientNewVersion);
  void SetDownloadKeyListFileDownloadOK(bool agreed);  // the player knows the size
  void SetDownloadOpenAnnounceMentPage(bool open);     // the portal has something to say first
  void SetDownloadState(int state);                    // enDownloadEnd: there is nothing to fetch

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
