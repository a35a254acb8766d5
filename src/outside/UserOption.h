#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "host/Widget.h"

// The player's settings, among them his language.
std::string userOption_Language_GetLanguage();      // "en"
int UserOption_language_GetCurrSelLanguageIndex();  // its number on the settings page
std::string userOption_Language_GetCurFlagImage();
std::string UserOption_language_GetFlagImageByFlag(int nation);  // "" for none
void UserOption_language_SetFontTTFByLanguage(std::string_view language);
// How many characters of a text a page has room for; 0: as usual.
int UserOption_language_GetShortenNumByLanguageAndUIType(std::string_view language, int uiType);

// Other players and alliances.
void UserOption_PlayerInfo_Request(int64_t userID);
void UserOption_Click_AllianceInfo(const zgame::Node& control);  // whose ID is the control's getIntUserData()
// A title's tip beside a control; a title type of 0 for an ordinary title.
void UserOption_PlayerInfo_ShowTitleInfo(const zgame::Node& control, int titleType, int titleID, int serverID = 0,
                                         int rank = 0);
zgame::Color UserOption_rank_GetColor(int godID);

void UserOption_FastUseOrBuyFaith();                // another god, for the item that calls him
zgame::Node UserOption_FaithCreateSpritInstance();  // the figure of the page of gods, or none
void UserOption_SignOpenModifyOK();                 // the signature was changed
void OptionPage_OpenMusicOption();
void OptionPage_RefreshUserName();
void OptionPage_RefreshDiamond();
void OptionPage_RefreshMusicDiamond();
void UserOption_RefreshChangeGodItemPage();  // the items for another god

void OpitonPage_Close();
void UserOption_PushClose();
void UserOption_rank_ClosePage();
void UserOption_rank_PerClear();

// ---- Only for stand-in pages
void UserOption_language_Select(std::string_view language);
void OptionPage_Open();
