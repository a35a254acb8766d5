// An event building on the world map. All players bring one type of resource to it. Each player is rewarded for their own
// contribution.
#include "Enum/Item.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/OtherCommands.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Description.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MarchTime.h"
#include "UISystem/Period.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UI.h"
#include "event/Rewards.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "protobuf/map.pb.h"

using protocol::RebelBuildInfo;

namespace {
// The layout of this page. Its controls are looked up by name in the functions below.
constexpr char kPage[] = "UI/Event_resbuilding";
// The order is part of the text keys: a position plus 1 gives the number at the end of the key.
// RES_IRON at position 2 therefore reads ..._name_3, and moving an entry would swap names.
constexpr int kResources[] = {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN};

// Gives an empty name for a resource outside kResources, so no key with a wrong number is looked
// up.
std::string NameOf(int resource) {
  const auto found = std::find(std::begin(kResources), std::end(kResources), resource);
  if (found == std::end(kResources)) return "";
  return GetGameTextChar("LC_EVENT_Active_Transport_Building_name_" + std::to_string(found - kResources + 1));
}

// Shows the reward of the player's next step or, after the last step, the extra reward.
void ShowNext(const Node& panel, const RebelBuildInfo& building, int64_t own) {
  // Takes the first step in the order of the message, so the steps must rise in points. A step
  // counts as reached when its points are equalled: with steps at 100 and 500 and 100 contributed,
  // the next step is 500 and the text shows 400 missing.
  const auto next =
      std::find_if(building.reward().begin(), building.reward().end(), [=](const auto& step) { return step.point() > own; });
  const bool all = next == building.reward().end();
  // `next` may only be dereferenced if a step was found. An empty list of steps counts as all
  // reached.
  const ItemList items = all ? building.extrareward() : next->items();
  all ? Say(panel, "Step", "LC_EVENT_Active_Transport_Reward_1")
      : Say(panel, "Step", "LC_EVENT_Active_Transport_2", {Short(next->point() - own)});
  Say(panel, "More", "LC_COMMON_Ui_More");
  UI_ShowFirstItems(panel, items, GetGameTextChar("LC_EVENT_EVENT_Monster_siege_8"));
}

void ShowAmounts(const Page& page, const RebelBuildInfo& building, int64_t own) {
  const double filled = Percent(building.curpoint(), building.maxpoint());
  UI_GetLoadingBar(page, "Filled").setPercent(filled);
  // Rounds up to hundredths, so that a tiny first contribution is visible: 0.001 percent becomes
  // 0.01%. The subtracted 1e-9 keeps a floating-point error from lifting an exact value, such as
  // 12.34, to 12.35.
  Write(page, "FilledText", ToText(std::ceil(filled * 100 - 1e-9) / 100) + "%");
  Say(page, "FilledTitle", "LC_EVENT_Active_Transport_4");
  Say(page, "OwnTitle", "LC_EVENT_Active_Transport_1");
  Write(page, "Own", Whole(own));
}
}  // namespace

// Shows nothing if the building has ended by the server's clock or if no object is selected on the
// map.
void WorldMapMsg_OpenRebelBuildingPage(const protocol::RebelTileDetail& rebel, int, int x, int y) {
  if (!rebel.has_buildinfo() || !WildMap_GetTarget().object || rebel.disappeartime() <= zgame::ServerTime()) return;
  const RebelBuildInfo& building = rebel.buildinfo();
  const Page page = TilePage_Open(kPage);
  if (building.needresource().empty()) return;
  const int resource = building.needresource(0).type();
  // The player has no entry before the first contribution, which counts as 0.
  const int64_t own = building.mineresource().empty() ? 0 : building.mineresource(0).amount();
  // A full building accepts no more: the next step and the arrival time are hidden, and the
  // transport button is disabled.
  const bool full = building.curpoint() >= building.maxpoint();
  UI_HelpOnTouch(page, "Help", "LC_EVENT_LuckyCard_Info_Title", "LC_EVENT_Active_Transport_intro");
  UI_ShowPeriod(page, rebel.appeartime(), rebel.disappeartime());
  Write(page, "Title", NameOf(resource));
  UI_GetImageView(page, "Resource").loadTexture(CommUIFunc_GetSmallIconByResType(resource));
  ShowAmounts(page, building, own);
  Show(page, "Full", full);
  Say(page, "Full", "LC_EVENT_Active_Transport_Full");
  Show(page, "Next", !full);
  ShowNext(UI_GetNode(page, "Next"), building, own);
  Show(page, "Arrival", !full);
  Write(page, "Arrival", GetGameTextChar("LC_COMMON_Time_Until_Reach") + GetFormatTimeString(ResourcesArriveIn(x, y)));
  Say(page, "Rewards", "LC_EVENT_Active_Transport_3");
  // Copies the building, because the touch can come long after the message behind the reference is
  // gone.
  OnTouch(page, "Rewards", [building] { WorldMap_OpenResBuildingRewardPage(building.reward(), building.extrareward()); });
  Say(page, "Transport", "LC_COMMON_Transport_Title");
  UI_GetButton(page, "Transport").setEnabled(!full);
  OnTouch(page, "Transport", [=] { WorldmapBuilding_EventBuildingResTransport(ResourcesBut(resource), resource); });
}

void WorldMap_OpenResBuildingRewardPage(const google::protobuf::RepeatedPtrField<protocol::RebelBuildReward>& steps,
                                        const ItemList& extra) {
  std::vector<RewardRow> rows;
  // The extra reward comes first, ahead of the steps in message order, and gets no row if it has
  // no items.
  if (!extra.empty()) rows.push_back({"", GetGameTextChar("LC_EVENT_Active_Transport_Reward_1"), extra});
  for (const protocol::RebelBuildReward& step : steps)
    rows.push_back({"", GameTextStringReplace(GetGameTextChar("LC_EVENT_Active_Transport_Reward_2"), Whole(step.point()), 1),
                    step.items()});
  RewardList_Open("LC_EVENT_EVENT_Monster_siege_8", rows);
}
