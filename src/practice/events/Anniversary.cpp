#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/Mail.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// The birthday of the kingdom: a gift for each day on which the player signs in.
namespace practice {
namespace {
constexpr int kSignInDays = 10;  // longer than a round of events, so the days are counted across rounds

struct SignIns {
  int signedDays = 0;
  int64_t signedOn = 0;  // start of the last day with a sign-in
};
void Keep(Saved& saved, SignIns& record) { KEEP_ALL(saved, record, signedDays, signedOn); }

template <bool kSigns>
void SignIn(Session& session) {
  constexpr int kFirstBox = 18637, kSecondBox = 18638;
  auto& [days, last] = session.role->records.Of<SignIns>("Anniversary");
  const bool isNewRound = !std::exchange(ThisRound(*session.role).Of<bool>("Anniversary"), true);
  if (isNewRound && days >= kSignInDays) days = 0;
  const int64_t today = DayOf(zgame::DeviceTime());
  const bool canSign = last != today && days < kSignInDays;
  protocol::AnniversarySignInInfo record;
  record.set_cansign(!kSigns && canSign);
  if (kSigns && canSign) {
    ++days;
    last = today;
    ItemList gift{{EventItem(0), 2}};
    if (days == 5) gift.push_back({kFirstBox, 1});
    if (days == kSignInDays) gift.push_back({kSecondBox, 1});
    PostGift(session, "Birthday of the kingdom", "Thank you for celebrating with us.", gift);
  }
  record.set_signedday(days);
  session.Send(ANNIVERSARY_EVENT_SIGN_IN_ACK, record);
}
}  // namespace

ANSWERS(Anniversary) {
  answers.Add(ANNIVERSARY_EVENT_SIGN_LIST_REQ, &SignIn<false>);
  answers.Add(ANNIVERSARY_EVENT_SIGN_IN_REQ, &SignIn<true>);
  OnlyDuring(SOLO_EVENT_ANNIVERSARY, answers, {ANNIVERSARY_EVENT_SIGN_IN_REQ});
}

}  // namespace practice
