/*
 * Runs the page on which three runes of one type and quality are composed into one of the next
 * quality, with popups for choosing a rune and for previewing the results. The state holds the
 * filter and the runes in the slots; m_filterQuality is the quality of the result, so the
 * ingredients are one lower. A touch on a slot leads through OpenSlot and the selection popup to
 * Choose, which repaints with Rune_RefreshRuneComplex. UpdateChosen drops runes that no longer fit
 * whenever the page is painted, a result is worked out or a request is sent.
 */
#include "Gear/RuneComplex.h"

#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Gear/GearBuffs.h"
#include "Gear/GearLooks.h"
#include "Gear/Runes.h"
#include "Titan/ItemSources.h"
#include "UISystem/Attention.h"
#include "UISystem/Attribute.h"
#include "UISystem/Description.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"

using protocol::RuneInfo;

namespace {
constexpr char kPage[] = "UI/Gear_RuneComplex", kSelect[] = "UI/Gear_RuneComSelectPop", kInfo[] = "UI/Gear_RuneComInfoPop";
constexpr int kSlots = 3, kLowest = 2, kHighest = 6, kTypes = 3;

struct Choice {
  int slot = 0;
  int64_t uuid = 0;
};
struct State {
  std::vector<Choice> m_compositionRuneData;  // the runes to compose, and their slots on the page
  int m_filterQuality = kLowest, m_filterType = 1;
} state;

void SetFilter(int type, int quality) {
  if (type == state.m_filterType && quality == state.m_filterQuality) return;
  // The order is that of the fields in State, quality before type, and so the reverse of the
  // parameters.
  state = {{}, quality, type};  // the chosen runes don't fit the new filter
  Rune_RefreshRuneComplex();
}

bool IsChosen(int64_t uuid) { return std::ranges::count(state.m_compositionRuneData, uuid, &Choice::uuid) > 0; }

// Removes chosen runes that no longer exist or now have another quality. Returns the others.
std::vector<RuneInfo> UpdateChosen() {
  std::erase_if(state.m_compositionRuneData, [](const Choice& choice) {
    const RuneInfo& rune = Rune_GetRuneByProtoID(choice.uuid);
    // With the filter at 4, only runes of quality 3 stay. A rune that is gone is recognized by the
    // UUID 0.
    return !rune.uuid() || rune.quality() != state.m_filterQuality - 1;
  });
  std::vector<RuneInfo> runes;
  for (const Choice& choice : state.m_compositionRuneData) runes.push_back(Rune_GetRuneByProtoID(choice.uuid));
  return runes;
}

void Choose(int slot, int64_t uuid) {
  // A filled slot gets the new rune in place of its old one, so there is at most one entry for
  // each slot.
  const auto filled = std::ranges::find(state.m_compositionRuneData, slot, &Choice::slot);
  if (filled == state.m_compositionRuneData.end()) {
    state.m_compositionRuneData.push_back({slot, uuid});
  } else {
    filled->uuid = uuid;
  }
  Rune_RefreshRuneComplex();
}

// Returns the item that composing also needs for high qualities. Its ID is 0 if none is needed.
ItemCount MaterialFor(int quality) {
  ItemCount needed;
  // Each entry reads as quality, item and count: 5, 20, 3 would mean that a result of quality 5
  // needs 3 of item 20.
  for (const auto& [target, item, count] : GetNumbers(GetConstText("Rune_Compose_Material")))
    if (target == quality) needed = {static_cast<int>(item), count};
  return needed;
}

void Compose() {
  // Checked again on touch, as runes may have gone since the page was painted. The slots aren't
  // emptied here: once the composed runes are gone, UpdateChosen drops them.
  const std::vector<RuneInfo> chosen = UpdateChosen();
  const ItemCount material = MaterialFor(state.m_filterQuality);
  if (chosen.size() < kSlots || Util_GetItemCount(material.id) < material.count)
    return Tip("LC_ALERT_NOT_HAVE_SUITABLE_ITEM");
  protocol::RuneOpReq request;
  request.set_optype(STAR_EQUIP_OPTYPE_UPGRADE);
  for (const RuneInfo& rune : chosen) request.add_uuids(rune.uuid());
  Rune_Ask(request);
}

void OpenSlot(int slot) {
  // Chosen runes aren't offered, so even a filled slot gives the tip when no other rune fits.
  const std::vector<RuneInfo> runes = Rune_GetCompRuneByPosAndQuality();
  if (runes.empty()) return Tip("LC_ALERT_NOT_HAVE_SUITABLE_ITEM");
  Rune_OpenRuneCompSelectPop(runes, slot);
}

// Shows the bonus of a rune, such as "Infantry attack" and "+2.5%", and the rune's name. Hides the panel if the bonus is
// unknown.
void ShowBonus(const Node& panel, int runeID) {
  RuneInfo rune;
  rune.set_id(runeID);
  // Hidden first, because the loop below doesn't run if there is no bonus. The rune's name is
  // written in either case.
  panel.setVisible(false);
  for (const auto& [id, value] : Rune_GetCurrRuneBuffMap(rune)) {
    const AttributeText text = AttributeOf(id, value);
    panel.setVisible(!text.name.empty());
    Write(panel, "BonusName", text.name);
    Write(panel, "BonusValue", text.value);
  }
  UI_Find<Text>(panel, "RuneName").setString(GetGameTextChar(Rune_GetRuneData(runeID).GetChar("Desc")));
}

void ShowSlots(const Page& page) {
  for (int slot = 1; slot <= kSlots; ++slot) {
    const Node place = UI_GetNode(page, "Slot" + std::to_string(slot));
    const auto filled = std::ranges::find(state.m_compositionRuneData, slot, &Choice::slot);
    const bool isFilled = filled != state.m_compositionRuneData.end();
    Show(place, "Icon", isFilled);
    UI_BlinkMark(UI_GetNode(place, "Add"), !isFilled);
    if (isFilled) {
      const RuneInfo& rune = Rune_GetRuneByProtoID(filled->uuid);
      ShowRune(UI_GetNode(place, "Icon"), rune.id(), rune.quality());
    }
    place.addTouchEventListener([slot] { OpenSlot(slot); });
  }
  const ItemCount material = MaterialFor(state.m_filterQuality);
  const Node place = UI_GetNode(page, "Material");
  place.setVisible(material.id != 0);
  if (!material.id) return;
  const bool enough = UI_ShowCost(place, material);
  UI_GetText(place, "Count").setTextColor(enough ? kGood : kBad);
  UI_BlinkMark(UI_GetNode(place, "Add"), !enough);
  place.addTouchEventListener([item = material.id] { TitanDetail_OpenItemSourcePage(item); });
}

void ShowResult(const Page& page) {
  constexpr Numbered<std::string_view, kTypes> kUnknown{{"Icon_Rune_A_0.png", "Icon_Rune_B_0.png", "Icon_Rune_C_0.png"}};
  const RuneMix mix = Rune_FinishRune();
  // Three runes with ID 41 give 42, shown in the frame of the filter's quality. With mixed or too
  // few runes the result is still open: it is 0, and the picture only tells the type and quality.
  const int result = mix.isAlike ? mix.kinds.front().id() + 1 : 0;
  const Node icon = UI_GetNode(page, "Result");
  if (result) {
    ShowRune(icon, result, state.m_filterQuality);
  } else {
    Util_SetIconInWidget(icon, kUnknown[state.m_filterType], state.m_filterQuality);
  }
  ShowBonus(UI_GetNode(page, "ResultBonus"), result);
  for (const char* way : {"MayAppear", "OpenResult"}) {
    Show(page, way, !mix.kinds.empty());
    OnTouch(page, way, Rune_OpenMayAppearRune);
  }
}
}  // namespace

