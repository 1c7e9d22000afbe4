#include "engine/net/Http.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <mutex>
#include <thread>

using namespace engine;

namespace {

// A local server. The path of a request determines whether and how the server responds.
class Server {
 public:
  Server() {
    listener_ = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in at{};
    at.sin_family = AF_INET;
    at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof at;
    if (bind(listener_, reinterpret_cast<sockaddr*>(&at), size) || listen(listener_, 32)) std::abort();
    getsockname(listener_, reinterpret_cast<sockaddr*>(&at), &size);
    port_ = ntohs(at.sin_port);
    acceptor_ = std::thread([this] {
      for (int s; (s = accept(listener_, nullptr, nullptr)) >= 0;) {
        std::lock_guard lock(mutex_);
        sockets_.push_back(s);
        talks_.emplace_back([this, s] { talk(s); });
      }
    });
  }
  ~Server() {
    shutdown(listener_, SHUT_RDWR);
    acceptor_.join();
    for (int s : sockets_) shutdown(s, SHUT_RDWR);
    for (auto& t : talks_) t.join();
    for (int s : sockets_) ::close(s);
    ::close(listener_);
  }
  std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port_) + path; }

 private:
  static bool say(int s, const std::string& text) {
    return send(s, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size());
  }
  static std::string hear(int s) {
    std::string all;
    char part[4096];
    for (;;) {
      auto end = all.find("\r\n\r\n");
      if (end != all.npos) {
        auto length = all.find("Content-Length: ");
        if (length == all.npos || all.size() >= end + 4 + std::stoul(all.substr(length + 16))) return all;
      }
      auto n = recv(s, part, sizeof part, 0);
      if (n <= 0) return all;
      all.append(part, size_t(n));
    }
  }
  static void answer(int s, const std::string& status, const std::string& more, const std::string& body) {
    say(s, "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
               more + "\r\n" + body);
  }
  void talk(int s) {
    std::string asked = hear(s), path = asked.substr(0, asked.find(" HTTP"));
    path = path.substr(path.find(' ') + 1);
    const std::string block(65536, 'x');
    if (path == "/echo")
      answer(s, "200 OK", "", asked);
    else if (path == "/missing")
      answer(s, "404 Not Found", "", "no such thing");
    else if (path == "/moved")
      answer(s, "302 Found", "Location: /echo\r\n", "");
    else if (path == "/round")
      answer(s, "302 Found", "Location: /round\r\n", "");
    else if (path == "/to-file")
      answer(s, "302 Found", "Location: file:///etc/hostname\r\n", "");
    else if (path == "/endless" && say(s, "HTTP/1.1 200 OK\r\n\r\n"))
      while (say(s, block)) {}
    else if (path == "/endless-head" && say(s, "HTTP/1.1 200 OK\r\n"))
      while (say(s, "X-More: " + block.substr(0, 900) + "\r\n")) {}
    else if (path == "/half")
      say(s, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf of it");
    else if (path == "/silent")
      return;  // never responds, and keeps the connection open
    shutdown(s, SHUT_RDWR);
  }

  int listener_ = -1, port_ = 0;
  std::mutex mutex_;
  std::vector<int> sockets_;
  std::vector<std::thread> talks_;
  std::thread acceptor_;
};

int framesUntilDone(const Http::Request& a) {  // sleeps between frames, because requests take real time
  int frames = 0;
  for (; !a->isDone() && frames < 3000; ++frames) {
    world.frame(0.01);
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  return frames;
}

struct Requests : testing::Test {
  Server server;
};

}  // namespace

