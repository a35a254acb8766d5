/*
 * Starts and completes research by playing the server's part: each test delivers the messages that
 * the pages react to. The order matters, because the list must arrive before a completion can be
 * stored, and a running research blocks a second one until an empty progress message clears it.
 */
#include "outside/Library.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "protobuf/building.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

namespace {
Page Details() { return UI_GetPageLayerByName("UI/Library_ResearchLvup"); }
bool Start() { return zgame::Screen_Tap(UI_GetButton(Details(), 57)); }
int RunningCount() { return GetProgManager().GetProgDataCount(enProgType_Research); }

// Builds the message for one running research that ends in 60 s. add_progs() creates entry 0,
// which the next line completes.
protocol::UpgradeResearchNtfInfo Running(int research) {
  protocol::UpgradeResearchNtfInfo running;
  running.add_progs()->set_type(research);
  running.mutable_progs(0)->set_progend(zgame::ServerTime() + 60'000);
  return running;
}
}  // namespace

TEST(Library, RunsOneResearchAtATime) {
  City game({{MainCity_Type_Library, 3, BSTATUS_UPGRADE}});
  for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) game.own(resource, 1000);
  GetAccountData().SetPlayerAllianceID(5);
  const auto offersHelp = [&] { return game.at(MainCity_Type_Library).GetTopFloatState(enMainCityTopFloatAllianceHelp); };
  // The focus is set before the list arrives, so its arrival must open the details of research 2
  // and not of the first entry.
  Library_Research_SetFocus(2);
  protocol::GetResearchListAckInfo list;
  for (int research : {1, 2}) list.add_listinfo()->set_type(research);
  game.deliver(GET_RESEARCH_LIST_ACK, list);
  EXPECT_EQ(UI_GetText(Details(), "Gain").getString(), "LC_BUFF_112 +5%");
  ASSERT_TRUE(Start());
  EXPECT_EQ(game.sent<protocol::UpgradeResearchReqInfo>(UPGRADE_RESEARCH_REQ).type(), 2);
  // The general answer names the request it belongs to, and the details page closes on it.
  protocol::CommonAckInfo taken;
  taken.set_api(UPGRADE_RESEARCH_REQ);
  game.deliver(COMMON_ACK, taken);
  EXPECT_FALSE(Details());

  const int library = City::id(MainCity_Type_Library);
  AddBuildingProg(library, 0, zgame::ServerTime() + 60'000, false, {}, BSTATUS_UPGRADE);
  // Records that help with the building was already requested. The key holds the kind of progress
  // above the lower 16 bits and the building's ID in them. Only the research can make the library
  // offer help after this.
  GetAccountData().AddAllianceHelpInfo(GetAccountData().GetPlayerUserID(), PROG_BUILDING << 16 | library, PROG_BUILDING, 0,
                                       3, 0, 1);
  game.deliver(UPGRADE_RESEARCH_NTF, Running(2));
  EXPECT_TRUE(offersHelp());
  const ListView rows = UI_GetListView(UI_GetPageLayerByName("UI/Library_Research2"), 1717);
  // Row 0 is research 1. Its page opens, but the request count must stay at 1 while research 2
  // runs.
  zgame::Screen_Tap(UI_GetButton(rows.getItem(0), 9));
  ASSERT_TRUE(Start());
  EXPECT_EQ(game.count(UPGRADE_RESEARCH_REQ), 1) << "a second research started";
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));

  game.deliver(UPGRADE_RESEARCH_NTF, protocol::UpgradeResearchNtfInfo());
  EXPECT_EQ(RunningCount(), 0);
  EXPECT_FALSE(offersHelp()) << "offers to ask again for help with the building";
  protocol::ResearchBaseInfo done;
  done.set_type(2);
  done.set_curlevel(1);
  game.deliver(RESEARCH_COMPLETE_NTF, done);
  // Row 1 is research 2, whose title ends with its new level.
  EXPECT_TRUE(UI_GetButton(rows.getItem(1), 9).getTitleText().ends_with("1"));
  // The details of research 1 are still open from the refused attempt, and now it can start.
  EXPECT_TRUE(Start());
}

TEST(Library, CompletionBeforeTheListStoresNothing) {
  City game({{MainCity_Type_Library, 3}});
  protocol::ResearchBaseInfo done;
  done.set_type(2);
  game.deliver(RESEARCH_COMPLETE_NTF, done);
  // A completion alone must not create an entry, as the list is still empty.
  EXPECT_EQ(GetAccountData().GetResearchInfo().GetLen(), 0);
}
