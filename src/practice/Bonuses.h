#pragma once

namespace protocol {
class UserBonus;
}

namespace practice {

class Session;

// What a feature adds to an attribute of the city (DataFileCityAttributes), as a part of 1. It sends the bonuses anew when that
// changes.
using BonusFrom = double (*)(const Session& session, int attribute);
void Bonus_On(BonusFrom feature);

protocol::UserBonus BonusesOf(const Session& session);
void SendBonuses(Session& session);  // whenever they change

}  // namespace practice
