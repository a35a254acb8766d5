#pragma once

// The Golden Age, an event of the first weeks.
bool Event_GoldenAge_IsGuideReaded();  // the player knows it
