/*
 * Fills the info pages for the selected map tile: one layout each for bare land, for cities and
 * for land or forts with troops, and one that resources and temples share. An opener closes the
 * tile menu, reads the selected object and writes its data into widgets found by name. For a
 * resource or temple of the player or the alliance, the server is asked for the troops first, and
 * the answer opens the page and adds a row per troop. The target is copied into the shared state
 * when a page opens, so a later recall goes to the tile of that page.
 */
#include "SceneMap/tile/TileInfo.h"

#include "Enum/Cmd.h"
#include "Enum/God.h"
#include "Enum/March.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/TileLook.h"
#include "SceneMap/tile/TileMenu.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/MapSprites.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "outside/Chat.h"
#include "outside/Soldier.h"
#include "protobuf/map2.pb.h"

using protocol::ResTroop;
using zgame::CWildMapBuilding;

namespace {
constexpr char kLandPage[] = "UI/wildempty_info", kPlacePage[] = "UI/wildbuilding_info",
               kCityPage[] = "UI/wildmainbuilding_info", kTroopsPage[] = "UI/wildlandbuilding_info";
constexpr double kMaxRows = 3.5, kMargin = 10;  // a longer list of troops scrolls

// The target belongs to the open page, the other two fields to the request on its way, so they can
// mean different tiles.
struct State {
  MapTarget m_target;        // the target of the open page
  Wanted m_troopsRequest;    // the pending request for troops
  zgame::Tile m_troopsTile;  // the tile of this request
} state;

// Opens an empty page for the selected target.
Page Open(const char* name) {
  // The target is stored even if the page fails to open, so callers must check the returned page
  // before they use it.
  const Page page = TilePage_Open(name);
  state.m_target = WildMap_GetTarget();
  return page;
}

// A god outside 1 to enGodCount, such as 0 for none, hides the picture, and no icon is looked up
// for it.
void ShowGod(const Page& page, int god) {
  const bool known = god >= 1 && god <= enGodCount;
  Show(page, "God", known);
  if (known) UI_GetImageView(page, "God").loadTexture(CommUIFunc_GetGodIconByID(god));
}
void ShowAlliance(const Page& page, int alliance) {
  CommUIFunc_SetTextAllianceInfo(UI_GetText(page, "Alliance"), alliance, GetGameTextChar("LC_COMMON_Alliance2"));
}
// The land page passes its portrait in the last argument, while the city page sets the portrait
// itself from the icon in the tile data.
void ShowOwner(const Page& page, int64_t user, const PlayerWidgets& others = {}) {
  CommUIFunc_SetTextUserInfo(UI_GetText(page, "Owner"), user, GetGameTextChar("LC_COMMON_Player2"), false, others);
}
void ShowPower(const Page& page, int64_t power) {
  Say(page, "PowerTitle", "LC_COMMON_Power");
  Write(page, "Power", Whole(power));
}
void ShowFigure(const Page& page, const zgame::COldSpriteInstance& figure) { UI_GetNode(page, "Figure").addChild(figure); }

// Both IDs must be above 0 to match. Otherwise a player without an alliance (0) would count as an
// ally of a tile that has no alliance (0).
bool IsOurs(int64_t owner, int alliance) {
  const zgame::CAccountData& account = GetAccountData();
  return (owner > 0 && owner == account.GetPlayerUserID()) || (alliance > 0 && alliance == account.GetPlayerAllianceID());
}

// The troops on land or in a fort.
struct Garrison {
  // GarrisonOf fills these by position, so the order here must stay the same as in its two lists.
  int god = 0, alliance = 0;
  int64_t user = 0, power = 0, begin = 0, end = 0;
};
// Land and forts keep the same facts under different names. Whatever is not land is read as a
// fort, so callers should pass just these two kinds.
Garrison GarrisonOf(const CWildMapBuilding& place) {
  const protocol::ProLandTile& land = place.GetTile()->land();
  const protocol::ProFortTile& fort = place.GetTile()->fort();
  if (place.GetType() == enActorType_WildLandBuilding)
    return {land.troopgod(),        land.troopalliance(), land.troopowner(),
            land.troopownerpower(), land.relandtime(),    land.endtime()};
  return {fort.garrisongod(),     fort.garrisonallianceid(), fort.garrisonuserid(),
          fort.garrisonerpower(), fort.landtime(),           fort.endtime()};
}

// Adds a copy of the template "Troop" to the list. The widgets are looked up in the new row, since
// their names are the same in each row.
void AddTroop(const Page& page, const ResTroop& troop) {
  const Layout row = UI_AddRow(UI_GetListView(page, "Troops"), UI_GetNode(page, "Troop"));
  CommUIFunc_SetPlayerFaceIconWidget(UI_GetImageView(row, "Icon"), troop.icon(), "", troop.userid());
  Write(row, "Name", troop.name());
  Write(row, "Count", std::to_string(troop.trooptotalcnt()));
  // Troops can be recalled from a temple, and just by their own player. Those of other alliance
  // members are listed without the button.
  const bool temple = state.m_target.kind == enActorType_WildTempleBuilding;
  Show(row, "Recall", temple && troop.userid() == GetAccountData().GetPlayerUserID());
  Say(row, "Recall", "LC_COMMON_Recall");
  // The rows share one callback, so the button itself has to carry the ID of its troops.
  UI_GetNode(row, "Recall").setIntUserData(troop.maptroopid());
  OnTouch(row, "Recall", WorldmapBuilding_ClickCallBackInInfoPage);
}

// Shows the troops below the line "Gap", and enlarges the page for them.
void ShowTroops(const Page& page, const protocol::ResTroopsList& answer) {
  // The page is missing if it could not open. Without troops it keeps its original size, and the
  // list stays as the layout has it.
  if (!page || answer.troops().empty()) return;
  for (const ResTroop& troop : answer.troops()) AddTroop(page, troop);
  // With rows 80 high, 2 troops need 160 and the page grows by 180; 5 troops get 3.5 rows, so 280,
  // and the page grows by 300.
  const double rows = answer.troops_size() > 3 ? kMaxRows : answer.troops_size();
  const ListView list = UI_GetListView(page, "Troops");
  const Node gap = UI_GetNode(page, "Gap"), background = UI_GetNode(page, "Background");
  const double height = rows * UI_GetNode(page, "Troop").getContentSize().height;
  list.setVisible(true);
  gap.setVisible(true);
  list.setContentSize(list.getContentSize().width, height);
  // Puts the top edge of the list kMargin below the gap, whatever its anchor. With the gap at 200,
  // a height of 160 and the anchor at 0, y becomes 30 and the top edge 190.
  list.setPositionY(gap.getPositionY() - kMargin - height * (1 - list.getAnchorPoint().y));
  const double grows = height + 2 * kMargin;
  // Moves the background down by the share of the growth above its anchor, so that its top edge
  // stays and the bottom edge moves. With the anchor at 0.5 and a growth of 180, y drops by 90.
  // The growth is added to the present size, so this expects a newly opened page.
  background.setPositionY(background.getPositionY() - grows * (1 - background.getAnchorPoint().y));
  background.setContentSize(background.getContentSize().width, background.getContentSize().height + grows);
}
}  // namespace

