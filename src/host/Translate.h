#pragma once
#include <functional>
#include <string>

#include "host/Action.h"

namespace zgame {

// Machine translation. The server sends the address of the service. Without an address or a response, the translation fails.
// The callback never runs before the requesting function has returned.
class CTranslatePool {
 public:
  static CTranslatePool& GetInstance();

  struct Request {
    std::string result;  // the translated text
    int id = 0;
  };
  using Ended = Name<const Request&, int>;  // the second argument: enTranslateResult_...
  void AddTranslateRequest(const std::string& text, const std::string& language, const std::string& from, int id,
                           double seconds, Ended ended);

  void Translate(const std::string& text, const std::string& language, double seconds,
                 std::function<void(const std::string& translated, int status)> ended);
};

}  // namespace zgame
