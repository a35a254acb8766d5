#pragma once
#include <functional>
#include <map>
#include <string>

#include "practice/Practice.h"

namespace terminal {

// Real lines deliver answers late and twice. After a script each answer of its game comes once more, with all pages closed:
// nobody waits for it, so nothing may open, play, move or be sent.
class Echo {
 public:
  using Answer = practice::Practice::Answer;

  Echo(practice::Practice& server, std::function<void(double seconds)> frame);  // listens from now on
  std::string Repeat();  // what came of it, a line for each answer; empty when nothing did

 private:
  std::string Deeds(const Answer& answer);
  void GoHome();
  void Pass(double seconds);

  practice::Practice& m_server;
  const std::function<void(double seconds)> m_frame;
  std::vector<Answer> m_answers;  // the last one to each question, as they came
};

}  // namespace terminal
