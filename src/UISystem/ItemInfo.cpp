/*
 * Turns a tap on an item's icon into an explanation of the item. Util_ShowItemInfo reads the ID
 * from the widget, bundles the tap into a TappedItem and picks a way to show it: a function
 * registered for the item's INT_OpType, the award box for an item with a Box_Preview, or the small
 * text window. The registrations live in infoWindows, which ItemInfo_On fills, so a feature must
 * register before its items are tapped. The text paths end in Util_ShowItemInfoStr.
 */
#include "UISystem/ItemInfo.h"

#include <map>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/AwardBox.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "host/Kept.h"
#include "host/Screen.h"

namespace {
constexpr char kPage[] = "UI/item_info";

struct InfoWindow {
  std::function<void(const TappedItem&)> show;
  ItemPage page;
};
// The keys are INT_OpType values or kItemThatCallsHero. Registering a key again replaces its
// entry.
Kept<std::map<int, InfoWindow>> infoWindows;

const char* BoxText(int operation) {
  switch (operation) {
    case ITEM_OP_SEVEN_DAY_BOX: return "LC_STORE_ITM_7th_box_D";
    case ITEM_OP_CHOICE_BOX: return "LC_COMMON_Item_Choice_Box_1";
    default: return "LC_STORE_ITM_7th_chest_D";
  }
}

// Lists the contents in the award box. If that call reports failure, the item's description
// appears in the small window instead.
void ShowBox(const TappedItem& tapped, const std::string& contents) {
  const int operation = tapped.item.GetInt("INT_OpType");
  const bool hasTreasures = operation == ITEM_OP_CHOICE_BOX && Util_IsHolyChooseBox(tapped.id);
  if (!Event_OpenAwardBoxByID(GetItemList(contents), tapped.withExtra(tapped.name()), GetGameTextChar(BoxText(operation)), 3,
                              hasTreasures ? kInfoOfPieces : 0))
    tapped.showText(tapped.description());
}
}  // namespace

std::string TappedItem::name() const { return GetGameTextChar(item.GetChar("STR_LC_T")); }
std::string TappedItem::description() const { return GetGameTextChar(item.GetChar("STR_LC_E")); }
std::string TappedItem::withExtra(const std::string& text) const {
  return extraFirst ? std::string(extra) + text : text + std::string(extra);
}
void TappedItem::showText(const std::string& text) const { Util_ShowItemInfoStr(widget, withExtra(text), name(), mark); }

void ItemInfo_On(int operation, std::function<void(const TappedItem& tapped)> show, ItemPage page) {
  (*infoWindows)[operation] = {std::move(show), page};
}

bool Util_IsHolyChooseBox(int itemId) {
  constexpr int kTreasure = 37;  // INT_SubType
  const auto contents = GetItemList(GetGameData(DataFileItem, itemId).GetChar("Box_Preview"));
  // The first item alone decides, so a box with mixed contents counts by what its preview lists
  // first.
  return !contents.empty() && GetGameData(DataFileItem, contents[0].id).GetInt("INT_SubType") == kTreasure;
}

bool Util_ShowItemInfo(const Node& widget, std::string_view extra, bool extraFirst, int mark) {
  const int id = CommUIFunc_GetIntUserData(widget, "Util_ShowItemInfo");
  // The struct refers to the caller's widget and extra text without owning them. A show function
  // that continues later, such as after a response, must copy what it needs.
  const TappedItem tapped{widget, GetGameData(DataFileItem, id), id, extra, extraFirst, mark};
  if (!tapped.item) return false;
  const std::string& contents = tapped.item.GetChar("Box_Preview");
  auto known = infoWindows->find(tapped.item.GetInt("INT_OpType"));
  // A registered INT_OpType takes precedence. The hero entry is tried only for the remaining
  // items, and only if Box_Preview reads as a positive number.
  if (known == infoWindows->end() && ToInt(contents) > 0) known = infoWindows->find(kItemThatCallsHero);
  if (known != infoWindows->end()) {
    const InfoWindow shown = known->second;
    // Both pages are noted before show runs, because afterwards the current layer may already be
    // the new page.
    const Page from = UI_PageOf(widget), below = GetCurPageLayer();
    shown.show(tapped);
    const bool large = shown.page == ItemPage::Large || GetCurPageLayer() != below;
    // A page above the normal ones would cover the new page.
    if (large && from.getZorder() > enZorderUI) UI_ClosePageLayerByName(from.getName());
    return large;
  }
  contents.empty() ? tapped.showText(tapped.description()) : ShowBox(tapped, contents);
  return false;
}

void UI_PlaceAbove(const Node& beside, Node window) {
  const Size screen = zgame::Screen_GetVisibleSize(), size = window.getContentSize();
  const Point at = beside.getWorldPosition();
  // The upper limit is applied last. With a screen 1136 wide, a window 400 wide and a widget at x
  // = 1000, the wanted 985 is cut to 1136 - 400 - 30 = 706.
  window.setPosition(std::min(std::max(at.x - 15, 30.0), screen.width - size.width - 30),
                     std::min(at.y + beside.getContentSize().height + 30, screen.height - size.height - 20));
}

void Util_ShowItemInfoStr(const Node& beside, std::string_view text, std::string_view name, int mark) {
  if (!beside || (text.empty() && name.empty())) return;
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderAwardDrop);
  // The touch that closes the window also reaches the page below, where it can open the next item.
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
    const Size size = UI_ShowRichText(place, runs, Stands::Bottom).GetTextRealSize();
    // The text's offset serves as the margin on both sides: at x = 20, a text 300 wide gives a
    // background 340 wide.
    background.setContentSize(size.width + 2 * place.getPositionX(), size.height + 2 * place.getPositionY());
  }
  // This comes last because the limits depend on the background's size, which the rich text has
  // just changed.
  UI_PlaceAbove(beside, background);
}

MODULE(UISystem, ItemInfo) {
  // The item's value goes into the name as well as the description, so this calls the window
  // directly: showText would use the name without the value.
  ItemInfo_On(ITEM_OP_WITH_VALUE, [](const TappedItem& tapped) {
    Util_ShowItemInfoStr(tapped.widget, tapped.withExtra(GameTextStringReplace(tapped.description(), tapped.value(), 1)),
                         GameTextStringReplace(tapped.name(), tapped.value(), 1), tapped.mark);
  });
}
