#pragma once

// The feast of the titans: draws for their equipment.
void Event_TitanFete_RewardAnimEnd();  // its draw buttons are free again
