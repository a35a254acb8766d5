#include "UISystem/RedPacket.h"

#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/Kept.h"
#include "host/Particle.h"

namespace {
constexpr char kPage[] = "UI/UI_Reward_RedBag_Show";
enum { kEffect = 999 };
constexpr int kBehind = -1;

Kept<RedPacket> opened;  // until its contents pop up

void Close() { UI_ClosePageLayerByName(kPage); }
}  // namespace

// The effect has opened the packet. Another pop-up may take the place of its contents, so that nothing closes the page:
// then a touch does.
void Util_RedBagRewardShowCb() {
  OnTouch(UI_GetPageLayerByName(kPage), "Mask", Close);
  const Action shown = [end = opened->end] {
    Close();
    if (end) end();
  };
  if (!opened->items.empty()) {
    RewardShowManager_ShowItemReward(opened->items, 0, shown);
  } else if (!opened->resources.empty()) {
    RewardShowManager_ShowResReward(opened->resources, {}, shown);
  } else {
    Close();  // it covers the screen
  }
}

void Util_ShowRedBagOpen(RedPacket packet) {
  Close();
  const Page page = UI_CreatePageLayerByFileName(kPage);
  if (!page) return;
  opened = std::move(packet);

  ImageView picture = UI_GetImageView(page, "Picture");
  picture.loadTexture(opened->picture.value_or("ui_button_redbag.png"));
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
