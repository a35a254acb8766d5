#include "event/newcomer/GoldenAgeIntroduction.h"

#include "host/Log.h"

void GuideSpecialFunction_GoldenAgeShowActionProcess(bool) { zgame::Note(__func__); }
