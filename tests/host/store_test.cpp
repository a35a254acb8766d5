/*
 * Tests the state that the client keeps between messages: account values, buildings, items, help
 * requests, progress records and timers. The stores are singletons, so the fixture resets them
 * before each test. The tests mostly fill them directly and read them back; one test delivers a
 * serialized message to its handler without a connection. Timers fire only inside Timers_Update,
 * and their end times are compared with the server time.
 */
#include "Enum/Cmd.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Network.h"
#include "host/ProgManager.h"
#include "host/TimerManager.h"
#include "protobuf/item.pb.h"

using namespace zgame;

namespace {
class Store : public testing::Test {
 protected:
  // The singletons outlive a test, and without the reset its values would reach the next one. The
  // list fired isn't part of them, so tests that use it clear it themselves.
  Store() { ResetKeptValues(); }
  CAccountData& account = CAccountData::GetInstance();
  CProgManager& progs = CProgManager::GetInstance();
  CTimerManager& timers = CTimerManager::GetInstance();

  // Type and id are enough for a record, because together they identify it in the progress store.
  static CZGBaseData Prog(int type, int id) {
    CZGBaseData record = CZGBaseData::create();
    record.GetSubParam().SetInt("ProgType", type);
    record.GetSubParam().SetInt("ProgID", id);
    return record;
  }
};

std::vector<int64_t> fired;
void Fired(int64_t id) { fired.push_back(id); }
// Adds a timer with its own id while it is being handled. The new one calls Fired, which doesn't
// restart it again.
void FiredAndRestarted(int64_t id) {
  fired.push_back(id);
  CTimerManager::GetInstance().AddTimerData({id, ServerTime() + 1000, NAME(Fired), {}});
}
void FiredAndRemoved(int64_t id) {
  fired.push_back(id);
  CTimerManager::GetInstance().RemoveTimer(1);
}
}  // namespace

TEST_F(Store, ParametersKeepTheirTypeAndDefaultToZero) {
  // The value is 6,553,534,464, which doesn't fit in 32 bits. A store that cut it to an int would
  // fail here.
  account.SetInt64Param(Account::ID, 99999LL * 65536);
  account.SetFloatParam(Account::RebelPointMaxPlus, 2.5);
  account.SetStringParam(Account::Name, "Leonidas");
  EXPECT_EQ(account.GetInt64Param(Account::ID), 99999LL * 65536);
  EXPECT_EQ(account.GetFloatParam(Account::RebelPointMaxPlus), 2.5);
  EXPECT_EQ(account.GetStringParam(Account::Name), "Leonidas");
  EXPECT_EQ(account.GetIntParam(Account::Icon), 0);
  EXPECT_EQ(account.GetStringParam(Account::Avatar), "");
}

TEST_F(Store, LogoutClearsAccountDataQueuesAndTimers) {
  account.SetStringParam(Account::Name, "Leonidas");
  account.SetPlayerAllianceID(12);
  progs.AddProgData(Prog(enProgType_Build, 501));
  // This timer is due at once. If it survived the logout, the update below would fire it.
  timers.AddTimerData({1, ServerTime(), NAME(Fired), {}});
  fired.clear();
  CGameLogic::GetInstance().ExitGameToLogin();
  Timers_Update();
  EXPECT_EQ(account.GetStringParam(Account::Name), "");
  EXPECT_EQ(account.GetPlayerAllianceID(), 0);
  EXPECT_EQ(account.GetBuildingProgInfoLen(), 0);
  EXPECT_TRUE(fired.empty());
}

