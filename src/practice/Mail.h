#pragma once
#include "core/ItemList.h"
#include "practice/Session.h"

// Mails that the server writes to the players.
namespace practice {

void PostScouting(Session& session, const March& march);  // reports what the player's scout has found
// Sends a mail with items to the session's player.
void PostGift(Session& session, const std::string& title, const std::string& text, const ItemList& items);
// Also reaches offline players.
void PostGift(Practice& practice, Role& to, const std::string& title, const std::string& text, const ItemList& items);
// Sends a letter from the player to all players with the same home kingdom.
void PostLetter(Session& session, const std::string& title, const std::string& text);

}  // namespace practice
