/*
 * Pairs an HTTP request with a scheduled timeout. Whichever comes first calls End, which cancels
 * the other, and then runs its handler.
 */
#include "login/PortalRequest.h"

#include <utility>

#include "core/Schedule.h"
#include "login/Portal.h"

namespace {
constexpr double kTimeOut = 20;
}

// A request that can't be sent ends with the timeout, too.
void PortalRequest::Post(std::string_view path, const zgame::Cjson& body, zgame::HttpHandler onAnswer, Action onTimeOut) {
  End();
  Watch(zgame::Http_Post(m_curUseHttpData->httpUrl + std::string(path), body.toString(),
                         [this, onAnswer = std::move(onAnswer)](const zgame::HttpAnswer& answer) {
                           // End comes first because the handler may post the next request, which
                           // a later End would cancel.
                           End();
                           onAnswer(answer);
                         }),
        std::move(onTimeOut));
}

void PortalRequest::Watch(int request, Action onTimeOut) {
  End();
  m_request = request;
  const auto giveUp = [this, onTimeOut = std::move(onTimeOut)] {
    End();
    onTimeOut();
  };
  m_timeOut = AddSchedule(giveUp, kTimeOut, 0);
}

void PortalRequest::StopTimeOut() { RemoveSchedule(std::exchange(m_timeOut, 0)); }

void PortalRequest::End() {
  // The IDs are set to 0, so that a second End can't hit a later request.
  zgame::Http_Abort(std::exchange(m_request, 0));
  StopTimeOut();
}
