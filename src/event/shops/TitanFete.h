#pragma once

// The feast of the titans, an event with draws for titan fragments. Each draw also brings an item that the event's store
// takes.
void Event_TitanFete_OpenPageSure();  // does nothing until the prizes and the store have been received
