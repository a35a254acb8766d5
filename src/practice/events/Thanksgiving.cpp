/*
 * Runs two wheels through one draw function, Pray, which picks the way of paying by the event type
 * in its answer. Counted deeds bring wreaths, and prayers paid with wreaths raise the round's
 * "prayers" counter. Points are derived from that counter, both for the wheel's page and for the
 * chests.
 */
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

// Prayers at Thanksgiving. They cost diamonds, or wreaths, which the player gets for some counted actions.
namespace practice {
namespace {
constexpr int kWreathEvent = SPECIAL_EVENT_THANKS_GIVING, kDiamondEvent = SOLO_EVENT_THANKS_GIVING_SECOND_TURN_TABLE;
constexpr int kWreath = Event_ThanksGivenDay_GetPrayItemID(), kBonus = Event_ThanksGivenDay_GetUniversalExchangeItemID();
constexpr int kPrayerPoints = 10;  // for each prayer that costs a wreath

// Runs at the end of Wheel, and so replaces the ticket and the points that Wheel has filled in.
void DescribeWheel(const Role& role, protocol::TurntableList& wheel) {
  wheel.mutable_item()->set_id(kWreath);
  wheel.set_curpoint(ThisRound(role).Of<int>("prayers") * kPrayerPoints);
}

bool Pray(Session& session, int times, protocol::TurntableAck& won) {
  constexpr int kPrizes[] = {4001, 4002, 4500, 304};
  // The diamond wheel depends on the wreath event too, so both close together.
  if (!RunsNow(session, kWreathEvent)) {
    session.Refuse(TURNTABLE_NEW_REQ, "This event isn't open now.");
    return false;
  }
  if (won.eventtype() == kDiamondEvent) {
    if (!PayDiamonds(session, TURNTABLE_NEW_REQ, int64_t{times} * ToInt(GetConstText("Thanks_diamondturntable"))))
      return false;
  } else if (session.role->ItemAmount(kWreath) < times) {
    session.Refuse(TURNTABLE_NEW_REQ, "You have too few wreaths.");
    return false;
  } else {
    GiveItem(session, kWreath, -times);
    int& prayers = ThisRound(*session.role).Of<int>("prayers");
    prayers += times;
    // Passes the points before and after these prayers. Two prayers after nine give 90 and 110,
    // which fills the chest at 100.
    PostChests(session, kWreathEvent, int64_t{prayers - times} * kPrayerPoints, int64_t{prayers} * kPrayerPoints);
  }
  // The clock picks the first prize, and further prayers step through the list from there.
  for (int i = 0; i < times; ++i)
    AddItems(*won.mutable_awarditems(), {{kPrizes[(zgame::DeviceTime() + i) % std::size(kPrizes)], 1}});
  AddItems(*won.mutable_awarditems(), {{kBonus, times}});
  GiveItems(session, won.awarditems());
  won.set_curpoint(ThisRound(*session.role).Of<int>("prayers") * kPrayerPoints);
  return true;
}

void GiveWreath(Session& session, const Deed& deed) {
  // One wreath for each deed, whatever its amount.
  const bool counts = deed.kind == Deed::Build || deed.kind == Deed::Research || deed.kind == Deed::DefeatMonster;
  if (counts && RunsNow(session, kWreathEvent)) GiveItem(session, kWreath, 1);
}
}  // namespace

ANSWERS(Thanksgiving) {
  for (const int wheel : {kWreathEvent, kDiamondEvent}) EventOf(wheel).draw = &Pray;
  EventOf(kWreathEvent).needs = {kDiamondEvent, SOLO_EVENT_ALLIANCE_FEAST, SOLO_EVENT_PKG_SHOW_1};
  EventOf(kWreathEvent).takes = {kWreath};
  EventOf(kWreathEvent).wheel = &DescribeWheel;
  answers.atDeed.push_back(&GiveWreath);
}

}  // namespace practice
