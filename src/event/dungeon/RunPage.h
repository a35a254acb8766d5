#pragma once

// The page of a run through the dungeon.
void Event_RoguelikeMain_RefreshItem();  // its coins
