#pragma once

// The dungeon that is new with each run.
void Event_RoguelikeMain_RefreshItem();
