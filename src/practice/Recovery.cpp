// Points that come back with time, also while their player is away.
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Session.h"

namespace practice {
namespace {
constexpr int64_t kPoint = 300'000;  // for each

void Recover(Session& session) {
  Role& role = *session.role;
  const int64_t now = zgame::ServerTime(), points = role.recovered ? (now - role.recovered) / kPoint : 0;
  if (role.recovered && points <= 0) return;
  role.recovered = role.recovered ? role.recovered + points * kPoint : now;
  bool changed = false;
  for (const auto& [resource, most] :
       {std::pair<int, const char*>{RES_REBEL_POINT, "REBEL_POINT_RECOVER_MAX"}, {RES_ACTION, "ACION_POINT_RECOVER_MAX"}}) {
    const int64_t missing = std::min(GetConstInt(most) - role.Amount(resource), points);
    if (missing <= 0) continue;
    role.Add(resource, missing);
    changed = true;
  }
  if (changed) session.Send(SYNC_RES_NTF, role.resources);
}
}  // namespace

ANSWERS(Recovery) { answers.everyFrame.push_back(&Recover); }

}  // namespace practice
