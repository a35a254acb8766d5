#pragma once
#include <string>

#include "chat/Send.h"

// The player's way to the chat service. What it reports comes by the calls of host/ChatCalls.h.

extern std::string g_PublicChannelJid;  // the world's channel; "" while there is none
void QL_Chat_DoLoginOut();
void QL_Chat_DoSetWritePath(const std::string& folder);  // always the game's own, whatever is asked for
void QL_Chat_DoInitQLChatGroupList();                    // joins the held public channels and rooms again

// Players. A user is named by his identifier on the service (Chat_Helper_CreateXMPPJidFromUid).
void QL_Chat_DoBlockUser(const std::string& jid);
void QL_Chat_DoUnblockUser(const std::string& jid);
