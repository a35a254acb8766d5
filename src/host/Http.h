#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace zgame {

struct HttpAnswer {
  int status = 0;          // 0 when no answer came
  std::string statusText;  // "Not Found"; without an answer what went wrong
  std::string body;
};
using HttpHandler = std::function<void(const HttpAnswer&)>;

// Requests to http and https addresses. The handler runs in a later frame, exactly once unless the request is aborted.
// The result names the request for Http_Abort; 0 when none can be made, and then the handler never runs.
int Http_Get(const std::string& address, HttpHandler onAnswer, double timeOutSeconds = 60);
int Http_Post(const std::string& address, const std::string& json, HttpHandler onAnswer, double timeOutSeconds = 60);
std::string Http_Encode(std::string_view value);  // for use in the query of an address
void Http_Abort(int request);                     // ignores a request that has ended
void Http_Poll();

}  // namespace zgame
