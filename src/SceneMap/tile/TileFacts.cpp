/*
 * Fills the menu of a tile with texts, pictures and buttons from the given target. TileFacts_Show
 * sets the buttons for special powers, then passes the menu to the function for the kind of tile,
 * which returns the title. TileFacts_ShowResource later replaces the amount and the bonus with
 * values from a detail message. The helpers find controls by name and several write to the same
 * ones, so the order of calls decides what remains visible. Command buttons get their look and
 * state from TileMenu_Entry and run through TileMenu_Run.
 */
#include "SceneMap/tile/TileFacts.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/God.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/Titles.h"
#include "SceneMap/moves/CityMoves.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/OtherCommands.h"
#include "SceneMap/tile/TileFoot.h"
#include "SceneMap/tile/TileFunctions.h"
#include "SceneMap/tile/TileInfo.h"
#include "SceneMap/tile/TileLook.h"
#include "SceneMap/tile/TileMenu.h"
#include "SceneMap/tile/TilePanel.h"
#include "SceneMap/tile/TileQuestion.h"
#include "SeaPVP/RankLevel.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "outside/FaithTitle.h"
#include "outside/Union.h"
#include "outside/UserOption.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr Color kBright{0xED, 0xED, 0xD7}, kRed{0xFF, 0, 0};

// For the player, the name is replaced by "me" and the power comes from the account data. Any
// other user, including 0 for nobody, goes to CommUIFunc_SetTextUserInfo together with the power
// text to fill.
void ShowHolder(const Node& menu, int64_t user, const TextBMFont& power = {}) {
  if (user <= 0 || user != GetAccountData().GetPlayerUserID())
    return CommUIFunc_SetTextUserInfo(UI_GetText(menu, "Owner"), user, "", true, {.power = power});
  Say(menu, "Owner", "LC_COMMON_Me");
  power.setString(Whole(GetAccountData().GetInt64Param(Account::Power)));
}

// UI_ShowPeriod reports whether there is a period to show, and its result decides if the control
// is visible.
void ShowTime(const Node& menu, int64_t begin, int64_t end, std::string_view title = "LC_MAP_Conversion_Time") {
  Show(menu, "Time", UI_ShowPeriod(UI_Find(menu, "Time"), begin, end, title, WorldmapBuilding_EventMenuTimeEnd));
}

// Returns the title instead of writing it, so that the functions for each kind of tile can pass it
// on to the caller of TileFacts_Show.
std::string ShowLook(const Node& menu, const TileLook& look) {
  UI_GetImageView(menu, "Picture").loadTexture(look.picture);
  Write(menu, "Description", look.text);
  return look.Title();
}

// Shows the god of the tile or its holder. A tap on it opens a page with details.
void ShowGod(const Node& menu, int god, void (*touched)()) {
  // IDs outside 1 to enGodCount have no icon, so the control is hidden for them. This includes 0.
  const bool known = god >= 1 && god <= enGodCount;
  Show(menu, "God", known);
  if (known) UI_GetImageView(menu, "God").loadTexture(CommUIFunc_GetGodIconByID(god));
  OnTouch(menu, "God", touched);
}

// Shows the bonus for gathering: players with the same god as the tile gather faster. `altar` is the effect of an altar, in
// hundredths of a percent; it can be negative.
void ShowBonus(const Node& menu, const MapTarget& target, int altar) {
  const zgame::CAccountData& account = GetAccountData();
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  // Diamond mines, tiles with a positive appear() and dragon points give no bonus for the same
  // god. An altar's effect still makes the panel visible on them.
  const bool gives = tile.restype() != TILE_DIAMOND_MINE && tile.appear() <= 0 && !LookOf(target.object).dragonPoint;
  Show(menu, "Bonus", gives || altar);
  const int god = target.object.GetGod();
  // Without the check for a positive god, a player without a god would match a tile without one,
  // as both would be 0.
  const bool believes = gives && god > 0 && god == account.GetIntParam(Account::GodID);
  // The account stores a fraction, so 0.25 becomes 25 percent. Rounding removes floating-point
  // digits that would show up in the text.
  const double own = believes ? ZGRounding(account.GetFloatParam(Account::GatherBonus) * 100, 4) : 0;
  const char* title = believes ? "LC_MAP_resource_bonus_old_1" : "LC_MAP_resource_bonus_old_3";
  // The altar's title replaces the one about the god, even if both effects apply.
  if (altar) title = altar < 0 ? "LC_EVENT_AltarOfGod_text8" : "LC_EVENT_AltarOfGod_text9";
  Say(menu, "BonusTitle", title);
  Say(menu, "BonusText", believes || altar ? "LC_MAP_resource_bonus_old_2" : "LC_MAP_resource_bonus_old_4");
  Show(menu, "BonusValue", believes || altar);
  // Both effects add up in percent. With 25 percent from the god and an altar value of -3000, the
  // sum is 25 - 30 = -5, which is shown in red.
  const double bonus = own + altar / 100.0;
  Write(menu, "BonusValue", ToText(bonus) + "%");
  UI_GetText(menu, "BonusValue").setTextColor(bonus < 0 ? kRed : kBright);
}

