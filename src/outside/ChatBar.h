#pragma once
#include "host/ChatMessage.h"

// The chat in the main menu bar: its last message, and tips about what has come.
void MainMenuBar_RefreshChat();  // the bar has opened
void MainMenuBar_ShowChatSimpleInfoPanel(int channelType, const zgame::ChatMessage& message);
void MainMenuBar_UpdateChatMenuMessageWithTranslateRes(int channelType, const zgame::ChatMessage& message);
void MainManue_ShowPrivateChatTips(bool show);
void MainManue_ShowRallyChatTips(bool show);
void MainManue_ShowRedBagChatTips(int channelType, bool show);
