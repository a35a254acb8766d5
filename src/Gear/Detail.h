#pragma once

namespace protocol {
class RuneInfoAck;
}

// One piece of the god hero's gear, with its runes. The page opens when the server has told of them (Gear/Replace.h).
void Gear_OpenDetailInfoPage(const protocol::RuneInfoAck& runes);
void Gear_RefreshDetailInfoPage(bool withBuffs = true);
void Gear_RefreshRuneDetailInfoPage();
