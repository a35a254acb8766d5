/*
 * Builds the rich text that describes a constellation, and the amounts in it.
 * Constellation_GetItemInfoStr joins the name, the exclusive hero, the attributes and the set
 * bonuses from their table rows. Attributes turns a column into lines and takes the conversion of
 * stored amounts as a function, because those of a constellation grow with stars and level through
 * Constellation_GetBuffValue, while those of a set are only scaled. The module at the end connects
 * the text to taps on items.
 */
#include "Constellation/ItemInfo.h"

#include <cmath>
#include <functional>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/ItemInfo.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Text.h"

namespace {
constexpr double kGrowthScale = 10000;  // the tables store growth factors times this
constexpr double kAmountScale = 100;    // the tables store amounts times this

// The empty first text lets a position from 1 to 6 serve as the index.
const char* const kRoman[] = {"", "I", "II", "III", "IV", "V", "VI"};
const char* const kStarColors[] = {"",
                                   "//[{255, 255, 255}]",
                                   "//[{24, 104, 0}]",
                                   "//[{0, 92, 158}]",
                                   "//[{139, 13, 158}]",
                                   "//[{255, 248, 50}]",
                                   "//[{176, 0, 1}]"};

// Gives an empty text outside 1 to count - 1. For kRoman, with its seven texts, that means
// positions such as 0 and 7.
template <size_t count>
std::string At(const char* const (&texts)[count], int index) {
  return index > 0 && index < static_cast<int>(count) ? texts[index] : "";
}

// The slash closes the color's tag, so it is added only together with a color.
std::string Colored(std::string_view color, const std::string& text) {
  return color.empty() || text.empty() ? text : std::string(color) + text + "/";
}

// Returns one line for each entry of an effect's column, such as "Attack+5%".
std::string Attributes(const std::string& column, const std::function<double(double stored)>& value,
                       std::string_view color = {}) {
  std::string text;
  const auto entries = GetEntries(column);
  for (const auto& entry : entries) {
    if (&entry != &entries.front()) text += '\n';
    const zgame::DataRow attribute = GetGameData(DataFileCityAttributes, ToInt(entry[0]));
    if (!attribute) continue;
    const double stored = entry.size() > 1 ? ToNumber(entry[1]) : 0;
    // Only a ValueType of 0 gets the percent sign: a stored 500 that `value` turns into 5 ends in
    // "+5%".
    text += Colored(color, GetGameTextChar(attribute.GetChar("Desc")) + "+" + ToText(value(stored)) +
                               (attribute.GetInt("ValueType") == 0 ? "%" : ""));
  }
  return text;
}

constexpr std::string_view kEffectColumns[] = {"MarchEffect", "SLGPropTransRule", "RPGAttribute"};

double Growth(const std::string& factors, int level) {
  const auto parts = Split(factors, '#');
  // Levels count from 1. With "10000#12000", level 2 gives 1.2, while levels 0 and 3 give 0, which
  // makes the whole amount 0.
  return level > 0 && level <= static_cast<int>(parts.size()) ? ToNumber(parts[level - 1]) / kGrowthScale : 0;
}

void AddLine(std::string& text, const std::string& line) {
  if (!line.empty()) text += line + "\n";
}
}  // namespace

std::string Constellation_PosToRomanNum(int position) { return "(" + At(kRoman, position) + ")"; }

// Players compare the result with the server's amounts. Keep the order of these calculations: it decides the last digit.
double Constellation_GetBuffValue(const zgame::DataRow& constellation, int star, int level, double stored) {
  const double starGrowth = Growth(constellation.GetChar("StarGrow"), star);
  const double levelGrowth = Growth(constellation.GetChar("LevelGrow"), level);
  // Cuts the amount to hundredths and doesn't round up. A stored 333 with factors of 15000 for the
  // stars and 10000 for the level gives 0.0333 * 1.5 * 1 * 10000 = 499.5, which is cut to 499 and
  // returned as 4.99.
  return std::floor(stored / kGrowthScale * starGrowth * levelGrowth * kGrowthScale) / kAmountScale;
}

std::string Constellation_GetSetDetailStr(int pieces, const zgame::DataRow& set, std::string_view title,
                                          std::string_view color) {
  const char* column = pieces == 2 ? "Set2Effect" : pieces == 4 ? "Set4Effect" : nullptr;
  // For numbers other than 2 and 4 the row stays empty. As with an effect that isn't in the table,
  // the result is then "", without even the title.
  const zgame::DataRow effect = column ? GetGameData(DataFileStarsEffect, set.GetInt(column)) : zgame::DataRow();
  if (!effect) return "";
  std::string text;
  if (!title.empty()) text = Colored(color, GameTextStringReplace(title, pieces, 1));
  // Puts the line break before a part, and only if there is text already, so a missing title or an
  // empty column leaves no empty line.
  const auto add = [&](const std::string& part) {
    if (!part.empty()) text += (text.empty() ? "" : "\n") + part;
  };
  // Stars and level play no part in set bonuses: a stored 500 is simply 5.
  for (std::string_view attributes : kEffectColumns)
    add(Attributes(
        effect.GetChar(attributes), [](double stored) { return stored / kAmountScale; }, color));
  const std::string special = effect.GetChar("SPText");
  if (!special.empty()) add(Colored(color, GetGameTextChar(special)));
  return text;
}

std::string Constellation_GetItemInfoStr(int id, int star, int level) {
  const zgame::DataRow constellation = GetGameData(DataFileStars, id);
  if (!constellation) return "";
  std::string text = At(kStarColors, star) + GetGameTextChar(constellation.GetChar("name")) +
                     Constellation_PosToRomanNum(constellation.GetInt("position")) + "/\n";
  const zgame::DataRow hero = GetGameData(DataFileHeroBase, constellation.GetInt("Exclusive"));
  if (hero) {
    AddLine(text,
            Colored(kStarColors[1], GetGameTextChar(hero.GetChar("Name")) + GetGameTextChar("LC_HERO_Hero_Star_Exclusive")));
  }
  text += " \n";
  // Without a preview the table names no attributes to list, so a general text takes their place.
  if (const int preview = constellation.GetInt("PreviewEffect"); preview > 0) {
    const zgame::DataRow effect = GetGameData(DataFileStarsEffect, preview);
    for (std::string_view column : kEffectColumns) {
      // Capturing by reference works because Attributes calls the function only before it returns.
      AddLine(text, Attributes(effect.GetChar(column), [&](double stored) {
                return Constellation_GetBuffValue(constellation, star, level, stored);
              }));
    }
  } else {
    AddLine(text, GetGameTextChar("LC_HERO_Hero_Star_Random_Attri"));
  }
  text += " \n";
  if (const zgame::DataRow set = GetGameData(DataFileStarsSet, constellation.GetInt("Set"))) {
    for (int pieces : {2, 4})
      AddLine(text, Constellation_GetSetDetailStr(pieces, set, GetGameTextChar("LC_HERO_Hero_Star_Set_title")));
  }
  return text;
}

MODULE(Features, ConstellationItem) {
  // The value of the tapped item is the constellation's id; its row holds the stars in ExtParam
  // and the level in ExtParam1.
  ItemInfo_On(ITEM_OP_CONSTELLATION, [](const TappedItem& tapped) {
    const zgame::DataRow& item = tapped.item;
    Util_ShowItemInfoStr(tapped.widget, tapped.withExtra(Constellation_GetItemInfoStr(
                                            tapped.value(), item.GetInt("ExtParam"), item.GetInt("ExtParam1"))));
  });
}
