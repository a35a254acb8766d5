#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "terminal/Canvas.h"
#include "terminal/Reading.h"
#include "terminal/WorldMap.h"

namespace terminal {

// Something that the player can touch now.
struct Target {
  int number;         // as long as it can be touched it keeps this one
  std::string label;  // what it is called
  std::string row;    // what stands beside it
  zgame::Node node;
  std::string link{};
  bool isMeant = false;  // a guide points there
  bool isNew = false;    // the game marks it
  bool takesText() const;
};

// What the player sees, by three rules. What stands on the map lies at the bottom, each thing with all that hangs on
// it. The bar at the screen's edge, in a battle that of the battle, stands around it: its first line on top, the rest
// below. Each page above lies over all this in a box; if it has nothing to touch and covers nothing, its text is a
// message.
class Screen {
 public:
  void Update();  // to the scene as it is now

  // Under the picture is place for the line that the player types.
  Canvas Paint(int width, int height);
  std::string Text();  // the same for a reader: only what lies on top, and that whole

  bool Shows(const std::string& text) const;  // anywhere, even covered
  const std::vector<Target>& Targets() const { return m_targets; }
  const std::vector<std::string>& OutOfReach() const { return m_outOfReach; }  // covered, or not ready yet
  const std::string& PageOnTop() const { return m_onTop; }                     // its file; "" when there is none
  zgame::Node OnlyField() const;                                               // to write into; none where there are several
  // What a click there means: a number, or a tile of the world map as "121,200".
  std::string At(const Canvas& picture, int x, int y) const;
  // The topmost of what is longer than its place, or the world map.
  void Scroll(int right, int down);

  // Stands below the picture until the next one.
  void Say(const std::string& message, Look look = Look::Plain);

 private:
  struct Box {
    std::string name, title;
    std::vector<Section> sections;
  };
  void LookAtMap();
  void LookAtPages();
  void FindTargets();
  struct Numbered {  // a control, whether it can be touched now or not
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
  int ScrollTo(int last);  // the first line to show
  Row MessageRow() const;  // below the picture

  std::vector<Thing> m_things;  // on the map
  Holders m_holders;            // of what lies on the world map
  Row m_top;                    // the resources
  std::vector<Row> m_bar;
  std::vector<Box> m_boxes;  // the topmost last
  std::vector<Target> m_targets;
  std::vector<std::string> m_outOfReach;
  std::vector<Numbered> m_numbers;            // of the last picture, and of pages that are hidden
  std::map<std::string, int> m_firstNumbers;  // that controls have had
  std::set<int> m_shown;                      // in the last picture
  std::map<std::string, std::string> m_said;  // by pages that only say something
  std::string m_message;
  Look m_messageLook = Look::Plain;
  std::string m_story, m_storyPage;  // stands there without a message, as long as the page that tells it
  bool m_isStoryInPage = false;      // above the buttons that lead on

  zgame::Tile m_corner;  // of the world map
  int m_middleLine = 9;  // there

  // What is longer than its place: a list, which the game knows to be scrolled, or all that lies on top
  zgame::ScrollView m_list;
  int m_listShown = 0, m_listLines = 0;
  int m_line = 0, m_lastLine = 0;  // that the place begins with, and at most
  std::string m_onTop;             // the page to which they belong
  std::string m_numberedWhere;     // the scene, page and tab whose controls got their numbers last
};

bool IsPageOpen(const std::string& name);
bool IsGuided();  // a guide leaves the player one control to touch, and nothing else

}  // namespace terminal
