#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "UISystem/Widgets.h"
#include "protobuf/titan3.pb.h"

// The equipment of titans. A titan can wear one piece at each of four positions. Each piece has a quality, and some belong
// to a series. Changes of the player's pieces are reported with Titans_Changed.

// The player's pieces, the best first. Incomplete until a page has requested them (TitanEquip_AskForList).
const std::vector<protocol::TitanEquip>& TitanMain_GetEquipList();
void TitanEquip_AskForList(const Node& page);  // requests the list if it isn't known, and again when Outdated runs
protocol::TitanEquip TitanMain_GetEquipInfoByID(int64_t id);       // empty if the player doesn't own it
int TitanMain_GetEquipCountByID(int equipId);                      // the number of this kind, including equipped pieces
std::vector<protocol::TitanEquip> TitanEquip_WornBy(int titanId);  // sorted by position
bool TitanMain_SortEquipFunc(const protocol::TitanEquip& one, const protocol::TitanEquip& other);
void TitanMain_ReqWearByTitanID(int titanId);  // requests the equipment that the titan wears
void TitanEquip_Wear(int64_t pieceId, int titanId, bool on);

// A kind of titan equipment, from a row of DataFileTitanEquipment.
struct TitanEquipKind {
  int equipID = 0, pos = 0, quality = 0;
  int lineUpID = 0, series = 0;  // the crew that it suits, and its series; 0 for none
};
using TitanEquipKinds = std::vector<TitanEquipKind>;
const TitanEquipKinds& TitanMain_GetAllEquip();  // in the order of the table; the other lists start with the best
TitanEquipKinds TitanMain_GetAllEquipSortByQuality();
TitanEquipKinds TitanMain_GetEquipsByPos(int position);
TitanEquipKinds TitanMain_GetEquipsByQuality(int quality);
TitanEquipKinds TitanMain_GetEquipsBySeries(int series);
std::map<int, int> TitanMain_TitanEquipGetSuitInfoById(int series);  // equipment ID by position
bool TitanMain_SortAllEquipFunc(const TitanEquipKind& one, const TitanEquipKind& other);
void TitanMain_RefreshAllTitanEquip();  // reads the table again

// Return the levels of the senate and of the titan from which titans can wear equipment, and the senate's current level.
int TitanDetail_GetTitanEquipForgeLimitLevel();
int TitanDetail_GetTitanEquipCutPageLimitLevel();
int TitanDetail_GetCurSenateLevel();
bool TitanEquip_IsOpen();  // returns whether the senate has the required level
