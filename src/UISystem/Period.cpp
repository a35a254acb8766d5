#include "UISystem/Period.h"

#include "UISystem/UI.h"

bool UI_ShowPeriod(const Node& panel, int64_t begin, int64_t end, std::string_view titleKey, Action atEnd) {
  if (!titleKey.empty()) UI_Find<Text>(panel, "Title").setString(GetGameTextChar(titleKey));
  const TextBMFont timeLeft = UI_Find<TextBMFont>(panel, "TimeLeft");
  const LoadingBar bar = UI_Find<LoadingBar>(panel, "Bar");
  const double seconds = GetSecondsLeft(end);
  if (seconds <= 0) {
    timeLeft.stopTimer();
    timeLeft.setString(GetTimeLeftString(end));
    bar.stopTimer();
    bar.setPercent(100);
    return false;
  }
  timeLeft.addTimerEndEventListener(atEnd ? zgame::NodeHandler(std::move(atEnd)) : nullptr);
  timeLeft.startTimer(seconds);
  bar.startAutoTimePercent(begin, end);
  return true;
}
