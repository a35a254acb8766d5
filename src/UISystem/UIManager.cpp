/*
 * Opens, finds and closes pages through the page manager and adds sounds, music, animations and
 * listeners. Pages are identified by name, and the listeners are stored under that name rather
 * than with the page object. A request to close plays its sound and goes to the manager. The
 * second half is called by the host: it animates the opening or closing, and UI_ExecuteClosePage
 * then informs the listeners. Buttons that leave a page are also remembered, so that the back key
 * can do the same as a touch.
 */
#include "UISystem/UI.h"

#include <ctime>

#include "Enum/GameState.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/MessageBox.h"
#include "UISystem/PageNews.h"
#include "core/Host.h"
#include "core/Sound.h"
#include "host/Actions.h"
#include "host/Audio.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/Screen.h"
#include "host/calls.h"

using namespace zgame;

namespace {
constexpr std::string_view kBackground = "BGLayout", kWater = "Text_water";
constexpr std::string_view kDiamondShop = "UI/diamond_shop_new";

// The page grows slightly beyond its full size, to 1.01, and then snaps back to 1.
constexpr double kEnlargeBigTime = 0.2, kEnlargeSmallTime = 0.001, kEnlargeMaxScale = 1.01;
constexpr double kFlySeconds = 0.3;
constexpr Point kPackage{590, 980};

// Kept after a logout, because their pages may stay open.
Kept<std::map<std::string, Action, std::less<>>> closeListeners, onTopListeners;
// In contrast to closeListeners, an entry here stays after the page has closed and runs again the
// next time.
Kept<std::map<std::string, void (*)(), std::less<>>> permanentCloseListeners;  // for pages that other features open

// Pairs a button with its action, so that the back key can run the action and check the state of
// the button.
struct ExitButton {
  Node button;
  Action leave;
};
Kept<std::vector<ExitButton>> exitButtons;  // at most one for each page
void (*pageOpened)(std::string_view page) = nullptr;
void (*pageClosed)(std::string_view page) = nullptr;

void PlayCloseSound(const Page& page) {
  // No sound if the page isn't open, closes quietly or closes during loading.
  if (!page || UI_ClosesQuietly(page.getName())) return;
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_Loading) return;
  PlayEffect("UI_GameMenu_Cancel.ogg");
}

// Returns the way from a node's anchor to its center. A size of 200 by 100 gives (100, 50) with
// the anchor in the lower left corner, and (0, 0) with the anchor in the middle.
Point Middle(const Node& node) {
  const Size size = node.getContentSize();
  const Point anchor = node.getAnchorPoint();
  return {(0.5 - anchor.x) * size.width, (0.5 - anchor.y) * size.height};
}

// Covers the pages below while this page opens. Otherwise, a quick second tap would reach the button that opened it.
void CoverScreen(const Page& page, double seconds) {
  const Layout cover = Layout::create();
  cover.setContentSize(Screen_GetVisibleSize());
  cover.setTouchEnabled(true);
  // The order -1 puts the cover behind the page's own controls, which remain usable, but still in
  // front of the pages below.
  page.addChild(cover, -1);
  cover.runAction(Sequence({DelayTime(seconds), CallFunc([](const Node& it) { it.removeFromParent(); })}));
}

