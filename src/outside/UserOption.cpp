/*
 * Provides the settings pages, and functions by which other pages get the language, flag images,
 * god colors and title descriptions. The settings button of the main menu bar opens the main page,
 * whose buttons lead on to renaming, the account, logging out, the support desk and a second page
 * of switches. That second page is built from a table, in which each row pairs a getter with a
 * setter and may name a key in the game record. The selected language is one shared string that
 * the language functions read when called.
 */
#include "outside/UserOption.h"

#include "Cinematic/GodSelection.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/God.h"
#include "Enum/MenuBar.h"
#include "Olympus/Titles.h"
#include "UISystem/Description.h"
#include "UISystem/NotAvailable.h"
#include "UISystem/SupportDesk.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Sound.h"
#include "core/Text.h"
#include "gamestate/Download.h"
#include "gamestate/PlayerSwitches.h"
#include "gamestate/SceneResources.h"
#include "host/AccountData.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "login/AccountCentre.h"
#include "outside/Chat.h"
#include "outside/MainMenuBar.h"
#include "outside/Rename.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/UserOption";

// Starts as "en" and changes only through UserOption_language_Select.
Kept<std::string> language("en");
}  // namespace

std::string userOption_Language_GetLanguage() { return *language; }
void UserOption_language_Select(std::string_view code) { *language = code; }

int UserOption_language_GetCurrSelLanguageIndex() { return gamestate_getServerLangInt(*language); }

std::string userOption_Language_GetCurFlagImage() { return "ui_flag_" + *language + ".png"; }
// The number goes into the file name unchanged: nation 3 gives "ui_flag_3.png". Negative numbers
// give an empty string, as 0 does.
std::string UserOption_language_GetFlagImageByFlag(int nation) {
  return nation > 0 ? "ui_flag_" + std::to_string(nation) + ".png" : "";
}
void UserOption_language_SetFontTTFByLanguage(std::string_view) { Note(__func__); }
int UserOption_language_GetShortenNumByLanguageAndUIType(std::string_view, int) { return 0; }

// The player's own ID leads to the settings page, and another positive ID to Chat_Misc_Open. Zero
// and negative IDs are ignored.
void UserOption_PlayerInfo_Request(int64_t userID) {
  if (userID == Util_GetAccountID()) return OptionPage_Open();
  if (userID > 0) Chat_Misc_Open({.id = userID});
}
void UserOption_Click_AllianceInfo(const zgame::Node&) { NotAvailable(__func__); }
void UserOption_PlayerInfo_ShowTitleInfo(const zgame::Node&, int, int titleID, int, int) {
  std::string bonuses;
  for (const std::string& line : Olympus_Job_GetBuffDesc(titleID)) bonuses += (bonuses.empty() ? "" : "\n") + line;
  if (bonuses.empty()) bonuses = GetGameTextChar("LC_TITLE_NoBonus");
  constexpr int kRichText = 1;
  Util_ShowDescription(GetGameTextChar(GetGameData(DataFileTitle, titleID).GetChar("Name_LC")), bonuses, kRichText);
}

zgame::Color UserOption_rank_GetColor(int godID) {
  switch (godID) {
    case enGodApollo: return {210, 164, 22};
    case enGodAres: return {255, 126, 100};
    case enGodAthena: return {63, 159, 214};
    default: return {110, 110, 110};
  }
}

void UserOption_FastUseOrBuyFaith() { cinematic::OpenSelectGod{.isGameState = true}.Run(); }
zgame::Node UserOption_FaithCreateSpritInstance() {
  Note(__func__);
  return {};
}
void UserOption_SignOpenModifyOK() { Note(__func__); }

// The support desk is available only on phones.
static void OpenSupportDesk() {
  if (Util_GetPlatform() == zgame::Platform_PC) return NotAvailable(__func__);
  Util_Helpshift();
}