TEST_F(Requests, FollowRedirectsAndSendForms) {
  auto got = Http::get(server.url("/moved"));
  EXPECT_FALSE(got->isDone());
  framesUntilDone(got);
  EXPECT_TRUE(got->hasSucceeded()) << got->error();
  EXPECT_EQ(got->status(), 200);
  EXPECT_TRUE(got->bytes().starts_with("GET /echo "));

  auto posted = Http::post(server.url("/echo"), {{"name", "a&b=ö"}, {"uid", "1 2"}});
  framesUntilDone(posted);
  EXPECT_TRUE(posted->bytes().starts_with("POST /echo "));
  EXPECT_TRUE(posted->bytes().ends_with("\r\n\r\nname=a%26b%3D%C3%B6&uid=1%202")) << posted->bytes();

  const std::string picture("\x89P\0G", 4);
  auto sent = Http::post(server.url("/echo"), {{"bug", "text"}, {"fileField", picture, "1.png", "image/png"}});
  framesUntilDone(sent);
  for (auto& part : {std::string("name=\"fileField\"; filename=\"1.png\""), std::string("image/png"), picture})
    EXPECT_NE(sent->bytes().find(part), std::string::npos) << part;
}

TEST_F(Requests, BadServersCauseErrorsButNoDelays) {
  const HttpLimits limits{.seconds = 4, .idleSeconds = 1, .bytes = 1 << 20};
  struct Case {
    std::string url, error;
    int status;
  };
  const std::vector<Case> cases{
      {server.url("/missing"), "404", 404},
      {server.url("/to-file"), "file", 302},
      {server.url("/round"), "redirect", 302},
      {server.url("/endless"), "longer than 1048576", 200},
      {server.url("/endless-head"), "", 200},
      {server.url("/half"), "", 200},
      {server.url("/silent"), "", 0},
      {"file:///etc/hostname", "file", 0},
      {"ftp://127.0.0.1/x", "ftp", 0},
      {"http://127.0.0.1:1/", "", 0},
      {"", "", 0},
  };
  std::vector<Http::Request> answers;
  for (auto& c : cases) answers.push_back(Http::get(c.url, limits));
  int frames = 0;
  for (size_t i = 0; i < cases.size(); ++i) {
    frames += framesUntilDone(answers[i]);
    auto& c = cases[i];
    auto& a = *answers[i];
    ASSERT_TRUE(a.isDone()) << c.url;
    EXPECT_FALSE(a.hasSucceeded()) << c.url;
    EXPECT_FALSE(a.error().empty()) << c.url;
    EXPECT_NE(a.error().find(c.error), std::string::npos) << c.url << ": " << a.error();
    EXPECT_EQ(a.status(), c.status) << c.url;
    EXPECT_EQ(a.bytes(), c.status == 404 ? "no such thing" : "") << c.url;
  }
  EXPECT_GT(frames, 10);  // the game kept running while a server didn't respond
}

TEST_F(Requests, CancelledRequestsEndSoonAndMakeRoom) {
  std::vector<Http::Request> silent;
  for (int i = 0; i < 12; ++i) silent.push_back(Http::get(server.url("/silent")));
  auto last = Http::get(server.url("/echo"));
  for (auto& a : silent) a->cancel();
  framesUntilDone(last);
  EXPECT_TRUE(last->hasSucceeded()) << last->error();
  for (auto& a : silent) {
    framesUntilDone(a);
    EXPECT_EQ(a->error(), "cancelled");
  }
}

struct Loader : Component {
  COMPONENT(Loader, Component, url, text)
  std::string url, text;
  void onStart() override { startRoutine(load()); }
  Routine load() {
    auto answer = Http::get(url);
    co_await answer;
    text = answer->hasSucceeded() ? answer->bytes() : answer->error();
  }
};
REGISTER(Loader)

TEST_F(Requests, RoutinesCanWaitForRequests) {
  auto loader = SceneObject::create("loader")->add<Loader>();
  loader->url = server.url("/echo");
  for (int i = 0; i < 1000 && loader->text.empty(); ++i) {
    world.frame(0.01);
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  EXPECT_TRUE(loader->text.starts_with("GET /echo "));
  world.clear();
  world.frame(0);
}
