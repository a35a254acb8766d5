#include "gamestate/DataFiles.h"

#include "Enum/DataFile.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "ui/UserOption.h"

std::vector<std::string> LoadDataFiles() {
  std::vector<std::string> problems;
  for (const DataFileRow& row : g_loadData) {
    for (std::string& problem : GetDataManager().LoadDataFile(row.storage, row.file, row.keyType, row.alternative))
      problems.push_back(std::move(problem));
  }
  return problems;
}

std::vector<std::string> LoadText(std::string_view languageCode) {
  const std::string code(languageCode);
  UserOption_language_SetFontTTFByLanguage(code);
  std::vector<std::string> problems =
      GetDataManager().LoadDataFile(DataFileText, "text_" + code + ".bin", zgame::enDataKeyType_text, DataFileNull);
  GetGameLogicManager().SetDefaultLanguage(code);
  return problems;
}