void WorldmapBuilding_EventOpenEmptyInfo() {
  const Page page = Open(kLandPage);
  if (!page) return;
  // Open has already copied the target, and the rest of this function reads that copy, not the
  // selection.
  StartClosePanel();
  UI_GetButton(page, "Close").addTouchBeganListener([] { UI_ClosePageLayerByName(kLandPage); });
  const CWildMapBuilding& land = state.m_target.object;
  const bool bare = state.m_target.kind == enActorType_None;
  Say(page, "Title", bare ? "LC_MAP_Map_tile_7" : "LC_MAP_Dominion");
  ShowAlliance(page, land.GetAllianceId());
  ShowOwner(page, land.GetOwnderUserId(), {.portrait = UI_GetImageView(page, "Portrait")});
  // A tile without an object shows no more than title, alliance and owner.
  if (!land) return;
  ShowGod(page, land.GetGod());
  ShowFigure(page, CommUIFunc_CreateSpritInstanceForLand("landline_all", land.GetGod()));
  WorldmapBuilding_SetInfoPagePrivateChatButton(UI_GetNode(page, "Chat"), land.GetOwnderUserId());
}

// For tiles of the player or the alliance, no page opens until the troops arrive;
// WorldMapMsg_OnGET_RES_TROOPS_ACK then opens the same page. Others open at once.
void WorldmapBuilding_EventOpenResInfo() {
  StartClosePanel();
  const protocol::ProResTile& tile = WildMap_GetCurrSelectedMapActor().GetTile()->res();
  IsOurs(tile.owner(), tile.ownerallianceid()) ? WorldmapBuilding_CallForBuildingTroopsInfo()
                                               : WorldmapBuilding_OpenResInfo();
}

