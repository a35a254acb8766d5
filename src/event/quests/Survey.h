#pragma once

// An event with a survey. Players get a reward for their answers.
void CloseSurveyPage();
