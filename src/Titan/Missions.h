#pragma once

// A titan is awakened by missions; then he marches over the world map, and after a while another one can be awakened. The
// server tells how far that is.
bool TitanTask_HasAvailableTask();  // one to do, or to be rewarded for
void TitanTask_OpenAwakenPage();    // the missions, or until when he marches or sleeps
enum { kTitanMarches = 1, kTitanSleeps };
void TitanTask_ShowTitanMarchTimePage(int what);
void TitanTask_FocusMarchTitan();

// The open page of missions, and its parts.
void TitanTask_RefreshAwakenPage();
void TitanTask_RefreshProgressBar();
void TitanTask_RefreshTaskList();

// With all points he wakes: an effect, then he speaks.
void TitanTask_RefreshTitanTaskState();
void TitanTask_ShowFinishParticle();
void TitanTask_TriggerFinishTaskGuide();
