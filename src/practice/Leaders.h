#pragma once
#include "practice/Map.h"

namespace practice {

// Computer players without a city on the map. They appear in events and in the arena, for example as leaders of rankings or
// as teammates.
inline constexpr Lord kLeaders[] = {{911, "Kora", "OAK", 0, 2, 5, 9400}, {912, "Milo", "OAK", 0, 1, 6, 8200}},
                      kFriends[] = {{913, "Thais", "PRC", 1, 2, 5, 9400}, {914, "Leon", "PRC", 1, 1, 6, 8200}},
                      kOthers[] = {{921, "Phoebe", "OAK", 0, 1, 1, 8000}, {922, "Damon", "OAK", 0, 2, 2, 7750},
                                   {923, "Iris", "OAK", 0, 3, 3, 7500},   {924, "Nikias", "OAK", 0, 1, 4, 7250},
                                   {925, "Kleio", "OAK", 0, 2, 5, 7000},  {926, "Solon", "OAK", 0, 3, 6, 6750},
                                   {927, "Rhea", "OAK", 0, 1, 7, 6500},   {928, "Lykos", "OAK", 0, 2, 8, 6250},
                                   {929, "Dora", "OAK", 0, 3, 1, 6000},   {930, "Theron", "OAK", 0, 1, 2, 5750},
                                   {931, "Zoe", "OAK", 0, 2, 3, 5500},    {932, "Kreon", "OAK", 0, 3, 4, 5250},
                                   {933, "Anthea", "OAK", 0, 1, 5, 5000}, {934, "Drakon", "OAK", 0, 2, 6, 4750},
                                   {935, "Lydia", "OAK", 0, 3, 7, 4500}};
const Lord* LordNamed(std::string_view name);  // null if no computer player has this name

}  // namespace practice
