#include "Cinematic/Naming.h"

#include "host/Log.h"

using zgame::Note;

void Cinematic_func_Begin_SetInputNameSuc(const std::string&) { Note(__func__); }
