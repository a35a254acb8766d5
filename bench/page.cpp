// Opens, fills and closes a page with a list of 200 rows with 10 controls each.
#include "Limits.h"
#include "UISystem/UIManager.h"
#include "host/Files.h"
#include "host/LayoutFile.h"

namespace {
constexpr char kPage[] = "UI/List";
// The controls are found by these tags, so the numbers must agree with the layout.
enum { kClose = 2, kList = 3, kRow = 4 };
// Only the first value is given. The others count up from it to kChosen = 20, so a new name in the
// middle would shift all that follow.
enum { kIcon = 11, kName, kPower, kAlliance, kTime, kMark, kGo, kGoCaption, kBar, kChosen };

void Fill(Layout row, int i) {
  const std::string number = std::to_string(i);
  row.setIntUserData(i);
  UI_GetImageView(row, kIcon).loadTexture("ui_icon_head1.png");
  UI_GetText(row, kName).setString("Lord of the northern marches " + number);
  UI_GetTextBMFont(row, kPower).setString(number);
  UI_GetText(row, kAlliance).setString("[ABC]");
  UI_GetTextBMFont(row, kTime).setString("03:25:45");
  UI_GetImageView(row, kMark).setVisible(i % 2 == 0);
  // The listener keeps its own copy of the number, because it lives on after Fill has returned.
  UI_GetButton(row, kGo).addTouchEventListener([i] { benchmark::DoNotOptimize(i); });
  UI_GetText(row, kGoCaption).setString("Go");
  // Fills the bars from 0 to 99.5 percent over the 200 rows.
  UI_GetLoadingBar(row, kBar).setPercent(i / 2.0);
  UI_GetCheckBox(row, kChosen).setSelected(i == 0);
}

void ListPage(benchmark::State& state) {
  zgame::SetLayoutFolder(zgame::GameFolder("/bench"));
  for (auto _ : state) {
    const Page page = UI_CreatePageLayerByFileName(kPage);
    // Only the cost of adding the listener counts here. The page is closed by the call at the end
    // of the round.
    UI_GetButton(page, kClose).addTouchEventListener([] { UI_ClosePageLayerByName(kPage); });
    ListView list = UI_GetListView(page, kList);
    const Layout row = UI_GetLayout(page, kRow);
    for (int i = 0; i < 200; ++i) {
      // The clone is added first and then filled through its index in the list. This works because
      // the list of the new page begins empty, so row i is also item i.
      list.pushBackCustomItem(UI_GetCloneLayout(row));
      Fill(Layout(list.getItem(i)), i);
    }
    list.refreshView();
    if (list.getItemsCount() != 200) state.SkipWithError("The list has too few rows");
    UI_ClosePageLayerByName(kPage);
  }
}
BENCHMARK(ListPage)->Unit(benchmark::kMillisecond);
// Leaves about 15 microseconds for each row.
const Limit limit{"Opening, filling and closing a page with 200 rows, in milliseconds", "ListPage", "", 3};
}  // namespace
