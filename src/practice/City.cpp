#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Session.h"
#include "protobuf/account2.pb.h"
#include "protobuf/alliance2.pb.h"

namespace practice {

void SendItem(Session& session, int item) {
  protocol::UserItems change;
  change.add_items()->set_id(item);
  change.mutable_items(0)->set_amount(session.role->ItemAmount(item));
  session.Send(ITEM_UPDATE_NTF, change);
}

namespace {
constexpr int64_t kAlly = 900;

struct Cost {
  int resource;
  const char* column;
  int lack;
  const char* refusal;
};
constexpr Cost kCosts[] = {
    {RES_FOOD, "INT_FoodReq", ErrorCode::FOOD_LIMIT, "There is not enough food."},
    {RES_WOOD, "INT_WoodReq", ErrorCode::WOOD_LIMIT, "There is not enough wood."},
    {RES_IRON, "INT_IronReq", ErrorCode::IRON_LIMIT, "There is not enough iron."},
    {RES_COIN, "INT_CoinReq", ErrorCode::COIN_LIMIT, "There is not enough coin."},
};

// The queue is a build or a research.
protocol::AllianceHelpInfo HelpFor(const Role& role, int progType, int id) {
  protocol::AllianceHelpInfo help;
  help.set_userid(role.user.id());
  help.set_helpid(progType << 16 | id);
  help.set_progtype(progType);
  const auto asked = role.asked.find({progType, id});
  help.set_times(asked != role.asked.end() && asked->second == 0);
  help.set_maxtimes(1);
  return help;
}
}  // namespace

// The only ally builds too, and needs help once.
void SendHelps(Session& session) {
  protocol::AllianceListHelpInfo list;
  for (const auto& [queue, time] : session.role->asked) *list.add_helps() = HelpFor(*session.role, queue.first, queue.second);
  if (!session.role->hasHelped) {
    protocol::AllianceHelpInfo& ally = *list.add_helps();
    ally = HelpFor(*session.role, PROG_BUILDING, 1);
    ally.set_userid(kAlly);
  }
  session.Send(ALLIANCE_LIST_HELP_ACK, list);
}

bool TakeCosts(Session& session, int request, const zgame::DataRow& costs) {
  Role& role = *session.role;
  for (const Cost& cost : kCosts) {
    if (role.Amount(cost.resource) >= costs.GetInt(cost.column)) continue;
    session.Acknowledge(request, cost.lack, cost.refusal);
    return false;
  }
  for (const Cost& cost : kCosts) role.Add(cost.resource, -costs.GetInt(cost.column));
  session.Send(SYNC_RES_NTF, role.resources);
  return true;
}

void RaisePower(Session& session, int level) {
  constexpr int kPower = 100;  // that each level gives
  protocol::UserInfo& user = session.role->user;
  user.set_power(user.power() + kPower * level);
  protocol::PowerUpdateInfo power;
  power.set_power(user.power());
  session.Send(POWER_UPDATE_NTF, power);
}

void CloseHelp(Session& session, int progType, int id) {
  session.role->asked.erase({progType, id});
  const protocol::AllianceHelpInfo asked = HelpFor(*session.role, progType, id);
  protocol::AllianceDelHelpNtf closed;
  closed.set_userid(asked.userid());
  closed.set_helpid(asked.helpid());
  session.Send(ALLIANCE_DEL_HELP_NTF, closed);
}

namespace {
constexpr int64_t kBuildTime = 120000;  // for each level, in milliseconds
constexpr int64_t kHelp = 20000;       // what an ally takes off
constexpr int64_t kHelpDelay = 2000;

// What the senate's new level brings.
void Reward(Session& session, int senateLevel) {
  const auto row = zgame::CDataManager::GetInstance().GetGameData(DataFileSenate, senateLevel);
  for (const ItemCount& reward : GetItemList(row.GetChar("Item"))) {
    session.role->AddItem(reward.id, static_cast<int>(reward.count));
    SendItem(session, reward.id);
  }
}

void End(Session& session, int building) {
  Role& role = *session.role;
  auto& running = *role.builds.mutable_progs();
  const auto build = std::find_if(running.begin(), running.end(), [&](const auto& entry) { return entry.id() == building; });
  if (build == running.end())
    return session.Acknowledge(BUILDING_FREE_REQ, ErrorCode::PROG_CAN_NOT_FIND, "This build has ended.");
  running.erase(build);
  CloseHelp(session, PROG_BUILDING, building);
  protocol::BuildingInfo& done = *role.Building(building);
  done.set_level(done.level() + 1);
  done.set_status(BSTATUS_NORMAL);
  session.Send(BUILD_PROG_NTF, role.builds);
  session.Send(BUILD_COMPLETE_NTF, done);
  if (done.type() == MainCity_Type_Senate) Reward(session, done.level());
  RaisePower(session, done.level());
}

bool Pay(Session& session, int request, int buildingType, int level) {
  const protocol::BuildProgNtfInfo& builds = session.role->builds;
  if (builds.progs_size() > (builds.secondprogend() > zgame::DeviceTime() ? 1 : 0)) {
    session.Acknowledge(request, ErrorCode::BUILDING_PROGRESS_DISABLE, "Your builders are at work elsewhere.");
    return false;
  }
  return TakeCosts(session, request, GetGameData(DataFileCityBuildingData, buildingType, level));
}

void Start(Session& session, protocol::BuildingInfo& building, int status) {
  Role& role = *session.role;
  building.set_status(status);
  const bool second = role.builds.progs_size() && !role.builds.progs(0).issecondprog();
  protocol::BuildingProgInfo& build = *role.builds.add_progs();
  build.set_issecondprog(second);
  build.set_id(building.id());
  build.set_status(status);
  build.set_progstart(zgame::DeviceTime());
  build.set_progend(zgame::DeviceTime() + Hurried(session, 3, kBuildTime * (building.level() + 1)));
  session.Send(BUILD_UPDATE_NTF, building);
  session.Send(BUILD_PROG_NTF, role.builds);
}

void Upgrade(Session& session, const protocol::BuildingUpgradeInfo& request) {
  protocol::BuildingInfo* building = session.role->Building(request.id());
  if (!building)
    return session.Acknowledge(BUILDING_UPGRADE_REQ, ErrorCode::BAD_BUILDING_ID, "There is no such building.");
  if (Pay(session, BUILDING_UPGRADE_REQ, building->type(), building->level() + 1))
    Start(session, *building, BSTATUS_UPGRADE);
}

void Build(Session& session, const protocol::BuildReqInfo& request) {
  for (const protocol::BuildingInfo& building : session.role->buildings.buildings())
    if (building.pos() == request.pos())
      return session.Acknowledge(BUILD_REQ, ErrorCode::BUILDING_POS_USED, "Something stands here already.");
  if (Pay(session, BUILD_REQ, request.buildtype(), 1))
    Start(session, session.role->AddBuilding(request.buildtype(), 0), BSTATUS_BUILD);
}

bool ShortenBuild(Session& session, int building, int64_t milliseconds) {
  auto& running = *session.role->builds.mutable_progs();
  const auto build = std::ranges::find(running, building, &protocol::BuildingProgInfo::id);
  if (build == running.end()) return false;
  build->set_progend(build->progend() - milliseconds);
  session.Send(BUILD_PROG_NTF, session.role->builds);
  return true;
}

// Takes time off a running queue; false when it has ended. One that is over ends with the next step.
bool Shorten(Session& session, int progType, int id, int64_t milliseconds) {
  switch (progType) {
    case PROG_BUILDING: return ShortenBuild(session, id, milliseconds);
    case PROG_RESEARCH: return Research_Shorten(session, milliseconds);
    case PROG_REPAIR: return Hospital_Shorten(session, milliseconds);
    case enProgType_Troops: return Training_Shorten(session, id, milliseconds);
    case enProgType_March: return March_Shorten(session, id, milliseconds);
    default: return false;
  }
}

// The only ally helps after a moment.
void AskForHelp(Session& session, const protocol::AllianceHelpReq& request) {
  session.role->asked.try_emplace({request.progtype(), request.progid()}, zgame::DeviceTime() + kHelpDelay);
  session.Send(ALLIANCE_HELP_NTF, HelpFor(*session.role, request.progtype(), request.progid()));
}

void Help(Session& session) {
  Role& role = *session.role;
  const auto due = std::ranges::find_if(
      role.asked, [](const auto& queue) { return queue.second != 0 && queue.second <= zgame::DeviceTime(); });
  if (due == role.asked.end()) return;
  const auto [type, id] = due->first;
  due->second = 0;
  const protocol::AllianceHelpInfo helped = HelpFor(role, type, id);
  protocol::AllianceUpdateHelpNtf update;
  update.set_userid(helped.userid());
  update.set_helpid(helped.helpid());
  update.set_times(helped.times());
  update.set_maxtimes(helped.maxtimes());
  session.Send(ALLIANCE_UPDATE_HELP_NTF, update);
  protocol::AllianceOfferHelpNtf ally;
  ally.set_username("Ally");
  session.Send(ALLIANCE_OFFER_HELP_NTF, ally);
  Shorten(session, type, id, kHelp);
}

void HelpAlly(Session& session) {
  constexpr int kReward = 10;
  Role& role = *session.role;
  protocol::OfferHelpAllAck thanks;
  if (!std::exchange(role.hasHelped, true)) {
    role.Add(RES_DOMINO, kReward);
    session.Send(SYNC_RES_NTF, role.resources);
    thanks.set_dominocnt(kReward);
  }
  thanks.set_todaycnt(1);
  session.Send(ALLIANCE_OFFER_HELPALL_ACK, thanks);
}

void FinishForFree(Session& session, const protocol::BuildingFreeReq& request) { End(session, request.progid()); }

// A second builder works for some time, so that two things are built at once.
void HireBuilder(Session& session, int64_t milliseconds) {
  protocol::BuildProgNtfInfo& builds = session.role->builds;
  builds.set_secondprogstart(zgame::DeviceTime());
  builds.set_secondprogend(zgame::DeviceTime() + milliseconds);
  session.Send(BUILD_PROG_NTF, builds);
}

}  // namespace

bool City_UseItem(Session& session, const zgame::DataRow& item, int count, const std::string& purpose) {
  const int64_t milliseconds = item.GetInt64("INT_OpValue") * count * 1000;
  const std::vector<std::string> use = Split(purpose, '#');
  if (use[0] == "UseSecBuildingQuene") return HireBuilder(session, milliseconds), true;
  return use.size() == 3 && use[0] == "SpeedUp" && Shorten(session, ToInt(use[1]), ToInt(use[2]), milliseconds);
}

void City_Step(Session& session) {
  const protocol::BuildProgNtfInfo running = session.role->builds;
  for (const auto& build : running.progs())
    if (build.progend() <= zgame::DeviceTime()) End(session, build.id());
  Help(session);
}

void City_Answers(Answers& answers) {
  answers.everyFrame.push_back(&City_Step);
  answers.Add(BUILDING_UPGRADE_REQ, &Upgrade);
  answers.Add(BUILD_REQ, &Build);
  answers.Add(ALLIANCE_HELP_REQ, &AskForHelp);
  answers.Add(ALLIANCE_LIST_HELP_REQ, &SendHelps);
  answers.Add(ALLIANCE_OFFER_HELPALL_REQ, &HelpAlly);
  answers.Add(BUILDING_FREE_REQ, &FinishForFree);
}

}  // namespace practice
