// Each test has a process of its own: it begins as the program does, whatever ran before, and ends as the game does, so
// that the sanitizers tell of whatever is lost. One that crashes ends nobody else. A single one, as for a debugger, runs
// in the program itself. Where none has failed but one was skipped, the program ends with a code that ctest tells as such.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>
#include <map>
#include <memory>

#include "engine/core/World.h"

namespace {

// What a test prints, without the frame around all of them.
class Lines : public testing::EmptyTestEventListener {
 public:
  void OnTestStart(const testing::TestInfo& test) override { printer_->OnTestStart(test); }
  void OnTestPartResult(const testing::TestPartResult& result) override { printer_->OnTestPartResult(result); }
  void OnTestEnd(const testing::TestInfo& test) override { printer_->OnTestEnd(test); }

 private:
  testing::TestEventListeners& all_ = testing::UnitTest::GetInstance()->listeners();
  std::unique_ptr<testing::TestEventListener> printer_{all_.Release(all_.default_result_printer())};
};

enum Outcome { passed = 0, failed = 1, skipped = 77 };  // as exit codes; cmake/Packages.cmake knows the last

Outcome runHere() {
  bool hasFailed = RUN_ALL_TESTS();
  engine::world.shutDown();
  return hasFailed ? failed : testing::UnitTest::GetInstance()->skipped_test_count() ? skipped : passed;
}

Outcome runAlone(const std::string& test) {
  std::cout.flush();
  pid_t child = fork();
  if (child == 0) {
    GTEST_FLAG_SET(filter, test);
    testing::UnitTest::GetInstance()->listeners().Append(new Lines);
    std::exit(runHere());
  }
  int status = 0;
  if (child < 0 || waitpid(child, &status, 0) != child || !WIFEXITED(status)) return failed;
  return WEXITSTATUS(status) == passed ? passed : WEXITSTATUS(status) == skipped ? skipped : failed;
}

// The first listener that knows which tests are wanted, and in which order.
class EachAlone : public testing::EmptyTestEventListener {
  void OnTestIterationStart(const testing::UnitTest& all, int) override {
    if (all.test_to_run_count() == 1) return;
    std::map<Outcome, std::vector<std::string>> names;
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
      auto& suite = *all.GetTestSuite(s);
      for (int t = 0; t < suite.total_test_count(); ++t) {
        auto& test = *suite.GetTestInfo(t);
        std::string name = std::string(suite.name()) + "." + test.name();
        if (test.should_run()) names[runAlone(name)].push_back(name);
      }
    }
    for (auto& name : names[skipped]) std::cout << "[  SKIPPED ] " << name << "\n";
    for (auto& name : names[failed]) std::cout << "[  FAILED  ] " << name << "\n";
    std::cout << names[passed].size() << " of " << all.test_to_run_count() << " tests passed" << std::endl;
    if (!names[failed].empty() || all.test_to_run_count() == 0) std::_Exit(failed);  // a filter may have missed them
    std::_Exit(names[skipped].empty() ? passed : skipped);
  }
};

}  // namespace

int main(int count, char** words) {
  testing::InitGoogleTest(&count, words);
  testing::UnitTest::GetInstance()->listeners().Append(new EachAlone);
  return runHere();
}
