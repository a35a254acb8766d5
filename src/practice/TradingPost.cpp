// The farmers of the trading post produce resources, in addition to the city's buildings.
#include "practice/TradingPost.h"

#include "practice/City.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "practice/Session.h"
#include "protobuf/city2.pb.h"

namespace practice {
namespace {
using protocol::EmployeeQueue;
using protocol::TradingPostEmployee;

constexpr int kFarmersPerLevel = 10;
// The tile type identifies a job in messages and in the saved record, the resource in the result
// of FarmersAtWork.
constexpr std::pair<int, int> kJobs[] = {
    {TILE_FARM, RES_FOOD}, {TILE_LOGGINGCAMP, RES_WOOD}, {TILE_MINECAMP, RES_IRON}, {TILE_THEATRE, RES_COIN}};

// Returns the farmers and their jobs, with the number of farmers for the current level of the trading post.
TradingPostEmployee& FarmersOf(Role& role) {
  // This is the saved record itself, so changes to the returned reference last.
  auto& farmers = role.records.Of<TradingPostEmployee>("farmers");
  const int total = kFarmersPerLevel * LevelOf(role, MainCity_Type_Trade);
  int busy = 0;
  // The jobs are added once, on first use, with nobody at work.
  if (!farmers.queues_size())
    for (const auto& [tile, resource] : kJobs) farmers.add_queues()->set_tiletype(tile);
  for (EmployeeQueue& work : *farmers.mutable_queues()) {
    // Any single job may take all farmers. At level 3 each job allows 30, and with 12 at work 18
    // are idle.
    work.set_maxnum(total);
    busy += work.curnum();
  }
  farmers.set_totalfarmernum(total);
  farmers.set_validemployee(total - busy);
  return farmers;
}

void SendPost(Session& session) {
  Role& role = *session.role;
  protocol::TradingPostInfo post;
  *post.mutable_employeeinfo() = FarmersOf(role);
  // Without lands, the message has no entry for them.
  if (const int lands = LandsOf(session.practice.world, role)) {
    protocol::TradingPostTileInfo& land = *post.add_tileinfo();
    land.set_tiletype(TILE_LAND);
    land.set_num(lands);
  }
  session.Send(TRADING_POST_ACK, post);
}

// Sends the data without a request, because a bubble in the city shows whether farmers are idle.
void SendPostIfBuilt(Session& session) {
  if (LevelOf(*session.role, MainCity_Type_Trade)) SendPost(session);
}

// Replaces the whole assignment. Nothing is changed until all checks have passed, so a refused
// request leaves the farmers where they were.
void AssignFarmers(Session& session, const protocol::SetTradingPostEmployeeReq& request) {
  TradingPostEmployee& farmers = FarmersOf(*session.role);
  std::map<int, int> wanted;
  // 64 bits, so that large counts in a request can't overflow the sum and slip below the limit.
  int64_t busy = 0;
  for (const EmployeeQueue& work : request.queues()) {
    wanted[work.tiletype()] = work.curnum();
    busy += work.curnum();
    // A negative count would lower the sum and make room for too many farmers elsewhere.
    if (work.curnum() < 0) return session.Refuse(SET_TRADING_POST_EMPLOYEE_REQ, "Nobody can work there.");
  }
  if (busy > farmers.totalfarmernum())
    return session.Refuse(SET_TRADING_POST_EMPLOYEE_REQ, "You don't have that many farmers.");
  // A job that the request leaves out gets 0. With 30 farmers, a request for 20 on farms and 10 at
  // logging camps empties the other two jobs.
  for (EmployeeQueue& work : *farmers.mutable_queues()) work.set_curnum(wanted[work.tiletype()]);
  protocol::SetTradingPostEmployeeAck saved;
  *saved.mutable_employeeinfo() = FarmersOf(*session.role);
  // FarmersOf was called again for this answer, because the number of idle farmers depends on the
  // new assignment.
  session.Send(SET_TRADING_POST_EMPLOYEE_ACK, saved);
}
}  // namespace

std::map<int, int> FarmersAtWork(Role& role) {
  std::map<int, int> farmers;
  for (const EmployeeQueue& work : FarmersOf(role).queues())
    for (const auto& [tile, resource] : kJobs)
      if (tile == work.tiletype()) farmers[resource] = work.curnum();
  return farmers;
}

ANSWERS(TradingPost) {
  answers.atLogin.push_back(&SendPostIfBuilt);
  // A finished building may have raised the level and with it the number of farmers.
  answers.atDeed.push_back([](Session& session, const Deed& deed) {
    if (deed.kind == Deed::Build) SendPostIfBuilt(session);
  });
  answers.Add(TRADING_POST_REQ, &SendPost);
  answers.Add(SET_TRADING_POST_EMPLOYEE_REQ, &AssignFarmers);
}

}  // namespace practice
