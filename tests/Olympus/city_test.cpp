/*
 * Plays server messages about the royal city into a simulated game and checks what the pages show
 * and which requests they send. RoyalCity places the player in kingdom 11, and deliverCity
 * supplies the king and the war status of a city. The donation, garrison and immigration tests ask
 * for their page first and deliver the answer second, because the answer is what opens the page.
 * The last test repeats such answers without a new request and expects the page to stay closed.
 */
#include "support/City.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Royal.h"
#include "Olympus/Announcement.h"
#include "Olympus/DonateRank.h"
#include "Olympus/Donation.h"
#include "Olympus/Garrison.h"
#include "Olympus/GodLordSkills.h"
#include "Olympus/Government.h"
#include "Olympus/ImmigrantLimit.h"
#include "Olympus/Menu.h"
#include "Olympus/OlympusMsg.h"
#include "UISystem/Changed.h"
#include "UISystem/UIManager.h"
#include "core/Time.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/server3.pb.h"
#include "protobuf/temple3.pb.h"
#include "support/Map.h"

namespace {
constexpr int64_t kPlayer = 1, kAlly = 2;

// Starts with the player at home: the home, location, alliance and viewed kingdoms are all 11. A
// test about another kingdom then has to change just the one id it is about.
struct RoyalCity : City {
  RoyalCity() : City({{MainCity_Type_Senate, 6}}) {
    zgame::CAccountData& account = GetAccountData();
    account.SetPlayerUserID(kPlayer);
    // The four setters share one signature, so the loop can call them through member pointers.
    for (const auto set : {&zgame::CAccountData::SetHomeServerID, &zgame::CAccountData::SetLocationServerID,
                           &zgame::CAccountData::SetMyAllianceServerID, &zgame::CAccountData::SetCurrentViewServerID})
      (account.*set)(11);
  }
  // A president of 0 stands for a city without a king. The server id goes into both the city and
  // its alliance, so the two agree.
  void deliverCity(int server, int64_t president, int status = MONUMENT_STAT_CLOSE) {
    protocol::MonumentDetailInfo city;
    city.set_serverid(server);
    city.mutable_status()->set_status(status);
    city.mutable_simple()->set_presidentid(president);
    city.mutable_simple()->set_allianceserverid(server);
    deliver(MONUMENT_ACK, city);
  }
};
// Looks the page up on each call, so it reads the current state of the button. The menu has to be
// open already.
bool IsEnabled(zgame::Control button) {
  return UI_GetButton(UI_GetPageLayerByName("UI/Olympus_MenuNew"), button).isEnabled();
}
}  // namespace

TEST(RoyalCity, KingAppliesOnlyToTheKingdomInView) {
  RoyalCity game;
  game.deliverCity(11, kPlayer);
  EXPECT_TRUE(Olympus_Msg_CheckCanUsePresidentSkill(kPlayer));
  GetAccountData().SetCurrentViewServerID(12);
  EXPECT_FALSE(Olympus_Msg_CheckIsPresident(kPlayer)) << "the stored city belongs to another kingdom";
  // The view has moved to kingdom 12, so an answer about kingdom 11 must not be stored. If it
  // were, the detail would describe a city that the player isn't looking at.
  game.deliverCity(11, kPlayer);  // a late response
  EXPECT_FALSE(Olympus_Msg_GetOlympusDetail());
  game.deliverCity(12, 0);
  // The stored president id is 0 here, so a plain comparison with the argument 0 would match. The
  // check has to treat 0 as nobody.
  EXPECT_FALSE(Olympus_Msg_CheckIsPresident(0)) << "the city has no king";
}

TEST(RoyalCity, MenuDisablesSkillsAndAnnouncementsDuringWar) {
  RoyalCity game;
  game.deliverCity(11, kPlayer);
  Olympus_OpenMenuPage();
  EXPECT_TRUE(IsEnabled("Skills"));
  EXPECT_TRUE(IsEnabled("Announcement"));
  // The menu is still open from before, so this message has to update the existing buttons.
  // Nothing reopens the page.
  game.deliverCity(11, kPlayer, MONUMENT_STAT_OPEN);
  EXPECT_FALSE(IsEnabled("Skills"));
  EXPECT_FALSE(IsEnabled("Announcement"));
}

