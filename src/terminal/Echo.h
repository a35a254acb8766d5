#pragma once
#include "practice/Practice.h"

namespace terminal {

// Real lines deliver answers late and twice. Here each answer of a game comes once more, with all pages closed: nobody waits
// for it any longer, so nothing may open, play, move or be sent.
class Echo {
 public:
  Echo(practice::Practice& server, std::function<void(double seconds)> frame);  // listens from now on
  ~Echo() { m_server.onAnswer = {}; }
  Echo(const Echo&) = delete;

  std::string Repeat();  // what came of those since the last time, a line for each; empty when nothing did

 private:
  void StartRecording();
  std::string EffectsOf(const practice::Said& answer);
  void ReturnToCity();
  void RunFrames(double seconds);

  practice::Practice& m_server;
  const std::function<void(double seconds)> m_frame;
  std::vector<practice::Said> m_answers;  // the last one to each question, as they came
};

}  // namespace terminal
