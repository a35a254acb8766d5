#pragma once
#include <vector>

#include "UISystem/Changed.h"
#include "host/DataManager.h"
#include "host/Held.h"

namespace protocol {
class BaseTitanInfo;
}

// Titans are giants that fight in the player's armies. Pages use the same type for owned and other titans. A titan that the
// player doesn't own has level 1, one star, all skills at level 1, and the power that results from that.
struct Titan {
  Held<protocol::BaseTitanInfo> info;
  zgame::DataRow row;
  bool own = false;
  int id() const;  // works even if the titan isn't in the table
};
using TitanList = std::vector<Titan>;
Titan Titan_Get(int titanId);
extern Changed Titans_Changed;

bool Titan_IsSystemAvailable();                                    // returns whether the player's titans have been received
zgame::DataRow Titan_GetStTitanData(int titanId);                  // empty before the player's titans are received
Held<protocol::BaseTitanInfo> Titan_GetOwnTitanData(int titanId);  // empty if the player doesn't own the titan

// The three lists: the player's titans in the order of the titan page, titans for which the player had enough fragments at
// the login, and all others, the best first.
TitanList Titan_GetOwnList();
TitanList Titan_GetReadyToComposeList();
TitanList Titan_GetNotOwnList();
TitanList Titan_ListOf(int kind);  // ENUM_TITAN_...
int Titan_GetOwnTitanCnt();
int Titan_GetReadyToComposeTitanCnt();
int Titan_GetNotOwnTitanCnt();

enum class TitanOrder { ById, ByPower, ByQuality, ByLevel, ByStars };
void Titan_SortOwnList(TitanOrder order);

// Damaged titans have less than their highest stamina.
TitanList Titan_GetRepairList();
bool Titan_HasRepairTitan();
bool Titan_HasRepairProg();  // returns whether a titan is under repair
int Titan_MostStamina(const Titan& titan);

void Titan_UpdateTitanData(const protocol::BaseTitanInfo& titan);  // adds or replaces one of the player's titans
int64_t Titan_CalculatePower(const protocol::BaseTitanInfo& titan);
// Returns the data of a titan that the player doesn't own: level 1, one star and full stamina.
Held<protocol::BaseTitanInfo> Titan_GenerateFakeData(const zgame::DataRow& titan);

void Titan_InitTitanData();                 // reads the table of titans
void Titan_InitNotOwnData();                // finds the titans that can be composed now
void Titan_InitTitanDataAfterSecWaveMsg();  // builds the lists after the login

void Titan_OpenDetailPageByID(int titanId);

// Titan_LeaveFor closes the pages of titans and opens the menu of a building. During a sea battle, it only shows a tip.
// Titan_Train opens the training of a soldier or, if its building is missing, calls Titan_LeaveFor.
void Titan_LeaveFor(int buildingType);
void Titan_Train(int soldierType);
