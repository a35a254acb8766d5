/*
 * Checks how the royal city, the temples and the strikes of the king behave on the world map.
 * RoyalMap puts the city's tile on the map and builds the messages, and Choices reads the open
 * menu so that a test can compare it with a list of captions. The menu tests change the holder,
 * the war status or the kingdom and expect the choices to follow, also while the menu is open. The
 * strike tests send a status or a list and look for markers and land. Server time matters
 * throughout: several states end one minute after the message is built.
 */
#include "support/Map.h"
#include "Enum/Royal.h"
#include "Olympus/HolderMenu.h"
#include "Olympus/PopMenu.h"
#include "Olympus/PresidentSkills.h"
#include "Olympus/Temples.h"
#include "UISystem/UI.h"
#include "core/Session.h"
#include "host/Particle.h"
#include "host/calls.h"
#include "protobuf/march3.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr int kMyAlliance = 5, kOthers = 6;
constexpr int64_t kMinute = 60000;

struct RoyalMap : WorldMap {
  RoyalMap() {
    GetAccountData().SetPlayerAllianceID(kMyAlliance);
    show({tile(TILE_MONUMENT, kRoyalCity, kRoyalCity)});
  }
  // An alliance of 0 leaves the city without a holder, and then it gets no president either.
  void deliverCity(int alliance, int status, int server = kServer) {
    protocol::MonumentDetailInfo city;
    city.set_serverid(server);
    city.mutable_status()->set_status(status);
    city.mutable_status()->set_occupyend(zgame::ServerTime() + kMinute);
    city.mutable_simple()->set_presidentid(alliance ? 7 : 0);
    city.mutable_simple()->set_allianceserverid(server);
    city.mutable_simple()->mutable_alliance()->set_allianceid(alliance);
    deliver(MONUMENT_ACK, city);
  }
  // Reports a strike on the tile 24, 30. The status carries its progress: a release marks the
  // target, and taking effect replaces the marker with the strike itself.
  void deliverStrike(int status, int why = MONUMNET_NOTICE_SKILL_CHANGE) {
    protocol::CommonNoticeInfo notice;
    notice.set_type(why);
    protocol::PresidentSkill& skill = *notice.mutable_skill();
    skill.set_skillid(PRESIDENT_SKILL_GOD_PENALTY);
    skill.set_status(status);
    skill.set_releaseserverid(kServer);
    skill.mutable_pos()->mutable_pos()->set_xpos(24);
    skill.mutable_pos()->mutable_pos()->set_ypos(30);
    deliver(MAP_NOTICE, notice);
  }
  // Places a temple at 411, 511. With an occupier it also gets an end of the occupation one minute
  // ahead. Without one that time stays unset.
  static protocol::ProTile temple(int alliance, int occupier = 0) {
    protocol::ProTile temple = tile(TILE_TEMPLE, 411, 511);
    temple.mutable_common()->set_allianceid(alliance);
    temple.mutable_temple()->set_occupyingallianceid(occupier);
    if (occupier) temple.mutable_temple()->set_chgownendtime(zgame::ServerTime() + kMinute);
    return temple;
  }
};

// Collects the captions in the order of the rows and then of the buttons. Both the row and the
// button must be visible, because a button in a hidden row may still be marked visible itself.
std::vector<std::string> Choices() {
  std::vector<std::string> captions;
  const Page page = UI_GetPageLayerByName("UI/Olympus_PopMenu");
  for (const char* row : {"Choices1", "Choices2", "Choices4"}) {
    for (const Node& button : UI_GetNode(page, row).getChildren())
      if (UI_GetNode(page, row).isVisible() && button.isVisible()) captions.push_back(Button(button).getTitleText());
  }
  return captions;
}
using Captions = std::vector<std::string>;
constexpr char kDetails[] = "LC_OTHER_Details_Button";
const Captions kLook = {kDetails}, kDonate = {kDetails, "LC_COMMON_Olympus_donate"},
               kDefend = {kDetails, "LC_MAP_Quick_Rrinforce"};
const Captions kFight = {kDetails, "LC_COMMON_Rally", "LC_COMMON_Scout", "LC_COMMON_ATK_Formation"};
}  // namespace

// The data of the royal city may not have been received yet.
TEST(MapNotice, AppliesStrikesWithoutDataOfTheRoyalCity) {
  RoyalMap game;
  game.deliverStrike(MOUNUMENT_SKILL_STATUS_RELEASE);
  EXPECT_TRUE(Olympus_CheckHasProcessingGodPenaltySkill());
}

