#pragma once

// Tasks for which the player gets divinity points. New tasks replace them regularly.
void ValhallaMissionOpenReq();      // the response opens the page
bool ValhallaMissionHasRedPoint();  // returns whether a reward can be claimed
void ValhallaMissionOpen();
