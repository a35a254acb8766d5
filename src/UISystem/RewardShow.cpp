/*
 * Shows rewards in pop-ups and lets their icons fly to the resource counters or to the bag. The
 * pop-up functions share PopUp: they add a panel for each reward they show, arrange the panels and
 * play the animation, whose callbacks start the flights and close the page. Each flight borrows a
 * node from a cache in StartFlight and gives it back in EndFlight. Flights to the bag need the
 * target that RewardShow_FlyTo sets, so it must be called before them.
 */
#include "UISystem/RewardShow.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/ObjCache.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UI.h"
#include "host/Actions.h"
#include "host/Audio.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "protobuf/common.pb.h"
#include "protobuf/gear3.pb.h"

using namespace zgame;

namespace {
constexpr char kResourcePage[] = "UI/UI_Reward_Res_Show";
constexpr char kItemPage[] = "UI/UI_Reward_Item_Show";  // also for resources and items together
constexpr char kConstellationPage[] = "UI/Hero_Star_Item_Show";

// There are two rows of five panels. The layout has nine anchors for each row, and only their x positions matter.
constexpr int kPanelsPerRow = 5, kMaxPanels = 10;

// Times in seconds. With two panels and no crit, the second panel starts to grow at 0.05 and is
// full at 0.25; the action after the hold runs at 0.75 and the end at 1.05.
constexpr double kCritDelay = 0.2, kBetweenPanels = 0.05, kGrow = 0.2, kHold = 0.5, kAfterHold = 0.3;

// Also a filter: InOrder drops resources whose type isn't listed here.
constexpr int kResourceOrder[] = {RES_EXP, RES_ACTION, RES_FOOD, RES_WOOD, RES_IRON, RES_COIN, RES_DIAMOND, RES_DOMINO};
using ResourceList = std::vector<std::pair<int, int64_t>>;

ResourceList InOrder(const Resources& resources) {
  ResourceList ordered;
  for (int type : kResourceOrder) {
    if (const auto found = resources.find(type); found != resources.end()) ordered.push_back(*found);
  }
  return ordered;
}

// Returns the anchor for a panel. The panels of each row are centered.
std::string AnchorOf(int index, int count) {
  // Panels take every second anchor. In the first row, 3 panels get 1 + (5 - 3) = 3 and so the
  // anchors 3, 5 and 7, around the middle one of 1 to 9. With 7 panels, the first row takes 1, 3,
  // 5, 7 and 9, and the second starts at 2 * 5 + (10 - 7) = 13 and takes 13 and 15, around 14.
  return "Anchor" +
         std::to_string(2 * index + (index < kPanelsPerRow ? 1 + std::max(0, kPanelsPerRow - count) : kMaxPanels - count));
}

// The panels of a pop-up are animated on its page. A new pop-up on the same page closes it first, which ends the animations.
struct PopUp {
  // The page can fail to open, so callers test `page` before they add panels.
  explicit PopUp(const char* name) {
    UI_ClosePageLayerByName(name);
    page = UI_CreatePageLayerByFileName(name);
    for (int panel = 1; panel <= kMaxPanels; ++panel) Show(page, "Panel" + std::to_string(panel), false);
  }

  // Takes the next hidden panel of the layout, so the order of the calls is the order on the page.
  // Callers limit their rewards to kMaxPanels, since there are no more panels.
  Node Add() {
    panels.push_back(UI_GetNode(page, "Panel" + std::to_string(panels.size() + 1)));
    panels.back().setVisible(true);
    return panels.back();
  }

  // Needs at least one panel, because PanelHeight reads the first. Up to five rewards fit in one
  // row, and the background then shrinks to the height of a panel plus a margin.
  void Arrange(size_t rewardCount) {
    const int count = static_cast<int>(panels.size());
    for (int i = 0; i < count; ++i) panels[i].setPositionX(UI_GetNode(page, AnchorOf(i, count)).getPositionX());
    Node background = UI_GetNode(page, "Back");
    if (rewardCount <= kPanelsPerRow) background.setContentSize(background.getContentSize().width, PanelHeight() + 30);
  }

  double PanelHeight() const { return panels[0].getContentSize().height; }
  Point Above(const Node& panel) const { return panel.getPosition() + Point{0, PanelHeight()}; }

