// Requests to servers: over http and https only, with certificates checked. No redirect leads from https to http.
//
//   auto answer = Http::get(url);
//   co_await answer;
//   if (answer->isGood()) use(answer->bytes());
//
// A thread of its own does the work. An answer becomes visible at the start of a frame.
#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct HttpLimits {
  double seconds = 120;     // for the whole of it
  double silence = 15;      // without a single byte, and for the connection to be made
  size_t bytes = 64 << 20;  // of the answer
};

struct FormField {
  std::string name, value;
  std::string file = {}, kind = {};  // for a file: the name it is sent with, and "image/png"
};

class HttpRequest {
 public:
  bool isDone() const { return isDone_; }
  bool isGood() const { return isDone_ && error_.empty(); }
  int status() const { return isDone_ ? status_ : 0; }  // 0: no answer came
  const std::string& bytes() const;                     // of the answer, whatever its status; empty until done
  const std::string& error() const;                     // why it isn't good: also for a status outside 200 to 299
  float progress() const { return isDone_ ? 1 : progress_.load(); }  // 0 as long as the size is unknown
  void cancel();                                                     // done with an error, unless it already was done

 private:
  friend class Http;
  friend struct Transfer;
  friend class HttpWorker;
  std::string url_, body_, bytes_, error_;
  std::vector<FormField> files_;
  HttpLimits limits_;
  int status_ = 0;
  bool isPost_ = false, isDone_ = false;
  std::atomic<float> progress_ = 0;
  std::atomic<bool> isCancelled_ = false;
};

class Http {
 public:
  using Answer = std::shared_ptr<HttpRequest>;
  static Answer get(std::string url, HttpLimits = {});
  static Answer post(std::string url, std::vector<FormField>, HttpLimits = {});
  static std::string encode(std::string_view);  // a text as a part of an address
  static bool isSecure(std::string_view url);   // begins with https

 private:
  static Answer send(Answer, std::string url, HttpLimits);
};

}  // namespace engine
