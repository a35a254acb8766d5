#include "SceneMap/RebelPoints.h"

#include "host/Log.h"

using zgame::Note;

void worldmap_RebelPointChgRefresh(int) { Note(__func__); }