// Shows how much of the resource is left.
void ShowRest(const Node& menu, const MapTarget& target, int64_t amount) {
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  const double percent = Percent(amount, tile.maxcnt());
  Write(menu, "Amount", Whole(amount));
  // Without a maximum there is no share to compute, so a plain 0 is written.
  Write(menu, "RestShare", tile.maxcnt() > 0 ? std::to_string(GetIntPartOfNumber(percent)) + "%" : "0");
  UI_GetLoadingBar(menu, "RestBar").setPercent(percent);
}

// Shows the stars of the city's skin, the owner's rank in the alliance, and the titles. A tap on a title explains it.
void ShowHonours(const Node& menu, const protocol::ProCityTile& city, int god) {
  constexpr int kPlaces = 5;
  const int rank = city.alliancerank();
  // There are pictures for ranks 1 to 5 only in this scheme; the control is hidden for other
  // values.
  Show(menu, "Rank", rank >= 1 && rank <= 5);
  UI_GetImageView(menu, "Rank").loadTexture("ui_sign_leader_" + std::to_string(rank) + ".png");
  for (int i = 0; i < kPlaces; ++i) {
    const std::string number = std::to_string(i + 1);
    // The last two digits of the skin are the number of stars: a skin of 1203 lights the first
    // three.
    Show(menu, "Star" + number, i < city.skin() % 100);
    const ImageView title = UI_GetImageView(menu, "Honour" + number);
    // Places without a title are hidden explicitly, which clears what an earlier tile left in the
    // same menu.
    title.setVisible(i < city.titlelist_size());
    if (i >= city.titlelist_size()) continue;
    // The list of servers can be shorter than the list of titles. A title without an entry gets
    // server 0.
    const int id = city.titlelist(i), server = i < city.titleserverlist_size() ? city.titleserverlist(i) : 0;
    title.loadTexture(GetGameData(DataFileTitle, id).GetChar("Icon"));
    // The listener keeps copies of the values, since the city's data can change or vanish before
    // the tap.
    title.addTouchEventListener([=, rank = city.solotitlekvkrank()](const Node& touched) {
      UserOption_PlayerInfo_ShowTitleInfo(touched, 0, id, server, rank);
    });
  }
  // The faith title takes the first place after the normal titles: with two titles it is
  // "Honour3". If all five places are taken, it isn't shown.
  if (city.titlelist_size() >= kPlaces || city.faithtitleid() <= 0) return;
  const Node faith = UI_GetNode(menu, "Honour" + std::to_string(city.titlelist_size() + 1));
  // The loop above has hidden this place, so it must be made visible again.
  faith.setVisible(true);
  FaithTitle_SetFaithTitleFrameNode(faith, FaithTitle_GetTitleRankFromTitleID(city.faithtitleid()), god);
  faith.addTouchEventListener([id = city.faithtitleid()](const Node& touched) {
    UserOption_PlayerInfo_ShowTitleInfo(touched, TITLE_TYPE_FAITH, id);
  });
}

