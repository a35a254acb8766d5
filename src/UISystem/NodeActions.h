#pragma once
#include "UISystem/Widgets.h"

// The small movements of every page. Each ends whatever else moves the widget. The two that float or swing keep the
// widget's place in its user data.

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
void CommonUIAction_Bubble(double scale, Node node, zgame::NodeHandler end = {});                // from its full size
void CommonUIAction_BubbleCorrect(double factor, bool repeat, Node node, double seconds = 0.2);  // from its own size

// For ever.
void CommonUIAction_FadeInOutRepeatSimple(double seconds, Node node);
void CommonUIAction_FadeInMoveRepeatSimple(double fadeSeconds, double moveSeconds, double x, double y, Node node);
void CommonUIAction_MoveRepeatSimple(double seconds, double x, double y, Node node);

// Icons of a resource rain down to the middle of the screen.
void DropRes_DropRes(int resourceType, int count = 1);
