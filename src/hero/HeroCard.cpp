/*
 * Creates the decorations of a hero: the animated portrait, the glow behind it and the row of
 * training marks. Portrait and glow are children with fixed tags, so a repeated call finds and
 * replaces its own child and leaves the card's other children alone. The marks are cloned from a
 * template page that is loaded on first use and kept until ClearCommonTemplatePageLayer runs,
 * which is also registered for logout.
 */
#include "hero/HeroCard.h"

#include "Enum/DataFile.h"
#include "Enum/Loading.h"
#include "UISystem/Effect.h"
#include "UISystem/UIManager.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "hero/Growth.h"
#include "hero/HeroLooks.h"
#include "host/Kept.h"
#include "host/OldSprite.h"
#include "host/Particle.h"

namespace {
// Tags by which the old portrait or glow is found. They must differ from the tags of the other
// children of the same node.
enum { kPortrait = 993, kGlow = 194250 };
constexpr int kAbove = 999, kBehind = -1;

constexpr char kTemplates[] = "UI/Template_1";
enum { kMarks = 5 };
Kept<Page> templates;

void SetGlow(Node node, std::string_view effect, Point at, int zOrder) {
  // Removed before the check for an empty name, so an empty effect clears the old glow.
  node.removeChildByTag(kGlow);
  if (effect.empty()) return;
  zgame::Particle glow = GetParticleManager().CreateParticleEffect(effect, true);
  glow.setPosition(at);
  node.addChild(glow, zOrder, kGlow);
  glow.Play();
}

// Ranks 1 to 7 have one mark in the middle. Ranks 8 and 9 have two and three marks of rank 7.
bool HasMark(int rank, int slot) {
  if (rank <= 7) return slot == 3;
  // Rank 8 takes the even slots 2 and 4, and rank 9 the odd slots 1, 3 and 5.
  return slot % 2 == (rank == 9);
}
}  // namespace

void CommUIFunc_SetHeroBigCard(int heroId, Node card) {
  const zgame::DataRow hero = GetGameData(DataFileHeroBase, heroId);
  if (!card || !hero) return;
  const Point centre{card.getContentSize().width / 2, card.getContentSize().height / 2};

  card.removeChildByTag(kPortrait);
  const std::string picture = hero.GetChar("Icon");  // such as "hero_3.png"
  auto portrait =
      zgame::COldSpriteInstance::create(picture.substr(0, picture.rfind('.')) + ".bsprite", enOldSpritePoolHeroHalfPortrait);
  portrait.setTag(kPortrait);
  portrait.setPosition(centre);
  card.addChild(portrait);
  portrait.Play("WholeCard", true);

  // Passing an empty name in this edition still removes a glow that is already there.
  SetGlow(card, Util_IsBanShuVersion() ? "" : hero.GetChar("Hero_BG_Effect"), centre, kAbove);
}

void CommUIFunc_SetHeroQualityPartical(Node node, int quality) {
  SetGlow(node, Hero_Detail_GetQualityPartical(quality), {}, kBehind);
}

Layout CommUIFunc_GetHeroTrainRankIconNode(int heroId, bool gray) {
  const int rank = Hero_Hall_GetHeroTrainRank(heroId);
  // HasMark and the textures cover ranks up to 9, so a higher rank returns null.
  if (heroId <= 0 || rank > 9) return {};
  if (!*templates) templates = UI_CreatePageLayer(kTemplates);
  const Layout row = UI_GetCloneLayout(UI_GetLayout(*templates, "TrainRank"));
  for (int slot = 1; slot <= kMarks; ++slot) {
    ImageView mark = UI_GetImageView(row, slot);
    mark.setVisible(HasMark(rank, slot));
    // Ranks 8 and 9 reuse the picture of rank 7 and differ only in the number of marks.
    mark.loadTexture("icon_score_" + std::to_string(std::min(rank, 7)) + ".png");
    UI_SetGray(mark, gray);
  }
  return row;
}

void CommUIFunc_ClearCommonTemplatePageLayer() { templates = Page(); }

MODULE(Features, HeroCard) {
  Logout_OnCleanUp(LogoutPlace::CommUIFunc_CommonTemplate, CommUIFunc_ClearCommonTemplatePageLayer);
}
