/*
 * Two dialogs about one item share a page. The first leads to the first campaign stage listed for
 * the item; the second, after a battle, leads to the city and the building the item is for. Both
 * fill the page through Open and then attach their own action to the Confirm button.
 */
#include "generalbattle/LackingItem.h"

#include "Enum/DataFile.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "gamestate/Load.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Chapter.h"
#include "generalbattle/ChapterPage.h"

namespace {
constexpr char kPage[] = "UI/JumpToLackItem";

Page Open(const zgame::DataRow& item, const char* titleKey, const std::string& text, const char* captionKey) {
  const Page page = UI_OpenPage(kPage);
  Say(page, "Title", titleKey);
  Say(page, "Name", item.GetChar("STR_LC_T"));
  UI_GetImageView(page, "Icon").loadTexture(item.GetChar("STR_PIC"));
  Write(page, "Text", text);
  Say(page, "Caption", captionKey);
  return page;
}
}  // namespace

void CommUIFunc_OpenItemSourceJumpPage(int itemId) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  // Only the campaign stages before the ';' count, and the first of them is used: "12#15;90" gives
  // "12#15", then stage 12.
  const std::string stages = Split(item.GetChar("StageID"), ';')[0];
  if (stages.empty()) return;
  const int stage = ToInt(Split(stages, '#')[0]), chapter = ChapterOf(stage);
  const std::string text =
      GameTextStringReplaceTab(GetGameTextChar("LC_MAP_Chapter_StageBegin"), {chapter, GetDungeonIndex(stage, chapter)});
  const Page page = Open(item, "LC_ALERT_Build_NoMaterial", text, "LC_COMMON_Position");
  OnTouch(page, "Confirm", [stage] {
    if (stage > 0) {
      // A campaign page that is already open is raised before the stage is opened.
      if (UI_HasPageLayer(kChapterPage)) GetUIManager().SetOnTop(kChapterPage);
      generalbattle_tryOpenToDungeon(stage, true);
    }
    UI_ClosePageLayerByName(kPage);
  });
}

void CommUIFunc_GetItemJumpToMainCity(int itemId, int buildingType) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  if (!item) return;
  const Page page = Open(item, "LC_ALERT_Build_GetMaterial", GetGameTextChar(item.GetChar("STR_LC_D")), "LC_COMMON_Build");
  // The battle has ended, so the player can only go to the city.
  UI_LeaveOnTouch(page, "Confirm", [buildingType] {
    // Set before the exit starts, so that the target is in place when the city loads.
    g_enterMainCityFocusBuildingType = buildingType;
    gamestate_generalbattleExecuteFightExit();
  });
  UI_GetLayoutByName(page, "BGLayout").setTouchEnabled(true);
  Show(page, "Back", false);
}
