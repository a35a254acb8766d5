#pragma once

// Items that give the player a frame for the portrait or for chat bubbles.
bool Util_HasIconFrameItem(int itemId);  // returns whether the player already has the item's frame
