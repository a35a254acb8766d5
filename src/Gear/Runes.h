#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "host/DataManager.h"
#include "protobuf/rune4.pb.h"

// The player's runes, and those in the piece of gear that a page shows.

// All of them: by type, the best first.
const std::vector<protocol::RuneInfo>& Rune_GetRuneList();
int Rune_GetRuneCap();  // how many fit in
void Rune_SetRuneCap(int count);
void Rune_AddRuneByData(const protocol::RuneInfo& rune);
void Rune_UpdateRuneByData(const protocol::RuneInfo& rune);
void Rune_RemoveRuneByProtoID(int64_t uuid);

zgame::DataRow Rune_GetRuneData(int id);                        // of DataFileEquipmentRunes
const protocol::RuneInfo& Rune_GetRuneByProtoID(int64_t uuid);  // an empty one when he has none such; -1: the first
std::vector<protocol::RuneInfo> Rune_GetRuneByPos(int type);    // the free ones that fit gear of that type, the best first
int Rune_GetRuneCount(int id);
int Rune_GetRuneCountByPos(int type);
std::map<int, double> Rune_GetCurrRuneBuffMap(const protocol::RuneInfo& rune);  // its bonuses in percent, by attribute
int Rune_TypeForGear(int gearType);                                             // which runes fit

// Two orders, in which the first comes before the second: of all runes, and of those of a type, which begins with what sits
// in gear.
bool Rune_AllSort(const protocol::RuneInfo& one, const protocol::RuneInfo& other);
bool Rune_SortRune(const protocol::RuneInfo& one, const protocol::RuneInfo& other);

// The runes of a piece, as the server told them when its page was opened: its holes, its runes and what they give.
const protocol::RuneInfoAck& Rune_OfGear(int64_t protoID);
void Rune_KeepGear(const protocol::RuneInfoAck& runes);

// Those of the piece whose page is open.
const protocol::RuneInfoAck& Rune_OfShownGear();
void Rune_ShowGear(int64_t protoID);
std::vector<protocol::RuneInfo> Rune_GetEquipRuneList();
void Rune_SetEquipRuneList(const std::vector<protocol::RuneInfo>& runes);
void Rune_RestEquipRune();  // none is shown any more, and nothing is known of its runes

struct RuneBuff {
  int buffID = 0;      // an attribute
  double buffVal = 0;  // in percent
};
std::vector<RuneBuff> Rune_GetRuneBuffList();      // of its runes
std::vector<RuneBuff> Rune_GetRuneSuitBuffList();  // of its sets
std::vector<RuneBuff> Rune_SuitBuffsOf(const protocol::RuneInfoAck& gear);
using RuneBuffs = google::protobuf::RepeatedPtrField<protocol::ProBuff>;
void Rune_InitAllRunePropsBuff(const RuneBuffs& ofRunes, const RuneBuffs& ofSets);

// Four runes or more of one set and one high quality.
struct RuneSet {
  int cnt = 0, setID = 0, quality = 0;
  zgame::DataRow setData;
};
const std::vector<RuneSet>& Rune_GetRuneActiveList();
void Rune_InitRuneSet();  // works them out for the shown piece

void Rune_Ask(const protocol::RuneOpReq& request);
void Rune_SortChgReq();
void Rune_ComplexSucceed(const google::protobuf::RepeatedPtrField<protocol::RuneInfo>& runes);  // tells of the first
