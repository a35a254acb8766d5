/*
 * Runs several HTTP requests at once through one curl multi handle. Start prepares a request and
 * keeps it in a shared map under a new ID, but no data moves until Http_Poll is called, which must
 * happen repeatedly until the request ends. Http_Poll hands ended and overdue requests to End,
 * which takes them out of the map and runs their handlers. The map has no lock, so these functions
 * belong on one thread.
 */
#include "host/Http.h"

#include <curl/curl.h>

#include "host/Clock.h"
#include "host/Kept.h"
#include "host/Log.h"

namespace zgame {
namespace {
constexpr size_t kMaxBodySize = 16 << 20;

struct Deleter {
  void operator()(CURL* easy) const { curl_easy_cleanup(easy); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

// Curl keeps pointers to m_answer while a request runs, so an exchange must not move in memory. A
// map node meets this, and the extract in End doesn't move it either.
struct Exchange {
  std::unique_ptr<CURL, Deleter> m_easy;
  std::unique_ptr<curl_slist, Deleter> m_headers;
  std::string m_address;  // without its query, which may hold a token
  HttpHandler m_handler;
  HttpAnswer m_answer;
  int64_t m_deadline = 0;
};

// Never destroyed, because the requests of the last game are removed from it while the program ends.
CURLM* Multi() {
  static CURLM* multi = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
  return multi;
}

struct Exchanges {
  std::map<int, Exchange> m_open;
  int m_last = 0;
  // The handles must leave the multi handle before m_open frees them. This body runs before the
  // members are destroyed, and it calls no handler.
  ~Exchanges() {
    for (const auto& [id, exchange] : m_open) curl_multi_remove_handle(Multi(), exchange.m_easy.get());
  }
};
Kept<Exchanges>& State() {
  static Kept<Exchanges> exchanges;
  return exchanges;
}

size_t OnHeader(const char* text, size_t, size_t size, void* target) {
  std::string_view line(text, size);
  if (!line.starts_with("HTTP/")) return size;
  while (!line.empty() && isspace(static_cast<unsigned char>(line.back()))) line.remove_suffix(1);
  // In "HTTP/1.1 404 Not Found" the blanks are at 8 and 12, so the text is "Not Found". A line
  // without a second blank, such as "HTTP/2 200", gives an empty text.
  const size_t code = line.find(' ');
  const size_t words = code == line.npos ? code : line.find(' ', code + 1);
  static_cast<HttpAnswer*>(target)->statusText = words == line.npos ? "" : line.substr(words + 1);
  return size;
}

size_t OnBody(const char* text, size_t, size_t size, void* target) {
  std::string& body = static_cast<HttpAnswer*>(target)->body;
  // Returning less than the size makes curl fail the request, and End then discards what was
  // received so far.
  if (body.size() + size > kMaxBodySize) return 0;
  body.append(text, size);
  return size;
}

int Start(const std::string& address, const std::string* json, HttpHandler onAnswer, double timeOutSeconds) {
  if (!Multi()) return 0;
  std::unique_ptr<CURL, Deleter> easy(curl_easy_init());
  if (!easy) return 0;
  const int id = ++State()->m_last;
  Exchange& exchange = State()->m_open[id];
  exchange.m_easy = std::move(easy);
  exchange.m_address = address.substr(0, address.find('?'));
  exchange.m_handler = std::move(onAnswer);
  exchange.m_deadline = DeviceTime() + static_cast<int64_t>(timeOutSeconds * 1000);

  CURL* request = exchange.m_easy.get();
  curl_easy_setopt(request, CURLOPT_URL, address.c_str());
  curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(request, CURLOPT_PROXY, "");  // like the game socket, which doesn't use a proxy
  curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(request, CURLOPT_QUICK_EXIT, 1L);  // an aborted request doesn't wait for its name lookup
  curl_easy_setopt(request, CURLOPT_PRIVATE, reinterpret_cast<void*>(static_cast<intptr_t>(id)));
  curl_easy_setopt(request, CURLOPT_HEADERFUNCTION, &OnHeader);
  curl_easy_setopt(request, CURLOPT_HEADERDATA, &exchange.m_answer);
  curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, &OnBody);
  curl_easy_setopt(request, CURLOPT_WRITEDATA, &exchange.m_answer);
  if (json) {
    exchange.m_headers.reset(curl_slist_append(nullptr, "Content-Type: application/json"));
    curl_slist_append(exchange.m_headers.get(), "Expect:");  // avoids a second round trip for a long body
    curl_easy_setopt(request, CURLOPT_HTTPHEADER, exchange.m_headers.get());
    // The size must be set before the body: COPYPOSTFIELDS copies that many bytes at once, so json
    // needn't outlive this call.
    curl_easy_setopt(request, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(json->size()));
    curl_easy_setopt(request, CURLOPT_COPYPOSTFIELDS, json->c_str());
  }
  curl_multi_add_handle(Multi(), request);
  return id;
}

// Requires an ID that is still in the map. The node is taken out first, so the handler can start
// or abort other requests while its own answer stays alive until it returns.
void End(int id, CURLcode result) {
  auto node = State()->m_open.extract(id);
  Exchange& exchange = node.mapped();
  curl_multi_remove_handle(Multi(), exchange.m_easy.get());
  // An error status such as 404 also comes with CURLE_OK: the handler gets 404 and the body.
  if (result == CURLE_OK) {
    long status = 0;
    curl_easy_getinfo(exchange.m_easy.get(), CURLINFO_RESPONSE_CODE, &status);
    exchange.m_answer.status = static_cast<int>(status);
  } else {
    exchange.m_answer = {0, curl_easy_strerror(result), ""};
    Log("No response from " + exchange.m_address + ": " + exchange.m_answer.statusText);
  }
  if (exchange.m_handler) exchange.m_handler(exchange.m_answer);
}
}  // namespace

int Http_Get(const std::string& address, HttpHandler onAnswer, double timeOutSeconds) {
  return Start(address, nullptr, std::move(onAnswer), timeOutSeconds);
}

int Http_Post(const std::string& address, const std::string& json, HttpHandler onAnswer, double timeOutSeconds) {
  return Start(address, &json, std::move(onAnswer), timeOutSeconds);
}

std::string Http_Encode(const std::string& value) {
  const std::unique_ptr<char, decltype(&curl_free)> text(
      curl_easy_escape(nullptr, value.data(), static_cast<int>(value.size())), curl_free);
  return text.get();
}

void Http_Abort(int request) {
  const auto exchange = State()->m_open.find(request);
  if (exchange == State()->m_open.end()) return;
  curl_multi_remove_handle(Multi(), exchange->second.m_easy.get());
  State()->m_open.erase(exchange);
}

void Http_Poll() {
  if (State()->m_open.empty()) return;
  int running = 0;
  curl_multi_perform(Multi(), &running);
  // One at a time: a handler may abort another request that has also ended, whose handler must not run then.
  while (const CURLMsg* message = curl_multi_info_read(Multi(), &running)) {
    void* id = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &id);
    End(static_cast<int>(reinterpret_cast<intptr_t>(id)), message->data.result);
  }
  // Runs after the messages, so an answer that has just arrived wins over its deadline. The IDs
  // are collected first because a handler may change the map, and each is looked up again because
  // an earlier handler may have aborted it.
  std::vector<int> late;
  for (const auto& [id, exchange] : State()->m_open)
    if (exchange.m_deadline <= DeviceTime()) late.push_back(id);
  for (int id : late)
    if (State()->m_open.contains(id)) End(id, CURLE_OPERATION_TIMEDOUT);
}

}  // namespace zgame
