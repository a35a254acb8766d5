#include "Olympus/PopMenu.h"

#include "Olympus/Menu.h"
#include "host/Log.h"

// The menu of its commands isn't there yet, so a tap leads straight to what that menu leads to.
void Olympus_OpenPopMenu() { Olympus_OpenMenuPage(); }
void Olympus_OpenPopMenuInner() { zgame::Note(__func__); }
void Olympus_RefreshOlympusTitleUI() { zgame::Note(__func__); }
