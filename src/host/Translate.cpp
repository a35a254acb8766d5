/*
 * Sends texts to the translation service as JSON over HTTP and reports the result through a
 * callback. AddTranslateRequest is a wrapper around Translate that hands the caller's ID back with
 * the text.
 */
#include "host/Translate.h"

#include "Enum/Chat.h"
#include "host/Chat.h"
#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/Http.h"

namespace zgame {

CTranslatePool& CTranslatePool::GetInstance() {
  static CTranslatePool pool;
  return pool;
}

// The source language is ignored; only the target language is sent.
void CTranslatePool::AddTranslateRequest(const std::string& text, const std::string& language, const std::string&, int id,
                                         double seconds, Ended ended) {
  Translate(text, language, seconds, [id, ended](const std::string& translated, int status) {
    ended({translated, id}, status);
  });
}

void CTranslatePool::Translate(const std::string& text, const std::string& language, double seconds,
                               std::function<void(const std::string&, int)> ended) {
  const ChatProperties& service = CChatManager::GetInstance().GetProperty();
  Cjson request = Cjson::Create();
  request.SetValueStr("token", service.TranslateToken);
  request.SetValueStr("target", language);
  request.SetValueStr("text", text);
  const auto answered = [ended](const HttpAnswer& answer) {
    // The body is parsed only for status 200. An empty translation counts as a failure too.
    const std::string translated = answer.status == 200 ? Cjson::Create(answer.body).GetValueStr("text") : "";
    ended(translated, translated.empty() ? enTranslateResult_Failed : enTranslateResult_Success);
  };
  if (!service.TranslateUrl.empty() && Http_Post(service.TranslateUrl, request.toString(), answered, seconds)) return;
  // Reached without an address or if the request could not be started. The scheduler delays the
  // failure, since calling `ended` here would run it before Translate returns.
  CGameLogic::GetInstance().getScheduler()->scheduleScriptFunc([ended] { ended("", enTranslateResult_Failed); }, 0, 0);
}

}  // namespace zgame
