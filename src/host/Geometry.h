#pragma once

namespace zgame {

// A point of the screen or of a map. The screen's origin is its lower left corner.
struct Point {
  double x = 0, y = 0;
  bool operator==(const Point&) const = default;
};
inline Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
inline Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }

struct Size {
  double width = 0, height = 0;
  bool operator==(const Size&) const = default;
};

struct Color {
  int r = 255, g = 255, b = 255;
  bool operator==(const Color&) const = default;
};

}  // namespace zgame
