/*
 * Loads the game's tables and the texts of a language through the data manager, and passes on the
 * problems it reports. The dialog about a broken file needs texts that may come from the broken
 * file itself, so each has an English fallback.
 */
#include "gamestate/DataFiles.h"

#include "Enum/DataFile.h"
#include "UISystem/MessageBox.h"
#include "core/Host.h"
#include "core/Text.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "outside/UserOption.h"

namespace {
// Returns the text of a key, or `english` if the table of texts is damaged.
std::string TextOr(const std::string& key, const std::string& english) {
  const std::string text = GetGameTextChar(key);
  // An empty result and one that merely repeats the key both count as missing.
  return text.empty() || text == key ? english : text;
}
}  // namespace

std::vector<std::string> LoadDataFiles() {
  std::vector<std::string> problems;
  for (const DataFileRow& row : g_loadData) {
    // A damaged table doesn't end the loop, so the list covers all tables in the order of
    // g_loadData.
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
  // The language becomes the default even if its file has problems; the caller learns of them only
  // from the result.
  GetGameLogicManager().SetDefaultLanguage(code);
  return problems;
}

void ExplainBrokenFile(const std::vector<std::string>& problems, Action retry) {
  if (problems.empty()) return;
  const std::string text =
      TextOr("LC_ALERT_BrokenFile", "A game file is damaged: [p1]. Reinstall the game or repair the file, then retry.");
  MessageBox_CreateOne(GameTextStringReplace(text, problems.front(), 1), TextOr("LC_POPBOX_Titile_Notice", "Notice"),
                       TextOr("LC_COMMON_Retry", "Retry"), std::move(retry));
}
