/*
 * Tests the loading of CSV tables and the lookup of their rows. Each test writes small files into
 * its own temporary folder, loads them under a table number and reads rows by key or by position.
 * Invalid lines and unknown columns are recorded as faults, while a missing row or table quietly
 * reads as empty. The data manager is a singleton, so its values are reset and its folder is set
 * before each test.
 */
#include <filesystem>
#include <fstream>

#include "host/DataManager.h"
#include "host/Kept.h"
#include "host/Log.h"

using namespace zgame;

namespace {
class Tables : public testing::Test {
 protected:
  Tables() {
    ResetKeptValues();
    // The process id keeps test programs that run at the same time apart. Leftovers of an earlier
    // process with the same id are deleted first.
    folder = std::filesystem::temp_directory_path() / ("tables_" + std::to_string(getpid()));
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    data.SetFolder(folder);
  }
  ~Tables() override { std::filesystem::remove_all(folder); }

  // The temporary stream is closed at the end of the statement, so the file is complete before a
  // table is loaded from it.
  void Write(const std::string& name, const std::string& content) { std::ofstream(folder / name) << content; }

  std::filesystem::path folder;
  CDataManager& data = CDataManager::GetInstance();
};
}  // namespace

TEST_F(Tables, FindsRowsByKeyAndKeepsTheirOrder) {
  // The quoted text contains a comma, doubled quotes that stand for single ones, and a line break.
  // The last line ends with \r\n, and the \r must not become part of "Wine". The cost exceeds a
  // signed 32-bit number.
  Write("Price.csv", "ID,INT_Cost,STR_Name\n7,3000000000,\"Bread, \"\"fresh\"\"\nand warm\"\n2,5,Wine\r\n");
  Write("Building.csv", "Type,Level,INT_Food\n1,1,10\n1,2,20\n11,1,30\n");
  Write("Const.csv", "Name,INT_value\nMax_Star,9\n");
  // The loader is given a .bin name but reads the .csv file of the same name.
  data.LoadDataFile(30, "Price.bin", enDateKeyType_oneKey, -1);
  data.LoadDataFile(4, "Building.bin", enDateKeyType_twoKey, -1);
  data.LoadDataFile(23, "Const.bin", enDataKeyType_text, -1);

  EXPECT_EQ(data.GetGameData(30, 7).GetInt64("INT_Cost"), 3000000000);
  EXPECT_EQ(data.GetGameData(30, 7).GetChar("STR_Name"), "Bread, \"fresh\"\nand warm");
  EXPECT_EQ(data.GetDataSize(30), 2);
  // Positions start at 0 and follow the file, not the keys: row 7 comes first and row 2 second.
  EXPECT_EQ(data.GetGameDataByIndex(30, 1).GetChar("STR_Name"), "Wine");
  EXPECT_FALSE(data.GetGameDataByIndex(30, 2));
  EXPECT_EQ(data.GetGameData(4, 1, 2).GetInt("INT_Food"), 20);
  EXPECT_EQ(data.GetGameData(4, 11, 1).GetInt("INT_Food"), 30);
  EXPECT_EQ(data.GetGameDataStrKey(23, "Max_Star").GetInt("INT_value"), 9);
  EXPECT_FALSE(data.GetGameData(30, 1));
  EXPECT_EQ(data.GetGameData(30, 1).GetInt("INT_Cost"), 0);
  EXPECT_TRUE(Faults().empty());
}

TEST_F(Tables, ReportsAndSkipsInvalidLines) {
  Write("Bad.csv", "ID,INT_A\n1,10\n2\nthree,30\n1,40\n5,50\n6,\"60\n");
  data.LoadDataFile(5, "Bad.bin", enDateKeyType_oneKey, -1);
  EXPECT_EQ(Faults(),
            (std::vector<std::string>{"data/Bad.csv:3: 1 values for 2 columns", "data/Bad.csv:4: no key",
                                      "data/Bad.csv:5: a second row 1", "data/Bad.csv:7: a quoted text without an end"}));
  EXPECT_EQ(data.GetDataSize(5), 2);
  EXPECT_EQ(data.GetGameData(5, 1).GetInt("INT_A"), 10);

  ClearFaults();
  // The row exists but the column doesn't. That is reported with the row's line, while the value
  // still reads as 0.
  EXPECT_EQ(data.GetGameData(5, 5).GetInt("INT_B"), 0);
  EXPECT_EQ(Faults(), (std::vector<std::string>{"data/Bad.csv:6: no column INT_B"}));

  ClearFaults();
  data.LoadDataFile(6, "None.bin", enDateKeyType_oneKey, -1);
  EXPECT_EQ(data.GetDataSize(6), 0);
  EXPECT_TRUE(Faults().empty()) << "a missing table is no fault";
}

TEST_F(Tables, AlternativeRowsReplaceBaseRowsWhileSwitchedOn) {
  // A 1 in the last column marks an alternative row. Row 2 has both kinds, row 1 only the base and
  // row 3 only the alternative, so row 3 can't be found until the switch is on.
  Write("Item.csv", "ID,INT_Cost,Pro\n1,10,\n2,20,\n2,25,1\n3,30,1\n");
  data.LoadDataFile(10, "Item.bin", enDateKeyType_oneKey, 72);
  EXPECT_EQ(data.GetGameData(10, 2).GetInt("INT_Cost"), 20);
  EXPECT_FALSE(data.GetGameData(10, 3));
  data.SetUseProGameData(true);
  EXPECT_EQ(data.GetGameData(10, 1).GetInt("INT_Cost"), 10);
  EXPECT_EQ(data.GetGameData(10, 2).GetInt("INT_Cost"), 25);
  // The alternative takes the place of its base row, so position 1 is still row 2. Row 3 is now
  // counted too.
  EXPECT_EQ(data.GetGameDataByIndex(10, 1).GetInt("INT_Cost"), 25);
  EXPECT_EQ(data.GetDataSize(10), 3);
}

TEST_F(Tables, RowStaysReadableAfterItsTableIsReloaded) {
  Write("Item.csv", "ID,INT_Cost\n1,10\n");
  data.LoadDataFile(10, "Item.bin", enDateKeyType_oneKey, -1);
  // The row must keep its values alive by itself. The file is removed before the second load, so
  // the table is empty while kept still reads 10.
  DataRow kept = data.GetGameData(10, 1);
  std::filesystem::remove(folder / "Item.csv");
  data.LoadDataFile(10, "Item.bin", enDateKeyType_oneKey, -1);
  EXPECT_FALSE(data.GetGameData(10, 1));
  EXPECT_EQ(kept.GetInt("INT_Cost"), 10);
}

TEST_F(Tables, LanguageWithoutTextsFallsBackToEnglish) {
  Write("text_en.csv", "Key,m_szContent\nLC_Yes,Yes\n12,Twelve\n");
  Write("text_de.csv", "Key,m_szContent\nLC_Yes,Ja\n");
  // No file is written for text_fa, so the English texts must be loaded. It comes after German, so
  // a table that simply kept its old texts would answer "Ja".
  for (auto [file, yes] : {std::pair{"text_de.bin", "Ja"}, {"text_fa.bin", "Yes"}, {"text_en.bin", "Yes"}}) {
    data.LoadDataFile(0, file, enDataKeyType_text, -1);
    EXPECT_EQ(data.GetTextChar("LC_Yes"), yes) << file;
  }
  EXPECT_EQ(data.GetTextChar("LC_No"), "");
  // A text key made of digits can also be found by its number.
  EXPECT_EQ(data.GetGameData(0, 12).GetChar("m_szContent"), "Twelve");
}
