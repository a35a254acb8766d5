#pragma once

// The feast of the titans, an event with draws for titan fragments and an exchange store.
void Event_TitanFete_OpenPageSure();  // does nothing until the prizes and the store have been received
