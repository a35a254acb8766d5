#pragma once
#include <optional>
#include <vector>

// The result page of a battle in the tower, shown after its replay or, if the player has skipped it, at once. The report of
// a floor that was won can be shared for diamonds.
void wildPVPFight_ShowTowerFightResult(bool isSkipFight, bool isShare = false, std::optional<int> shareDiomdeAward = {},
                                       std::optional<int> floor = {});
void SetShareBtnGray();
std::vector<int> GetShareDiomdeAward();  // the diamonds for sharing a report: empty or one number
void SetShareTowerLock(bool share);      // true: the report of the floor was shared
bool GetShareTowerLock();
std::optional<int> GetCurShareFloor();
