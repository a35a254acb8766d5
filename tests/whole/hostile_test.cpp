// The game must survive any data from the server, the device and damaged files, and must not lose the account.
// HOSTILE_ROUNDS is the number of rounds, 1 by default. tools/hostile runs these tests with sanitizers.
#include <filesystem>
#include <fstream>
#include <set>

#include "Enum/GameState.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/UserRecords.h"
#include "host/Files.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/UIManager.h"
#include "host/calls.h"
#include "support/City.h"
#include "support/Online.h"
#include "support/Tables.h"
#include "whole/Mischief.h"

namespace {
void OpenAllPages() {
  // The layout folder is read on the first call only, and later calls reuse the names.
  static const std::set<std::string> all = [] {
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(zgame::GameFolder("/layouts/UI")))
      names.insert("UI/" + file.path().stem().string());
    return names;
  }();
  std::set<std::string> closed = all;
  // Pages that are already open are left out, so none of them is created a second time. A repeated
  // call reopens just what was closed in between.
  for (const Page& page : GetUIManager().GetPages()) closed.erase(page.getName());
  for (const std::string& name : closed) GetUIManager().CreatePageLayerByFileName(name);
}

// Taps a random point, and sometimes presses the back key.
void TapAnywhere(Mischief& mischief) {
  const zgame::Size screen = zgame::Screen_GetVisibleSize();
  // Points lie on a grid of one percent: a draw of 37 on a width of 1000 gives x = 370.
  zgame::Screen_TapAt({screen.width * mischief.Below(100) / 100, screen.height * mischief.Below(100) / 100});
  if (mischief.Sometimes()) zgame::Screen_ReleaseKey(zgame::Key_Back);
}

// The values index the states in EnterPlace and must keep the same order. PlaceCount stays last,
// because it is the number of places.
enum Place { Logo, InCity, OnMap, AllPages, PlaceCount };

void EnterPlace(int place) {
  const int states[] = {enGameState_Logo, enGameState_MainCity, enGameState_WildMap, enGameState_MainCity};
  // The map state needs its level map, so the map is created before the state changes.
  if (place == OnMap) GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  GetGameLogicManager().SetNextState(states[place]);
  GetGameLogicManager().ChangeState();
}
}  // namespace

TEST(Hostile, GameSurvivesRandomMessages) {
  // One configured round covers each of the four places once; round 5, for example, gives 5 % 4 =
  // 1, InCity. The round is also the seed, so the number in the trace is enough to repeat a
  // failure.
  for (int round = 0; round < Rounds() * PlaceCount; ++round) {
    SCOPED_TRACE(round);
    const int place = round % PlaceCount;
    Mischief mischief(static_cast<unsigned>(round));
    City city({{MainCity_Type_Senate, 9}, {MainCity_Type_Barracks, 3}, {MainCity_Type_Hospital, 3}});
    EnterPlace(place);
    // The city is kept for the whole round, so the effects of earlier damaged messages add up and
    // later commands meet a state that is already odd.
    for (int command : kCommands) {
      SCOPED_TRACE(cmd_name(command));
      if (place == AllPages) OpenAllPages();
      city.deliver(command);
      for (int n = 0; n < 4; ++n) city.deliver(command, mischief.Body(command));
      for (int n = 0; n < 3; ++n) {
        // A frame follows each tap, so that the game works with the damaged data through its pages
        // and not just while receiving it.
        TapAnywhere(mischief);
        city.frames(1, 0.3);
      }
    }
    const size_t logged = zgame::LogLines().size();
    city.run(5);
    std::map<std::string, int> times;  // the same error must not be logged in every frame
    // Only lines logged after the last message count, since the messages themselves may cause
    // errors. Comparing with exactly 50 reports a repeated line once, not again at its 51st
    // occurrence.
    for (size_t line = logged; line < zgame::LogLines().size(); ++line)
      EXPECT_NE(++times[zgame::LogLines()[line]], 50) << zgame::LogLines()[line];
    zgame::ClearFaults();
  }
}

