/*
 * Works out what the titan on the open page wears, draws its four equipment slots and its series
 * bonuses, and adds up what equipment gives to an attribute. TitanDetail_RefreshEquipPage drives
 * the page: it draws each slot from the worn piece and the pieces that could be worn, then counts
 * the series and fills up to two panels. Several functions take no titan id and ask
 * TitanDetail_Shown instead, so they answer for the shown titan. No results are stored here, so a
 * refresh reads the equipment again.
 */
#include "Titan/WornEquip.h"

#include "Enum/DataFile.h"
#include "Titan/Detail.h"
#include "Titan/EquipBag.h"
#include "Titan/EquipLooks.h"
#include "Titan/EquipReplace.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"

using protocol::TitanEquip;
using zgame::DataRow;

namespace {
constexpr int kPositions = 4, kWholeSeries = 4;

int SeriesOf(const TitanEquip& piece) { return GetGameData(DataFileTitanEquipment, piece.equipid()).GetInt("Series"); }

// Titan equipment requires a senate level. If the level is too low, the player sees a tip instead.
void IfOpen(const Action& go) {
  const int level = TitanDetail_GetTitanEquipForgeLimitLevel();
  TitanEquip_IsOpen() ? go() : Tip("LC_COMMON_Titan_tips_1", {level});
}

// A worn piece shows its icon. An empty slot blinks a plus and shows the red point if there is a
// piece to wear, and turns gray if there is none. The touch handler keeps the values from this
// drawing, so the page needs a refresh after the equipment changes.
void ShowSlot(const Node& slot, int titanId, int position) {
  const TitanEquip worn = TitanDetail_GetWearEquipByPos(position);
  const bool canWear = !TitanEquip_WearableBy(titanId, position).empty(), empty = worn.id() == 0;
  Show(slot, "Piece", !empty);
  if (!empty)
    Util_SetIconInWidget(UI_GetNode(slot, "Piece"),
                         GetGameData(DataFileTitanEquipment, worn.equipid()).GetChar("Equip_Icon"), worn.quality());
  UI_SetGray(UI_GetNode(slot, "Place"), empty && !canWear);
  UI_BlinkMark(UI_GetNode(slot, "Plus"), empty && canWear);
  Show(slot, "RedPoint", empty && canWear);
  OnTouch(slot, "Open", [=] {
    // The senate level is checked at the touch, not when the slot is drawn.
    IfOpen([=] {
      // With neither a worn nor a wearable piece there is nothing to replace, so the touch leads
      // to the forge for this position.
      canWear || !empty ? Titan_EquipmentReplace_OpenPage(position, titanId) : TitanEquipBag_Forge_OpenPage(position);
    });
  });
}

void ShowSeries(const Node& panel, int series, bool full) {
  panel.setVisible(series > 0);
  // Series 0 stands for none: the hidden panel gets neither texts nor a touch handler.
  if (!series) return;
  const TitanSeries looks = g_titanSeries[series];
  TitanDetail_SetSeriesPanel(panel, looks.picture, GetGameTextChar(looks.name) + " ",
                             GetGameTextChar("LC_COMMON_Titan_Helpful_tips_7"),
                             GetGameTextChar("LC_COMMON_Titan_Helpful_tips_8"), full ? kAllInForce : kTwoInForce);
  OnTouch(panel, "Open", [=] { TitanEquipBag_Forge_OpenPage(0, TitanMain_TitanEquipGetSuitInfoById(series)); });
}
}  // namespace

std::vector<TitanEquip> TitanEquip_WearableBy(int titanId, int position) {
  const int level = Titan_GetOwnTitanData(titanId)->level();
  std::vector<TitanEquip> pieces;
  for (const TitanEquip& piece : TitanMain_GetEquipList()) {
    // A piece on this titan counts as free too. For titan 7, a piece with wear 1 and titanid 7
    // passes, but one with wear 1 and titanid 9 doesn't.
    const bool isFree = piece.wear() <= 0 || piece.titanid() == titanId;
    if (piece.pos() == position && isFree &&
        GetGameData(DataFileTitanEquipment, piece.equipid()).GetInt("LevelLimit") <= level)
      pieces.push_back(piece);
  }
  return pieces;
}
std::vector<TitanEquip> TitanDetail_GetNotWearEquipListByPos(int position) {
  return TitanEquip_WearableBy(TitanDetail_Shown().id(), position);
}

TitanEquip TitanDetail_GetWearEquipByPos(int position) {
  const auto worn = TitanEquip_WornBy(TitanDetail_Shown().id());
  const auto found = std::ranges::find(worn, position, &TitanEquip::pos);
  // Without a match the result is a default piece, whose id is 0. ShowSlot recognizes an empty
  // slot by that id.
  return found == worn.end() ? TitanEquip() : *found;
}

