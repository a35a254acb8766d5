#pragma once

// Missions awaken a titan, which then marches over the world map to the player's city. After a while, another titan can be
// awakened. The server sends the current status.
bool TitanTask_HasAvailableTask();  // returns whether the player can complete a mission or claim its reward
void TitanTask_OpenAwakenPage();  // opens the missions, or the time until the titan arrives or the next one can be awakened
enum { kTitanMarches = 1, kTitanSleeps };
void TitanTask_ShowTitanMarchTimePage(int what);
void TitanTask_FocusMarchTitan();

// Refresh the open page of missions or one of its parts.
void TitanTask_RefreshAwakenPage();
void TitanTask_RefreshProgressBar();
void TitanTask_RefreshTaskList();

// When the player has all points, the titan awakens: an effect plays, then the titan speaks.
void TitanTask_RefreshTitanTaskState();
void TitanTask_ShowFinishParticle();
void TitanTask_TriggerFinishTaskGuide();
