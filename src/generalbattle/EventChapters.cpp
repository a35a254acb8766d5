/*
 * Lists the open treasure hunts, one row per chapter. The opener reduces the event stages in the
 * account data to the highest stage ID of each chapter, then builds a row for each with the first
 * drop, the time left and a button that leads to the stage. If no event chapter is open, a tip
 * appears instead of the page.
 */
#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "generalbattle/ChapterPage.h"
#include "protobuf/chapter3.pb.h"

using protocol::EventDungeonInfo;

// The list of open treasure hunts. Each row opens the last open stage of its chapter.
namespace {
constexpr char kPage[] = "UI/GeneralFight_Dungeon_1_EventList";

Layout MakeRow(const Page& page, const EventDungeonInfo& open) {
  const Layout row = UI_GetCloneLayout(UI_GetNode(page, "Row"));
  if (const ItemList drops = EventDrops(open.dungeonid()); !drops.empty()) {
    Util_SetIconByItemID(UI_GetNode(row, "Icon"), drops[0].id);
    Write(row, "Name", ChapterTitle(open.dungeonid()));
  }
  UI_GetTextBMFont(row, "Time").startTimer(GetSecondsLeft(open.dropendtime()));
  Say(row, "Go", "LC_COMMON_Position");
  // Copies the ID, because the button outlives the event data that `open` refers to.
  OnTouch(row, "Go", [stage = open.dungeonid()] {
    generalbattle_openDungeonPage(stage);
    UI_ClosePageLayerByName(kPage);
  });
  return row;
}
}  // namespace

void GeneralBattleChapterDungeon_OpenEventDungeonList() {
  const Held<protocol::EventDungeonList> events = AccountData_GetEventDungeonInfo();
  if (!events) return;
  if (!HasOpenedEventChapters()) return Tip("LC_MAP_Chapter_50_noopen");
  if (UI_HasPageLayer(kPage)) return;
  std::map<int, const EventDungeonInfo*> last;  // the last open stage of each chapter
  for (const EventDungeonInfo& open : events->dungeonlist()) {
    // `known` refers to the map's entry, which starts as null for a new chapter, so assigning to
    // it updates the map. IDs 3, 5 and 4 in one chapter leave 5.
    const EventDungeonInfo*& known = last[ChapterOf(open.dungeonid())];
    if (!known || open.dungeonid() > known->dungeonid()) known = &open;
  }
  const Page page = UI_OpenPage(kPage, "LC_MAP_Chapter_50");
  Say(page, "None", "LC_MAP_Chapter_50_noone");
  Show(page, "None", last.empty());
  // The pointers lead into the list that `events` holds, so they may only be used within this
  // function.
  for (const auto& [chapter, open] : last) UI_GetListView(page, "List").pushBackCustomItem(MakeRow(page, *open));
}
