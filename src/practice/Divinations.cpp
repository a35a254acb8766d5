// Divinations in the bath house, which bring the player constellations.
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Enum/Progress.h"
#include "host/Clock.h"
#include "practice/Queues.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "practice/Stars.h"
#include "protobuf/gear3.pb.h"

namespace practice {
namespace {
using protocol::StarEquipProg;
// Each set owns six consecutive constellation IDs: 1 to 6 for set 1, 7 to 12 for set 2.
constexpr int kPlaces = 4, kStarsOfSet = 6;
// Four hours in milliseconds.
constexpr int64_t kLasts = 4 * 3'600'000;

// Fills the list up to its four places on first use, so the other functions can count on all of
// them. The index starts at 1, since list_size already includes the new place.
protocol::StarEquipProgNtf& PlacesOf(Session& session) {
  auto& places = session.role->records.Of<protocol::StarEquipProgNtf>("Divinations");
  while (places.list_size() < kPlaces) {
    StarEquipProg& place = *places.add_list();
    place.set_index(places.list_size());
    place.set_status(STAR_PROG_ENUM_STATUS_IDLE);
  }
  return places;
}

void SendPlaces(Session& session) { session.Send(STAR_EQUIP_PROG_NTF, PlacesOf(session)); }
void SendPlace(Session& session, const StarEquipProg& place) {
  protocol::StarEquipProgChgNtf change;
  *change.mutable_prog() = place;
  session.Send(STAR_EQUIP_PROG_CHG_NTF, change);
}

// Points into the stored list, so changes through it are kept. Null means that nothing runs.
StarEquipProg* Running(Session& session) {
  auto& places = *PlacesOf(session).mutable_list();
  const auto runs = std::ranges::find(places, STAR_PROG_ENUM_STATUS_RUNNING, &StarEquipProg::status);
  return runs == places.end() ? nullptr : &*runs;
}

// Starts the next waiting divination. Only one runs at a time.
void StartNext(Session& session) {
  if (Running(session)) return;
  // The order is that of the places, not of the requests: if 2 and 4 wait, 2 runs first.
  for (StarEquipProg& place : *PlacesOf(session).mutable_list()) {
    if (place.status() != STAR_PROG_ENUM_STATUS_WAITING) continue;
    place.set_status(STAR_PROG_ENUM_STATUS_RUNNING);
    place.set_starttime(zgame::DeviceTime());
    place.set_endtime(zgame::DeviceTime() + kLasts);
    return SendPlace(session, place);
  }
}

void Clear(Session& session, StarEquipProg& place) {
  // Clear resets the index too, so it is saved and put back.
  const int index = place.index();
  place.Clear();
  place.set_index(index);
  place.set_status(STAR_PROG_ENUM_STATUS_IDLE);
  SendPlace(session, place);
}

// Permits three changes: an idle place can be filled, a waiting or running one cancelled, a
// finished one emptied for its star. Other combinations are refused.
void Operate(Session& session, const protocol::StarEquipProgReq& request) {
  if (request.index() < 1 || request.index() > kPlaces)
    return session.Refuse(STAR_EQUIP_PROG_REQ, "There is no such place.");
  StarEquipProg& place = *PlacesOf(session).mutable_list(request.index() - 1);
  const bool isIdle = place.status() == STAR_PROG_ENUM_STATUS_IDLE, hasEnded = place.status() == STAR_PROG_ENUM_STATUS_FIN;
  if (request.optype() == STAR_PROG_OPTYPE_ADD && isIdle) {
    place.set_settype(request.settype());
    place.set_status(STAR_PROG_ENUM_STATUS_WAITING);
    SendPlace(session, place);
  } else if (request.optype() == STAR_PROG_OPTYPE_DEL && !isIdle && !hasEnded) {
    Clear(session, place);
  } else if (request.optype() == STAR_PROG_OPTYPE_GET && hasEnded) {
    // The star must be given before Clear wipes its ID and level.
    GiveStar(session, place.confid(), place.starlv());
    Clear(session, place);
  } else {
    return session.Refuse(STAR_EQUIP_PROG_REQ, "The stars can't do this now.");
  }
  // A divination just added starts at once if none runs, and cancelling the running one lets the
  // next begin.
  StartNext(session);
}

// Ends the running divination when its time is over. The place stays occupied until the player
// collects the star, but the next waiting one starts right away.
void FinishDivination(Session& session) {
  StarEquipProg* place = Running(session);
  if (!place || place->endtime() > zgame::DeviceTime()) return;
  place->set_status(STAR_PROG_ENUM_STATUS_FIN);
  // The end time serves as the source of chance. For set 2 and an end at 10,000,000 ms, 10,000 % 6
  // is 4, so the ID is 6 + 1 + 4 = 11; below, 1428 % 3 is 0, which gives star level 1. A speed-up
  // moves the end and so can change the result.
  place->set_confid((place->settype() - 1) * kStarsOfSet + 1 + static_cast<int>(place->endtime() / 1000 % kStarsOfSet));
  place->set_starlv(1 + static_cast<int>(place->endtime() / 7000 % 3));
  place->set_level(1);
  SendPlace(session, *place);
  StartNext(session);
}

// Needs no ID, as only one divination runs. The end may land in the past; FinishDivination notices
// it at its next call.
bool Hurry(Session& session, int, int64_t milliseconds) {
  StarEquipProg* place = Running(session);
  if (!place) return false;
  place->set_endtime(place->endtime() - milliseconds);
  SendPlace(session, *place);
  return true;
}
}  // namespace

ANSWERS(Divinations) {
  Queue_On(enProgType_Constellation, &Hurry);
  answers.atLogin.push_back(&SendPlaces);
  answers.everyFrame.push_back(&FinishDivination);
  answers.Add(STAR_EQUIP_PROG_REQ, &Operate);
}

}  // namespace practice
