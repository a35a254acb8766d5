/*
 * Runs three pages: the bag with materials or fragments, the details of a fragment, and a preview
 * of a treasure at its highest level and stars. The IDs that come in may belong to a treasure, its
 * item or its fragment, and FindTreasure turns them into a row of the treasure table first. The
 * detail page leads on to the preview or to the lottery. The module part at the end connects taps
 * on items elsewhere to these pages.
 */
#include "Halidom/Bag.h"

#include "Enum/DataFile.h"
#include "Enum/Halidom.h"
#include "Enum/Item.h"
#include "Halidom/Buffs.h"
#include "Halidom/CollectionPage.h"
#include "Halidom/Collections.h"
#include "Halidom/Growth.h"
#include "Halidom/Looks.h"
#include "Halidom/Lottery.h"
#include "Halidom/MainPage.h"
#include "UISystem/Description.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"

namespace {
constexpr char kBag[] = "UI/Ui_Halidom_Bag", kFragment[] = "UI/Ui_Halidom_LookInfo", kPreview[] = "UI/Ui_Halidom_MaxInfo";
// The chosen part of the bag. It is the number in the button's name and the key for GetBag, and it
// is kept when the page closes.
int m_CurrViewCut = ENUM_HALIDOM_CUT_MATERIAL;

// Finds a treasure by its ID, or by an item ID in one of the columns.
zgame::DataRow FindTreasure(int id, std::initializer_list<const char*> columns) {
  // A treasure's own ID wins over an equal item ID in the columns.
  if (const zgame::DataRow treasure = GetGameData(DataFileTreasureBase, id)) return treasure;
  // Goes through the table by position, since the columns can't be looked up directly. The first
  // row with a match is returned.
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileTreasureBase); ++i) {
    const zgame::DataRow treasure = GetDataManager().GetGameDataByIndex(DataFileTreasureBase, i);
    for (const char* column : columns)
      if (treasure.GetInt(column) == id) return treasure;
  }
  return {};
}

// A treasure without fragments always passes. Others pass unless their ID is in the list, which is
// separated by '#': "3#7" would exclude treasures 3 and 7.
bool CanBeDrawn(const Treasure& treasure) {
  return !treasure.row.GetInt("PiecesID") ||
         !TableFind(Split(GetConstText("Halidom_CannotJump"), '#'), std::to_string(treasure.id));
}
}  // namespace

void Halidom_OpenHalidomBagPage() {
  const Page page = UI_OpenPage(kBag, "LC_TREASURE_T_Treasure_bag");
  Say(page, "Tab1", "LC_TREASURE_T_Treasure_bag");
  const char* const cuts[] = {"LC_TREASURE_T_Treasure_Material", "LC_TREASURE_T_Treasure_frag"};
  for (int cut = ENUM_HALIDOM_CUT_MATERIAL; cut <= ENUM_HALIDOM_CUT_SPLINTER; ++cut) {
    const std::string button = "Cut" + std::to_string(cut);
    // There are two titles, so the two cuts must be adjacent numbers; the first one takes cuts[0].
    Say(page, button, cuts[cut - ENUM_HALIDOM_CUT_MATERIAL]);
    OnTouch(page, button, [=] {
      m_CurrViewCut = cut;
      Halidom_BagRefreshMainPage();
    });
  }
  // These buttons stay visible, but a tap only shows a tip.
  for (const char* closed : {"Tab2", "Cut38"}) {
    Say(page, closed, "LC_COMMON_function_closed");
    OnTouch(page, closed, [] { Tip("LC_HERO_Hero_Star_Unvailable_Tip"); });
  }
  UI_HelpOnTouch(page, "Help", "LC_TREASURE_T_Treasure_bag", "LC_TREASURE_T_Treasure_chest_D");
  Halidom_BagRefreshMainPage();
  // Repaints the open page when the player's items change, so the amounts stay current.
  Items_Changed.on(page, Halidom_BagRefreshMainPage);
}

void Halidom_BagRefreshMainPage() {
  const Page page = UI_GetPageLayerByName(kBag);
  if (!page) return;
  const bool materials = m_CurrViewCut == ENUM_HALIDOM_CUT_MATERIAL;
  Show(page, "CutMark36", materials);
  Show(page, "CutMark37", !materials);
  const ItemList items = GetBag(m_CurrViewCut);
  UI_ShowItems(UI_GetListView(page, "Items"), UI_GetNode(page, "Row"), items, {.icon = "Icon"});
  Show(page, "None", items.empty());
  Say(page, "None", materials ? "LC_TREASURE_T_Treasure_tip6" : "LC_TREASURE_T_Treasure_tip7");
}

