/*
 * Runs a view that bends its materials with a sine wave and checks the shader values after each
 * frame.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/picture/Material.h"
#include "game/spare/spawn/CurveViewManager.h"

namespace game {

TEST(CurveView, AppliesOffsetOfPreviousFrame) {
  auto view = SceneObject::create("View")->add<CurveViewManager>();
  auto material = Material::create("Lit");
  view->materials = {material};
  view->range = 2;
  view->damp = 1;
  view->distance = 50;
  world.frame(0.1);
  // The offset is written before it is advanced, so the first frame still shows 0. The second
  // shows 2 * sin(0.1), about 0.2.
  EXPECT_EQ(material->getVector("_QOffset").x, 0);
  world.frame(0.1);
  EXPECT_NEAR(material->getVector("_QOffset").x, 2 * std::sin(0.1f), 1e-4f);
  EXPECT_EQ(material->getFloat("_Dist"), 50);
  view->Reset();
  view->range = 0;
  world.frame(0.1);
  EXPECT_EQ(material->getVector("_QOffset").x, 0);
  destroy(material);
  world.clear();
}

}  // namespace game