void Rune_OpenRuneRuneComplex(int filterType, int filterQuality) {
  const Page page = OpenGearPage(kPage);
  // Without this, the next opening would start with the old filter and the old runes.
  UI_SetCloseListener(page, [] { state = {}; });
  // The parameter is the quality of an ingredient, so 3 sets the filter to 4. A quality of 0 keeps
  // the present filter, and so does 6, which can't be raised further. A type of 0 keeps the
  // present type.
  SetFilter(filterType ? filterType : state.m_filterType,
            filterQuality && filterQuality < kHighest ? filterQuality + 1 : state.m_filterQuality);
  Say(page, "Title", "LC_OTHER_Rune_Title");
  Say(page, "FilterTitle", "LC_OTHER_Filter_Tips");
  Say(page, "QualityTitle", "LC_OTHER_Equipment_Quality_Title");
  Say(page, "TypeTitle", "LC_HERO_Hero_Star_type");
  Say(page, "BonusTitle", "LC_EQUIP_Rune_text_1");
  UI_SetButton(page, "Compose", "ComposeText", "LC_STORE_ITM_SKIN_COMP", Compose);
  UI_SetButton(page, "Info", "InfoText", "LC_OTHER_Special_Equipment_Title", [] {
    Util_ShowDescription(GetGameTextChar("LC_OTHER_Rune_Title"), GetGameTextChar("LC_EVENT_Rune_odds_up_D"));
  });
  PaintWithGear(page, Rune_RefreshRuneComplex);
}

void Rune_RefreshRuneComplex() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // Comes before ShowSlots, which looks up each chosen rune again and expects it to exist.
  UpdateChosen();
  for (int quality = kLowest; quality <= kHighest; ++quality) {
    const std::string number = std::to_string(quality);
    Write(page, "Quality" + number, number);
    Show(page, "Chosen" + number, quality == state.m_filterQuality);
    OnTouch(page, "Quality" + number, [quality] { SetFilter(state.m_filterType, quality); });
  }
  constexpr Numbered<std::string_view, kTypes> kNames{
      {"LC_EQUIP_Oracle_Weapon", "LC_EQUIP_Oracle_Body_Armor", "LC_EQUIP_Oracle_Jewelry"}};
  for (int type = 1; type <= kTypes; ++type) {
    const std::string number = std::to_string(type);
    Say(page, "Type" + number, kNames[type]);
    Show(page, "TypeChosen" + number, type == state.m_filterType);
    OnTouch(page, "Type" + number, [type] {
      // SetFilter returns early for the type that is already shown. Clearing and repainting here
      // make a touch on that type empty the slots as well.
      Rune_ClearCompData();
      SetFilter(type, state.m_filterQuality);
      Rune_RefreshRuneComplex();
    });
  }
  ShowSlots(page);
  ShowResult(page);
}

