#pragma once

// The feast of the titans: draws for what becomes a titan, and a store for what they bring beside it.
void Event_TitanFete_OpenPageSure();  // once what it draws and what it exchanges is there