// Lets a layout grow out of its center: it starts there with no size and moves back to its place
// while it grows.
void Enlarge(Node layout, double delay, const NodeAction& end) {
  const Point place = layout.getPosition(), middle = Middle(layout);
  const Size size = layout.getContentSize();
  // Half of the excess on each side. With a width of 600 and the anchor on the left, the layout
  // becomes 606 wide and moves 3 further left, so it stays centered.
  const double beyond = (kEnlargeMaxScale - 1) / 2;
  // The scale must be read before the next line sets it to 0, or the layout would grow out of its
  // anchor and not its center.
  layout.setPosition(place + Point{middle.x * layout.getScaleX(), middle.y * layout.getScaleY()});
  layout.setScale(0);
  const NodeAction grow = Spawn({MoveTo(kEnlargeBigTime, place - Point{size.width * beyond, size.height * beyond}),
                                 ScaleTo(kEnlargeBigTime, kEnlargeMaxScale)});
  // The callback runs long after this function has returned, so it holds its own copy of the
  // place. It starts a separate action, and `end` therefore doesn't wait for it.
  const NodeAction settle = CallFunc([place](Node node) {
    node.runAction(Spawn({MoveTo(kEnlargeSmallTime, place), ScaleTo(kEnlargeSmallTime, 1)}));
  });
  layout.runAction(Sequence({DelayTime(delay), grow, settle, end}));
}
}  // namespace

// ---- Opening, finding and closing pages

Page UI_CreatePageLayerByFileName(std::string_view page, int openAction, int zorder, bool except) {
  if (page == kDiamondShop) Util_PlayMusic("BGM_PakageStore.mp3", true);
  const Page opened = GetUIManager().CreatePageLayerByFileName(page, openAction, zorder, except);
  // Reports the page only if it has really opened.
  if (opened && pageOpened) pageOpened(page);
  return opened;
}
static Page SetUpHeader(const Page& page, std::string_view titleKey) {
  for (Control button : {"Back", "Close"})
    if (UI_Find(page, button).getKind() == WidgetKind::Button) UI_CloseOnTouch(page, button);
  if (!titleKey.empty()) Say(page, "Title", titleKey);
  return page;
}
Page UI_OpenPage(std::string_view page, std::string_view titleKey) {
  return SetUpHeader(UI_CreatePageLayerByFileName(page), titleKey);
}
Page UI_OpenAnew(std::string_view name, std::string_view titleKey) {
  // Must be asked before the next line, which opens the page and would make the answer true in any
  // case.
  const bool wasOpen = UI_HasPageLayer(name);
  const Page page = UI_CreatePageLayerByFileName(name);
  if (wasOpen) {
    page.removeAllChildren();
    // The page that is already open stays and receives the controls of a freshly loaded copy,
    // which discards whatever was changed on the old controls.
    for (const Node& control : UI_CreatePageLayer(name, false).getChildren()) page.addChild(control);
    // The old water text was removed with the other controls, so the new one must be filled again.
    UI_SetWater(page);
  }
  return SetUpHeader(page, titleKey);
}
static Page FillScreen(const Page& page) {
  page.addSubFlag(EUIWidgetFlag_HideUnderPage);
  return page;
}
Page UI_OpenFullPage(std::string_view page, std::string_view titleKey) { return FillScreen(UI_OpenPage(page, titleKey)); }
Page UI_OpenFullPageAnew(std::string_view page, std::string_view titleKey) {
  return FillScreen(UI_OpenAnew(page, titleKey));
}
Page UI_CreatePageLayer(std::string_view page, bool moveAnchor) { return GetUIManager().CreatePageLayer(page, moveAnchor); }
Page UI_GetPageLayerByName(std::string_view page, bool openOnly) {
  return GetUIManager().GetPageLayerByName(page, openOnly);
}
// With `create`, the page is visible afterwards, whether it was open, hidden or closed. Without
// it, this is a mere lookup that leaves a hidden page hidden.
Page UI_GetUIMainPage(std::string_view name, bool create) {
  const std::string text(name);
  if (const Page page = UI_GetPageLayerByName(name)) {
    Log("Page " + text + " is open");
    if (create) page.setVisible(true);
    return page;
  }
  if (!create) {
    Log("Page " + text + " isn't open");
    return {};
  }
  Log("Open page " + text);
  return UI_CreatePageLayerByFileName(name, EUIOpenAction_None, enZorderUI, true);
}
// Climbs from parent to parent up to the topmost node. A control that isn't attached to a page
// therefore comes back as its own page.
Page UI_PageOf(const Node& control) {
  const Node parent = control.getParent();
  return parent ? UI_PageOf(parent) : Page(control);
}
Page GetCurPageLayer() { return GetUIManager().GetCurPageLayer(); }
bool UI_IsCurPageLayerByName(std::string_view page) { return GetUIManager().IsCurPageLayerByName(page); }
bool UI_HasPageLayer(std::string_view page) { return GetUIManager().HasPageLayer(page); }
bool UI_HasPageVisiableByZOrder(int zorder) { return GetUIManager().IsPageVisiableByZorder(zorder); }

