#pragma once

// The page of an invasion of the world map, also used for the boss there.
void Event_InvadeOpen(bool isBoss = false);
