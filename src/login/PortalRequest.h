#pragma once
#include <string_view>

#include "host/Action.h"
#include "host/Cjson.h"
#include "host/Http.h"

// Sends requests to the login portal, one at a time: a new request cancels the previous one. The timeout is 20 s.
class PortalRequest {
 public:
  // `path` is relative to the portal address in use. Either `onAnswer` or `onTimeOut` runs later, unless End is called.
  void Post(std::string_view path, const zgame::Cjson& body, zgame::HttpHandler onAnswer, Action onTimeOut);
  void End();

  void Watch(int request, Action onTimeOut);  // starts the timeout for an HTTP request that the caller has sent
  void StopTimeOut();                         // ends the timeout: the request waits without a limit

 private:
  int m_request = 0, m_timeOut = 0;
};
