#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/TopBattle.h"
#include "protobuf/common.pb.h"
#include "protobuf/topbattle3.pb.h"

// The player is his kingdom's champion, and four temples take kingdoms.
namespace practice {
namespace {
constexpr int kFullTemple = 5;

struct SignUps {
  int temple = 0;  // for which the role has signed up
  bool inFinal = false;
  std::set<int> claimedSignUps;  // the chests of its stages
};
void Keep(Saved& saved, SignUps& own) { KEEP_ALL(saved, own, temple, inFinal, claimedSignUps); }
SignUps& SignUpsOf(Session& session) { return session.role->records.Of<SignUps>("TopBattleSignUp"); }

protocol::TopSignUpMain Main(const Role& role, int status, bool claimed) {
  protocol::TopSignUpMain record;
  record.set_id(role.user.id());
  record.set_name(role.user.name());
  record.set_icon(role.user.icon());
  record.set_status(status);
  record.set_gsnum(status ? 3 : 2);
  record.set_needgsnum(3);
  record.set_rewardstatus(claimed);
  protocol::ProItemInfo& item = *record.add_items();
  item.set_id(301);
  item.set_amount(5);
  return record;
}

void SendFirst(Session& session) {
  const SignUps& own = SignUpsOf(session);
  session.Send(TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF, Main(*session.role, own.temple != 0, own.claimedSignUps.contains(1)));
}
void SendFinal(Session& session) {
  const SignUps& own = SignUpsOf(session);
  session.Send(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF, Main(*session.role, own.inFinal, own.claimedSignUps.contains(2)));
}

void SendTemples(Session& session) {
  protocol::TopKingSignUpMain temples;
  temples.set_signupid(SignUpsOf(session).temple);
  for (int id = kOwnTemple; id <= kFullTemple; ++id) {
    protocol::TemplesInfo& temple = *temples.add_templelist();
    temple.set_id(id);
    temple.set_curnum(id == kFullTemple ? 8 : id + (id == SignUpsOf(session).temple));
    temple.set_maxnum(8);
  }
  session.Send(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF, temples);
}

// On the map he can attack that one, and no other.
void TellTemple(Session& session) {
  session.role->user.set_topbattletempleid(TempleOf(*session.role));
  session.role->user.set_topbattlefighttempleid(TempleOf(*session.role));
  session.Send(USER_INFO_NTF, session.role->user);
}

void SignUp(Session& session, const protocol::TopSignUpReq& request) {
  int& temple = SignUpsOf(session).temple;
  if (temple || request.param() < kOwnTemple || request.param() >= kFullTemple)
    return session.Refuse(TOP_BATTLE_FIRST_KING_SIGNUP_REQ, "Your kingdom can't sign up for this temple.");
  temple = request.param();
  TellTemple(session);
  SendTemples(session);
}
void SignUpForFinal(Session& session) {
  SignUpsOf(session).inFinal = true;
  TellTemple(session);
  SendFinal(session);
}

template <int kStage, int kAnswer>
void Claim(Session& session) {
  if (SignUpsOf(session).claimedSignUps.insert(kStage).second) GiveItems(session, {{301, 5}}, REASON_COMMON_ITEM);
  session.Send(kAnswer, protocol::SingleInt32());
}
}  // namespace

int TempleOf(const Role& role) {
  const SignUps& own = role.records.Of<SignUps>("TopBattleSignUp");
  if (own.inFinal) return kFinalTemple;
  return own.temple ? own.temple : kOwnTemple;
}
void SignUpAnew(Session& session) {
  SignUpsOf(session) = {};
  TellTemple(session);
}

ANSWERS(TopBattleSignUp) {
  answers.Add(TOP_BATTLE_FIRST_SIGNUP_MAIN_REQ, &SendFirst);
  answers.Add(TOP_BATTLE_FINAL_SIGNUP_MAIN_REQ, &SendFinal);
  answers.Add(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_REQ, &SendTemples);
  answers.Add(TOP_BATTLE_FIRST_KING_SIGNUP_REQ, &SignUp);
  answers.Add(TOP_BATTLE_FINAL_OWNER_SIGNUP_REQ, &SignUpForFinal);
  answers.Add(TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_REQ, &Claim<1, TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_ACK>);
  answers.Add(TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_REQ, &Claim<2, TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_ACK>);
}

}  // namespace practice
