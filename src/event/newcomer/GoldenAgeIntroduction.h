#pragma once

// The introduction of the Golden Age, which shows the player its button in the main menu bar. Both functions return whether
// the step was done, because guides wait for it. Without a guide, the button on the page starts the second step.
bool GuideSpecialFunction_GoldenAgeShowActionProcess(bool byGuide = true);  // opens the page
bool GuideSpecialFunction_GoldenAgeShowActionProcess1();  // moves the page's icon to the button in the main menu bar
