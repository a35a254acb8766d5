#include "SceneMap/TilePanel.h"

#include "Enum/AccountKey.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "SceneMap/TileFoot.h"
#include "SceneMap/TileFunctions.h"
#include "SceneMap/TileLook.h"
#include "SceneMap/TileQuestion.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "outside/UserOption.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr char kPage[] = "UI/ui_wildPopPanelMenuCity";

struct State {
  MapTarget m_target;  // what the open page is about
} state;

std::string Amount(int64_t amount) { return GetFormatNumberString(static_cast<double>(amount), false); }

void ShowHolder(const Page& page, int64_t user) {
  Show(page, "Owner");
  if (user > 0 && user == GetAccountData().GetPlayerUserID()) return Say(page, "Owner", "LC_COMMON_Me");
  CommUIFunc_SetTextUserInfo(UI_GetText(page, "Owner"), user, "", true);
}

void ShowTime(const Page& page, int64_t begin, int64_t end) {
  Show(page, "Time", UI_ShowPeriod(UI_Find(page, "Time"), begin, end, {}, StartClosePanel));
}

std::string ShowLook(const Page& page, const TileLook& look) {
  UI_GetImageView(page, "Picture").loadTexture(look.picture);
  Write(page, "Description", look.text);
  return look.Title();
}

std::string ShowCity(const Page& page, const MapTarget& target) {
  const protocol::ProCityTile& city = target.object.GetTile()->city();
  const int server = target.object.GetHomeServerID();
  Show(page, "Power");
  Write(page, "Power", Amount(city.power()));
  return FullName(city.ownername(), city.allianceabbr(), server == GetAccountData().GetHomeServerID() ? 0 : server,
                  NameIn::Menu);
}

std::string ShowResource(const Page& page, const MapTarget& target) {
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  const TileLook look = LookOf(target.object);
  Show(page, "Amount");
  Write(page, "Amount", Amount(look.soldiers ? look.soldiers : tile.cnt()));
  if (tile.owner() > 0 || look.dragonPoint) ShowHolder(page, tile.owner());
  ShowTime(page, tile.chgownerstarttime(), tile.chgownerendtime());
  if (target.server == GetAccountData().GetLocationServerID())
    WorldMapMsg_ReqTileDetailInfo(target.tile.x, target.tile.y);
  return ShowLook(page, look);
}

std::string ShowGround(const Page& page, const MapTarget& target) {
  if (const int64_t holder = TileMenu_Holder(target)) ShowHolder(page, holder);
  if (target.object) {
    const protocol::ProTile& tile = *target.object.GetTile();
    const bool land = target.kind == enActorType_WildLandBuilding;
    const int64_t me = GetAccountData().GetPlayerUserID();
    if (me == TileMenu_Holder(target) || me == target.object.GetOwnderUserId())
      ShowTime(page, 0, land ? tile.land().endtime() : tile.fort().endtime());
  }
  return ShowLook(page, LookOf(target.ground));
}

std::string ShowCamp(const Page& page, const MapTarget& target) {
  if (target.details) {
    Show(page, "Power");
    Write(page, "Power", Amount(target.details->rebel().power()));
    ShowTime(page, 0, target.details->rebel().disappeartime());
  }
  return GameTextStringReplaceTab(GetGameTextChar("LC_OTHER_Heretic_City_Name"),
                                  {target.object.GetTile()->rebel().level()});
}

std::string ShowTile(const Page& page, const MapTarget& target) {
  switch (target.kind) {
    case enActorType_WildCityBuilding: return ShowCity(page, target);
    case enActorType_WildResBuilding: return ShowResource(page, target);
    case enActorType_WildGroupWarrior: return ShowCamp(page, target);
    default: return ShowGround(page, target);
  }
}

void ShowFunction(const Layout& row, int place, int function, const MapTarget& target) {
  const std::string button = "Function" + std::to_string(place), count = "Count" + std::to_string(place);
  const MenuEntry entry = TileMenu_Entry(function, target);
  Show(row, button);
  Say(row, button, entry.caption);
  UI_Find(row, button).setBright(!entry.grey);
  Show(row, count, entry.count >= 0);
  Write(row, count, std::to_string(entry.count));
  OnTouch(row, button, [=] { TileMenu_Run(function, target, entry.choice); });
}

void ShowFunctions(const Page& page, const MapTarget& target) {
  const ListView list = UI_GetListView(page, "List");
  for (const std::vector<int>& functions : TileMenu_Rows(target)) {
    const Layout row = UI_GetCloneLayout(UI_GetNode(page, "Row"));
    row.setVisible(true);
    for (int i = 0; i < static_cast<int>(functions.size()); ++i) ShowFunction(row, i + 1, functions[i], target);
    list.pushBackCustomItem(row);
  }
}
}  // namespace

void WorldmapBuilding_OpenBuildingPopPanelMenu(int, int tileX, int tileY) {
  MapTarget target = WildMap_GetTarget();
  if (target.tile != zgame::Tile{tileX, tileY}) target = WildMap_TargetAt({tileX, tileY});
  if (target.kind != enActorType_None && !target.object) return WorldmapBuilding_CloseBuildingPopPanelMenu();
  if (target.kind == enActorType_WildGroupWarrior && target.object.GetTile()->rebel().stat() != BARBARIAN_REBEL) return;
  const Page page = UI_OpenAnew(kPage);
  if (!page) return;
  state.m_target = target;
  OnTouch(page, "Close", WorldmapBuilding_CloseBuildingPopPanelMenu);
  const std::string title = ShowTile(page, target);
  Write(page, "Title", title);
  ShowFunctions(page, target);
  Tile_ShowFoot(page, target.tile, title);
}

void WorldmapBuilding_CloseBuildingPopPanelMenu() {
  state.m_target = {};
  UI_ClosePageLayerByName(kPage);
}

void TilePanel_ShowResource(const protocol::ResTileDetail& resource) {
  const Page page = UI_GetPageLayerByName(kPage);
  const MapTarget& target = state.m_target;
  if (!page || target.kind != enActorType_WildResBuilding || target.tile != WildMap_GetTarget().tile) return;
  if (!target.object || LookOf(target.object).soldiers) return;
  Write(page, "Amount", Amount(resource.cnt()));
}

MODULE(Maps, TilePanel) {
  state = {};
  TileMenu_OnTouch(MENUFUNC_PlayerInfo,
                   [](const MapTarget&, const TileChoice& choice) { UserOption_PlayerInfo_Request(choice.userID); });
}