TEST(RoyalCity, DonationPageRefreshesTheDiamonds) {
  RoyalCity game;
  Olympus_SkillDonate_OpenPage();
  game.deliver(MONUMENT_DONATE_ACK);
  const Page page = UI_GetPageLayerByName("UI/Olympus_SkillDonate");
  // Two different amounts are needed to show a refresh: the text must follow from 120 to 70 while
  // the page stays open.
  for (const int diamonds : {120, 70}) {
    game.own(RES_DIAMOND, diamonds);
    Resources_Changed();
    EXPECT_EQ(UI_GetText(page, "Diamonds").getString(), std::to_string(diamonds));
  }
}

TEST(RoyalCity, CaptainRecallsTheArmyOfAnAlly) {
  RoyalCity game;
  protocol::SimpleTempleMonument garrison;
  garrison.set_captainuid(kPlayer);
  // The captain's group 2 is sent after the ally's group 1, but the page has to list it first. Row
  // 0 is therefore group 2 and row 1 is group 1.
  for (const auto& [group, user] : {std::pair{1, kAlly}, std::pair{2, kPlayer}}) {
    protocol::UserSimpleMarchGroup& entry = *garrison.add_list();
    entry.set_groupid(group);
    entry.set_userid(user);
  }
  // Only the ally's entry gets a march id. The recall request must carry this 70 and not the group
  // id 1.
  garrison.mutable_list(0)->set_marchid(70);
  garrison.mutable_list(0)->set_endtime(GetCurrServerTime() + 60000);
  Olympus_Garrison_OpenPage(511, 511);
  game.deliver(MONUMENT_REINFORCE_SIMPLE_ACK, garrison);
  const ListView groups = UI_GetListView(UI_GetPageLayerByName("UI/Olympus_NewCommGarrison"), "Groups");
  ASSERT_EQ(groups.getItemsCount(), 2);
  EXPECT_EQ(groups.getItem(0).getIntUserData(), 2) << "the captain is the first in the list";
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(groups.getItem(1), "Home")));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(MONUMENT_REINFORCE_KICK_GROUP_REQ).id(), 70);

  // The sync message holds nothing but the change: the captain's entry is dropped from it and the
  // ally's is marked as deleted. The page has to merge it into its list, which leaves one row, the
  // captain's.
  garrison.mutable_list()->DeleteSubrange(1, 1);
  garrison.mutable_list(0)->set_optype(DELETE_SIMPLE_MARCH_GROUP);
  game.deliver(MONUMENT_REINFORCE_SYNC_NTF, garrison);
  EXPECT_EQ(groups.getItemsCount(), 1);
}

TEST(RoyalCity, ArmiesReturnFromTheCityAndFromTemples) {
  // The first place is the royal city, the second a position away from it. Both must give the same
  // rows and the same order.
  for (const zgame::Tile place : {zgame::Tile{511, 511}, zgame::Tile{400, 300}}) {
    RoyalCity game;
    protocol::SimpleTempleMonument garrison;
    garrison.set_captainuid(kAlly);
    garrison.add_list()->set_groupid(7);
    garrison.mutable_list(0)->set_userid(kPlayer);
    garrison.add_list()->set_groupid(8);
    garrison.mutable_list(1)->set_userid(kAlly);
    Olympus_Garrison_OpenPage(place.x, place.y);
    game.deliver(MONUMENT_REINFORCE_SIMPLE_ACK, garrison);
    for (const Node& row : UI_GetListView(UI_GetPageLayerByName("UI/Olympus_NewCommGarrison"), "Groups").getItems())
      EXPECT_EQ(UI_GetNode(row, "Home").isVisible(), row.getIntUserData() == 7) << "only the player's army can be recalled";
    // The bottom button sends the player's army back. The march order names it by its group id, 7,
    // since these entries have no march id.
    EXPECT_TRUE(game.tap("UI/Olympus_NewCommGarrison", "Bottom"));
    const auto order = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
    EXPECT_EQ(order.subtype(), OCCUPY_MONUMENT_MARCH);
    EXPECT_EQ(order.param(), 7);
  }
}

