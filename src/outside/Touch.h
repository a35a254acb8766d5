#pragma once

void UI_Touch_OpenPage();  // shows where the player touches
