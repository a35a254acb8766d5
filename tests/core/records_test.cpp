/*
 * Checks that saved records survive restarts, failed writes and damaged files, and that they stay
 * separate for each player. The tests write through the record functions, drop what is in memory
 * with CleanGameRecord or switch the player, and then read again, so the answers have to come from
 * the files. Some tests also change or block the files themselves between these steps. The account
 * is the most delicate part, because its secrets are stored apart from the rest of the record.
 */
#include <filesystem>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "core/GameRecord.h"
#include "core/Module.h"
#include "core/UserRecords.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "host/Files.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "support/Game.h"

using namespace zgame;
using CZGUtils::ReadLocalFile;
using CZGUtils::WriteLocalFile;
namespace fs = std::filesystem;

namespace {
// The last number is 2^53 + 1, which a double can't hold: if it passed through one, it would come
// back as 9007199254740992.
const AccountInfo kOld{"facebook", "facebook:1", "old secret", "open1", 9007199254740993};
const AccountInfo kNew{"apple", "apple:2", "new secret", "open2", 2};
}  // namespace

TEST(GameRecord, KeepsTheAccountAfterARestartAndEncryptsItsSecrets) {
  Game game;
  CZGUtils::SetMusicEnable(false);
  EXPECT_EQ(GetAccountInfo().type, "none");
  // Music was switched off just before, but the first read of the record found no file and set the
  // defaults again.
  EXPECT_TRUE(CZGUtils::IsMusicEnable());

  ASSERT_TRUE(SetAccountInfo(kOld));
  SetGameRecordConf(RecordKey::PesiaPay, "receipt");
  GameRecord_SaveAppleTokens({"identity", "code"});
  SetGameRecordConf(RecordKey::autoFight, "lost with the restart");
  // There was no call to SaveGameRecord, so the account, the receipt and the tokens must have been
  // saved when they were set.
  CleanGameRecord();

  EXPECT_TRUE(GetAccountInfo() == kOld);
  EXPECT_EQ(GetGameRecordConf(RecordKey::PesiaPay), "receipt");
  EXPECT_EQ(GameRecord_GetAppleTokens().identityToken, "identity");
  EXPECT_EQ(GetGameRecordConf(RecordKey::autoFight), "");

  // Looks through each file in the folder, so copies and temporary files may not contain a secret
  // in plain text either.
  for (const fs::directory_entry& entry : fs::directory_iterator(GetWritableDirectory())) {
    const std::string text = ReadLocalFile(entry.path().filename().string());
    for (const char* secret : {"old secret", "open1", "receipt", "identity", "code"})
      EXPECT_EQ(text.find(secret), text.npos) << entry;
  }
  for (const std::string& line : LogLines()) EXPECT_EQ(line.find("secret"), line.npos);
}

// Even if the game ends during a save, no account may get the password of another one.
TEST(GameRecord, InterruptedSaveKeepsEitherTheOldOrTheNewAccount) {
  // A folder with the name of a temporary file makes writing that file fail, which stops the save
  // at this step.
  for (const std::string unwritable : {"Secrets.copy.new", "Secrets.new", "GameRecord.copy.new", "GameRecord.new"}) {
    Game game;
    SetAccountInfo(kOld);
    ASSERT_TRUE(SaveGameRecord());
    const fs::path blocked = GetWritableDirectory() + "/" + unwritable;
    fs::create_directory(blocked);
    SetAccountInfo(kNew);
    EXPECT_FALSE(SaveGameRecord());
    fs::remove(blocked);

    CleanGameRecord();
    // The first file decides: if Secrets.copy.new can't be written, the old account stays
    // complete. After that step the new account can be restored, whichever later write fails.
    EXPECT_TRUE(GetAccountInfo() == (unwritable == "Secrets.copy.new" ? kOld : kNew));
    // Two more saves show that the remains of the interrupted one don't block later saves, and
    // that the latest value is the one read back.
    SaveServerID(7);
    EXPECT_TRUE(SaveGameRecord());
    SaveServerID(8);
    EXPECT_TRUE(SaveGameRecord());
    CleanGameRecord();
    EXPECT_EQ(GetServerID(), 8);
  }
}

TEST(GameRecord, BacksUpDamagedFilesAndMovesOldSecretsToTheStore) {
  Game game;
  // The closing brace is missing, so the text can't be parsed and the account falls back to the
  // default.
  WriteLocalFile(R"({"accounttype":"vk","pwd":"clear")", "GameRecord");
  EXPECT_EQ(GetAccountInfo().type, "none");
  SaveServerID(1);
  ASSERT_TRUE(SaveGameRecord());
  // The unreadable text is kept unchanged under another name before the new record takes its
  // place.
  EXPECT_EQ(ReadLocalFile("GameRecord.damaged1"), R"({"accounttype":"vk","pwd":"clear")");

  // Older versions wrote only one file, without a copy.
  fs::remove(GetWritableDirectory() + "/GameRecord.copy");
  WriteLocalFile(R"({"accounttype":"vk","pwd":"clear","serverID":12})", "GameRecord");
  CleanGameRecord();
  const fs::path blocked = GetWritableDirectory() + "/Secrets.new";
  // The secrets can't be written now, but the old file can still be read, so the password is
  // available.
  fs::create_directory(blocked);
  EXPECT_EQ(GetAccountInfo().password, "clear");
  EXPECT_EQ(GetServerID(), 12);
  EXPECT_FALSE(SaveGameRecord()) << "The save would remove the password from the file, but the secure store doesn't have it";
  fs::remove(blocked);
  ASSERT_TRUE(SaveGameRecord());
  EXPECT_EQ(ReadLocalFile("GameRecord").find("clear"), std::string::npos);
  CleanGameRecord();
  EXPECT_EQ(GetAccountInfo().password, "clear");
}

