#include "hero/SkillPages.h"

#include "host/Log.h"

using zgame::Note;

void Hero_Detail_OpenSkillNormal() { Note(__func__); }
void Hero_Detail_PlaySkillLvupEffect() { Note(__func__); }
