#pragma once

// Tasks that bring divinity points, anew at a fixed time.
void ValhallaMissionOpenReq();      // the answer opens their page
bool ValhallaMissionHasRedPoint();  // the reward of a task is ready
void ValhallaMissionOpen();
