/*
 * Checks the game's data as a whole, not single functions: the tables load without a recorded
 * fault, text keys used in data and source files exist in the English text table, and ids in the
 * cells of one table are keys of rows in another. The tests of the loaded tables call LoadAll
 * first, which fills the shared CDataManager, and then compare the fault list with an empty one.
 * The test of the text keys scans the raw files instead and needs no loaded table.
 */
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "host/DataManager.h"
#include "host/Files.h"
#include "host/Kept.h"
#include "host/Log.h"

using namespace zgame;

namespace {
// Copies the stream buffer in one step. A file that can't be opened gives an empty string, so its
// caller finds no keys in it.
std::string Content(const std::filesystem::path& path) {
  std::ostringstream content;
  content << std::ifstream(path).rdbuf();
  return content.str();
}

// Returns the text keys that the cells of a table or the literals of a source file contain.
std::set<std::string> TextKeys(const std::string& content) {
  // A key ends at the first character outside this set. In "LC_MAP_a,5" the comma ends it.
  constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_";
  std::set<std::string> keys;
  // The search goes on one character after the last match, whether that match was taken or
  // skipped.
  for (size_t at = content.find("LC_"); at != std::string::npos; at = content.find("LC_", at + 1)) {
    // A key counts only behind a line break, a quote or a cell separator, so the "LC_" within a
    // longer word such as MY_LC_A is skipped. The test for 0 comes first because content[at - 1]
    // would otherwise be out of range.
    if (at == 0 || std::string_view("\n\",;#").find(content[at - 1]) == std::string_view::npos) continue;
    // If the key reaches the end of the content, find_first_not_of returns npos. The length is
    // then larger than what is left, and substr stops at the end.
    keys.insert(content.substr(at, content.find_first_not_of(kLetters, at) - at));
  }
  return keys;
}

// Kept values are reset first so that those of an earlier test don't carry over into the load. The
// English text table has its own call after the loop over g_loadData.
void LoadAll() {
  ResetKeptValues();
  for (const DataFileRow& row : g_loadData) {
    CDataManager::GetInstance().LoadDataFile(row.storage, row.file, row.keyType, row.alternative);
  }
  CDataManager::GetInstance().LoadDataFile(DataFileText, "text_en.bin", enDataKeyType_text, DataFileNull);
}
}  // namespace

TEST(GameData, TablesLoadWithoutFaults) {
  LoadAll();
  // Comparing with an empty vector instead of a count makes a failure print the faults themselves.
  EXPECT_EQ(Faults(), std::vector<std::string>());
}

TEST(GameData, TextKeysInTablesAndSourcesExist) {
  const std::set<std::string> texts = TextKeys(Content(zgame::GameFolder("/data/text_en.csv")));
  for (const std::string& folder : {zgame::GameFolder("/data"), zgame::GameFolder("/src")}) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      // The text tables define the keys. Without this exception, text_en.csv would be compared
      // with itself.
      if (!file.is_regular_file() || file.path().filename().string().starts_with("text_")) continue;
      for (const std::string& key : TextKeys(Content(file.path()))) {
        // Some literals are only the beginning of a key: the code adds a number to "LC_MAP_state_n_", for example.
        const auto text = texts.lower_bound(key);
        // The set is sorted, so lower_bound finds the first text that isn't less than the key. If
        // any text begins with the key, this one does: "LC_MAP_state_n_" finds "LC_MAP_state_n_1",
        // for example. A complete key finds itself.
        EXPECT_TRUE(text != texts.end() && text->starts_with(key))
            << file.path() << " names " << key << ", which isn't in data/text_en.csv";
      }
    }
  }
}

