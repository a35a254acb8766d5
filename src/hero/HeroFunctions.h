#pragma once
#include <vector>

#include <google/protobuf/repeated_ptr_field.h>

namespace protocol {
class MiscFuncHeroList;
class PosHero;
}  // namespace protocol

// The formations of heroes that the server stores: for armies, monsters and the campaign (HERO_SLG_FORMATION, ...).

std::vector<int> Hero_GetHeroIDsByFormationType(int function);  // in the server's order
const google::protobuf::RepeatedPtrField<protocol::PosHero>& Hero_GetPlacesByFormationType(int function);
int Hero_GetHeroIDsByFormationTypeAndPos(int function, int place);  // positions start at 1; returns 0 for an empty one
std::vector<int> Hero_GetTitanIDsByFormationType(int function);
bool Hero_IsHeroHasFunction(int heroID, int function);

void Hero_AskForFunction(const protocol::MiscFuncHeroList& function);

// Returns the heroes of the army's formation that are in the city, the highest military rank first.
std::vector<int> Hero_GetCanSendHeroIDs();
