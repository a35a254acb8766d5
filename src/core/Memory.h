#pragma once

void Util_GCMemory();                   // gives memory that the game no longer needs back to the device
bool Util_IsBackGroundThreadRunning();  // the host's
