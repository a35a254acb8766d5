#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace terminal {

enum class Look : char { Plain, Faint, Strong, Touch, Missing, Good, New };

// A character of the picture. A wide one is followed by a cell with an empty text.
struct Cell {
  std::string text = " ";
  Look look = Look::Plain;
  int control = 0;  // number of the control there. 0: none. kGround: the ground of the world map
};
constexpr int kGround = -1;

// A printable character. Control characters become "?", so that no text can control the terminal.
struct Glyph {
  std::string text;
  int width;
};
std::vector<Glyph> Glyphs(std::string_view text);
int WidthOf(std::string_view text);

// A text picture with a fixed width. It grows with the lines that are written.
class Canvas {
 public:
  explicit Canvas(int width) : m_width(width) {}

  int width() const { return m_width; }
  int height() const { return static_cast<int>(m_lines.size()); }
  const Cell& at(int x, int y) const { return m_lines[y][x]; }

  void put(int x, int y, std::string_view text, Look look = Look::Plain, int control = 0);
  // Copies some lines of another canvas, including their blanks.
  void copy(const Canvas& from, int firstLine, int lines, int x, int y);
  // Puts another canvas on top. Removes the texts that its left and right sides would cut.
  void cover(const Canvas& by, int x, int y);
  void grow(int lines);
  std::string line(int y) const;  // without the blanks at its end

 private:
  void dropCut(int x, int y, int step);
  int m_width;
  std::vector<std::vector<Cell>> m_lines;
};

// Writes texts side by side, two blanks apart, and continues in the next line when one is full.
class Flow {
 public:
  Flow(Canvas& canvas, int width) : m_canvas(canvas), m_width(width) {}
  void write(std::string_view text, Look look, int control = 0);
  void endLine();
  int width() const { return m_widest; }  // of the longest line so far

 private:
  void word(std::string_view word, Look look, int control, bool apart);
  void put(std::string_view text, int width, Look look, int control);
  void breakLine();
  Canvas& m_canvas;
  int m_width, m_begin = 0, m_x = 0, m_y = 0, m_widest = 0;
};

}  // namespace terminal