TEST(RoyalCityOnTheMap, MenuDependsOnHolderWarAndKingdom) {
  // The last two rows differ only in the kingdom: a hostile city at war can be attacked in kingdom
  // 11, but from 12 the player can just look at it.
  const struct {
    int holders, status, server;
    Captions choices;
  } cases[] = {
      {0, MONUMENT_STAT_CLOSE, 11, kLook},
      {kOthers, MONUMENT_STAT_CLOSE, 11, kDonate},
      {kMyAlliance, MONUMENT_STAT_OPEN, 11, kDefend},
      {kOthers, MONUMENT_STAT_OPEN, 11, kFight},
      {kOthers, MONUMENT_STAT_OPEN, 12, kLook},
  };
  for (const auto& expected : cases) {
    RoyalMap game;
    GetAccountData().SetCurrentViewServerID(expected.server);
    // The menu opens for a city without a holder, which offers details only. The next message must
    // then rebuild the choices, or the checks with more choices would fail.
    game.deliverCity(0, MONUMENT_STAT_CLOSE, expected.server);
    Olympus_OpenPopMenuInner();
    game.deliverCity(expected.holders, expected.status, expected.server);  // the menu is already open
    EXPECT_EQ(Choices(), expected.choices) << expected.holders << " " << expected.status << " " << expected.server;
  }
}

TEST(Temples, OpenMenuRefreshesOnlyForItsOwnTemple) {
  RoyalMap game;
  game.show({RoyalMap::temple(kOthers)});
  WorldMap_OpenTemplePopMenu(WildMap_GetMapActorByPos(411, 511));
  EXPECT_EQ(Choices(), kFight);
  protocol::ProTile atPeace = RoyalMap::temple(kOthers);
  // A next opening time in the future means that the temple is at peace, which takes away the
  // attacks. The tile shown before had no such time and could be attacked.
  atPeace.mutable_temple()->set_nextopentime(zgame::ServerTime() + kMinute);
  game.change(atPeace);
  WorldMap_RefreshTemplePopMenu(WildMap_GetMapActorByPos(411, 511));
  EXPECT_EQ(Choices(), kLook);
  game.change(RoyalMap::temple(kMyAlliance));
  WorldMap_RefreshTemplePopMenu(WildMap_GetMapActorByPos(411, 511));
  EXPECT_EQ(Choices(), kDefend);
  // This temple has no alliance, so its choices would differ from those on the screen. The menu
  // must compare the position before it refreshes.
  protocol::ProTile other = WorldMap::tile(TILE_TEMPLE, 611, 511);
  game.change(other);
  WorldMap_RefreshTemplePopMenu(WildMap_GetMapActorByPos(611, 511));
  EXPECT_EQ(Choices(), kDefend) << "the notification is about another temple";
}

TEST(Temples, BelongToTheOccupierAfterTheOccupationTime) {
  RoyalMap game;
  game.show({RoyalMap::temple(kOthers, kMyAlliance)});
  // The occupation ends after 60 seconds, and no new tile arrives. The tile still names the other
  // alliance as its holder, so the menu has to work out from the time that the occupier owns it
  // now.
  game.run(61);
  WorldMap_OpenTemplePopMenu(WildMap_GetMapActorByPos(411, 511));
  EXPECT_EQ(Choices(), kDefend);
}

TEST(Temples, OfTheTopBattleCanBeAttackedDuringTheFight) {
  RoyalMap game;
  // The rules of the top battle need both the server and the temple id to match, which is why the
  // tile below gets temple id 2 as well.
  Util_SetTopBattleServerID(RoyalMap::kServer);
  Util_SetTopBattleTempleID(2);
  for (const auto& [status, choices] :
       {std::pair{TOP_BATTLE_TEMPLE_STATUS_FIGHT, kFight}, {TOP_BATTLE_TEMPLE_STATUS_PEACE, kLook}}) {
    protocol::ProTile temple = RoyalMap::temple(kOthers);
    temple.mutable_temple()->set_templeid(2);
    temple.mutable_temple()->set_topbattletemplestatus(status);
    game.change(temple);
    WorldMap_OpenTemplePopMenu(WildMap_GetMapActorByPos(411, 511));
    EXPECT_EQ(Choices(), choices) << status;
  }
}

