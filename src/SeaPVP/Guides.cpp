// Guides the player through a sea battle: shows the poison, the direction of the air drop, and the way back to the ship.
#include "Enum/Cmd.h"
#include "Enum/March.h"
#include "SceneMap/map/Bookmarks.h"
#include "SeaPVP/Battle.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/Effect.h"
#include "UISystem/ScreenEdge.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/MarchLine.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

using protocol::SeaMapCircle;
using zgame::Tile;

namespace {
// The menu bar has its own kPoison for the same button, so both numbers must change together.
// kPlacedArrow is the tag under which the air drop's arrow is added, so that the next update can
// find and remove it.
enum { kPoison = 31, kPlacedArrow = 194250 };

struct State {
  // Empty until the line is first shown, then reused for each redraw.
  zgame::CMarchLine m_line;
} state;

Page Bar() { return UI_GetPageLayerByName(kSeaBar); }
Point OnMap(Tile tile) { return zgame::GetMapPosByTilePos(tile.x, tile.y); }
}  // namespace

// ---- Poison

void Event_SeaPVP_Mainmenubar_SetStartPoisonCircleTime(int64_t time) {
  // The time is edited in place and not through SeaBattle_Keep, so the countdown is refreshed here
  // directly.
  g_seaBattle.circle.edit().set_startcircletime(time);
  Event_SeaPVP_Mainmenubar_RefershPoisonStartTime();
}
void Event_SeaPVP_Mainmenubar_SetFinalPoisonPos(int x, int y) {
  protocol::TilePos& end = *g_seaBattle.circle.edit().mutable_endpos();
  end.set_xpos(x);
  end.set_ypos(y);
  Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine();
}

// The label keeps the start time it counts down to as user data. Every change of the battle's data
// leads here while the bar is open, and an unchanged time must not restart the timer.
void Event_SeaPVP_Mainmenubar_RefershPoisonStartTime() {
  const TextBMFont time = UI_Find<TextBMFont>(UI_Find(Bar(), kPoison), "TimeLeft");
  const int64_t start = g_seaBattle.circle->startcircletime();
  if (time.getInt64UserData() == start) return;
  time.setInt64UserData(start);
  time.startTimer(GetSecondsLeft(start));
}

// The node's visibility records whether the ship was in poison at the last call, so the effect
// starts once on entering and not at each refresh.
void Event_SeaPVP_Mainmenubar_RefershPoisonEffert() {
  const Node effect = UI_Find(Bar(), "PoisonEffect");
  const bool poisoned = !SeaBattle_IsSafe(GetHome());
  if (effect.isVisible() == poisoned) return;
  effect.setVisible(poisoned);
  if (poisoned) UI_LastingEffect(effect, "UI_sea.bin");
}

// With a value, show stores the player's choice and ends the hiding caused by sailing; without
// one, the line is redrawn by the stored choice. A value given while the end is unknown is not
// stored. Returns true if the line was set up, even if it is hidden.
bool Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(std::optional<bool> show) {
  zgame::CMarchLine& line = state.m_line;
  // Away from the sea battle the handle is dropped as well, so the next battle creates a new line.
  if (!Util_IsOnSeaBattleServer()) {
    line.removeFromParent();
    line = {};
    return false;
  }
  const SeaMapCircle& circle = *g_seaBattle.circle;
  if (!SeaBattle_IsEndKnown()) {
    line.setVisible(false);
    return false;
  }
  if (show) {
    g_seaBattle.line = *show;
    g_seaBattle.isLineHidden = false;
  }
  // Two flags, so that sailing does not erase the choice: with line true, the line disappears when
  // the ship sets out and returns when it arrives.
  const bool visible = g_seaBattle.line && !g_seaBattle.isLineHidden;
  if (!line && !visible) return false;
  if (!line) line = zgame::CMarchLine::create();
  // Set up again at each call, because the ship or the last safe water may have moved.
  line.InitMarchLint(OnMap(GetHome()), OnMap({circle.endpos().xpos(), circle.endpos().ypos()}), {},
                     MARCH_SEA_PVP_POISON_LINE);
  line.setVisible(visible);
  if (visible) line.AddSelfInMap();
  return true;
}

void AccountData_MyCityHideChgCallback(bool hidden) {
  g_seaBattle.isLineHidden = hidden;
  Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine();
}

// ---- The air drop

void Event_SeaPVP_Mainmenubar_SetAirDropPos(int x, int y) {
  protocol::TilePos& drop = *g_seaBattle.circle.edit().mutable_curairpos();
  drop.set_xpos(x);
  drop.set_ypos(y);
}
Tile Event_SeaPVP_Mainmenubar_GetAirDropPos() {
  return {g_seaBattle.circle->curairpos().xpos(), g_seaBattle.circle->curairpos().ypos()};
}
bool Event_SeaPVP_Mainmenubar_CheckAirDropIsChange(int x, int y) {
  return Event_SeaPVP_Mainmenubar_GetAirDropPos() != Tile{x, y};
}
bool Event_SeaPVP_Mainmenubar_IsAirDropOn() {
  // A zero in either coordinate means that there is no drop. SetAirDropIsOn(false) relies on this
  // by writing 0, 0.
  const Tile drop = Event_SeaPVP_Mainmenubar_GetAirDropPos();
  return drop.x && drop.y;
}
void Event_SeaPVP_Mainmenubar_SetAirDropIsOn(bool on) {
  if (!on) Event_SeaPVP_Mainmenubar_SetAirDropPos(0, 0);
}

