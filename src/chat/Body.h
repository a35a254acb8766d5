#pragma once
#include "chat/Share.h"
#include "host/Cjson.h"

// The body of a chat message: a JSON object with the text, what the message shares (such as a tile or mail), and everything
// that other players see about the sender. QL_Chat_ParseMessage reads it.
zgame::Cjson QL_Chat_PackChatMessageTextJsonObj(int kind, const std::string& words, const std::string& subject,
                                                const PosShareInfo& place = {});
void QL_Chat_SetSharePosMessageExtraData(zgame::Cjson& body, const PosShareInfo& place);
