/*
 * Lets a player choose a temple for the first stage, join the final and collect one reward for
 * each of the two. The choices live in SignUps, a record of the current round. Each sign-up
 * changes this record first, then has UpdateTemple copy the result into the user's data, and then
 * answers with the new state. TempleOf and SetTemple read the same record, so the rankings and the
 * map follow the choice made here.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/topbattle3.pb.h"

// The sign-up for the top battle. A player signs up for the whole kingdom, again for each war. Four temples are offered for
// the first stage, but the last one is full.
namespace practice {
namespace {
constexpr int kFullTemple = 5;
const ItemList kSignUpReward = {{301, 5}};

struct SignUps {
  int temple = 0;  // the chosen one; 0 before the sign-up
  bool inFinal = false;
  // A stage stays in the set once claimed, so a repeated claim finds it there and yields nothing.
  std::set<int> claimedSignUps;  // stages whose reward was claimed: 1 for the first, 2 for the final
};
void Keep(Saved& saved, SignUps& own) { KEEP_ALL(saved, own, temple, inFinal, claimedSignUps); }
// TempleOf and SetTemple look the record up by the same name, as they have a role but no session.
// A change of the name must be made in all three.
SignUps& SignUpsOf(Session& session) { return ThisRound(*session.role).Of<SignUps>("TopBattleSignUp"); }

protocol::TopSignUpMain MakeRecord(const Session& session, int event, bool isSignedUp, bool claimed) {
  constexpr int kEnded = 2;
  const Role& role = *session.role;
  protocol::TopSignUpMain record;
  record.set_id(role.user.id());
  record.set_name(role.user.name());
  record.set_icon(role.user.icon());
  // While the event runs, the flag becomes 0 or 1. Outside its period the status is 2, whether or
  // not the player signed up.
  record.set_status(PeriodOf(session.practice.world, event).isOn() ? isSignedUp : kEnded);
  // The player's own sign-up is the one still needed: the count goes from 2 of 3 to 3 of 3.
  record.set_gsnum(isSignedUp ? 3 : 2);
  record.set_needgsnum(3);
  record.set_rewardstatus(claimed);
  AddItems(*record.mutable_items(), kSignUpReward);
  return record;
}

void SendFirst(Session& session) {
  const SignUps& own = SignUpsOf(session);
  session.Send(TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF,
               MakeRecord(session, SERVER_EVENT_TOP_BATTLE_TEMPLE, own.temple != 0, own.claimedSignUps.contains(1)));
}
void SendFinal(Session& session) {
  const SignUps& own = SignUpsOf(session);
  session.Send(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF,
               MakeRecord(session, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE, own.inFinal, own.claimedSignUps.contains(2)));
}

void SendTemples(Session& session) {
  protocol::TopKingSignUpMain temples;
  temples.set_signupid(SignUpsOf(session).temple);
  for (int id = kOwnTemple; id <= kFullTemple; ++id) {
    protocol::TemplesInfo& temple = *temples.add_templelist();
    temple.set_id(id);
    // The count is the temple's ID, plus one for the player's own kingdom. After a sign-up for
    // temple 3, the list shows 2, 4 and 4 of 8, and 8 of 8 for the full one.
    temple.set_curnum(id == kFullTemple ? 8 : id + (id == SignUpsOf(session).temple));
    temple.set_maxnum(8);
  }
  session.Send(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF, temples);
}

// Sends the user only if the temple has changed, because this also runs in every frame.
void UpdateTemple(Session& session) {
  const int before = session.role->user.topbattletempleid();
  SetTemple(*session.role);
  if (session.role->user.topbattletempleid() != before) session.Send(USER_INFO_NTF, session.role->user);
}

void SignUp(Session& session, const protocol::TopSignUpReq& request) {
  int& temple = SignUpsOf(session).temple;
  // The first choice is final for the round. Temples 2 to 4 are accepted.
  if (temple || request.param() < kOwnTemple || request.param() >= kFullTemple)
    return session.Refuse(TOP_BATTLE_FIRST_KING_SIGNUP_REQ, "Your kingdom can't sign up for this temple.");
  // Must come before UpdateTemple, which reads the choice back from the record.
  temple = request.param();
  UpdateTemple(session);
  SendTemples(session);
}
void SignUpForFinal(Session& session) {
  SignUpsOf(session).inFinal = true;
  UpdateTemple(session);
  SendFinal(session);
}

// Marks the reward as claimed and returns it, so the caller has to hand it out. The events use
// this too, and the shared set keeps a player from getting the reward by both ways.
template <int kStage>
ItemList TakeUnclaimed(Session& session) {
  SignUps& own = SignUpsOf(session);
  const bool hasSignedUp = kStage == 1 ? own.temple != 0 : own.inFinal;
  // Checked before the insertion. Otherwise a claim made too early would use up the reward.
  if (!hasSignedUp) return {};
  const bool isUnclaimed = own.claimedSignUps.insert(kStage).second;
  return isUnclaimed ? kSignUpReward : ItemList();
}
template <int kStage, int kAnswer>
void Claim(Session& session) {
  if (const ItemList award = TakeUnclaimed<kStage>(session); !award.empty()) GiveItems(session, award, REASON_COMMON_ITEM);
  // The answer is sent even if there was nothing to give, so a repeated claim is answered as well.
  session.Send(kAnswer, protocol::SingleInt32());
}
}  // namespace

int TempleOf(const Role& role) {
  const int chosen = ThisRound(role).Of<SignUps>("TopBattleSignUp").temple;
  return chosen ? chosen : kOwnTemple;
}
void SetTemple(Role& role) {
  // The final takes precedence over the temple chosen for the first stage.
  const int temple = ThisRound(role).Of<SignUps>("TopBattleSignUp").inFinal ? kFinalTemple : TempleOf(role);
  role.user.set_topbattletempleid(temple);
  role.user.set_topbattlefighttempleid(temple);
}

ANSWERS(TopBattleSignUp) {
  EventOf(SOLO_EVENT_TOP_BATTLE_SIGNUP).takeUnclaimed = &TakeUnclaimed<1>;
  EventOf(SOLO_EVENT_TOP_BATTLE_FINAL_SIGNUP).takeUnclaimed = &TakeUnclaimed<2>;
  answers.everyFrame.push_back(&UpdateTemple);
  answers.Add(TOP_BATTLE_FIRST_SIGNUP_MAIN_REQ, &SendFirst);
  answers.Add(TOP_BATTLE_FINAL_SIGNUP_MAIN_REQ, &SendFinal);
  answers.Add(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_REQ, &SendTemples);
  answers.Add(TOP_BATTLE_FIRST_KING_SIGNUP_REQ, &SignUp);
  answers.Add(TOP_BATTLE_FINAL_OWNER_SIGNUP_REQ, &SignUpForFinal);
  answers.Add(TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_REQ, &Claim<1, TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_ACK>);
  answers.Add(TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_REQ, &Claim<2, TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_ACK>);
}

}  // namespace practice
