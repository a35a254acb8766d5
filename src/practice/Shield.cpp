/*
 * Keeps the end times of a player's shield and veil in the role's records, and treats each as
 * active while its end is in the future. Items set these times, and a check in every frame clears
 * those that have passed. Each change sends the miscellaneous state again, to which
 * `AddCityStatus` contributes the current protection.
 */
#include "practice/Shield.h"

#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Bag.h"
#include "practice/Misc.h"

namespace practice {

protocol::UserShieldInfo& ShieldOf(Role& role) { return role.records.Of<protocol::UserShieldInfo>("shield"); }
int64_t& VeilOf(Role& role) { return role.records.Of<int64_t>("veilEnd"); }
bool HasShield(const Role& role) {
  return role.records.Of<protocol::UserShieldInfo>("shield").shieldend() > zgame::ServerTime();
}
bool HasVeil(const Role& role) { return role.records.Of<int64_t>("veilEnd") > zgame::ServerTime(); }

namespace {
void SendShield(Session& session) {
  session.Send(USER_SHIELD_NTF, ShieldOf(*session.role));
  SendMisc(session);
}

// The item's value is in seconds and the result in milliseconds: two items of 3600 give 7,200,000.
int64_t DurationOf(const zgame::DataRow& item, int count) { return item.GetInt64("INT_OpValue") * count * 1000; }
void RaiseShield(Session& session, const zgame::DataRow& item, int count) {
  ShieldOf(*session.role).set_shieldstart(zgame::ServerTime());
  // Counts from now, so a new shield replaces the time that was left.
  ShieldOf(*session.role).set_shieldend(zgame::ServerTime() + DurationOf(item, count));
  SendShield(session);
}
void VeilCity(Session& session, const zgame::DataRow& item, int count) {
  VeilOf(*session.role) = zgame::ServerTime() + DurationOf(item, count);
  SendMisc(session);
}

void EndExpired(Session& session) {
  Role& role = *session.role;
  // An end that isn't 0 but has passed is news to the game. The reset to 0 makes sure that it is
  // only sent once.
  if (VeilOf(role) && !HasVeil(role)) {
    VeilOf(role) = 0;
    SendMisc(session);
  }
  if (ShieldOf(role).shieldend() && !HasShield(role)) BreakShield(session);
}

void AddCityStatus(Session& session, protocol::SyncMisc& misc) {
  misc.set_citystatus(HasShield(*session.role) << CITY_STATUS_SHIELD | HasVeil(*session.role) << CITY_STATUS_ANTISCOUT);
}
}  // namespace

void BreakShield(Session& session) {
  ShieldOf(*session.role).Clear();
  SendShield(session);
}

ANSWERS(Shield) {
  Misc_On(&AddCityStatus);
  Item_On(ITEM_OP_SHIELD, &RaiseShield);
  Item_On(ITEM_OP_VEIL, &VeilCity);
  answers.atLogin.push_back(&SendShield);
  answers.everyFrame.push_back(&EndExpired);
}

}  // namespace practice
