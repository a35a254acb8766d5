#pragma once

// The wheel of artifacts, an event in which the player wins each prize once per round.
void Event_HalidomTurntableRefresh();
void Event_HalidomTurntableStart();      // moves the light to the prize of the last draw
void Event_HalidomTurntableParEnd();     // lets the light rest on that prize
void Event_HalidomTurntable_ChangeBG();  // moves a curtain across the page and refreshes the prizes behind it
