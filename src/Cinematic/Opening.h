#pragma once
#include "Cinematic/Script.h"

// The battle in which a new player's game begins: four fights, each of which leads to the next.
extern Script g_script_begin_firstFight, g_script_begin_secondFight, g_script_begin_thirdFight, g_script_begin_fourthFight;

// Each makes its script, once. Init_Begin_Scripts makes them all, from the last to the first.
void initScript_Begin_FirstFight();
void initScript_Begin_SecondFight();
void initScript_Begin_ThirdFight();
void initScript_Begin_FourthFight();

void End_Begin_Scripts();    // the plot follows, or the player's city
void Clear_Begin_Scripts();  // he has left it
void Opening_EnterCity();    // out of the opening's map, whatever it still shows
