/*
 * Answers Java calls from rules and handlers set up in each test, and checks the results and the
 * messages that come back to components. A message names an object and a method and waits in the
 * bridge until world.frame() has advanced past its delay, so the tests run frames between a call
 * and its check. Rules, recorded calls, the world and the platform setting are global, so they
 * have to be put back between tests. The device test at the end needs none of this.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/Program.h"
#include "engine/input/Keyboard.h"
#include "engine/platform/Device.h"
#include "engine/platform/JavaBridge.h"

using namespace engine;

struct Receiver : Component {
  COMPONENT(Receiver, Component, OnResult, got)
  std::string got;
  // The semicolon separates messages, so the string shows their number and order.
  void OnResult(std::string text) { got += text + ";"; }
};
REGISTER(Receiver)

struct Java : testing::Test {
  void TearDown() override {
    JavaBridge::clearRules();
    JavaBridge::forgetCalls();
    world.clear();
    world.frame(0);
  }
  // The object's name is the address that messages use, so it must match the "sdk" in the tests.
  Ref<Receiver> receiver = SceneObject::create("sdk")->add<Receiver>();
};

TEST_F(Java, RulesAnswerCallsAndSendMessagesLater) {
  JavaBridge::addRule({"com.shop", "level", "7", "", {}});
  // After class and method come the result, the error and the messages, each with a delay in
  // seconds. $1 and $2 stand for the call's arguments: with "sdk" and "OnResult" the first message
  // goes to this receiver and the result is the text "sdk".
  JavaBridge::addRule({"com.shop", "ask", "\"$1\"", "", {{"$1", "$2", "now", 0}, {"sdk", "OnResult", "later", 0.5}}});
  EXPECT_EQ(JavaBridge::callStatic("com.shop", "level").toInt(), 7);
  EXPECT_EQ(JavaBridge::callStatic("com.shop", "ask", {"sdk", "OnResult", 5, true}).toText(), "sdk");
  EXPECT_EQ(JavaBridge::calls().back().arguments, R"(["sdk","OnResult",5,true])");
  EXPECT_EQ(receiver->got, "");  // messages never arrive during the call
  world.frame(0.1);
  EXPECT_EQ(receiver->got, "now;");
  // The clock reaches 0.6 s, past the second message's delay of 0.5 s.
  world.frame(0.5);
  EXPECT_EQ(receiver->got, "now;later;");
}

TEST_F(Java, MissingClassesThrowAndUnknownMethodsReturnNothing) {
  // A text in the fourth field makes the call throw. The rule also makes its class known, which is
  // why "leave" below returns null while "com.other" throws.
  JavaBridge::addRule({"com.shop", "pay", "", "no card", {}});
  EXPECT_FALSE(JavaBridge::hasClass("com.other"));
  EXPECT_THROW(JavaBridge::callStatic("com.other", "pay"), std::runtime_error);
  EXPECT_THROW(JavaBridge::callStatic("com.shop", "pay"), std::runtime_error);
  EXPECT_TRUE(JavaBridge::callStatic("com.shop", "leave").isNull());
}

TEST_F(Java, HandlersTakePrecedenceOverRules) {
  JavaBridge::addRule({"com.shop", "level", "7", "", {}});
  int sold = 0;
  JavaBridge::addPeer("com.shop", [&](auto& method, auto& arguments) -> std::optional<Json> {
    // An empty result passes the call on to the rules, so "level" is still answered with 7.
    if (method != "sell") return {};
    JavaBridge::deliver({"sdk", "OnResult", arguments.at(0).toText(), 0.5});
    return ++sold;
  });
  EXPECT_EQ(JavaBridge::callStatic("com.shop", "sell", {"sword"}).toInt(), 1);
  EXPECT_EQ(JavaBridge::callStatic("com.shop", "level").toInt(), 7);
  world.frame(0.1);
  EXPECT_EQ(receiver->got, "");
  world.frame(0.5);
  EXPECT_EQ(receiver->got, "sword;");
}

TEST_F(Java, TheDeviceKeyboardIsUsedForTextInput) {
  const std::string service = "com.runner.platform.Keyboard";
  // Plays the keyboard service: it sends the text it was given back with "!" added, and reports
  // the end of typing half a second later.
  JavaBridge::addRule({service, "show", "", "", {{"$1", "OnText", "$2!", 0}, {"$1", "OnDone", "", 0.5}}});
  Program::platform = Platform::Android;
  Keyboard::open(&receiver->object(), "名", 5);
  world.frame(0.1);
  EXPECT_TRUE(Keyboard::editsText);
  world.frame(0.1);
  EXPECT_EQ(Keyboard::text, "名!");
  world.frame(0.5);
  EXPECT_FALSE(Keyboard::isTyping());
  world.frame(0.1);
  EXPECT_EQ(JavaBridge::calls().back().method, "hide");

  JavaBridge::clearRules();  // without the Java keyboard service, the window receives the text
  Keyboard::open(&receiver->object(), "", 5);
  world.frame(0.1);
  EXPECT_TRUE(Keyboard::isTyping());
  EXPECT_FALSE(Keyboard::editsText);
  Keyboard::close();
  world.frame(0.1);
  // The platform is global, so later tests would run as Android without this.
  Program::platform = Platform::Desktop;
}

TEST_F(Java, MessagesFromOtherThreadsArriveInOrderOnTheMainThread) {
  std::thread([] {
    for (auto* text : {"a", "b", "c"}) JavaBridge::deliver("sdk", "OnResult", text);
    // A message to an object that does not exist is dropped and must not disturb the others.
    JavaBridge::deliver("nobody", "OnResult", "x");
  }).join();
  EXPECT_EQ(receiver->got, "");
  world.frame(0.01);
  EXPECT_EQ(receiver->got, "a;b;c;");
}

TEST(Devices, OpenWebPagesOnly) {
  EXPECT_TRUE(Device::openPage("https://example.org/a"));
  for (auto* bad : {"file:///etc/passwd", "javascript:alert(1)", "/bin/sh", ""})
    EXPECT_FALSE(Device::openPage(bad)) << bad;
  // The refused addresses must leave the last opened page as it was.
  EXPECT_EQ(Device::lastPage, "https://example.org/a");
  EXPECT_GT(Device::memory, 100);
}
