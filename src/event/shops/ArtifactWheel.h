#pragma once

// The wheel of artifacts: each round the player wins every prize once.
void Event_HalidomTurntableRefresh();
void Event_HalidomTurntableStart();      // the light runs to what the last draw has won
void Event_HalidomTurntableParEnd();     // and rests there
void Event_HalidomTurntable_ChangeBG();  // a curtain sweeps over the page, and new prizes stand behind it
