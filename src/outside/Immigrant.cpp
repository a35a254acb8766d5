#include "outside/Immigrant.h"

#include "UISystem/UIManager.h"

int Immigrant_GetLastImmigrantType() { return 0; }
int64_t Immigrant_GetCurServerLimitPower(int) { return 0; }
void Immigrant_CloseImmigrantRequestPage() { UI_ClosePageLayerByName("UI/ui_teleport"); }