// Shows the buttons for the skills of the king and the god lord, and for giving titles, if the player may use them.
void ShowPowers(const Node& menu, const MapTarget& target) {
  const int64_t me = GetAccountData().GetPlayerUserID(), owner = target.object.GetOwnderUserId();
  const bool city = target.kind == enActorType_WildCityBuilding;
  // Empty ground and land count as ground here. Resources, forts and camps get neither kind of
  // skill button.
  const bool ground = target.kind == enActorType_None || target.kind == enActorType_WildLandBuilding;
  Show(menu, "Skills", (city || ground) && Olympus_Msg_CheckCanUsePresidentSkill(me));
  Show(menu, "GodSkills", city && Olympus_Msg_CheckCanUseGodLordSkill(me));
  // Copies the target, so the skill is used on the tile this menu was filled for.
  OnTouch(menu, "Skills", [target] { WorldmapBuilding_EventOlympusSkill(target); });
  OnTouch(menu, "GodSkills", WorldmapBuilding_EventGodLordSkill);
  // The text stays empty for the player's own city and for anything that isn't a city. An empty
  // text is also what hides the button.
  const std::string titles =
      city && owner != me ? Olympus_Job_GetJobTypeStr(owner, target.object.GetHomeServerID()) : std::string();
  const Button appoint = UI_GetButton(menu, "Appoint");
  appoint.setVisible(!titles.empty());
  // The listener is a plain function without captures, so the owner and the possible titles travel
  // as user data of the button.
  appoint.setInt64UserData(owner);
  appoint.setStringUserData(titles);
  appoint.addTouchEventListener(WorldmapBuilding_EventEmployJob);
}

// In the sea battle, empty water shows the pause between moves instead of the look of the ground.
std::string WildBuildingMenu_OpenForEmpty(const Node& menu, const MapTarget& target) {
  if (!Util_IsOnSeaBattleServer()) {
    Say(menu, "Owner", "LC_MAP_Map_tile_detail_7");
    return ShowLook(menu, LookOf(target.ground));
  }
  // The pause ends at m_SeaPVPMoveCD, which the move command checks too. While it lasts, the
  // countdown is visible and the text changes.
  const bool rests = UI_ShowPeriod(UI_Find(menu, "Time"), 0, m_SeaPVPMoveCD, {}, Worldmap_SeaPVPCDEndEvent);
  Show(menu, "Time", rests);
  return ShowLook(menu, {.name = GetGameTextChar("LC_EVENT_Sea_surface"),
                         .text = GetGameTextChar(rests ? "LC_EVENT_Sea_surface_text1" : "LC_EVENT_Sea_surface_text2"),
                         .picture = "icon_TS_lake.png"});
}

// In the sea battle, the owner of a ship stays anonymous. Only a number and the rank are shown.
std::string ShowShip(const Node& menu, const MapTarget& target) {
  const bool mine = target.object.GetOwnderUserId() == GetAccountData().GetPlayerUserID();
  const int rank = target.object.GetTile()->city().rankid();
  // Passes user 0 and an empty picture name, so nothing about the owner reaches the portrait.
  CommUIFunc_SetPlayerFaceIconWidget(UI_GetImageView(menu, "Picture"), 0, "", 0);
  Show(menu, "Rank");
  UI_GetImageView(menu, "Rank").loadTexture(Event_SeaPVP_GetRankIcon(rank));
  Say(menu, "Owner", Event_SeaPVP_GetRankRoundName(rank));
  // The alliance argument is a fixed false: the color doesn't reveal that a ship belongs to an
  // ally.
  UI_GetText(menu, "Title").setTextColor(RelationColor(target.object.GetOwnderUserId(), false));
  return GameTextStringReplaceTab(GetGameTextChar(mine ? "LC_EVENT_Sea_Playername2" : "LC_EVENT_Sea_Playername1"),
                                  {target.object.GetTile()->city().seaplayernum()});
}

// Ships are cities in the map data, so the sea battle must be handled before any owner data is
// written.
std::string WildBuildingMenu_OpenForWildCity(const Node& menu, const MapTarget& target) {
  if (Util_IsOnSeaBattleServer()) return ShowShip(menu, target);
  const protocol::ProCityTile& city = target.object.GetTile()->city();
  const int server = target.object.GetHomeServerID();
  const CityLord lord = LordOf(target.object);
  Write(menu, "Power", Whole(lord.power));
  Write(menu, "Kills", Whole(city.killedarmycount()));
  CommUIFunc_ShowPortrait(UI_GetImageView(menu, "Picture"), city.owner());
  ShowHonours(menu, city, target.object.GetGod());
  ShowGod(menu, target.object.GetGod(), WorldmapBuilding_EventOpenCityInfo);
  UI_GetText(menu, "Title").setTextColor(RelationColor(city.owner(), Union_IsSameAlliance(target.object.GetAllianceId())));
  // The server is passed as 0 if the city comes from the player's own home server, and as its real
  // number otherwise.
  return FullName(lord.name, city.allianceabbr(), server == GetAccountData().GetHomeServerID() ? 0 : server, NameIn::Menu);
}

