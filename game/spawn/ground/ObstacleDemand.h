// How many obstacles of each kind one piece of a map plan needs at most: for the sizes of pools.
#pragma once
#include <map>
#include <vector>

namespace game {

class MapRandom;

std::map<int, int> mostObstacles(const MapRandom& plan);           // by spawn template, from 1
std::vector<int> obstacleNumbers(const std::map<int, int>& most);  // as the spawn registry lists the templates

}  // namespace game
