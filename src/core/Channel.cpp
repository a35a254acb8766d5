/*
 * Passes on the channel number that the host reports.
 */
#include "core/Channel.h"

#include "host/ZGUtils.h"

int gamestate_getChannelID() { return zgame::CZGUtils::GetVersionChannel(); }
