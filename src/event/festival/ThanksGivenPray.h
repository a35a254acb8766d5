#pragma once

// The prayers of the event of thanks.
void Event_ThanksGivenDay_RefreshPray();
