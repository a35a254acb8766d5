/*
 * Takes the calls to the pages that list, use and compose items, and notes each by name. Opening,
 * refreshing and closing keep no state here, so their order does not matter to this code. The one
 * answer drawn from data is whether an item can be composed. Material_Load ties the list's clear
 * to logout and three closes to the back key.
 */
#include "ui/Material.h"

#include "Enum/DataFile.h"
#include "core/Host.h"
#include "gamestate/DeviceEvents.h"
#include "gamestate/LogoutCleanup.h"
#include "host/DataManager.h"
#include "host/Log.h"

using zgame::Note;

// The type goes into the note as well, so that the log tells which list was asked for: type 2
// gives "Material_List_OpenPage 2".
void Material_List_OpenPage(int type, double) { Note("Material_List_OpenPage " + std::to_string(type)); }
void Material_Single_OpenPage(int) { Note(__func__); }
void Material_SingleMain_NormalItem(int) { Note(__func__); }
void Material_SingleMain_ResItem(int) { Note(__func__); }
void Material_SingleMain_SumOpValueItem(int) { Note(__func__); }
void Material_ConstellationItem_OpenPage(int, int, int) { Note(__func__); }

void ItemCompose_InitData() { Note(__func__); }
// An item is made of others when its row names them.
ItemComposeWays ItemCompose_IsItemCanComposeOrDecompose(int itemID) {
  // The first value is true if the compose table has a row under the item's own ID, that is, the
  // ID of the result and not of a part. The second value is false for every item.
  return {bool(GetDataManager().GetGameData(DataFileItemCompose, itemID)), false};
}
void ItemCompose_OpenItemCompose(int) { Note(__func__); }
void ItemCompose_PlayEff() { Note(__func__); }
void ItemCompose_RefreshPage() { Note(__func__); }

void Batch_Single_Use_GodExp_Detail_OpenPage(int) { Note(__func__); }

void Material_List_RefreshPage() { Note(__func__); }
void Material_Single_RefreshPage() { Note(__func__); }
void Material_Single_1_RefreshPage() { Note(__func__); }
void Material_SingleCommonItem_RefreshPage() { Note(__func__); }
void Material_ConstellationItem_RefreshPage() { Note(__func__); }
void Material_ShowUseItem_Refresh() { Note(__func__); }
void Batch_Single_Use_Res_RefreshPage() { Note(__func__); }
void Material_List_RefreshOtherInfo() { Note(__func__); }
void Material_Single_RefreshOtherInfo() { Note(__func__); }
void Material_Single_1_RefreshOtherInfo() { Note(__func__); }
void Material_SingleCommonItem_RefreshOtherInfo() { Note(__func__); }

void Material_List_Close() { Note(__func__); }
void Material_Single_Close() { Note(__func__); }
void Material_SingleCommonItem_Close() { Note(__func__); }
void Material_List_PerClear() { Note(__func__); }

void Material_Load() {
  Logout_OnCleanUp(LogoutPlace::Material_List, Material_List_PerClear);
  OnClosedByBackKey("UI/Material_List", Material_List_Close);
  OnClosedByBackKey("UI/Material_Single", Material_Single_Close);
  // The page's name and the function's differ here: "UI/Material_Single_3" belongs to the
  // SingleCommonItem functions. The string must match the page, not the function.
  OnClosedByBackKey("UI/Material_Single_3", Material_SingleCommonItem_Close);
}
