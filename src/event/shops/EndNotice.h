#pragma once

void Event_ShowExchangeEventEndNotice();  // an exchange that the player could still use ends soon
