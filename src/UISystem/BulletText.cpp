/*
 * Sends short texts across the screen in horizontal lanes, with separate lanes and a separate
 * queue for each type. BulletTextSystem_InitData must come first, because texts for an unknown
 * type are dropped. BulletTextSystem_ShotText starts a text if a lane is free and queues it
 * otherwise, and the update that runs every second retries the front of each queue. The page does
 * the actual movement through its `show` function, which may clear the type while it runs.
 */
#include "UISystem/BulletText.h"

#include <deque>
#include <map>

#include "core/Frame.h"
#include "core/Module.h"
#include "core/Time.h"
#include "host/Screen.h"

namespace {
struct Lane {
  double posY = 0;
  int64_t busyUntil = 0;
};

struct Profile {
  double secondsPerPixel = 0, fontSize = 0;
  BulletText show;
  std::vector<Lane> lanes;
};

struct State {
  std::map<int, Profile> m_profiles;
  std::map<int, std::deque<std::string>> m_waiting;
} state;

RichText MakeText(const std::string& text, double fontSize) {
  RichText widget = RichText::create();
  widget.pushBackElement({.text = text, .size = static_cast<int>(fontSize)});
  widget.ignoreContentAdaptWithSize(true);
  // Anchored at the middle of the left edge, so posY is the middle of the lane.
  widget.setAnchorPoint(0, 0.5);
  widget.setTouchEnabled(false);
  return widget;
}

bool Shoot(Profile& profile, const std::string& text) {
  const int64_t now = GetCurrServerTime();
  const auto lane =
      std::find_if(profile.lanes.begin(), profile.lanes.end(), [now](const Lane& lane) { return lane.busyUntil < now; });
  if (lane == profile.lanes.end()) return false;

  const RichText widget = MakeText(text, profile.fontSize);
  const double width = widget.GetTextRealSize().width;
  // The lane is free when the end of the text has entered the screen. All texts have the same speed, so they never overlap.
  lane->busyUntil = now + static_cast<int64_t>(width * profile.secondsPerPixel * 1000);
  // The text travels its own width plus that of the screen. At 0.005 s per pixel, a text of 200 on
  // a screen of 1000 takes 6 s, but frees its lane after 1 s.
  const double seconds = (width + zgame::Screen_GetVisibleSize().width) * profile.secondsPerPixel;
  const BulletText show = profile.show;  // a copy, because this call may delete the profile
  show(widget, lane->posY, seconds);
  return true;
}
}  // namespace

bool BulletTextSystem_InitData(int type, double secondsPerPixel, double fontSize, double startPosY, double endPosY,
                               BulletText show) {
  if (!show || fontSize <= 0 || startPosY >= endPosY) return false;
  Profile profile{secondsPerPixel, fontSize, std::move(show), {}};
  // Heights from 100 to 220 with a font size of 50 give 2 lanes, at 195 and 145. A space lower
  // than one line still gets one lane.
  const int count = std::max(1, static_cast<int>((endPosY - startPosY) / fontSize));
  for (int i = 0; i < count; ++i) profile.lanes.push_back({.posY = endPosY - (i + 0.5) * fontSize});
  state.m_profiles[type] = std::move(profile);
  return true;
}

bool BulletTextSystem_ShotText(int type, const std::string& text) {
  const auto profile = state.m_profiles.find(type);
  if (profile == state.m_profiles.end()) return false;
  if (Shoot(profile->second, text)) return true;
  state.m_waiting[type].push_back(text);
  return false;
}

void BulletTextSystem_Update() {
  // The types are copied first, because `show` may change m_waiting during the loop and make its
  // iterators invalid.
  std::vector<int> types;
  for (const auto& [type, texts] : state.m_waiting) types.push_back(type);
  for (int type : types) {
    const auto profile = state.m_profiles.find(type);
    const auto waiting = state.m_waiting.find(type);
    if (profile == state.m_profiles.end() || waiting == state.m_waiting.end() || waiting->second.empty()) continue;
    // A copy, since clearing the type would destroy the queued string while it is in use. The text
    // leaves the queue only after it has started, so a text without a free lane keeps its place.
    const std::string text = waiting->second.front();
    if (!Shoot(profile->second, text)) continue;
    // The function that shows the text may have cleared this type.
    if (auto left = state.m_waiting.find(type); left != state.m_waiting.end()) left->second.pop_front();
  }
}

void BulletTextSystem_ClearData(int type) {
  state.m_profiles.erase(type);
  state.m_waiting.erase(type);
}

MODULE(Maps, BulletText) {
  // Drops the lanes and waiting texts of all types, so pages have to call
  // BulletTextSystem_InitData again afterwards.
  state = {};
  Frame_On(FramePlace::BulletTexts, 1000, [](double) { BulletTextSystem_Update(); });
}
