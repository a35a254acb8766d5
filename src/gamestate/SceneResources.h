#pragma once

// The images, sprite sheets, animated sprites and shaders that each scene needs, and the looks of day and night.

void LoadUserProgramShaders();  // once a run
void LoadDefaultResource();
void LoadDefaultResourceInGame();
void LoadFightPlistResource();
void ClearFightPlistResource();
void LoadFightParticle();
void LoadMapTrailerPlistResource();
void ClearMapTrailerPlistResource();
void LoadBeginMapPlistResource();
void ClearBeginMapPlistResource();
void ClearBeginMapLoadResource();
void LoadBeginMapBSpriteResource();
void ClearBeginMapBSpriteResource();
void LoadWildArmatureResource();
void ClearWildArmatureResource();
void LoadWildBSpriteResource();
void ClearWildBSpriteResource();
void LoadWildPlistResource();
void ClearWildPlistResource();
void LoadGeneralBattlePlistResource();
void ClearGeneralBattlePlistResource();
void ClearSomeResNotUseInWildMap();
void ClearActorManagerResource();

// Whether scenes are shown at night now. The map of the top battle always lies in the dark once its files are there.
bool CheckCurrentTimeInNight(bool topBattle = false);
void CheckNightResourceAllOK();  // looks whether all files of the night are on the device
void LoadResource_SetNightViewEnable(bool on);
bool LoadResource_IsNightViewEnable();

// A scene changes its look in two steps of its loading: the first drops the look that no longer fits and answers whether
// the second must load one.
bool SwitchTheDayNightSenseOfSightClear();
void SwitchTheDayNightSenseOfSightLoad(bool mustLoad = true);
bool SwitchTheDayNightSenseOfSightClearWild();
void SwitchTheDayNightSenseOfSightLoadWild(bool mustLoad = true);
void SetFirstLoadDayNightResWild(bool first);  // the next loading of either scene loads a look in any case