// Sends the commands of the device platform with missing fields, and with values of another type or out of range.
TEST(Hostile, GameSurvivesBrokenPlatformCommands) {
  const std::vector<std::string> payment = {"productID", "TransactionID",         "id", "OriginalJson", "Signature",
                                            "timeStamp", "GooglePayPurchaseToken"};
  const std::pair<std::string, std::vector<std::string>> commands[] = {
      {"loginCB", {"result"}},
      {"googlepay", payment},
      {"amazonpay", payment},
      {"skuDetails", {"gold1", ""}},
      {"fbPicUrl", {"url"}},
      {"HelpshiftMessageCount", {"count"}},
      {"OpenXsollaUi", {"xsollapaytoken"}},
      {"RefreshThirdUserNameBack", {}},
      {"made up", {}},
  };
  // These are JSON texts, inserted without further quoting. The last three are strings: an empty
  // one, one that holds an unfinished object, and a number as text.
  const char* values[] = {"null", "-1", "1e300", "true", "[]", R"({"a":[[]]})", R"("")", R"("{")", R"("1e300")"};
  for (const int state : {enGameState_Logo, enGameState_MainCity}) {
    City city({{MainCity_Type_Senate, 9}});
    GetGameLogicManager().PutInState(state);
    OpenAllPages();
    // The two frames give the game time to handle the answer while its text is still in the trace.
    const auto send = [&](const std::string& json) {
      SCOPED_TRACE(json);
      zgame::Platform_Answer(json);
      city.frames(2);
    };
    // None of these is a usable command: some aren't valid JSON, others have the wrong outer type
    // or a "cmd" that isn't a string.
    for (const char* text : {"", "null", "[]", "{", "7", R"({"cmd":7})", R"({"cmd":{}})"}) send(text);
    for (const auto& [name, fields] : commands) {
      // The object stays open here and is closed when it is sent, for example as
      // {"cmd":"loginCB","result":null}.
      const std::string begin = R"({"cmd":")" + name + '"';
      for (const char* value : values) {
        std::string all = begin;
        // Each field is first sent alone, so that the others are missing, and then all go
        // together. For the seven payment fields, this makes 8 messages per value and 72 for the
        // nine values.
        for (const std::string& field : fields) {
          send(begin + ",\"" + field + "\":" + value + "}");
          all += ",\"" + field + "\":" + value;
        }
        send(all + "}");
      }
    }
    city.run(2);
    zgame::ClearFaults();
  }
}

// Cuts tables off in the middle of a line, as after a full disk or an interrupted download.
TEST(Hostile, GameSurvivesTruncatedTables) {
  City city({{MainCity_Type_Senate, 9}, {MainCity_Type_Barracks, 3}, {MainCity_Type_Hospital, 3}});
  // The pages are opened first, so that refreshing them makes them work with the damaged tables.
  OpenAllPages();
  Mischief mischief(1);
  Tables tables;
  for (const DataFileRow& row : g_loadData) {
    SCOPED_TRACE(row.file);
    std::ifstream file(zgame::GameFolder("/data/") + std::filesystem::path(row.file).stem().string() + ".csv");
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);) lines.push_back(line + "\n");
    std::string cut;
    for (size_t i = 0; i < lines.size(); ++i) {
      // With one round, about three lines of each table are cut, because trying every line of a
      // long table takes long. Tables of up to three lines are cut at each line, as they are with
      // more rounds.
      if (Rounds() > 1 || mischief.Below(static_cast<int>(lines.size())) < 3) {
        // The table consists of the whole lines before this one and half of this one. A line of 9
        // characters, including its line break, keeps 4.
        tables.load(row.storage, row.keyType, cut + lines[i].substr(0, lines[i].size() / 2));
        city.enter();
        GetUIManager().RefreshAllPageLayer();
        city.frames();
      }
      cut += lines[i];
    }
    // The whole table is loaded again, so that just one table is damaged at a time.
    tables.load(row.storage, row.keyType, cut);
  }
  zgame::ClearFaults();
}

