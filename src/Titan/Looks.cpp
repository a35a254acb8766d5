/*
 * Draws titans in cells and on pages: texts, pictures, tints, stars, stamina and effects. Star
 * levels are split into a tier, which selects the picture, and a number of lit symbols, and both
 * star displays share this calculation. UI_ShowTitan reads the titan's row and info without
 * testing them, so callers must leave out titans without a row.
 */
#include "Titan/Looks.h"

#include "Titan/Roster.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "protobuf/titan3.pb.h"

namespace {
constexpr int kSymbols = 3, kTiers = 4;
// Rounds up, so that levels 1 to 3 are tier 1 and 4 to 6 are tier 2. Level 4 gives (4 + 2) / 3 =
// 2, and LitOf then gives 4 - 3 * 1 = 1. Level 0 is tier 1 with nothing lit.
int TierOf(int starLevel) { return starLevel <= 0 ? 1 : (starLevel + kSymbols - 1) / kSymbols; }
int LitOf(int starLevel) { return starLevel - kSymbols * (TierOf(starLevel) - 1); }
}  // namespace

Color Titan_GetNameBGColorByQuality(int quality) { return g_TitanColorTab[quality][200]; }

void Titan_ShowStars(const Node& cell, int starLevel) {
  const int tier = TierOf(starLevel);
  if (tier > kTiers) return;
  for (int i = 1; i <= kSymbols; ++i) {
    const ImageView star = UI_Find<ImageView>(cell, "Star" + std::to_string(i));
    UI_Find<ImageView>(cell, "StarBack" + std::to_string(i)).loadTexture(s_IConStarGrayBG[tier]);
    star.loadTexture(s_IConStarLightBG[tier]);
    star.setVisible(i <= LitOf(starLevel));
  }
}

void Titan_ShowStarGroup(const Node& group, int starLevel) {
  const char* const places[] = {"One", "Two", "Three"};
  for (int i = 1; i <= kSymbols; ++i) {
    const Node place = UI_GetNode(group, places[i - 1]);
    place.setVisible(i == LitOf(starLevel));
    // Levels above 12 would be beyond tier 4, so they keep its picture instead of reading past the
    // last one.
    for (const Node& symbol : place.getChildren())
      ImageView(symbol).loadTexture(s_IConStarLightBG[std::min(TierOf(starLevel), kTiers)]);
  }
}

void UI_ShowTitan(const Node& cell, const Titan& titan) {
  const protocol::BaseTitanInfo& info = *titan.info;
  const int quality = titan.row.GetInt("Type");
  const std::string name = GetGameTextChar(titan.row.GetChar("Name")), level = LevelText(info.level());
  UI_Find<Text>(cell, "Name").setString(name);
  UI_Find<Text>(cell, "Level").setString(level);
  UI_Find<Text>(cell, "Title").setString(level + " " + name);
  UI_Find<Text>(cell, "Power").setString(Short(info.power()));
  UI_Find<ImageView>(cell, "Portrait").loadTexture(titan.row.GetChar("Icon"));
  UI_Find<ImageView>(cell, "Lineup").loadTexture(titan.row.GetChar("Titan_lineup"));
  UI_Find<ImageView>(cell, "StarLevel").loadTexture(CommUIFunc_GetTitanStartIconByStarLv(info.starlv()));
  UI_Find(cell, "Strip").setColor(Titan_GetNameBGColorByQuality(quality));
  if (const Node icon = UI_Find(cell, "Icon")) Util_SetIconInWidget(icon, titan.row.GetChar("Titan_Icon"), quality);
  // The number is both part of the control's name and the index of the shade.
  for (const int picture : {200, 101, 102, 201, 202, 103})
    UI_Find(cell, "Tint" + std::to_string(picture)).setColor(g_TitanColorTab[quality][picture]);
  Titan_ShowStars(cell, info.starlv());
}

void Titan_ShowStamina(const Node& panel, double current, double most, bool broken) {
  constexpr Color kGreen{43, 198, 54}, kYellow{255, 211, 57}, kRed{241, 44, 44};
  const double percent = Percent(current, most);
  const LoadingBar bar = UI_GetLoadingBar(panel, "Bar");
  bar.setPercent(percent);
  // The limits belong to the lower color: exactly 50 % is yellow and exactly 10 % is red.
  bar.setColor(broken || percent <= 10 ? kRed : percent > 50 ? kGreen : kYellow);
}

void Titan_KeepEffect(const Node& holder, std::string_view file) {
  // The node's user data remembers which file is playing. Since a change removes all children, the
  // holder must not contain other controls.
  if (holder.getStringUserData() == file) return;
  holder.setStringUserData(file);
  holder.removeAllChildren();
  if (!file.empty()) UI_LastingEffect(holder, file);
}

void Titan_PlayEffects(const Node& page, const zgame::DataRow& titan) {
  // The row names the front effect first and the back effect second, separated by '#'. With fewer
  // than two names, both controls are emptied.
  const std::vector<std::string> files = Split(titan.GetChar("Titan_BG_Effect"), '#');
  Titan_KeepEffect(UI_GetNode(page, "Front"), files.size() > 1 ? files[0] : "");
  Titan_KeepEffect(UI_GetNode(page, "Back"), files.size() > 1 ? files[1] : "");
}
