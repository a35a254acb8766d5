#pragma once

// Questions to the player, and a reward for his answers.
void CloseSurveyPage();
