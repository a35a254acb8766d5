#pragma once

// Shows the player where the Golden Age is. Both answer whether that is done, for guides that wait for it.
bool GuideSpecialFunction_GoldenAgeShowActionProcess(bool byGuide = true);  // the page; without a guide its button goes on
bool GuideSpecialFunction_GoldenAgeShowActionProcess1();                    // its icon flies to the button of the menu bar
