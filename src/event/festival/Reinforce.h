#pragma once

extern bool g_EventReinforceOpen;  // reinforcements of allies strengthen a city
