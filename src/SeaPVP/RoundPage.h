#pragma once

// What the player can do about a round: sign up, queue, enter. "UI/Event_SeaPVP_RoundOpt"
void Event_SeaPVP_OpenEnterFightFieldPage(int roundID);
void Event_SeaPVP_EnterFightFieldRefresh();  // the open page
