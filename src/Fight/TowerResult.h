#pragma once
#include <optional>
#include <vector>

// How a fight in the tower has ended, after its replay or, when the player skipped it, at once. The report of a floor
// that was won can be shared for diamonds.
void wildPVPFight_ShowTowerFightResult(bool isSkipFight, bool isShare = false, std::optional<int> shareDiomdeAward = {},
                                       std::optional<int> floor = {});
void SetShareBtnGray();
std::vector<int> GetShareDiomdeAward();  // none or one
void SetShareTowerLock(bool share);      // the floor's report was shared
bool GetShareTowerLock();
std::optional<int> GetCurShareFloor();
