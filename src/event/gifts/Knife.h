#pragma once

// The lottery of the theatre: knives thrown at a wheel.
void Knife_Open();
void Knife_OpenCheck();  // the event's knife page while that event is on, else the lottery

extern bool g_EventKnifeOpen;
bool FateKnife_HasFree();  // a free throw is left
void Knife_RefreshDiamond();