void CommUIFunc_SetPageDisplayByName(std::string_view page, bool shown) { UI_GetPageLayerByName(page).setVisible(shown); }
void UI_RefreshCurPageLayer() { GetUIManager().RefreshCurPageLayer(); }
void UI_RefreshAllPageLayer() { GetUIManager().RefreshAllPageLayer(); }
void UI_RefreshPageLayerByName(std::string_view page) { GetUIManager().RefreshPageLayerByName(page); }

void UI_CloseCurPageLayer(int closeAction, double seconds, Action end) {
  PlayCloseSound(GetCurPageLayer());
  GetUIManager().CloseCurPageLayer(closeAction, seconds, std::move(end));
}
void UI_ClosePageLayerByName(std::string_view page, int closeAction, double seconds, Action end) {
  const std::string name(page);  // a copy: `page` may be the page's own name
  // The sound comes first, because it depends on the page and its name, which can't be looked up
  // once the page is gone.
  PlayCloseSound(UI_GetPageLayerByName(name));
  GetUIManager().ClosePageLayerByName(name, closeAction, seconds, std::move(end));
  MessageBox_PageClosed(name);
}
void UI_CloseOnTouch(const Page& page, Control control) {
  // The listener holds the name and not the page, so a touch closes whichever page has that name
  // at that moment.
  OnTouch(page, control, [name = page.getName()] { UI_ClosePageLayerByName(name); });
}
void UI_CloseAllPageLayerByZOrder(int zorder, bool closeExcepted) {
  MessageBox_ClearMessageBoxData();
  for (int pass = 0; pass < 2; ++pass)  // the second pass closes pages that the first one opened
    GetUIManager().CloseAllPageLayerByZOrder(zorder, closeExcepted);
  if (zorder == enZorderUI) GetUIManager().CloseAllPageLayerByZOrder(enZorderAwardDrop);  // pop-ups above these pages
  MessageBox_PageClosed({});
}
void UI_CloseAllPageLayerNoExcept() {
  MessageBox_ClearMessageBoxData();
  for (int pass = 0; pass < 2; ++pass) GetUIManager().CloseAllPageLayer(true);
  MessageBox_PageClosed({});
}

void UI_SetCloseListener(const Page& page, Action closed) {
  // Each name has one such listener, and a later call replaces the earlier one. It is used up when
  // the page closes, so set it again after each opening.
  if (page) (*closeListeners)[page.getName()] = std::move(closed);
}
void UI_OnPageNews(void (*opened)(std::string_view page), void (*closed)(std::string_view page)) {
  pageOpened = opened;
  pageClosed = closed;
}
// Takes a name, so it can be registered before the page has ever been opened.
void UI_SetCloseListener(std::string_view page, void (*closed)()) { (*permanentCloseListeners)[std::string(page)] = closed; }