// A tile is shown in one of two states. While its owner is changing, a countdown takes the place
// of the rest and the bonus; otherwise both can be visible.
std::string WildBuildingMenu_OpenForWildRes(const Node& menu, const MapTarget& target) {
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  const TileLook look = LookOf(target.object);
  // A start time alone isn't enough, because it can remain in the data after the change has ended.
  const bool changes = tile.chgownerstarttime() && tile.chgownerendtime() > GetCurrServerTime();
  Show(menu, "Rest", !changes && !look.dragonPoint);
  Say(menu, "RestTitle", "LC_COMMON_Remain");
  // Must run before the block for soldiers below, which overwrites the amount with the size of the
  // garrison.
  ShowRest(menu, target, tile.cnt());
  // The braces turn the constant into an int, so that both branches of the condition have a common
  // type.
  UI_GetImageView(menu, "AmountIcon")
      .loadTexture(CommUIFunc_GetSmallResIconByTileType(look.soldiers ? int{kPowerAsTile} : tile.restype()));
  if (look.soldiers) {
    Say(menu, "AmountTitle", "LC_EVENT_Stronghold_garrison");
    Write(menu, "Amount", Whole(look.soldiers));
  }
  // A dragon point shows its holder even if there is none, so ShowHolder can get user 0.
  if (tile.owner() > 0 || look.dragonPoint) ShowHolder(menu, tile.owner());
  if (tile.appear() <= 0) ShowGod(menu, target.object.GetGod(), WorldmapBuilding_EventOpenResInfo);
  if (changes) ShowTime(menu, tile.chgownerstarttime(), tile.chgownerendtime());
  else ShowBonus(menu, target, 0);
  // More details are only requested for tiles on the server where the player is at present.
  if (target.server == GetAccountData().GetLocationServerID()) TileMenu_AskForMore(target.tile);
  return ShowLook(menu, look);
}

// Shows who holds land or a fort, and when its capture ends. The ring menu shows this time to everybody, the page only to
// the holder and the owner.
std::string ShowHeld(const Node& menu, const MapTarget& target, int64_t begin, int64_t end) {
  // Troops on the tile take precedence over its owner, as TileMenu_Holder decides. Both of them
  // may see the time on the page.
  const int64_t holder = TileMenu_Holder(target), me = GetAccountData().GetPlayerUserID();
  if (holder > 0) ShowHolder(menu, holder, UI_GetTextBMFont(menu, "Power"));
  if (!AccountData_GetMapMenuStyleFlag() || me == holder || me == target.object.GetOwnderUserId())
    ShowTime(menu, begin, end);
  TileLook look = LookOf(target.ground);
  look.text.clear();  // the text is about free ground
  return ShowLook(menu, look);
}

// Troops on the land show their own god, and a tap opens the page about them. Without troops, the
// god of the land itself is shown.
std::string WildBuildingMenu_OpenForWildLand(const Node& menu, const MapTarget& target) {
  const protocol::ProLandTile& land = target.object.GetTile()->land();
  if (land.troopowner() > 0) ShowGod(menu, land.troopgod(), WorldmapBuilding_EventOpenLandSitDownInfo);
  else ShowGod(menu, target.object.GetGod(), WorldmapBuilding_EventOpenEmptyInfo);
  return ShowHeld(menu, target, land.relandtime(), land.endtime());
}

std::string WildBuildingMenu_OpenForWildFort(const Node& menu, const MapTarget& target) {
  const protocol::ProFortTile& fort = target.object.GetTile()->fort();
  ShowGod(menu, fort.garrisongod(), WorldmapBuilding_EventOpenLandSitDownInfo);
  // Used only for what it writes into the menu. Its title is that of the ground below the fort and
  // is dropped.
  ShowHeld(menu, target, fort.landtime(), fort.endtime());
  return GetGameTextChar("LC_COMMON_Info_Garrison_name");
}

