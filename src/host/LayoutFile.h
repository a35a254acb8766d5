#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "host/Widget.h"

// The format of layout files. layouts/UI/Tavern.layout is the page "UI/Tavern". Each control has a line of its own, which is
// indented under its parent.
//
//   timeline 120 30:open 90:close        120 frames, 60 per second, with events at frames 30 and 90; default: 60 frames
//   animation wave 0 60                  a named part of the timeline
//   size 400,300                         size of the page; default: the whole screen
//   layout 5 BGLayout 0,0,640,1136 touch
//     text 12 "Tavern"
//     button 16 Close 560,1040,64,64 "X"
//     list 129
//     layout 130 Row 0,0,600,90 hidden
//       image 6 Icon image=icon.png
//
// Each line begins with the kind and the tag of the control. The rest is optional: a name, a rectangle (left, bottom, width
// and height, inside the parent), a "text", and any of these words:
//   copies 8 150,0   (eight controls in total, with all children; each is 150 further right and has the next tag, and if the
//                     name ends with a number, the next number)
//   hidden disabled gray selected horizontal
//   touch (takes touches) notouch (never takes touches) through (touches also reach the control below)
//   from=90 (hidden until this frame of the page's timeline)
//   image= percent= max= size= data= opacity= z= scale= margin= anchor=x,y color=r,g,b
// A control without a rectangle gets a part of its parent's area. A # begins a comment.
namespace zgame {

struct LayoutFile {
  struct Event {
    int frame;
    std::string name;
  };
  struct Animation {
    std::string name;
    int start, end;
  };

  Node root;  // the controls of the page; each new page gets a copy
  int lastFrame = 60;
  std::map<int, std::vector<std::string>> entrances;  // by frame: names of the controls that appear then
  std::vector<Event> events;
  std::vector<Animation> animations;
};

// Returns null if the file doesn't exist, which is a fault. Each file is read only once until the next fresh game.
std::shared_ptr<const LayoutFile> FindLayout(std::string_view name);

void SetLayoutFolder(const std::string& folder);  // used until the next fresh game

}  // namespace zgame
