#pragma once
#include <string>
#include <vector>

#include "host/Widget.h"
#include "terminal/Canvas.h"

// The scene as a player reads it. Pictures stand for names, an icon beside a number says what is counted, and the game's
// own colours tell what is missing. Nothing here knows a page: it works for whatever the scene holds.
namespace terminal {

struct Piece {
  std::string text;
  Look look = Look::Plain;
  zgame::Node control{};  // what is touched with it, if anything
  std::string link{};     // the link of a rich text
  double seconds = 0;     // left, of a count-down
  int number = 0;         // for whoever wants to touch it, if that is possible now
  bool isMeant = false;   // a guide points there
};

// What is read in one go: a line of a page, a row of a list, a thing on the map with all that hangs on it.
using Row = std::vector<Piece>;
Row ReadRow(const zgame::Node& node);

// The rows of a list, or those between two lists.
struct Section {
  zgame::ScrollView list{};
  std::vector<Row> rows{};
};
std::vector<Section> ReadPage(const zgame::Node& page);

// Whether the widget itself takes a touch, rather than what stands on it.
bool IsControl(const zgame::Node& node);
bool HoldsControls(const zgame::Node& node);

// A box or a tab is called the same whether it is chosen or not.
constexpr char kChosen[] = "(✓)", kNotChosen[] = "( )";
std::string WithoutTick(std::string text);

std::string Join(const Row& row);                   // its texts
std::string WithoutHours(const std::string& time);  // "12:30" for "00:12:30"
constexpr char kMeant[] = "►";                      // stands before what a guide points at
std::string MarkOf(const Piece& piece);
void Write(const Row& row, Flow& flow);

}  // namespace terminal
