#pragma once

// The page on which events sell packs for real money. These functions open and refresh it for g_eventEventDetail. List 0
// contains the event's own packs. Without packs, the page opens only with alsoEmpty.
void Event_PackageOpen(bool alsoEmpty = false, int list = 0);
void Event_PackageRefresh(int list = 0);

// Requests a list of packs and opens it on this page, under the name and with the end time of the event.
void Event_GotoPacks(int eventType, int list);
