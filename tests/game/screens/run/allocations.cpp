#include "tests/engine/interface/allocations.cpp"