TEST_F(Store, BuildingsAreReplacedByIdAndRemovedByBuildingSite) {
  account.AddBuildingInfo(501, 8, 1, 3, 12, 0, 0, 0);
  account.AddBuildingInfo(502, 8, 1, 6, 13, 0, 0, 0);
  // A record that was handed out earlier must show later changes: held was taken at level 3 and
  // reads 4 after the same id is added again.
  CZGBaseData held = account.GetBuildingInfoById(501);
  account.AddBuildingInfo(501, 8, 1, 4, 12, 0, 0, 0);
  EXPECT_EQ(held.GetSubParam().GetInt("Level"), 4);
  EXPECT_EQ(account.GetBuildingInfoLen(), 2);
  // Both buildings have type 8. The expected one is 502 with level 6, although 501 with level 4
  // was added first.
  EXPECT_EQ(account.GetBuildingInfoByType(8).GetSubParam().GetInt("ID"), 502);
  EXPECT_FALSE(account.GetBuildingInfoByTypeGreaterOrEqualLevel(8, 7));
  // 13 is the site of building 502, not an id. With it gone, the search by type finds 501.
  account.RemoveBuildingInfoByPosId(13);
  EXPECT_EQ(account.GetBuildingInfoByType(8).GetSubParam().GetInt("ID"), 501);
  EXPECT_FALSE(account.GetBuildingInfoByType(9));
}

TEST_F(Store, ItemIsRemovedWhenItsAmountIsZero) {
  account.UpdateProItemData(599, 3);
  EXPECT_EQ(account.GetProItemById(599).GetItemCnt(), 3);
  account.UpdateProItemData(599, 0);
  EXPECT_FALSE(account.GetProItemById(599));
  EXPECT_EQ(account.GetProItemAmountById(599), 0);
}

TEST_F(Store, StoresOneHelpRequestPerPlayerAndQueue) {
  // The queue's type is in the bits from 16 up and its id, 501, in the lower 16 bits. The last
  // checks ask for the two parts separately.
  const int help = PROG_BUILDING << 16 | 501;
  account.SetPlayerUserID(7);
  account.AddAllianceHelpInfo(7, help, PROG_BUILDING, 1, 3, 0, 5);
  // Same player and same queue as the line above, so it replaces that request: three calls leave
  // two entries.
  account.AddAllianceHelpInfo(7, help, PROG_BUILDING, 1, 3, 1, 5);
  account.AddAllianceHelpInfo(8, help, PROG_BUILDING, 1, 3, 0, 5);
  account.SetAllianceHelpInfo(8, help, 4);
  EXPECT_EQ(account.GetAllianceHelps().size(), 2u);
  EXPECT_EQ(account.GetAllianceHelps()[1].Times, 4);
  EXPECT_FALSE(account.IsHaveAllianceHelpInfoByBuildingTypeId(7, PROG_RESEARCH, 501));
  // Self is the player whose user id was set above, 7. Only the request of player 8 goes.
  account.ClearAllianceHelpInfoExceptSelf();
  EXPECT_TRUE(account.IsHaveAllianceHelpInfoByBuildingTypeId(7, PROG_BUILDING, 501));
  EXPECT_FALSE(account.IsHaveAllianceHelpInfoByBuildingTypeId(8, PROG_BUILDING, 501));
}

TEST_F(Store, TroopInfoIsEmptyUntilReceived) {
  CTroopInfo& troops = account.GetTroopInfo();
  EXPECT_FALSE(troops);
  troops.ClearTroopInfoData();
  troops.AddTotalTroops(3, 100);
  troops.AddTotalTroops(1, 50);
  troops.AddCityTroops(3, 80);
  // Type 3 was added first and has more troops. Type 1 must still come first, so the order is by
  // type and not by amount.
  troops.SortTotalTroop();
  EXPECT_TRUE(troops);
  EXPECT_EQ(troops.GetTotalTroopByIndex(0).GetSubParam().GetInt("ArmyType"), 1);
  EXPECT_EQ(troops.GetTotlalTroopsNumByType(3), 100);
  EXPECT_EQ(troops.GetTotalCityTroopsNum(), 80);
  // Type 1 was added to the total only, and the city's list must not know it.
  EXPECT_FALSE(troops.GetCityTroopByType(1));
}

