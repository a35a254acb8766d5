#pragma once

// The list of all gear that can be forged.
void Gear_RefreshForgeGodInfo();  // the god's level and experience
