/*
 * Shows a running period as a countdown with a bar, or as a ring. Both functions compare the end
 * with the server time, and for a period that is over they set the final state and return false.
 */
#include "UISystem/Period.h"

#include "UISystem/UI.h"
#include "host/Actions.h"

bool UI_ShowPeriod(const Node& panel, int64_t begin, int64_t end, std::string_view titleKey, Action atEnd) {
  if (!titleKey.empty()) UI_Find<Text>(panel, "Title").setString(GetGameTextChar(titleKey));
  const TextBMFont timeLeft = UI_Find<TextBMFont>(panel, "TimeLeft");
  const LoadingBar bar = UI_Find<LoadingBar>(panel, "Bar");
  const double seconds = GetSecondsLeft(end);
  if (seconds <= 0) {
    // A panel that is shown again may still have a timer from an earlier call, which would
    // overwrite the final values.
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

bool UI_ShowRing(const Node& place, int64_t begin, int64_t end) {
  const int64_t now = GetCurrServerTime();
  // Removes the ring of an earlier call, so that rings don't pile up.
  place.removeAllChildren();
  place.setVisible(end > now);
  if (!place.isVisible()) return false;
  const zgame::ProgressTimer ring = zgame::ProgressTimer::create("ui_fight_yellow.png");
  ring.setScale(0.85);
  ring.setPosition(place.getContentSize().width / 2, place.getContentSize().height / 2);
  place.addChild(ring);
  // With begin 0, end 10000 and now 2500, the ring starts at 25 percent and fills up in 7.5
  // seconds.
  const double passed = Percent(now - begin, end - begin);
  ring.runAction(zgame::Sequence(
      {zgame::ProgressFromTo(GetSecondsLeft(end), passed, 100), zgame::CallFunc([=] { place.setVisible(false); })}));
  return true;
}
