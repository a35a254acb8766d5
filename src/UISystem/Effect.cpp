#include "UISystem/Effect.h"

#include "core/Host.h"

using zgame::Particle;

zgame::Particle UI_PlayEffect(const Node& holder, std::string_view file, double scale, Plays plays) {
  if (!holder) return {};
  const auto children = holder.getChildren();
  const auto made = std::ranges::find_if(children, [&](const Node& child) {
    return child.getKind() == zgame::WidgetKind::Particle && Particle(child).GetName() == file;
  });
  const bool isNew = made == children.end(), loops = plays == Plays::WithoutEnd;
  Particle effect = isNew ? GetParticleManager().CreateParticleEffect(file, loops) : Particle(*made);
  if (isNew) holder.addChild(effect, -1);
  effect.setScale(scale);
  if (!loops || !effect.IsPlay()) effect.Play();
  return effect;
}

void UI_ShowChestGlow(const Node& node, bool on, double scale) {
  node.setVisible(on);
  if (on) UI_PlayEffect(node, "UI_God_Recommend_Chest.bin", scale);
}

void UI_SetGray(const Node& node, bool gray) { gray ? node.EnableGray() : node.DisableGray(); }