TEST_F(Store, ProgressRecordReplacesTheOneWithTheSameTypeAndId) {
  progs.AddProgData(Prog(enProgType_Build, 501));
  progs.AddProgData(Prog(enProgType_Research, 501));
  progs.AddProgData(Prog(enProgType_Build, 502));
  // Replaces the first record and keeps its place, so index 1 is still 502. The research record
  // has the same id but another type and must survive both this and the clearing of the building
  // queue.
  progs.AddProgData(Prog(enProgType_Build, 501));
  EXPECT_EQ(account.GetBuildingProgInfoLen(), 2);
  EXPECT_EQ(progs.GetProgDataByTypeIndex(enProgType_Build, 1).GetSubParam().GetInt("ProgID"), 502);
  EXPECT_FALSE(progs.GetProgDataByTypeIndex(enProgType_Build, 2));
  account.ClearBuildingProgInfo();
  EXPECT_EQ(progs.GetProgDataCount(enProgType_Build), 0);
  EXPECT_TRUE(progs.GetProgData(enProgType_Research, 501));
}

TEST_F(Store, MarchRecordContainsItsHeroes) {
  CFightUserData march(Prog(enProgType_March, 31));
  march.AddHeroList(CHeroData::create());
  progs.AddProgData(march);
  // The store returns a general record. Wrapped again as a march, it must still have the hero that
  // was added before it was stored.
  EXPECT_EQ(CFightUserData(progs.GetProgData(enProgType_March, 31)).GetHeroList().size(), 1u);
  EXPECT_FALSE(progs.GetOtherMarchProgObj(31));
}

TEST_F(Store, TimerFiresOnceAtItsServerTime) {
  const int64_t id = 99999LL * 65536 + 4;
  fired.clear();
  SetServerTime(1'000'000);
  // The timer ends at 1,000,500, and the first step only reaches 1,000,400. After that the end
  // moves to 1,001,500, so 1,000,800 is too early as well. Setting the server time to 1,002,000
  // makes it due, and the second update shows that it fires once.
  timers.AddTimerData({id, ServerTime() + 500, NAME(Fired), {}});
  Clock_Step(0.4);
  Timers_Update();
  EXPECT_TRUE(fired.empty());
  timers.GetTimerData(id)->EndTime += 1000;
  Clock_Step(0.4);
  Timers_Update();
  EXPECT_TRUE(fired.empty());
  SetServerTime(1'002'000);  // the server time counts, not the device's clock
  Timers_Update();
  Timers_Update();
  EXPECT_EQ(fired, std::vector<int64_t>{id});
  EXPECT_EQ(timers.GetTimerData(id), nullptr);
}

TEST_F(Store, TimerMayRestartItselfAndRemoveOtherDueTimers) {
  fired.clear();
  const int64_t now = ServerTime();
  timers.AddTimerData({1, now, NAME(Fired), {}});
  // Ends earliest, so it runs first and removes timer 1, which is due in the same update but must
  // not fire any more. Timer 3 starts again with an end 1000 later, so it waits for the next
  // update instead of firing twice in this one.
  timers.AddTimerData({2, now - 1, NAME(FiredAndRemoved), {}});
  timers.AddTimerData({3, now, NAME(FiredAndRestarted), {}});
  Timers_Update();
  EXPECT_EQ(fired, (std::vector<int64_t>{2, 3}));
  Clock_Step(1);
  Timers_Update();
  EXPECT_EQ(fired, (std::vector<int64_t>{2, 3, 3}));
}

static int lists = 0;
// C linkage gives the function the plain name under which other code can call it. The test counts
// one call for the list it delivers.
extern "C" void CommMsg_OnUSER_ITEMS_NTF_CPPCallback() { ++lists; }

TEST_F(Store, ReceivedItemListReplacesTheOldOne) {
  lists = 0;
  account.UpdateProItemData(108, 2);
  protocol::UserItems items;
  protocol::ProItemInfo& item = *items.add_items();
  item.set_id(109);
  item.set_amount(4);
  // The new list has item 109 only, so item 108 must disappear instead of being merged.
  ClientSinkCallbackMgr::GetInstance().Deliver(USER_ITEMS_NTF, items.SerializeAsString());
  EXPECT_FALSE(account.GetProItemById(108));
  EXPECT_EQ(account.GetProItemAmountById(109), 4);
  EXPECT_EQ(lists, 1);
}
