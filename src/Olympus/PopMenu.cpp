/*
 * Draws the label of the royal city on the world map and fills its menu, both from the stored
 * record and the war flags of the map manager. When the city appears, Olympus_SetOlympusUIDisplay
 * runs the skill effects and either requests a new record, whose arrival refreshes the label, or
 * draws the label from what is stored. The menu opens from the stored record and is repainted on
 * RoyalCity_Changed, so that its choices follow the war. Which choices there are depends on the
 * war, the holding alliance and the player's kingdom.
 */
#include "Olympus/PopMenu.h"

#include "Enum/Login.h"
#include "Enum/Tile.h"
#include "Olympus/Garrison.h"
#include "Olympus/HolderMenu.h"
#include "Olympus/Introduce.h"
#include "Olympus/Menu.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/PresidentSkills.h"
#include "SceneMap/tile/TileMenu.h"
#include "UISystem/MapLookups.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/MapManager.h"
#include "message/CommMsg.h"
#include "protobuf/march3.pb.h"
#include "protobuf/monument2.pb.h"

namespace {
constexpr Color kWar{255, 100, 98}, kPeace{255, 248, 141};

Page EnsureTitle(zgame::CWildMapBuilding& city) {
  // The label is created at the first refresh and then kept by the building, so later refreshes
  // change the same layer instead of stacking new ones.
  if (!city.GetCommShowLayer()) city.SetCommShowLayer(UI_CreatePageLayer("UI/Olympus_TitleUI"));
  return Page(city.GetCommShowLayer());
}

Holder HolderOf(const protocol::SimpleMonument& city) {
  // Without a king, both captions stay with empty values, and the fields for the portrait keep
  // their defaults.
  if (city.presidentid() <= 0) return {HolderMenu_Line("LC_COMMON_Alliance2", ""), HolderMenu_Line("LC_COMMON_Owner", "")};
  const std::string& abbr = city.alliance().abbr();
  return {HolderMenu_Line("LC_COMMON_Alliance2", FullName(city.alliance().name(), abbr)),
          HolderMenu_Line("LC_COMMON_Owner", FullName(city.name(), abbr)), city.presidentid(), city.icon(), city.avatar()};
}

HolderChoice CommandChoice(const char* caption, int function) {
  // The place is asked for when the player chooses, not when the menu is painted.
  return {caption, [function] { TileMenu_Run(function, HolderMenu_Place(), {}); }};
}

// During a war, the holding alliance can reinforce the city, and all others can attack it. During peace, players can donate.
// Players whose city is in another kingdom see only the details.
std::vector<HolderChoice> ChoicesFor(const protocol::SimpleMonument& city) {
  const int holders = city.alliance().allianceid();
  // True only for an open war. A locked one counts as peace here, so it offers the donation and no
  // attack.
  const bool war = GetMapManager().IsOlympusRoyalWarEnable();
  // The same rule as for the conqueror on the main page: the city has a king, and his alliance
  // belongs to another kingdom than the one in view.
  const bool isConquered = city.presidentid() > 0 && city.allianceserverid() != GetAccountData().GetCurrentViewServerID();
  std::vector<HolderChoice> choices = {{"LC_OTHER_Details_Button", [] {
                                          // The menu is closed before the page opens, so that it
                                          // does not stay behind it on the map.
                                          HolderMenu_Close();
                                          Olympus_OpenMenuPage();
                                        }}};
  // An unheld city in peace offers nothing but the details, as there is nobody to donate to. In a
  // war it passes this test, since it can be attacked.
  if (!CommUIFunc_IsCurrentViewServerEqualLocation() || (holders <= 0 && !war)) return choices;
  if (!war) {
    // Still listed if the city is conquered, but disabled by the last value.
    choices.push_back({"LC_COMMON_Olympus_donate",
                       [] {
                         HolderMenu_Close();
                         Olympus_UI_Donation();
                       },
                       !isConquered});
  } else if (holders > 0 && holders == GetAccountData().GetPlayerAllianceID()) {
    choices.push_back({"LC_MAP_Quick_Rrinforce", [] {
                         HolderMenu_Close();
                         Olympus_Garrison_OpenPage(kRoyalCity, kRoyalCity);
                       }});
  } else {
    // Also reached if nobody holds the city and the player has no alliance. Both IDs are then 0
    // and equal, and only the test for a positive holder above keeps this from counting as the
    // player's own city.
    choices.push_back(CommandChoice("LC_COMMON_Rally", MENUFUNC_Rally));
    choices.push_back(CommandChoice("LC_COMMON_Scout", MENUFUNC_Scout));
    choices.push_back(CommandChoice("LC_COMMON_ATK_Formation", MENUFUNC_Attack));
  }
  return choices;
}
}  // namespace

