#pragma once
#include "host/Chat.h"

// What the channels of each type call when something happens in them.
struct ChatCalls {
  zgame::ChannelCalls channel;
  zgame::CChatChannel::NewMessage newMessage;
};
const ChatCalls& Chat_CallsOf(int channelType);

void ChatPlublicChannel_Clean(int channelType);  // ends a public channel, with its calls

// The player has its messages before him: none is new any more, at the next login neither.
void Chat_MarkRead(zgame::CChatChannel& channel);
