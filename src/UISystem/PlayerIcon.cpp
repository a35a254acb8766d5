#include "UISystem/PlayerIcon.h"

#include "chat/ChatIcons.h"
#include "core/Portrait.h"

void CommUIFunc_SetPlayerAvatarAndFrame(const zgame::Node& node, int icon, const std::string& avatar, int64_t userId,
                                        int frameId) {
  if (!node) return;
  const bool own = !avatar.empty() && Chat_Helper_GetIconTextureReady(userId);
  zgame::ImageView portrait = zgame::ImageView::create();
  portrait.loadTexture(own ? Chat_Helper_GetIconTexture(userId) : Util_GetIconImageFile(icon));
  zgame::Node(node).addChild(portrait);
}
