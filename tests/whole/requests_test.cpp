#include "practice/Session.h"
#include "protobuf/march3.pb.h"
#include "support/Online.h"
#include "whole/Mischief.h"

namespace {
// What a player owns, by what it is.
std::map<std::string, int64_t> Wealth(const practice::Role& role) {
  std::map<std::string, int64_t> wealth;
  for (const auto& resource : role.resources.list())
    wealth["resource " + std::to_string(resource.type())] = resource.amount();
  for (const auto& item : role.items.items()) wealth["item " + std::to_string(item.id())] = item.amount();
  for (const auto& army : role.troops.citytroops()) wealth["soldiers " + std::to_string(army.armytype())] = army.armycount();
  wealth["heroes"] = role.heroes.list_size();
  wealth["power"] = role.user.power();
  return wealth;
}
}  // namespace

// Requests may bring what the player has earned, but none makes him rich, and nobody ends up with less than nothing.
TEST(Hostile, NoAbsurdRequestMakesAnybodyRich) {
  constexpr int64_t kMuch = 100'000;
  for (int round = 0; round < Rounds(); ++round) {
    Mischief mischief(static_cast<unsigned>(round));
    Online game;
    ASSERT_TRUE(game.enterCity());
    const std::shared_ptr<practice::Session> session = game.server.sessions().front();
    game.server.arrivals[practice::Practice::kAnyAnswer] = {};  // the game is spared
    std::map<std::string, int64_t> before = Wealth(*session->role);
    for (const auto& [command, answer] : session->answers.byCommand) {
      if (command == LOGIN_REQ) continue;
      for (int n = 0; n < 30; ++n) {
        const std::string body = mischief.Body(command);
        answer(*session, body);
        const std::map<std::string, int64_t> after = Wealth(*session->role);
        for (const auto& [what, amount] : after) {
          ASSERT_GE(amount, 0) << cmd_name(command) << ": " << what;
          ASSERT_LE(amount, before[what] + kMuch) << cmd_name(command) << ": " << what;
        }
        before = after;
      }
    }
  }
}

// Others read names within their texts, and on their terminals.
TEST(Requests, NoNameHoldsMarksOrWhatCannotBeSeen) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  const auto rename = [&](const std::string& name) {
    protocol::RenameReqInfo request;
    request.set_newname(name);
    session.answers.byCommand.at(RENAME_REQ)(session, request.SerializeAsString());
    return session.role->user.name() == name;
  };
  for (const char* name : {"Ajax", "Ajax the Great", "Αίας", "爱琴海", "<Ajax> [1]"}) EXPECT_TRUE(rename(name)) << name;
  for (const std::string name : {"", "//1Ajax", "//[{255,0,0}]Ajax", "ICON{a.png#900#900}", "HTML{x}", "\x1b[2J", "A\njax",
                                 "A\x7f", "A\u0085", "\u202exaja", "A\u200bjax", "\ufeff"})
    EXPECT_FALSE(rename(name)) << name;
  EXPECT_FALSE(rename(std::string(100, 'a')));
}
