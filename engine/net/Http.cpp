/*
 * Sends HTTP requests with libcurl on one worker thread. Http::send puts a request into the
 * worker's queue; the worker wraps it in a Transfer, whose callbacks fill in the response, and
 * puts it into a second list when it has ended. At the beginning of a frame the main thread takes
 * that list and sets isDone_. Until then bytes and error show nothing of the result, as the worker
 * may still be writing it.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <deque>
#include <map>
#include <mutex>
#include <thread>

#include "engine/core/World.h"

namespace engine {

using Request = Http::Request;

struct Transfer {  // a request that the worker thread is processing
  Request request;
  CURL* curl = nullptr;
  curl_mime* form = nullptr;
  size_t headerBytes = 0;
  char error[CURL_ERROR_SIZE] = "";
  std::string problem;  // our own error message; used instead of curl's

  explicit Transfer(Request r) : request(std::move(r)), curl(curl_easy_init()) { prepare(); }
  // curl holds pointers to this object and its error buffer, so it must stay where it is.
  Transfer(const Transfer&) = delete;
  ~Transfer() {
    // The handle goes first because it still refers to the form. Without a form the pointer is
    // null, which curl_mime_free accepts.
    curl_easy_cleanup(curl);
    curl_mime_free(form);
  }
  void prepare();
  void forbidInsecureRedirects();  // refuses redirects to http if the current URL is https
  void addForm();
  void finish(CURLcode);

  // curl always passes 1 as the size of an item, so n is the number of bytes.
  static size_t receive(char* data, size_t, size_t n, void* self) {
    return static_cast<Transfer*>(self)->receive(data, n);
  }
  // Called for each header line, including those of redirects, which all count towards the same
  // total. Returning anything but n makes curl abort the transfer.
  static size_t receiveHeader(char*, size_t, size_t n, void* self) {
    constexpr size_t most = 256 << 10;  // prevents a server from sending headers forever
    auto* t = static_cast<Transfer*>(self);
    t->forbidInsecureRedirects();
    return (t->headerBytes += n) > most ? 0 : n;
  }
  static int reportProgress(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    auto& r = *static_cast<Transfer*>(self)->request;
    // The total is 0 as long as the length is unknown, and the progress then stays as it was.
    if (total > 0) r.progress_ = float(double(now) / double(total));
    // Anything but 0 makes curl abort.
    return r.isCancelled_;
  }

 private:
  size_t receive(const char* data, size_t n) {
    auto& r = *request;
    // Tested before appending, so the stored bytes never exceed the limit; a response of exactly
    // that length passes. Returning 0 makes curl fail with a general write error, which finish
    // replaces by `problem`.
    if (r.bytes_.size() + n > r.limits_.bytes) {
      problem = "the response is longer than " + std::to_string(r.limits_.bytes) + " bytes";
      return 0;
    }
    r.bytes_.append(data, n);
    return n;
  }
};

// limits_.seconds covers the whole transfer. idleSeconds serves twice: for connecting, and for
// giving up when less than a byte a second arrives for that long. The latter is at least 1,
// because 0 would turn the check off.
void Transfer::prepare() {
  auto& r = *request;
  // curl_easy_setopt takes its value without type checking, so numbers must already be long, hence
  // the 1L.
  auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
  set(CURLOPT_PRIVATE, this);
  set(CURLOPT_URL, r.url_.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 5L);
  set(CURLOPT_ACCEPT_ENCODING, "");
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // don't wait for a DNS lookup when the program exits
  set(CURLOPT_TIMEOUT_MS, long(r.limits_.seconds * 1000));
  set(CURLOPT_CONNECTTIMEOUT_MS, long(r.limits_.idleSeconds * 1000));
  set(CURLOPT_LOW_SPEED_LIMIT, 1L);
  set(CURLOPT_LOW_SPEED_TIME, std::max(1L, long(r.limits_.idleSeconds)));
  set(CURLOPT_ERRORBUFFER, error);
  set(CURLOPT_WRITEFUNCTION, static_cast<curl_write_callback>(&Transfer::receive));
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_HEADERFUNCTION, &Transfer::receiveHeader);
  set(CURLOPT_HEADERDATA, this);
  set(CURLOPT_XFERINFOFUNCTION, &Transfer::reportProgress);
  set(CURLOPT_XFERINFODATA, this);
  set(CURLOPT_NOPROGRESS, 0L);
  // Either branch makes this a POST; otherwise it stays a GET. curl doesn't copy the body given as
  // POSTFIELDS, so body_ must stay unchanged until the transfer ends.
  if (!r.formFields_.empty())
    addForm();
  else if (r.isPost_) {
    set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(r.body_.size()));
    set(CURLOPT_POSTFIELDS, r.body_.c_str());
  }
}
// The effective URL changes with each redirect, which is why this runs again for each header line.
// Going from http to https stays possible, and once https is reached the restriction isn't lifted
// again.
void Transfer::forbidInsecureRedirects() {
  const char* present = nullptr;
  curl_easy_getinfo(curl, CURLINFO_EFFECTIVE_URL, &present);
  if (present && Http::isSecure(present)) curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "https");
}
void Transfer::addForm() {
  form = curl_mime_init(curl);
  for (auto& f : request->formFields_) {
    auto* part = curl_mime_addpart(form);
    curl_mime_name(part, f.name.c_str());
    curl_mime_data(part, f.value.data(), f.value.size());
    // A file name makes the server see the part as an uploaded file, so plain fields go without
    // one.
    if (!f.file.empty()) curl_mime_filename(part, f.file.c_str());
    if (!f.mediaType.empty()) curl_mime_type(part, f.mediaType.c_str());
  }
  curl_easy_setopt(curl, CURLOPT_MIMEPOST, form);
}
// The first cause that fits wins: cancelling makes curl fail too, and so does our own limit, but
// their messages say more than curl's. A response with a status such as 404 gets an error and
// still keeps its bytes, as the transfer itself succeeded.
void Transfer::finish(CURLcode code) {
  auto& r = *request;
  long status = 0;
  curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
  r.status_ = int(status);
  if (r.isCancelled_)
    r.error_ = "cancelled";
  else if (!problem.empty())
    r.error_ = problem;
  else if (code != CURLE_OK)
    r.error_ = *error ? error : curl_easy_strerror(code);
  else if (status < 200 || status > 299)
    r.error_ = "the server returned status " + std::to_string(status);
  if (code != CURLE_OK) std::string().swap(r.bytes_);  // discards an incomplete response
}

// active_ belongs to the worker thread until that has been joined, and the two lists under the
// mutex are the only way in and out. Other threads may call curl_multi_wakeup on multi_, but not
// the functions that run transfers.
class HttpWorker {
 public:
  static HttpWorker& instance() {
    static HttpWorker worker;
    return worker;
  }
  void add(Request request) {
    {
      std::lock_guard lock(mutex_);
      waiting_.push_back(std::move(request));
    }
    curl_multi_wakeup(multi_);
  }
  void wake() { curl_multi_wakeup(multi_); }
  void deliver() {  // called on the main thread
    std::vector<Request> done;
    {
      std::lock_guard lock(mutex_);
      // Swapping keeps the lock short.
      done.swap(done_);
    }
    for (auto& r : done) r->isDone_ = true;
  }

 private:
  HttpWorker() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    // Must exist before the thread starts, since run uses it at once.
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { run(); });
  }
  // Waking ends the poll early, so that joining doesn't take up to a second. run detaches the
  // handles from multi_ before they are freed here. Requests still under way never become done.
  ~HttpWorker() {
    shouldStop_ = true;
    wake();
    thread_.join();
    active_.clear();
    curl_multi_cleanup(multi_);
  }
  void run() {
    while (!shouldStop_) {
      startWaitingRequests();
      int running = 0;
      curl_multi_perform(multi_, &running);
      int left = 0;
      // end removes the handle, which makes m invalid; that works because both values are copied
      // for the call.
      while (CURLMsg* m = curl_multi_info_read(multi_, &left))
        if (m->msg == CURLMSG_DONE) end(m->easy_handle, m->data.result);
      endCancelledRequests();
      // Sleeps until there is network activity or a wake-up, at most a second. A wake-up sent just
      // before isn't lost: it makes this call return immediately.
      curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
    for (auto& [curl, t] : active_) curl_multi_remove_handle(multi_, curl);
  }
  // A request that was cancelled while waiting is started like the others and ends in the same
  // round, so it gets delivered too.
  void startWaitingRequests() {
    constexpr size_t most = 8;  // simultaneous requests; the others wait, which doesn't count towards their time limits
    for (;;) {
      Request next;
      {
        std::lock_guard lock(mutex_);
        if (waiting_.empty() || active_.size() >= most) return;
        next = std::move(waiting_.front());
        waiting_.pop_front();
      }
      auto t = std::make_unique<Transfer>(std::move(next));
      curl_multi_add_handle(multi_, t->curl);
      // std::move alone moves nothing; t->curl is read before the assignment empties t.
      active_[t->curl] = std::move(t);
    }
  }
  void endCancelledRequests() {
    // Collected first, since end removes entries from the map that is being walked through.
    std::vector<CURL*> gone;
    for (auto& [curl, t] : active_)
      if (t->request->isCancelled_) gone.push_back(curl);
    for (auto* curl : gone) end(curl, CURLE_ABORTED_BY_CALLBACK);
  }
  // The order matters: the handle must leave multi_ before it is freed, and finish still asks it
  // for the status. The Transfer is gone before the request is handed over, so nothing writes to
  // the request any more.
  void end(CURL* curl, CURLcode code) {
    auto t = std::move(active_.extract(curl).mapped());
    curl_multi_remove_handle(multi_, curl);
    t->finish(code);
    Request request = t->request;
    t.reset();
    // Otherwise the free place might go unused until the next poll times out.
    wake();  // a waiting request can start now
    std::lock_guard lock(mutex_);
    done_.push_back(std::move(request));
  }

  CURLM* multi_ = nullptr;
  std::map<CURL*, std::unique_ptr<Transfer>> active_;
  std::mutex mutex_;  // protects the next two lists
  std::deque<Request> waiting_;
  std::vector<Request> done_;
  std::atomic<bool> shouldStop_ = false;
  std::thread thread_;
};

static bool isUsed = false;  // whether any request has been sent; the worker thread isn't started until then
static void deliver() {
  if (isUsed) HttpWorker::instance().deliver();
}
[[maybe_unused]] static const bool isRegistered = (world.addStageCallback(World::Begin, deliver), true);

static const std::string nothing;
const std::string& HttpRequest::bytes() const { return isDone_ ? bytes_ : nothing; }
const std::string& HttpRequest::error() const { return isDone_ ? error_ : nothing; }
// Only sets a flag. The worker ends the transfer, and the request still becomes done in a later
// frame, with the error "cancelled" unless it had already finished.
void HttpRequest::cancel() {
  isCancelled_ = true;
  if (!isDone_) HttpWorker::instance().wake();
}

// Everything must be set before add, because the worker may read the request from then on.
Request Http::send(Request r, std::string url, HttpLimits limits) {
  r->url_ = std::move(url);
  r->limits_ = limits;
  isUsed = true;
  HttpWorker::instance().add(r);
  return r;
}
Request Http::get(std::string url, HttpLimits limits) {
  return send(std::make_shared<HttpRequest>(), std::move(url), limits);
}
// Files need a multipart form. Other fields become one encoded body: q with "a b" and n with "2"
// give "q=a%20b&n=2".
Request Http::post(std::string url, std::vector<FormField> fields, HttpLimits limits) {
  auto r = std::make_shared<HttpRequest>();
  r->isPost_ = true;
  bool hasFile = std::any_of(fields.begin(), fields.end(), [](auto& f) { return !f.file.empty(); });
  if (hasFile)
    r->formFields_ = std::move(fields);
  else
    for (auto& f : fields) r->body_ += (r->body_.empty() ? "" : "&") + encode(f.name) + "=" + encode(f.value);
  return send(std::move(r), std::move(url), limits);
}
bool Http::isSecure(std::string_view url) {
  constexpr std::string_view scheme = "https:";
  // Setting bit 0x20 turns capitals into small letters and leaves ':' as it is, so "HTTPS:"
  // matches too. A shorter text differs in length and is not secure.
  return std::ranges::equal(url.substr(0, scheme.size()), scheme, {}, [](char c) { return char(c | 0x20); });
}
std::string Http::encode(std::string_view text) {
  std::string s;
  for (char c : text) {
    constexpr std::string_view plain = "-_.~0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    if (plain.find(c) != plain.npos)
      s += c;
    else {
      constexpr char digits[] = "0123456789ABCDEF";
      // Works byte by byte, so a UTF-8 letter of two bytes gives two groups: 0xC3 becomes "%C3".
      // The cast keeps bytes above 127 from becoming negative indices.
      s += {'%', digits[uint8_t(c) >> 4], digits[uint8_t(c) & 15]};
    }
  }
  return s;
}

}  // namespace engine