TEST(Temples, AreListedWithTheirHolders) {
  RoyalMap game;
  WorldMap_OpenOlympusTempleListPage();
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Olympus_Templelist")) << "the list has not been received";
  protocol::SimpleUserTempleList temples;
  protocol::SimpleTempleTile& temple = *temples.add_templelist();
  // The position of the temple travels packed in one number.
  temple.set_misc(zgame::PackTile({411, 511}, 2));
  temple.mutable_alliance()->set_allianceid(kOthers);
  temple.mutable_alliance()->set_abbr("TTN");
  temple.mutable_alliance()->set_name("Titans");
  game.deliver(GET_SIMPLE_TEMPLE_LIST_ACK, temples);
  game.deliverCity(0, MONUMENT_STAT_CLOSE);
  WorldMap_OpenOlympusTempleListPage();
  const ListView list = UI_GetListView(UI_GetPageLayerByName("UI/Olympus_Templelist"), "List");
  ASSERT_EQ(list.getItemsCount(), 2) << "the royal city and one temple";
  // Captions appear as their text keys here, so the expected string is the two keys joined
  // together.
  EXPECT_EQ(UI_GetText(list.getItem(0), "Second").getString(), "LC_COMMON_OwnerLC_COMMON_Unoccupied");
  EXPECT_EQ(UI_GetText(list.getItem(1), "Alliance").getString(), "LC_COMMON_Alliance2(TTN)Titans");
}

// The map shows the current strikes when the player enters it. After a lost connection, it removes those that have ended.
TEST(Strikes, AppearWhenThePlayerEntersTheMap) {
  RoyalMap game;
  const auto isMarked = [] { return Olympus_CheckPresidentSkillParticleExist(11, 1, "UI_wangcheng_target.bin"); };
  // The list of strikes arrives while the player is in the city. It has to be remembered without a
  // marker, because the map isn't shown.
  GetGameLogicManager().PutInState(enGameState_MainCity);
  protocol::MonumentSkillList skills;
  protocol::PresidentSkill& strike = *skills.add_list();
  strike.set_skillid(PRESIDENT_SKILL_GOD_PENALTY);
  strike.set_status(MOUNUMENT_SKILL_STATUS_RELEASE);
  strike.set_releaseserverid(RoyalMap::kServer);
  strike.set_willtakeeffecttime(zgame::ServerTime() + kMinute);
  game.deliver(MONUMENT_SKILL_LIST_ACK, skills);
  EXPECT_FALSE(isMarked());
  // The state is switched before the map is entered. The marker then comes from the remembered
  // list, as no message arrives in between.
  GetGameLogicManager().PutInState(enGameState_WildMap);
  gamestate_worldmapstate_Enter();
  EXPECT_TRUE(isMarked());
  // The strike was due after 60 seconds, so it is over by now. The empty list that follows has to
  // clear what is left of it.
  game.run(71);
  game.deliver(MONUMENT_SKILL_LIST_ACK, protocol::MonumentSkillList());  // after a lost connection
  EXPECT_FALSE(isMarked());
}

TEST(Strikes, MarkTheirTargetAndThenRemoveLand) {
  RoyalMap game;
  game.deliverCity(kOthers, MONUMENT_STAT_CLOSE);
  const auto land = [](int x, int alliance) {
    protocol::ProTile tile = WorldMap::tile(TILE_LAND, x, 30, 7);
    tile.mutable_common()->set_allianceid(alliance);
    return tile;
  };
  // Two neighbouring tiles differ in their alliance. The strike is aimed at the first, which
  // belongs to the player's alliance, and the second belongs to the holder of the city.
  game.show({land(24, kMyAlliance), land(25, kOthers)});
  const auto exists = [](const char* file) { return Olympus_CheckPresidentSkillParticleExist(11, 1, file); };
  game.deliverStrike(MOUNUMENT_SKILL_STATUS_RELEASE);
  game.deliverStrike(MOUNUMENT_SKILL_STATUS_RELEASE);
  EXPECT_TRUE(exists("UI_wangcheng_target.bin"));
  EXPECT_TRUE(Olympus_CheckHasProcessingGodPenaltySkill());
  game.deliverStrike(MOUNUMENT_SKILL_STATUS_TAKEEFFECT);
  EXPECT_FALSE(exists("UI_wangcheng_target.bin")) << "a repeated notification adds no second marker";
  EXPECT_TRUE(exists("UI_wangcheng_Release.bin"));
  // The camera moves away from the strike before time passes, so the 300 in the request can only
  // come from the camera and not from the target at 24.
  game.map().SetToCamera(300, 200, false);
  game.run(10);
  EXPECT_EQ(game.sent<protocol::GridViewReq>(GRID_VIEW_REQ).pos().xpos(), 300)
      << "requests the part of the map that the camera shows";
  EXPECT_FALSE(exists("UI_wangcheng_Release.bin"));
  EXPECT_FALSE(GetActorManager().FindWildMapLandingByTilePos(24, 30));
  EXPECT_TRUE(GetActorManager().FindWildMapLandingByTilePos(25, 30))
      << "land of the alliance that holds the royal city stays";
}
