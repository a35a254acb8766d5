#pragma once
#include <functional>
#include <string>

#include "host/Action.h"

namespace zgame {

// Machine translation by the service whose address the server tells. Without one, and when no answer comes, the
// translation fails: never before the next frame.
class CTranslatePool {
 public:
  static CTranslatePool& GetInstance();

  struct Request {
    std::string result;  // the translated text
    int id = 0;
  };
  using Ended = Name<const Request&, int>;  // and an enTranslateResult_
  void AddTranslateRequest(const std::string& text, const std::string& language, const std::string& from, int id,
                           double seconds, Ended ended);

  void Translate(const std::string& text, const std::string& language, double seconds,
                 std::function<void(const std::string& translated, int status)> ended);
};

}  // namespace zgame