  // The badge stays hidden for kCritDelay, then appears at five times its size and shrinks to
  // normal. Only the factors in IsCrit select a picture; for another positive one, the badge keeps
  // the picture it has.
  void ShowCrit(int times) {
    Node badge = UI_GetNode(page, "Crit");
    badge.setVisible(false);
    if (times <= 0) return;
    if (IsCrit(times)) UI_GetImageView(badge, "Times").loadTexture("ui_sign_Crit_" + std::to_string(times) + ".png");
    badge.setScale(5);
    badge.runAction(Sequence({DelayTime(kCritDelay), zgame::Show(), ScaleTo(0.1, 1)}));
  }
  static bool IsCrit(int times) { return times == 2 || times == 3 || times == 5 || times == 10; }

  // Starts each panel kBetweenPanels after the one before. The two callbacks run long after the
  // caller's PopUp is gone, so they must hold copies of what they need.
  void Play(double delay, Action afterHold, Action end) {
    for (Node& panel : panels) {
      panel.setScale(0);
      std::vector<NodeAction> steps{DelayTime(delay), ScaleTo(kGrow, 1)};
      // The last panel finishes growing last, so its sequence carries the steps that concern the
      // whole pop-up.
      if (panel == panels.back()) {
        for (const NodeAction& step : {DelayTime(kHold), CallFunc(afterHold), DelayTime(kAfterHold), CallFunc(end)})
          steps.push_back(step);
      }
      panel.runAction(Sequence(std::move(steps)));
      delay += kBetweenPanels;
    }
    PlayEffect("Sfx_rewards.ogg");
  }

  Page page;
  std::vector<Node> panels;
};

void DrawResource(const Node& panel, int type, int64_t amount) {
  Write(panel, "Value", Short(amount));
  Util_SetIconInWidget(UI_GetImageView(panel, "Icon"), CommUIFunc_GetBigIconByResType(type, amount),
                       CommUIFunc_GetResGradeByAmount(type, amount));
}

constexpr ItemParts kItemPanel{.icon = "Icon", .count = "Value", .tells = false};

void CallIfSet(const Action& shown) {
  if (shown) shown();
}

Kept<std::map<std::string, Action>> followers;
}  // namespace

// ---- Pop-ups

void RewardShowManager_ShowResReward(const Resources& resources, std::optional<int> crit, Action shown) {
  if (resources.empty() || resources.size() > kMaxPanels) return;
  const ResourceList ordered = InOrder(resources);
  // Nothing is left to show, but the caller may be waiting for `shown`, so it runs at once.
  if (ordered.empty()) return CallIfSet(shown);
  PopUp popUp(kResourcePage);
  if (!popUp.page) return;
  for (const auto& [type, amount] : ordered) {
    Node panel = popUp.Add();
    panel.setIntUserData(type);
    DrawResource(panel, type, amount);
  }
  popUp.Arrange(resources.size());
  popUp.ShowCrit(crit.value_or(0));

  // Collects the starting points now, since the flights begin when popUp no longer exists. The
  // types are unique keys of the map, so each has its own point.
  std::map<int, Point> from;
  for (const Node& panel : popUp.panels) from[panel.getIntUserData()] = popUp.Above(panel);
  const auto fly = [ordered, from] {
    for (const auto& [type, amount] : ordered) RewardShowManager_FlyResToSelfPos(type, from.at(type));
  };
  popUp.Play(crit ? kCritDelay : 0, fly, [shown = std::move(shown)] {
    UI_ClosePageLayerByName(kResourcePage);
    CallIfSet(shown);
  });
}

void RewardShowManager_ShowItemReward(const ItemList& items, int crit, Action shown) {
  if (items.empty()) return;
  PopUp popUp(kItemPage);
  if (!popUp.page) return;
  // Only 2, 3, 5 and 10 multiply the counts: a crit of 5 shows 3 items as 15, while a crit of 4
  // leaves 3 and shows no badge.
  const bool isCrit = PopUp::IsCrit(crit);
  const std::vector<ItemCount> first(items.begin(), items.begin() + std::min<size_t>(items.size(), kMaxPanels));
  for (const ItemCount& item : first) {
    Node panel = popUp.Add();
    panel.setIntUserData(item.id);
    // An item that isn't in the table still occupies its panel, and
    // RewardShowManager_FlyItemToBagPos later skips it.
    if (GetGameData(DataFileItem, item.id))
      UI_ShowItem(panel, {item.id, isCrit ? item.count * crit : item.count}, kItemPanel);
    else Log("The reward's item " + std::to_string(item.id) + " isn't in the item table");
  }
  popUp.Arrange(items.size());
  popUp.ShowCrit(isCrit ? crit : 0);

  std::map<int, Point> from;  // for several panels with the same item, the position of the last one
  for (const Node& panel : popUp.panels) from[panel.getIntUserData()] = UI_GetNode(panel, "Icon").getWorldPosition();
  // Unlike resources, items start to fly only at the end. The followers of
  // RewardShowManager_AnimEnd run before `shown`, both after the page has closed.
  popUp.Play(isCrit ? kCritDelay : 0, {}, [first, from, shown = std::move(shown)] {
    for (const ItemCount& item : first) RewardShowManager_FlyItemToBagPos(item.id, from.at(item.id));
    UI_ClosePageLayerByName(kItemPage);
    RewardShowManager_AnimEnd();
    CallIfSet(shown);
  });
}