// The damaged file is still a valid record, but with a wrong value.
TEST(GameRecord, RepairsAFileWithOneWrongByte) {
  Game game;
  SetAccountInfo(kOld);
  ASSERT_TRUE(SaveGameRecord());
  const std::string whole = ReadLocalFile("GameRecord");
  std::string wrong = whole;
  // One changed letter leaves the JSON valid, so parsing alone would not notice it.
  wrong.replace(wrong.find("facebook"), 1, "F");
  WriteLocalFile(wrong, "GameRecord");
  CleanGameRecord();
  EXPECT_TRUE(GetAccountInfo() == kOld);
  // Reading was enough to restore the file from intact data; nothing called SaveGameRecord.
  EXPECT_EQ(ReadLocalFile("GameRecord"), whole);
}

TEST(GameRecord, ReviewUsesItsOwnAccountAndSavesNothing) {
  Game game;
  SetAccountInfo(kOld);
  SaveGameRecord();
  g_isIosReview = true;
  SetReviewAccount(kNew);
  EXPECT_TRUE(GetAccountInfo() == kNew);
  EXPECT_FALSE(SetAccountInfo(kNew));
  // Setting the value succeeds in memory, although the save after it is refused.
  EXPECT_TRUE(SetGameRecordConf(RecordKey::calendar, "1#2"));
  EXPECT_FALSE(SaveGameRecord());
  // The flag must be off before the record is read again, otherwise the account set for this mode
  // would still be returned.
  g_isIosReview = false;
  CleanGameRecord();
  EXPECT_TRUE(GetAccountInfo() == kOld);
  EXPECT_EQ(GetGameRecordConf(RecordKey::calendar), "");
}

TEST(UserRecords, AreSeparateForEachPlayer) {
  Game game;
  auto play = [](int64_t user) { CAccountData::GetInstance().SetPlayerUserID(user); };
  play(11);
  EXPECT_TRUE(GameTowerRecord_IsWarningOpen(3));
  // Player 11 closes the warning and saves. Player 12 must still see the default, and 11 must find
  // the choice again after the switch back.
  GameTowerRecord_SetWarningFlag(3, false);
  ASSERT_TRUE(GameTowerRecord_SaveData());
  play(12);
  EXPECT_TRUE(GameTowerRecord_IsWarningOpen(3));
  play(11);
  EXPECT_FALSE(GameTowerRecord_IsWarningOpen(3));
}

TEST(UserRecords, MonstersWithTheSameFormationShareARecord) {
  Game game;
  CDataManager& tables = CDataManager::GetInstance();
  tables.LoadDataFile(DataFileTypePVEEnemy, "PVEEnemyData.bin", enDateKeyType_oneKey, DataFileNull);
  // The rest relies on this row of the real table: monsters 101 and 102 have to share formation 2.
  ASSERT_EQ(tables.GetGameData(DataFileTypePVEEnemy, 101).GetInt("Formation"), 2);
  EXPECT_TRUE(GameFormationRecord_GetFormation(101).empty());
  EXPECT_FALSE(GameFormationRecord_SetFormation(-1, {{12, 0}}));  // this monster doesn't exist
  ASSERT_TRUE(GameFormationRecord_SetFormation(101, {{12, 0}, {7, 2}}));
  ASSERT_TRUE(GameFormationRecord_SaveData());
  reload_script_files();
  // The record is found through the other monster. It lists the first numbers of all pairs and
  // then the second ones: {12, 0} and {7, 2} become 12#7 and 0#2.
  EXPECT_EQ(GameFormationRecord_GetConfByFormationID(102), "12#7_0#2");
  EXPECT_EQ(GameFormationRecord_GetFormation(101), (SavedFormation{{12, 0}, {7, 2}}));
}

TEST(UserRecords, LastSaveWritesCommandsWithTwentyMessagesPerMinute) {
  Game game;
  // Until the time is set, commands aren't counted, so this one is missing from the 60 below.
  EXPECT_FALSE(GameCmdRecord_AddCmdCnt(TIME_REQ));
  EXPECT_FALSE(GameCmdRecord_SaveData(true));
  GameCmdRecord_SetTimeSetted(true);
  for (int i = 0; i < 60; ++i) GameCmdRecord_AddCmdCnt(TIME_REQ);
  for (int i = 0; i < 59; ++i) GameCmdRecord_AddCmdCnt(TILE_INFO_REQ);
  // 3:59 counts as 3 whole minutes. 60 / 3 is exactly 20 and gets written, while 59 / 3 is below
  // 20 and is left out.
  Clock_Step(3 * 60 + 59);
  ASSERT_TRUE(GameCmdRecord_SaveData(true));
  EXPECT_EQ(ReadLocalFile("GameCmdRecord"),
            "{\"" + std::to_string(TIME_REQ) + "\":60,\"NOTE\":\"Over 20 times Per 1 Min. Totle min = 3\"}");
}
