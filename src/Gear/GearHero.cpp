/*
 * Shows the god hero with eight positions for gear, and the page on which the player picks another
 * god hero. GearHero_OpenPage sets up the buttons and hands GearHero_Refresh to PaintWithGear,
 * which paints at once and again after changes. On the other page, chosenHero holds the choice
 * until it is confirmed and requested from the server. Gear_SET_HERO_ACK then stores the hero in
 * the property GodHero and signals Gear_Changed, which repaints the first page.
 */
#include "Gear/GearHero.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Gear.h"
#include "Enum/MainCity.h"
#include "Gear/Forge.h"
#include "Gear/ForgeList.h"
#include "Gear/GearLooks.h"
#include "Gear/Plans.h"
#include "Gear/Replace.h"
#include "Gear/RuneComplex.h"
#include "Gear/Runes.h"
#include "Gear/Storeroom.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "hero/HeroCard.h"
#include "hero/HeroCell.h"
#include "hero/HeroList.h"
#include "host/GearSystem.h"
#include "outside/Temple.h"
#include "protobuf/common.pb.h"
#include "protobuf/hero.pb.h"

using zgame::CGear;

namespace {
constexpr char kPage[] = "UI/Gear_HeroPage", kChooser[] = "UI/union_change_head";
constexpr int kPositions = 8, kTalentsTag = 211;  // the tag of the button for the talents, which a guide uses

int64_t chosenHero = 0;
Wanted changeHeroRequest;

int GodHero() { return GetGearSystem().GetProperty().GetInt("GodHero"); }

// The constant is a list separated by #, with position 1 first: in "1#5#10", position 2 unlocks at
// temple level 5.
int UnlockLevel(int position) { return ToInt(At(Split(GetConstText("Equipment_Unlock"), '#'), position)); }

void OpenPosition(int position) {
  if (GetBuildLevel(MainCity_Type_Temple) < UnlockLevel(position))
    return Tip("LC_OTHER_Equip_Unlock_tips", {UnlockLevel(position)});
  if (GetGearSystem().GetGearCountByPos(position) > 0) return GearHero_ReplaceOpen(position);
  // Reached if the position is unlocked but the player has no gear for it. Positions beyond
  // EQUIP_TYPE_JEWELRY open the list with that type, because there are more positions than types.
  MessageBox_Ask(GetGameTextChar("LC_OTHER_No_Equipment_Tips"), "LC_POPBOX_Titile_Notice",
                 "LC_OTHER_Forging_Equipment_Button",
                 [type = std::min<int>(position, EQUIP_TYPE_JEWELRY)] { Gear_SwitchToForgeList(type); });
}

void ShowPosition(const Node& cell, int position) {
  const bool isLocked = GetBuildLevel(MainCity_Type_Temple) < UnlockLevel(position);
  // A locked position is drawn as empty without asking for its gear. The icon is gray unless a
  // piece is worn or could be worn, and Add blinks in the second case.
  const CGear gear = isLocked ? CGear() : GetGearSystem().GetGearByPoS(position);
  const bool canWear = !isLocked && !gear && GetGearSystem().GetGearCanWearCountByPos(position) > 0;
  const ImageView icon = UI_GetImageView(cell, "Icon");
  icon.removeAllChildren();
  icon.loadTexture(g_gearTypeInfo[position].icon);
  ShowGear(cell, gear);
  UI_SetGray(icon, !gear && !canWear);
  Show(cell, "Lock", isLocked);
  UI_BlinkMark(UI_GetNode(cell, "Add"), canWear);
  // Just the position is captured, so a tap checks the lock and the gear afresh.
  cell.addTouchEventListener([position] { OpenPosition(position); });
}

void OpenTalents() {
  Show(UI_GetPageLayerByName(kPage), "TalentPoint", false);
  Temple_Believe_OpenTalentPage();
}

void Gear_SET_HERO_ACK(const protocol::SingleInt32& hero) {
  Answered(changeHeroRequest);
  // Stored before Gear_Changed, because the repaint reads the hero from this property.
  GetGearSystem().GetProperty().SetInt("GodHero", hero.id());
  Gear_Changed();
}
}  // namespace

bool m_runeguide = false;

