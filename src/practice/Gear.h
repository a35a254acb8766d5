#pragma once
#include "practice/Session.h"
#include "protobuf/gear2.pb.h"
#include "protobuf/gear3.pb.h"
#include "protobuf/rune4.pb.h"

// The god hero's gear, his god's level and his runes.
namespace practice {

struct GearStore {
  protocol::EquipmentList gear;
  protocol::ProEquipProg forge;
  protocol::EquipChgPlansNtf plans;
  protocol::RuneList runes;
  protocol::SyncGodInfo god;
  int lastID = 0;  // of a piece or a rune
};
void Keep(Saved& saved, GearStore& store);
GearStore& GearOf(Session& session);  // a new lord has little of it, and who has played for long a bit of everything

protocol::ProEquipment* FindGear(Session& session, int64_t id);  // null when he has no such piece
void TellGear(Session& session, const protocol::ProEquipment& gear, int change);
protocol::ProEquipment MakeGear(GearStore& store, int gearID);
void AddRune(GearStore& store, int id);
void GiveRune(Session& session, int id);  // or its dust, when there is no room

}  // namespace practice
