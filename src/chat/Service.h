#pragma once
#include <string>

#include "chat/Send.h"

// The player's way to the chat service. What it reports comes by the calls of host/ChatCalls.h.

extern std::string g_PublicChannelJid;  // the world's channel; "" while there is none
void QL_Chat_DoLoginOut();
void QL_Chat_DoSetWritePath(const std::string& folder);  // always the game's own, whatever is asked for
void QL_Chat_DoInitQLChatGroupList();                    // joins the held public channels and rooms again
void QL_Chat_DoCreateRoom(int roomID, const std::string& title);

// Players. A user is named by his identifier on the service (Chat_Helper_CreateXMPPJidFromUid).
void QL_Chat_DoBlockUser(const std::string& jid);
void QL_Chat_DoUnblockUser(const std::string& jid);
void QL_Chat_DoGetLocalBlockList();
void QL_Chat_DoFollowUser(const std::string& jid);
void QL_Chat_DoUnFollowUser(const std::string& jid);
void QL_Chat_DoAckFollow(const std::string& jid, bool agree);
void QL_Chat_DoRequestRosters();
void QL_Chat_DoRequestGroupMembers(const std::string& group);
void QL_Chat_DoSearchUser(const std::string& name, int offset, int count);
void QL_Chat_DoRenameNotify();

// Voice
void QL_Chat_DoStartRecordAudio();
void QL_Chat_DoStopRecordAudio();
void QL_Chat_DoPlayAudio(const std::string& clip);
void QL_Chat_DoStopAudio();

// What the service keeps. Times are texts as it writes them, indexes count from 0.
void QL_Chat_DoGetGroupHistory(const std::string& group, const std::string& begin, const std::string& end, int first,
                               int count);
void QL_Chat_DoGetPersonalHistory(const std::string& jid, const std::string& begin, const std::string& end, int first,
                                  int count);
void QL_Chat_DoGetLocalHistory(const std::string& jid, const std::string& chatType, int64_t lastID, int count);
void QL_Chat_DoSetHistoryCleanup(int days, int count);

void QL_Chat_DoSetGoogleTranslateApiKey(const std::string& key);
void QL_Chat_DoTranslator(const std::string& from, const std::string& to, const std::string& text,
                          const std::string& userData);
void QL_Chat_DoSetLogLevel(int level);  // 0 information, 1 warnings, 2 errors, 3 fatal ones