// Shows an arrow at the edge of the screen that points from the ship to the air drop.
void Event_SeaPVP_Mainmenubar_UpdateAirDrop() {
  const Page bar = Bar();
  // The old arrow goes before the checks below, so none is left behind when the drop has ended or
  // the map is closed.
  bar.removeChildByTag(kPlacedArrow);
  const zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  if (!bar || !map || !Event_SeaPVP_Mainmenubar_IsAirDropOn()) return;
  const Layout arrow = UI_GetCloneLayout(UI_GetNode(bar, "AirDrop"));
  Show(arrow, "Distance", false);
  const Size size = arrow.getContentSize();
  const Node top = UI_GetNode(bar, "Top"), bottom = UI_GetNode(bar, "Coordinates");
  // The area for the arrow lies between the two bars of controls. An arrow 80 wide on a page 640
  // wide may stand from x = 40 to x = 560.
  const double left = size.width / 2, right = bar.getContentSize().width - size.width;
  const double low = bottom.getPositionY() + bottom.getContentSize().height, high = top.getPositionY() - size.height;
  const Point ship = OnMap(GetHome()), drop = OnMap(Event_SeaPVP_Mainmenubar_GetAirDropPos()), way = drop - ship;
  const Point from = map.GetRootNode().convertToWorldSpace(ship), to = map.GetRootNode().convertToWorldSpace(drop);
  const std::optional<Point> edge = WayOutOf({left, low}, {right, high}, from, to);
  if (!edge) return;
  arrow.setPosition(*edge);
  // With x as the first argument, the angle is 0 for straight up and 90 for right, so it grows
  // clockwise.
  UI_GetNode(arrow, "Arrow").setRotation(RadiansToDegrees(std::atan2(way.x, way.y)));
  bar.addChild(arrow, 0, kPlacedArrow);
}

// ---- The way back to the ship

void Event_SeaPVP_Mainmenubar_RefreshCenterCoordinateWidget(int x, int y) {
  const Node panel = UI_Find(Bar(), "Coordinates");
  if (!panel.isVisible()) return;
  const zgame::CAccountData& account = GetAccountData();
  const bool local = account.GetCurrentViewServerID() == account.GetLocationServerID();
  const Tile home = GetHome();
  const bool seen = zgame::CZGUtils::CheckTileInCurrentScreen(home.x, home.y);
  Write(panel, "Centre", Bookmark_Place(account.GetCurrentViewServerID(), x, y));
  // Distance and arrow need the ship's own server in view, since tiles of different servers cannot
  // be compared.
  Event_SeaPVP_Mainmenubar_FefreshDistanceFromMyCityBrand(local, {x, y});
  const Point way = OnMap(home) - OnMap({x, y});
  // Here y comes first, so the angle is 0 for right and 90 for up. It grows counterclockwise, and
  // RefershDirectionArrow negates it for setRotation.
  Event_SeaPVP_Mainmenubar_RefershDirectionArrow(RadiansToDegrees(std::atan2(way.y, way.x)), seen, local);
}
void Event_SeaPVP_Mainmenubar_FefreshDistanceFromMyCityBrand(bool inLocalServer, Tile from) {
  const Node distance = UI_Find(UI_Find(Bar(), "Coordinates"), "Distance");
  const Tile home = GetHome();
  distance.setVisible(inLocalServer && !zgame::CZGUtils::CheckTileInCurrentScreen(home.x, home.y));
  // In tiles, in a straight line: from 10, 10 to a ship at 13, 14 it is 5.
  UI_Find<TextBMFont>(distance, "Distance")
      .setString(std::to_string(GetIntPartOfNumber(std::hypot(from.x - home.x, from.y - home.y))));
}
void Event_SeaPVP_Mainmenubar_RefershDirectionArrow(double degrees, bool canSeeHome, bool inLocalServer) {
  const Node arrow = UI_Find(Bar(), "HomeArrow");
  arrow.setVisible(inLocalServer && !canSeeHome);
  arrow.setRotation(-degrees);
}

// ---- Messages from the server

void Event_SeaPVP_OnMsgMapCircleUpdateNtf(Held<SeaMapCircle> circle) {
  // Must be compared before SeaBattle_Keep, which replaces the old position and moves the message
  // away.
  const bool moved = Event_SeaPVP_Mainmenubar_CheckAirDropIsChange(circle->curairpos().xpos(), circle->curairpos().ypos());
  SeaBattle_Keep(&SeaBattle::circle, std::move(circle));
  // SeaBattle_Keep has already refreshed the open bar, including the poison countdown and effect.
  // The line and the arrow are not part of that refresh and follow here.
  Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine();
  zgame::Note("RefreshSeaBattlePoisonAreaWhenChange");
  if (!moved) return;
  Event_SeaPVP_Mainmenubar_UpdateAirDrop();
  zgame::Note("SetSeaPVPAirDropPos");
}

MODULE(Events, SeaPVP_Guides) {
  // Clearing the state alone would drop only the handle, while the line could stay in the map.
  state.m_line.removeFromParent();
  state = {};
  HANDLE(SEA_MAP_CIRCLE_NTF, Event_SeaPVP_OnMsgMapCircleUpdateNtf);
}
