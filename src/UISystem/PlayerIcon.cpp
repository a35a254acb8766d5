#include "UISystem/PlayerIcon.h"

#include "Enum/DataFile.h"
#include "chat/ChatIcons.h"
#include "core/GameData.h"
#include "core/Portrait.h"

void CommUIFunc_SetPlayerAvatarAndFrame(const zgame::Node& node, int icon, const std::string& avatar, int64_t userId,
                                        int frameId) {
  if (!node) return;
  const bool own = !avatar.empty() && Chat_Helper_GetIconTextureReady(userId);
  zgame::ImageView portrait = zgame::ImageView::create();
  portrait.loadTexture(own ? Chat_Helper_GetIconTexture(userId) : Util_GetIconImageFile(icon));
  zgame::Node(node).addChild(portrait);
}

SpecialUser CommUIFunc_GetSpecialIconName(int64_t userId) {
  if (userId != static_cast<int>(userId)) return {};  // the table's IDs are short
  const zgame::DataRow user = GetGameData(DataFileSpecialUID, static_cast<int>(userId));
  return {user.GetChar("Icon"), user.GetChar("Name")};
}

void CommUIFunc_SetPlayerAvatar(int64_t userId, int icon, std::string_view avatar, zgame::ImageView image) {
  if (!userId) return;
  if (const std::string special = CommUIFunc_GetSpecialIconName(userId).icon; !special.empty())
    return image.loadTexture(special);
  bool isReady = false;
  if (avatar.size() > 3) {
    Chat_Helper_GetIcon(userId, Chat_Helper_GetFormattedIconUrl(avatar));
    isReady = Chat_Helper_GetIconTextureReady(userId);
  }
  image.loadTexture(isReady ? Chat_Helper_GetIconTexture(userId) : Util_GetIconImageFile(icon));
}
