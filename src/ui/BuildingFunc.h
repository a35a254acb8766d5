#pragma once

// The button that the next building menu highlights: 0 none, 1 upgrade, 2 function.
void BuildingFunc_Menu_SetNeedFocusMenuType(int button);
