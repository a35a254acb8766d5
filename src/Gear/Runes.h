#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "host/DataManager.h"
#include "protobuf/rune4.pb.h"

// The player's runes, and the runes in the piece of gear on the open page.

// All runes of the player, sorted by type, the highest quality first.
const std::vector<protocol::RuneInfo>& Rune_GetRuneList();
int Rune_GetRuneCap();  // how many runes the player can store
void Rune_SetRuneCap(int count);
void Rune_AddRuneByData(const protocol::RuneInfo& rune);
void Rune_UpdateRuneByData(const protocol::RuneInfo& rune);
void Rune_RemoveRuneByProtoID(int64_t uuid);

zgame::DataRow Rune_GetRuneData(int id);                        // a row of DataFileEquipmentRunes
const protocol::RuneInfo& Rune_GetRuneByProtoID(int64_t uuid);  // an empty rune if unknown; -1 returns the first one
std::vector<protocol::RuneInfo> Rune_GetRuneByPos(int type);    // the free runes of a type, the highest quality first
int Rune_GetRuneCount(int id);
int Rune_GetRuneCountByPos(int type);
std::map<int, double> Rune_GetCurrRuneBuffMap(const protocol::RuneInfo& rune);  // the bonuses in percent, by attribute
int Rune_TypeForGear(int gearType);                                             // the type of the runes that fit

// Return whether the first rune comes before the second: in the list of all runes, and in the list of one type, which starts
// with the runes that are in gear.
bool Rune_AllSort(const protocol::RuneInfo& one, const protocol::RuneInfo& other);
bool Rune_SortRune(const protocol::RuneInfo& one, const protocol::RuneInfo& other);

// The holes, runes and bonuses of a piece, as last received. Empty if they must be requested first.
const protocol::RuneInfoAck& Rune_OfGear(int64_t protoID);
void Rune_KeepGear(const protocol::RuneInfoAck& runes);

// The runes of the piece whose page is open.
const protocol::RuneInfoAck& Rune_OfShownGear();
void Rune_ShowGear(int64_t protoID);
std::vector<protocol::RuneInfo> Rune_GetEquipRuneList();
void Rune_SetEquipRuneList(const std::vector<protocol::RuneInfo>& runes);
void Rune_RestEquipRune();  // called when the page has closed; forgets the runes of its piece

struct RuneBuff {
  int buffID = 0;      // an attribute
  double buffVal = 0;  // in percent
};
std::vector<RuneBuff> Rune_GetRuneBuffList();      // the bonuses of the single runes in the shown piece
std::vector<RuneBuff> Rune_GetRuneSuitBuffList();  // the bonuses of its rune sets
std::vector<RuneBuff> Rune_SuitBuffsOf(const protocol::RuneInfoAck& gear);
using RuneBuffs = google::protobuf::RepeatedPtrField<protocol::ProBuff>;
void Rune_InitAllRunePropsBuff(const RuneBuffs& ofRunes, const RuneBuffs& ofSets);

// At least four runes of one set with the same high quality.
struct RuneSet {
  int cnt = 0, setID = 0, quality = 0;
  zgame::DataRow setData;
};
const std::vector<RuneSet>& Rune_GetRuneActiveList();
void Rune_InitRuneSet();  // finds the sets of the shown piece

void Rune_Ask(const protocol::RuneOpReq& request);
void Rune_SortChgReq();
// Shows a banner with the name of the first composed rune.
void Rune_ComplexSucceed(const google::protobuf::RepeatedPtrField<protocol::RuneInfo>& runes);
