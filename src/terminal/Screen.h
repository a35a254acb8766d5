#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "terminal/Canvas.h"
#include "terminal/Reading.h"
#include "terminal/WorldMap.h"

namespace terminal {

// A control that can be tapped now.
struct Target {
  int number;         // stays the same as long as the control can be tapped
  std::string label;  // its caption
  std::string row;    // all texts of its row
  zgame::Node node;
  std::string link{};
  bool isMeant = false;  // highlighted with a ring or finger, mostly by a guide
  bool isNew = false;    // it has a red dot or another sign of news
  bool takesText() const;
};

// The game's screen as text. The lowest layer is the map, with the labels of its objects. The main menu bar surrounds it,
// with its first line on top and the rest below; during a battle, the page of the battle takes this place. Other pages are
// boxes above the map. If a page has no controls and covers nothing, its text is shown as a message.
class Screen {
 public:
  void Update();  // Reads the current scene.

  // Leave one line below the picture for the player's input.
  Canvas Paint(int width, int height);
  // Returns the screen as lines of text. If pages are open, contains only the topmost one, in full length.
  std::string Text();

  bool Shows(const std::string& text) const;  // also finds covered texts
  const std::vector<Target>& Targets() const { return m_targets; }
  const std::vector<std::string>& OutOfReach() const { return m_outOfReach; }  // controls that are covered, or not ready yet
  const std::string& PageOnTop() const { return m_onTop; }  // name of its layout, or "" if no page is open
  zgame::Node OnlyField() const;                            // the only text field; empty if there are none or several
  // Returns what a click at this position means: the number of a control, or a tile as "121,200".
  std::string At(const Canvas& picture, int x, int y) const;
  // Scrolls the topmost page or its longest list, or moves the map. Does nothing while a guide locks the screen.
  void Scroll(int right, int down);

  // Shows a message below the picture until the next one.
  void Say(const std::string& message, Look look = Look::Plain);

 private:
  struct Box {
    std::string name, title;
    std::vector<Section> sections;
  };
  void LookAtMap();
  void LookAtPages();
  void FindTargets();
  struct Numbered {  // a control with its number, even if it can't be tapped now
    std::string place, what, link;
    zgame::Node node;
    int number;
    bool isWithin;
  };
  void AssignNumbers(std::vector<Numbered> found, const std::string& where);

  Canvas PaintTop(int width) const;
  Canvas PaintMap(int width, int height);
  Canvas PaintBar(int width) const;
  Canvas PaintBox(const Box& box, int width, int height);
  int ScrollTo(int last);  // returns the first line to show
  Row MessageRow() const;  // the text below the picture

  std::vector<Thing> m_things;  // objects on the map
  Holders m_holders;            // owners of the objects on the world map
  Row m_top;                    // the line with the resources
  std::vector<Row> m_bar;
  std::vector<Box> m_boxes;  // the topmost one is the last
  std::vector<Target> m_targets;
  std::vector<std::string> m_outOfReach;
  std::vector<Numbered> m_numbers;            // in the last picture, and on hidden pages
  std::map<std::string, int> m_firstNumbers;  // the first number of each control
  std::set<int> m_shown;                      // numbers in the last picture
  std::map<std::string, std::string> m_said;  // text of each page that is shown as a message, by name
  std::string m_message;
  Look m_messageLook = Look::Plain;
  std::string m_story, m_storyPage;  // the last line of a story and its page; shown while there is no other message
  bool m_isStoryInPage = false;      // the story is shown in the box with the buttons that continue it

  zgame::Tile m_corner;  // the tile in the upper left corner of the world map's picture
  int m_middleLine = 9;  // the line of this picture with the tile in the middle of the view

  // What doesn't fit on the screen: the longest list of the topmost page, and the rows of the whole page or map
  zgame::ScrollView m_list;
  int m_listShown = 0, m_listLines = 0;
  int m_line = 0, m_lastLine = 0;  // the first row that is shown, and its largest value
  std::string m_onTop;             // name of the topmost page, which these values belong to
  std::string m_numberedWhere;     // scene, page and tab at the last assignment of numbers
};

bool IsPageOpen(const std::string& name);
bool IsGuided();  // Returns whether a guide locks the screen except for one control.

}  // namespace terminal
