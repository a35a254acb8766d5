/*
 * Builds the page that tells the player where to get an item. The item's row names campaign stages
 * and treasure hunts in one string; hunts that don't drop the item now are left out, and a pack
 * may come first. The page also carries the needed amount, which CloseItemSourceWhenMet later
 * compares with what the player owns.
 */
#include "generalbattle/ItemStages.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/ItemSource.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/GameData.h"
#include "generalbattle/Chapter.h"
#include "hero/HeroPieces.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kPage[] = "UI/Hero_ItemSource";

// Reads IDs separated by '#' and keeps their order, without duplicates or values that aren't
// positive: "12#0#15#12" gives 12 and 15.
std::vector<int> ParseStages(std::string_view list) {
  std::vector<int> stages;
  for (const std::string& stage : Split(list, '#'))
    if (const int id = ToInt(stage); id > 0 && !TableFind(stages, id)) stages.push_back(id);
  return stages;
}
bool CanBeHuntedAt(int stage, int item) {
  return std::ranges::any_of(EventDrops(stage), [=](const ItemCount& drop) { return drop.id == item; });
}

// Stages of event chapters are named by their number alone, the others by chapter and number, with
// a separate text for elite stages.
std::string NameOf(int stage) {
  const int chapter = ChapterOf(stage), number = GetDungeonIndex(stage, chapter);
  if (chapter >= kFirstEventChapter)
    return GameTextStringReplaceTab(GetGameTextChar("LC_MAP_Chapter_50_levelname_1"), {number});
  const char* key = CheckDungeonIsEllite(stage) ? "LC_MAP_Chapter_StageBegin1" : "LC_MAP_Chapter_StageBegin";
  return GameTextStringReplaceTab(GetGameTextChar(key), {chapter, number});
}

ItemWay SourceOf(int stage, int place) {
  return {StagePicture(stage, place), NameOf(stage), EventClickItemSourceOfDungeon, stage};
}

// Adds the first pack that contains the hero of these fragments.
void AddPack(std::vector<ItemWay>& ways, int item) {
  // An item that isn't in this table has no hero to look for, and before the list of packs has
  // arrived there is nothing to search. Both cases add no pack.
  const auto hero = g_hero_PiecesReverse->find(item);
  if (hero == g_hero_PiecesReverse->end() || !g_IAPListInfo) return;
  for (const protocol::IAPPackageInfo& pack : g_IAPListInfo->list()) {
    if (pack.heroid() != hero->second || (pack.type() != IAP_RECOMMEND && pack.type() != IAP_NEWPLAYER_PKG)) continue;
    return ways.push_back({"", GetGameTextChar("LC_COMMON_Titan_GetPath_1"),
                           [kind = pack.kind()] { DiamondShop_GoTo(kind, "LC_OTHER_Bacchus_Festival_WP"); }});
  }
}
}  // namespace

void OpenItemSourcePageToDungeonList(int itemId, int64_t needed) {
  const std::string& sources = GetGameData(DataFileItem, itemId).GetChar("StageID");
  // Campaign stages stand before the ';' and hunts after it: "12#15;90" gives `end` 5, stages 12
  // and 15, and hunt 90. Without a ';' `end` is the length of the string.
  const size_t end = std::min(sources.find(';'), sources.size());
  std::vector<int> stages = ParseStages(std::string_view(sources).substr(0, end));
  // The start is capped at the length, since substr throws beyond it. Without a ';' this leaves an
  // empty list of hunts.
  const std::vector<int> hunts = ParseStages(std::string_view(sources).substr(std::min(end + 1, sources.size())));
  std::ranges::copy_if(hunts, std::back_inserter(stages), [=](int stage) { return CanBeHuntedAt(stage, itemId); });
  // True only if the item has hunts, none of them drops it now, and no campaign stage does either.
  const bool huntIsOver = !hunts.empty() && stages.empty();

  std::vector<ItemWay> ways;
  AddPack(ways, itemId);
  // Places are counted from 1, while `i` starts at 0.
  for (size_t i = 0; i < stages.size(); ++i) ways.push_back(SourceOf(stages[i], static_cast<int>(i) + 1));

  const bool listed = !ways.empty();

  const Page page = ItemSource_Open(itemId, ways);
  if (!page) return;
  // The needed amount is kept on the title for CloseItemSourceWhenMet, which has no other record
  // of it.
  UI_GetNode(page, "Title").setIntUserData(static_cast<int>(needed));
  Show(page, "List", listed);
  Show(page, "Special", !listed);
  if (!huntIsOver) return Say(page, "Special", "LC_HERO_Hero_source");
  const bool hunting = !AccountData_GetEventDungeonInfo()->dungeonlist().empty();
  Say(page, "Special", hunting ? "LC_HERO_Hero_source_1" : "LC_HERO_Hero_source_2");
}

void EventClickItemSourceOfDungeon(const Node& go) {
  if (const int stage = go.getIntUserData(); stage > 0) generalbattle_tryOpenToDungeon(stage, true, true);
}

bool CloseItemSourceWhenMet() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return false;
  const int item = UI_GetNode(page, "Name").getIntUserData(), needed = UI_GetNode(page, "Title").getIntUserData();
  // A needed amount of zero or less means that there is no goal, so the page stays open.
  if (needed <= 0 || Util_GetItemCount(item) < needed) return false;
  UI_ClosePageLayerByName(kPage);
  return true;
}
