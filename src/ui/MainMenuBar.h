#pragma once

void MainMenuBar_SwitchToMCState();
void MainMenuBar_SwitchToWMState();
int MainMenuBar_findLowestPriority();  // the building type that needs an upgrade most
