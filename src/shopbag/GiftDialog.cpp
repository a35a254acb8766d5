/*
 * Runs the dialog for gifts whose contents the player chooses. The server's list of choices comes
 * in through the constructor, and onStart builds a cell for each usable one. A tap on a cell sets
 * m_chosen, the slider sets m_count, and confirm sends both as one request through
 * ItemExchange_Request. The dialog closes right away, and the response is handled along with the
 * other item exchanges.
 */
#include "shopbag/GiftDialog.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/AppStore.h"
#include "UISystem/CountChoice.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "protobuf/event3.pb.h"
#include "shopbag/FrameItems.h"
#include "shopbag/ItemExchange.h"

namespace {
// Shows the notice about a missing item but still returns the empty row, so the callers go on with
// it.
zgame::DataRow Item(int itemID) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemID);
  if (!item) Util_ItemIDNotFoundAndGoToStore();
  return item;
}
}  // namespace

// m_owned is the upper end of the slider. It is at least 1, so a count that has already dropped to
// 0 still gives a valid range, and at most INT_MAX, so the cast loses nothing.
GiftDialog::GiftDialog(Held<protocol::ItemExchange> choices)
    : ViewBase("UI/Event_CustomizeGift_pop_Old"),
      m_choices(choices),
      m_owned(static_cast<int>(std::clamp<int64_t>(Util_GetItemCount(choices->itemid()), 1, INT_MAX))) {}

void GiftDialog::onStart() {
  getButton("Close").addTouchEventListener([this] { ViewHelper::closeView(*this); });
  getTextLabel("Title").setString(GetGameTextChar("LC_EVENT_Optionalbag2_Des"));
  getTextLabel("OkCaption").setString(GetGameTextChar("LC_COMMON_Ok"));
  getButton("Ok").addTouchEventListener([this] { confirm(); });
  showGift();
  UI_GetListView(getNode(), "List").removeAllItems();
  for (const protocol::ItemExchangeNode& choice : m_choices->nodes()) addChoice(choice);

  const Node panel = getChildByTag("Count");
  Write(panel, "Hint", GameTextStringReplace(GetGameTextChar("LC_COMMON_Box_Max_Use_Number"), m_owned, 1));
  UI_GetTextField(panel, "Field").setTouchEnabled(false);  // only shows the count
  // Changes of the count end up in m_count, which starts at 1 in case the player never moves the
  // slider.
  UI_ChooseCount(panel, {"Slider", "Field", "Add", "Reduce"}, m_owned, [this](int count) { m_count = count; });
}

// Shows the gift in the first of three cells and hides the other two.
void GiftDialog::showGift() {
  getChildByTag("Other").setVisible(false);
  for (int cell = 1; cell <= 3; ++cell) Show(getChildByTag("Gifts"), cell, cell == 1);
  const Node gift = UI_GetNode(getChildByTag("Gifts"), 1);
  Show(gift, "Plus", false);
  Util_SetIcon(UI_GetImageView(gift, "Icon"), Item(m_choices->itemid()), 1);
}

void GiftDialog::addChoice(const protocol::ItemExchangeNode& choice) {
  if (choice.itemsget().empty()) return;
  const int itemID = choice.itemsget(0).id();
  // The place in m_marks isn't the server's index, because choices without items are left out: if
  // the first of three is empty, the second one gets place 0 but keeps its own index for the
  // request.
  const size_t place = m_marks.size();
  const Node cell = UI_AddCell(UI_GetListView(getNode(), "List"), getChildByTag("Row"), m_marks.size());
  const bool useless = Util_HasIconFrameItem(itemID);  // the player already has this frame
  Util_SetIcon(UI_GetImageView(cell, "Icon"), Item(itemID), choice.itemsget(0).amount(), useless);
  m_marks.push_back({UI_GetImageView(cell, "Mark"), choice.index()});
  m_marks.back().node.setVisible(false);
  Button button = UI_GetButton(cell, "Choose");
  // choose passes only the button on to Util_ShowItemInfo, so the button carries the item ID.
  button.setIntUserData(itemID);
  // A frame that the player already has stays visible but can't be chosen.
  button.setTouchEnabled(!useless);
  button.addTouchEventListener([this, place](const Button& touched) { choose(touched, place); });
}

void GiftDialog::choose(const Button& touched, size_t place) {
  m_chosen = place;
  // Goes through all marks, so the one of the previous choice disappears.
  for (size_t i = 0; i < m_marks.size(); ++i) m_marks[i].node.setVisible(i == place);
  Util_ShowItemInfo(touched, {}, true, Util_IsHolyChooseBox(m_choices->itemid()) ? kInfoOfPieces : 0);
}

void GiftDialog::confirm() {
  // m_chosen is SIZE_MAX until the first tap, so this catches both a missing choice and an empty
  // list.
  if (m_chosen >= m_marks.size()) return Tip("LC_EVENT_Optionalbag_Buybutton1Tips");
  protocol::ItemExchange request;
  request.set_itemid(m_choices->itemid());
  request.set_optype(TYPE_OPTIONAL_ITEM);
  request.set_itemcnt(m_count);
  request.set_index(m_marks[m_chosen].index);
  ItemExchange_Request(request);
  ViewHelper::closeView(*this);
}
