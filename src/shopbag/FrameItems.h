#pragma once

// Items that bring a frame for the player's portrait, or for his chat bubbles.
bool Util_HasIconFrameItem(int itemId);  // he has that frame already
