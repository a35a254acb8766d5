#include "Cinematic/CityLife.h"

#include "host/Log.h"

using zgame::Note;

void City_Cinematic_NormalScript() { Note(__func__); }
void City_Cinematic_Run() {}
void City_Cinematic_StartMoveToPark(int) { Note(__func__); }
void City_Cinematic_RefreshBuildSoldier() { Note(__func__); }
void City_Cinematic_SetCameraMoveTeamID(int, int) { Note(__func__); }
void City_Cinematic_Clear() { Note(__func__); }
void City_Cinematic_ClearAll() { Note(__func__); }
