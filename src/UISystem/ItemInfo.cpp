#include "UISystem/ItemInfo.h"

#include "Constellation/ItemInfo.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "Gear/GearBuffs.h"
#include "Halidom/Bag.h"
#include "Titan/EquipInfo.h"
#include "Titan/Roster.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Icon.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "hero/Overview.h"
#include "host/Screen.h"
#include "outside/Frames.h"
#include "outside/SigninBox.h"

namespace {
constexpr char kPage[] = "UI/item_info";

constexpr char kTitanPage[] = "UI/item_info_Titan";

// Above a widget, as far as the screen has room.
void PlaceAbove(const Node& beside, Node window) {
  const Size screen = zgame::Screen_GetVisibleSize(), size = window.getContentSize();
  const Point at = beside.getWorldPosition();
  window.setPosition(std::min(std::max(at.x - 15, 30.0), screen.width - size.width - 30),
                     std::min(at.y + beside.getContentSize().height + 30, screen.height - size.height - 20));
}

std::string GearText(int gearId) {
  std::string text;
  for (const GearBuff& buff : GearForge_GetBuffs(gearId)) {
    const GearBuffText shown = Gear_GetBuffNameAndNumber(buff.BuffID, buff.BuffNum);
    text += shown.name + "     " + shown.number + "\n";
  }
  return text;
}

// How many of these pieces make their treasure; "" when no treasure is made of them.
std::string PiecesOfTreasure(int itemId) {
  const zgame::CDataManager& data = GetDataManager();
  for (int i = 0; i < data.GetDataSize(DataFileTreasureBase); ++i) {
    const zgame::DataRow treasure = data.GetGameDataByIndex(DataFileTreasureBase, i);
    if (treasure.GetInt("PiecesID") != itemId) continue;
    const std::vector<std::string> cost = Split(treasure.GetChar("ComposeCost"), '#');
    return cost.size() > 1 ? cost[1] : "";
  }
  return "";
}

std::vector<SignBoxReward> SignRewards(const std::string& list) {
  std::vector<SignBoxReward> rewards;
  for (const ItemCount& item : GetItemList(list))
    rewards.push_back({.Id = static_cast<int>(rewards.size()) + 1, .ItemId = item.id, .ItemCnt = item.count});
  return rewards;
}

const char* BoxText(int operation) {
  switch (operation) {
    case ITEM_OP_SEVEN_DAY_BOX: return "LC_STORE_ITM_7th_box_D";
    case ITEM_OP_CHOICE_BOX: return "LC_COMMON_Item_Choice_Box_1";
    default: return "LC_STORE_ITM_7th_chest_D";
  }
}

struct TappedItem {
  const Node& m_widget;
  zgame::DataRow m_item;
  int m_id;
  std::string_view m_extra;
  bool m_extraFirst;
  int m_mark;

  int Value() const { return m_item.GetInt("INT_OpValue"); }
  std::string Name() const { return GetGameTextChar(m_item.GetChar("STR_LC_T")); }
  std::string Description() const { return GetGameTextChar(m_item.GetChar("STR_LC_E")); }
  std::string WithExtra(const std::string& text) const {
    return m_extraFirst ? std::string(m_extra) + text : text + std::string(m_extra);
  }
  void ShowText(const std::string& text) const { Util_ShowItemInfoStr(m_widget, WithExtra(text), Name(), m_mark); }

