#include "terminal/Canvas.h"

#include <wchar.h>

#include <algorithm>
#include <utility>

namespace terminal {
namespace {
constexpr int kIndent = 2;             // in cells, of a row's second and further lines
constexpr char kFrame[] = "\xe2\x94";  // first bytes of the characters that draw frames
constexpr int kUnbrokenWidth = 30;     // in cells; only longer texts may be split at the end of a line

// Returns the first character of a text, and its length in bytes. The length is 0 if the bytes are invalid.
std::pair<char32_t, size_t> FirstCharacter(std::string_view text) {
  const auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
  size_t length = 2;
  if (byte(0) < 0x80) length = 1;
  else if (byte(0) >= 0xF0) length = 4;
  else if (byte(0) >= 0xE0) length = 3;
  if (byte(0) >= 0xF5 || (byte(0) >= 0x80 && byte(0) < 0xC2)) return {0, 0};
  char32_t code = length == 1 ? byte(0) : byte(0) & (0xFF >> (length + 1));
  for (size_t i = 1; i < length; ++i) {
    if ((byte(i) & 0xC0) != 0x80) return {0, 0};
    code = code << 6 | (byte(i) & 0x3F);
  }
  return {code, length};
}

// Returns whether the character changes the writing direction, which would also affect the texts after it.
bool TurnsDirection(char32_t code) {
  return code == 0x61C || code == 0x200E || code == 0x200F || (code >= 0x202A && code <= 0x202E) ||
         (code >= 0x2066 && code <= 0x2069);
}
}  // namespace

std::vector<Glyph> Glyphs(std::string_view text) {
  std::vector<Glyph> glyphs;
  while (!text.empty()) {
    const auto [code, length] = FirstCharacter(text);
    const int width = length && !TurnsDirection(code) ? wcwidth(static_cast<wchar_t>(code)) : -1;
    if (width > 0) {
      glyphs.push_back({std::string(text.substr(0, length)), width});
    } else if (width == 0 && code && !glyphs.empty()) {
      glyphs.back().text += text.substr(0, length);  // an accent
    } else {
      glyphs.push_back({"?", 1});
    }
    text.remove_prefix(std::max<size_t>(length, 1));
  }
  return glyphs;
}

int WidthOf(std::string_view text) {
  int width = 0;
  for (const Glyph& glyph : Glyphs(text)) width += glyph.width;
  return width;
}

void Canvas::grow(int lines) {
  if (lines > height()) m_lines.resize(lines, std::vector<Cell>(m_width));
}

void Canvas::put(int x, int y, std::string_view text, Look look, int control) {
  grow(y + 1);
  for (Glyph& glyph : Glyphs(text)) {
    if (x + glyph.width > m_width) return;
    m_lines[y][x] = {std::move(glyph.text), look, control};
    for (int i = 1; i < glyph.width; ++i) m_lines[y][x + i] = {"", look, control};
    x += glyph.width;
  }
}

void Canvas::copy(const Canvas& from, int firstLine, int lines, int x, int y) {
  grow(y + lines);
  const int width = std::min(from.width(), m_width - x);
  for (int i = 0; i < lines; ++i) {
    if (firstLine + i < from.height()) std::copy_n(from.m_lines[firstLine + i].begin(), width, m_lines[y + i].begin() + x);
    else std::fill_n(m_lines[y + i].begin() + x, width, Cell());
  }
}

// Removes a text that is cut, from the cell beside the cut to a gap, a frame or the map's ground. Texts of a row are two
// blanks apart. On the left, this is a gap, so earlier texts are kept. On the right, a gap has three blanks, so the rest of
// the row is removed, too.
void Canvas::dropCut(int x, int y, int step) {
  const int gap = step < 0 ? 2 : 3;
  const auto isGap = [&](int from) {
    for (int at = from; at != from + gap * step; at += step)
      if (at >= 0 && at < m_width && m_lines[y][at].text != " ") return false;
    return true;
  };
  for (int from = x - gap * step; from != x; from += step)
    if (isGap(from)) return;
  for (; x >= 0 && x < m_width && !isGap(x); x += step) {
    Cell& cell = m_lines[y][x];
    if (cell.control == kGround || cell.text.starts_with(kFrame)) return;
    cell = {};
  }
}

void Canvas::cover(const Canvas& by, int x, int y) {
  grow(y + by.height());
  for (int line = y; line < y + by.height(); ++line) {
    dropCut(x - 1, line, -1);
    dropCut(x + by.width(), line, 1);
  }
  copy(by, 0, by.height(), x, y);
}

std::string Canvas::line(int y) const {
  std::string text;
  for (const Cell& cell : m_lines[y]) text += cell.text;
  return text.substr(0, text.find_last_not_of(' ') + 1);
}

void Flow::put(std::string_view text, int width, Look look, int control) {
  m_canvas.put(m_x, m_y, text, look, control);
  m_x += width;
  m_widest = std::max(m_widest, m_x);
}

void Flow::breakLine() {
  ++m_y;
  m_x = m_begin = std::min(kIndent, m_width / 2);
}

void Flow::word(std::string_view word, Look look, int control, bool apart) {
  const int width = WidthOf(word), gap = m_x == m_begin ? 0 : apart ? 2 : 1;
  if (m_x + gap + width <= m_width) {
    if (gap) put(apart ? "  " : " ", gap, look, apart ? 0 : control);
    return put(word, width, look, control);
  }
  if (m_x > m_begin) breakLine();
  if (m_x + width <= m_width) return put(word, width, look, control);
  for (const Glyph& glyph : Glyphs(word)) {  // the word is longer than a line, for example in a language without blanks
    if (m_x + glyph.width > m_width) breakLine();
    put(glyph.text, glyph.width, look, control);
  }
}

void Flow::write(std::string_view text, Look look, int control) {
  bool apart = true;
  const int width = WidthOf(text);
  if (m_x > m_begin && width < kUnbrokenWidth && m_x + 2 + width > m_width) breakLine();
  while (!text.empty()) {
    const size_t end = std::min(text.find_first_of(" \n"), text.size());
    if (end > 0) word(text.substr(0, end), look, control, std::exchange(apart, false));
    if (end < text.size() && text[end] == '\n') endLine();
    text.remove_prefix(std::min(end + 1, text.size()));
  }
}

void Flow::endLine() {
  m_canvas.grow(m_y + 1);
  ++m_y;
  m_x = m_begin = 0;
}

}  // namespace terminal
