#include "Cinematic/TextBox.h"

#include "UISystem/RichTexts.h"
#include "UISystem/UIManager.h"
#include "core/Text.h"

namespace {
constexpr char kPage[] = "UI/ui_guide_TipBox";
enum { kLeft = 10, kRight = 114040, kText = 9, kPortrait = 1010, kName = 900, kNext = 11 };
}  // namespace

void Cinematic_OpenTextBox(const GuideSpeech& speech) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  for (int side : {kLeft, kRight}) UI_GetLayout(page, side).setVisible(side == (speech.right ? kRight : kLeft));
  const Node speaker = UI_GetLayout(page, speech.right ? kRight : kLeft);
  UI_GetImageView(speaker, kPortrait).loadTexture(speech.image);
  UI_GetText(speaker, kName).setString(GetGameTextChar(speech.name));
  UI_ShowRichText(UI_GetLayout(speaker, kText), GetGameTextChar(speech.text), {.color = {255, 255, 255}});
  UI_CloseOnTouch(page, kNext);
}
