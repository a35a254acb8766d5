/*
 * Lists the chests of an event in rows with their items, state and progress. ChestLevels_Of
 * translates the server's list into levels, and ChestPage_Show builds the rows anew from them,
 * leaving the state of a row to ShowState.
 */
#include "event/ChestPage.h"

#include <algorithm>

#include "Enum/Task.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "event/ItemLines.h"
#include "protobuf/draw3.pb.h"

namespace {
constexpr size_t kMostItems = 12;

void ShowState(const Node& row, const ChestLevel& level, int type, const ChestLook& look) {
  // Exactly one of Locked, Claimed, Claim and Progress shows. A locked chest counts as not
  // reached, even with enough points.
  const bool reached = !level.locked && level.own >= level.need;
  Show(row, "Locked", level.locked);
  Show(row, "New", level.isNew);
  Show(row, "Claimed", reached && level.claimed);
  Show(row, "Claim", reached && !level.claimed);
  Say(row, "Claim", "LC_EVENT_ComeBack_Signin_Btn_2");
  OnTouch(row, "Claim", [claim = look.claim, type, id = level.id] { claim(type, id); });
  Show(row, "Progress", !level.locked && !reached);
  Say(row, "PointsTitle", look.points);
  Write(row, "Points", Whole(level.own) + "/" + Whole(level.need));
  UI_GetLoadingBar(row, "Bar").setPercent(Percent(level.own, level.need));
}
}  // namespace

std::vector<ChestLevel> ChestLevels_Of(const protocol::TurntableQuestList& list) {
  std::vector<ChestLevel> levels;
  // The chests share the same points, and each compares them with its own requirement. The number
  // shown is one above the index, while a claim passes the index itself.
  for (const protocol::ProChest& chest : list.chests())
    levels.push_back({chest.index(), chest.index() + 1, list.curpoint(), chest.point(), chest.status() != AWARD_UNRECEIVE,
                      chest.items()});
  return levels;
}

void ChestPage_Show(const EventPage& page, const std::vector<ChestLevel>& levels, const ChestLook& look) {
  Say(page, "Title", look.title);
  if (!look.help.empty())
    OnTouch(page, "Help", [title = GetGameTextChar(look.helpTitle), text = GetGameTextChar(look.help)] {
      Util_ShowDescription(title, text);
    });
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const ChestLevel& level : levels) {
    // A chest without items gets no row, but the others keep their numbers.
    if (level.items.empty()) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Write(row, "Level", std::to_string(level.number));
    ItemLines_Show(page, row, {level.items.begin(), level.items.begin() + std::min(level.items.size(), kMostItems)},
                   {"Locked"});
    ShowState(row, level, page.type, look);
    if (level.flashes) UI_PlayEffect(row, "UI_explode_flash.bin");
  }
}