std::vector<RuneInfo> Rune_GetCompRuneByPosAndQuality() {
  std::vector<RuneInfo> runes;
  for (const RuneInfo& rune : Rune_GetRuneList()) {
    const bool fits =
        rune.quality() == state.m_filterQuality - 1 && Rune_GetRuneData(rune.id()).GetInt("Type") == state.m_filterType;
    // Leaves out runes that already lie in a slot, so that none fills two.
    if (fits && !IsChosen(rune.uuid())) runes.push_back(rune);
  }
  std::ranges::sort(runes, Rune_SortRune);
  return runes;
}

void Rune_OpenRuneCompSelectPop(const std::vector<RuneInfo>& runes, int slot) {
  const Page page = UI_OpenAnew(kSelect, "LC_HERO_Button_6");
  Show(page, "Bonus", false);
  const ListView list = UI_GetListView(page, "List");
  // Shared by the listeners of the cells and of Confirm, and has to outlive this function. It is 0
  // until a cell is touched; until then, Confirm only closes the popup.
  const auto pending = std::make_shared<int64_t>(0);
  for (size_t i = 0; i < runes.size(); ++i) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "Cells"), i);
    ShowRune(UI_GetNode(cell, "Icon"), runes[i].id(), runes[i].quality());
    Show(cell, "Worn", runes[i].pos() != 0);
    cell.setInt64UserData(runes[i].uuid());
    cell.addTouchEventListener([=, uuid = runes[i].uuid(), id = runes[i].id()] {
      *pending = uuid;
      UI_MarkCells(list, [=](int64_t each) { return each == uuid; });
      ShowBonus(UI_GetNode(page, "Bonus"), id);
    });
  }
  UI_SetButton(page, "Confirm", "ConfirmText", "LC_COMMON_Ok", [=] {
    UI_ClosePageLayerByName(kSelect);
    if (*pending) Choose(slot, *pending);
  });
}

void Rune_OpenMayAppearRune() {
  const RuneMix mix = Rune_FinishRune();
  if (mix.kinds.empty()) return;
  const Page page = UI_OpenAnew(kInfo, "LC_EVENT_EVENT_Monster_siege_8");
  UI_CloseOnTouch(page, "Confirm");
  Say(page, "ConfirmText", "LC_COMMON_Ok");
  Say(page, "Hint", "LC_EQUIP_Rune_rewards_preview");
  Show(page, "Bonus", false);
  for (size_t i = 0; i < mix.kinds.size(); ++i) {
    const RuneInfo& rune = mix.kinds[i];
    // A single kind goes to the second of the three places. Two kinds fill Rune1 and Rune2, and
    // three fill all places.
    const int place = mix.isAlike ? 2 : static_cast<int>(i) + 1;
    const Node cell = UI_GetNode(page, "Rune" + std::to_string(place));
    cell.setVisible(true);
    // Each kind is shown as the rune it can become: ID 41 of quality 3 appears as 42 of quality 4.
    ShowRune(UI_GetNode(cell, "Icon"), rune.id() + 1, rune.quality() + 1);
    cell.addTouchEventListener([=, id = rune.id() + 1] {
      Show(page, "Hint", false);
      ShowBonus(UI_GetNode(page, "Bonus"), id);
      for (int each = 1; each <= kSlots; ++each)
        Show(UI_GetNode(page, "Rune" + std::to_string(each)), "Chosen", each == place);
    });
  }
}

RuneMix Rune_FinishRune() {
  const std::vector<RuneInfo> chosen = UpdateChosen();
  // Fewer than three runes give no kinds, which the callers take as no result yet.
  if (chosen.size() < kSlots) return {};
  const std::vector<RuneInfo> kinds = Rune_Unique(chosen, &RuneInfo::id);
  // The IDs 41, 41 and 57 give two kinds and isAlike is false; 41 three times gives one kind and
  // true.
  return {kinds.size() == 1, kinds};
}

void Rune_ClearCompData() { state.m_compositionRuneData.clear(); }
void Rune_RestComplexData() { Rune_ClearCompData(); }
// Takes the rune with this UUID out of its slot and keeps the others. The page isn't repainted
// here.
void Rune_AddComplexData(const RuneInfo& rune) {
  std::erase_if(state.m_compositionRuneData, [&](const Choice& choice) { return choice.uuid == rune.uuid(); });
}

MODULE(Features, RuneComplex) { state = {}; }
