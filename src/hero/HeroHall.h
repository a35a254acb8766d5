#pragma once

void Hero_Hall_Open(int tab = 1, int bagTab = 1);
