// The alliances of the computer players. Only the ally's alliance accepts new members.
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "practice/Chat.h"
#include "practice/Help.h"
#include "practice/Session.h"

namespace practice {
namespace {
// Joins the alliance with the requested ID, then sends the list of alliances. ID 0 only sends the list.
void JoinOrListAlliances(Session& session, const protocol::SingleInt32& requested) {
  protocol::UserInfo& user = session.role->user;
  if (requested.id() == kAlly.alliance && !user.alliance().allianceid()) {
    *user.mutable_alliance() = AllianceOf(kAlly.alliance);
    session.Send(USER_INFO_NTF, user);
    SendHelps(session);
    SendChatToken(session);  // the game then enters the alliance's chat channel
    ShowTile(session.practice, user.locationserverid(), {user.xpos(), user.ypos()});
  } else if (requested.id()) {
    return session.Refuse(ALLIANCE_LIST_REQ, "This alliance isn't taking in members at the moment.");
  }
  protocol::SimpleAllianceList alliances;
  std::string all;
  for (const Lord& lord : kLords) {
    // A player without an alliance sees only the one that he can join.
    if (!user.alliance().allianceid() && lord.alliance != kAlly.alliance) continue;
    *alliances.add_list() = AllianceOf(lord.alliance);
    all += (all.empty() ? "" : "#") + std::to_string(lord.alliance);
  }
  session.Send(REQUEST_SIMPLE_ALLIANCE_LIST_ACK, alliances);
  session.Acknowledge(ALLIANCE_LIST_REQ, ErrorCode::OK, all);
}
}  // namespace

ANSWERS(Alliance) { answers.Add(ALLIANCE_LIST_REQ, &JoinOrListAlliances); }

}  // namespace practice
