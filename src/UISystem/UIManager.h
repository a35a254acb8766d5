#pragma once
#include "UISystem/Widgets.h"
#include "host/Action.h"
#include "host/UIManager.h"

using zgame::Page;

// Pages are opened, found and closed by the name of their layout, which begins with "UI/".
Page UI_CreatePageLayerByFileName(std::string_view page, int openAction = zgame::kAtOnce, int zorder = zgame::kPageLayer,
                                  bool except = false);
// The same with its title, a key; its buttons "Back" and "Close" close it.
Page UI_OpenPage(std::string_view page, std::string_view titleKey = {});
// Without the rows, marks and handlers of an earlier opening, for pages that are filled again while they are open.
Page UI_OpenAnew(std::string_view page, std::string_view titleKey = {});
// One that fills the screen: what lies below it is hidden.
Page UI_OpenFullPage(std::string_view page, std::string_view titleKey = {});
Page UI_OpenFullPageAnew(std::string_view page, std::string_view titleKey = {});
Page UI_CreatePageLayer(std::string_view page, bool moveAnchor = true);   // on no layer: the caller adds it somewhere
Page UI_GetPageLayerByName(std::string_view page, bool openOnly = true);  // false: also one that is still closing
Page UI_GetUIMainPage(std::string_view page, bool create = false);
Page GetCurPageLayer();
Page UI_PageOf(const Node& control);  // on which it stands
bool UI_IsCurPageLayerByName(std::string_view page);
bool UI_HasPageLayer(std::string_view page);
bool UI_HasPageVisiableByZOrder(int zorder);

void CommUIFunc_SetPageDisplayByName(std::string_view page, bool shown);  // an open one
void UI_RefreshCurPageLayer();
void UI_RefreshAllPageLayer();
void UI_RefreshPageLayerByName(std::string_view page);

void UI_CloseCurPageLayer(int closeAction = zgame::kShrinkAway, double seconds = 0.3, Action end = {});
void UI_ClosePageLayerByName(std::string_view page, int closeAction = zgame::kAtOnce, double seconds = 0.3, Action end = {});
void UI_CloseOnTouch(const Page& page, Control control);  // of a button, or of the page's background
void UI_CloseAllPageLayerByZOrder(int zorder = zgame::kPageLayer, bool closeExcepted = false);
void UI_CloseAllPageLayerNoExcept();

// What any closing tidies, whoever closes the page: a button, the back key, a change of scene. For pages of enZorderUI. One
// listener a page; a new one replaces it.
void UI_SetCloseListener(const Page& page, Action closed);
void UI_SetCloseListener(std::string_view page, void (*closed)());  // each time, for a page that another feature opens
// The way out of a page that isn't just closed, such as the end of a battle: this button, and the back key with it as long
// as the button can be touched.
void UI_LeaveOnTouch(const Node& parent, Control button, Action leave);
bool UI_LeaveByBackKey();  // false when the page on top has no such way

void UI_SetOnTopListener(const Page& page, Action onTop);  // each time the page comes back on top

void UI_AddSLGFightReivewNotClosePage(std::string_view page);
void UI_ClearSLGFightReivewNotClosePageList();

// Pages that close without the usual sound.
bool UI_ClosesQuietly(std::string_view page);

// A button with its caption, a text of the game that the layout has on it.
void UI_SetButton(const Node& parent, Control button, Control caption, std::string_view textKey, zgame::NodeHandler touched);
