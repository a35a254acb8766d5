#pragma once

// The gift event: the player earns points by sending gifts to others. The points fill chests.
void EventSend_Open();
void EventSend_NeedRefresh();  // requests the data of the page again, if it is open
