/*
 * Builds the settings page and keeps the selected language. UserOption_Load does the wiring: the
 * settings entry of the main menu bar opens the page, logout runs a clean-up, and the back key
 * gets handlers for three related pages. OptionPage_Open then fills in the account's name and ID
 * and connects the buttons. The language functions share one stored code, from which the list
 * index and the current flag's file name are worked out on each call. Functions without an effect
 * of their own pass their name to Note or NotAvailable.
 */
#include "ui/UserOption.h"

#include "Enum/AccountKey.h"
#include "Enum/God.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/Text.h"
#include "gamestate/DeviceEvents.h"
#include "gamestate/LogoutCleanup.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "login/AccountCentre.h"
#include "ui/MainMenuBar.h"
#include "ui/MainMenuBarPage.h"
#include "ui/NotAvailable.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/UserOption";
// Tags of the controls on the page. They count up from 2, so kClose is 8; a tag inserted in the
// middle would shift the later ones away from their controls.
enum { kName = 2, kID, kAccount, kAccountCaption, kLogout, kLogoutCaption, kClose };

// The order matters: a code's position, counted from 1, is the index that
// UserOption_language_GetCurrSelLanguageIndex returns.
constexpr std::string_view kLanguages[] = {"en", "de", "fr", "ru", "cn", "zh", "kr",  "jp", "sp", "po",
                                           "it", "nl", "tr", "pls", "id", "thai", "ar", "ro", "fa"};
Kept<std::string> language("en");
}  // namespace

std::string userOption_Language_GetLanguage() { return *language; }
void UserOption_language_Select(std::string_view code) { *language = code; }

// Counts from 1, so "en" gives 1 and "fr" gives 3. A code that isn't in the list also gives 1, the
// same as English.
int UserOption_language_GetCurrSelLanguageIndex() {
  int index = 1;
  for (const std::string_view code : kLanguages) {
    if (code == *language) return index;
    ++index;
  }
  return 1;
}

std::string userOption_Language_GetCurFlagImage() { return "ui_flag_" + *language + ".png"; }
// Nation 12 gives "ui_flag_12.png"; zero and negative numbers give an empty name.
std::string UserOption_language_GetFlagImageByFlag(int nation) {
  return nation > 0 ? "ui_flag_" + std::to_string(nation) + ".png" : "";
}
void UserOption_language_SetFontTTFByLanguage(std::string_view) { Note(__func__); }
int UserOption_language_GetShortenNumByLanguageAndUIType(std::string_view, int) { return 0; }

void UserOption_PlayerInfo_Request(int64_t) { NotAvailable(__func__); }
// The ID to ask for travels as the control's 64-bit user data, so whoever creates the control has
// to store it there first.
void UserOption_Click_PlayerInfo(const zgame::Node& control) {
  UserOption_PlayerInfo_Request(control.getInt64UserData());
}
void UserOption_Click_AllianceInfo(const zgame::Node&) { NotAvailable(__func__); }
void UserOption_PlayerInfo_ShowTitleInfo(const zgame::Node&, int, int, int, int) { Note(__func__); }

zgame::Color UserOption_rank_GetColor(int godID) {
  switch (godID) {
    case enGodApollo: return {210, 164, 22};
    case enGodAres: return {255, 126, 100};
    case enGodAthena: return {63, 159, 214};
    default: return {110, 110, 110};
  }
}

void UserOption_FastUseOrBuyFaith() { Note(__func__); }
void UserOption_FaithCreateSpritInstance() { Note(__func__); }
void UserOption_RefreshChangeGodItemPage() { Note(__func__); }
void UserOption_SignOpenModifyOK() { Note(__func__); }
void OptionPage_Open() {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_GetText(page, kName).setString(GetAccountData().GetStringParam(Account::Name));
  UI_GetText(page, kID).setString("ID: " + std::to_string(Util_GetAccountID()));
  // The lambda is used up within this call. The buttons keep plain function pointers, so no
  // reference to the local page outlives it.
  const auto button = [&](int tag, int caption, const char* key, void (*touched)()) {
    UI_GetText(page, caption).setString(GetGameTextChar(key));
    UI_GetButton(page, tag).addTouchEventListener(touched);
  };
  button(kAccount, kAccountCaption, "LC_POPBOX_Switch_Role_Title", Login_AccountCenterOpen);
  button(kLogout, kLogoutCaption, "LC_OTHER_Acc_button5", Gamelogic_Logout);
  UI_GetButton(page, kClose).addTouchEventListener(OpitonPage_Close);
}
void OptionPage_OpenMusicOption() { NotAvailable(__func__); }
void OptionPage_RefreshDiamond() { Note(__func__); }
void OptionPage_RefreshMusicDiamond() { Note(__func__); }
void OptionPage_RefreshUserName() { Note(__func__); }

void OpitonPage_Close() { UI_ClosePageLayerByName(kPage); }
void UserOption_PushClose() { Note(__func__); }
void UserOption_rank_ClosePage() { Note(__func__); }
void UserOption_rank_PerClear() { Note(__func__); }

void UserOption_Load() {
  MainMenuBar_OnTouch(MenuBar::kSettings, OptionPage_Open);
  Logout_OnCleanUp(LogoutPlace::UserOption_rank, UserOption_rank_PerClear);
  OnClosedByBackKey("UI/UserOption_music", OpitonPage_Close);
  OnClosedByBackKey("UI/UserOption_rank", UserOption_rank_ClosePage);
  OnClosedByBackKey("UI/UserOption_push", UserOption_PushClose);
}
