#pragma once

// The storeroom of the gear.
void Gear_RefreshBagGodInfo();  // the god's level and experience
