#include "shopbag/ShopBag.h"

#include "host/Log.h"

using zgame::Note;

void ShopBag_RefreshDiamond() { Note(__func__); }
