/*
 * Tests how the host layer treats data that goes to the device or comes from it: JSON values,
 * local files, stored secrets and platform commands. Several tests change the disk behind the back
 * of the functions, by blocking a file name, flipping bytes or forbidding the process to open
 * files. They then check both the returned value and what is left on the disk. Faults and log
 * lines count as results too, so their exact number matters.
 */
#include <filesystem>
#include <fstream>

#include <sys/resource.h>

#include "Net.h"
#include "host/Cjson.h"
#include "host/Files.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/SecureStore.h"

using zgame::Cjson;
using zgame::CZGUtils::ReadLocalFile;
using zgame::CZGUtils::WriteLocalFile;
namespace fs = std::filesystem;

TEST_F(Net, JsonConvertsBetweenTextsAndNumbers) {
  const Cjson json = Cjson::Create(R"({"n":12,"t":"34","big":1700000000000,"half":1.5,"word":"x","none":null,
    "wide":99999999999999999999,"list":[{"ip":"a"},{"ip":"b"}]})");
  // Both getters accept either type. 1.5 is cut to 1, a word gives 0, and null can't be told from
  // an absent key. The 20 digits of "wide" exceed int64_t, so the number is 0 while the text is
  // still available.
  const std::tuple<const char*, std::string, int64_t> cases[] = {
      {"n", "12", 12},    {"t", "34", 34},      {"big", "1700000000000", 1700000000000},
      {"half", "1.5", 1}, {"word", "x", 0},     {"none", "", 0},
      {"absent", "", 0},  {"wide", "1e+20", 0},
  };
  for (const auto& [key, text, number] : cases) {
    EXPECT_EQ(json.GetValueStr(key), text) << key;
    EXPECT_EQ(json.GetValueInt(key), number) << key;
  }
  ASSERT_EQ(json.GetValue("list").Elements().size(), 2u);
  EXPECT_EQ(json.GetValue("list").Elements()[1].GetValueStr("ip"), "b");

  // "12", "\"a\"" and "null" are valid JSON, but they aren't objects and are refused like broken
  // texts.
  for (const char* text : {"", "{", "12", "\"a\"", "null", "<html>"}) EXPECT_FALSE(Cjson::Create(text)) << text;
  // A default Cjson holds no object. Setting a value in it has no effect, while Create() without a
  // text gives an empty object that can be filled.
  Cjson none;
  none.SetValueInt("a", 1);
  EXPECT_EQ(none.toString(), "");

  Cjson made = Cjson::Create();
  // The last byte begins a UTF-8 character that never ends. The text made from it must still be
  // readable JSON, which reading "seq" back proves.
  made.SetValueStr("name", "half a letter \xc3");
  made.SetValueInt("seq", 1700000000000);
  EXPECT_EQ(Cjson::Create(made.toString()).GetValueStr("seq"), "1700000000000");

  // 200,000 open levels must give an empty result. A parser that calls itself for each level would
  // run out of stack.
  for (const char* deep : {"[", R"({"a":)"}) {
    std::string text;
    for (int i = 0; i < 200'000; ++i) text += deep;
    EXPECT_FALSE(Cjson::Create(text));
  }
}

TEST_F(Net, FailedWritesKeepTheOldFile) {
  EXPECT_TRUE(WriteLocalFile("old", "12/GameTowerRecord"));
  const std::string path = zgame::GetWritableDirectory() + "/12/GameTowerRecord";
  fs::create_directory(path + ".new");  // now writing fails
  EXPECT_FALSE(WriteLocalFile("new", "12/GameTowerRecord"));
  EXPECT_EQ(ReadLocalFile("12/GameTowerRecord"), "old");
  fs::remove(path + ".new");
  // The length is given because a plain literal would end at the zero byte.
  EXPECT_TRUE(WriteLocalFile(std::string("n\0w", 3), "12/GameTowerRecord"));
  EXPECT_EQ(ReadLocalFile("12/GameTowerRecord"), std::string("n\0w", 3));
  EXPECT_EQ(ReadLocalFile("missing"), "");

  // Names may not lead out of the writable directory. An absolute path is refused even if it
  // points to a file inside.
  for (const char* name : {"../out", "a/../../out", path.c_str(), ""}) {
    EXPECT_FALSE(WriteLocalFile("x", name)) << name;
    EXPECT_EQ(ReadLocalFile(name), "") << name;
  }
  // Four names with one write and one read each make 8 faults. The blocked write and the missing
  // file above add none.
  EXPECT_EQ(zgame::Faults().size(), 8u);
}

