#pragma once
#include "core/ItemList.h"
#include "practice/Session.h"

namespace practice {

void PostScouting(Session& session, const March& march);  // what the player's scout has seen there
void PostGift(Session& session, const std::string& title, const std::string& text, const ItemList& items);  // to him
// To whoever it is, whether he plays at the moment or not.
void PostGift(Practice& practice, Role& to, const std::string& title, const std::string& text, const ItemList& items);
void PostLetter(Session& session, const std::string& title, const std::string& text);  // to all lords of the player's server

}  // namespace practice
