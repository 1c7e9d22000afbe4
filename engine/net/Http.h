// Sends requests to HTTP and HTTPS servers. Certificates are checked, and redirects from https to http are refused.
//
//   auto answer = Http::get(url);
//   co_await answer;
//   if (answer->hasSucceeded()) use(answer->bytes());
//
// Requests are processed on a separate thread. Their results become available at the start of a frame.
#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct HttpLimits {
  double seconds = 120;     // maximum duration of the whole transfer in seconds
  double idleSeconds = 15;  // maximum time to wait for the connection or for more data, in seconds
  size_t bytes = 64 << 20;  // maximum size of the response body
};

struct FormField {
  std::string name, value;
  std::string file = {};       // file name; empty unless `value` is the content of a file
  std::string mediaType = {};  // media type of the file, such as "image/png"
};

class HttpRequest {
 public:
  bool isDone() const { return isDone_; }
  bool hasSucceeded() const { return isDone_ && error_.empty(); }
  int status() const { return isDone_ ? status_ : 0; }  // HTTP status; 0 until done, or if there was no response
  const std::string& bytes() const;  // body of the response, even if `status` is an error; empty if incomplete
  const std::string& error() const;  // why the request failed; also set if the status isn't in the range 200 to 299
  // Returns the fraction of the response received so far: 0 while its size is unknown, and 1 once the request is done.
  float progress() const { return isDone_ ? 1 : progress_.load(); }
  void cancel();  // ends the request with an error, unless it has already finished

 private:
  friend class Http;
  friend struct Transfer;
  friend class HttpWorker;
  std::string url_, body_, bytes_, error_;
  std::vector<FormField> formFields_;
  HttpLimits limits_;
  int status_ = 0;
  bool isPost_ = false, isDone_ = false;
  std::atomic<float> progress_ = 0;
  std::atomic<bool> isCancelled_ = false;
};

class Http {
 public:
  using Request = std::shared_ptr<HttpRequest>;
  static Request get(std::string url, HttpLimits = {});
  static Request post(std::string url, std::vector<FormField>, HttpLimits = {});
  static std::string encode(std::string_view);  // encodes a string for use as part of a URL
  static bool isSecure(std::string_view url);   // whether the URL uses HTTPS

 private:
  static Request send(Request, std::string url, HttpLimits);
};

}  // namespace engine
