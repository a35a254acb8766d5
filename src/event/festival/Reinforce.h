#pragma once

extern bool g_EventReinforceOpen;  // allies' reinforcements strengthen a city
