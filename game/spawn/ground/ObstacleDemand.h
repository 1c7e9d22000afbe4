// Calculates how many obstacles of each kind a single road piece of a map plan may need. Considers only handmade
// pieces, which have their own templates, and ignores random pieces and packages of pieces (see MapContent.h). The
// pools don't use these numbers. They are filled according to PreloadingData.h.
#pragma once
#include <map>
#include <vector>

namespace game {

class MapRandom;

std::map<int, int> maxObstacleCounts(const MapRandom& plan);  // the keys are obstacle numbers (see SpawnManager.h)
// Converts the result of `maxObstacleCounts` to a list in the order of `SpawnManager::prefabs`.
std::vector<int> listObstacleCounts(const std::map<int, int>& most);

}  // namespace game
