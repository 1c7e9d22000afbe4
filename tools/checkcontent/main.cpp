// Reads every template, scene and asset below content/ and tells what is wrong in them: unknown names, references that
// lead nowhere, operations that nobody takes.
#include <cstdio>

#include "engine/core/World.h"
#include "engine/data/Templates.h"

int main() {
  int problems = engine::checkContent();
  std::printf("%d problems in the content\n", problems);
  engine::world.shutDown();
  return problems != 0;
}
