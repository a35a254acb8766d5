/*
 * Updates the main menu bar when the kingdom in view or the middle of the screen changes. A full
 * refresh first chooses between the player's present kingdom and another one, which decides the
 * notice, the power limit and the jump button. It then updates the distance, the temple list and
 * the vote panel. The bar's widgets outlive a refresh, so each branch also has to hide or move
 * back what the other one showed. The only state is the schedule that hides the festival tip.
 */
#include "SceneMap/map/KingdomNotice.h"

#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "Enum/Relocate.h"
#include "Enum/Royal.h"
#include "SceneMap/map/Bookmarks.h"
#include "SceneMap/map/MapCamera.h"
#include "SceneMap/moves/Relocate.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/MapLookups.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Flags.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Session.h"
#include "event/Event.h"
#include "event/gifts/HeavenVote.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "outside/Immigrant.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/map2.pb.h"

using namespace MenuBar;

namespace {
constexpr double kTipSeconds = 3, kLineOffset = 15;

struct State {
  int m_hideFestivalTip = 0;  // the schedule that hides the tip of the festival
} state;

Page Bar() { return UI_GetPageLayerByName("UI/ui_mainmenubar"); }

// An empty text hides both the notice and its background. This is also how a notice is cleared.
void ShowNotice(const Page& bar, std::string_view text) {
  Write(bar, kNotice, text);
  Show(bar, kNotice, !text.empty());
  Show(bar, kNoticeBack, !text.empty());
}

// Returns false as long as the map hasn't loaded the temple.
bool IsMyTempleFoughtFor() {
  const int temple = Util_GetTopBattleFightTempleID();
  const zgame::TempleInfo place = GetMapManager().GetMapTempleNumericInfoByID(temple, true);
  if (temple <= 0 || !place) return false;
  const zgame::CWildMapBuilding there = GetActorManager().FindWildMapBuildingByTilePos(place.TilePosX, place.TilePosY);
  return there.GetTile()->temple().topbattletemplestatus() == TOP_BATTLE_TEMPLE_STATUS_FIGHT;
}

std::string Welcome(int server) {
  // Ordinary kingdoms get a text with their number. The kingdom of the top battle gets one of two
  // fixed texts, depending on whether the temple is being fought for.
  if (server != Util_GetTopBattleServerID())
    return GameTextStringReplaceTab(GetGameTextChar("LC_MAP_Watch_Kingdom_Tips"), {server});
  return GetGameTextChar(IsMyTempleFoughtFor() ? "LC_TopBattlefield_Browse_tips1" : "LC_TopBattlefield_Browse_tips2");
}

// Returns whether the player's city can relocate to the kingdom in view as an enemy. From an enemy kingdom it can also
// return home.
bool IsEnemyInView(bool open, bool (zgame::CAccountData::*isEnemy)(int) const) {
  const zgame::CAccountData& account = GetAccountData();
  const int home = account.GetHomeServerID(), location = account.GetLocationServerID(),
            viewed = account.GetCurrentViewServerID();
  if (!open) return false;
  // A city that is at home can only go to an enemy kingdom.
  if (home == location) return (account.*isEnemy)(viewed);
  // Say home is 5 and the city stands in 8. If 8 is an enemy, viewing 5 gives true, and viewing 9
  // gives true only if 9 is an enemy too. If 8 isn't an enemy, the result is false even for 5.
  return (account.*isEnemy)(location) && (viewed == home || (account.*isEnemy)(viewed));
}
bool CanJumpThere() {
  const zgame::CAccountData& account = GetAccountData();
  // Both events follow the same rule and differ only in whether they are open and in which
  // kingdoms are enemies, so the member function that tells enemies is passed in.
  if (IsEnemyInView(account.IsCurrViewServerInZVZ(), &zgame::CAccountData::IsZVZEnemyServer) ||
      IsEnemyInView(account.IsCurrViewServerInRevenge(), &zgame::CAccountData::IsRevengeServer))
    return true;
  // The top battle needs no enemy check. Its kingdom must be in view and the soccer event must be
  // open.
  return account.GetCurrentViewServerID() == Util_GetTopBattleServerID() && Event_IsEventOpened(SOLO_EVENT_PVP_SOCCER);
}

void ShowJump(const Page& bar, bool shown) {
  Show(bar, kJump, shown);
  Show(bar, kJumpBack, shown);
  OnTouch(bar, kJump, worldmap_EventClickToRandomTeleportToEnemeyServer);
}

// Shows below the notice the highest power of players who can settle in this kingdom.
void ShowPowerLimit(const Page& bar, int64_t power) {
  // Both lines are placed from the middle of the background, not from their last position, so
  // repeated refreshes don't shift them. With the middle at 100, a limit puts the notice at 115
  // and the limit at 85. Without a limit, the notice returns to 100.
  const double middle = UI_GetNode(bar, kNoticeBack).getPositionY();
  Show(bar, kPowerLimit, power > 0);
  Say(bar, kPowerLimit, "LC_COMMON_Immigration_Combatpower", {power});
  UI_GetNode(bar, kPowerLimit).setPositionY(middle - kLineOffset);
  UI_GetNode(bar, kNotice).setPositionY(power > 0 ? middle + kLineOffset : middle);
}

void ShowOwnKingdom(const Page& bar) {
  // The tip needs the first flag set and the second one still unset.
  const bool festival = Util_CheckHasUserMisc(USER_MISC_BIT_IN_YALADA) && !Util_CheckHasUserMisc(USER_MISC_BIT_YALADA);
  ShowNotice(bar, festival ? GetGameTextChar("LC_EVENT_Yalda_Tips") : "");
  // The ID is kept so that the next refresh can cancel the schedule. Otherwise it could clear the
  // notice of another kingdom that the player has moved to within these three seconds. The
  // callback looks up the bar again instead of holding on to this page.
  if (festival) state.m_hideFestivalTip = AddSchedule([] { ShowNotice(Bar(), ""); }, kTipSeconds, 0);
  Show(bar, kPowerLimit, false);
  ShowJump(bar, false);
}

void ShowOtherKingdom(const Page& bar, int server) {
  ShowNotice(bar, Welcome(server));
  ShowPowerLimit(bar, Immigrant_GetCurServerLimitPower(server));
  ShowJump(bar, CanJumpThere());
}

void ShowTempleList(const Page& bar, int server) {
  const bool topBattle = server == Util_GetTopBattleServerID();
  const Button list = UI_GetButton(bar, kTempleList);
  // The button is never shown in the kingdom of the dragon battle. Elsewhere it needs the top
  // battle or the kingdom where the player's city is.
  list.setVisible(server != Util_GetDragonBattleServerID() && (topBattle || CommUIFunc_IsCurrentViewServerEqualLocation()));
  list.loadTextureNormal(topBattle ? "ui_button_Active_Halloween.png" : "ui_button_Temple.png");
}

std::string Bonuses(const protocol::LivableBuff& vote) {
  std::string text;
  for (const protocol::ProBuff& buff : vote.buff()) {
    const zgame::DataRow row = GetGameData(DataFileCityAttributes, buff.buffid());
    // A bonus without a row in the table has no description, so it is left out.
    if (!row) continue;
    // Only a positive number needs its sign added, since to_string already writes the minus: 10
    // becomes " +10%" and -5 becomes " -5%".
    text +=
        GetGameTextChar(row.GetChar("Desc")) + (buff.buffnum() > 0 ? " +" : " ") + std::to_string(buff.buffnum()) + "%\n";
  }
  const bool good = vote.livableflag() == FLAG_LIVABLE;
  return text + " " + GetGameTextChar(good ? "LC_EVENT_Servers_Vote_Buff_Type4" : "LC_EVENT_Servers_Vote_Buff_Type5");
}

// For another kingdom, shows whether the players have voted it good or bad to live in, and which bonuses that brings.
void ShowVote(const Page& bar, int server) {
  const protocol::LivableBuff& vote = *g_EventHeavenVote_ServerBuffsInfo;
  const bool good = vote.livableflag() == FLAG_LIVABLE, bad = vote.livableflag() == FLAG_UNLIVABLE;
  // The vote data describes a single kingdom, which may not be the one in view, so the IDs must
  // match. A vote with neither flag hides the panel as well.
  const bool shown = !CommUIFunc_IsCurrentViewServerEqualLocation() && vote.serverid() == server && (good || bad);
  Show(bar, kLivable, shown);
  Show(bar, kLivableMark, shown);
  if (!shown) return;
  const Node panel = UI_GetNode(bar, kLivable);
  UI_GetImageView(bar, kLivableMark).loadTexture(good ? "ui_button_Livable.png" : "ui_button_UnLivable.png");
  UI_GetImageView(panel, kLivableBack).loadTexture(good ? "ui_button_5.png" : "ui_button_6.png");
  Say(panel, kLivableTips, good ? "LC_EVENT_Servers_Vote_Good_Buff_Des" : "LC_EVENT_Servers_Vote_Bad_Buff_Des");
  Say(panel, kLivableTimeTitle, "LC_EVENT_Time_Activity_End");
  UI_GetTextBMFont(panel, kLivableTime).startTimer(GetSecondsLeft(vote.endtime()));
  const Text bonuses = UI_GetText(panel, kLivableBuffs);
  bonuses.setString(Bonuses(vote));
  bonuses.setColor(good ? Color{0x28, 0xFF, 0x00} : Color{0xFF, 0x6A, 0x63});
}
}  // namespace

