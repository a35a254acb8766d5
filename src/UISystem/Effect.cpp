/*
 * Keeps one particle effect per file name among the children of a holder, so repeated calls reuse
 * it instead of piling up copies. Short effects start again with each call, while lasting ones
 * start only if they aren't playing.
 */
#include "UISystem/Effect.h"

#include "core/Host.h"

using zgame::Particle;

// Returns the holder's effect from this file. Creates it if the holder has none yet.
static Particle EffectOn(const Node& holder, std::string_view file, double scale, bool lasts) {
  if (!holder) return {};
  const auto children = holder.getChildren();
  const auto made = std::ranges::find_if(children, [&](const Node& child) {
    return child.getKind() == zgame::WidgetKind::Particle && Particle(child).GetName() == file;
  });
  const bool isNew = made == children.end();
  // `lasts` counts only at creation. An effect that is found keeps its mode, so don't use one file
  // for both kinds on the same holder.
  const Particle effect = isNew ? GetParticleManager().CreateParticleEffect(file, lasts) : Particle(*made);
  if (isNew) holder.addChild(effect, -1);
  // Applies to a reused effect too.
  effect.setScale(scale);
  return effect;
}

Particle UI_PlayEffect(const Node& holder, std::string_view file, double scale) {
  Particle effect = EffectOn(holder, file, scale, false);
  effect.Play();
  return effect;
}
Particle UI_LastingEffect(const Node& holder, std::string_view file, double scale) {
  Particle effect = EffectOn(holder, file, scale, true);
  if (!effect.IsPlay()) effect.Play();
  return effect;
}

void UI_ShowChestGlow(const Node& node, bool on, double scale) {
  node.setVisible(on);
  if (on) UI_LastingEffect(node, "UI_God_Recommend_Chest.bin", scale);
}

void UI_SetGray(const Node& node, bool gray) { gray ? node.EnableGray() : node.DisableGray(); }
