#pragma once

void GuideSpecialFunction_GoldenAgeShowActionProcess(bool byGuide);  // shows the player where the Golden Age is
