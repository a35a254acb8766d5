#pragma once

// Shows the heroes and soldiers of the current dungeon run; does nothing if the run has no heroes.
void Event_RoguelikeMain_OpenHeroPage();