void worldmap_setViewOtherServerNotice() {
  const Page bar = Bar();
  if (GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap || !UI_Find(bar, kWild).isVisible()) return;
  // This must come before a new notice is shown, so that the old schedule can't hide it. The
  // exchange also leaves 0 behind, because another kingdom starts no schedule.
  RemoveSchedule(std::exchange(state.m_hideFestivalTip, 0));
  const int server = GetAccountData().GetCurrentViewServerID();
  const bool own = CommUIFunc_IsCurrentViewServerEqualLocation();
  own ? ShowOwnKingdom(bar) : ShowOtherKingdom(bar, server);
  MainMenuBar_RefreshTopWarRankButton();
  Show(bar, kArrow, own);
  worldmap_refreshDistanceFromMyCityBrand(bar, own);
  ShowTempleList(bar, server);
  ShowVote(bar, server);
}

void worldmap_refreshCenterCoordinateWidget(int x, int y) {
  // The bar of the sea battle gets the coordinates even if the world map part of this bar is
  // hidden.
  Event_SeaPVP_Mainmenubar_RefreshCenterCoordinateWidget(x, y);
  const Page bar = Bar();
  if (!UI_Find(bar, kWild).isVisible()) return;
  const int server = GetAccountData().GetCurrentViewServerID();
  Write(bar, kCoordinates, Bookmark_Place(server, x, y));
  // Passing the tile makes the distance fit the coordinates just written, instead of asking the
  // map for its center again.
  worldmap_refreshDistanceFromMyCityBrand(bar, CommUIFunc_IsCurrentViewServerEqualLocation(), zgame::Tile{x, y});
}

bool RefusedAbroad() {
  if (CommUIFunc_IsCurrentViewServerEqualLocation()) return false;
  Tip("LC_MAP_Forbid_Oper_ForKingdom_Tips");
  return true;
}

MODULE(Maps, KingdomNotice) {
  // Cancel first: resetting the state loses the ID, and the schedule would still run.
  RemoveSchedule(state.m_hideFestivalTip);
  state = {};
}