// Each cell contains entries separated by ";", with fields separated by "#". `field` is the index of the field that contains
// the key of the other row, or kAll if all fields do.
TEST(GameData, RowsThatOtherRowsReferToExist) {
  constexpr int kAll = -1;
  // One reference: the cells of `column` in table `from` name rows of table `to`. A link without a
  // fourth value checks the first field of each entry. With field 1, the cell "2#501#10;2#502#5"
  // refers to the rows 501 and 502.
  struct Link {
    int from;
    const char* column;
    int to;
    int field = 0;
  };
  LoadAll();
  const CDataManager& data = CDataManager::GetInstance();
  for (const Link& link : {
           // The first element names its type because the loop can't deduce one from bare braces.
           // The elements after it are converted to Link.
           Link{DataFileItem, "Box_Preview", DataFileItem},
           {DataFileItem, "SignReward", DataFileItem},
           {DataFileItem, "Material_Synthesis", DataFileItem},
           {DataFileCityBuildingData, "INT_Item1Req", DataFileItem},
           {DataFileCityBuildingData, "INT_Item2Req", DataFileItem},
           {DataFileAward, "Award", DataFileItem, 1},
           {DataFileTypePVEEnemy, "Award1", DataFileItem},
           {DataFileEventClient, "Item", DataFileItem},
           {DataFileEventTask, "AwardItem", DataFileItem},
           {DataFileTurntableQuest, "AwardItem", DataFileItem},
           {DataFileNewbieTask, "AwardItem", DataFileItem},
           {DataFileNewBieDailyTask, "AwardLoginDesc", DataFileItem},
           {DataFileNewBieDailyTask, "AwardSimpleDesc", DataFileItem},
           {DataFileItemExchange, "NeedItem", DataFileItem},
           {DataFileItemExchange, "ExchangeItem", DataFileItem},
           {DataFileItemExchange, "Preview", DataFileItemExchange, kAll},
           {DataFileHeroSkill, "Unlock", DataFileItem},
           {DataFileTitanBase, "PiecesID", DataFileItem},
           {DataFileTitanBase, "ExtraCost", DataFileItem, 1},
           {DataFileTitanBase, "Titan_Skill", DataFileSkill, kAll},
           {DataFileTitanskillAdvance, "UpgradeItem", DataFileItem},
           {DataFileTitanAwakeQuest, "EventItem", DataFileItem},
           {DataFileTitanEquipment, "Equipment_Composition", DataFileItem},
           {DataFileTitanEquipment, "Equipment_Decomposition", DataFileItem},
           {DataFileTitanEquipment, "Buff", DataFileCityAttributes},
           {DataFileTitanEquipmentDrawing, "EquipmentID", DataFileTitanEquipment},
           {DataFileTitle, "Buff", DataFileCityAttributes},
           {DataFileEquipment, "Upgrade", DataFileItem},
           {DataFileEquipment, "Buff", DataFileEquipmentBuffDes},
           {DataFileEquipment, "AllybuffID", DataFileEquipAllyBuff, kAll},
           {DataFileEquipmentBuffDes, "ID", DataFileCityAttributes},
           {DataFileEquipAllyBuff, "BaseBuff", DataFileCityAttributes},
           {DataFileEquipmentRunes, "Buff", DataFileCityAttributes},
           {DataFileEquipmentRunes, "Equipment_Decomposition", DataFileItem},
           {DataFileEquipmentRuneSuit, "Rune_Suit", DataFileEquipmentRunes, kAll},
           {DataFileStars, "PreviewEffect", DataFileStarsEffect},
           {DataFileStarsSet, "Set2Effect", DataFileStarsEffect},
           {DataFileStarsSet, "Set4Effect", DataFileStarsEffect},
           {DataFileStarsEffect, "MarchEffect", DataFileCityAttributes},
           {DataFileSkin, "Upgrade", DataFileItem},
           {DataFileSkin, "Upgrade2", DataFileItem},
           {DataFileSkin, "Buff", DataFileCityAttributes},
           {DataFileTreasureBase, "ItemID", DataFileItem},
           {DataFileTreasureBase, "PiecesID", DataFileItem},
           {DataFileTreasureStar, "StarCost", DataFileItem},
           {DataFileTreasureLevel, "Param1", DataFileCityAttributes},
           {DataFileTreasureCollect, "TreasureID", DataFileTreasureBase, kAll},
           {DataFileTreasureLottery, "Item1", DataFileItem, kAll},
           {DataFileTreasureLottery, "Item2", DataFileItem, kAll},
           {DataFileTreasureLottery, "Item3", DataFileItem, kAll},
           {DataFileSeaPVPEquipment, "Buff", DataFileCityAttributes},
       }) {
    for (int i = 0; i < data.GetDataSize(link.from); ++i) {
      const DataRow row = data.GetGameDataByIndex(link.from, i);
      // Fields whose number is 0 or less refer to nothing and are passed over. The others are
      // looked up by their text, and the message counts rows from 1.
      for (const std::vector<std::string>& entry : GetEntries(row.GetChar(link.column)))
        for (int field = 0; field < static_cast<int>(entry.size()); ++field)
          if ((link.field == kAll || link.field == field) && ToInt(entry[field]) > 0)
            EXPECT_TRUE(data.GetGameDataStrKey(link.to, entry[field]))
                << "storage " << link.from << ", row " << i + 1 << ", " << link.column << ": " << entry[field];
    }
  }
  // The faults are compared after the lookups, so that one recorded while loading or while reading
  // the cells fails this test too.
  EXPECT_EQ(Faults(), std::vector<std::string>());
}
