#pragma once
#include <string_view>

#include "host/Action.h"
#include "host/Cjson.h"
#include "host/Http.h"

// What a part of the game asks the login portal, one request at a time. A portal that is silent for 20 seconds is given
// up. A new request ends the one before.
class PortalRequest {
 public:
  // To a path of the portal's address in use. One of the two operations follows, unless the request is ended.
  void Post(std::string_view path, const zgame::Cjson& body, zgame::HttpHandler onAnswer, Action onTimeOut);
  void End();

  void Watch(int request, Action onTimeOut);  // the same for a request that was made elsewhere
  void StopTimeOut();                         // its answer may take its time

 private:
  int m_request = 0, m_timeOut = 0;
};
