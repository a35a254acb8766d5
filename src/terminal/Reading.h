#pragma once
#include <string>
#include <vector>

#include "host/Widget.h"
#include "terminal/Canvas.h"

// Reads the scene as text. Words replace pictures, an icon beside a number says what is counted, and the game's colors show
// what is missing. New pages need no code here.
namespace terminal {

struct Piece {
  std::string text;
  Look look = Look::Plain;
  zgame::Node control{};  // the control that a tap on this text reaches, if any
  std::string link{};     // the link in a rich text that a tap opens
  double seconds = 0;     // time left of a countdown. 0 for armies of other players
  int number = 0;         // number of the control. 0 if it can't be tapped now
  bool isMeant = false;   // highlighted with a ring or finger, mostly by a guide
};

// Texts that belong together: a line of a page, a row of a list, or an object on the map with its label.
using Row = std::vector<Piece>;
Row ReadRow(const zgame::Node& node);

// The rows of a list, or the other rows of a page up to the next list.
struct Section {
  zgame::ScrollView list{};
  std::vector<Row> rows{};
};
std::vector<Section> ReadPage(const zgame::Node& page);

// Returns whether the widget itself can be tapped. Controls on it don't count.
bool IsControl(const zgame::Node& node);
bool HoldsControls(const zgame::Node& node);

// Selection marks. They don't belong to the name of a control.
constexpr char kChosen[] = "(✓)", kNotChosen[] = "( )";
std::string WithoutTick(std::string text);

std::string Join(const Row& row);
std::string WithoutHours(const std::string& time);  // "12:30" for "00:12:30"
constexpr char kMeant[] = "►";                      // marks a highlighted control
std::string MarkOf(const Piece& piece);
void Write(const Row& row, Flow& flow);

}  // namespace terminal
