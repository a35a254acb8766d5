/*
 * Answers the request for the touch display with a log note alone.
 */
#include "outside/Touch.h"

#include "host/Log.h"

using zgame::Note;

void UI_Touch_OpenPage() { Note(__func__); }