void GearHero_OpenPage(int next) {
  const Page page = OpenGearPage(kPage);
  Rune_SortChgReq();
  UI_SetCloseListener(page, GearHero_ClosePlan);
  UI_SetButton(page, "ForgeList", "ForgeListText", "LC_OTHER_Forging_Equipment_Button", [] { Gear_SwitchToForgeList(); });
  UI_SetButton(page, "Storeroom", "StoreroomText", "LC_OTHER_Storeroom_Title", Gear_SwithToBag);
  UI_SetButton(page, "Runes", "RunesText", "LC_OTHER_Rune_Title", [] { Rune_OpenRuneRuneComplex(); });
  UI_SetButton(page, kTalentsTag, "TalentsText", "LC_ALLIANCE_GuildRC_research_26", OpenTalents);
  OnTouch(page, "ChangeHero", [] { GearHero_ChangeHero(GodHero()); });
  Show(page, "TalentPoint", Temple_Believe_GetCurrTalentPageLeftPoint() > 0);
  PaintWithGear(page, GearHero_Refresh);

  if (next == 1) OpenTalents();
  if (next == 2) Gear_SwitchToForgeList();
  if (next == 3) Gear_SwithToBag();
  constexpr int kGuidedPosition = 5;
  if (!m_runeguide) return;
  // The guide goes on only if position 5 is unlocked and the player has a piece for it. Otherwise
  // the flag is dropped here, so the next opening doesn't try again. The flag is still true when
  // GearHero_ReplaceOpen is called.
  m_runeguide = GetBuildLevel(MainCity_Type_Temple) >= UnlockLevel(kGuidedPosition) &&
                GetGearSystem().GetGearCountByPos(kGuidedPosition) > 0;
  if (m_runeguide) GearHero_ReplaceOpen(kGuidedPosition);
}

void GearHero_Refresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  GearHero_RefreshOlympusInfo();
  CommUIFunc_SetHeroBigCard(GodHero(), UI_GetNode(page, "Hero"));
  if (const zgame::DataRow hero = GetGameData(DataFileHero, GodHero(), 0)) Say(page, "HeroName", hero.GetChar("Name"));
  for (int position = 1; position <= kPositions; ++position)
    ShowPosition(UI_GetNode(page, "Position" + std::to_string(position)), position);
  Show(page, "StoreroomPoint", GearForge_HasCanCompse());
  const auto [start, end] = GearForge_GetUpgradeTime();
  // With nothing in the forge the gear ID is -1, and the ring gets 0 as its end.
  UI_ShowRing(UI_GetNode(page, "ForgeRing"), start, GearForge_GetCurrInForgeGearID() == -1 ? 0 : end);
  GearHero_SetFirstQuickEquipPlan();
  GearHero_RefreshQuickTabBtn();
  GearHero_RefreshEuipTab();
}

void GearHero_ChangeHero(int heroID) {
  chosenHero = heroID;
  const Page page = UI_OpenAnew(kChooser, "LC_OTHER_Choose_Oracal_Tips");
  Say(page, "Tip", "LC_OTHER_Choose_Oracal_Tips2");
  UI_SetButton(page, "Confirm", "ConfirmText", "LC_COMMON_Ok", [heroID] {
    UI_ClosePageLayerByName(kChooser);
    // heroID is the hero from the opening of the page, while chosenHero follows the taps.
    // Confirming the same hero closes the page and sends nothing.
    if (chosenHero == heroID) return;
    Request(SET_HERO_REQ, chosenHero, changeHeroRequest);
  });
  Heroes_Changed.on(page, GearHero_ChangeHeroRefresh);
  GearHero_ChangeHeroRefresh();
}

void GearHero_ChangeHeroRefresh() {
  const Page page = UI_GetPageLayerByName(kChooser);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  // The choice is kept in chosenHero, not in the rows, so it survives when a change of the heroes
  // rebuilds the list. The marks are set after each tap and once at the end, when all rows exist.
  const auto mark = [list] { UI_MarkCells(list, [](int64_t id) { return id == chosenHero; }); };
  for (size_t i = 0; i < Hero_GetHeroListObject().size(); ++i) {
    const protocol::BaseHero& hero = *Hero_GetHeroListObject()[i];
    const Node cell = UI_AddCell(list, UI_GetNode(page, "Row"), i);
    UI_ShowHero(cell, hero);
    cell.setInt64UserData(hero.id());
    cell.addTouchEventListener([mark, id = hero.id()] {
      chosenHero = id;
      mark();
    });
  }
  mark();
}

MODULE(Features, GearHero) {
  chosenHero = 0;
  changeHeroRequest = {};
  m_runeguide = false;
  HANDLE(SET_HERO_ACK, Gear_SET_HERO_ACK);
}
