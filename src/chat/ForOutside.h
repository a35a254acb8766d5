#pragma once
#include <cstdint>
#include <string>

// Functions of the chat service that only external pages call. A jid is the ID of a user on the service. Times are texts in
// the format of the service, and indexes start at 0.
void QL_Chat_DoCreateRoom(int roomID, const std::string& title);
void QL_Chat_DoGetLocalBlockList();
void QL_Chat_DoFollowUser(const std::string& jid);
void QL_Chat_DoUnFollowUser(const std::string& jid);
void QL_Chat_DoAckFollow(const std::string& jid, bool agree);
void QL_Chat_DoRequestRosters();
void QL_Chat_DoRequestGroupMembers(const std::string& group);
void QL_Chat_DoSearchUser(const std::string& name, int offset, int count);
void QL_Chat_DoRenameNotify();
void QL_Chat_DoStartRecordAudio();
void QL_Chat_DoStopRecordAudio();
void QL_Chat_DoPlayAudio(const std::string& clip);
void QL_Chat_DoStopAudio();
void QL_Chat_DoGetGroupHistory(const std::string& group, const std::string& begin, const std::string& end, int first,
                               int count);
void QL_Chat_DoGetPersonalHistory(const std::string& jid, const std::string& begin, const std::string& end, int first,
                                  int count);
void QL_Chat_DoGetLocalHistory(const std::string& jid, const std::string& chatType, int64_t lastID, int count);
void QL_Chat_DoSetHistoryCleanup(int days, int count);
void QL_Chat_DoSetGoogleTranslateApiKey(const std::string& key);
void QL_Chat_DoTranslator(const std::string& from, const std::string& to, const std::string& text,
                          const std::string& userData);
void QL_Chat_DoSetLogLevel(int level);  // 0: information, 1: warnings, 2: errors, 3: fatal errors
void QL_Chat_DoSendP2PImageMessage(const std::string& jid, const std::string& file);
void QL_Chat_DoSendP2GImageMessage(const std::string& group, const std::string& file);
void QL_Chat_DoSendP2PAudioMessage(const std::string& jid, const std::string& clip);
void QL_Chat_DoSendP2GAudioMessage(const std::string& group, const std::string& clip);
