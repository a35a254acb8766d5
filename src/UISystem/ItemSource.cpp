#include "UISystem/ItemSource.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "event/Event.h"
#include "gamestate/Load.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Chapter.h"
#include "outside/MainMenuBar.h"
#include "shopbag/UseItem.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kWays[] = "UI/Hero_ItemSource";
constexpr char kPage[] = "UI/JumpToLackItem", kCampaign[] = "UI/GeneralFight_Dungeon_1";

void Open(const zgame::DataRow& item, const char* titleKey, const std::string& text, const char* captionKey,
          zgame::NodeHandler confirmed) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  Say(page, "Title", titleKey);
  Say(page, "Name", item.GetChar("STR_LC_T"));
  UI_GetImageView(page, "Icon").loadTexture(item.GetChar("STR_PIC"));
  Write(page, "Text", text);
  Say(page, "Caption", captionKey);
  OnTouch(page, "Confirm", std::move(confirmed));
  UI_CloseOnTouch(page, "Back");
}

ItemWay CommonWay(int itemId, int kind, int value) {
  switch (kind) {
    case SOURCE_TYPE_BAG:
      return {"ui_button_bag.png", GetGameTextChar("LC_OTHER_buy_diamonds_title"),
              [=] { ShopBag_BuyOrUseMoreOpen(itemId, true); }};
    case SOURCE_TYPE_PACKAGE:
      return {"ui_button_giftpacks.png", GetGameTextChar("LC_COMMON_Titan_GetPath_1"),
              [=] { DiamondShop_GoTo(value, "LC_OTHER_Equipment_IAP_NOT_TODAY"); }};
    case SOURCE_TYPE_GOLDENAGE:
      if (!MainMenuBar_IsGoldenAgeBtnGuideVisible()) return {};
      return {"ui_event_EvtEntr_GoldenAge.png", GetGameTextChar("LC_EVENT_Golden_age_2"),
              [] { Event_GotoByType(SOLO_GOLDEN_AGE); }};
    default: return {};
  }
}
}  // namespace

std::vector<ItemWay> ItemSource_Ways(int itemId, const std::function<ItemWay(int kind, int value)>& own) {
  std::vector<ItemWay> ways;
  for (const auto& [kind, value, none] : GetNumbers(GetGameData(DataFileItem, itemId).GetChar("GetPath"))) {
    ItemWay way = own ? own(static_cast<int>(kind), static_cast<int>(value)) : ItemWay();
    if (!way.go) way = CommonWay(itemId, static_cast<int>(kind), static_cast<int>(value));
    if (way.go) ways.push_back(std::move(way));
  }
  return ways;
}

Page ItemSource_Open(int itemId, const std::vector<ItemWay>& ways) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  if (!item) return {};
  const Page page = UI_OpenAnew(kWays);
  UI_CloseOnTouch(page, "Close");
  Say(page, "Name", item.GetChar("STR_LC_T"));
  UI_GetNode(page, "Name").setIntUserData(itemId);
  Util_SetIcon(UI_GetNode(page, "Icon"), item);
  Say(page, "Title", "LC_MAP_Quick_Target");
  for (const ItemWay& way : ways) {
    const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, way.picture.empty() ? "Shop" : "Stage"));
    Write(row, "Text", way.text);
    if (!way.picture.empty()) UI_GetImageView(row, "Picture").loadTexture(way.picture);
    UI_GetNode(row, "Go").setIntUserData(way.id);
    OnTouch(row, "Go", way.go);
  }
  Show(page, "List", !ways.empty());
  Show(page, "Special", ways.empty());
  Say(page, "Special", "LC_HERO_Hero_NewSystem");
  return page;
}

void CommUIFunc_OpenItemSourceJumpPage(int itemId) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  const std::string stages = Split(item.GetChar("StageID"), ';')[0];
  if (stages.empty()) return;
  const int stage = ToInt(Split(stages, '#')[0]), chapter = stage / 100;
  const std::string text =
      GameTextStringReplaceTab(GetGameTextChar("LC_MAP_Chapter_StageBegin"), {chapter, GetDungeonIndex(stage, chapter)});
  Open(item, "LC_ALERT_Build_NoMaterial", text, "LC_COMMON_Position", [stage] {
    if (stage > 0) {
      if (UI_HasPageLayer(kCampaign)) GetUIManager().SetOnTop(kCampaign);
      generalbattle_tryOpenToDungeon(stage, true);
    }
    UI_ClosePageLayerByName(kPage);
  });
}

void CommUIFunc_GetItemJumpToMainCity(int itemId, int buildingType) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  if (!item) return;
  Open(item, "LC_ALERT_Build_GetMaterial", GetGameTextChar(item.GetChar("STR_LC_D")), "LC_COMMON_Build", [buildingType] {
    g_enterMainCityFocusBuildingType = buildingType;
    gamestate_generalbattleExecuteFightExit();
  });
  // The battle is over: the only way leads to the city.
  const Page page = UI_GetPageLayerByName(kPage);
  UI_GetLayoutByName(page, "BGLayout").setTouchEnabled(true);
  Show(page, "Back", false);
}
