/*
 * Shows a speaker's texts one after another in a text box and runs an action after the last one.
 * Other code opens the box with Cinematic_OpenTextBox, while guides use the Speak command, which
 * also waits for the reader. Both share one page and one state, so a new speech replaces the old
 * one.
 */
#include "Cinematic/TextBox.h"

#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/Actions.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/Screen.h"

namespace {
constexpr char kPage[] = "UI/ui_guide_TipBox";
constexpr double kSlide = 300, kSlideSeconds = 0.1;
enum { kReady, kSliding };  // taps on "next" have no effect while the speaker slides in

struct State {
  GuideSpeech m_speech;
  size_t m_index = 0;            // of the current text
  bool m_isGuideSpeech = false;  // true: the script of a guide waits until the player has read the texts
} state;

// Depends on the stored speech, so the state must be set before this is called.
Node Speaker(const Page& page) { return UI_GetLayout(page, state.m_speech.right ? "Right" : "Left"); }

void ShowText(const Page& page) {
  const std::string text = GetGameTextChar(state.m_speech.texts[state.m_index]);
  const RichText shown = UI_ShowRichText(UI_GetLayout(Speaker(page), "Text"), text, {.color = {255, 255, 255}});
  GetGameLogicManager().SetRichtextHyperlinkTouchCallBack(shown);
}

void SlideIn(const Node& speaker, const Button& next) {
  // An old slide must not finish during the new one, because its last step would make the button
  // ready too early.
  speaker.stopAllActions();
  speaker.setPositionX(state.m_speech.right ? kSlide : -kSlide);
  next.setIntUserData(kSliding);
  speaker.runAction(zgame::Sequence({zgame::EaseSineOut(zgame::MoveTo(kSlideSeconds, {0, speaker.getPositionY()})),
                                     zgame::CallFunc([next] { next.setIntUserData(kReady); })}));
}
}  // namespace

bool Cinematic_OpenTextBox(GuideSpeech speech) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  if (!page) {
    zgame::Log("Can't open the text box of the guides");
    return false;
  }
  // This also sets the index to 0 and m_isGuideSpeech to false, so Speak can set its flag only
  // after this function has returned.
  state = {std::move(speech)};
  const Node speaker = Speaker(page);
  for (Control side : {"Left", "Right"}) Show(page, side, UI_GetLayout(page, side) == speaker);
  if (!state.m_speech.image.empty()) UI_GetImageView(speaker, "Portrait").loadTexture(state.m_speech.image);
  Say(speaker, "Name", state.m_speech.name);
  UI_GetLayout(speaker, "Text").removeAllChildren();
  if (!state.m_speech.texts.empty()) ShowText(page);
  const Button next = UI_GetButton(page, "Next");
  UI_LeaveOnTouch(page, "Next", [next] { Cinematic_Guide_EventTextBoxNext(next); });
  SlideIn(speaker, next);
  return true;
}

// With two texts, the first tap raises the index to 1 and shows the second text; the next tap
// raises it to 2 and closes the box. A speech without texts ends at the first tap.
void Cinematic_Guide_EventTextBoxNext(const Node& next) {
  if (next.getIntUserData() == kSliding) return;
  const Page page = UI_GetPageLayerByName(kPage);
  if (++state.m_index < state.m_speech.texts.size()) return ShowText(page);
  // The speech is removed before `atEnd` runs, because `atEnd` may open the text box again.
  const Action atEnd = std::exchange(state.m_speech, {}).atEnd;
  UI_ClosePageLayerByName(kPage);
  if (atEnd) atEnd();
}

// ---- Texts of guides

bool Cinematic_Guide_IsSpeaking() {
  return state.m_isGuideSpeech && zgame::Screen_CanTap(UI_Find(UI_GetPageLayerByName(kPage), "Next"));
}
void Cinematic_Guide_StopSpeaking() {
  // Clearing the flag makes a later Speak open its texts from the start.
  if (std::exchange(state.m_isGuideSpeech, false)) UI_ClosePageLayerByName(kPage);
}
void Cinematic_Guide_NeedNotSpeak() {
  // The flag stays set, so Speak finds the page closed and reports that it is done, as if the
  // player had read everything.
  if (state.m_isGuideSpeech) UI_ClosePageLayerByName(kPage);
}

bool cinematic::Speak::Run() const {
  // A visible box makes the command wait, even if it belongs to another speech. Once it is closed,
  // a set flag means that the guide's texts are over; otherwise they are opened now. If opening
  // fails, the flag stays false and the next frame tries again.
  if (UI_GetPageLayerByName(kPage).isVisible()) return false;
  if (std::exchange(state.m_isGuideSpeech, false)) return true;
  state.m_isGuideSpeech = Cinematic_OpenTextBox({texts});
  return false;
}

MODULE(Features, TextBox) {
  using namespace cinematic;
  state = {};
  SCRIPT_COMMAND(OpenTextBox);
}