void RewardShowManager_ShowResItemUnionReward(const google::protobuf::RepeatedPtrField<protocol::ResItemUnion>& rewards,
                                              Action shown) {
  if (rewards.empty()) return;
  Resources resources;
  ItemList items;
  for (const protocol::ResItemUnion& reward : rewards) {
    if (reward.type() == REWARD_RES) resources[reward.id()] = reward.cnt();
    if (reward.type() == REWARD_ITM) items.push_back({reward.id(), reward.cnt()});
  }
  // Only resources and items were collected; rewards of other types get no panel.
  const ResourceList ordered = InOrder(resources);
  if (ordered.empty() && items.empty()) return CallIfSet(shown);
  PopUp popUp(kItemPage);
  if (!popUp.page) return;
  for (const auto& [type, amount] : ordered) DrawResource(popUp.Add(), type, amount);
  // Resources come first and items fill the remaining panels. InOrder returns at most eight
  // resources, so the subtraction can't go below two: eight resources and five items show two of
  // the items.
  items.resize(std::min(items.size(), kMaxPanels - ordered.size()));
  for (const ItemCount& item : items) UI_ShowItem(popUp.Add(), item, kItemPanel);
  popUp.Arrange(rewards.size());
  popUp.ShowCrit(0);

  // A list by panel and not a map by ID, because a resource type and an item ID can be the same
  // number. `fly` must therefore go through resources and items in the order in which their panels
  // were added.
  std::vector<Point> from;
  for (const Node& panel : popUp.panels) from.push_back(popUp.Above(panel));
  const auto fly = [ordered, items, from] {
    size_t at = 0;
    for (const auto& [type, amount] : ordered) RewardShowManager_FlyResToSelfPos(type, from[at++]);
    for (const ItemCount& item : items) RewardShowManager_FlyItemToBagPos(item.id, from[at++]);
  };
  popUp.Play(0, fly, [shown = std::move(shown)] {
    UI_ClosePageLayerByName(kItemPage);
    CallIfSet(shown);
  });
}

void RewardShowManager_ShowConstellationReward(
    const google::protobuf::RepeatedPtrField<protocol::StarEquip>& constellations) {
  if (constellations.empty()) return;
  PopUp popUp(kConstellationPage);
  if (!popUp.page) return;
  // Copies the messages, because the flights start after the caller's list may have changed or
  // gone.
  const std::vector<protocol::StarEquip> first(constellations.begin(),
                                               constellations.begin() + std::min<int>(constellations.size(), kMaxPanels));
  for (const protocol::StarEquip& constellation : first) {
    Node panel = popUp.Add();
    panel.setInt64UserData(constellation.uuid());
    Util_SetConstellationIcon(panel, constellation);
  }
  popUp.Arrange(constellations.size());

  std::map<int64_t, Point> from;
  for (const Node& panel : popUp.panels) from[panel.getInt64UserData()] = panel.getWorldPosition();
  popUp.Play(0, {}, [first, from] {
    for (const protocol::StarEquip& constellation : first)
      RewardShowManager_FlyConstellationToBagPos(constellation, from.at(constellation.uuid()));
    UI_ClosePageLayerByName(kConstellationPage);
  });
}

// Each feature has one action; following again under the same name replaces it. The action must be
// set, because RewardShowManager_AnimEnd calls it without a test.
void RewardShow_Follow(std::string_view feature, Action ended) { (*followers)[std::string(feature)] = std::move(ended); }

void RewardShowManager_AnimEnd() {
  for (const auto& [feature, ended] : *followers) ended();
}

// ---- Flights

