#pragma once

// The page on which events sell packs for money. The openers show it for the event whose detail came last, with the packs
// of that list or else the event's own.
void Event_PackageOpen(bool alsoEmpty = false, int list = 0);
void Event_PackageRefresh(int list = 0);

// The page of a store that is no event of its own. It has the name and the end of that event.
void Event_GotoPacks(int eventType, int list);
