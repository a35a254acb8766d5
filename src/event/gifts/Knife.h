#pragma once

// The lottery of the theatre: knives thrown at a wheel.
void Knife_Open();
void Knife_OpenCheck();  // the knives of fate while their event runs, else this one

extern bool g_EventKnifeOpen;
void Knife_RefreshDiamond();
