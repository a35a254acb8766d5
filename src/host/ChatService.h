#pragma once
#include "host/ChatMessage.h"

namespace zgame {

// The client of the chat service, which uses the game socket. New messages are passed to QL_Chat_OnMessageReceived.
class CQLChatSdkHandler {
 public:
  static CQLChatSdkHandler& GetInstance();

  // After the login, the service sends the player's channels. Chat_Main_EnterChannel is called for each of them.
  void Login(const std::string& jid, const std::string& token, const std::string& nick, const std::string& host, int port,
             const std::string& application, const std::string& gameKey, const std::string& mode);
  void LoginOut();
  bool IsLoggedIn() const { return m_loggedIn; }

  void SendChatMessage(const ChatMessage& message);
  void CreateGroup(int roomID, const std::string& title);
  void Block(int64_t player, bool blocked);
  void AskBlocked();
  void TellRead(const std::string& channel, int64_t id);                   // ID of the last message that the player has read
  void AskHistory(const std::string& channel, int64_t before, int count);  // messages before this ID; 0: the latest

  void SetWritePath(const std::string& folder);
  void SetHistoryCleanup(int days, int count);

  // This service doesn't support the functions below, such as voice messages, followed players and search. They only leave a
  // note.
  void StartRecordAudio();
  void StopRecordAudio();
  void PlayAudio(const std::string& key);
  void StopAudio();
  void RequestGroupMembers(const std::string& group);
  void FollowUser(const std::string& jid);
  void UnFollowUser(const std::string& jid);
  void AckFollow(const std::string& jid, bool agree);
  void RequestRosters();
  void RenameNotify();
  void SearchUser(const std::string& name, int offset, int count);
  void GetP2GMessageHistory(const std::string& begin, const std::string& end, const std::string& jid, int index, int count);
  void GetPersonalHistory(const std::string& jid, const std::string& begin, const std::string& end, int index, int count);
  void GetLocalHistory(const std::string& jid, const std::string& chatType, int64_t lastID, int count);
  void SetGoogleTranslateApiKey(const std::string& key);
  void TranslatorTxt(const std::string& from, const std::string& to, const std::string& text, const std::string& userData);
  void SetDebugLogLevel(int level);
  void ping_server(const std::string& jid);

 private:
  bool m_loggedIn = false;
};

}  // namespace zgame
