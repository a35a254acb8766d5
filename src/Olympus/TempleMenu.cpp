/*
 * Fills the pop-up menu of a temple on the world map with its state, its holder and the buttons
 * that the player may use. WorldMap_OpenTemplePopMenu opens the menu and then calls one of three
 * refresh functions, chosen by the viewed server and by the kind of temple. Each of them finds the
 * page again by the temple's tile position and stops if there is none, so it can also repaint a
 * menu that is already open. The small functions above them turn the tile's protobuf data and the
 * server time into a state, a holder and an offer.
 */
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "Olympus/Garrison.h"
#include "Olympus/HolderMenu.h"
#include "Olympus/Introduce.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/Temples.h"
#include "UISystem/MapLookups.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/Text.h"
#include "core/Time.h"
#include "event/topbattle/TempleDetail.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "outside/Union.h"
#include "protobuf/map2.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/temple3.pb.h"

using protocol::ProTempleTile;
using zgame::CWildMapBuilding;

namespace {
constexpr CityState kWar{"ui_button_attack.png", "LC_COMMON_Olympus_battle_tittle"},
    kPeace{"ui_sign_peace.png", "LC_COMMON_Olympus_peace_tittle"};

// Takes the state by value, so the shared constants kWar and kPeace stay unchanged and only the
// returned copy carries the end time.
CityState WithEnd(CityState state, int64_t end) {
  state.end = end;
  return state;
}

int MyAlliance() { return GetAccountData().GetPlayerAllianceID(); }
bool IsTopBattle() { return GetAccountData().GetCurrentViewServerID() == Util_GetTopBattleServerID(); }

zgame::Tile PlaceOf(const CWildMapBuilding& temple) { return {temple.GetTilePosX(), temple.GetTilePosY()}; }
int IdOf(const CWildMapBuilding& temple) {
  // An ID of 0 counts as missing, and then the map manager is asked for the temple at this
  // position.
  const int id = temple.GetTile()->temple().templeid();
  return id ? id : GetMapManager().GetMapTempleNumericInfoByPos(temple.GetTilePosX(), temple.GetTilePosY()).GetUID();
}
// An empty building gives an empty page, so PlaceOf isn't called for it and the refresh functions
// only have to test the page.
Page MenuOf(const CWildMapBuilding& temple) { return temple ? HolderMenu_Of(PlaceOf(temple)) : Page(); }

// ---- Buttons

enum class Offer { Look, Defend, Attack };

// The details button comes first for each offer. Defend adds the garrison, and Attack adds
// scouting and attacking, with a rally before them if the player is in an alliance. Look adds
// nothing.
void ShowChoices(const Page& page, const CWildMapBuilding& temple, Offer offer, Action details) {
  std::vector<HolderChoice> choices = {{"LC_OTHER_Details_Button", std::move(details)}};
  if (offer == Offer::Defend)
    choices.push_back({"LC_MAP_Quick_Rrinforce", [place = PlaceOf(temple)] {
                         // Captures the position by value, because the handler runs after this
                         // function has returned.
                         HolderMenu_Close();
                         Olympus_Garrison_OpenPage(place.x, place.y);
                       }});
  if (offer == Offer::Attack) {
    if (MyAlliance() > 0) choices.push_back(HolderChoice(MENUFUNC_Rally));
    choices.push_back(HolderChoice(MENUFUNC_Scout));
    choices.push_back(HolderChoice(MENUFUNC_Attack));
  }
  HolderMenu_ShowChoices(page, choices);
}

// The order of the tests matters: a map other than the one where the player is located allows only
// a look, then a running fight decides, then ownership, and last the opening time.
Offer OfferAt(const CWildMapBuilding& building) {
  const ProTempleTile& temple = building.GetTile()->temple();
  const int occupier = temple.occupyingallianceid();
  // Outside a fight, an occupying alliance counts before the alliance of the building.
  const bool mine = Union_IsSameAlliance(occupier > 0 ? occupier : building.GetAllianceId());
  if (!CommUIFunc_IsCurrentViewServerEqualLocation()) return Offer::Look;
  // During the fight, only the occupier counts. If alliance 3 owns the temple and alliance 7
  // occupies it, members of 7 get Defend and members of 3 get Attack.
  if (temple.chgownendtime() > GetCurrServerTime()) return Union_IsSameAlliance(occupier) ? Offer::Defend : Offer::Attack;
  if (mine) return Offer::Defend;
  // A temple of others can only be looked at until its next opening time, and can be attacked once
  // that has passed.
  return temple.nextopentime() > GetCurrServerTime() ? Offer::Look : Offer::Attack;
}

Offer OfferInTopBattle(const CWildMapBuilding& building) {
  const ProTempleTile& temple = building.GetTile()->temple();
  const int64_t player = GetAccountData().GetPlayerUserID();
  if (!CommUIFunc_IsCurrentViewServerEqualLocation() || temple.topbattletemplestatus() != TOP_BATTLE_TEMPLE_STATUS_FIGHT)
    return Offer::Look;
  // Of all temples on this map, only the one that the top battle is about can be fought for.
  if (IdOf(building) != Util_GetTopBattleTempleID()) return Offer::Look;
  // A single player can hold this temple, so the user ID counts as well as the alliance. The test
  // for an occupier above 0 keeps a player ID of 0 from matching an empty temple.
  const bool mine =
      (temple.oneoccupyinguid() > 0 && temple.oneoccupyinguid() == player) || Union_IsSameAlliance(building.GetAllianceId());
  return mine ? Offer::Defend : Offer::Attack;
}

// ---- The holder

Holder HolderOf(const CWildMapBuilding& building) {
  const ProTempleTile& temple = building.GetTile()->temple();
  // The owner comes from the map manager's record for this position, while the occupier below
  // comes from the tile itself.
  const protocol::SimpleTempleTile& record = GetMapManager().GetMapTempleInfoByPosition(PlaceOf(building));
  const protocol::SimpleAlliance& alliance = record.alliance();
  // An alliance without an abbreviation counts as no owner and leaves the name empty.
  Holder holder{
      HolderMenu_Line("LC_COMMON_Owner", alliance.abbr().empty() ? "" : FullName(alliance.name(), alliance.abbr())), "",
      record.allianceownerid(), record.allianceownericon(), record.allianceowneravatar()};
  if (temple.occupyingallianceid() <= 0) return holder;
  holder.owner = HolderMenu_Line("LC_COMMON_Attacker2", FullName(temple.occupiername(), temple.occupierallianceabbr()));
  holder.isEnemy = true;
  return holder;
}

// Starts with a line for the alliance, which is the whole result if no player occupies the temple.
// Otherwise that line is replaced by the occupier, together with the user ID and portrait.
Holder TopBattleHolderOf(const CWildMapBuilding& building) {
  const ProTempleTile& temple = building.GetTile()->temple();
  const std::string& abbr = temple.allianceabbr();
  const auto from = [&](int kingdom, const std::string& name) {  // shows the kingdom even if it is the player's own
    return "#" + std::to_string(kingdom) + FullName(name, abbr);
  };
  const int64_t occupier = temple.oneoccupyinguid();
  const int alliance = building.GetAllianceId();
  Holder holder{
      HolderMenu_Line("LC_COMMON_Alliance2", abbr.empty() ? "" : from(building.GetHomeServerID(), temple.ownername())), ""};
  if (occupier <= 0) return holder;
  const bool fight = temple.topbattletemplestatus() == TOP_BATTLE_TEMPLE_STATUS_FIGHT;
  // If the building has an alliance, that alone decides. The user IDs are compared only for a
  // temple without one.
  const bool friendly = alliance > 0 ? Union_IsSameAlliance(alliance) : occupier == GetAccountData().GetPlayerUserID();
  holder.owner = GetGameTextChar(fight ? "LC_TopBattlefield_Temple_Occupier1" : "LC_COMMON_Owner") +
                 from(temple.occupierhomeserverid(), temple.occupiername());
  holder.user = occupier;
  holder.icon = temple.topbattletempleownericon();
  holder.avatar = temple.topbattletempleowneravatar();
  // Once the fight is over, the occupier is shown as the owner and no longer marked as an enemy.
  holder.isEnemy = fight && !friendly;
  return holder;
}
}  // namespace

