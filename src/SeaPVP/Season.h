#pragma once
#include "host/Held.h"
#include "protobuf/sea3.pb.h"

// The player's season of sea battles: the rank and the rounds.

// What the player can do in a round now, and until when. Players who have signed up can enter during the first two minutes
// after the start. In this time others can queue. Players whom the queue lets in have one more minute.
struct RoundWay {
  enum Way { Over, TooLate, SignUp, SignedUp, Queue, Queued, Enter } way = Over;
  int64_t until = 0;
};
RoundWay WayInto(const protocol::SeaPvPSceneList& round);

const Held<protocol::SeaPvPBattleEventInfo>& Event_SeaPVP_GetMsg();  // empty until received
void Event_SeaPVP_SetMsg(Held<protocol::SeaPvPBattleEventInfo> season);
const protocol::SeaPvPSceneList& Event_SeaPVP_GetRound(int roundID);  // empty if there is no such round
void Event_SeaPVP_UpdateRound(const protocol::SeaPvPSceneList& round);
void Event_SeaPVP_CompareRounds();                     // sorts the rounds by their start
int Event_SeaPVP_GetMatchRank();                       // the rank for which the rounds are held
const protocol::UserSignUpInfo& SeaQueue();            // the last response about the queue, with the player's place in it
void SeaQueue_Ask(int operation, int roundID);         // SEA_PVP_SIGN_UP, SEA_PVP_QUEUE or SEA_PVP_LEAVE_QUEUE
int64_t Event_SeaPVP_GetCurrShowTipsRoundStartTime();  // the start of the round that the menu bar announces
int64_t Event_SeaPVP_GetQueueTime();  // how long players can enter or queue after the start of a round, in ms

constexpr int kSeaSenate = 21;  // the level of the senate that signing up requires
// The conditions for entering a battle and for signing up.
struct SeaEntry {
  bool all = false, noTroopsOut = false, enoughTroops = false, noFever = false;
};
struct SeaSignUp {
  bool all = false, senate = false, rank = false;
};
SeaEntry Event_SeaPVP_CanEnterFightField();
SeaSignUp Event_SeaPVP_CanReport();
// Returns whether the player has signed up for a round; only one is possible at a time.
bool Event_SeaPVP_IsSignedOneRound();
