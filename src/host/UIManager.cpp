/*
 * Keeps the open pages in one list, sorted by layer from bottom to top, and decides from it which
 * page is on top and which are hidden. Opening clones a layout and inserts it above the pages of
 * its layer. Closing first marks the page, then removes it at once or after its animation. Methods
 * that can change the top page of enZorderUI note it beforehand, so that NotifyNewTop can tell a
 * page that has newly come to the top.
 */
#include "host/UIManager.h"

#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "host/Actions.h"
#include "host/Kept.h"
#include "host/LayoutFile.h"
#include "host/Log.h"
#include "host/WidgetData.h"
#include "host/calls.h"

namespace zgame {
// The header repeats these enum values to avoid including the enums; the build fails if they drift
// apart.
static_assert(kPageLayer == enZorderUI && kShrinkAway == EUICloseAction_Lessen && kAtOnce == EUIOpenAction_None &&
              kAtOnce == EUICloseAction_None);

namespace {
constexpr double kOpenSeconds = 0.3;
constexpr std::string_view kMainMenuBar = "UI/ui_mainmenubar";

struct Pages {
  std::vector<Page> m_all;  // from bottom to top, including pages that are still closing
  // Names that CloseAllPageLayerByZOrder passes over; CloseAllPageLayer does not look here.
  std::set<std::string, std::less<>> m_keptForReview;

