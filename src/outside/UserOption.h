#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "host/Widget.h"

// The player's settings, such as the language, and details about other players.
std::string userOption_Language_GetLanguage();      // such as "en"
int UserOption_language_GetCurrSelLanguageIndex();  // the server's number for the language
std::string userOption_Language_GetCurFlagImage();
std::string UserOption_language_GetFlagImageByFlag(int nation);  // "" if `nation` is 0
void UserOption_language_SetFontTTFByLanguage(std::string_view language);
// Returns how many characters of a text a page has room for; 0 for the default.
int UserOption_language_GetShortenNumByLanguageAndUIType(std::string_view language, int uiType);

// Other players and alliances.
void UserOption_PlayerInfo_Request(int64_t userID);
void UserOption_Click_AllianceInfo(const zgame::Node& control);  // the alliance ID is the control's getIntUserData()
// Shows the description of a title beside a control. `titleType`: TITLE_TYPE_..., or 0 for an ordinary title.
void UserOption_PlayerInfo_ShowTitleInfo(const zgame::Node& control, int titleType, int titleID, int serverID = 0,
                                         int rank = 0);
zgame::Color UserOption_rank_GetColor(int godID);

void UserOption_FastUseOrBuyFaith();                // lets the player choose another god, free or for an item
zgame::Node UserOption_FaithCreateSpritInstance();  // the figure on the page where a player chooses a god; can be empty
void UserOption_SignOpenModifyOK();                 // called when the signature was changed
void OptionPage_OpenMusicOption();
void OptionPage_RefreshUserName();
void OptionPage_RefreshDiamond();
void OptionPage_RefreshMusicDiamond();
void UserOption_RefreshChangeGodItemPage();  // refreshes the page with the items that change the god

void OpitonPage_Close();
void UserOption_PushClose();
void UserOption_rank_ClosePage();
void UserOption_rank_PerClear();

// ---- Only for stand-in pages
void UserOption_language_Select(std::string_view language);
void OptionPage_Open();