void UI_LeaveOnTouch(const Node& parent, Control control, Action leave) {
  const Node button = UI_GetNode(parent, control);
  if (!button) return;
  // The action is copied here, because the last line of this function moves the original into the
  // list.
  button.addTouchEventListener(leave);
  const Page page = UI_PageOf(button);
  page.addSubFlag(EUIWidgetFlag_KeepOnBack);
  // Drops entries whose button no longer exists as well as the earlier one of this page, so the
  // back key finds at most one button per page.
  std::erase_if(*exitButtons, [&](const ExitButton& exit) { return !exit.button || UI_PageOf(exit.button) == page; });
  exitButtons->push_back({button, std::move(leave)});
}
// Returns whether the top page has a registered exit button. It is also true if the button is
// hidden or disabled: the key then does nothing, just as a touch would.
bool UI_LeaveByBackKey() {
  const Page page = Screen_GetTopPage();
  const auto exit =
      std::ranges::find_if(*exitButtons, [&](const ExitButton& one) { return one.button && UI_PageOf(one.button) == page; });
  if (exit == exitButtons->end()) return false;
  // A copy, because the action may close the page or register another button, which changes the
  // list while the action is running.
  const Action leave = exit->leave;
  if (exit->button.isShown() && exit->button.isEnabled() && exit->button.isTouchEnabled()) leave();
  return true;
}

void UI_SetOnTopListener(const Page& page, Action onTop) {
  // Stays until the page closes and runs each time the page comes to the top. A later call
  // replaces it.
  if (page) (*onTopListeners)[page.getName()] = std::move(onTop);
}

void UI_AddSLGFightReivewNotClosePage(std::string_view page) { GetUIManager().AddSLGFightReivewNotClosePage(page); }
void UI_ClearSLGFightReivewNotClosePageList() { GetUIManager().ClearSLGFightReivewNotClosePageList(); }

bool UI_ClosesQuietly(std::string_view page) {
  // Names are compared exactly, including upper and lower case, so a renamed page must be renamed
  // here too.
  constexpr std::string_view kQuiet[] = {"UI/Waiting_connect", "UI/UI_Reward_Res_Show", "UI/UI_Reward_Item_Show",
                                         "UI/UI_Tips",         "UI/Building_complete",  "UI/ui_logo",
                                         "UI/ui_splash"};
  return std::find(std::begin(kQuiet), std::end(kQuiet), page) != std::end(kQuiet);
}

// ---- Functions that the host calls

void UI_PlayOpenAction(const Page& page, int openAction, double seconds, double delay, const Action& end) {
  Node layout = page.findByName(kBackground);
  // A page without this layout opens without an animation or a cover, and `end` doesn't run.
  if (!layout) return;
  const Point place = layout.getPosition();
  const auto [width, height] = layout.getContentSize();
  const NodeAction ended = CallFunc(end);
  // Covers the waiting time as well: a delay of 0.1 and an animation of 0.3 seconds block touches
  // for 0.4.
  CoverScreen(page, delay + seconds);
  // Places the layout at a distance from its final position and slides it back after the delay. A
  // start of {-width, 0} is exactly one layout width to the left.
  const auto moveIn = [&](Point from, NodeAction (*ease)(NodeAction)) {
    layout.setPosition(place + from);
    layout.runAction(Sequence({DelayTime(delay), ease(MoveTo(seconds, place)), ended}));
  };
  switch (openAction) {
    // Uses the fixed enlarging times above and takes only the delay from the caller.
    case EUIOpenAction_Enlarge: return Enlarge(layout, delay, ended);
    case EUIOpenAction_MoveIn_Left: return moveIn({-width, 0}, EaseBackOut);
    case EUIOpenAction_MoveIn_Right: return moveIn({width, 0}, EaseBackOut);
    case EUIOpenAction_MoveIn_Top: return moveIn({0, height}, EaseBounceOut);
    case EUIOpenAction_MoveIn_Bottom: return moveIn({0, -height}, EaseBackOut);
    case EUIOpenAction_FadeIn:
      layout.setOpacity(0);
      return layout.runAction(Sequence({DelayTime(delay), FadeIn(seconds), ended}));
    case EUIOpenAction_Move_Right_Left:
      // Half of the time for the way out and half for the way back, so the whole movement takes
      // `seconds` and ends where it began.
      return layout.runAction(Sequence({DelayTime(delay), EaseExponentialOut(MoveBy(seconds / 2, {width, 0})),
                                        EaseExponentialOut(MoveBy(seconds / 2, {-width, 0})), ended}));
    default: return layout.runAction(Sequence({DelayTime(delay), ended}));
  }
}