void WorldmapBuilding_OpenResInfo() {
  const CWildMapBuilding resource = WildMap_GetCurrSelectedMapActor();
  // Without an object the page stays empty, so one check below covers both a lost object and a
  // page that failed to open.
  const Page page = resource ? Open(kPlacePage) : Page();
  if (!page) return;
  const protocol::ProResTile& tile = resource.GetTile()->res();
  const TileLook look = LookOf(resource);
  const bool water = GetMapManager().CheckTileIsWaterGid(resource.GetTilePosX(), resource.GetTilePosY());
  ShowFigure(page, CommUIFunc_CreateSpritInstanceByResType(tile.restype(), water));
  UI_GetImageView(page, "Icon")
      .loadTexture(look.dragonPoint ? "icon_Occupy.png" : CommUIFunc_GetBigIconByTileType(tile.restype()));
  ShowGod(page, resource.GetGod());
  Write(page, "Title", look.name);
  Write(page, "Level", LevelText(look.level));
  // For a watch post of the dragon battle, this line shows the garrison it needs instead of the
  // amount of the resource.
  Say(page, "AmountTitle", look.dragonPoint ? "LC_EVENT_Stronghold_garrison" : "LC_COMMON_Quantity");
  Write(page, "Amount", Whole(look.dragonPoint ? look.soldiers : tile.cnt()));
  ShowAlliance(page, tile.ownerallianceid());
  ShowOwner(page, tile.owner());
  WorldmapBuilding_SetInfoPagePrivateChatButton(UI_GetNode(page, "Chat"), tile.owner());
}

// The owner is passed as 0, so the alliance alone decides whether the troops are requested.
void WorldmapBuilding_EventOpenTempleInfo() {
  StartClosePanel();
  const CWildMapBuilding temple = WildMap_GetCurrSelectedMapActor();
  IsOurs(0, temple.GetAllianceId()) ? WorldmapBuilding_CallForBuildingTroopsInfo() : WorldmapBuilding_OpenTempleInfo();
}

void WorldmapBuilding_OpenTempleInfo() {
  const CWildMapBuilding temple = WildMap_GetCurrSelectedMapActor();
  const Page page = temple ? Open(kPlacePage) : Page();
  if (!page) return;
  const zgame::COldSpriteInstance figure = CommUIFunc_CreateSpritInstanceByBuildingName("Temple_architecture");
  figure.setScale(0.8);
  ShowFigure(page, figure);
  // A value above 0 is the number of the alliance flag to show; otherwise the icon is hidden.
  const int64_t flag = temple.GetTile()->temple().miscdata();
  Show(page, "Icon", flag > 0);
  if (flag > 0) UI_GetImageView(page, "Icon").loadTexture(AllianceFlag(flag));
  ShowGod(page, temple.GetGod());
  // The layout is shared with resources, so the parts that a temple does not fill must be hidden.
  for (const char* part : {"AmountTitle", "Amount", "AmountBackground", "Level", "Owner"}) Show(page, part, false);
  Say(page, "Title", "LC_BUILD_Trade_Temple_self");
  ShowAlliance(page, temple.GetAllianceId());
}

void WorldmapBuilding_EventOpenCityInfo() {
  StartClosePanel();
  const CWildMapBuilding city = WildMap_GetCurrSelectedMapActor();
  const Page page = city ? Open(kCityPage) : Page();
  if (!page) return;
  const protocol::ProCityTile& tile = city.GetTile()->city();
  // The level selects the figure: a city of level 7 uses "City_Level_7".
  ShowFigure(page, CommUIFunc_CreateSpritInstanceByBuildingName("City_Level_" + std::to_string(tile.level())));
  ShowGod(page, city.GetGod());
  Say(page, "Title", "LC_COMMON_Ui_City");
  Write(page, "Level", LevelText(tile.level()));
  ShowPower(page, tile.power());
  CommUIFunc_SetPlayerFaceIconWidget(UI_GetImageView(page, "Portrait"), tile.icon(), "", city.GetOwnderUserId());
  ShowAlliance(page, city.GetAllianceId());
  ShowOwner(page, city.GetOwnderUserId());
  WorldmapBuilding_SetInfoPagePrivateChatButton(UI_GetNode(page, "Chat"), city.GetOwnderUserId());
}

