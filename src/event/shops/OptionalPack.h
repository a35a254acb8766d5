#pragma once

namespace protocol {
class OptionalPkgList;
}

// An event with packs for real money whose contents the player chooses.
void Event_CustomizeGiftOpen();
void Event_CustomizeGiftPopOpen(const protocol::OptionalPkgList& pack);  // opens the page where the player chooses
void Event_CustomizeGiftRefresg();                                       // requests the packs again if their page is open