  // Closes the widgets directly, without calling the end actions of the pages.
  ~Pages() {
    for (const Page& page : m_all) CloseWidget(*page.widget());
  }
};
Pages& State() {
  static Kept<Pages> pages;
  return *pages;
}

bool IsClosing(const Page& page) { return ReadExtras(page).m_closing; }
Node Background(const Page& page) { return page.findByName("BGLayout"); }

// Puts the page before the first one of a higher layer, so it lands on top of its own: with layers
// 1, 3, 3, 5, a new 3 goes just before the 5. The page's zorder must be set before.
void Insert(const Page& page) {
  auto& all = State().m_all;
  const auto above =
      std::find_if(all.begin(), all.end(), [&](const Page& other) { return other.getZorder() > page.getZorder(); });
  all.insert(above, page);
}

// The last step of every close. `page` must not refer to an element of m_all, because the erase
// would invalidate it. The end action is copied before the widget that stores it is closed, and
// runs last, when the page is already out of the list.
void RemovePage(const Page& page) {
  if (!page) return;
  std::erase(State().m_all, page);
  const Action end = ReadExtras(page).m_whenClosed;
  CloseWidget(*page.widget());
  if (end) end();
}

Page TopOf(int zorder) {
  Page top;
  for (const Page& page : State().m_all) {
    // Later pages are higher, so the last match wins.
    if (page.getZorder() == zorder && !IsClosing(page) && page.isVisible()) top = page;
  }
  return top;
}
// `before` must be taken before the change. Nothing is called if the top page is the same or the
// layer has none left.
void NotifyNewTop(const Page& before) {
  const Page top = TopOf(enZorderUI);
  if (top && top != before) UI_ExecuteSetOnTop(top);
}
}  // namespace

Page Page::create() { return Page(Layout::create()); }
int Page::getZorder() const { return widget() ? ReadExtras(*this).m_pageZorder : -1; }
void Page::setVisible(bool visible) const {
  // Hiding the top page makes the one below it the top, which is then told.
  const Page before = TopOf(enZorderUI);
  Node::setVisible(visible);
  NotifyNewTop(before);
}
void Page::addSubFlag(int flag) const {
  if (widget()) widget()->extras().m_pageFlags |= flag;
}
void Page::removeSubFlag(int flag) const {
  if (widget()) widget()->extras().m_pageFlags &= ~flag;
}
// With several flags combined, one of them is enough.
bool Page::hasSubFlag(int flag) const { return (ReadExtras(*this).m_pageFlags & flag) != 0; }

CUIManger& CUIManger::GetInstance() {
  static CUIManger manager;
  return manager;
}

Page CUIManger::CreatePageLayer(std::string_view name, bool moveAnchor) {
  const std::shared_ptr<const LayoutFile> layout = FindLayout(name);
  if (!layout) return {};
  Page page(layout->root.clone());
  // The name is what later lookups and closes go by.
  page.setName(name);
  if (moveAnchor) page.setAnchorPoint(0.5, 0.5);  // its position is then that of its middle
  return page;
}

Page CUIManger::CreatePageLayerByFileName(std::string_view name, int openAction, int zorder, bool except) {
  // For a page that is already open, the open action, layer and `except` of this call are ignored.
  if (const Page open = GetPageLayerByName(name)) {
    SetOnTop(name);
    return open;
  }
  RemovePage(GetPageLayerByName(name, false));  // an older page with this name may still play its close animation
  Page page = CreatePageLayer(name, false);
  if (!page) return {};
  WidgetExtras& extras = page.widget()->extras();
  // Must precede Insert, which sorts by it.
  extras.m_pageZorder = zorder;
  extras.m_except = except;
  Insert(page);
  UI_SetWater(page);
  if (openAction != EUIOpenAction_None && Background(page)) {
    // Set while the open animation runs; its callback clears the flag.
    page.addSubFlag(EUIWidgetFlag_HasUIAction);
    UI_PlayOpenAction(page, openAction, kOpenSeconds, 0, [page] { Page(page).removeSubFlag(EUIWidgetFlag_HasUIAction); });
  }
  return page;
}

Page CUIManger::GetPageLayerByName(std::string_view name, bool openOnly) const {
  for (const Page& page : State().m_all) {
    if (page.getName() == name && !(openOnly && IsClosing(page))) return page;
  }
  return {};
}
Page CUIManger::GetCurPageLayer() const { return TopOf(enZorderUI); }
bool CUIManger::IsCurPageLayerByName(std::string_view name) const {
  const Page page = GetCurPageLayer();
  return page && page.getName() == name;
}
bool CUIManger::HasPageLayer(std::string_view name) const { return bool(GetPageLayerByName(name)); }
bool CUIManger::IsPageVisiableByZorder(int zorder) const {
  const std::vector<Page> pages = GetPages();
  return std::any_of(pages.begin(), pages.end(),
                     [&](const Page& page) { return page.getZorder() == zorder && page.isShown(); });
}
std::vector<Page> CUIManger::GetPages() const {
  // A copy, so callers may open or close pages while they go through it.
  std::vector<Page> pages = State().m_all;
  std::erase_if(pages, IsClosing);
  return pages;
}

void CUIManger::RefreshCurPageLayer() { RefreshPageLayerByName(GetCurPageLayer().getName()); }
void CUIManger::RefreshAllPageLayer() {
  for (const Page& page : GetPages()) RefreshPageLayerByName(page.getName());
}
void CUIManger::RefreshPageLayerByName(std::string_view name) {
  if (HasPageLayer(name)) Note("RefreshPageLayer " + std::string(name));  // the released game redraws the page
}

void CUIManger::SetOnTop(std::string_view name) {
  const Page page = GetPageLayerByName(name);
  if (!page) return;
  const Page before = GetCurPageLayer();
  // Taking the page out and inserting it again raises it within its own layer only.
  std::erase(State().m_all, page);
  Insert(page);
  NotifyNewTop(before);
}

// Expects a page with a widget. `end` is stored with the page, so RemovePage finds it whether the
// removal happens now or after the animation.
void CUIManger::Close(Page page, int closeAction, double seconds, Action end) {
  WidgetExtras& extras = page.widget()->extras();
  // Set before the listeners run, so that they no longer find the page among the open ones.
  extras.m_closing = true;
  extras.m_whenClosed = std::move(end);
  if (page.getZorder() == enZorderUI) UI_ExecuteClosePage(page);
  const Node background = Background(page);
  if (closeAction != EUICloseAction_None && background) {
    UI_ClosePageLayerAnimated(page, closeAction, seconds, [page] { RemovePage(page); });
    // With an action running, the callback above removes the page later. Otherwise it is removed
    // below.
    if (background.hasAction()) return;
  }
  RemovePage(page);
}

void CUIManger::ClosePageLayerByName(std::string_view name, int closeAction, double seconds, Action end) {
  const Page page = GetPageLayerByName(name);
  // If the page is missing or already closing, `end` is dropped without a call.
  if (!page) return;
  const Page top = GetCurPageLayer();
  Close(page, closeAction, seconds, std::move(end));
  NotifyNewTop(top);
}
void CUIManger::CloseCurPageLayer(int closeAction, double seconds, Action end) {
  const std::string name = GetCurPageLayer().getName();
  ClosePageLayerByName(name, closeAction, seconds, std::move(end));
}

void CUIManger::CloseAll(const std::function<bool(const Page&)>& which) {
  const Page top = GetCurPageLayer();
  // A copy, because closing changes m_all. Pages that listeners open meanwhile are not in it and
  // stay open.
  const std::vector<Page> pages = State().m_all;
  for (auto page = pages.rbegin(); page != pages.rend(); ++page) {
    if (!*page || !which(*page)) continue;  // a close listener may have closed it already
    if (IsClosing(*page)) {
      // Cuts the close animation short; the page's end action still runs.
      RemovePage(*page);
    } else {
      Close(*page, EUICloseAction_None, 0, nullptr);
    }
  }
  NotifyNewTop(top);
}
void CUIManger::CloseAllPageLayerByZOrder(int zorder, bool closeExcepted) {
  CloseAll([&](const Page& page) {
    return page.getZorder() == zorder && (closeExcepted || !ReadExtras(page).m_except) &&
           !page.hasSubFlag(EUIWidgetFlag_NotCloseAnyWay) && !State().m_keptForReview.contains(page.getName());
  });
}
void CUIManger::CloseAllPageLayer(bool closeExcepted) {
  CloseAll([&](const Page& page) { return closeExcepted || !ReadExtras(page).m_except; });
}

void CUIManger::AddSLGFightReivewNotClosePage(std::string_view name) { State().m_keptForReview.emplace(name); }
void CUIManger::ClearSLGFightReivewNotClosePageList() { State().m_keptForReview.clear(); }

// Without an open menu bar this is an empty timeline, which ignores all calls.
ActionTimeline CUIManger::GetMainMenuBarCSBAction() const { return GetPageLayerByName(kMainMenuBar).getTimeline(); }

// A page can hide the pages below it on its layer. A page on any layer can hide the main menu bar.
bool IsPageShown(const Page& page) {
  // `above` turns true at the page itself, so only pages after it can hide it with HideUnderPage,
  // while the flag for the main menu bar counts from any position. If two pages share a layer and
  // the upper one has HideUnderPage, only the upper one is shown.
  if (!page.isVisible()) return false;
  bool above = false;
  for (const Page& other : State().m_all) {
    if (other == page) {
      above = true;
      continue;
    }
    // A closing page hides nothing, so what lies below is visible during its animation.
    if (IsClosing(other) || !other.isVisible()) continue;
    if (above && other.getZorder() == page.getZorder() && other.hasSubFlag(EUIWidgetFlag_HideUnderPage)) return false;
    if (page.getZorder() == enZorderMainMenuBar && other.hasSubFlag(EUIWidgetFlag_NeedHideMainMenuBar)) return false;
  }
  // Still false if the page is not in the list.
  return above;
}
bool IsMapShown() {
  const auto& all = State().m_all;
  // One open, visible page with the flag is enough to hide the map, whatever its layer.
  return std::none_of(all.begin(), all.end(), [](const Page& page) {
    return !IsClosing(page) && page.isVisible() && page.hasSubFlag(EUIWidgetFlag_HideMapLevel);
  });
}

Node GetUIChildByTag(const Node& node, int tag) { return node.findByTag(tag); }
Node GetUIChildByName(const Node& node, std::string_view name) { return node.findByName(name); }

}  // namespace zgame
