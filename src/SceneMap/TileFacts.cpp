/*
 * Writes what is known about a map tile into an open menu, finding each control by its name, so
 * that the panel and the ring share one set of writers. TileFacts_Show picks the writer by the
 * target's kind; the writer fills its controls and hands back the title, which the caller places
 * itself. Details that arrive from the server later go through TileFacts_ShowResource, which
 * overwrites the amount and the bonus written at opening. Function buttons are filled one at a
 * time and send their touches to TileMenu_Run. Nothing is remembered here between calls, so the
 * caller has to keep the menu and its target.
 */
#include "SceneMap/TileFacts.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Tile.h"
#include "SceneMap/NameCache.h"
#include "SceneMap/TileFunctions.h"
#include "SceneMap/TileInfo.h"
#include "SceneMap/TileLook.h"
#include "SceneMap/TileMenu.h"
#include "SceneMap/TileQuestion.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "outside/UserOption.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

namespace {
std::string Amount(int64_t amount) { return GetFormatNumberString(static_cast<double>(amount), false); }

// The player's own tile says "me" in place of a name. The test for user > 0 keeps a tile without
// an owner from matching a player ID that is still 0.
void ShowHolder(const Node& menu, int64_t user) {
  Show(menu, "Owner");
  if (user > 0 && user == GetAccountData().GetPlayerUserID()) return Say(menu, "Owner", "LC_COMMON_Me");
  CommUIFunc_SetTextUserInfo(UI_GetText(menu, "Owner"), user, "", true);
}

// The control shows only if UI_ShowPeriod answers true. The callback handed over for the end of
// the period closes the tile's menus, as what they show no longer holds then. Callers that know
// only the end pass 0 as the beginning.
void ShowTime(const Node& menu, int64_t begin, int64_t end) {
  Show(menu, "Time", UI_ShowPeriod(UI_Find(menu, "Time"), begin, end, {}, WorldmapBuilding_EventMenuTimeEnd));
}

// Writes picture and description but leaves the title to the caller, as the other writers do.
std::string ShowLook(const Node& menu, const TileLook& look) {
  UI_GetImageView(menu, "Picture").loadTexture(look.picture);
  Write(menu, "Description", look.text);
  return look.Title();
}

// The god of who holds the tile. A touch tells more about it.
void ShowGod(const Node& menu, int god, void (*touched)()) {
  // Only the gods 1 to 3 have an icon here. For any other number, such as 0 for none, the control
  // is hidden and no picture is loaded.
  const bool known = god >= 1 && god <= 3;
  Show(menu, "God", known);
  if (known) UI_GetImageView(menu, "God").loadTexture(CommUIFunc_GetGodIconByID(god));
  OnTouch(menu, "God", touched);
}

void ShowPortrait(const Node& menu, int64_t user) {
  const zgame::CAccountData& account = GetAccountData();
  const ImageView picture = UI_GetImageView(menu, "Picture");
  // The player's own icon and avatar come straight from the account's parameters and need no
  // lookup among the known users.
  if (user == account.GetPlayerUserID())
    return CommUIFunc_SetPlayerFaceIconWidget(picture, account.GetIntParam(Account::Icon),
                                              account.GetStringParam(Account::Avatar), user);
  const zgame::CZGBaseData known = account.GetSimpleUserInfo(user);
  // A user who isn't known yet is requested, and the picture stays as the menu has it. This
  // function doesn't wait for the answer.
  if (!known) return worldmap_RequestSimpleUser(user);
  const zgame::ZGProperty fields = known.GetSubParam();
  CommUIFunc_SetPlayerFaceIconWidget(picture, fields.GetInt("Icon"), fields.GetString("Avatar"), user);
}

// Who believes in the tile's god gathers faster there. An altar adds hundredths of a percent, or takes them.
void ShowBonus(const Node& menu, const MapTarget& target, int altar) {
  // The value is the sum of two parts in percent. A believer's GatherBonus of 0.05 gives 5, and an
  // altar of 250 adds 250 / 100 = 2.5, which makes 7.5. An altar of -300 would leave 2. Whoever
  // doesn't believe starts from 0, so that only the altar's part remains.
  const zgame::CAccountData& account = GetAccountData();
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  // Diamond mines, tiles whose appear() is above 0 and dragon points give no bonus for belief. For
  // them the row shows only if an altar changes something.
  const bool gives = tile.restype() != TILE_DIAMOND_MINE && tile.appear() <= 0 && !LookOf(target.object).dragonPoint;
  Show(menu, "Bonus", gives || altar);
  const int god = target.object.GetGod();
  const bool believes = gives && god > 0 && god == account.GetIntParam(Account::GodID);
  const double own = believes ? ZGRounding(account.GetFloatParam(Account::GatherBonus) * 100, 4) : 0;
  // The altar's sign is tested first, so its title replaces the one about belief even for a
  // believer.
  const char* title = altar < 0  ? "LC_EVENT_AltarOfGod_text8"
                      : altar    ? "LC_EVENT_AltarOfGod_text9"
                      : believes ? "LC_MAP_resource_bonus_old_1"
                                 : "LC_MAP_resource_bonus_old_3";
  Say(menu, "BonusTitle", title);
  Say(menu, "BonusText", believes || altar ? "LC_MAP_resource_bonus_old_2" : "LC_MAP_resource_bonus_old_4");
  Show(menu, "BonusValue", believes || altar);
  Write(menu, "BonusValue", ToText(own + altar / 100.0) + "%");
}

// The stars of its skin, the owner's rank in his alliance and his titles, each of which explains itself.
void ShowHonours(const Node& menu, const protocol::ProCityTile& city) {
  constexpr int kPlaces = 5;
  // The rank sign exists for 1 to 5; outside that range the control is hidden.
  const int rank = city.alliancerank();
  Show(menu, "Rank", rank >= 1 && rank <= 5);
  UI_GetImageView(menu, "Rank").loadTexture("ui_sign_leader_" + std::to_string(rank) + ".png");
  for (int i = 0; i < kPlaces; ++i) {
    const std::string number = std::to_string(i + 1);
    // The last two digits of the skin are its stars: skin 203 gives 203 % 100 = 3 and shows Star1
    // to Star3. More than five stars fill all five places.
    Show(menu, "Star" + number, i < city.skin() % 100);
    const ImageView title = UI_GetImageView(menu, "Honour" + number);
    title.setVisible(i < city.titlelist_size());
    // Goes on instead of leaving the loop, because the stars of the remaining places must still be
    // set and their unused titles hidden.
    if (i >= city.titlelist_size()) continue;
    // The list of servers may be shorter than that of the titles. A title without an entry gets
    // server 0.
    const int id = city.titlelist(i), server = i < city.titleserverlist_size() ? city.titleserverlist(i) : 0;
    title.loadTexture(GetGameData(DataFileTitle, id).GetChar("Icon"));
    // The handler runs long after the loop, so it takes copies of the title's ID and server.
    title.addTouchEventListener([=](const Node& touched) { UserOption_PlayerInfo_ShowTitleInfo(touched, 0, id, server); });
  }
}

std::string ShowCity(const Node& menu, const MapTarget& target) {
  // Reads the tile through the object without a test, so the target must have one. Both menus
  // refuse a target other than empty ground whose object is gone.
  const protocol::ProCityTile& city = target.object.GetTile()->city();
  const int server = target.object.GetHomeServerID();
  Show(menu, "Power");
  Write(menu, "Power", Amount(city.power()));
  Show(menu, "Kills");
  Write(menu, "Kills", Amount(city.killedarmycount()));
  ShowPortrait(menu, city.owner());
  ShowHonours(menu, city);
  ShowGod(menu, target.object.GetGod(), WorldmapBuilding_EventOpenCityInfo);
  // Server 0 stands for the player's own home server here; only cities from elsewhere pass their
  // server's number to the name.
  return FullName(city.ownername(), city.allianceabbr(), server == GetAccountData().GetHomeServerID() ? 0 : server,
                  NameIn::Menu);
}

std::string ShowResource(const Node& menu, const MapTarget& target) {
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  const TileLook look = LookOf(target.object);
  Show(menu, "Amount");
  // Soldiers in the tile's look, if there are any, take the place of the resource count.
  // TileFacts_ShowResource makes the same test, so that a later answer doesn't overwrite them.
  Write(menu, "Amount", Amount(look.soldiers ? look.soldiers : tile.cnt()));
  // A dragon point shows the owner's line even while nobody holds it.
  if (tile.owner() > 0 || look.dragonPoint) ShowHolder(menu, tile.owner());
  if (tile.appear() <= 0) ShowGod(menu, target.object.GetGod(), WorldmapBuilding_EventOpenResInfo);
  ShowTime(menu, tile.chgownerstarttime(), tile.chgownerendtime());
  // While a change of owner is still running, its time is shown and the bonus is held back. An end
  // time of 0 counts as over.
  if (tile.chgownerendtime() <= GetCurrServerTime()) ShowBonus(menu, target, 0);
  // The request names only the coordinates and no server, so it is sent only for a tile on the
  // server where the player is now.
  if (target.server == GetAccountData().GetLocationServerID())
    WorldMapMsg_ReqTileDetailInfo(target.tile.x, target.tile.y);
  return ShowLook(menu, look);
}

// Serves bare ground without an object as well as land and forts. Without an object only the
// holder, if there is one, and the look of the ground are written.
std::string ShowGround(const Node& menu, const MapTarget& target) {
  if (const int64_t holder = TileMenu_Holder(target)) ShowHolder(menu, holder);
  if (target.object) {
    const protocol::ProTile& tile = *target.object.GetTile();
    // Whatever isn't land is read as a fort from here on.
    const bool land = target.kind == enActorType_WildLandBuilding;
    const int64_t me = GetAccountData().GetPlayerUserID();
    // The end time is shown only to the player who holds the tile or owns it.
    if (me == TileMenu_Holder(target) || me == target.object.GetOwnderUserId())
      ShowTime(menu, 0, land ? tile.land().endtime() : tile.fort().endtime());
    // Land without troops shows the tile's own god and opens the page for empty land. Otherwise
    // the god is that of the troops or the garrison, and the touch opens the page about them.
    if (land && tile.land().troopowner() <= 0) ShowGod(menu, target.object.GetGod(), WorldmapBuilding_EventOpenEmptyInfo);
    else ShowGod(menu, land ? tile.land().troopgod() : tile.fort().garrisongod(), WorldmapBuilding_EventOpenLandSitDownInfo);
  }
  return ShowLook(menu, LookOf(target.ground));
}

std::string ShowCamp(const Node& menu, const MapTarget& target) {
  // The details can be absent. Power and remaining time are left out then, while the title needs
  // only the level from the tile itself.
  if (target.details) {
    Show(menu, "Power");
    Write(menu, "Power", Amount(target.details->rebel().power()));
    ShowTime(menu, 0, target.details->rebel().disappeartime());
  }
  return GameTextStringReplaceTab(GetGameTextChar("LC_OTHER_Heretic_City_Name"),
                                  {target.object.GetTile()->rebel().level()});
}

std::string ShowTemple(const Node& menu, const MapTarget& target) {
  // Names and texts of a temple depend on its position, so they are looked up by coordinates; only
  // the owning alliance comes from the object.
  const zgame::TempleInfo temple = GetMapManager().GetMapTempleNumericInfoByPos(target.tile.x, target.tile.y);
  Write(menu, "Description", GetGameTextChar(temple.textKey));
  Show(menu, "Owner");
  CommUIFunc_SetTextAllianceInfo(UI_GetText(menu, "Owner"), target.object.GetAllianceId(), "", true);
  return GetGameTextChar(temple.nameKey);
}
}  // namespace

