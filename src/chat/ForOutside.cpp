/*
 * Passes calls from external pages on to the chat service. Arguments go through unchecked and
 * unchanged, and no function returns a result. Two kinds of call take another way: the block list
 * is requested through Chat_Main, and images and audio clips are sent with QL_Chat_DoSendMessage.
 */
#include "chat/ForOutside.h"

#include "chat/Channels.h"
#include "chat/Send.h"
#include "core/Host.h"
#include "host/ChatService.h"
#include "outside/Chat.h"

// The handler is fetched for each call, so no reference to it is kept between calls.
static zgame::CQLChatSdkHandler& Service() { return Util_GetQLChatSDKHandler(); }

void QL_Chat_DoCreateRoom(int roomID, const std::string& title) { Service().CreateGroup(roomID, title); }
void QL_Chat_DoGetLocalBlockList() { Chat_Main_RequestChatBlockInfoList(); }  // the game server stores the list
void QL_Chat_DoFollowUser(const std::string& jid) { Service().FollowUser(jid); }
void QL_Chat_DoUnFollowUser(const std::string& jid) { Service().UnFollowUser(jid); }
void QL_Chat_DoAckFollow(const std::string& jid, bool agree) { Service().AckFollow(jid, agree); }
void QL_Chat_DoRequestRosters() { Service().RequestRosters(); }
void QL_Chat_DoRequestGroupMembers(const std::string& group) { Service().RequestGroupMembers(group); }
void QL_Chat_DoSearchUser(const std::string& name, int offset, int count) { Service().SearchUser(name, offset, count); }
void QL_Chat_DoRenameNotify() { Service().RenameNotify(); }
void QL_Chat_DoStartRecordAudio() { Service().StartRecordAudio(); }
void QL_Chat_DoStopRecordAudio() { Service().StopRecordAudio(); }
void QL_Chat_DoPlayAudio(const std::string& clip) { Service().PlayAudio(clip); }
void QL_Chat_DoStopAudio() { Service().StopAudio(); }
void QL_Chat_DoGetGroupHistory(const std::string& group, const std::string& begin, const std::string& end, int first,
                               int count) {
  // The service takes the times before the group here, but after the jid in GetPersonalHistory
  // below. All three are strings, so the compiler wouldn't notice a mix-up.
  Service().GetP2GMessageHistory(begin, end, group, first, count);
}
void QL_Chat_DoGetPersonalHistory(const std::string& jid, const std::string& begin, const std::string& end, int first,
                                  int count) {
  Service().GetPersonalHistory(jid, begin, end, first, count);
}
void QL_Chat_DoGetLocalHistory(const std::string& jid, const std::string& chatType, int64_t lastID, int count) {
  // This request is positioned by a message ID, unlike the two above, which use a range of times
  // and an index.
  Service().GetLocalHistory(jid, chatType, lastID, count);
}
void QL_Chat_DoSetHistoryCleanup(int days, int count) { Service().SetHistoryCleanup(days, count); }
void QL_Chat_DoSetGoogleTranslateApiKey(const std::string& key) { Service().SetGoogleTranslateApiKey(key); }
void QL_Chat_DoTranslator(const std::string& from, const std::string& to, const std::string& text,
                          const std::string& userData) {
  // All four arguments are strings, so only their order tells the languages from the text.
  Service().TranslatorTxt(from, to, text, userData);
}
void QL_Chat_DoSetLogLevel(int level) { Service().SetDebugLogLevel(level); }
// The P2P and P2G functions differ only in what the first argument names, a user or a group; both
// pass it on in the same position. The text "IMAGE" or "AUDIO" gives the kind, and the file or
// clip takes the place of the content.
void QL_Chat_DoSendP2PImageMessage(const std::string& jid, const std::string& file) {
  QL_Chat_DoSendMessage(jid, "IMAGE", file);
}
void QL_Chat_DoSendP2GImageMessage(const std::string& group, const std::string& file) {
  QL_Chat_DoSendMessage(group, "IMAGE", file);
}
void QL_Chat_DoSendP2PAudioMessage(const std::string& jid, const std::string& clip) {
  QL_Chat_DoSendMessage(jid, "AUDIO", clip);
}
void QL_Chat_DoSendP2GAudioMessage(const std::string& group, const std::string& clip) {
  QL_Chat_DoSendMessage(group, "AUDIO", clip);
}
