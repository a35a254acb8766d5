#pragma once

// The suits of gear.
void Gear_RefreshSuitListGodInfo();  // the god's level and experience
