#pragma once

// The feast of the titans: draws for what becomes a titan, and a store for what they bring beside it.
void Event_TitanFete_OpenPageSure();   // once what it draws and what it exchanges is there
void Event_TitanFete_RewardAnimEnd();  // a pop-up of prizes is over: its draw buttons are free again
