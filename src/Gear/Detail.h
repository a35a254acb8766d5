#pragma once

namespace protocol {
class RuneInfoAck;
}

// The page of one piece of gear with its runes. Gear_RuneInfoREQ (Gear/Replace.h) requests the runes, and the response opens
// the page.
void Gear_OpenDetailInfoPage(const protocol::RuneInfoAck& runes);
void Gear_RefreshDetailInfoPage(bool withBuffs = true);
void Gear_RefreshRuneDetailInfoPage();
