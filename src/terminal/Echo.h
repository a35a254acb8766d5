#pragma once
#include "practice/Practice.h"

namespace terminal {

// Real connections deliver responses late and twice. Echo repeats each response of a game with all pages closed. No request
// is pending then, so a repeated response must not open a page, play a sound, change the scene or send a request.
class Echo {
 public:
  Echo(practice::Practice& server, std::function<void(double seconds)> frame);  // records the responses from now on
  ~Echo() { m_server.onAnswer = {}; }
  Echo(const Echo&) = delete;

  std::string Repeat();  // repeats the responses since the last call; returns a line for each that had an effect

 private:
  void StartRecording();
  std::string EffectsOf(const practice::Said& answer);
  void ReturnToCity();
  void RunFrames(double seconds);

  practice::Practice& m_server;
  const std::function<void(double seconds)> m_frame;
  std::vector<practice::Said> m_answers;  // the latest messages sent for each request, in order
};

}  // namespace terminal
