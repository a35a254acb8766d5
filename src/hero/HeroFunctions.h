#pragma once
#include <vector>

#include <google/protobuf/repeated_ptr_field.h>

namespace protocol {
class MiscFuncHeroList;
class PosHero;
}  // namespace protocol

// What the server keeps heroes for (HERO_SLG_FORMATION, ...): the formations of the player's fights.

std::vector<int> Hero_GetHeroIDsByFormationType(int function);  // in the order in which the server told them
const google::protobuf::RepeatedPtrField<protocol::PosHero>& Hero_GetPlacesByFormationType(int function);
int Hero_GetHeroIDsByFormationTypeAndPos(int function, int place);  // from 1; 0 when nobody stands there
std::vector<int> Hero_GetTitanIDsByFormationType(int function);
bool Hero_IsHeroHasFunction(int heroID, int function);

void Hero_AskForFunction(const protocol::MiscFuncHeroList& function);

std::vector<int> Hero_GetCanSendHeroIDs();  // of the army's formation those who are in the city, the highest rank first
