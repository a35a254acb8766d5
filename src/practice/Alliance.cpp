// The alliances of the lords. That of the ally takes in whoever asks.
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "practice/Chat.h"
#include "practice/Help.h"
#include "practice/Session.h"

namespace practice {
namespace {
// Whom it names he joins; with none he is told of all.
void JoinOrListAlliances(Session& session, const protocol::SingleInt32& requested) {
  protocol::UserInfo& user = session.role->user;
  if (requested.id() == kAlly.alliance && !user.alliance().allianceid()) {
    *user.mutable_alliance() = AllianceOf(kAlly.alliance);
    session.Send(USER_INFO_NTF, user);
    SendHelps(session);
    SendChatToken(session);  // he hears the others
    ShowTile(session.practice, user.locationserverid(), {user.xpos(), user.ypos()});
  } else if (requested.id()) {
    return session.Refuse(ALLIANCE_LIST_REQ, "This alliance isn't taking in members at the moment.");
  }
  protocol::SimpleAllianceList alliances;
  std::string all;
  for (const Lord& lord : kLords) {
    if (!user.alliance().allianceid() && lord.alliance != kAlly.alliance) continue;  // he looks for one to join
    *alliances.add_list() = AllianceOf(lord.alliance);
    all += (all.empty() ? "" : "#") + std::to_string(lord.alliance);
  }
  session.Send(REQUEST_SIMPLE_ALLIANCE_LIST_ACK, alliances);
  session.Acknowledge(ALLIANCE_LIST_REQ, ErrorCode::OK, all);
}
}  // namespace

ANSWERS(Alliance) { answers.Add(ALLIANCE_LIST_REQ, &JoinOrListAlliances); }

}  // namespace practice
