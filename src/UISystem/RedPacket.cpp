/*
 * Opens a page with a packet and plays an effect on it, whose hit event calls
 * Util_RedBagRewardShowCb to show the contents. That callback takes no arguments, so the packet
 * reaches it through `opened`, which must be set before the effect plays.
 */
#include "UISystem/RedPacket.h"

#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/Kept.h"
#include "host/Particle.h"

namespace {
constexpr char kPage[] = "UI/UI_Reward_RedBag_Show";
enum { kEffect = 999 };
constexpr int kBehind = -1;

Kept<RedPacket> opened;  // the last packet that was opened

void Close() { UI_ClosePageLayerByName(kPage); }
}  // namespace

// Runs when the effect has opened the packet. The packet's page closes together with the page of its contents.
void Util_RedBagRewardShowCb() {
  const bool items = !opened->items.empty();
  if (items) RewardShowManager_ShowItemReward(opened->items);
  else RewardShowManager_ShowResReward(opened->resources);
  const Page contents = UI_GetPageLayerByName(items ? "UI/UI_Reward_Item_Show" : "UI/UI_Reward_Res_Show");
  // If the contents didn't open or aren't on top, no listener could be relied on to close the
  // packet's page, so it closes now.
  if (!contents || contents != GetCurPageLayer()) return Close();
  UI_SetCloseListener(contents, [packet = UI_GetPageLayerByName(kPage)] {
    if (packet) Close();  // not the page of the next packet
  });
}

void Util_ShowRedBagOpen(RedPacket packet) {
  // Ends an earlier packet before `opened` is overwritten.
  Close();
  const Page page = UI_CreatePageLayerByFileName(kPage);
  if (!page) return;
  // Takes `end` out of the packet, so that it belongs to the page's listener and isn't kept in
  // `opened`. It is registered this early so that the Close() after a missing effect also runs it.
  UI_SetCloseListener(page, std::exchange(packet.end, {}));
  opened = std::move(packet);

  ImageView picture = UI_GetImageView(page, "Picture");
  picture.loadTexture(opened->picture.value_or("ui_button_redbag.png"));
  // An unset picture also differs from "", so the default picture is visible.
  picture.setVisible(opened->picture != "");
  ImageView mask = UI_GetImageView(page, "Mask");
  mask.setVisible(opened->background);
  Show(page, "Background", opened->background);

  zgame::Particle effect = GetParticleManager().CreateParticleEffect("UI_OpenGift.bin");
  if (!effect) return Close();
  Node place = UI_GetNode(page, "EffectPlace");
  place.addChild(effect, kBehind, kEffect);
  place.setPosition(mask.getContentSize().width / 2, mask.getPositionY());
  effect.AddParticleHitEvent(NAME(Util_RedBagRewardShowCb));
  effect.Play();
}
