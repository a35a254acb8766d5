/*
 * Asks the C library to give back free heap memory, and the host about its background thread.
 */
#include "core/Memory.h"

#include <malloc.h>

#include "core/Host.h"
#include "host/GameLogic.h"
#include "host/Log.h"

void Util_GCMemory() {
  malloc_trim(0);
  zgame::Note(__func__);
}

bool Util_IsBackGroundThreadRunning() { return GetGameLogicManager().IsBackGroundThreadRunning(); }