void UI_ClosePageLayerAnimated(const Page& page, int closeAction, double seconds, const Action& end) {
  Node layout = page.findByName(kBackground);
  if (!layout) return;
  const auto [width, height] = page.getContentSize();
  // Appends `end` to the animation, so the page isn't finished with before the movement is over.
  const auto run = [&](const NodeAction& animation) { layout.runAction(Sequence({animation, CallFunc(end)})); };
  switch (closeAction) {
    case EUICloseAction_Lessen:
      // Runs at the same time as the scaling below and moves the layout so that it shrinks towards
      // the middle. It goes without `end`, which would otherwise run twice.
      layout.runAction(EaseBackIn(MoveBy(seconds, Middle(page))));
      return run(EaseBackIn(ScaleTo(seconds, 0.001)));
    case EUICloseAction_MoveOut_Left: return run(EaseExponentialIn(MoveBy(seconds, {-width, 0})));
    // MoveTo takes a fixed target, so the layout also goes to x = 0, whereas the case for the left
    // moves it relative to its present place.
    case EUICloseAction_MoveOut_Top: return run(EaseExponentialIn(MoveTo(seconds, {0, height})));
    case EUICloseAction_MoveOut_Bottom: return run(EaseExponentialIn(MoveTo(seconds, {0, -height})));
    case EUICloseAction_FadeOut: return run(FadeOut(seconds));
    case EUICloseAction_FlyToPackage:
      // The flight has its own duration, and `seconds` has no effect here.
      return run(Spawn({EaseBackIn(MoveTo(kFlySeconds, kPackage)), EaseBackIn(ScaleTo(kFlySeconds, 0.01))}));
    default: return;
  }
}

void UI_ExecuteClosePage(const Page& page) {
  // A copy of the name, because it is still needed after the listeners have run.
  const std::string name = page.getName();
  // Must go before the listeners run, so that one of them can set a new listener if it opens the
  // page again.
  onTopListeners->erase(name);
  if (name == kDiamondShop) Util_PlayMusicPer();
  if (pageClosed) pageClosed(name);
  if (const auto closing = permanentCloseListeners->find(name); closing != permanentCloseListeners->end()) closing->second();
  // Looked up after the permanent listener has run, so a listener that this one has just set is
  // found as well.
  const auto listener = closeListeners->find(name);
  if (listener == closeListeners->end()) return;
  // Runs a copy, because the listener may set another one for the same page and thereby replace
  // the stored action in the middle of its run.
  if (const Action closed = listener->second) closed();
  closeListeners->erase(name);  // also if the listener has set a new one
}

void UI_ExecuteSetOnTop(const Page& page) {
  const auto listener = onTopListeners->find(page.getName());
  if (listener == onTopListeners->end()) return;
  // A copy for the same reason as in UI_ExecuteClosePage. The entry isn't removed, so it runs
  // again the next time.
  if (const Action onTop = listener->second) onTop();
}

// The symbols are nearly invisible (see calls.h).
void UI_SetWater(const Page& page) {
  Text water(page.findByName(kWater));
  if (!water) return;
  // The server time is in milliseconds, while localtime_r expects seconds.
  const std::time_t seconds = GetCurrServerTime() / 1000;
  std::tm local{};
  // Converts to the time zone of the device, so the hour in the text is the player's local hour,
  // from 0 to 23.
  localtime_r(&seconds, &local);
  water.setString(Int2BinSymbol(local.tm_hour));
  water.setOpacity(2);
  water.setColor({0, 0, 0});
}

void UI_SetButton(const Node& parent, Control button, Control caption, std::string_view textKey, NodeHandler touched) {
  Button control = UI_GetButton(parent, button);
  // The caption is a control inside the button, so the button is the parent for the search.
  Say(control, caption, textKey);
  control.addTouchEventListener(std::move(touched));
}