  void Show() const {
    switch (m_item.GetInt("INT_OpType")) {
      case ITEM_OP_GEAR: return ShowText(GearText(Value() * 100 + m_item.GetInt("INT_Grade")));
      case ITEM_OP_CONSTELLATION:
        return Util_ShowItemInfoStr(m_widget, WithExtra(Constellation_GetItemInfoStr(Value(), m_item.GetInt("ExtParam"),
                                                                                     m_item.GetInt("ExtParam1"))));
      case ITEM_OP_WITH_VALUE:
        return Util_ShowItemInfoStr(m_widget, WithExtra(GameTextStringReplace(Description(), Value(), 1)),
                                    GameTextStringReplace(Name(), Value(), 1), m_mark);
      case ITEM_OP_TITAN: return Util_ShowTitanItemInfoStr(m_widget, m_id);
      case ITEM_OP_SIGNIN_BOX: return SigninBox_OpenPreviewPage(SignRewards(m_item.GetChar("SignReward")), m_id);
      case ITEM_OP_TITAN_DRAWING:
        UI_ClosePageLayerByName("UI/Event_chest");
        return TitanEquipInfo_OpenPage(m_id, kTitanEquipOfItem);
      case ITEM_OP_TREASURE: return Halidom_BagOpenMaxInfo(m_id);
      case ITEM_OP_TREASURE_PIECE:
        if (m_mark != kInfoOfPieces) return Halidom_BagOpenDetail(m_id);
        return ShowText(GameTextStringReplace(Description(), PiecesOfTreasure(m_id), 1));
      default: return ShowContents(m_item.GetChar("Box_Preview"));
    }
  }

  // Of a box: items, or a hero by his ID. Most items have none.
  void ShowContents(const std::string& contents) const {
    if (contents.empty()) return ShowText(Description());
    if (const int hero = ToInt(contents); hero > 0) return Hero_Overview_Open(hero);
    const int operation = m_item.GetInt("INT_OpType");
    const bool ofTreasures = operation == ITEM_OP_CHOICE_BOX && Util_IsHolyChooseBox(m_id);
    if (!Event_OpenAwardBoxByID(GetItemList(contents), WithExtra(Name()), GetGameTextChar(BoxText(operation)), 3,
                                ofTreasures ? kInfoOfPieces : 0))
      ShowText(Description());
  }
};
}  // namespace

bool Util_IsHolyChooseBox(int itemId) {
  constexpr int kTreasure = 37;  // INT_SubType
  const auto contents = GetItemList(GetGameData(DataFileItem, itemId).GetChar("Box_Preview"));
  return !contents.empty() && GetGameData(DataFileItem, contents[0].id).GetInt("INT_SubType") == kTreasure;
}

bool Util_HasIconFrameItem(int itemId) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  const int frame = item.GetInt("INT_OpValue");
  switch (item.GetInt("INT_OpType")) {
    case ITEM_OP_ICON_FRAME: return Rename_GetIconFrameDataByID(frame).isOwn;
    case ITEM_OP_BUBBLE_FRAME: return Chat_Window_GetBubbleFrameDataByID(frame).isOwn;
    default: return false;
  }
}

bool Util_ShowItemInfo(const Node& tapped, std::string_view extra, bool extraFirst, int mark) {
  const int id = CommUIFunc_GetIntUserData(tapped, "Util_ShowItemInfo");
  const zgame::DataRow item = GetGameData(DataFileItem, id);
  const int value = item.GetInt("INT_OpValue");
  switch (item.GetInt("INT_OpType")) {
    case ITEM_OP_ICON_FRAME: Rename_OpenFrameByType(Rename_GetIconFrameDataByID(value), G_ENUM_ICON_FRAME); return true;
    case ITEM_OP_BUBBLE_FRAME:
      Rename_OpenFrameByType(Chat_Window_GetBubbleFrameDataByID(value), G_ENUM_BUBBLE_FRAME);
      return true;
  }
  if (item) TappedItem{tapped, item, id, extra, extraFirst, mark}.Show();
  return false;
}

void Util_ShowItemInfoStr(const Node& beside, std::string_view text, std::string_view name, int mark) {
  if (!beside || (text.empty() && name.empty())) return;
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderAwardDrop);
  // The touch that closes it goes on, perhaps to the next item.
  Button close = UI_GetButton(page, "Close");
  close.addTouchBeganListener([] { UI_ClosePageLayerByName(kPage); });
  close.setSwallowTouches(false);

  Node background = UI_GetImageView(page, "Background");
  Text place = UI_GetText(background, "Text");
  const std::string title = name.empty() ? "" : std::string(name) + "\n";
  if (mark == kInfoPlain) {
    place.removeAllChildren();
    place.setString(title + std::string(text));
  } else {
    std::vector<zgame::RichTextElement> runs;
    if (!title.empty()) runs.push_back({.text = title, .color = {255, 232, 127}, .size = 24});
    runs.push_back({.text = std::string(text), .color = {255, 255, 255}, .size = 22});
    const Size size = UI_FillWithRichText(place, runs).GetTextRealSize();
    background.setContentSize(size.width + 2 * place.getPositionX(), size.height + 2 * place.getPositionY());
  }
  PlaceAbove(beside, background);
}

