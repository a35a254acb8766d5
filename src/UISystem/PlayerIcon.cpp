/*
 * Chooses the picture for a player's portrait and loads it into the given widgets, with or without
 * a frame. If there is an avatar, the photo is requested first, and it is used only if its texture
 * is ready at that moment; otherwise the picture with the number `icon` appears. Special users are
 * looked up in a table before any of this.
 */
#include "UISystem/PlayerIcon.h"

#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/ChatIcons.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Portrait.h"
#include "core/Scene.h"
#include "host/Particle.h"

namespace {
void ShowFrame(const Node& icon, int frameId) {
  Node effects = UI_GetLayout(icon, "FrameEffect");
  // A portrait can be filled repeatedly, and the effects of the previous frame would otherwise
  // stay below the new ones.
  effects.removeAllChildren();
  const zgame::DataRow row = GetGameData(DataFilePictureframe, frameId);
  ImageView frame = UI_GetImageView(icon, "Frame");
  frame.setVisible(!row.GetChar("Icon").empty());
  frame.loadTexture(row.GetChar("Icon"));
  if (const std::string animation = row.GetChar("Animation"); !animation.empty()) {
    zgame::Armature figure = Util_GetArmature(animation);
    figure.play("frame", true);
    effects.addChild(figure);
  }
  if (const std::string file = row.GetChar("Special_effects"); !file.empty()) {
    zgame::Particle particle = GetParticleManager().CreateParticleEffect(file, true);
    effects.addChild(particle);
    particle.Play();
  }
  // A frame may have an animation, a particle effect, both or neither; without them the layer is
  // hidden.
  effects.setVisible(effects.getChildrenCount() > 0);
}
}  // namespace

void CommUIFunc_SetPlayerAvatarAndFrame(Node node, int icon, const std::string& avatar, int64_t userId, int frameId) {
  constexpr int kPortrait = 6522446;  // the tag of the portrait
  if (!node) return;
  const Layout portrait = UI_GetCloneLayout(Util_GetHeadIconWidget());
  // Replaces the portrait of an earlier call instead of covering it with another.
  node.removeChildByTag(kPortrait);
  node.addChild(portrait, 0, kPortrait);
  CommUIFunc_SetPlayerIconWidget(portrait, icon, avatar, userId, frameId);
}

void CommUIFunc_SetPlayerIconWidget(const Node& widget, int icon, const std::string& avatar, int64_t userId, int frameId) {
  if (!avatar.empty()) Chat_Helper_GetIcon(userId, avatar);
  const bool own = !avatar.empty() && Chat_Helper_GetIconTextureReady(userId);
  // Numbers above 1000 get the hero background, so 1001 does and 1000 doesn't. A photo that is
  // ready gets the normal one, whatever the number is.
  const bool hero = !own && icon > 1000;
  Show(widget, "HeroBackground", hero);
  Show(widget, "Background", !hero);
  const std::string picture = own ? Chat_Helper_GetIconTexture(userId) : Util_GetIconImageFile(icon);
  UI_GetImageView(widget, "Portrait").loadTexture(picture);
  ShowFrame(widget, frameId);
}

void CommUIFunc_SetPlayerFaceIconWidget(ImageView image, int icon, std::string_view avatar, int64_t userId) {
  if (!image) return;
  bool isReady = false;
  if (!avatar.empty()) {
    // The avatar is formatted here, whereas CommUIFunc_SetPlayerIconWidget passes it on unchanged.
    Chat_Helper_GetIcon(userId, Chat_Helper_GetFormattedIconUrl(avatar));
    isReady = Chat_Helper_GetIconTextureReady(userId);
  }
  image.loadTexture(isReady ? Chat_Helper_GetIconTexture(userId) : Util_GetIconImageFile(icon));
}

SpecialUser CommUIFunc_GetSpecialIconName(int64_t userId) {
  // Without this check, 4294967301 would be cut to 5 and could match the row of a different user.
  if (userId != static_cast<int>(userId)) return {};  // the IDs in the table have 32 bits
  const zgame::DataRow user = GetGameData(DataFileSpecialUID, static_cast<int>(userId));
  return {user.GetChar("Icon"), user.GetChar("Name")};
}

void CommUIFunc_SetPlayerAvatar(int64_t userId, int icon, std::string_view avatar, zgame::ImageView image) {
  // Without a user, the image keeps what it shows.
  if (!userId) return;
  if (const std::string special = CommUIFunc_GetSpecialIconName(userId).icon; !special.empty())
    return image.loadTexture(special);
  // An avatar of up to three characters counts as no photo, so nothing is requested and the
  // picture `icon` is used.
  CommUIFunc_SetPlayerFaceIconWidget(image, icon, avatar.size() > 3 ? avatar : "", userId);
}