void WorldmapBuilding_EventOpenLandSitDownInfo() {
  StartClosePanel();
  const CWildMapBuilding place = WildMap_GetCurrSelectedMapActor();
  const Page page = place ? Open(kTroopsPage) : Page();
  if (!page) return;
  const Garrison garrison = GarrisonOf(place);
  const Node time = UI_GetNode(page, "Time"), background = UI_GetNode(page, "Background");
  // The result decides the layout. If it is false, the time row is hidden and the background
  // shrinks by its height, for example from 300 to 260 for a row of 40, and the title changes as
  // well.
  const bool taken =
      UI_ShowPeriod(time, garrison.begin, garrison.end, "LC_MAP_Conversion_Time", WorldmapBuilding_EventLandTimeEnd);
  time.setVisible(taken);
  const Size size = background.getContentSize();
  if (!taken) background.setContentSize(size.width, size.height - time.getContentSize().height);
  Say(page, "Title", taken ? "LC_COMMON_Info_stronghold_name" : "LC_COMMON_Info_Garrison_name");
  // Troops of Apollo get the yellow fort and those of Athena the blue one. Any other value, also
  // 0, gives the red one.
  const char* fort = garrison.god == enGodApollo ? "Fort_yellow" : garrison.god == enGodAthena ? "Fort_blue" : "Fort_red";
  ShowFigure(page, CommUIFunc_CreateSpritInstanceByBuildingName(fort));
  ShowGod(page, garrison.god);
  ShowPower(page, garrison.power);
  // Garrison has no icon of the player, so the portrait is a fixed picture.
  UI_GetImageView(page, "Portrait").loadTexture("ui_icon_head.png");
  ShowAlliance(page, garrison.alliance);
  ShowOwner(page, garrison.user);
}

void WorldmapBuilding_CallForBuildingTroopsInfo() {
  if (!WildMap_GetCurrSelectedMapActor()) return;
  // The tile and the pending request are stored before the packet is sent, so both are ready when
  // the answer comes.
  state.m_troopsTile = WildMap_GetCurrentClickPosition();
  Await(GET_RES_TROOPS_REQ, state.m_troopsRequest, kQuietly);
  Packet_Place(GET_RES_TROOPS_REQ, state.m_troopsTile.x, state.m_troopsTile.y);
}

// Ignores the response if the player has tapped another tile since the request.
void WorldMapMsg_OnGET_RES_TROOPS_ACK(const protocol::ResTroopsList& answer) {
  // An answer without a position is taken to be for the tile that was requested last.
  const zgame::Tile tile = answer.has_pos() ? zgame::Tile{answer.pos().xpos(), answer.pos().ypos()} : state.m_troopsTile;
  // If the request was for (10, 20) and the player has since tapped (11, 20), the answer is
  // dropped before Answered is called.
  if (tile != WildMap_GetCurrentClickPosition() || !Answered(state.m_troopsRequest)) return;
  // The type is read again now, because the object on the tile may have changed since the request.
  // Other types open no page.
  switch (WildMap_GetCurrSelectedMapActor().GetType()) {
    case enActorType_WildResBuilding: WorldmapBuilding_OpenResInfo(); break;
    case enActorType_WildTempleBuilding: WorldmapBuilding_OpenTempleInfo(); break;
    default: return;
  }
  // The openers return nothing, so the page is looked up by name. ShowTroops ignores a missing
  // one.
  ShowTroops(UI_GetPageLayerByName(kPlacePage), answer);
}

// Sends the recall to the stored tile, not to the present selection. If the object is gone,
// nothing is sent, but the page still closes.
void WorldmapBuilding_ClickCallBackInInfoPage(const Node& button) {
  const MapTarget& target = state.m_target;
  const int subType = target.kind == enActorType_WildTempleBuilding ? OCCUPY_TEMPLE : 0;
  if (target.object) Soldier_Send_OccupyBack(target.tile.x, target.tile.y, subType, button.getIntUserData());
  UI_ClosePageLayerByName(kPlacePage);
}

void WorldmapBuilding_SetInfoPagePrivateChatButton(const Node& button, int64_t userID) {
  // Without an owner the button is left as the layout has it, and it gets no listener.
  if (userID <= 0) return;
  button.setVisible(userID != GetAccountData().GetPlayerUserID());
  Button(button).setTitleText(GetGameTextChar("LC_CHAT_ChatRoom_paging"));
  // Keeps just the ID and looks the player up at the touch. If the data is not there at that time,
  // the touch does nothing.
  button.addTouchEventListener([userID] {
    const zgame::CZGBaseData user = GetAccountData().GetSimpleUserInfo(userID);
    if (user) Chat_Private_OpenWindow2(userID, user.GetSubParam().GetString("Name"), user.GetSubParam().GetInt("Icon"));
  });
}

MODULE(Maps, TileInfo) {
  state = {};
  HANDLE(GET_RES_TROOPS_ACK, WorldMapMsg_OnGET_RES_TROOPS_ACK);
}
