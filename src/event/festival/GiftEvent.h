#pragma once

// The event of gifts: what the player sends to others earns points, and they fill chests.
void EventSend_Open();
void EventSend_NeedRefresh();  // asks anew for what its open page shows: a gift has been sent
