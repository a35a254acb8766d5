#pragma once

namespace practice {

class Session;

// What a feature adds to an attribute of the city (DataFileCityAttributes), as a part of 1. It sends the bonuses anew when that
// changes.
using BonusFrom = double (*)(const Session& session, int attribute);
void Bonus_On(BonusFrom feature);

}  // namespace practice
