#pragma once

void Knife_Open();
void Knife_OpenCheck();  // the event's knife page while that event is on, else the lottery
