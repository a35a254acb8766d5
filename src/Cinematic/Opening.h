#pragma once
#include "Cinematic/Script.h"

// The battle at the start of a new player's game. It has four fights, and the script of each fight starts the next one.
extern Script g_script_begin_firstFight, g_script_begin_secondFight, g_script_begin_thirdFight, g_script_begin_fourthFight;

// Create the scripts, unless they exist. Init_Begin_Scripts starts with the last one, because a script contains the next
// one.
void initScript_Begin_FirstFight();
void initScript_Begin_SecondFight();
void initScript_Begin_ThirdFight();
void initScript_Begin_FourthFight();

void End_Begin_Scripts();    // starts the story (Plot.h) if the server has enabled it, else loads the player's city
void Clear_Begin_Scripts();  // called when the player has left the opening
void Opening_EnterCity();    // closes pages and dialogs, and loads the player's city
