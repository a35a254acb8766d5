#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "event/festival/ThanksGivenDay.h"
#include "host/Clock.h"
#include "practice/events/Events.h"
#include "protobuf/draw2.pb.h"

// Prayers at Thanksgiving: for candles, which deeds bring, or for diamonds.
namespace practice {
namespace {
constexpr int kCandles = SPECIAL_EVENT_THANKS_GIVING, kDiamonds = SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE;
constexpr int kCandle = Event_ThanksGivenDay_GetPrayItemID(), kBonus = Event_ThanksGivenDay_GetUniversalExchangeItemID();
constexpr int kPoints = 10;  // of each prayer for candles

void DescribeWheel(const Role& role, protocol::TurntableList& wheel) {
  wheel.mutable_item()->set_id(kCandle);
  wheel.set_curpoint(ThisRound(role).Of<int>("prayers") * kPoints);
}

bool Pray(Session& session, int times, protocol::TurntableAck& won) {
  constexpr int kPrizes[] = {4001, 4002, 4500, 304};
  if (!RunsNow(session, kCandles)) {
    session.Refuse(TURNTABLE_NEW_REQ, "This event isn't open now.");
    return false;
  }
  if (won.eventtype() == kDiamonds) {
    if (!PayDiamonds(session, TURNTABLE_NEW_REQ, int64_t{times} * ToInt(GetConstText("Thanks_diamondturntable"))))
      return false;
  } else if (session.role->ItemAmount(kCandle) < times) {
    session.Refuse(TURNTABLE_NEW_REQ, "You have too few candles.");
    return false;
  } else {
    GiveItem(session, kCandle, -times);
    ThisRound(*session.role).Of<int>("prayers") += times;
  }
  for (int i = 0; i < times; ++i)
    AddItems(*won.mutable_awarditems(), {{kPrizes[(zgame::DeviceTime() + i) % std::size(kPrizes)], 1}});
  AddItems(*won.mutable_awarditems(), {{kBonus, times}});
  GiveItems(session, won.awarditems());
  won.set_curpoint(ThisRound(*session.role).Of<int>("prayers") * kPoints);
  return true;
}

void BringCandle(Session& session, const Deed& deed) {
  const bool counts = deed.kind == Deed::Build || deed.kind == Deed::Research || deed.kind == Deed::DefeatMonster;
  if (counts && RunsNow(session, kCandles)) GiveItem(session, kCandle, 1);
}
}  // namespace

ANSWERS(Thanksgiving) {
  for (const int wheel : {kCandles, kDiamonds}) EventOf(wheel).draw = &Pray;
  EventOf(kCandles).wheel = &DescribeWheel;
  answers.atDeed.push_back(&BringCandle);
}

}  // namespace practice
