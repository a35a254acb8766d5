#pragma once
#include "practice/Session.h"
#include "protobuf/gear2.pb.h"
#include "protobuf/gear3.pb.h"
#include "protobuf/rune4.pb.h"

// The gear and the runes of the god hero, and the level of the player's god.
namespace practice {

struct GearStore {
  protocol::EquipmentList gear;
  protocol::ProEquipProg forge;
  protocol::EquipChgPlansNtf plans;
  protocol::RuneList runes;
  protocol::SyncGodInfo god;
  int lastID = 0;  // the last ID of a piece or rune
};
void Keep(Saved& saved, GearStore& store);
GearStore& GearOf(Session& session);  // the first call fills it, with more for grown players, and gives materials

protocol::ProEquipment* FindGear(Session& session, int64_t id);  // null if the player doesn't have this piece
void TellGear(Session& session, const protocol::ProEquipment& gear, int change);
protocol::ProEquipment MakeGear(GearStore& store, int gearID);
void AddRune(GearStore& store, int id);
void GiveRune(Session& session, int id);  // or its dust, if there is no room

}  // namespace practice
