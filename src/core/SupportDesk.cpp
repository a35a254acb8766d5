/*
 * Asks the device platform for the number of unread answers, once or at intervals. The count isn't
 * returned here.
 */
#include "core/SupportDesk.h"

#include "core/PlatformCommand.h"
#include "core/Schedule.h"
#include "host/Kept.h"
#include "host/Log.h"

namespace {
constexpr double kRefreshSeconds = 300;

Kept<int> refresh;  // runs on across logouts
}  // namespace

void Util_HelpshiftUpdateNewMessageCount() {
  zgame::Log("Util_HelpshiftUpdateNewMessageCount");
  SendPlatformCommand("HelpshiftNewMessageCount");
}

void Util_HelpshiftKeepCount() {
  Util_HelpshiftUpdateNewMessageCount();
  // The ID also shows that the schedule exists, since 0 is never a valid one. Later calls ask once
  // more but don't add a second schedule.
  if (!*refresh) refresh = AddSchedule(Util_HelpshiftUpdateNewMessageCount, kRefreshSeconds);
}
