#pragma once
#include <string>

// What the growing city asks for, and pays when it is done.
int CityTask_GetFinished();  // the first one whose reward waits; 0 for none
void CityTask_Claim(int task);
std::string CityTask_GetText(int task);  // what it asks for, or that it is done
