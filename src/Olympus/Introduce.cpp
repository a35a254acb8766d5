/*
 * Builds the pages that explain the royal city and the temples, and the countdown to the war. An
 * introduction is a list filled from top to bottom: each helper copies a template row of the page
 * and fills it, so the order of the calls is the order on the page. The countdown page shows a
 * single text and is painted again when the royal city changes.
 */
#include "Olympus/Introduce.h"

#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "Enum/Tile.h"
#include "Olympus/CityState.h"
#include "Olympus/OlympusMsg.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "protobuf/monument2.pb.h"

namespace {
constexpr char kPage[] = "UI/Olympus_Introduce", kCountdown[] = "UI/Olympus_Countdown";
constexpr CityState kWar{"ui_button_Wonderfight.png", "LC_COMMON_Olympus_battle_tittle"},
    kPeace{"ui_sign_peace.png", "LC_COMMON_Olympus_peace_tittle"},
    kKingdomWar{"ui_button_Zvz.png", "LC_COMMON_Olympus_KVK_tittle"};

Page OpenIntroduction(std::string_view title) {
  const Page page = UI_OpenAnew(kPage);
  // Without a title, the page keeps what its layout shows.
  if (!title.empty()) Say(page, "Title", title);
  return page;
}

Layout AddRow(const Page& page, Control kind) { return UI_AddRow(UI_GetListView(page, "Rules"), UI_GetNode(page, kind)); }

// Adds a text row that is as high as its text, plus a margin.
void AddText(const Page& page, Control kind, std::string_view textKey) {
  const Layout row = AddRow(page, kind);
  Say(row, "Text", textKey);
  const Text text = UI_GetText(row, "Text");
  // The text is measured only after it has been set. A text 60 high makes a row of 70.
  const double height = text.GetTextRealSize().height, width = text.getContentSize().width;
  text.setContentSize(width, height);
  row.setContentSize(width, height + 10);
}

void AddHeader(const Page& page, const CityState& state) {
  const Layout row = AddRow(page, "Header");
  UI_GetImageView(row, "Icon").loadTexture(state.sign);
  Say(row, "Text", state.text);
}

// Takes finished texts, not keys as AddText does, because a cell can be put together from several
// parts, such as a number and its unit.
void AddColumns(const Page& page, Control kind, std::string_view left, std::string_view right) {
  const Layout row = AddRow(page, kind);
  Write(row, "Left", left);
  Write(row, "Right", right);
  const Text texts[] = {UI_GetText(row, "Left"), UI_GetText(row, "Right")};
  // The higher text sets the height of both columns: heights of 40 and 65 make both texts 65 and
  // the row 75 high.
  const double height = std::max(texts[0].GetTextRealSize().height, texts[1].GetTextRealSize().height);
  for (const Text& text : texts) text.setContentSize(text.getContentSize().width, height);
  row.setContentSize(row.getContentSize().width, height + 10);
}

// Shows how long the royal city must be held in each war. The table lists the first war last.
void AddOccupationTimes(const Page& page) {
  AddColumns(page, "ColumnHead", GetGameTextChar("LC_MAP_Olympus_rule_5"), GetGameTextChar("LC_MAP_Olympus_rule_6"));
  const auto times = GetEntries(GetConstText("MonumentOccupyTime"));
  for (size_t i = 1; i <= times.size(); ++i) {
    // With four entries, `i` = 1 reads index 3 and is named by "LC_MAP_Olympus_win_rule_1", and
    // `i` = 4 reads index 0. The second field is the number of minutes. An entry without it is
    // left out, but its number isn't given to the next one.
    const auto& time = times[times.size() - i];
    if (time.size() > 1)
      AddColumns(page, "Columns", GetGameTextChar("LC_MAP_Olympus_win_rule_" + std::to_string(i)),
                 time[1] + GetGameTextChar("LC_COMMON_Minute"));
  }
}
}  // namespace

void Olympus_Introduce_OpenIntroducePage() {
  const Page page = OpenIntroduction({});
  page.addSubFlag(EUIWidgetFlag_HideMapLevel);
  AddText(page, "Description", "LC_TUT_Olympus forecast");
}

void Olympus_UI_OpenIntroducePage(int templeID) {
  const bool temple = templeID > 0;
  // The numbers at the end of the keys follow the sections: 1 is the description, 2 the war, 3
  // peace and 4 the war of kingdoms. For the royal city, 5 and 6 are the column heads of the table
  // of times.
  const std::string rule = temple ? "LC_MAP_Temple_rule_" : "LC_MAP_Olympus_rule_";
  const Page page = OpenIntroduction(temple ? GetGameData(DataFileMapTemple, templeID).GetChar("Name_Big")
                                            : "LC_OTHER_More_government_title");
  AddText(page, "Description", rule + "1");
  int number = 2;
  for (const CityState& state : {kWar, kPeace, kKingdomWar}) {
    AddHeader(page, state);
    AddText(page, "Rule", rule + std::to_string(number++));
  }
  if (!temple) AddOccupationTimes(page);
}

