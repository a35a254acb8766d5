/*
 * Compares the stored time of the next online chest with the server's clock; equality counts as
 * due.
 */
#include "event/OnLinePacket.h"

#include "core/Host.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/Log.h"

bool OnLinePacket_NeedShow() { return GetAccountData().GetInt64Param(Account::NextOnlineChestTime) <= GetCurrServerTime(); }
void OnLinePacket_CanGet() { zgame::Note("OnLinePacket_CanGet"); }
