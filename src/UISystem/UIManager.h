#pragma once
#include "UISystem/Widgets.h"
#include "host/Action.h"
#include "host/UIManager.h"

using zgame::Page;

// Opens a page, or moves it to the top if it is already open. The name of a page is the name of its layout, which begins
// with "UI/". `except` keeps the page open when the other pages of its layer are closed.
Page UI_CreatePageLayerByFileName(std::string_view page, int openAction = zgame::kAtOnce, int zorder = zgame::kPageLayer,
                                  bool except = false);
// Opens a page with a title, which is a text key. The buttons "Back" and "Close" close the page.
Page UI_OpenPage(std::string_view page, std::string_view titleKey = {});
// Opens a page like UI_OpenPage. If it is already open, new controls replace the old ones with their rows, marks and
// handlers.
Page UI_OpenAnew(std::string_view page, std::string_view titleKey = {});
// Open a page that fills the screen and hides the pages below it.
Page UI_OpenFullPage(std::string_view page, std::string_view titleKey = {});
Page UI_OpenFullPageAnew(std::string_view page, std::string_view titleKey = {});
Page UI_CreatePageLayer(std::string_view page, bool moveAnchor = true);  // creates the controls of a page without opening it
// With openOnly = false, also finds a page that is still closing.
Page UI_GetPageLayerByName(std::string_view page, bool openOnly = true);
Page UI_GetUIMainPage(std::string_view page, bool create = false);
Page GetCurPageLayer();
Page UI_PageOf(const Node& control);  // the page that contains the control
bool UI_IsCurPageLayerByName(std::string_view page);
bool UI_HasPageLayer(std::string_view page);
bool UI_HasPageVisiableByZOrder(int zorder);

void CommUIFunc_SetPageDisplayByName(std::string_view page, bool shown);  // shows or hides an open page
void UI_RefreshCurPageLayer();
void UI_RefreshAllPageLayer();
void UI_RefreshPageLayerByName(std::string_view page);

void UI_CloseCurPageLayer(int closeAction = zgame::kShrinkAway, double seconds = 0.3, Action end = {});
void UI_ClosePageLayerByName(std::string_view page, int closeAction = zgame::kAtOnce, double seconds = 0.3, Action end = {});
void UI_CloseOnTouch(const Page& page, Control control);  // the control is a button or the background of the page
void UI_CloseAllPageLayerByZOrder(int zorder = zgame::kPageLayer, bool closeExcepted = false);
void UI_CloseAllPageLayerNoExcept();

// Sets the function that runs when the page closes, no matter whether by a button, the back key or a change of scene. Works
// only for pages of the layer enZorderUI. Each page has one such function; a new one replaces it.
void UI_SetCloseListener(const Page& page, Action closed);
void UI_SetCloseListener(std::string_view page, void (*closed)());  // runs each time, for a page that another feature opens
// Sets the exit of a page that needs more than closing, such as the end of a battle. `leave` runs when the player taps the
// button. The back key does the same while the player can tap the button.
void UI_LeaveOnTouch(const Node& parent, Control button, Action leave);
bool UI_LeaveByBackKey();  // returns false if the top page has no such exit

void UI_SetOnTopListener(const Page& page, Action onTop);  // runs each time the page becomes the top one again

// Pages that stay open while the replay of an army battle is shown.
void UI_AddSLGFightReivewNotClosePage(std::string_view page);
void UI_ClearSLGFightReivewNotClosePageList();

// Returns whether a page closes without the usual sound.
bool UI_ClosesQuietly(std::string_view page);

// Sets a button's handler, and its caption from the text table. The caption is a control on the button.
void UI_SetButton(const Node& parent, Control button, Control caption, std::string_view textKey, zgame::NodeHandler touched);
