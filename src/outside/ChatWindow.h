#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/ChatMessage.h"

// Shows the messages of a chat channel, and the controls to write one. The window is inside a page, in the node that
// ChatWindowManager_GetChatWindowUINode returns.

// Adds the message in order of time; `older`: it was requested, and isn't new.
void Chat_Window_AddMessage(int channelType, const zgame::ChatMessage& message, bool older);
// Called after requested messages were added; keeps the scroll position.
void Chat_Window_ListviewDoRequest(const Node& window);
void Chat_Window_ClearListView(const Node& window, int channelType);
Node Chat_Window_GetMessageDataBubbleWidget(const ListView& list, std::string_view uid);
void Chat_Window_RefreshChatTextInfo(const Node& bubble, const zgame::ChatMessage& message);
void Chat_Window_RemoveChatBubbleFromListView(const ListView& list, std::string_view uid);
void Chat_Window_StopMessageBubbleTranslateAction(const Node& window, const zgame::ChatMessage& message);

// A line of text above the messages, which says that there are no earlier ones.
void Chat_Window_ShowLoadMsg(const Node& window, std::string_view text);
void Chat_Window_HideLoadMsg(const Node& window);
void Chat_Window_AddHideLoadingSchedual(int channelType);

bool Chat_Window_Helper_IsCurrentBindCustomChannel(std::string_view key, int channelType);
int Chat_Window_GetMaxEmojiID(std::string_view family);  // the game passes "emoji"
// Returns the picture of the red packet.
std::string Chat_Window_Helper_GetRedBagUIConfigFromChatMessage(const zgame::ChatMessage& message);

// Registers what a tap on a message of this kind opens. Call it in the feature's MODULE:
//   Chat_OnMessageTouched(SHARE_POS_MESSAGE, [](const zgame::ChatMessage& message) { ... });
void Chat_OnMessageTouched(int kind, void (*open)(const zgame::ChatMessage&));

// ---- Only for stand-in pages
void Chat_Window_Open(int channelType);  // creates the window with the messages of the channel
