#pragma once
#include <vector>

#include "UISystem/Changed.h"
#include "host/DataManager.h"
#include "host/Held.h"

namespace protocol {
class BaseTitanInfo;
}

// All titans. Owned or not, pages paint a titan as one value: who isn't owned stands at level 1 with one star, all his
// skills at level 1, and the power that he would have.
struct Titan {
  Held<protocol::BaseTitanInfo> info;
  zgame::DataRow row;
  bool own = false;
  int id() const;  // also of one whom the tables don't know
};
using TitanList = std::vector<Titan>;
Titan Titan_Get(int titanId);
extern Changed Titans_Changed;

bool Titan_IsSystemAvailable();                                    // the server has told which titans the player owns
zgame::DataRow Titan_GetStTitanData(int titanId);                  // none before that
Held<protocol::BaseTitanInfo> Titan_GetOwnTitanData(int titanId);  // empty when he doesn't own it

// The three lists: his own in the order of the titans' page; those whose pieces sufficed when he logged in; the rest, the
// best first.
TitanList Titan_GetOwnList();
TitanList Titan_GetReadyToComposeList();
TitanList Titan_GetNotOwnList();
TitanList Titan_ListOf(int kind);  // by ENUM_TITAN_
int Titan_GetOwnTitanCnt();
int Titan_GetReadyToComposeTitanCnt();
int Titan_GetNotOwnTitanCnt();

enum class TitanOrder { ById, ByPower, ByQuality, ByLevel, ByStars };
void Titan_SortOwnList(TitanOrder order);

// Damaged titans lack stamina.
TitanList Titan_GetRepairList();
bool Titan_HasRepairTitan();
bool Titan_HasRepairProg();  // a repair runs
int Titan_MostStamina(const Titan& titan);

void Titan_UpdateTitanData(const protocol::BaseTitanInfo& titan);  // one of his own, perhaps a new one
int64_t Titan_CalculatePower(const protocol::BaseTitanInfo& titan);
Held<protocol::BaseTitanInfo> Titan_GenerateFakeData(const zgame::DataRow& titan);  // by whom the power is told

void Titan_InitTitanData();                 // the titans that there are
void Titan_InitNotOwnData();                // who of them could be composed now
void Titan_InitTitanDataAfterSecWaveMsg();  // the login is complete

void Titan_OpenDetailPageByID(int titanId);

// Out of the titans' pages, to a building's menu in the city, or to where that soldier is trained. From the sea nobody gets
// there: a tip says so.
void Titan_LeaveFor(int buildingType);
void Titan_Train(int soldierType);
