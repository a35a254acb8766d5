#pragma once

// The treasures. The first list that arrives opens their page, and the raffle that belongs to the event, if one is given.
void Halidom_ListReq(int eventType = 0);
