#pragma once

// The battle in which a new player's game begins.
void End_Begin_Scripts();    // the plot follows, or the player's city
void Clear_Begin_Scripts();  // he has left it
void Opening_EnterCity();    // out of the opening's map, whatever it still shows