// The four named kinds need an object. Everything else, enActorType_None included, goes to
// ShowGround, which copes without one.
std::string TileFacts_Show(const Node& menu, const MapTarget& target) {
  switch (target.kind) {
    case enActorType_WildCityBuilding: return ShowCity(menu, target);
    case enActorType_WildResBuilding: return ShowResource(menu, target);
    case enActorType_WildTempleBuilding: return ShowTemple(menu, target);
    case enActorType_WildGroupWarrior: return ShowCamp(menu, target);
    default: return ShowGround(menu, target);
  }
}

void TileFacts_ShowResource(const Node& menu, const MapTarget& target, const protocol::ResTileDetail& resource) {
  // The answer can come after the object has left the map, and LookOf and ShowBonus both read the
  // object.
  if (target.kind != enActorType_WildResBuilding || !target.object) return;
  if (!LookOf(target.object).soldiers) Write(menu, "Amount", Amount(resource.cnt()));
  // An altar of 0 changes nothing, so the bonus written at opening stays.
  if (resource.alartadd()) ShowBonus(menu, target, resource.alartadd());
}

void TileFacts_ShowFunction(const Node& button, int function, const MapTarget& target) {
  const MenuEntry entry = TileMenu_Entry(function, target);
  button.setVisible(true);
  // Grey changes only the brightness. The listener below is set for a grey entry too.
  button.setBright(!entry.grey);
  Button(button).setTitleText(GetGameTextChar(entry.caption));
  // A negative count means that the function has no limit to show, while 0 is shown as a number.
  Show(button, "Marches", entry.count >= 0);
  Write(button, "Marches", std::to_string(entry.count));
  // Copies of the target and the choice go into the handler, so it doesn't depend on the caller's
  // target living on.
  button.addTouchEventListener([=] { TileMenu_Run(function, target, entry.choice); });
}
