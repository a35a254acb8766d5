#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "host/Widget.h"

// layouts/UI/Tavern.layout is the page "UI/Tavern": a control a line, indented under its parent.
//
//   timeline 120 30:open 90:close        120 frames, sixty a second, with events; 60 frames unless told
//   animation wave 0 60                  a named part of them
//   size 400,300                         of the page; the whole screen unless told
//   layout 5 BGLayout 0,0,640,1136 touch
//     text 12 "Tavern"
//     button 16 Close 560,1040,64,64 "X"
//     list 129
//     layout 130 Row 0,0,600,90 hidden
//       image 6 Icon image=icon.png
//
// Kind, tag, then as needed: name, rectangle (left, bottom, width, height, in the parent), "text", and of these
//   copies 8 150,0   (the control and what it holds stand eight times, each 150 further right, with the next tag and,
//                     where the name ends with a digit, the next name)
//   hidden disabled gray selected horizontal
//   touch (takes touches) notouch (never) through (a touch also reaches what lies below)
//   from=90 (hidden until that frame of the page's timeline)
//   image= percent= max= size= data= opacity= z= scale= margin= anchor=x,y color=r,g,b
// A control without a rectangle gets a free place of its own. A # begins a comment.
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

  Node root;  // the first values of every page made from it
  int lastFrame = 60;
  std::map<int, std::vector<std::string>> entrances;  // the names of the controls that a frame brings into view
  std::vector<Event> events;
  std::vector<Animation> animations;
};

// None when there is no such file: that is a fault. Read once and kept until a fresh game.
std::shared_ptr<const LayoutFile> FindLayout(std::string_view name);

void SetLayoutFolder(const std::string& folder);  // instead of the game's own, until a fresh game

}  // namespace zgame