namespace {
struct TitleText {
  const char *name, *text;
};
// The texts in which the two kinds of temples differ. The sections and their order are the same,
// so one function builds both pages.
struct TopBattleTexts {
  const char *description, *war;
  CityState titles;  // heading of the section about titles
  TitleText title[4];
};
constexpr TopBattleTexts kTemple{"LC_TopBattlefield_temple_detail1",
                                 "LC_TopBattlefield_temple_detail2",
                                 {"icon_wonderRune_31.png", "LC_TopBattlefield_temple_detail4"},
                                 {{"LC_TopBattlefield_temple_button1", "LC_TopBattlefield_temple_button1_detail1"},
                                  {"LC_TopBattlefield_temple_button2", "LC_TopBattlefield_temple_button2_detail1"},
                                  {"LC_TopBattlefield_temple_button3", "LC_TopBattlefield_temple_button3_detail1"},
                                  {"LC_TopBattlefield_temple_button4", "LC_TopBattlefield_temple_button4_detail1"}}};
constexpr TopBattleTexts kFinalTemple{
    "LC_TopBattlefield_Godlord_event_text21",
    "LC_TopBattlefield_Godlord_event_text22",
    {"icon_wonderRune_50.png", "LC_TopBattlefield_Godlord_event_text12"},
    {{"LC_TopBattlefield_Godlord_event_text10", "LC_TopBattlefield_Godlord_event_text16"},
     {"LC_TopBattlefield_Godlord_event_text4", "LC_TopBattlefield_Godlord_event_text17"},
     {"LC_TopBattlefield_Godlord_event_text13", "LC_TopBattlefield_Godlord_event_text18"},
     {"LC_TopBattlefield_Godlord_event_text20", "LC_TopBattlefield_Godlord_event_text19"}}};
}  // namespace

void Olympus_UI_OpenTopBattleIntroducePage(int templeID) {
  constexpr int kFirstFinalTemple = 10;
  // Temple 9 still gets the ordinary texts; temple 10 is the first with the other set.
  const TopBattleTexts& texts = templeID < kFirstFinalTemple ? kTemple : kFinalTemple;
  const Page page = OpenIntroduction(GetMapManager().GetMapTempleNumericInfoByID(templeID, true).GetNameStr());
  AddText(page, "Description", texts.description);
  AddHeader(page, kWar);
  AddText(page, "Rule", texts.war);
  AddHeader(page, kPeace);
  // Both kinds of temples share this text, so it isn't part of TopBattleTexts.
  AddText(page, "Rule", "LC_TopBattlefield_temple_detail3");
  AddHeader(page, texts.titles);
  for (const auto& [name, text] : texts.title) AddColumns(page, "Columns", GetGameTextChar(name), GetGameTextChar(text));
}

// ---- Countdown to the start or end of the war

namespace {
void PaintCountdown() {
  const Page page = UI_GetPageLayerByName(kCountdown);
  const auto city = Olympus_Msg_GetOlympusDetail();
  // This also runs on each change of the royal city, when the page may already be closed. If the
  // city's data are missing at the opening, a later change paints the page.
  if (!page || !city) return;
  const bool war = GetMapManager().IsOlympusRoyalWarEnable();
  Say(page, "Title", war ? "LC_MAP_Olympus_Battle_Fight" : "LC_MAP_Olympus_Battle_Start");
  // During the war the clock runs to the end of the occupation, otherwise to the opening time.
  UI_ShowPeriod(page, 0, war ? city->status().occupyend() : city->status().opentime());
  // The text in the page serves as a template, and its copy becomes the only row. The list is
  // emptied before the copy is added, because otherwise each repaint would add another one.
  const Text rules = UI_GetCloneText(UI_GetText(page, "Text"));
  rules.setVisible(true);
  rules.setString(GetGameTextChar(GetAccountData().IsCurrViewServerInZVZ() ? "LC_MAP_ZVZ_Olympus_Battle_Introduce"
                                                                           : "LC_MAP_Olympus_Battle_Introduce"));
  rules.setContentSize(rules.getContentSize().width, rules.GetTextRealSize().height + 10);
  UI_GetListView(page, "Rules").removeAllItems();
  UI_GetListView(page, "Rules").pushBackCustomItem(rules);
  Show(page, "Go");
  Say(page, "Go", "LC_COMMON_Position");
  OnTouch(page, "Go", [] { CommUIFunc_JumpToWorldMap(kRoyalCity, kRoyalCity); });
}
}  // namespace

void Olympus_UI_OpenCountDownPage() {
  const Page page = UI_OpenPage(kCountdown);
  UI_CloseOnTouch(page, "BGLayout");
  RoyalCity_Changed.on(page, PaintCountdown);
  // The page is also painted at once, since the next change may come much later.
  PaintCountdown();
}
