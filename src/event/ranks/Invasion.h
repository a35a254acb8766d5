#pragma once

// The invasion, and the boss, which stand on the world map.
void Event_InvadeOpen(bool isBoss = false);
