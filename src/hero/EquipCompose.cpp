#include "hero/EquipCompose.h"

#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

void Hero_EquipCompose_Open(int, int, int) { NotAvailable(__func__); }
void Hero_EquipCompose_Refresh() { Note(__func__); }
void Hero_EquipCompose_PlayLvupEffect() { Note(__func__); }
