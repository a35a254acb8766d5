#pragma once
#include "host/ChatMessage.h"

// The chat in the main menu bar: the last message, tips about rallies and red packets, and a red dot for private chats.
void MainMenuBar_RefreshChat();  // called when the bar opens, and when a message was deleted
void MainMenuBar_ShowChatSimpleInfoPanel(int channelType, const zgame::ChatMessage& message);
void MainMenuBar_UpdateChatMenuMessageWithTranslateRes(int channelType, const zgame::ChatMessage& message);
void MainManue_ShowPrivateChatTips(bool show);
void MainManue_ShowRallyChatTips(bool show);
void MainManue_ShowRedBagChatTips(int channelType, bool show);
