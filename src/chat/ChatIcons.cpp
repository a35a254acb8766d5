/*
 * Takes apart the text of Facebook icons and reports that no portrait texture is ready.
 */
#include "chat/ChatIcons.h"

#include "core/Text.h"
#include "host/Log.h"

void Chat_Helper_CreateIconFileNameMap() { zgame::Note(__func__); }
std::string Chat_Helper_GetFormattedIconUrl(std::string_view icon) {
  const std::vector<std::string> parts = Split(icon, '|');
  // "facebook|12|3" gives "12|3"; fewer than three parts or another prefix gives "".
  return parts.size() >= 3 && parts[0] == "facebook" ? parts[1] + "|" + parts[2] : "";
}
void Chat_Helper_GetIcon(int64_t, std::string_view) { zgame::Note(__func__); }
bool Chat_Helper_GetIconTextureReady(int64_t) { return false; }
std::string Chat_Helper_GetIconTexture(int64_t) { return ""; }
