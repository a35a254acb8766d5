#pragma once
#include <functional>
#include <string>

namespace zgame {

struct HttpAnswer {
  int status = 0;          // 0: no response
  std::string statusText;  // such as "Not Found"; without a response, the error
  std::string body;
};
using HttpHandler = std::function<void(const HttpAnswer&)>;

// Send a request to an http or https address. The handler runs after these functions have returned, exactly once, unless the
// request is aborted. The result is the ID for Http_Abort. It is 0 if the request can't be created: then the handler never
// runs.
int Http_Get(const std::string& address, HttpHandler onAnswer, double timeOutSeconds = 60);
int Http_Post(const std::string& address, const std::string& json, HttpHandler onAnswer, double timeOutSeconds = 60);
std::string Http_Encode(const std::string& value);  // escapes a value for the query of an address
void Http_Abort(int request);                       // ignores a request that has ended
void Http_Poll();

}  // namespace zgame
