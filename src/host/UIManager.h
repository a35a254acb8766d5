#pragma once
#include "host/Action.h"
#include "host/Widget.h"

namespace zgame {

// What is meant where nothing is said. Who chooses includes the family itself (Enum/Zorder.h, Enum/Page.h).
inline constexpr int kPageLayer = 3;   // enZorderUI
inline constexpr int kAtOnce = 0;      // EUIOpenAction_None, EUICloseAction_None
inline constexpr int kShrinkAway = 1;  // EUICloseAction_Lessen

// An open page; its name is that of its layout ("UI/Tavern" stands in layouts/UI/Tavern.layout).
class Page : public Layout {
 public:
  ZGAME_WIDGET(Page, Layout)
  int getZorder() const;                // its layer
  void setVisible(bool visible) const;  // a hidden page is never the top one
  // EUIWidgetFlag_ values
  void addSubFlag(int flag) const;
  void removeSubFlag(int flag) const;
  bool hasSubFlag(int flag) const;
};

// The pages on their layers. A page that still plays its close action is present but no longer open.
class CUIManger {
 public:
  static CUIManger& GetInstance();

  // A page that is already open comes on top and is returned.
  Page CreatePageLayerByFileName(std::string_view name, int openAction = kAtOnce, int zorder = kPageLayer,
                                 bool except = false);
  // The widgets of a layout on no layer, for the caller to add where he wants them.
  Page CreatePageLayer(std::string_view name, bool moveAnchor = true);

  Page GetPageLayerByName(std::string_view name, bool openOnly = true) const;
  Page GetCurPageLayer() const;  // the top one of enZorderUI
  bool IsCurPageLayerByName(std::string_view name) const;
  bool HasPageLayer(std::string_view name) const;
  bool IsPageVisiableByZorder(int zorder) const;
  std::vector<Page> GetPages() const;  // all that are open, lowest first

  void RefreshCurPageLayer();
  void RefreshAllPageLayer();
  void RefreshPageLayerByName(std::string_view name);
  void SetOnTop(std::string_view name);

  void ClosePageLayerByName(std::string_view name, int closeAction = kAtOnce, double seconds = 0.3, Action end = {});
  void CloseCurPageLayer(int closeAction = kShrinkAway, double seconds = 0.3, Action end = {});
  void CloseAllPageLayerByZOrder(int zorder, bool closeExcepted = false);
  void CloseAllPageLayer(bool closeExcepted = false);

  // Pages that stay when layers are closed: the review of an army battle clears the screen for its replay.
  void AddSLGFightReivewNotClosePage(std::string_view name);
  void ClearSLGFightReivewNotClosePageList();

  ActionTimeline GetMainMenuBarCSBAction() const;

 private:
  void Close(Page page, int closeAction, double seconds, Action end);
  void CloseAll(const std::function<bool(const Page&)>& which);
};

// Widgets of a layout with that tag or name anywhere below a node.
Node GetUIChildByTag(const Node& node, int tag);
Node GetUIChildByName(const Node& node, std::string_view name);

}  // namespace zgame