namespace {
enum { kFlightBack = 13, kFlightIcon = 999 };

// A function and not a point, so that each flight asks for the current position of the bag.
Kept<Point (*)()> bagPos;

// Returns an empty node if the cache has none to give; callers then leave out the flight, which is
// only decoration.
Node StartFlight(Point from, double scale) {
  Node flight = FlyObjCacheSystem_GetUnusedFromCache();
  if (!flight) return {};
  // A node from the cache can carry the state of its last flight, such as the rotation by 450
  // degrees, so everything a flight changes is set anew.
  flight.stopAllActions();
  flight.setRotation(0);
  flight.setScale(scale);
  flight.setPosition(from);
  Show(flight, kFlightBack, false);
  flight.setVisible(true);
  return flight;
}

void EndFlight(Node flight) {
  // Removes the child that a constellation adds to the icon, or the next flight with this node
  // would show it too.
  UI_GetNode(flight, kFlightIcon).removeChildByTag(kConstellationIcon);
  flight.setScale(1);
  // The node's tag serves as its index in the cache. The release comes last, because the node can
  // be handed out again afterwards.
  FlyObjCacheSystem_ReleaseCacheByIndex(flight.getTag());
}

void FlyToBag(Point from, const std::function<void(const Node& icon)>& draw) {
  Node flight = StartFlight(from, 0.7);
  if (!flight) return;
  Button icon = UI_GetButton(flight, kFlightIcon);
  // Clears the picture of the previous flight before `draw` adds the new one.
  icon.loadTextureNormal("");
  draw(icon);
  // The control point lies half the horizontal distance from the start and 400 above it: from
  // (100, 200) to a bag at (500, 50), it is (300, 600), which makes the path an arc.
  const Point bag = (*bagPos)(), bend{from.x + std::abs(bag.x - from.x) / 2, from.y + 400};
  flight.runAction(Sequence({Spawn({BezierTo(0.8, from, bend, bag), ScaleTo(0.8, 0.8)}), CallFunc(EndFlight)}));
}
}  // namespace

void RewardShow_FlyTo(Point (*bag)()) { bagPos = bag; }

void RewardShowManager_FlyResToSelfPos(int resourceType, Point from) {
  constexpr int kIcons = 5;
  const Point counter = CommUIFunc_GetMainMenuResScreenPositionByResType(resourceType);
  // Five copies leave 0.1 seconds apart and fly for 0.5, so the last one arrives after 0.9
  // seconds. If the cache runs out, the copies already started fly on alone.
  for (int i = 0; i < kIcons; ++i) {
    Node flight = StartFlight(from, 0.5);
    if (!flight) return;
    UI_GetButton(flight, kFlightIcon).loadTextureNormal(CommUIFunc_GetSmallIconByResType(resourceType));
    flight.runAction(
        Sequence({DelayTime(0.1 * i), Spawn({EaseSineIn(MoveTo(0.5, counter)), RotateBy(0.5, 450), ScaleTo(0.5, 0.2)}),
                  CallFunc(EndFlight)}));
  }
}

void RewardShowManager_FlyItemToBagPos(int itemId, Point from) {
  const DataRow item = GetGameData(DataFileItem, itemId);
  // Capturing by reference works because FlyToBag calls `draw` before it returns and doesn't keep
  // it.
  if (item) FlyToBag(from, [&](const Node& icon) { Util_SetIcon(icon, item); });
}
void RewardShowManager_FlyConstellationToBagPos(const protocol::StarEquip& constellation, Point from) {
  FlyToBag(from, [&](const Node& icon) { Util_SetConstellationIcon(icon, constellation); });
}

// ---- One item

void Reward_ShowSpecil(int itemId, int64_t count, std::string_view title) {
  // Static, so that `close`, which outlives this call as a touch handler, can use it without a
  // capture.
  static constexpr char kPage[] = "UI/Special_award";
  const DataRow item = GetGameData(DataFileItem, itemId);
  if (!item) return;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  if (!page) return Log("The page " + std::string(kPage) + " can't be opened");
  const Node panel = UI_GetNode(page, "Panel");
  Util_SetIcon(UI_GetImageView(panel, "Item"), item);
  // A given title is shown as it is, whereas the default is looked up by its text key.
  Write(panel, "Title", title.empty() ? GetGameTextChar("LC_EVENT_Monopoly_GetPrize") : std::string(title));
  Say(panel, "Name", item.GetChar("STR_LC_T"));
  Write(panel, "Count", "x" + std::to_string(count));
  Say(panel, "Caption", "LC_COMMON_Ok");
  const auto close = [] { UI_ClosePageLayerByName(kPage); };
  OnTouch(page, "Close", close);
  OnTouch(panel, "Ok", close);
}
