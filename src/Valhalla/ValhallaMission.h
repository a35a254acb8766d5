#pragma once

// Tasks for which the player gets divinity points. They reset at a fixed time.
void ValhallaMissionOpenReq();      // the response opens the page
bool ValhallaMissionHasRedPoint();  // a reward can be claimed
void ValhallaMissionOpen();
