#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "UISystem/Widgets.h"
#include "protobuf/titan3.pb.h"

// What titans wear: four positions, each for a piece of a quality, perhaps of a series. A change of the player's pieces is a
// change of his titans: Titans_Changed.

// The player's pieces, the best first. They come when somebody asks for them.
const std::vector<protocol::TitanEquip>& TitanMain_GetEquipList();
void TitanEquip_AskForList(const Node& page);                      // which shows it, unless it is here
protocol::TitanEquip TitanMain_GetEquipInfoByID(int64_t id);       // an empty one when it isn't his
int TitanMain_GetEquipCountByID(int equipId);                      // of that kind, the worn ones too
std::vector<protocol::TitanEquip> TitanEquip_WornBy(int titanId);  // by position
bool TitanMain_SortEquipFunc(const protocol::TitanEquip& one, const protocol::TitanEquip& other);
void TitanMain_ReqWearByTitanID(int titanId);  // the server tells again what he wears
void TitanEquip_Wear(int64_t pieceId, int titanId, bool on);

// The kinds that there are.
struct TitanEquipKind {
  int equipID = 0, pos = 0, quality = 0;
  int lineUpID = 0, series = 0;  // a crew that it suits, and its series; 0 for none
};
using TitanEquipKinds = std::vector<TitanEquipKind>;
const TitanEquipKinds& TitanMain_GetAllEquip();  // in the order of the table; the others tell the best first
TitanEquipKinds TitanMain_GetAllEquipSortByQuality();
TitanEquipKinds TitanMain_GetEquipsByPos(int position);
TitanEquipKinds TitanMain_GetEquipsByQuality(int quality);
TitanEquipKinds TitanMain_GetEquipsBySeries(int series);
std::map<int, int> TitanMain_TitanEquipGetSuitInfoById(int series);  // the kind for each position
bool TitanMain_SortAllEquipFunc(const TitanEquipKind& one, const TitanEquipKind& other);
void TitanMain_RefreshAllTitanEquip();  // reads the table again

// From which levels of the senate and of a titan on he can wear any.
int TitanDetail_GetTitanEquipForgeLimitLevel();
int TitanDetail_GetTitanEquipCutPageLimitLevel();
int TitanDetail_GetCurSenateLevel();
bool TitanEquip_IsOpen();  // the senate has reached its level