void Olympus_SetOlympusUIDisplay(const zgame::CBaseActor& city) {
  if (!city) return;
  Olympus_SkillExcuteAllSkill();
  // In the player's own kingdom the reply to this request refreshes the label. Elsewhere no
  // request is sent, and the label is drawn at once if a record is stored.
  if (CommUIFunc_IsCurrentViewServerEqualLocation())
    Olympus_Msg_ReqForMOUNUMENT_Detail(GetAccountData().GetCurrentViewServerID());
  else Olympus_RefreshOlympusTitleUI();
}

void Olympus_RefreshOlympusTitleUI() {
  const auto record = Olympus_Msg_GetOlympusDetail();
  zgame::CWildMapBuilding city = GetActorManager().GetWildRoyalBuilding();
  // The building and the record arrive independently. Whichever is missing, nothing is drawn, and
  // a later call after its arrival does the work.
  if (!record || !city) return;
  const Page title = EnsureTitle(city);
  // The label exists but stays hidden while the map shows the server of the dragon battle.
  title.setVisible(GetAccountData().GetCurrentViewServerID() != Util_GetDragonBattleServerID());

  const protocol::SimpleAlliance& alliance = record->simple().alliance();
  const Node holders = UI_GetNode(title, "Alliance");
  holders.setVisible(alliance.allianceid() > 0);
  Write(holders, "Name", FullName(alliance.name(), alliance.abbr()));
  // Keeps the number of the flag at 1 or above: a logo of 0, as with no alliance, loads flag 1.
  UI_GetImageView(holders, "Flag").loadTexture(AllianceFlag(std::max(alliance.logo(), 1)));

  const CityState war = RoyalCityState(Util_IsMineServerRunningZVZ());
  const Node time = UI_GetNode(title, "Time");
  UI_GetImageView(time, "Sign").loadTexture(war.sign);
  Show(time, "TimeLeft", war.end != 0);
  // The color follows the war flag, so Olympus_Msg_SetOlympusWarStatus has to run before this
  // refresh.
  UI_GetNode(time, "TimeLeft").setColor(GetMapManager().IsOlympusRoyalWarEnable() ? kWar : kPeace);
  UI_ShowPeriod(time, 0, war.end);
}

void Olympus_OpenPopMenu() {
  protocol::BatchSyncUserShowInfoReq request;
  request.set_type(NEW_GOVERMENT_REQ_FLAG_OPEN_TITLE_PAGE);
  // Asks for one player only, the king of the stored record.
  request.add_requidlist(Olympus_Msg_GetOlympusDetail()->simple().presidentid());
  CommMsg_AskForPlayers(request);
}

// Refreshes the open menu: a war may start meanwhile.
static void PaintPopMenu() {
  const auto record = Olympus_Msg_GetOlympusDetail();
  // The menu is looked up by the place of the city. If none is open there, the change is ignored.
  const Page page = HolderMenu_Of({kRoyalCity, kRoyalCity});
  if (!record || !page) return;
  HolderMenu_ShowState(page, RoyalCityState(Util_IsMineServerRunningZVZ()));
  HolderMenu_ShowHolder(page, HolderOf(record->simple()));
  HolderMenu_ShowChoices(page, ChoicesFor(record->simple()));
}
void Olympus_OpenPopMenuInner() {
  // Without a record there would be no holder and no choices to show, so no menu opens.
  if (!Olympus_Msg_GetOlympusDetail()) return;
  const Page page =
      HolderMenu_Open(WildMap_TargetAt({kRoyalCity, kRoyalCity}), GetGameTextChar("LC_OTHER_More_government_title"),
                      [] { Olympus_UI_OpenIntroducePage(); });
  RoyalCity_Changed.on(page, PaintPopMenu);
  // The change event has not fired for this menu yet, so it is filled once by hand.
  PaintPopMenu();
}
