#pragma once

namespace protocol {
class TurntableList;
}

// Questions to the player, and a reward for his answers.
void Event_SurveyOpen(const protocol::TurntableList& list);  // of an event that is listed
void CloseSurveyPage();
