/*
 * Groups constellations by id, stars and level and fills a page with one cell for each group. The
 * groups live only as long as the call, so the touch handlers of the cells keep copies.
 */
#include "Constellation/ConstellationChest.h"

#include <algorithm>

#include "Constellation/ItemInfo.h"
#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "protobuf/gear3.pb.h"

namespace {
constexpr char kPage[] = "UI/ui_bag_usemoreboxs";

struct Group {
  int id, star, level;
  int amount = 0;
  // Leaves out `amount`: Groups searches with a new group of amount 0, which would otherwise never
  // match one that was already counted.
  bool operator==(const Group& other) const { return id == other.id && star == other.star && level == other.level; }
};

std::vector<Group> Groups(const google::protobuf::RepeatedPtrField<protocol::StarEquip>& constellations) {
  std::vector<Group> groups;
  for (const protocol::StarEquip& constellation : constellations) {
    const Group group{constellation.id(), constellation.star(), constellation.level()};
    auto same = std::ranges::find(groups, group);
    // A new group starts at 0 and the next line counts its first piece. The pieces A, B, A give A
    // with 2 and B with 1, in the order of their first appearance.
    if (same == groups.end()) same = groups.insert(groups.end(), group);
    ++same->amount;
  }
  return groups;
}

void ShowCell(Node cell, const Group& group) {
  ImageView icon = UI_GetImageView(cell, "Icon");
  Util_SetConstellationIconCommon(icon, group.id, group.star, group.level);
  icon.setTouchEnabled(true);
  icon.addTouchEventListener([group](const Node& touched) {
    Util_ShowItemInfoStr(touched, Constellation_GetItemInfoStr(group.id, group.star, group.level));
  });
  Write(cell, "Amount", "x" + std::to_string(group.amount));
  const zgame::DataRow constellation = GetGameData(DataFileStars, group.id);
  if (constellation) Say(cell, "Name", constellation.GetChar("name"));
}
}  // namespace

void Util_StarAwardBoxGettedShow(const google::protobuf::RepeatedPtrField<protocol::StarEquip>& constellations) {
  // While the page is open, another call leaves it as it is.
  if (UI_HasPageLayer(kPage)) return;
  const Page page = UI_OpenPage(kPage);
  Layout panel = UI_GetLayout(page, "Panel");
  Say(panel, "Title", "LC_EVENT_Monopoly_GetPrize");

  const ListView list = UI_GetListView(panel, "List");
  const Layout row = UI_GetLayout(page, "ConstellationRow");
  const std::vector<Group> groups = Groups(constellations);
  for (size_t i = 0; i < groups.size(); ++i) ShowCell(UI_AddCell(list, row, i), groups[i]);
}
