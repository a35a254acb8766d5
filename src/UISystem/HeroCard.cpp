/*
 * Puts an animated portrait and an optional glow in the centre of a card. Both are children with
 * fixed tags, by which the next call finds and removes them.
 */
#include "UISystem/HeroCard.h"

#include "Enum/DataFile.h"
#include "Enum/Loading.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/OldSprite.h"
#include "host/Particle.h"

namespace {
enum { kPortrait = 993, kGlow = 194250 };
constexpr int kAbove = 999;
}  // namespace

void CommUIFunc_SetHeroBigCard(int heroId, Node card) {
  const zgame::DataRow hero = GetGameData(DataFileHeroBase, heroId);
  // An unknown hero leaves the card as it was.
  if (!card || !hero) return;
  const Point centre{card.getContentSize().width / 2, card.getContentSize().height / 2};

  card.removeChildByTag(kPortrait);
  const std::string picture = hero.GetChar("Icon");  // "hero_3.png"
  // "hero_3.png" becomes "hero_3.bsprite". A name without a dot is kept whole, because rfind then
  // returns npos.
  auto portrait = zgame::COldSpriteInstance::create(picture.substr(0, picture.rfind('.')) + ".bsprite",
                                                    enOldSpritePoolHeroHalfPortrait);
  portrait.setTag(kPortrait);
  portrait.setPosition(centre);
  card.addChild(portrait);
  portrait.Play("WholeCard", true);

  // Must come before the return below, or a hero without a glow would keep the glow of the
  // previous one.
  card.removeChildByTag(kGlow);
  const std::string glow = hero.GetChar("Hero_BG_Effect");
  if (glow.empty() || Util_IsBanShuVersion()) return;
  zgame::Particle effect = GetParticleManager().CreateParticleEffect(glow);
  effect.setPosition(centre);
  card.addChild(effect, kAbove, kGlow);
  effect.Play();
}
