#pragma once

namespace protocol {
class OptionalPkgList;
}

// Packs for money of which the player chooses the contents.
void Event_CustomizeGiftOpen();
void Event_CustomizeGiftPopOpen(const protocol::OptionalPkgList& pack);  // where he chooses
void Event_CustomizeGiftRefresg();                                       // asks anew for what an open page shows
