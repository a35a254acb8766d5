#pragma once

// The page on which events sell packs for real money. These functions open and refresh it for g_eventEventDetail. `list` is
// a list of packs; 0 for the event's own. Without packs, the page opens only with alsoEmpty.
void Event_PackageOpen(bool alsoEmpty = false, int list = 0);
void Event_PackageRefresh(int list = 0);

// Requests a list of packs and opens it on this page, under the name and with the end time of the event.
void Event_GotoPacks(int eventType, int list);