TEST_F(Net, SecretsAreEncryptedAndDamagedFilesAreKept) {
  namespace store = zgame::SecureStore;
  // Reads the store anew on each call, so that changes made to the files in between are noticed.
  const auto get = [](const char* name) { return store::Read().GetValueStr(name); };
  const std::string path = zgame::GetWritableDirectory() + "/";
  EXPECT_EQ(get("pwd"), "");
  EXPECT_TRUE(store::Set({{"pwd", "hunter2"}, {"IDToken", "abc"}}));
  // Set changes just the keys it is given, so the other one keeps its value.
  EXPECT_TRUE(store::Set({{"IDToken", ""}}));
  EXPECT_EQ(get("pwd"), "hunter2");
  EXPECT_EQ(get("IDToken"), "");
  EXPECT_EQ(ReadLocalFile("Secrets").find("hunter2"), std::string::npos);
  EXPECT_EQ(fs::status(path + "Secrets.key").permissions(), fs::perms::owner_read | fs::perms::owner_write);
  EXPECT_TRUE(zgame::LogLines().empty());
  const std::string key = ReadLocalFile("Secrets.key");
  EXPECT_GT(std::set<char>(key.begin(), key.end()).size(), 8u) << "the key must be random";

  // A single wrong byte in any of the files is repaired.
  for (const std::string file : {"Secrets", "Secrets.copy", "Secrets.key", "Secrets.key.copy"}) {
    const std::string whole = ReadLocalFile(file);
    // The first, the middle and the last byte are tried. Flipping one bit guarantees that the byte
    // differs.
    for (const size_t at : {size_t{0}, whole.size() / 2, whole.size() - 1}) {
      std::string damaged = whole;
      damaged[at] ^= 1;
      // The temporary stream closes at the end of the statement, so the damage is on the disk
      // before get() reads.
      std::ofstream(path + file) << damaged;
      EXPECT_EQ(get("pwd"), "hunter2") << file << at;
      EXPECT_EQ(ReadLocalFile(file), whole) << file << at;
    }
  }

  // With both copies damaged, nothing is left to repair from. The store then reads as empty but
  // accepts new values, and the damaged bytes stay available under another name.
  const std::string damaged = ReadLocalFile("Secrets") + "x";
  for (const char* file : {"Secrets", "Secrets.copy"}) std::ofstream(path + file) << damaged;
  EXPECT_EQ(get("pwd"), "");
  EXPECT_TRUE(store::Set({{"pwd", "new"}}));
  EXPECT_EQ(get("pwd"), "new");
  EXPECT_EQ(ReadLocalFile("Secrets.copy.damaged1"), damaged);
}

// A file that can't be read at the moment must not be treated as damaged. Here, the process can't open any files.
TEST_F(Net, TemporaryReadErrorsDoNotLoseSecrets) {
  namespace store = zgame::SecureStore;
  ASSERT_TRUE(store::Set({{"pwd", "hunter2"}}));
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  // The hard limit stays as it was, because a process without privileges couldn't raise it again.
  const rlimit none{0, limit.rlim_max};
  setrlimit(RLIMIT_NOFILE, &none);
  EXPECT_FALSE(store::Read());
  // Writing now would replace secrets that couldn't be read, so Set has to refuse.
  EXPECT_FALSE(store::Set({{"pwd", "other"}}));
  setrlimit(RLIMIT_NOFILE, &limit);
  EXPECT_EQ(store::Read().GetValueStr("pwd"), "hunter2");
}

TEST_F(Net, PlatformCommandsAreLoggedWithoutTheirSecrets) {
  zgame::sendJsonCmdToPlatForm(R"({"cmd":"SignInWithApple","userIdentifier":"u1","IDToken":"s3cret"})");
  zgame::openURL("https://pay.example/paystation2/?access_token=s3cret");
  ASSERT_EQ(zgame::LogLines().size(), 2u);
  EXPECT_EQ(zgame::LogLines()[0],
            R"(==== sendJsonCmdToPlatForm {"cmd":"SignInWithApple","userIdentifier":"u1","IDToken":"***"})");
  EXPECT_EQ(zgame::LogLines()[1], "Opened https://pay.example/paystation2/");
  // The mask applies to the log alone: the platform still receives the real token.
  EXPECT_NE(zgame::SentPlatformCommands()[0].find("s3cret"), std::string::npos);

  // An answer waits until the next poll and is delivered once, so the second poll adds nothing.
  zgame::Platform_Answer(R"({"cmd":"loginCB","result":1})");
  EXPECT_TRUE(calls.platform.empty());
  zgame::Platform_Poll();
  zgame::Platform_Poll();
  EXPECT_EQ(calls.platform, std::vector<std::string>{R"({"cmd":"loginCB","result":1})"});
}
