/*
 * Opens a small window above a tapped item that stands for a titan. It reads the item and the
 * titan first, then adds a header, a description and the bonuses as rows of one list, fits the
 * window to them and places it last. The module at the end connects this window, and the equipment
 * page for drawings, to the taps on items.
 */
#include "Titan/TitanItem.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "Titan/EquipInfo.h"
#include "Titan/Roster.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"

namespace {
constexpr char kPage[] = "UI/item_info_Titan";

// Holds the window while it's being built. Both fields must be set before the first row is added,
// and FitToRows belongs after the last one.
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

  // The row grows with its text and leaves the same margin above and below. A text 60 high that
  // stands at 8 gives a row of 60 + 2 * 8 = 76.
  void AddDescription(const std::string& description) {
    Layout row = Add("TextRow");
    Text place = UI_GetText(row, "Text");
    const std::string text = description + "(" + GetGameTextChar("LC_COMMON_Titan_Introduction_Fragment") + ")";
    const RichText rich = UI_ShowRichText(place, text, {.color = {229, 229, 229}, .size = 18, .stands = Stands::Bottom});
    const double height = rich.getContentSize().height;
    place.setContentSize(place.getContentSize().width, height);
    row.setContentSize(row.getContentSize().width, height + 2 * place.getPositionY());
  }

  // The heading reuses the template of the description, so its size is set from its own text plus
  // 10. Each entry then holds an attribute and its value. Unknown attributes are skipped, and a
  // missing value counts as 0.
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
      // ValueType 0 marks hundredths of a percent: 1500 becomes "+15%". With other types it stays
      // "+1500".
      const bool isPercent = attribute.GetInt("ValueType") == 0;
      const Layout row = Add("BuffRow");
      Say(row, "BuffName", attribute.GetChar("Desc"));
      Write(row, "Value", "+" + (isPercent ? ToText(value / 100) + "%" : ToText(value)));
    }
  }

  void FitToRows() {
    const double width = list.getContentSize().width;
    // The inner container is never smaller than the list itself. Without the shrinking to 0, a few
    // short rows would report the old height of the list instead of their own.
    list.setContentSize(width, 0);
    const double height = list.getInnerContainerSize().height;
    list.setContentSize(width, height);
    Node background = UI_GetImageView(page, "Background");
    // The list's distance from the lower edge is repeated at the top: rows of 300 with the list at
    // 12 give a background of 324.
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
  // Closes the window of an item tapped before, so that they don't stack up.
  UI_ClosePageLayerByName(kPage);
  TitanInfo info{UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderAwardDrop)};
  UI_CloseOnTouch(info.page, "Close");
  const ImageView background = UI_GetImageView(info.page, "Background");
  info.list = UI_GetListView(background, "List");

  info.AddHeader(item, bool(Titan_GetOwnTitanData(titanId)));
  info.AddDescription(GetGameTextChar(item.GetChar("STR_LC_E")));
  // The star limit depends on the titan's Type. The bonuses shown are those at this limit,
  // whatever stars the player's own titan has.
  const zgame::DataRow stars =
      GetGameData(DataFileTitanStarBuff, titanId, GetConstLimit("Titan_Max_Star", titan.GetInt("Type")));
  info.AddBuffs(stars.GetChar("Star_Max_Buff"));
  info.FitToRows();
  // Comes after FitToRows because the place above the item depends on the final height.
  UI_PlaceAbove(beside, background);
}

MODULE(Features, TitanItem) {
  ItemInfo_On(ITEM_OP_TITAN, [](const TappedItem& tapped) { Util_ShowTitanItemInfoStr(tapped.widget, tapped.id); });
  ItemInfo_On(ITEM_OP_TITAN_DRAWING, [](const TappedItem& tapped) {
    // The chest page is closed before the equipment page opens.
    UI_ClosePageLayerByName("UI/Event_chest");
    TitanEquipInfo_OpenPage(tapped.id, kTitanEquipOfItem);
  });
}