// Series are ranked by their first appearance among the worn pieces, not by their count. Pieces of
// the series 3, 5, 3, 3 give inOrder {3, 5} with the counts 3 and 1, so 5 is dropped and the
// result is {3, 0, false}.
WornSeries TitanDetail_GetCurWearSuits() {
  std::map<int, int> counts;
  std::vector<int> inOrder;
  for (const TitanEquip& piece : TitanEquip_WornBy(TitanDetail_Shown().id())) {
    const int series = SeriesOf(piece);
    if (series > 0 && counts[series]++ == 0) inOrder.push_back(series);
  }
  std::erase_if(inOrder, [&](int series) { return counts[series] < 2; });
  // Fills up with 0, so that both elements exist even if no series has two pieces. The count of
  // series 0 is 0, so `full` is then false.
  inOrder.resize(2);
  return {inOrder[0], inOrder[1], counts[inOrder[0]] >= kWholeSeries};
}

std::pair<SeriesBonus, SeriesBonus> TitanDetail_GetBuffTowAndFour(int equipId) {
  const DataRow equip = GetGameData(DataFileTitanEquipment, equipId);
  // Uses the first entry of the column: its first number is the buff ID, its second the value. An
  // empty column gives a bonus of zeros.
  const auto read = [&](std::string_view column) -> SeriesBonus {
    const auto entries = GetNumbers(equip.GetChar(column));
    return entries.empty() ? SeriesBonus() : SeriesBonus{static_cast<int>(entries[0][0]), entries[0][1]};
  };
  return {read("DoubleSeriesBuff"), read("QuadraSeriesBuff")};
}

void TitanDetail_SetSeriesPanel(const Node& panel, std::string_view picture, std::string_view name, std::string_view two,
                                std::string_view four, int kind) {
  constexpr Color kInForce{29, 127, 52}, kNot{141, 132, 127};
  UI_GetImageView(panel, "Picture").loadTexture(picture);
  Write(panel, "SeriesName", name);
  Write(panel, "Two", two);
  Write(panel, "Four", four);
  // The line for two pieces has the active color for either kind; `kind` decides about the line
  // for four.
  UI_GetText(panel, "Two").setTextColor(kInForce);
  UI_GetText(panel, "Four").setTextColor(kind == kAllInForce ? kInForce : kNot);
}

std::map<int, int64_t> GetEquipBuffIdByBuffStr(std::string_view bonuses) {
  std::map<int, int64_t> values;
  // The third part of an entry is ignored. Entries with attribute 0 are skipped, and if an
  // attribute occurs twice, the later value wins.
  for (const auto& [attribute, value, none] : GetNumbers(bonuses))
    if (attribute) values[static_cast<int>(attribute)] = value;
  return values;
}

EquipEffect GetTitanEquipEffectById(int titanId, int attribute) {
  EquipEffect effect{.name = GetGameData(DataFileCityAttributes, attribute).GetChar("Desc")};
  // A piece without this attribute adds 0, because operator[] creates a zero entry in the
  // temporary map.
  for (const TitanEquip& piece : TitanEquip_WornBy(titanId))
    effect.value += GetEquipBuffIdByBuffStr(GetGameData(DataFileTitanEquipment, piece.equipid()).GetChar("Buff"))[attribute];
  return effect;
}

bool Titan_IsRefreshEquip(int titanId) { return titanId == TitanDetail_Shown().id(); }

void TitanDetail_RefreshEquipPage(Page page) {
  if (!page) page = UI_GetPageLayerByName("UI/Titan_Detail");
  if (!page) return;
  const Node panel = UI_GetNode(page, "GearPanel");
  const int titan = TitanDetail_Shown().id();
  for (int position = 1; position <= kPositions; ++position)
    ShowSlot(UI_GetNode(panel, "Slot" + std::to_string(position)), titan, position);
  Say(panel, "ForgeList", "LC_OTHER_Forging_Title");
  OnTouch(panel, "ForgeList", [] { IfOpen([] { TitanEquipBag_ChangeTab(kTitanForge); }); });
  const WornSeries worn = TitanDetail_GetCurWearSuits();
  Say(panel, "SeriesTitle", "LC_EQUIP_Titan_Title_3");
  Show(panel, "NoSeries", !worn.first);
  Say(panel, "NoSeries", "LC_EQUIP_Titan_Title_6");
  ShowSeries(UI_GetNode(panel, "Series1"), worn.first, worn.full);
  // With four positions, a second series has at most two pieces beside the two of the first, so it
  // can't be full.
  ShowSeries(UI_GetNode(panel, "Series2"), worn.second, false);
}
