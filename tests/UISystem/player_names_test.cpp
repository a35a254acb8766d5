/*
 * Checks how a player or an alliance is written into a text and how a portrait is put together.
 * Names come from a cache; for an unknown id a request is sent, and the response fills in the
 * texts that still wait for it. Names prepares the player's own id, server and alliance, because
 * the prefix and the colour depend on comparing them with those of the other player. The portrait
 * tests load small tables and check which layers or which picture are used.
 */
#include "UISystem/PlayerNames.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/PlayerIcon.h"
#include "core/Host.h"
#include "core/Portrait.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "protobuf/common.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

namespace {
constexpr int64_t kMe = 1001, kKora = 1002;

struct Names : Game {
  Names() {
    GetAccountData().SetPlayerUserID(kMe);
    GetAccountData().SetHomeServerID(3);
    GetAccountData().SetStringParam(Account::AllianceAbbr, "ABC");
  }
  // Puts a player into the cache, so that the name can be shown without asking the server.
  void know(int64_t id, const char* abbr, int server) {
    GetAccountData().SetSimpleUserInfoCach(id, "Kora", abbr, 12345, 2, "", server, 0);
  }
  // Writes to the text and power members as well, so a test can check their colour and content
  // after the call.
  std::string name(int64_t id) {
    CommUIFunc_SetTextUserInfo(text, id, "", true, {.power = power});
    return text.getString();
  }
  Text text = Text::create();
  TextBMFont power = TextBMFont::create();
};
}  // namespace

TEST(PlayerNames, ShowServerIdAllianceAndRelation) {
  struct Case {
    int64_t id;
    const char* abbr;
    int server;
    const char* shown;
    Color color;
  };
  // The own server is 3, so only server 17 is written out, and an alliance stands in parentheses
  // before the name. Players outside the alliance share one colour, members have another, and the
  // player's own name has a third.
  const Case players[] = {
      {kKora, "", 3, "Kora", {0xF1, 0x2C, 0x2C}},
      {kKora, "XYZ", 17, "#17(XYZ)Kora", {0xF1, 0x2C, 0x2C}},
      {kKora, "ABC", 3, "(ABC)Kora", {0x16, 0x81, 0x2F}},
      {kMe, "ABC", 3, "(ABC)Kora", {0xED, 0xED, 0xD7}},
  };
  for (const Case& player : players) {
    Names game;
    game.know(player.id, player.abbr, player.server);
    EXPECT_EQ(game.name(player.id), player.shown);
    EXPECT_EQ(game.text.getColor(), player.color) << player.shown;
    EXPECT_EQ(game.power.getString(), "12,345");
  }
}

TEST(PlayerNames, RequestsUnknownPlayersAndFillsInTheirNames) {
  Names game;
  CommUIFunc_SetTextUserInfo(game.text, kKora, "Player: ");
  // Until the name is known, the text shows the prefix alone.
  EXPECT_EQ(game.text.getString(), "Player: ");
  EXPECT_EQ(game.sent<protocol::GetSimpleUserList>(REQUEST_SIMPLEUSER_LIST_REQ).users(0), kKora);

  game.deliver(REQUEST_SIMPLEUSER_LIST_ACK, protocol::SimpleUserList());  // the server doesn't know the player either
  // A response without the player must not lead to another request, or an id that the server
  // doesn't know would be requested after each response.
  EXPECT_EQ(game.count(REQUEST_SIMPLEUSER_LIST_REQ), 1);
  protocol::SimpleUserList users;
  protocol::SimpleUserInfo& kora = *users.add_list();
  kora.set_userid(kKora);
  kora.set_name("Kora");
  kora.set_homeserverid(3);
  // The text has kept waiting through the empty response, so the name is still filled in now.
  game.deliver(REQUEST_SIMPLEUSER_LIST_ACK, users);
  EXPECT_EQ(game.text.getString(), "Player: Kora");
}

// Lists reuse their rows, so a late response must not overwrite the name that a row shows now.
TEST(PlayerNames, LateResponseDoesNotOverwriteAReusedText) {
  Names game;
  CommUIFunc_SetTextAllianceInfo(game.text, 7, "");
  // The id 0 means no alliance. It gives the text a new content and must also end its wait for
  // alliance 7.
  CommUIFunc_SetTextAllianceInfo(game.text, 0, "");
  protocol::SimpleAllianceList alliances;
  protocol::SimpleAlliance& alliance = *alliances.add_list();
  alliance.set_allianceid(7);
  alliance.set_name("Lions");
  game.deliver(REQUEST_SIMPLE_ALLIANCE_LIST_ACK, alliances);
  EXPECT_EQ(game.text.getString(), "LC_COMMON_Unoccupied");
  CommUIFunc_SetTextAllianceInfo(game.text, 7, "");
  // The late response was still stored, so alliance 7 can now be shown at once. The parentheses
  // are empty because the message contains no abbreviation.
  EXPECT_EQ(game.text.getString(), "()Lions");
}

TEST(PlayerIcon, ShowsHeroBackgroundsAndFrameEffects) {
  Tables tables;
  Game game;
  // Frame 1 has only a picture, and frame 2 only an animation and effects. Frame 0 has no row, so
  // that player gets neither.
  tables.load(DataFilePictureframe, zgame::enDateKeyType_oneKey,
              "ID,Icon,Animation,Special_effects\n1,frame.png,,\n2,,laurel,laurel.bin\n");
  struct Case {
    int icon, frame;
    bool hero, picture, effects;
  };
  const Case players[] = {{1000, 0, false, false, false}, {1001, 1, true, true, false}, {5, 2, false, false, true}};
  for (const Case& player : players) {
    Node place = Node::create();
    CommUIFunc_SetPlayerAvatarAndFrame(place, player.icon, "", kKora, player.frame);
    const Node widget = place.getChildren().at(0);
    EXPECT_EQ(UI_GetNode(widget, 1).isVisible(), player.hero) << player.icon;
    // The backgrounds for heroes and for other icons exclude each other, and exactly one of them
    // is visible.
    EXPECT_EQ(UI_GetNode(widget, 3).isVisible(), !player.hero) << player.icon;
    EXPECT_EQ(UI_GetNode(widget, 4).isVisible(), player.picture) << player.icon;
    EXPECT_EQ(UI_GetNode(widget, 6).isVisible(), player.effects) << player.icon;
  }
}

TEST(PlayerIcon, SpecialUsersHaveTheirOwnPicture) {
  Game game;
  Tables tables;
  tables.load(DataFileSpecialUID, zgame::enDateKeyType_oneKey, "ID,Icon,Name\n1,lord.png,Lord\n");
  const ImageView image = ImageView::create();
  // The table goes before both the icon number and the picture named in the string.
  CommUIFunc_SetPlayerAvatar(1, 5, "facebook|host/a|b.png", image);
  EXPECT_EQ(image.getTexture(), "lord.png");
  // This id equals 1 in its lower 32 bits, so it would get the picture of user 1 if the id were
  // cut to 32 bits. The string "abc" yields no picture either, which leaves that of icon 5.
  CommUIFunc_SetPlayerAvatar((int64_t{1} << 32) + 1, 5, "abc", image);
  EXPECT_EQ(image.getTexture(), Util_GetIconImageFile(5));
}
