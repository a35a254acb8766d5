#pragma once

extern bool g_EventReinforceOpen;  // true during the event in which reinforcements of allies strengthen a city
