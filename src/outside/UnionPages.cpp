// The buildings of the player's alliance. Their pages say that there are no rallies, chests or research.
#include "Enum/MenuBar.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "gamestate/Ways.h"
#include "host/AccountData.h"
#include "outside/MainMenuBar.h"
#include "outside/Union.h"

namespace {
constexpr char kPage[] = "UI/union_build";

// The text goes into the page that UI_OpenPage returns, so the page has to be opened first.
void OpenEmpty(const char* name, const char* titleKey, const char* noneKey) {
  Say(UI_OpenPage(name, titleKey), "None", noneKey);
}

// The lambdas in the table capture nothing, which is what lets them convert to the plain function
// pointer `enter`.
struct Building {
  const char* titleKey;
  void (*enter)();
};
// The page shows two in each row.
constexpr Building kBuildings[] = {
    {"LC_COMMON_Alliance_Rallies",
     [] { OpenEmpty("UI/rally_list", "LC_COMMON_Alliance_Rallies", "LC_COMMON_Alliance_NoRallies"); }},
    {"LC_COMMON_Alliance_Chests",
     [] { OpenEmpty("UI/union_chests", "LC_COMMON_Alliance_Chests", "LC_COMMON_Alliance_NoChests"); }},
    {"LC_COMMON_Alliance_Research",
     [] { OpenEmpty("UI/union_research", "LC_COMMON_Alliance_Research", "LC_COMMON_Alliance_NoResearch"); }},
    {"LC_ALLIANCE_alliance_world_button2", FindAlliance},
};

void OpenBuildings() {
  // An ID of 0 or less counts as no alliance, so such a player goes to FindAlliance instead.
  if (GetAccountData().GetPlayerAllianceID() <= 0) return FindAlliance();
  const Page page = UI_OpenAnew(kPage);
  Write(page, "Title", Union_GetIDAbbrName().name);
  const ListView rows = UI_GetListView(page, "Buildings");
  // Takes the buildings in pairs: with four entries, i is 0 and then 2, which gives the rows 0-1
  // and 2-3. The number of entries must stay even, or `i + side` would read past the end of the
  // table.
  for (size_t i = 0; i < std::size(kBuildings); i += 2) {
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    for (size_t side = 0; side < 2; ++side) {
      const Building& building = kBuildings[i + side];
      const Node place = UI_GetNode(row, side ? "Right" : "Left");
      Say(place, "Enter", building.titleKey);
      OnTouch(place, "Enter", building.enter);
    }
  }
}
}  // namespace

// Without `openPage` the call does nothing beyond ending the wait.
void Union_MemberReq(bool openPage, bool) {
  Answered();  // closes the caller's spinner, because the page needs no response
  if (openPage) OpenBuildings();
}

MODULE(Pages, UnionPages) { MainMenuBar_OnTouch(MenuBar::kAlliance, OpenBuildings); }
