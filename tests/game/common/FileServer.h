// A web server for tests. It serves the files passed to `put`, counts the requests and keeps the last one.
#pragma once
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <map>
#include <mutex>
#include <string>
#include <thread>

class FileServer {
 public:
  FileServer() : socket_(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    ::bind(socket_, reinterpret_cast<sockaddr*>(&place), sizeof place);
    ::listen(socket_, 16);
    socklen_t size = sizeof place;
    ::getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size);
    address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
    thread_ = std::thread([this] { run(); });
  }
  ~FileServer() {
    ::shutdown(socket_, SHUT_RDWR);
    thread_.join();
    ::close(socket_);
  }
  void put(const std::string& path, const std::string& text) {
    std::lock_guard lock(mutex_);
    files_[path] = text;
  }
  int asked(const std::string& path) {  // number of requests for this path
    std::lock_guard lock(mutex_);
    return asked_[path];
  }
  std::string last() {  // the text of the last request
    std::lock_guard lock(mutex_);
    return last_;
  }
  std::string address;
  std::atomic<int> requests = 0;  // number of requests answered so far

 private:
  void run() {
    for (int client; (client = ::accept(socket_, nullptr, nullptr)) >= 0; ::close(client)) {
      std::string request;
      char buffer[1024];
      for (ssize_t n; request.find("\r\n\r\n") == request.npos && (n = ::read(client, buffer, sizeof buffer)) > 0;)
        request.append(buffer, size_t(n));
      if (request.size() < 6) continue;
      if (size_t length = request.find("Content-Length: "); length != request.npos) {  // the body of a form
        size_t end = request.find("\r\n\r\n") + 4 + std::stoul(request.substr(length + 16));
        for (ssize_t n; request.size() < end && (n = ::read(client, buffer, sizeof buffer)) > 0;)
          request.append(buffer, size_t(n));
      }
      std::string answer = answerTo(request.substr(5, request.find(' ', 5) - 5));
      std::lock_guard lock(mutex_);
      last_ = request;
      [[maybe_unused]] auto written = ::send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
      ++requests;
    }
  }
  std::string answerTo(const std::string& path) {
    std::lock_guard lock(mutex_);
    ++asked_[path];
    auto file = files_.find(path);
    std::string head = file == files_.end() ? "404 Not Found" : "200 OK",
                body = file == files_.end() ? "nothing here" : file->second;
    return "HTTP/1.1 " + head + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
           body;
  }
  int socket_;
  std::mutex mutex_;
  std::map<std::string, std::string> files_;
  std::map<std::string, int> asked_;
  std::string last_;
  std::thread thread_;
};
