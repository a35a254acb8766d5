#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "practice/Session.h"
#include "protobuf/common.pb.h"
#include "protobuf/topbattle3.pb.h"

// The player is his kingdom's champion, and four temples take kingdoms.
namespace practice {
namespace {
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
  const Role& role = *session.role;
  session.Send(TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF, Main(role, role.temple != 0, role.claimedSignUps.contains(1)));
}
void SendFinal(Session& session) {
  const Role& role = *session.role;
  session.Send(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF, Main(role, role.inFinal, role.claimedSignUps.contains(2)));
}

void SendTemples(Session& session) {
  protocol::TopKingSignUpMain temples;
  temples.set_signupid(session.role->temple);
  for (int id = 2; id <= 5; ++id) {
    protocol::TemplesInfo& temple = *temples.add_templelist();
    temple.set_id(id);
    temple.set_curnum(id == 5 ? 8 : id + (id == session.role->temple));
    temple.set_maxnum(8);
  }
  session.Send(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF, temples);
}

void SignUp(Session& session, const protocol::TopSignUpReq& request) {
  session.role->temple = request.param();
  SendTemples(session);
}
void SignUpForFinal(Session& session) {
  session.role->inFinal = true;
  SendFinal(session);
}

template <int kStage, int kAnswer>
void Claim(Session& session) {
  if (session.role->claimedSignUps.insert(kStage).second) GiveItems(session, {{301, 5}}, REASON_COMMON_ITEM);
  session.Send(kAnswer, protocol::SingleInt32());
}
}  // namespace

void TopBattleSignUp_Answers(Answers& answers) {
  answers.Add(TOP_BATTLE_FIRST_SIGNUP_MAIN_REQ, &SendFirst);
  answers.Add(TOP_BATTLE_FINAL_SIGNUP_MAIN_REQ, &SendFinal);
  answers.Add(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_REQ, &SendTemples);
  answers.Add(TOP_BATTLE_FIRST_KING_SIGNUP_REQ, &SignUp);
  answers.Add(TOP_BATTLE_FINAL_OWNER_SIGNUP_REQ, &SignUpForFinal);
  answers.Add(TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_REQ, &Claim<1, TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_ACK>);
  answers.Add(TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_REQ, &Claim<2, TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_ACK>);
}

}  // namespace practice
