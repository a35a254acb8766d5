/*
 * Runs two pages for a damaged titan: one offers the ways to repair it, the other takes soldiers
 * for a repair at once. Both keep only the titan's id and read the roster again at each repaint,
 * which Titans_Changed triggers. The price follows from the missing stamina and the titan's stars.
 * Confirming sends the request and closes both pages.
 */
#include "Titan/Stamina.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/MainCity.h"
#include "Titan/Detail.h"
#include "Titan/Repair.h"
#include "UISystem/Attention.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "protobuf/titan3.pb.h"

namespace {
constexpr char kStamina[] = "UI/Titan_Repair", kAtOnce[] = "UI/Titan_RepairImm";

// The sea battle is tested first, so during one the player gets the tip whether or not the
// building exists.
void GoToBuilding() {
  if (Util_IsOnSeaBattleServer()) return Tip("LC_EVENT_Sea_Titan_tips");
  CheckMainCityBuildOK(MainCity_Type_TitanHospital) ? Titan_OpenRepairBuildingPage()
                                                    : Titan_LeaveFor(MainCity_Type_TitanHospital);
}

// The status is read at the touch, not when the page opens, because the titan may have left the
// city since then.
void RepairAtOnce(int titanId) {
  if (Titan_Get(titanId).info->status() != HERO_IN_CITY) return Tip("LC_COMMON_Titan_Rpair_Withoutcity");
  TitanDetail_OpenImmIRepairPage(titanId);
}

void SendSoldiers(int titanId) {
  Titan_AskForRepair(titanId, kRepairBySoldiers);
  for (const char* page : {kAtOnce, kStamina}) UI_ClosePageLayerByName(page);
}

// The count stays a fraction because the price for one point of stamina can be one. Soldier type 0
// means that no price was found.
struct Price {
  int soldier = 0;
  double count = 0;
};
// An entry of TitanFix starts with a star level, a soldier type and the soldiers for each missing
// point. With the entry 2, 101, 0.5, a titan with two stars that lacks 300 points costs 150
// soldiers of type 101.
Price PriceOf(const Titan& titan) {
  const int missing = Titan_MostStamina(titan) - titan.info->curstamina();
  for (const auto& entry : GetEntries(titan.row.GetChar("TitanFix")))
    if (entry.size() > 2 && ToInt(entry[0]) == titan.info->starlv()) return {ToInt(entry[1]), ToNumber(entry[2]) * missing};
  return {};
}
}  // namespace

void TitanDetail_OpenStaminaPage() {
  const int titan = TitanDetail_Shown().id();
  if (!Titan_Get(titan).own) return;
  const Page page = UI_OpenAnew(kStamina);
  Say(page, "PageTitle", "LC_COMMON_Titan_Durability");
  Say(page, "Text", "LC_COMMON_Titan_Durability_Text");
  Say(page, "Sound", "LC_COMMON_Titan_Complete_Text");
  Say(page, "Building", "LC_COMMON_Repair_Factory_Repair");
  Say(page, "AtOnce", "LC_COMMON_Titan_Repair_Now");
  OnTouch(page, "Building", GoToBuilding);
  OnTouch(page, "AtOnce", [=] { RepairAtOnce(titan); });
  // Repaints from the current roster, so a repair that ends while the page is open swaps the
  // choices for the text about a sound titan.
  const auto paint = [=] {
    const Titan now = Titan_Get(titan);
    const bool damaged = now.info->curstamina() < Titan_MostStamina(now);
    Show(page, "Choices", damaged);
    Show(page, "Sound", !damaged);
  };
  paint();
  Titans_Changed.on(page, paint);
}

void TitanDetail_OpenImmIRepairPage(int titanId) {
  if (!Titan_Get(titanId).own) return;
  const Page page = UI_OpenAnew(kAtOnce);
  UI_CloseOnTouch(page, "Cancel");
  Say(page, "PageTitle", "LC_COMMON_Titan_Repair_Title");
  Say(page, "Text", "LC_COMMON_Titan_Repair_Text");
  const auto paint = [=] { TitanDetail_RefreshImmIRepairPage(titanId); };
  paint();
  // The player can leave for the training and come back with more soldiers, so the page is also
  // repainted when it's on top again and when the troops change.
  UI_SetOnTopListener(page, paint);
  Titans_Changed.on(page, paint);
  Troops_Changed.on(page, paint);
}

void TitanDetail_RefreshImmIRepairPage(int titanId) {
  const Page page = UI_GetPageLayerByName(kAtOnce);
  const Titan titan = Titan_Get(titanId);
  const Price price = PriceOf(titan);
  const zgame::DataRow soldier = GetGameData(DataFileWarriorData, price.soldier);
  // Nothing is painted if the page is closed, the titan isn't owned or its stars have no price,
  // since type 0 then has to find a soldier row.
  if (!page || !titan.own || !soldier) return;
  const double owned = static_cast<double>(
      GetAccountData().GetTroopInfo().GetCityTroopByType(price.soldier).GetSubParam().GetInt64("ArmyCount"));
  const bool enough = owned >= price.count;
  UI_GetImageView(page, "Soldier").loadTexture(soldier.GetChar("Icon"));
  UI_GetImageView(page, "Stars").loadTexture(CommUIFunc_GetSoldierStartIconBytype(price.soldier));
  Write(page, "Needed", "x" + Whole(std::floor(price.count)));
  Write(page, "Owned", GetGameTextChar("LC_COMMON_Own1") + Whole(owned));
  Say(page, "TooFew", "LC_COMMON_Repair_Insufficient_Soldiers");
  Say(page, "Confirm", "LC_COMMON_Ok");
  Say(page, "Cancel", "LC_COMMON_Cancel");
  Show(page, "Confirm", enough);
  Show(page, "Cancel", enough);
  Show(page, "TooFew", !enough);
  UI_BlinkMark(UI_GetNode(page, "Train"), !enough);
  // Both handlers are set at each repaint, because the soldier type can change with the titan's
  // stars.
  OnTouch(page, "Confirm", [=] { SendSoldiers(titanId); });
  OnTouch(page, "Train", [id = price.soldier] { Titan_Train(id); });
}
