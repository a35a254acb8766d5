#pragma once
#include "host/Held.h"

namespace protocol {
class ProExchangeStoreList;
class TurntableList;
}  // namespace protocol

// The feast of the titans: draws for what becomes a titan, and a store for what they bring beside it.
void Event_TitanFete_OpenPageSure();  // once what it draws and what it exchanges is there

// What the server tells of it comes by itself; others may hand it over or ask for it.
