#include "event/newcomer/GoldenAge.h"

bool Event_GoldenAge_IsGuideReaded() { return true; }
