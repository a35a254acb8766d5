#pragma once
#include "host/Action.h"
#include "host/Widget.h"

namespace zgame {

// Default arguments of the functions below. Callers that need other values include Enum/Zorder.h and Enum/Page.h.
inline constexpr int kPageLayer = 3;   // enZorderUI
inline constexpr int kAtOnce = 0;      // EUIOpenAction_None, EUICloseAction_None
inline constexpr int kShrinkAway = 1;  // EUICloseAction_Lessen

// A page. Its name is that of its layout: "UI/Hero_Hall" is in layouts/UI/Hero_Hall.layout.
class Page : public Layout {
 public:
  ZGAME_WIDGET(Page, Layout)
  int getZorder() const;                // its layer; -1 if it has none
  void setVisible(bool visible) const;  // a hidden page is never the top page
  // EUIWidgetFlag_...
  void addSubFlag(int flag) const;
  void removeSubFlag(int flag) const;
  bool hasSubFlag(int flag) const;
};

// Opens and closes pages, and orders them in layers. During its close animation, a page exists but is no longer open.
class CUIManger {
 public:
  static CUIManger& GetInstance();

  // Opens a page, or moves it to the top of its layer if it is open. `except`: stays when all pages close, unless
  // `closeExcepted` is set.
  Page CreatePageLayerByFileName(std::string_view name, int openAction = kAtOnce, int zorder = kPageLayer,
                                 bool except = false);
  // Creates the widgets of a layout without opening a page. The caller adds them where they are needed.
  Page CreatePageLayer(std::string_view name, bool moveAnchor = true);

  Page GetPageLayerByName(std::string_view name, bool openOnly = true) const;
  Page GetCurPageLayer() const;  // the top page of the layer enZorderUI
  bool IsCurPageLayerByName(std::string_view name) const;
  bool HasPageLayer(std::string_view name) const;
  bool IsPageVisiableByZorder(int zorder) const;
  std::vector<Page> GetPages() const;  // all open pages, from bottom to top

  void RefreshCurPageLayer();
  void RefreshAllPageLayer();
  void RefreshPageLayerByName(std::string_view name);
  void SetOnTop(std::string_view name);

  void ClosePageLayerByName(std::string_view name, int closeAction = kAtOnce, double seconds = 0.3, Action end = {});
  void CloseCurPageLayer(int closeAction = kShrinkAway, double seconds = 0.3, Action end = {});
  void CloseAllPageLayerByZOrder(int zorder, bool closeExcepted = false);
  void CloseAllPageLayer(bool closeExcepted = false);

  // Pages that stay open when their layer is closed: the replay of an army battle closes the others.
  void AddSLGFightReivewNotClosePage(std::string_view name);
  void ClearSLGFightReivewNotClosePageList();

  ActionTimeline GetMainMenuBarCSBAction() const;

 private:
  void Close(Page page, int closeAction, double seconds, Action end);
  void CloseAll(const std::function<bool(const Page&)>& which);
};

// Return the widget with this tag or name, anywhere below a node.
Node GetUIChildByTag(const Node& node, int tag);
Node GetUIChildByName(const Node& node, std::string_view name);

}  // namespace zgame
