#include "Cinematic/Scenes.h"

#include "host/Log.h"

using zgame::Note;

void Cinematic_Run() {}
void Cinematic_Clear() { Note(__func__); }
void Script_Trailer_InitSceneData() { Note(__func__); }
