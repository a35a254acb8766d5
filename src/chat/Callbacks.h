#pragma once
#include "host/Chat.h"

// The callbacks of a channel. They depend on the type of the channel.
struct ChatCalls {
  zgame::ChannelCalls channel;
  zgame::CChatChannel::NewMessage newMessage;
};
const ChatCalls& Chat_CallsOf(int channelType);

void ChatPlublicChannel_Clean(int channelType);  // deletes a public channel and its callbacks

// Marks all messages of the channel as read. The chat service stores this for the next login.
void Chat_MarkRead(zgame::CChatChannel& channel);