CityState TopBattleState(const CWildMapBuilding& building) {
  const ProTempleTile& temple = building.GetTile()->temple();
  if (temple.topbattletemplestatus() == TOP_BATTLE_TEMPLE_STATUS_FIGHT) return WithEnd(kWar, temple.chgownendtime());
  const int64_t begin = temple.chgownbegintime();
  // A begin time that has passed is replaced by 0. At time 1000, a begin of 1500 is kept, while
  // 900 gives 0.
  return WithEnd(kPeace, begin > GetCurrServerTime() ? begin : 0);
}

CityState TempleState(const CWildMapBuilding& building) {
  const ProTempleTile& temple = building.GetTile()->temple();
  const int64_t now = GetCurrServerTime(), end = temple.chgownendtime();
  // While these three conditions hold, the state of the royal city replaces the temple's own
  // times.
  if (GetMapManager().IsOlympusRoyalWarEnable() && GetAccountData().IsCurrViewServerInZVZ() &&
      Olympus_Msg_GetOlympusDetail())
    return RoyalCityState();
  if (end > now && end > temple.chgownbegintime()) return WithEnd(kWar, end);
  // At time 1000 with no fight running, a next opening at 1500 gives peace until 1500. An opening
  // at 800 gives kWar, which agrees with OfferAt: the temple can be attacked from then on.
  return temple.nextopentime() > now ? WithEnd(kPeace, temple.nextopentime()) : kWar;
}