std::string WildBuildingMenu_OpenForWildGroupWarrior(const Node& menu, const MapTarget& target) {
  const protocol::ProRebelTile& camp = target.object.GetTile()->rebel();
  // Camps without a picture in their data row use a fixed picture.
  const std::string picture = CommUIFunc_GetWarriorDataByCfgId(camp.cfgid(), true).GetChar("Icon");
  UI_GetImageView(menu, "Picture").loadTexture(picture.empty() ? "icon_Cave_festival.png" : picture);
  Show(menu, "About");
  Say(menu, "About", "LC_OTHER_Details_Button");
  OnTouch(menu, "About", WorldMap_OpenBarDesPage);
  // The details can be missing. The power and the remaining time are then not written, while the
  // picture, the link and the title don't depend on them.
  if (target.details) {
    Write(menu, "Power", Whole(target.details->rebel().power()));
    ShowTime(menu, target.details->rebel().appeartime(), target.details->rebel().disappeartime(), "LC_COMMON_Remain");
  }
  return GameTextStringReplaceTab(GetGameTextChar("LC_OTHER_Heretic_City_Name"), {camp.level()});
}
}  // namespace

// The power buttons are set for every kind of tile, which also hides them where they don't apply.
// Kinds without a function of their own show the ground they stand on.
std::string TileFacts_Show(const Node& menu, const MapTarget& target) {
  ShowPowers(menu, target);
  switch (target.kind) {
    case enActorType_None: return WildBuildingMenu_OpenForEmpty(menu, target);
    case enActorType_WildCityBuilding: return WildBuildingMenu_OpenForWildCity(menu, target);
    case enActorType_WildResBuilding: return WildBuildingMenu_OpenForWildRes(menu, target);
    case enActorType_WildLandBuilding: return WildBuildingMenu_OpenForWildLand(menu, target);
    case enActorType_WildFortBuilding: return WildBuildingMenu_OpenForWildFort(menu, target);
    case enActorType_WildGroupWarrior: return WildBuildingMenu_OpenForWildGroupWarrior(menu, target);
    default: return ShowLook(menu, LookOf(target.ground));
  }
}

// Ignores details for a target that is no longer a resource. On tiles with soldiers the amount is
// the garrison, so the count from the message must not replace it.
void TileFacts_ShowResource(const Node& menu, const MapTarget& target, const protocol::ResTileDetail& resource) {
  if (target.kind != enActorType_WildResBuilding || !target.object) return;
  if (!LookOf(target.object).soldiers) ShowRest(menu, target, resource.cnt());
  // With no altar effect, the bonus that TileFacts_Show has set stays as it is.
  if (resource.alartadd()) ShowBonus(menu, target, resource.alartadd());
}

void SetWildMenuShareCoordPanel(const Node& menu, const MapTarget& target, const std::string& title) {
  Show(menu, "Foot", !Util_IsOnSeaBattleServer());
  Tile_ShowFoot(menu, target.tile, title);
  // Places with higher levels exist only during a battle, so they can't be bookmarked or shared.
  const bool stays = target.object.GetTile()->res().level() <= kUsualLevels;
  for (const char* button : {"Bookmark", "Share"}) Show(menu, button, stays);
}

// Builds the entry once for the look and again at each tap, so a button that stays open for long
// doesn't act on an old refusal.
void SetSingleButtonByFunctionIndex(const Node& button, int function, const MapTarget& target) {
  const MenuEntry entry = TileMenu_Entry(function, target);
  button.setVisible(true);
  // Only dims the button. It keeps its listener, and the refusal stored in the choice reaches
  // TileMenu_Run.
  button.setBright(!entry.grey);
  Button(button).setTitleText(GetGameTextChar(entry.look.caption));
  Button(button).loadTextureNormal(entry.look.fights ? "ui_button_11.png" : "ui_button_3.png");
  // A negative count means that the command has no limit to show. Zero is shown, as it tells the
  // player that no march is left.
  Show(button, "FreeMarches", entry.count >= 0);
  Write(button, "FreeMarches", std::to_string(entry.count));
  // Shows the last cost only. A dragon attack puts its additional item in front, so the last one
  // is the regular item.
  if (!entry.choice.costs.empty()) UI_ShowCost(button, entry.choice.costs.back());
  // Checks again what is possible: an army may have returned since.
  button.addTouchEventListener([=] { TileMenu_Run(function, target, TileMenu_Entry(function, target).choice); });
}
