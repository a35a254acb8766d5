#pragma once

void Util_GCMemory();                   // returns unused memory to the device
bool Util_IsBackGroundThreadRunning();  // returns whether a thread of the host is running
