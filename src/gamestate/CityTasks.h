#pragma once
#include <string>

// The tasks of the city, such as raising a building to a level. Each gives a reward.
int CityTask_GetFinished();  // returns the first task whose reward can be claimed; 0 for none
void CityTask_Claim(int task);
std::string CityTask_GetText(int task);  // returns the goal, or that it is reached
