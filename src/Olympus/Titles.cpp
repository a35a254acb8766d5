/*
 * Keeps the current list of titles and answers who holds which title, what it brings and whom the
 * player may give one to. Olympus_Job_SetJobInfo replaces the whole list and
 * Olympus_Job_UpdateJobInfo changes entries in it. Most lookups then join an entry with the title
 * table, which has the names, icons, ranks and bonuses.
 */
#include "Olympus/Titles.h"

#include "Enum/DataFile.h"
#include "Enum/Royal.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "protobuf/monument2.pb.h"

namespace {
struct State {
  Held<protocol::GovernmentInfo> m_government;
} state;

zgame::DataRow TitleRow(int titleID) { return GetGameData(DataFileTitle, titleID); }

// Returns the table row of the user's first title. Titles that aren't in the table are skipped.
zgame::DataRow TitleOf(int64_t userID) {
  for (const protocol::TitleInfo& title : state.m_government->list()) {
    // A title without a holder has no user ID above 0, so such IDs must never match.
    if (userID <= 0 || title.userid() != userID) continue;
    if (const zgame::DataRow row = TitleRow(title.titleid())) return row;
  }
  return {};
}

// Wraps the text in rich text markup, green for a gain and red for a loss: a gain of "A 5%"
// becomes "//[{0, 128, 0}]A 5%/".
std::string Colored(const std::string& text, bool gain) {
  return (gain ? "//[{0, 128, 0}]" : "//[{191, 39, 39}]") + text + "/";
}

struct Buff {
  std::string name, value;
};
std::vector<Buff> BuffsOf(const zgame::DataRow& title) {
  std::vector<Buff> buffs;
  for (const auto& entry : GetEntries(title.GetChar("Buff"))) {
    const zgame::DataRow attribute = GetGameData(DataFileCityAttributes, ToInt(entry[0]));
    // An entry is an attribute ID and a value, and a missing value counts as "0". Unknown
    // attributes are skipped, so there may be fewer results than entries.
    if (attribute) buffs.push_back({GetGameTextChar(attribute.GetChar("Desc")), entry.size() > 1 ? entry[1] : "0"});
  }
  return buffs;
}
}  // namespace

void Olympus_Job_SetJobInfo(Held<protocol::GovernmentInfo> government) { state.m_government = government; }

void Olympus_Job_UpdateJobInfo(const protocol::TitleInfo& title) {
  // Replaces only titles that are already in the list. An unknown title ID changes nothing.
  for (protocol::TitleInfo& held : *state.m_government.edit().mutable_list())
    if (held.titleid() == title.titleid()) held = title;
}

// The reference points into the stored list, or to protobuf's shared empty message if the title
// isn't found. It shouldn't be kept across an update of the list.
const protocol::TitleInfo& Olympus_Job_GetJobInfoByID(int titleID) {
  const auto& titles = state.m_government->list();
  const auto title = std::ranges::find(titles, titleID, &protocol::TitleInfo::titleid);
  return title == titles.end() ? protocol::TitleInfo::default_instance() : *title;
}

int Olympus_Job_GetJobIDByUserID(int64_t userID) {
  const auto& titles = state.m_government->list();
  const auto title = std::ranges::find(titles, userID, &protocol::TitleInfo::userid);
  // The search may find a title without a holder if the user ID is 0, so that result is dropped
  // here.
  return userID <= 0 || title == titles.end() ? 0 : title->titleid();
}
int Olympus_Job_GetRankByUserID(int64_t userID) {
  const zgame::DataRow title = TitleOf(userID);
  return title ? title.GetInt("Rank") : kNoRank;
}
std::string Olympus_Job_GetJobNameByUserID(int64_t userID) {
  const zgame::DataRow title = TitleOf(userID);
  return title ? GetGameTextChar(title.GetChar("Name_LC")) : "";
}
std::string Olympus_Job_GetJobIconByUserID(int64_t userID) { return TitleOf(userID).GetChar("Icon"); }
bool Olympus_Job_CheckCanUseOlympusSkill(int64_t userID) { return Olympus_Job_GetRankByUserID(userID) == kKingsRank; }

int Olympus_Job_GetMyTitleRank() {
  // Asks the account data for the player's own title, so this works without the stored list. No
  // title gives -1 here, not kNoRank.
  const zgame::DataRow title = TitleRow(AccountData_GetMyTitleIDByTitleType(TITLE_TYPE_KING));
  return title ? title.GetInt("Rank") : -1;
}

bool Olympus_Job_CheckCanEmploy(int64_t targetUserID, int targetHomeServerID) {
  const zgame::CAccountData& account = GetAccountData();
  if (targetUserID <= 0 || targetUserID == account.GetPlayerUserID()) return false;
  const int rank = Olympus_Job_GetMyTitleRank();
  // The king's reach is the server of the player's alliance, while an officer's is the player's
  // home server. Any other rank gives false.
  return (rank == kKingsRank && targetHomeServerID == account.GetMyAllianceServerID()) ||
         (rank == kOfficersRank && targetHomeServerID == account.GetHomeServerID());
}

std::string Olympus_Job_GetJobTypeStr(int64_t targetUserID, int targetHomeServerID) {
  // Each type that the player may give adds its mark, so the first and the third together give
  // "#1#6". An empty text means none.
  std::string kinds;
  if (Olympus_Job_CheckCanEmploy(targetUserID, targetHomeServerID)) kinds += "#1";
  if (AccountData_IsTopBattleCanEmploy()) kinds += "#2";
  if (AccountData_IsTopBattleCanEmploy2()) kinds += "#6";
  return kinds;
}

// For the title of an officer, the first line says that its holder can give titles.
std::vector<std::string> Olympus_Job_GetBuffDesc(int titleID, bool color) {
  const zgame::DataRow title = TitleRow(titleID);
  std::vector<std::string> lines;
  // At most one of these two lines is added. It is coloured even if `color` is false, which
  // affects only the bonuses.
  if (titleID == OVERLOARD_TITLE_AGENT) {
    lines.push_back(Colored(GetGameTextChar("LC_TopBattlefield_Regent_2"), true));
  } else if (title.GetInt("TitleType") == TITLE_TYPE_KING && title.GetInt("Rank") == kOfficersRank) {
    lines.push_back(Colored(GetGameTextChar("LC_TopBattlefield_Regent_1"), true));
  }
  for (const Buff& buff : BuffsOf(title)) {
    const std::string line = buff.name + " " + buff.value + "%";
    // Only a value above 0 counts as a gain, so 0 is red as well.
    lines.push_back(color ? Colored(line, ToNumber(buff.value) > 0) : line);
  }
  return lines;
}

std::vector<std::string> Olympus_Job_GetGodBuffDesc(int titleID) {
  std::vector<std::string> lines;
  // The number gets its own markup and a fixed plus sign: a value of "10" gives the name followed
  // by "//4 +10%/".
  for (const Buff& buff : BuffsOf(TitleRow(titleID))) lines.push_back(buff.name + "//4 +" + buff.value + "%/");
  return lines;
}

MODULE(Features, OlympusTitles) { state = {}; }
