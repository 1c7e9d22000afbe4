// Runs each test in its own process, so that it starts from a fresh state and a crash doesn't end the other tests. Each
// process shuts the engine down before it exits, so that the sanitizers can report memory leaks. If only one test is
// selected, it runs in the main process, where a debugger can follow it.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>
#include <map>
#include <memory>

#include "engine/core/World.h"

namespace {

// Prints the results of a single test, without the header and the summary of a whole test run.
class SingleTestPrinter : public testing::EmptyTestEventListener {
 public:
  void OnTestStart(const testing::TestInfo& test) override { printer_->OnTestStart(test); }
  void OnTestPartResult(const testing::TestPartResult& result) override { printer_->OnTestPartResult(result); }
  void OnTestEnd(const testing::TestInfo& test) override { printer_->OnTestEnd(test); }

 private:
  testing::TestEventListeners& all_ = testing::UnitTest::GetInstance()->listeners();
  std::unique_ptr<testing::TestEventListener> printer_{all_.Release(all_.default_result_printer())};
};

// The exit codes. `skipped` means that no test failed but some were skipped; cmake/Packages.cmake tells ctest about it.
enum Outcome { passed = 0, failed = 1, skipped = 77 };

Outcome runHere() {
  bool hasFailed = RUN_ALL_TESTS();
  engine::world.shutDown();
  return hasFailed ? failed : testing::UnitTest::GetInstance()->skipped_test_count() ? skipped : passed;
}

Outcome runInChildProcess(const std::string& test) {
  std::cout.flush();
  pid_t child = fork();
  if (child == 0) {
    GTEST_FLAG_SET(filter, test);
    testing::UnitTest::GetInstance()->listeners().Append(new SingleTestPrinter);
    std::exit(runHere());
  }
  int status = 0;
  if (child < 0 || waitpid(child, &status, 0) != child || !WIFEXITED(status)) return failed;
  return WEXITSTATUS(status) == passed ? passed : WEXITSTATUS(status) == skipped ? skipped : failed;
}

// Runs all selected tests in child processes and exits, unless there is only one. This is a listener, because the
// filter isn't applied until `RUN_ALL_TESTS`.
class SeparateProcesses : public testing::EmptyTestEventListener {
  void OnTestIterationStart(const testing::UnitTest& all, int) override {
    if (all.test_to_run_count() == 1) return;
    std::map<Outcome, std::vector<std::string>> names;
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
      auto& suite = *all.GetTestSuite(s);
      for (int t = 0; t < suite.total_test_count(); ++t) {
        auto& test = *suite.GetTestInfo(t);
        std::string name = std::string(suite.name()) + "." + test.name();
        if (test.should_run()) names[runInChildProcess(name)].push_back(name);
      }
    }
    for (auto& name : names[skipped]) std::cout << "[  SKIPPED ] " << name << "\n";
    for (auto& name : names[failed]) std::cout << "[  FAILED  ] " << name << "\n";
    std::cout << names[passed].size() << " of " << all.test_to_run_count() << " tests passed" << std::endl;
    if (!names[failed].empty() || all.test_to_run_count() == 0) std::_Exit(failed);  // finding no tests is a failure
    std::_Exit(names[skipped].empty() ? passed : skipped);
  }
};

}  // namespace

int main(int count, char** words) {
  setenv("no_proxy", "127.0.0.1", 1);  // the tests' own servers can't be reached through a proxy
  testing::InitGoogleTest(&count, words);
  testing::UnitTest::GetInstance()->listeners().Append(new SeparateProcesses);
  return runHere();
}
