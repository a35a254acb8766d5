#pragma once
#include "UISystem/Widgets.h"

// Short animations for controls on any page. Each one stops all other actions of the control. Those that move it again and
// again also store its position in its user data.

struct ScaleXY {
  ScaleXY(double both) : x(both), y(both) {}
  ScaleXY(double x, double y) : x(x), y(y) {}
  double x, y;
};
void CommonUIAction_ScaleSimple(ScaleXY from, ScaleXY to, double seconds, Node node, zgame::NodeHandler end = {});
void CommonUIAction_ScaleFadeSimple(ScaleXY from, ScaleXY to, double scaleSeconds, bool fadeIn, double fadeSeconds,
                                    Node node, zgame::NodeHandler end = {});
void CommonUIAction_FadeSimple(bool fadeIn, double seconds, Node node, zgame::NodeHandler end = {});
void CommonUIAction_Move(bool moveTo, double seconds, double x, double y, Node node, zgame::NodeHandler end = {});
void CommonUIAction_Bubble(double scale, Node node, zgame::NodeHandler end = {});  // starts and ends at scale 1
// Starts and ends at the control's own scale.
void CommonUIAction_BubbleCorrect(double factor, bool repeat, Node node, double seconds = 0.2);

// Repeat until they are stopped.
void CommonUIAction_FadeInOutRepeatSimple(double seconds, Node node);
void CommonUIAction_FadeInMoveRepeatSimple(double fadeSeconds, double moveSeconds, double x, double y, Node node);
void CommonUIAction_MoveRepeatSimple(double seconds, double x, double y, Node node);

// Icons of a resource fall from the top of the screen to the middle.
void DropRes_DropRes(int resourceType, int count = 1);
