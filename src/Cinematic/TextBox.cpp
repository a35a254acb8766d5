#include "Cinematic/TextBox.h"

#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"

namespace {
constexpr char kPage[] = "UI/ui_guide_TipBox";
}  // namespace

void Cinematic_OpenTextBox(const GuideSpeech& speech) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  for (Control side : {"Left", "Right"}) Show(page, side, side == (speech.right ? "Right" : "Left"));
  const Node speaker = UI_GetLayout(page, speech.right ? "Right" : "Left");
  UI_GetImageView(speaker, "Portrait").loadTexture(speech.image);
  Say(speaker, "Name", speech.name);
  UI_ShowRichText(UI_GetLayout(speaker, "Text"), GetGameTextChar(speech.text), {.color = {255, 255, 255}});
  UI_CloseOnTouch(page, "Next");
}
