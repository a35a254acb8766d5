#include "Cinematic/TextBox.h"

#include "UISystem/RichTexts.h"
#include "UISystem/UIManager.h"
#include "core/Text.h"

namespace {
constexpr char kPage[] = "UI/ui_guide_TipBox";
}  // namespace

void Cinematic_OpenTextBox(const GuideSpeech& speech) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  for (Control side : {"Left", "Right"}) UI_GetLayout(page, side).setVisible(side == (speech.right ? "Right" : "Left"));
  const Node speaker = UI_GetLayout(page, speech.right ? "Right" : "Left");
  UI_GetImageView(speaker, "Portrait").loadTexture(speech.image);
  UI_GetText(speaker, "Name").setString(GetGameTextChar(speech.name));
  UI_ShowRichText(UI_GetLayout(speaker, "Text"), GetGameTextChar(speech.text), {.color = {255, 255, 255}});
  UI_CloseOnTouch(page, "Next");
}
