#pragma once

// The event of the lucky cat.
void Event_LuckyCatAnimStop();  // the cat stands still, and what it has brought is shown

