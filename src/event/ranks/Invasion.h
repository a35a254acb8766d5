#pragma once

// Opens the page of the invasion of the world map or, with `isBoss`, of the boss there.
void Event_InvadeOpen(bool isBoss = false);