void WorldMap_RefreshTemplePopMenu(const CWildMapBuilding& temple) {
  const Page page = MenuOf(temple);
  if (!page) return;
  HolderMenu_ShowState(page, TempleState(temple));
  HolderMenu_ShowHolder(page, HolderOf(temple));
  // The handler captures its own copy of the building, since the reference may not outlive this
  // call.
  ShowChoices(page, temple, OfferAt(temple), [temple] { WorldMap_OpenTempleDetail(temple); });
}

// For a temple that another one commands during a kingdom war. It can't be attacked, and shows the end of the war for the
// royal city.
void WorldMap_RefreshOutTempleInOlympusWarPopMenu(const CWildMapBuilding& temple) {
  const Page page = MenuOf(temple);
  if (!page) return;
  const auto city = Olympus_Msg_GetOlympusDetail();
  // Without the detail, the state in the menu is left as it is.
  if (city) HolderMenu_ShowState(page, WithEnd(kWar, city->status().occupyend()));
  HolderMenu_ShowHolder(page, {HolderMenu_Line("LC_COMMON_Owner", ""), ""});
  ShowChoices(page, temple, Offer::Look, [temple] { WorldMap_OpenTempleDetail(temple); });
}

void WorldMap_RefreshTopBattleTemplePopMenu(const CWildMapBuilding& temple) {
  const Page page = MenuOf(temple);
  if (!page) return;
  HolderMenu_ShowState(page, TopBattleState(temple));
  HolderMenu_ShowHolder(page, TopBattleHolderOf(temple));
  ShowChoices(page, temple, OfferInTopBattle(temple), [place = PlaceOf(temple), id = temple.GetWildMapBuildingSequnceId()] {
    TopBattle_PopMenuDetail_OpenPage(place.x, place.y, id);
  });
}

void WorldMap_OpenTemplePopMenu(const CWildMapBuilding& temple) {
  if (!temple) return;
  const bool topBattle = IsTopBattle();
  const int id = IdOf(temple);
  // A temple that isn't open yet gets a tip instead of a menu, so this test comes before the menu
  // opens.
  if (topBattle && temple.GetTile()->temple().topbattletemplestatus() == TOP_BATTLE_TEMPLE_STATUS_NOT_OPEN)
    return Tip("LC_TopBattlefield_close_zone_tips");
  const std::string name = GetGameTextChar(GetMapManager().GetMapTempleNumericInfoByID(id, topBattle).GetNameStr());
  // The menu must open before the refresh functions run, because they look for its page and do
  // nothing without it.
  HolderMenu_Open(WildMap_TargetAt(PlaceOf(temple)), name, [id, topBattle] {
    topBattle ? Olympus_UI_OpenTopBattleIntroducePage(id) : Olympus_UI_OpenIntroducePage(id);
  });
  if (topBattle) return WorldMap_RefreshTopBattleTemplePopMenu(temple);
  temple.IsOuterTempleInKVK() ? WorldMap_RefreshOutTempleInOlympusWarPopMenu(temple) : WorldMap_RefreshTemplePopMenu(temple);
}
