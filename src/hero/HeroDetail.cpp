#include "hero/HeroDetail.h"

#include "core/Numbered.h"
#include "outside/NotAvailable.h"

void Hero_Detail_Open(int heroID, HeroFocus focus, int slot) {
  NotAvailable("Hero_Detail_Open " + std::to_string(heroID) + " " + std::to_string(focus) + " " + std::to_string(slot));
}

std::string_view Hero_Detail_GetQualityPartical(int quality) {
  constexpr std::string_view kAwakened = "UI_QualityEff_Orange.bin";
  constexpr Numbered<std::string_view, 13> kEffects{
      {"", "UI_QualityEff_green.bin", "UI_QualityEff_blue.bin", "UI_QualityEff_purple.bin", "UI_QualityEff_yellow.bin",
       "UI_QualityEff_red.bin", kAwakened, kAwakened, kAwakened, kAwakened, kAwakened, kAwakened, kAwakened}};
  return kEffects[quality];
}
