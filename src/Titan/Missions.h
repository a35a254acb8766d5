#pragma once

// The missions that awaken titans.
bool TitanTask_HasAvailableTask();
void TitanTask_OpenAwakenPage();