// ---- Titans

namespace {
struct TitanInfo {
  Page page;
  ListView list{};

  Layout Add(Control rowTemplate) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, rowTemplate));
    return row;
  }

  void AddHeader(const zgame::DataRow& item, bool owned) {
    const Layout row = Add("Header");
    Util_SetIcon(UI_GetImageView(row, "Icon"), item);
    Say(row, "HeaderName", item.GetChar("STR_LC_T"));
    Text state = UI_GetText(row, "Owned");
    state.setString(GetGameTextChar(owned ? "LC_HERO_Hero_Information_1" : "LC_COMMON_not_owned"));
    state.setTextColor(owned ? Color{59, 198, 54} : Color{241, 44, 44});
  }

  void AddDescription(const std::string& description) {
    Layout row = Add("TextRow");
    Text place = UI_GetText(row, "Text");
    const std::string text = description + "(" + GetGameTextChar("LC_COMMON_Titan_Introduction_Fragment") + ")";
    const RichText rich = UI_FillWithRichText(place, {{.text = text, .color = {229, 229, 229}, .size = 18}});
    const double height = rich.getContentSize().height;
    place.setContentSize(place.getContentSize().width, height);
    row.setContentSize(row.getContentSize().width, height + 2 * place.getPositionY());
  }

  void AddBuffs(const std::string& buffs) {
    Layout heading = Add("TextRow");
    Text title = UI_GetText(heading, "Text");
    title.setString(GetGameTextChar("LC_COMMON_Titan_Introduction_buff"));
    const Size size = title.GetTextRealSize();
    title.setContentSize(size.width, size.height + 10);
    heading.setContentSize(heading.getContentSize().width, size.height + 10);

    for (const auto& entry : GetEntries(buffs)) {
      const zgame::DataRow attribute = GetGameData(DataFileCityAttributes, ToInt(entry[0]));
      if (!attribute) continue;
      const double value = entry.size() > 1 ? ToNumber(entry[1]) : 0;
      const bool isPercent = attribute.GetInt("ValueType") == 0;
      const Layout row = Add("BuffRow");
      Say(row, "BuffName", attribute.GetChar("Desc"));
      Write(row, "Value", "+" + (isPercent ? ToText(value / 100) + "%" : ToText(value)));
    }
  }

  void FitToRows() {
    const double width = list.getContentSize().width;
    list.setContentSize(width, 0);
    const double height = list.getInnerContainerSize().height;
    list.setContentSize(width, height);
    Node background = UI_GetImageView(page, "Background");
    background.setContentSize(background.getContentSize().width, height + 2 * list.getPositionY());
  }
};
}  // namespace

void Util_ShowTitanItemInfoStr(const Node& beside, int itemId) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  if (!beside || item.GetInt("INT_OpType") != ITEM_OP_TITAN) return;
  const int titanId = item.GetInt("ExtParam");
  const zgame::DataRow titan = GetGameData(DataFileTitanBase, titanId);
  if (!titan) return;
  UI_ClosePageLayerByName(kTitanPage);
  TitanInfo info{UI_CreatePageLayerByFileName(kTitanPage, EUIOpenAction_None, enZorderAwardDrop)};
  UI_CloseOnTouch(info.page, "Close");
  const ImageView background = UI_GetImageView(info.page, "Background");
  info.list = UI_GetListView(background, "List");

  info.AddHeader(item, bool(Titan_GetOwnTitanData(titanId)));
  info.AddDescription(GetGameTextChar(item.GetChar("STR_LC_E")));
  const zgame::DataRow stars =
      GetGameData(DataFileTitanStarBuff, titanId, GetConstLimit("Titan_Max_Star", titan.GetInt("Type")));
  info.AddBuffs(stars.GetChar("Star_Max_Buff"));
  info.FitToRows();
  PlaceAbove(beside, background);
}