void Halidom_BagOpenDetail(int id) {
  constexpr Color kBrown{0x3D, 0x2F, 0x24};
  // An unknown ID ends here, before any page is opened.
  const Treasure treasure = Treasure_Get(FindTreasure(id, {"PiecesID"}).GetInt("ID"));
  if (!treasure) return;
  const Page page = UI_OpenAnew(kFragment);
  // The text keys are built from the treasure's ID, not the fragment's: treasure 12 uses the key
  // ending in "frag12" for the name, and the same with "_D" for the description. The number of
  // pieces needed is filled into the latter.
  const std::string text = "LC_TREASURE_T_Treasure_frag" + std::to_string(treasure.id);
  Say(page, "Name", text);
  Treasure_ShowIcon(page, treasure);
  UI_ShowRichText(UI_GetNode(page, "Description"),
                  GameTextStringReplace(GetGameTextChar(text + "_D"), Treasure_Pieces(treasure.row).count, 1), {kBrown});
  Say(page, "Sources", "LC_MAP_Quick_Target");
  OnTouch(page, "Preview", [id = treasure.id] {
    UI_ClosePageLayerByName(kFragment);
    Halidom_BagOpenMaxInfo(id);
  });

  // The way to the chest is offered only while the main page is open and the treasure can be
  // drawn. Otherwise a message appears, which depends on whether the main page is open.
  const bool isOpen = UI_HasPageLayer(kHalidomMain), drawn = isOpen && CanBeDrawn(treasure);
  Show(page, "Chest", drawn);
  Say(page, "ChestName", "LC_TREASURE_T_Treasure_Chest");
  OnTouch(page, "ToChest", [] {
    UI_ClosePageLayerByName(kFragment);
    Halidom_LotteryReq();
  });
  Show(page, "NoSource", !drawn);
  Say(page, "NoSource", isOpen ? "LC_EVENT_New_event_none" : "LC_EVENT_Treasure_get");
}

zgame::DataRow Halidom_SetGroup(int id) { return FindTreasure(id, {"ItemID", "PiecesID"}); }

void Halidom_BagOpenMaxInfo(int id) {
  // Blessings continue the count of the stars, so the sum selects the last row of factors for the
  // treasure.
  constexpr int kLines = 3, kFullStars = kStars + kBlessings;
  const Treasure treasure = Treasure_Get(Halidom_SetGroup(id).GetInt("ID"));
  if (!treasure) return;
  const Page page = UI_OpenAnew(kPreview);
  Say(page, "Name", treasure.row.GetChar("Name"));
  Say(page, "Heading", "LC_TREASURE_T_Treasure_max");
  Say(page, "Preview", "LC_TREASURE_T_Treasure_preview");
  Treasure_ShowIcon(page, treasure);

  const zgame::DataRow collection = Halidom_GetGroupByHalidomID(treasure.id);
  // Not every treasure needs to be in a collection: an empty row hides the button.
  Show(page, "Collection", bool(collection));
  Say(page, "Collection", "LC_TREASURE_T_Treasure_group");
  OnTouch(page, "Collection", [id = collection.GetInt("ID")] { Halidom_OpenGrounpPop(id); });

  const TreasureBuffs buffs = HalidomDetail_GetLevelBuff(treasure.id, Halidom_SetMaxBuff(treasure.row).level);
  // The page has a fixed number of lines, and those past the last bonus are hidden. At counts from
  // 1, like the names of the lines.
  for (int i = 1; i <= kLines; ++i) {
    const Node line = UI_GetNode(page, "Buff" + std::to_string(i));
    line.setVisible(i <= static_cast<int>(buffs.size()));
    Write(line, "BuffName", At(buffs, i).name());
    // A bonus of 1.5% at the highest level with a star factor of 3 reads "+4.5%".
    Write(line, "BuffValue", "+" + At(buffs, i).value(HalidomDetail_GetStarBuff(treasure.id, kFullStars)));
  }
}

MODULE(Features, HalidomBag) {
  m_CurrViewCut = ENUM_HALIDOM_CUT_MATERIAL;
  ItemInfo_On(ITEM_OP_TREASURE, [](const TappedItem& tapped) { Halidom_BagOpenMaxInfo(tapped.id); });
  ItemInfo_On(ITEM_OP_TREASURE_PIECE, [](const TappedItem& tapped) {
    // Only taps with the mark kInfoOfPieces go on to get a text with the number of pieces; the
    // others open the detail page.
    if (tapped.mark != kInfoOfPieces) return Halidom_BagOpenDetail(tapped.id);
    const int64_t pieces = Treasure_Pieces(FindTreasure(tapped.id, {"PiecesID"})).count;
    tapped.showText(GameTextStringReplace(tapped.description(), pieces, 1));
  });
}
