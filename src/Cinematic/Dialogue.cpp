/*
 * Shows the lines of a conversation as speech bubbles and makes the script wait until each has
 * been read. ShowDialog opens the page if needed, writes the line into the next bubble of its
 * half, and restarts the timer and the skip flag. WaitingDialogSkip then polls these two, so it
 * belongs after the ShowDialog it waits for. A tap on "Next" sets the flag.
 */
#include "Cinematic/Dialogue.h"

#include "Cinematic/Naming.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "host/Actions.h"
#include "host/ZGUtils.h"

namespace {
constexpr char kPage[] = "UI/Beginmap_Dialog";
constexpr int kReadingMilliseconds = 5000;
constexpr const char* kHalves[] = {"Upper", "Lower"};

struct Half {
  int m_speaker = 0;
  int m_lines = 0;
};
struct State {
  bool m_bIsDialogSkip = false;
  int64_t m_fWaitingDialogTimer = 0;  // when the line was shown
  Half m_halves[2];
} state;

// Places start at 0 and the names at "Bubble1". An empty result marks the end of the bubbles,
// which the loops in ShowLine rely on.
Node Bubble(const Node& half, int place) { return UI_Find(half, "Bubble" + std::to_string(place + 1)); }

std::string WithPlayerName(std::string text) {
  const std::string& name = Cinematic_GetPlayerName();
  if (name.empty()) return text;
  // Continues behind the inserted name, so a name that contains "%1" can't cause an endless loop.
  for (size_t at = 0; (at = text.find("%1", at)) != std::string::npos; at += name.size()) text.replace(at, 2, name);
  return text;
}

bool OpenDialoguePage() {
  if (UI_HasPageLayer(kPage)) return true;
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_Enlarge);
  if (!page) return false;
  zgame::PlayTimeline(page, true);
  for (const char* half : kHalves) Show(page, half, false);
  // A new page has no earlier lines, so the records of both halves must start anew with it.
  std::ranges::fill(state.m_halves, Half());
  OnTouch(page, "Next", [] { state.m_bIsDialogSkip = true; });
  return true;
}

void ShowLine(const cinematic::ShowDialog& line, const Node& half, Half& shown) {
  half.setVisible(true);
  for (int i = 0; const Node bubble = Bubble(half, i); ++i) Show(bubble, "Arrow", false);
  // With three bubbles, the fourth line finds no "Bubble4", so the half is emptied and the line
  // goes into "Bubble1".
  if (line.uid != shown.m_speaker || line.clear || !Bubble(half, shown.m_lines)) {
    for (int i = 0; const Node bubble = Bubble(half, i); ++i) bubble.setVisible(false);
    shown = {line.uid, 0};
  }
  const ImageView portrait = UI_GetImageView(half, "Portrait");
  if (!line.header.empty()) {
    portrait.loadTexture(line.header);
    portrait.setScaleX(line.isFlipX ? -1 : 1);
  }
  const auto text = [&](const std::string& key) {
    return line.isPlayer ? WithPlayerName(GetGameTextChar(key)) : GetGameTextChar(key);
  };
  Write(half, "Name", text(line.name));
  Show(half, "Enemy", line.isEnemy);
  Show(half, "Friend", !line.isEnemy);
  const Node bubble = Bubble(half, shown.m_lines++);
  bubble.setVisible(true);
  Show(bubble, "Arrow");
  Write(bubble, "Text", text(line.text));
}
}  // namespace

bool cinematic::ShowDialog::Run() const {
  // Skips this line without opening the page. The flag also lets the following WaitingDialogSkip
  // end at once.
  if (zgame::CZGUtils::GetIntitleFlag() > 0 && text == "LC_TUT_guide_2_3") return state.m_bIsDialogSkip = true;
  // Returning false makes the script try the command again.
  if (!OpenDialoguePage()) return false;
  if (pos == 0 || pos == 1) ShowLine(*this, UI_GetLayout(UI_GetPageLayerByName(kPage), kHalves[pos]), state.m_halves[pos]);
  // Cleared after the line is shown, so that a tap on the previous line doesn't skip this one.
  state.m_bIsDialogSkip = false;
  state.m_fWaitingDialogTimer = GetCurrServerTime();
  return true;
}

bool cinematic::WaitingDialogSkip::Run() const {
  return state.m_bIsDialogSkip || GetCurrServerTime() - state.m_fWaitingDialogTimer > kReadingMilliseconds;
}

MODULE(Features, Dialogue) {
  using namespace cinematic;
  state = {};
  SCRIPT_COMMAND(ShowDialog);
  SCRIPT_COMMAND(WaitingDialogSkip);
}