// Truncates each saved file in turn.
TEST(Hostile, AccountSurvivesTruncatedFiles) {
  Game game;
  const AccountInfo account{"anonymous", "guest1", "secret", "device1", 7};
  SetAccountInfo(account);
  ASSERT_TRUE(SaveGameRecord());
  SetAccountInfo(account);
  GetAccountData().SetPlayerUserID(7);
  GameTowerRecord_SetWarningFlag(1, true);
  GameTowerRecord_SaveData();
  std::vector<std::string> files;
  for (const auto& file : std::filesystem::recursive_directory_iterator(zgame::GetWritableDirectory()))
    if (file.is_regular_file()) files.push_back(file.path().lexically_relative(zgame::GetWritableDirectory()));
  // Guards against an empty or short list, with which the loop below would prove little.
  EXPECT_GE(files.size(), 4u);
  for (const std::string& file : files) {
    SCOPED_TRACE(file);
    const std::string whole = zgame::CZGUtils::ReadLocalFile(file);
    // With one round, a file of 80 bytes is cut in steps of 1 + 80 / 8 = 11, at 0, 11 and so on up
    // to 77. The added 1 keeps the step above zero for files shorter than 8 bytes.
    for (size_t size = 0; size<whole.size(); size += Rounds()> 1 ? 1 : 1 + whole.size() / 8) {
      zgame::CZGUtils::WriteLocalFile(whole.substr(0, size), file);
      // The record in memory is dropped and the scripts are reloaded, so that the account compared
      // below has to come from the files.
      CleanGameRecord();
      reload_script_files();
      EXPECT_TRUE(GetAccountInfo() == account);
      // The result is ignored: this flag may be lost with its file, but reading it must not crash.
      GameTowerRecord_IsWarningOpen(1);
      // Restoring the file before the next cut means that the account only ever has to survive one
      // damaged file.
      zgame::CZGUtils::WriteLocalFile(whole, file);
    }
  }
}

// After damaged messages, the player can be anywhere. The next start must lead to the same city.
TEST(Hostile, AccountSurvivesLoginsWithDamagedMessages) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const AccountInfo account = GetAccountInfo();
  for (int round = 0; round < 3 * Rounds(); ++round) {
    SCOPED_TRACE(round);
    Mischief mischief(static_cast<unsigned>(round));
    game.server.tamper = [&](std::string& body) {
      // Some messages stay intact, so that a login can get past its first steps before it meets a
      // damaged one.
      if (mischief.Sometimes()) body = mischief.Damage(body);
    };
    game.start();
    // The result is ignored, because this login may fail. Only the one after the undamaged restart
    // must succeed.
    game.enterCity();
    // The function refers to this round's mischief, so it must be removed before the round ends,
    // as well as for the clean login below.
    game.server.tamper = {};
    game.start();
    ASSERT_TRUE(game.enterCity());
    EXPECT_TRUE(GetAccountInfo() == account);
    EXPECT_EQ(GetAccountData().GetPlayerUserID(), account.uid);
    // If the client had lost its account and begun a new one, the server would have a second role.
    EXPECT_EQ(game.server.world.roles.size(), 1u);
  }
}

// Sends portal responses in which every field has a wrong type or an impossible value.
TEST(Hostile, GameSurvivesBrokenPortalResponses) {
  const std::pair<std::string, std::vector<const char*>> responses[] = {
      {"checkversion",
       {"maintainsecond", "opensecond", "bulletin", "version", "keyListMd5", "resDownloadUrl", "port", "minver", "status",
        "deltaTime", "maintain", "suggestMinVer", "clientNewVersion", "iosurl"}},
      {"GetEmergencyAnnonce", {"isopen", "emergencybulletin", "emergencytranslatebulletin", "privacytxt"}},
  };
  Online game;
  for (const auto& [path, fields] : responses) {
    for (const char* value : {"null", "[]", R"({"a":[[]]})", "-1", "1e300", R"("{")"}) {
      SCOPED_TRACE(path + " " + value);
      // The first entry lets each real field begin with a comma, as in {"none":0,"isopen":-1. All
      // fields of a response get the same value at once.
      std::string body = R"({"none":0)";
      for (const char* field : fields) body += ",\"" + std::string(field) + "\":" + value;
      game.server.portalReplies[path] = {200, body + "}"};
      game.start();
      game.enterCity();
      // Without the replies, the second start gets the usual responses. It must reach the city, so
      // a broken response may not leave lasting damage.
      game.server.portalReplies.clear();
      game.start();
      ASSERT_TRUE(game.enterCity());
    }
  }
}
