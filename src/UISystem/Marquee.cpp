/*
 * Queues notices and shows them one after another on a single page. A frame callback checks the
 * queue about once a second and takes the next notice when the page is closed and the player is in
 * the game. Each notice is a chain of callbacks: an opening animation, then the text, which
 * scrolls or stands still, then a closing animation that closes the page. The closed page is the
 * signal that lets the next notice start, so a chain must end in Close.
 */
#include "UISystem/Marquee.h"

#include <deque>

#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/Frame.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "host/Actions.h"
#include "host/Kept.h"
#include "host/Particle.h"
#include "host/ZGUtils.h"
#include "protobuf/login.pb.h"

using namespace zgame;

namespace {
double secondsPassed = 0;  // since the last update
constexpr char kPage[] = "UI/RunHorseLight";

constexpr size_t kMostWaiting = 20;
constexpr double kExitDistance = 640, kSpeed = 120;  // units, and units per second
constexpr double kFlowerSeconds = 10;

std::deque<MarqueeNotice> g_runHorseLight_List;
Kept<Particle> g_runHorseLightParticle, g_runHorseFlowerParticle;

// Needs the open page with the timeline that OpenBand has started on it. atEnd runs at the last
// frame and is set before playing, so that it belongs to this animation.
void Play(const char* animation, Action atEnd) {
  ActionTimeline timeline = UI_GetPageLayerByName(kPage).getTimeline();
  timeline.setLastFrameCallFunc(std::move(atEnd));
  timeline.play(animation, false);
}

// Closes the page without a sound, because the player hasn't tapped anything.
void Close() { GetUIManager().ClosePageLayerByName(kPage); }

// Plays the effect on the page. The effect is created once and reused for later notices.
void PlayEffect(Kept<Particle>& effect, std::string_view file, const Page& page, Control place) {
  if (!*effect) {
    effect = GetParticleManager().CreateParticleEffect(file, false);
    // The page is only a temporary parent. This extra reference keeps the effect alive when the
    // page is closed and its children are released.
    effect->retain();
  }
  Layout holder = UI_GetLayout(page, place);
  holder.addChild(*effect);
  effect->Play();
}

void RunText(const std::string& text, bool arabic) {
  Text place = UI_GetText(UI_GetPageLayerByName(kPage), "BandText");
  // The control serves only as the parent of the rich text, so its own string is emptied.
  place.setString("");
  RichText line = RichText::create();
  line.ignoreContentAdaptWithSize(true);
  RichTextElement element{.text = text, .color = {255, 247, 207}, .size = 26};
  if (arabic) element.font = "";  // the default font has the Arabic letters
  line.pushBackElement(element);
  // The text must cover its own width plus kExitDistance to leave completely. A width of 560 gives
  // 1200 units, which take 10 s at kSpeed.
  const double width = line.GetTextRealSize().width, distance = width + kExitDistance;
  if (arabic) {
    line.setAnchorPoint(1, 0.5);
    // The text starts left of the screen, with its beginning in front.
    line.setPosition(-kExitDistance, place.getContentSize().height / 2);
  } else {
    line.setAnchorPoint(0.5, 0.5);
    // With the anchor in the middle, this puts the left edge of the text at the left edge of the
    // control.
    line.setPosition(width / 2, 0);
  }
  place.addChild(line);
  line.runAction(Sequence(
      {MoveBy(distance / kSpeed, {arabic ? distance : -distance, 0}), CallFunc([] { Play("animation1", Close); })}));
}

void ShowFlowers(const std::string& text) {
  Layout place = UI_GetLayout(UI_GetPageLayerByName(kPage), "FlowerText");
  UI_ShowRichText(place, text, {.color = {99, 67, 51}, .size = 22});
  place.runAction(Sequence({DelayTime(kFlowerSeconds), CallFunc([] { Play("animation3", Close); })}));
}

// Both kinds of notice share the page, and `flowers` decides which decoration is visible. Returns
// an empty page on failure, which callers must check before they play anything.
Page OpenBand(bool flowers) {
  Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderMsgBox);
  if (!page) return page;
  page.runAction(ActionTimeline::create(kPage));
  // Lets touches reach the game below the band.
  UI_GetNodeByName(page, "BGLayout").setTouchEnabled(false);
  Show(page, "Flowers", flowers);
  return page;
}

void ShowBand(const std::string& text, bool arabic) {
  const Page page = OpenBand(false);
  if (!page) return;
  PlayEffect(g_runHorseLightParticle, "UI_RunHorseLight.bin", page, "BandEffect");
  Play("animation0", [=] { RunText(text, arabic); });
}

void ShutDownNtf(const protocol::ShutDownMessage& notice) { RunHorseLigth_Add(GetGameTextChar(notice.message())); }
}  // namespace

void RunHorseLigth_Add(std::string text, int style) {
  // Further notices are dropped while the queue is full.
  if (g_runHorseLight_List.size() < kMostWaiting) g_runHorseLight_List.push_back({std::move(text), style});
}

void RunHorseLigth_Show(const MarqueeNotice& notice) {
  if (notice.Style != LED_STYLE_FLOWER) return ShowBand(notice.info, false);
  const Page page = OpenBand(true);
  if (!page) return;
  PlayEffect(g_runHorseFlowerParticle, "UI_rose.bin", page, "FlowerEffect");
  Play("animation2", [text = notice.info] { ShowFlowers(text); });
}
void RunHorseLigth_ShowArabic(const MarqueeNotice& notice) { ShowBand(notice.info, true); }

// Counts frame time. The remainder counts towards the next second.
static void UpdateEachSecond(double seconds) {
  secondsPassed += seconds;
  if (secondsPassed <= 1) return;
  secondsPassed -= 1;
  RunHorseLigth_Update();
}
void RunHorseLigth_Update() {
  // A notice stays in the queue until both conditions allow it to be shown.
  if (g_runHorseLight_List.empty() || UI_HasPageLayer(kPage)) return;
  if (!GameLogic_IsEnterGame()) return;
  const MarqueeNotice notice = std::move(g_runHorseLight_List.front());
  // Removed before it is shown, so that each notice appears once.
  g_runHorseLight_List.pop_front();
  CZGUtils::IsAracbicVersion() ? RunHorseLigth_ShowArabic(notice) : RunHorseLigth_Show(notice);
}

MODULE(UISystem, Marquee) {
  Frame_On(FramePlace::Marquee, 0, UpdateEachSecond);
  g_runHorseLight_List.clear();
  secondsPassed = 0;
  Close();  // it may still show a notice from before a logout
  HANDLE(SHUT_DOWN_NTF, ShutDownNtf);
}
