#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/ChatMessage.h"

// The messages of a chat channel on a page, with what the player writes below them. Each lies in a node of the page that
// ChatWindowManager_GetChatWindowUINode finds.

void Chat_Window_AddMessage(int channelType, const zgame::ChatMessage& message, bool older);  // below the others, or above
void Chat_Window_ListviewDoRequest(const Node& window);  // older messages have been added: what the player reads stays
void Chat_Window_ClearListView(const Node& window, int channelType);
Node Chat_Window_GetMessageDataBubbleWidget(const ListView& list, std::string_view uid);
void Chat_Window_RefreshChatTextInfo(const Node& bubble, const zgame::ChatMessage& message);
void Chat_Window_RemoveChatBubbleFromListView(const ListView& list, std::string_view uid);
void Chat_Window_StopMessageBubbleTranslateAction(const Node& window, const zgame::ChatMessage& message);

// A line above the messages: whether there are older ones.
void Chat_Window_ShowLoadMsg(const Node& window, std::string_view text);
void Chat_Window_HideLoadMsg(const Node& window);
void Chat_Window_AddHideLoadingSchedual(int channelType);

bool Chat_Window_Helper_IsCurrentBindCustomChannel(std::string_view key, int channelType);
int Chat_Window_GetMaxEmojiID(std::string_view family);                                              // "emoji"
std::string Chat_Window_Helper_GetRedBagUIConfigFromChatMessage(const zgame::ChatMessage& message);  // its picture

// What a touch on a message of that kind opens. The feature behind it says so in its module:
//   Chat_OnMessageTouched(SHARE_POS_MESSAGE, [](const zgame::ChatMessage& message) { ... });
void Chat_OnMessageTouched(int kind, void (*open)(const zgame::ChatMessage&));

// ---- Only for stand-in pages
void Chat_Window_Open(int channelType);  // fills its node with what the channel holds
