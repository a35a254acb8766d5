#include "event/WelcomeBack.h"

int Event_WelcomeBackRecomandServer() { return 0; }