TEST(RoyalCity, ImmigrationLimitNeedsASelection) {
  RoyalCity game;
  protocol::ServerImmigrationPowerList limits;
  limits.set_isopen(true);
  // Creates the limits 5000 for key 5 and 6000 for key 6. The current limit below is that of key
  // 6.
  for (const int key : {5, 6}) {
    limits.add_limitpowerlist()->set_key(key);
    limits.mutable_limitpowerlist()->rbegin()->set_value(1000 * key);
  }
  limits.set_curlimitpower(6000);
  Olympus_ImmigrantLimitOpenWithRequest();
  game.deliver(SERVER_IMMIGRATION_POWER_LIST_NTF, limits);
  constexpr char kPage[] = "UI/Olympus_ImmigrantLimit";
  EXPECT_FALSE(game.tap(kPage, "Confirm"));
  // Row 2 belongs to key 5, although key 5 was added first. A row index is therefore neither the
  // key nor the position in the message, and the request must send the key.
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(2), "Choose")));
  EXPECT_TRUE(game.tap(kPage, "Confirm"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(SERVER_IMMIGRATION_SET_POWER_REQ).id(), 5);
}

// A response opens its page only while it is pending.
TEST(RoyalCity, DuplicateResponsesOpenNoPage) {
  protocol::GovernmentInfo government;
  government.set_flag(g_Olympus_Job_OpenPage);
  protocol::MonumentNote note;
  note.set_type(2);
  // The same question about the garrison has two outcomes: with a captain the garrison page opens,
  // and with an empty garrison the page for sending soldiers does.
  protocol::SimpleTempleMonument garrison, empty;
  garrison.set_captainuid(kAlly);
  protocol::MonumentDonateList ranks;
  ranks.set_type(MONUMENT_DONATE_MEMBER_DAILY);
  // Answers are kept as serialized bytes, so that responses of different message types fit into
  // one table.
  const struct {
    const char* page;
    Action ask;
    int command;
    std::string answer;
  } cases[] = {
      {"UI/TopBattle_Lord_Title", [] { Olympus_Msg_ReqForGOVERNMENTInfo(g_Olympus_Job_OpenPage); }, GOVERNMENT_ACK,
       government.SerializeAsString()},
      {"UI/Olympus_Announce", [] { Announcement_Ask(11); }, MONUMENT_NOTE_NTF, note.SerializeAsString()},
      {"UI/Olympus_SkillDonate", Olympus_SkillDonate_OpenPage, MONUMENT_DONATE_ACK, ""},
      {"UI/Olympus_SkillDonateRank", [] { Olympus_SkillDonateRank_OpenPage(MONUMENT_DONATE_MEMBER_DAILY); },
       MONUMENT_DONATE_RANK_ACK, ranks.SerializeAsString()},
      {"UI/Olympus_NewCommGarrison", [] { Olympus_Garrison_OpenPage(511, 511); }, MONUMENT_REINFORCE_SIMPLE_ACK,
       garrison.SerializeAsString()},
      {"UI/Soldier_SendNew", [] { Olympus_Garrison_OpenPage(511, 511); }, MONUMENT_REINFORCE_SIMPLE_ACK,
       empty.SerializeAsString()},
      {"UI/TopBattle_Lord_Skill", [] { GodLordSkills_Ask({}); }, GOD_SKILL_INFO_LIST_ACK, ""},
      {"UI/Olympus_ImmigrantLimit", Olympus_ImmigrantLimitOpenWithRequest, SERVER_IMMIGRATION_POWER_LIST_NTF, ""},
  };
  for (const auto& test : cases) {
    WorldMap game;
    GetAccountData().SetIntParam(Account::MaxMapTroopCount, 2);
    game.show({WorldMap::tile(TILE_MONUMENT, 511, 511)});
    protocol::MonumentDetailInfo city;
    city.set_serverid(WorldMap::kServer);
    game.deliver(MONUMENT_ACK, city);
    test.ask();
    game.deliver(test.command, test.answer);
    EXPECT_TRUE(UI_HasPageLayer(test.page)) << test.page;
    UI_ClosePageLayerByName(test.page);
    // The same bytes arrive again with no request in between. The page was closed first, so if it
    // is there now, this second answer opened it.
    game.deliver(test.command, test.answer);
    EXPECT_FALSE(UI_HasPageLayer(test.page)) << test.page;
  }
}
