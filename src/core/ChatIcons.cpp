/*
 * Splits portrait texts into address and file name and hands them to the host's icon cache, which
 * loads and stores the photos by user ID.
 */
#include "core/ChatIcons.h"

#include "Enum/Chat.h"
#include "core/Text.h"
#include "host/HeadIconCache.h"

namespace {
zgame::CHeadIconCache& Cache() { return zgame::CHeadIconCache::GetInstance(); }

// "facebook|address|file"
bool IsSocial(const std::vector<std::string>& parts) { return parts.size() >= 3 && parts[0] == "facebook"; }
}  // namespace

void Chat_Helper_CreateIconFileNameMap() {
  Cache().SetWriteablePath("icon/");
  Cache().CreateFileNameMap();
  Cache().SetCacheLimit(50);
}

std::string Chat_Helper_GetFormattedIconUrl(std::string_view icon) {
  const std::vector<std::string> parts = Split(icon, '|');
  return IsSocial(parts) ? parts[1] + "|" + parts[2] : "";
}

void Chat_Helper_GetIcon(int64_t userId, std::string_view icon) {
  const std::vector<std::string> parts = Split(icon, '|');
  if (parts.size() < 2) return;
  // The bool serves as an index: 1 skips "facebook", 0 takes the first part. For user 7,
  // "facebook|a|f.png" loads a as "7_f.png". The ID keeps equal file names of different players
  // apart.
  Cache().AsyncLoadHeadIcon(userId, parts[IsSocial(parts)], std::to_string(userId) + "_" + parts.back());
}
bool Chat_Helper_GetIconTextureReady(int64_t userId) { return Cache().GetHeadIconStatus(userId) == ICON_TEXTURE_READY; }
std::string Chat_Helper_GetIconTexture(int64_t userId) { return Cache().LoadIconTexture(userId); }
