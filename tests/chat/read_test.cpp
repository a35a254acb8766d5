/*
 * Runs message bodies through QL_Chat_ParseMessage and checks which ones it accepts and what it
 * stores in the message. The first test varies the default body from Talk::body by a few fields at
 * a time. The second sets a sender beforehand and checks that the body can't override it.
 */
#include "Talk.h"
#include "host/ChatCalls.h"
#include "protobuf/monument2.pb.h"

namespace {
using zgame::ChatMessage;

std::string Kind(int kind) { return std::to_string(kind); }
}  // namespace

TEST(ChatBody, RejectsIncompleteMessages) {
  Game game;
  const std::string place = Kind(SHARE_POS_MESSAGE), mail = Kind(SHARE_MAIL_MESSAGE), fight = Kind(FAITH_TITLE_MESSAGE);
  // An empty text is refused in a plain message but allowed for a place or an invitation, whose
  // content is in ExpandData. A place needs three parts there: "11#30#40" is server 11 and the
  // position 30, 40, while "11#30" is refused.
  const struct {
    const char* what;
    Talk::Fields fields;
    bool accepted;
  } kBodies[] = {
      {"words", {}, true},
      {"no text", {{"Msg", ""}}, false},
      {"no kind", {{"type", "0"}}, false},
      {"a kind that players don't send", {{"type", Kind(QUIT_ALLIANCE_CHAT_NTF)}}, false},
      {"a sender without alliance fields", {{"AllianceName", "-"}}, false},
      {"a place without words", {{"type", place}, {"ExpandData", "11#30#40"}, {"Msg", ""}}, true},
      {"a place without y", {{"type", place}, {"ExpandData", "11#30"}}, false},
      {"an invitation", {{"type", Kind(GROUP_MAN_AND_GOD_CHAT_NTF)}, {"ExpandData", "5"}, {"Msg", ""}}, true},
      {"a recruitment without an alliance", {{"type", Kind(RECRUIT_NTF)}, {"Recruit_Alliance_Name", "Foxes"}}, false},
      {"a title fight without a place", {{"type", fight}, {"faith_title_msg_type", "2"}}, false},
      {"a mail without its replay", {{"type", mail}, {"ExpandData", "Victory"}}, false},
  };
  for (const auto& [what, fields, accepted] : kBodies) {
    ChatMessage message{.body = Talk::body(7, "Hello", fields)};
    EXPECT_EQ(QL_Chat_ParseMessage(message, true), accepted) << what;
  }
  // The title contains a # itself, so the replay has to be split off at the last one: "Victory
  // #2#77" gives "Victory #2" and 77.
  ChatMessage report{.body = Talk::body(7, "Look", {{"type", mail}, {"ExpandData", "Victory #2#77"}})};
  ASSERT_TRUE(QL_Chat_ParseMessage(report, true));
  EXPECT_EQ(report.about<zgame::SharedMail>().title, "Victory #2");
  EXPECT_EQ(report.about<zgame::SharedMail>().replay, 77);
}

// The server identifies the sender. The body, which the sender's client writes, can't change that.
TEST(ChatBody, SenderCannotPretendToBeAnotherPlayer) {
  City game;
  protocol::MonumentDetailInfo royal;
  // Makes player 8 the president of server 11, so that the parser can tell a president by the id.
  royal.set_serverid(11);
  royal.mutable_simple()->set_presidentid(8);
  GetAccountData().SetCurrentViewServerID(11);
  game.deliver(MONUMENT_ACK, royal);
  const auto reads = [](ChatMessage& message, const Talk::Fields& fields) {
    // The sender must be known before parsing, because the body is checked against it. Setting it
    // again also undoes what an earlier call changed.
    message.sender = {.id = 7, .name = "Kora", .server = 11};
    message.body = Talk::body(7, "Hello", fields);
    return QL_Chat_ParseMessage(message, true);
  };
  ChatMessage message;
  // A foreign Uid gets the whole message refused. A foreign Name or ServerID, as in the third
  // call, is merely ignored.
  EXPECT_FALSE(reads(message, {{"Uid", "8"}}));
  EXPECT_FALSE(reads(message, {{"type", Kind(RED_BAG_CHAT_NTF)}, {"GiftID", "1"}, {"Img", "a.png"}}));
  ASSERT_TRUE(reads(message, {{"Name", "The president"}, {"ServerID", "12"}}));
  EXPECT_EQ(message.sender.name, "Kora");
  EXPECT_EQ(message.sender.server, 11);
  EXPECT_FALSE(message.sender.isPresident);
  // The sender has no name or server here. The id 8 alone must be enough.
  ChatMessage president{.body = Talk::body(8, "Hello"), .sender = {.id = 8}};
  ASSERT_TRUE(QL_Chat_ParseMessage(president, true));
  EXPECT_TRUE(president.sender.isPresident);
}
