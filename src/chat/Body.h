#pragma once
#include "chat/Share.h"
#include "host/Cjson.h"

// What travels as the body of a chat message: a JSON object of texts, which names the sender with everything that other
// players see beside his words, the words, and what is shared. QL_Chat_ParseMessage reads it.
zgame::Cjson QL_Chat_PackChatMessageTextJsonObj(int kind, const std::string& words, const std::string& subject,
                                                const PosShareInfo& place = {});
void QL_Chat_SetSharePosMessageExtraData(zgame::Cjson& body, const PosShareInfo& place);
