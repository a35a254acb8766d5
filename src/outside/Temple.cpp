/*
 * Lists the items that give the god experience, along with the god's level and the free talent
 * points. Temple_Believe_OpenTalentPage opens the page and ties Paint to Items_Changed, so a
 * change in the items redraws the counts. Paint looks the page up by name each time and returns at
 * once if it is closed, which is why refreshes may come at any moment.
 */
#include "outside/Temple.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Gear/GodLevel.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemRow.h"
#include "UISystem/ItemUse.h"
#include "UISystem/MessageBox.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Temple_Believe";

// Shows the god's level, the free talent points, and the items that give experience.
void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Temple_Believe_RefreshGodInfo();
  Say(page, "Points", "LC_COMMON_TalentPoints", {Temple_Believe_GetCurrTalentPageLeftPoint()});
  const ListView list = UI_GetListView(page, "Items");
  list.removeAllItems();
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileItem); ++i) {
    const zgame::DataRow item = GetDataManager().GetGameDataByIndex(DataFileItem, i);
    // The table holds items of all kinds. Matching ones get a row even if the player has none,
    // with a count of 0.
    if (item.GetInt("INT_OpType") != ITEM_OP_GOD_EXPERIENCE) continue;
    const int id = item.GetInt("ID");
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Item"));
    UI_ShowItem(row, {id, Util_GetItemCount(id)}, {.icon = "Icon", .name = "Name", .count = "Count"});
    Say(row, "Use", "LC_COMMON_Use");
    OnTouch(row, "Use", [id] {
      // The count is read at the touch, not when the row was made. Holding 5 leads to the quantity
      // page; holding 1 or 0 leads to a confirmation for a single item.
      if (Util_GetItemCount(id) > 1) return Batch_Single_Use_GodExp_Detail_OpenPage(id);
      MessageBoxItem_Create(id, [id] { Util_UseAndBuyItem(id, 1); });
    });
  }
}
}  // namespace

// Takes the number of rows in the level table as the highest level.
int Temple_Believe_GetTalentMaxLv() { return GetDataManager().GetDataSize(DataFileGodLevel); }
int Temple_Believe_GetCurrTalentPageLeftPoint() { return GetAccountData().GetIntParam(Account::TalentPoint); }
void Temple_Believe_SetNewTable(bool) { Note(__func__); }
void Temple_Believe_OpenTalentPage() {
  const Page page = UI_OpenAnew(kPage, "LC_ALLIANCE_GuildRC_research_26");
  Items_Changed.on(page, Paint);
  Paint();
}
void Temple_Believe_RefreshCommanderInfo() { Paint(); }
void Temple_GodExp_RefreshPage() { Note(__func__); }
void Temple_Believe_EventOpenAddExp() { Temple_Believe_OpenTalentPage(); }

void Batch_Single_Use_GodExp_Detail_OpenPage(int itemID) {
  const int held = static_cast<int>(Util_GetItemCount(itemID));
  // With nothing held there is no quantity to ask for, so no page opens.
  if (held > 0)
    Util_ExchangeMoreOpen(itemID, held, [=](int count) { Util_UseItem(itemID, count); }, {.title = "LC_COMMON_Use"});
}

void Temple_ClearTalentsInfo() { Note(__func__); }
void Temple_Believe_ClearDataForVMBug() { Note(__func__); }
void Temple_Believe_PerClear() { Note(__func__); }
void Temple_ChooseGod_PerClear() { Note(__func__); }
