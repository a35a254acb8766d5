/*
 * Creates handles for the widget kinds and maps their setters and getters onto fields of Widget
 * and WidgetExtras. Set drops changes made through an empty handle, and Read and ReadExtras give
 * such a handle the values of a new widget. Different kinds share fields: m_text holds a label, a
 * button title or an edited text, and m_image a texture. A LoadingBar has either a stored percent
 * or a timed fill, and a nonzero m_fillEnd selects the timed one.
 */
#include "host/Clock.h"
#include "host/WidgetData.h"

namespace zgame {

// Kind stands for both the handle class and the WidgetKind enumerator, so a new kind needs the
// same name in both.
#define ZGAME_CREATE(Kind) \
  Kind Kind::create() { return Kind(Node(new Widget(WidgetKind::Kind))); }
ZGAME_CREATE(Layout)
ZGAME_CREATE(Text)
ZGAME_CREATE(TextAtlas)
ZGAME_CREATE(TextBMFont)
ZGAME_CREATE(ImageView)
ZGAME_CREATE(Button)
ZGAME_CREATE(CheckBox)
ZGAME_CREATE(Slider)
ZGAME_CREATE(LoadingBar)
ZGAME_CREATE(EditBox)
ZGAME_CREATE(ScrollView)
ZGAME_CREATE(ListView)
ZGAME_CREATE(PageView)
ZGAME_CREATE(RichText)
ZGAME_CREATE(Sprite)
ZGAME_CREATE(ProgressTimer)
ZGAME_CREATE(TMXTileMap)

void Text::setString(std::string_view text) const { Set(*this, &Widget::m_text, text); }
const std::string& Text::getString() const { return Read(*this).m_text; }

void ImageView::loadTexture(std::string_view image) const { Set(*this, &Widget::m_image, image); }
const std::string& ImageView::getTexture() const { return Read(*this).m_image; }

void Button::loadTextureNormal(std::string_view image) const { Set(*this, &Widget::m_image, image); }
const std::string& Button::getTexture() const { return Read(*this).m_image; }
void Button::setTitleText(std::string_view text) const { Set(*this, &Widget::m_text, text); }
const std::string& Button::getTitleText() const { return Read(*this).m_text; }

void CheckBox::setSelected(bool selected) const { Set(*this, &Widget::m_selected, selected); }
bool CheckBox::isSelected() const { return Read(*this).m_selected; }
void CheckBox::addEventListener(NodeHandler changed) const { Set(*this, &Widget::m_changed, std::move(changed)); }

// The new maximum must be stored before setPercent, which clamps with it: a slider at 80 whose
// maximum drops to 50 moves to 50. A negative maximum becomes 0, which keeps the range for
// std::clamp valid.
void Slider::setMaxPercent(int most) const {
  Set(*this, &Widget::m_maxPercent, std::max(0, most));
  setPercent(getPercent());
}
// An empty handle gives 0 here, not the 100 of a new widget.
int Slider::getMaxPercent() const { return widget() ? widget()->m_maxPercent : 0; }
void Slider::setPercent(int percent) const { Set(*this, &Widget::m_percent, std::clamp(percent, 0, getMaxPercent())); }
int Slider::getPercent() const { return static_cast<int>(Read(*this).m_percent); }
void Slider::addEventListener(NodeHandler changed) const { Set(*this, &Widget::m_changed, std::move(changed)); }

void LoadingBar::setPercent(double percent) const {
  // A percent set by hand ends a timed fill. Reading first avoids creating the extras just to
  // store a 0.
  if (ReadExtras(*this).m_fillEnd) Set(*this, &WidgetExtras::m_fillEnd, 0);
  Set(*this, &Widget::m_percent, std::clamp(percent, 0.0, 100.0));
}
double LoadingBar::getPercent() const {
  const WidgetExtras& fill = ReadExtras(*this);
  if (!fill.m_fillEnd) return Read(*this).m_percent;
  // An empty or reversed interval counts as full, which also avoids a division by zero.
  if (fill.m_fillEnd <= fill.m_fillStart) return 100;
  // With start 1000, end 5000 and a server time of 2000, the part is 0.25 and the result 25. Times
  // before the start give 0, times after the end 100.
  const double part = double(ServerTime() - fill.m_fillStart) / double(fill.m_fillEnd - fill.m_fillStart);
  return std::clamp(part * 100, 0.0, 100.0);
}
void LoadingBar::startAutoTimePercent(int64_t start, int64_t end) const {
  Set(*this, &WidgetExtras::m_fillStart, start);
  Set(*this, &WidgetExtras::m_fillEnd, end);
}
// getPercent runs before setPercent clears m_fillEnd, so the bar freezes at the level it has
// reached.
void LoadingBar::stopTimer() const { setPercent(getPercent()); }
void LoadingBar::loadTexture(std::string_view image) const { Set(*this, &Widget::m_image, image); }
const std::string& LoadingBar::getTexture() const { return Read(*this).m_image; }

void EditBox::setString(std::string_view text) const { Set(*this, &Widget::m_text, text); }
const std::string& EditBox::getString() const { return Read(*this).m_text; }
void EditBox::setPlaceHolder(std::string_view text) const { Set(*this, &WidgetExtras::m_placeHolder, text); }
const std::string& EditBox::getPlaceHolder() const { return ReadExtras(*this).m_placeHolder; }
void EditBox::setMaxLength(int characters) const { Set(*this, &WidgetExtras::m_maxLength, characters); }
void EditBox::setNumeric(bool digitsOnly) const { Set(*this, &WidgetExtras::m_numeric, digitsOnly); }
void EditBox::addReturnListener(NodeHandler finished) const { Set(*this, &WidgetExtras::m_returned, std::move(finished)); }

void Sprite::setSpriteFrame(std::string_view image) const { Set(*this, &Widget::m_image, image); }
Sprite Sprite::create(std::string_view image) {
  Sprite sprite = create();
  sprite.setSpriteFrame(image);
  return sprite;
}
const std::string& Sprite::getTexture() const { return Read(*this).m_image; }

ProgressTimer ProgressTimer::create(std::string_view image) {
  ProgressTimer timer = create();
  timer.setSpriteFrame(image);
  return timer;
}
void ProgressTimer::setPercentage(double percent) const { Set(*this, &Widget::m_percent, std::clamp(percent, 0.0, 100.0)); }
double ProgressTimer::getPercentage() const { return Read(*this).m_percent; }

}  // namespace zgame
