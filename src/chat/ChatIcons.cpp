#include "chat/ChatIcons.h"

#include "host/Log.h"

void Chat_Helper_CreateIconFileNameMap() { zgame::Note(__func__); }
void Chat_Helper_GetIcon(int64_t, std::string_view) { zgame::Note(__func__); }
bool Chat_Helper_GetIconTextureReady(int64_t) { return false; }
std::string Chat_Helper_GetIconTexture(int64_t) { return ""; }
