#pragma once
#include "host/Held.h"
#include "protobuf/sea3.pb.h"

// The player's season of sea battles: his rank in it, and the rounds that are held for that rank.

// What a round has for him now, and until when. Who signed up enters within two minutes after its start, and so long
// others may queue; whom the queue lets in has a minute more.
struct RoundWay {
  enum Way { Over, TooLate, SignUp, SignedUp, Queue, Queued, Enter } way = Over;
  int64_t until = 0;
};
RoundWay WayInto(const protocol::SeaPvPSceneList& round);

const Held<protocol::SeaPvPBattleEventInfo>& Event_SeaPVP_GetMsg();  // empty until the server has told
void Event_SeaPVP_SetMsg(Held<protocol::SeaPvPBattleEventInfo> season);
const protocol::SeaPvPSceneList& Event_SeaPVP_GetRound(int roundID);  // an empty one when it isn't held
void Event_SeaPVP_UpdateRound(const protocol::SeaPvPSceneList& round);
void Event_SeaPVP_CompareRounds();                     // the earliest first
int Event_SeaPVP_GetMatchRank();                       // for whom the rounds are held
const protocol::UserSignUpInfo& SeaQueue();            // the player's place in it
void SeaQueue_Ask(int operation, int roundID);         // SEA_PVP_SIGN_UP, ..._QUEUE or ..._LEAVE_QUEUE
int64_t Event_SeaPVP_GetCurrShowTipsRoundStartTime();  // of the round that the menu bar announces
int64_t Event_SeaPVP_GetQueueTime();                   // how long a round takes players after its start, in milliseconds

// What a battle, and a place in it, ask of the player.
constexpr int kSeaSenate = 21;
struct SeaEntry {
  bool all = false, noTroopsOut = false, enoughTroops = false, noFever = false;
};
struct SeaSignUp {
  bool all = false, senate = false, rank = false;
};
SeaEntry Event_SeaPVP_CanEnterFightField();
SeaSignUp Event_SeaPVP_CanReport();
bool Event_SeaPVP_IsSignedOneRound();  // he takes part in one round at a time
