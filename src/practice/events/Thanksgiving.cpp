#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "event/festival/ThanksGivenDay.h"
#include "host/Clock.h"
#include "practice/Bag.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/draw2.pb.h"

// Prayers at Thanksgiving: for wreaths, which deeds bring, or for diamonds.
namespace practice {
namespace {
constexpr int kWreaths = SPECIAL_EVENT_THANKS_GIVING, kDiamonds = SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE;
constexpr int kWreath = Event_ThanksGivenDay_GetPrayItemID(), kBonus = Event_ThanksGivenDay_GetUniversalExchangeItemID();
constexpr int kPoints = 10;  // of each prayer for wreaths

void DescribeWheel(const Role& role, protocol::TurntableList& wheel) {
  wheel.mutable_item()->set_id(kWreath);
  wheel.set_curpoint(ThisRound(role).Of<int>("prayers") * kPoints);
}

bool Pray(Session& session, int times, protocol::TurntableAck& won) {
  constexpr int kPrizes[] = {4001, 4002, 4500, 304};
  if (!RunsNow(session, kWreaths)) {
    session.Refuse(TURNTABLE_NEW_REQ, "This event isn't open now.");
    return false;
  }
  if (won.eventtype() == kDiamonds) {
    if (!PayDiamonds(session, TURNTABLE_NEW_REQ, int64_t{times} * ToInt(GetConstText("Thanks_diamondturntable"))))
      return false;
  } else if (session.role->ItemAmount(kWreath) < times) {
    session.Refuse(TURNTABLE_NEW_REQ, "You have too few wreaths.");
    return false;
  } else {
    GiveItem(session, kWreath, -times);
    int& prayers = ThisRound(*session.role).Of<int>("prayers");
    prayers += times;
    PostChests(session, kWreaths, int64_t{prayers - times} * kPoints, int64_t{prayers} * kPoints);
  }
  for (int i = 0; i < times; ++i)
    AddItems(*won.mutable_awarditems(), {{kPrizes[(zgame::DeviceTime() + i) % std::size(kPrizes)], 1}});
  AddItems(*won.mutable_awarditems(), {{kBonus, times}});
  GiveItems(session, won.awarditems());
  won.set_curpoint(ThisRound(*session.role).Of<int>("prayers") * kPoints);
  return true;
}

void BringWreath(Session& session, const Deed& deed) {
  const bool counts = deed.kind == Deed::Build || deed.kind == Deed::Research || deed.kind == Deed::DefeatMonster;
  if (counts && RunsNow(session, kWreaths)) GiveItem(session, kWreath, 1);
}
}  // namespace

ANSWERS(Thanksgiving) {
  for (const int wheel : {kWreaths, kDiamonds}) EventOf(wheel).draw = &Pray;
  EventOf(kWreaths).needs = {kDiamonds, SOLO_EVENT_ALLIANCE_FEAST, SOLO_EVENT_PKG_SHOW_1};
  EventOf(kWreaths).takes = {kWreath};
  EventOf(kWreaths).wheel = &DescribeWheel;
  answers.atDeed.push_back(&BringWreath);
}

}  // namespace practice
