#pragma once

// The forge, at one piece of gear.
void GearForge_OpenPage(int gearID);
