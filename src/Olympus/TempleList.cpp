/*
 * Lists the royal city and the temples of the viewed kingdom, each row with a button that jumps to
 * its tile. In the player's own kingdom, the list opens at once from the map's data. On the top
 * battle's server, the temples are requested first, and WorldMap_ExcuteOpenOlympusTempleListPage
 * opens the page once that request is answered; in other kingdoms the menu does nothing. OpenList
 * puts the city before the temples and picks the rows of an ordinary kingdom or of the top battle.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/God.h"
#include "Enum/MenuBar.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "Olympus/HolderMenu.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/Temples.h"
#include "SceneMap/map/MapView.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/temple3.pb.h"

using protocol::SimpleMonument;
using protocol::SimpleTempleTile;
using zgame::TempleInfo;

namespace {
constexpr char kPage[] = "UI/Olympus_Templelist";
constexpr Color kWarTint{162, 52, 224}, kRed{255, 64, 59}, kBlue{59, 230, 255};

// Tracks the request made from the menu. Outside the player's kingdom, the page opens only if this
// request was answered, so a list that arrives for another reason doesn't open it.
Wanted listRequest;

int ServerInView() { return GetAccountData().GetCurrentViewServerID(); }
bool IsPlayersKingdom() { return ServerInView() == GetAccountData().GetLocationServerID(); }  // the host has its temples

// Returns a line such as "Alliance: (PRC)Practice". With a kingdom, its number comes before the name.
std::string Line(const char* prefixKey, const std::string& name, const std::string& abbr, int kingdom = 0) {
  std::string line = GetGameTextChar(prefixKey);
  // The translated prefix may or may not end in a space, so one is added only where it is missing.
  // "Owner:" with kingdom 7 gives "Owner: #7 " before the name.
  if (kingdom) line += (line.ends_with(' ') ? "#" : " #") + std::to_string(kingdom) + " ";
  return line + FullName(name, abbr);
}
std::string Unoccupied(const char* prefixKey) { return HolderMenu_Line(prefixKey, ""); }

Layout AddRow(const Page& page, const char* kind, zgame::Tile tile) {
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, kind));
  Say(row, "Go", "LC_COMMON_Position");
  // The server is captured when the row is made, so the button leads to the listed kingdom even if
  // the view has changed since.
  OnTouch(row, "Go", [tile, server = ServerInView()] {
    CommUIFunc_JumpToWorldMap(tile.x, tile.y, server);
    UI_ClosePageLayerByName(kPage);
  });
  return row;
}

// Returns 0 if the leader's portrait is unknown.
int64_t KnownLeader(int64_t leader, int icon) { return icon > 0 ? leader : 0; }

// The picture for nobody is loaded first and stays if the user ID is 0. With a null `nobody`, the
// row keeps the picture that it already has.
void ShowPortrait(const Node& row, int64_t user, int icon, const std::string& avatar, const char* nobody) {
  const ImageView portrait = UI_GetImageView(row, "Portrait");
  if (nobody) portrait.loadTexture(nobody);
  if (user > 0) CommUIFunc_SetPlayerAvatar(user, icon, avatar, portrait);
}

// ---- The map of a kingdom

void ShowGod(const Node& row, int god, int kingdom) {
  // This range test also guards the index into the two arrays below.
  const bool known = god >= enGodApollo && god <= enGodAthena;
  const ImageView sign = UI_GetImageView(UI_GetNode(row, "Portrait"), "God"), band = UI_GetImageView(row, "Band");
  sign.setVisible(known);
  band.setVisible(known);
  if (!known) return;
  sign.loadTexture(g_CommUIFunc_GODIcon[god]);
  // The colour of a ZVZ enemy takes precedence over the colour of the god.
  band.setColor(GetAccountData().IsZVZEnemyServer(kingdom) ? kWarTint : g_CommUIFunc_GODColor[god]);
}

void AddRoyalCity(const Page& page, const protocol::MonumentDetailInfo& city) {
  const SimpleMonument& holder = city.simple();
  const protocol::SimpleAlliance& alliance = holder.alliance();
  // The king alone decides here: without one, both lines say that the city is unoccupied and no
  // god is passed on, even if the record names an alliance.
  const bool ruled = holder.presidentid() > 0;
  const Layout row = AddRow(page, "Row", {kRoyalCity, kRoyalCity});
  Say(row, "Name", "LC_OTHER_More_government_title");
  Write(row, "Second", ruled ? Line("LC_COMMON_Owner", holder.name(), alliance.abbr()) : Unoccupied("LC_COMMON_Owner"));
  Write(row, "Alliance",
        ruled ? Line("LC_COMMON_Alliance2", alliance.name(), alliance.abbr()) : Unoccupied("LC_COMMON_Alliance2"));
  ShowPortrait(row, holder.presidentid(), holder.icon(), holder.avatar(), "ui_icon_headNone.png");
  ShowGod(row, ruled ? city.god() : 0, holder.ownerhomeserverid());
  // The row holds a frame for each kind of place, so the city hides the temple's frame and
  // AddTemple hides the royal one.
  Show(UI_GetNode(row, "Portrait"), "TempleFrame", false);
}

void AddTemple(const Page& page, const SimpleTempleTile& temple) {
  // One number packs both the tile and the god of the holder, so it is unpacked twice in this
  // function.
  const zgame::Tile tile = zgame::UnpackTile(temple.misc());
  const TempleInfo info = GetMapManager().GetMapTempleNumericInfoByPos(tile.x, tile.y);
  const bool war = info && Util_IsMineServerRunningZVZ();
  if (war && info.GetSubordingStr().empty()) return;  // the list shows the temple that commands this one instead
  const protocol::SimpleAlliance& alliance = temple.alliance();
  const bool held = alliance.allianceid() > 0;
  // During a ZVZ, the description can name each subordinate temple on a line of its own, which
  // needs the bigger row.
  const Layout row = AddRow(page, war ? "BigRow" : "Row", tile);
  Write(row, "Alliance",
        held ? Line("LC_COMMON_Alliance2", alliance.name(), alliance.abbr()) : Unoccupied("LC_COMMON_Alliance2"));
  ShowPortrait(row, KnownLeader(temple.allianceownerid(), temple.allianceownericon()), temple.allianceownericon(),
               temple.allianceowneravatar(), "ui_icon_head_PersianSoldiers.png");
  ShowGod(row, held ? zgame::UnpackGod(temple.misc()) : 0, temple.allianceserverid());
  Show(UI_GetNode(row, "Portrait"), "RoyalFrame", false);
  // Without the temple's data, the row still shows the holder and the button, but gets no name or
  // description.
  if (!info) return;
  Say(row, "Name", info.GetNameStr());
  Write(row, "Second", WoldMapMsg_GetWildTempleDescription(info, 1).first);
}

// ---- The map of the top battle

struct TopBattleMarks {
  // The signs on a row: the temple where the player's side fights, a fight in progress, and the
  // royal city.
  bool mine, fights, royal;
};
void ShowMarks(const Layout& row, TopBattleMarks marks) {
  const Node frame = UI_GetNode(row, "StateFrame");
  frame.setVisible(marks.fights || marks.mine || marks.royal);
  // A fight takes precedence: a temple that is both the player's and being fought over gets a red
  // frame and shows both signs.
  frame.setColor(marks.fights ? kRed : kBlue);
  Show(row, "Mine", marks.mine);
  Show(row, "Fight", marks.fights);
  Show(row, "Arrow", !marks.mine && !marks.royal);
}

void AddTopBattleCity(const Page& page, const protocol::MonumentDetailInfo& city) {
  const SimpleMonument& holder = city.simple();
  const protocol::SimpleAlliance& alliance = holder.alliance();
  const int kingdom = holder.ownerhomeserverid();
  const bool allied = alliance.allianceid() > 0;
  const Layout row = AddRow(page, "PeakRow", {kRoyalCity, kRoyalCity});
  // Row 1 of this table gives the royal city its name; the temples take theirs from their own
  // data.
  Say(row, "Name", GetGameData(DataFileTopBattleTemple, 1).GetChar("Name_Big"));
  Write(row, "Alliance",
        allied ? Line("LC_COMMON_Alliance2", alliance.name(), alliance.abbr(), kingdom) : Unoccupied("LC_COMMON_Alliance2"));
  // The ruler and the alliance are judged separately here, so a ruler without an alliance is shown
  // with an empty abbreviation.
  Write(row, "Second",
        holder.presidentid() > 0 ? Line("LC_COMMON_Owner", holder.name(), allied ? alliance.abbr() : "", kingdom)
                                 : Unoccupied("LC_COMMON_Owner"));
  ShowPortrait(row, KnownLeader(holder.presidentid(), holder.icon()), holder.icon(), holder.avatar(), nullptr);
  UI_GetImageView(row, "Frame").loadTexture("ui_sign_headCrown.png");
  ShowMarks(row, {.mine = false, .fights = GetMapManager().IsOlympusRoyalWarEnable(), .royal = true});
}

// The holder's alliance and the owner each come with their own server ID, so the two lines can
// show different kingdom numbers.
void AddTopBattleTemple(const Page& page, const SimpleTempleTile& temple) {
  constexpr int kFinalTitle = 3;
  const zgame::Tile tile = zgame::UnpackTile(temple.misc());
  const TempleInfo info = GetMapManager().GetMapTempleNumericInfoByPos(tile.x, tile.y);
  const protocol::SimpleAlliance& alliance = temple.alliance();
  const bool allied = alliance.allianceid() > 0;
  const std::string& owner = temple.topbattletempleownername();
  const Layout row = AddRow(page, "PeakRow", tile);
  Say(row, "Name", info.GetNameStr());
  Write(row, "Alliance",
        allied ? Line("LC_COMMON_Alliance2", alliance.name(), alliance.abbr(), temple.allianceserverid())
               : Unoccupied("LC_COMMON_Alliance2"));
  Write(row, "Second",
        owner.empty()
            ? Unoccupied("LC_COMMON_Owner")
            : Line("LC_COMMON_Owner", owner, allied ? alliance.abbr() : "", temple.topbattletempleownerserverid()));
  ShowPortrait(row, KnownLeader(temple.allianceownerid(), temple.allianceownericon()), temple.allianceownericon(),
               temple.allianceowneravatar(), nullptr);
  const int title = GetGameData(DataFileTopBattleTemple, info.GetUID()).GetInt("TitleType");
  UI_GetImageView(row, "Frame").loadTexture(title == kFinalTitle ? "ui_headFrame_61.png" : "ui_sign_headCrown.png");
  // The data is tested before its ID is compared, so a temple without data is never marked as the
  // player's.
  ShowMarks(row, {.mine = info && info.GetUID() == Util_GetTopBattleFightTempleID(),
                  .fights = temple.topbattletemplestatus() == TOP_BATTLE_TEMPLE_STATUS_FIGHT,
                  .royal = false});
}

void OpenList() {
  const auto& temples = GetMapManager().GetMapTemples()->templelist();
  // Without temples no page opens, not even for the royal city.
  if (temples.empty()) return;
  const Page page = UI_OpenAnew(kPage, "LC_MAP_Map_tile_6");
  const bool topBattle = ServerInView() == Util_GetTopBattleServerID();
  const auto city = Olympus_Msg_GetOlympusDetail();
  if (topBattle && !GetMapManager().IsOlympusRoyalWarLocked()) AddTopBattleCity(page, *city);
  if (!topBattle && city) AddRoyalCity(page, *city);
  for (const SimpleTempleTile& temple : temples) topBattle ? AddTopBattleTemple(page, temple) : AddTemple(page, temple);
}
}  // namespace

void WorldMap_OpenOlympusTempleListPage() {
  if (IsPlayersKingdom()) return OpenList();
  if (ServerInView() != Util_GetTopBattleServerID()) return;
  // The wait is set up before the request goes out, so that the answer finds it.
  Await(GUEST_GET_SIMPLE_TEMPLE_LIST_REQ, listRequest, kQuietly);
  WorldMap_RequestGuestSimpleTempleList(true);
}
void WorldMap_ExcuteOpenOlympusTempleListPage() {
  if (IsPlayersKingdom() || Answered(listRequest)) OpenList();
}

MODULE(Features, TempleList) {
  listRequest = {};
  MainMenuBar_OnTouch(MenuBar::kTempleList, WorldMap_OpenOlympusTempleListPage);
}
