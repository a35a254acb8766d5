#pragma once

// Loads and releases the images, sprite sheets and animated sprites of each scene, and its images for day and night.

void LoadUserProgramShaders();  // only the first call has an effect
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

// Returns whether the game shows the night now. On the map of a top battle it is always night, unless the game can't show
// the night or the festival of the longest night shows the day.
bool CheckCurrentTimeInNight(bool topBattle = false);
void CheckNightResourceAllOK();  // checks whether the game can show the night
void LoadResource_SetNightViewEnable(bool on);
bool LoadResource_IsNightViewEnable();

// A scene changes between day and night in two steps of its load. The first function releases the old images and returns
// whether the second one must load others.
bool SwitchTheDayNightSenseOfSightClear();
void SwitchTheDayNightSenseOfSightLoad(bool mustLoad = true);
bool SwitchTheDayNightSenseOfSightClearWild();
void SwitchTheDayNightSenseOfSightLoadWild(bool mustLoad = true);
void SetFirstLoadDayNightResWild(bool first);  // true: the next load of each scene loads its images in any case