void OptionPage_Open() {
  const Page page = UI_OpenPage(kPage);
  // Looks up the page by its name, so it must come after UI_OpenPage.
  OptionPage_RefreshUserName();
  Write(page, "ID", "ID: " + std::to_string(Util_GetAccountID()));
  // The touch handler and the text belong to two different controls. Handlers are plain function
  // pointers, so lambdas passed here can't capture anything.
  const auto button = [&](Control tag, Control caption, const char* key, void (*touched)()) {
    Say(page, caption, key);
    OnTouch(page, tag, touched);
  };
  button("Rename", "RenameCaption", "LC_OPTION_Rename", [] { Rename_OpenPage(true); });
  button("Account", "AccountCaption", "LC_POPBOX_Switch_Role_Title", Login_AccountCenterOpen);
  button("Logout", "LogoutCaption", "LC_OTHER_Acc_button5", Login_LogOut);
  button("Switches", "SwitchesCaption", "LC_OPTION_Switches", OptionPage_OpenMusicOption);
  button("Support", "SupportCaption", "LC_COMMON_Mod_3", OpenSupportDesk);
  Show(page, "Red", Util_HelpshiftNewMessage());  // the support desk has answered
}

// ---- Settings of this device

namespace {
constexpr char kSwitchPage[] = "UI/UserOption_music";

// Switching on needs a second call to resume playback, while switching off only passes the flag
// on.
void SetMusic(bool on) {
  Util_SetMusicEnable(on);
  if (on) Util_PlayMusicResume();
}

// One row of the switch page. When the player changes it, the listener calls `set` first and then,
// if there is a `record`, writes the new state to the game record.
struct Switch {
  const char* nameKey;
  std::string_view record;  // key in the game record, for the next start; "" for a setting in g_notFlags
  bool (*isOn)();
  void (*set)(bool on);
};
constexpr Switch kAllSwitches[] = {
    {"LC_OPTION_Music", RecordKey::MusicEnable, Util_IsMusicEnable, SetMusic},
    {"LC_OPTION_Sound", RecordKey::SoundEffEnable, Util_IsSoundEffectEnable, Util_SetSoundEffectEnable},
    {"LC_OPTION_TaskMark", RecordKey::TaskRedEnable, Util_IsTaskRedBarEnable, Util_SetTaskRedBarEnable},
    {"LC_OPTION_Night", RecordKey::NightViewEnable, LoadResource_IsNightViewEnable, LoadResource_SetNightViewEnable},
    {"LC_OPTION_ActionPoints", "", Util_IsAPEnable, Util_SetAPEnable},
    {"LC_OPTION_RebelPoints", "", Util_IsSpearEnable, Util_SetSpearEnable},
    {"LC_OPTION_TileMenu", "", AccountData_GetMapMenuStyleFlag, AccountData_SetMapMenuStyleFlag},
};
}  // namespace

void OptionPage_OpenMusicOption() {
  const Page page = UI_CreatePageLayerByFileName(kSwitchPage);
  Say(page, "Title", "LC_OPTION_Switches");
  OnTouch(page, "Close", OpitonPage_Close);
  ListView list = UI_GetListView(page, "Switches");
  // Empties the list first, so that rows from an earlier opening can't appear twice.
  list.removeAllItems();
  for (const Switch& option : kAllSwitches) {
    const Layout row = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
    Say(row, "Name", option.nameKey);
    CheckBox box = UI_GetCheckBox(row, "Switch");
    // Set before the listener is added, so that showing the current state can't count as a change
    // by the player.
    box.setSelected(option.isOn());
    // The captured reference stays valid after this function returns, because it refers to an
    // element of kAllSwitches, which lives as long as the program. A reference to a local such as
    // `row` would not.
    box.addEventListener([&option](const CheckBox& changed) {
      option.set(changed.isSelected());
      MainMenuBar_RefreshResource();
      if (option.record.empty()) return;  // `set` has saved it
      // The state goes in as 1 or 0, and the record is saved at each change rather than when the
      // page closes.
      SetGameRecordConf(option.record, int{changed.isSelected()});
      SaveGameRecord();
    });
    list.pushBackCustomItem(row);
  }
}
void OptionPage_RefreshUserName() {
  Write(UI_GetPageLayerByName(kPage), "Name", GetAccountData().GetStringParam(Account::Name));
}
void OptionPage_RefreshDiamond() { Note(__func__); }
void OptionPage_RefreshMusicDiamond() { Note(__func__); }
void UserOption_RefreshChangeGodItemPage() { Note(__func__); }

// Closes the page of switches, not the settings page that led to it.
void OpitonPage_Close() { UI_ClosePageLayerByName(kSwitchPage); }
void UserOption_PushClose() { Note(__func__); }
void UserOption_rank_ClosePage() { Note(__func__); }
void UserOption_rank_PerClear() { Note(__func__); }

MODULE(Pages, UserOption) { MainMenuBar_OnTouch(MenuBar::kSettings, OptionPage_Open); }
