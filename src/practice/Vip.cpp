// Purchases give VIP points, which raise the VIP level.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "practice/Session.h"
#include "protobuf/shop2.pb.h"

namespace practice {
namespace {
// The stored points are only the progress toward the next level, not a lifetime total.
void AddVipPoints(Session& session, const protocol::IAPPackageInfo& pack) {
  constexpr int kPointsPerLevel = 100;
  protocol::VIPNtfInfo& vip = *session.role->user.mutable_vip();
  vip.set_curpoint(vip.curpoint() + pack.vipexp());
  const int before = vip.curlevel();
  // One purchase can raise several levels: 20 points plus 250 make 270, thus two levels and 70
  // points left. Without a table row for the next level, points just add up.
  while (vip.curpoint() >= kPointsPerLevel && GetGameData(DataFileVIP, vip.curlevel() + 1)) {
    vip.set_curpoint(vip.curpoint() - kPointsPerLevel);
    vip.set_curlevel(vip.curlevel() + 1);
  }
  if (vip.curlevel() > before) session.Send(USER_INFO_NTF, session.role->user);
}
}  // namespace

ANSWERS(Vip) { answers.atPurchase.push_back(&AddVipPoints); }

}  // namespace practice
