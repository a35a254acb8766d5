#include "hero/SLGLvup.h"

#include "host/Log.h"
#include "outside/NotAvailable.h"

void Hero_SLGLvup_Open(int) { NotAvailable(__func__); }
void Hero_SLGLvup_Close() {}
void Hero_SLGLvup_PlayLvupEffect() { zgame::Note(__func__); }
