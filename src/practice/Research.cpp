/*
 * Runs one research at a time for each player. A request checks the next level, takes the costs
 * and stores the job with its end time; a step in each frame completes it, and queue items can
 * move the end forward. Levels and the running job live in the role's records, and the levels feed
 * the bonuses. Completion therefore raises the level before it sends the new bonuses.
 */
#include "practice/Research.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Progress.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/WorkTime.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Bonuses.h"
#include "practice/City.h"
#include "practice/Help.h"
#include "practice/Power.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Sanctuary.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"

namespace practice {

// A template, so that it works for a const role in ResearchBonus and for a changeable one in
// ResearchesOf, with the record's name in one place.
static auto& LevelsOf(auto& role) { return role.records.template Of<std::map<int, int>>("researches"); }
std::map<int, int>& ResearchesOf(Role& role) { return LevelsOf(role); }
protocol::UpgradeResearchNtfInfo& ResearchUnderWay(Role& role) {
  return role.records.Of<protocol::UpgradeResearchNtfInfo>("researching");
}

namespace {
// Adds up the bonuses of the current level of each research. The row of a level is used alone,
// without those of lower levels.
double ResearchBonus(const Role& role, int attribute) {
  double bonus = 0;
  for (const auto& [research, level] : LevelsOf(role))
    bonus += BonusIn(GetGameData(DataFileResearch, research, level).GetChar("Buff"), attribute);
  return bonus;
}

protocol::ResearchBaseInfo InfoOf(Role& role, int research) {
  const auto level = ResearchesOf(role).find(research);
  protocol::ResearchBaseInfo info;
  info.set_type(research);
  // Uses find and not [], so listing the researches adds no entries for those the player hasn't
  // begun.
  info.set_curlevel(level == ResearchesOf(role).end() ? 0 : level->second);
  return info;
}

void SendList(Session& session) {
  protocol::GetResearchListAckInfo list;
  const zgame::CDataManager& data = GetDataManager();
  for (int i = 0; i < data.GetDataSize(DataFileResearch); ++i) {
    const zgame::DataRow row = data.GetGameDataByIndex(DataFileResearch, i);
    // The table has a row for each level. Taking only the rows of level 1 lists each research
    // once.
    if (row.GetInt("Level") == 1) *list.add_listinfo() = InfoOf(*session.role, row.GetInt("ID"));
  }
  session.Send(GET_RESEARCH_LIST_ACK, list);
}

void Upgrade(Session& session, const protocol::UpgradeResearchReqInfo& request) {
  Role& role = *session.role;
  const int level = ResearchesOf(role)[request.type()] + 1;
  const zgame::DataRow row = GetGameData(DataFileResearch, request.type(), level);
  // Without a row, the research is unknown or already at its highest level. This must come before
  // the payment.
  if (!row || ResearchUnderWay(role).progs_size())
    return session.Acknowledge(UPGRADE_RESEARCH_REQ, ErrorCode::PROG_CAN_NOT_FIND, "Your scholars are at work.");
  if (!TakeCosts(session, UPGRADE_RESEARCH_REQ, {{row, 1}})) return;
  protocol::ResearchProgInfo& research = *ResearchUnderWay(role).add_progs();
  research.set_type(request.type());
  research.set_currentlevel(level - 1);
  research.set_progstart(zgame::DeviceTime());
  // WorkTime is multiplied by 1000 because the end is in milliseconds: 90 becomes 90,000.
  research.set_progend(zgame::DeviceTime() + WorkTime(row, BonusesOf(session).researchtimepercent()) * 1000);
  session.Acknowledge(UPGRADE_RESEARCH_REQ, ErrorCode::OK);
  session.Send(UPGRADE_RESEARCH_NTF, ResearchUnderWay(role));
}

bool ShortenResearch(Session& session, int id, int64_t milliseconds) {
  auto& running = *ResearchUnderWay(*session.role).mutable_progs();
  // The ID of this kind of queue is the research ID. Another ID than that of the running research
  // shortens nothing.
  const auto research = std::ranges::find(running, id, &protocol::ResearchProgInfo::type);
  if (research == running.end()) return false;
  // The end may now be in the past. The level isn't raised here, but by Research_Step in the next
  // frame.
  research->set_progend(research->progend() - milliseconds);
  session.Did({Deed::HurryResearch, milliseconds});
  session.Send(UPGRADE_RESEARCH_NTF, ResearchUnderWay(*session.role));
  return true;
}
}  // namespace

void Research_Step(Session& session) {
  Role& role = *session.role;
  // Looks at the first job only, which is enough because Upgrade refuses a second one.
  if (!ResearchUnderWay(role).progs_size() || ResearchUnderWay(role).progs(0).progend() > zgame::DeviceTime()) return;
  // Copied, because the job is cleared before the messages that need the ID.
  const int research = ResearchUnderWay(role).progs(0).type();
  RaisePower(session, ++ResearchesOf(role)[research]);
  // Cleared before the update is sent, so the game receives an empty list and can start another
  // research.
  ResearchUnderWay(role).clear_progs();
  CloseHelp(session, PROG_RESEARCH, research);
  session.Send(UPGRADE_RESEARCH_NTF, ResearchUnderWay(role));
  session.Send(RESEARCH_COMPLETE_NTF, InfoOf(role, research));
  SendBonuses(session);
  CountForTask(session, kFinishResearch, 1);
  session.Did({Deed::Research});
}

ANSWERS(Research) {
  Bonus_On(&ResearchBonus);
  Queue_On(PROG_RESEARCH, &ShortenResearch);
  answers.everyFrame.push_back(&Research_Step);
  answers.Add(GET_RESEARCH_LIST_REQ, &SendList);
  answers.Add(UPGRADE_RESEARCH_REQ, &Upgrade);
}

}  // namespace practice
