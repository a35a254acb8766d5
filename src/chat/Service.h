#pragma once
#include <string>

#include "chat/Send.h"

// Requests to the chat service. Its callbacks are declared in host/ChatCalls.h.

extern std::string g_PublicChannelJid;  // the channel of the world; "" if there is none
void QL_Chat_DoLoginOut();
void QL_Chat_DoSetWritePath(const std::string& folder);  // ignores `folder` and always uses the directory of the game
void QL_Chat_DoInitQLChatGroupList();                    // joins the known public channels and chat rooms again

// A jid is the ID of a player on the chat service (Chat_Helper_CreateXMPPJidFromUid).
void QL_Chat_DoBlockUser(const std::string& jid);
void QL_Chat_DoUnblockUser(const std::string& jid);
