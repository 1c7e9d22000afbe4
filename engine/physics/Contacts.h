// Who is in whose trigger volume. A contact begins only if one of the two moves on its own: a CapsuleMover, or what has
// left in small steps the place where it was enabled or put. So a road piece's ground doesn't set off the piece's own
// triggers, wherever the piece is put. Turning on the spot is no move. Once begun, a contact lasts while they touch.
#pragma once
#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

class Contacts {
 public:
  static Contacts& all();
  void step();  // finds them and tells both sides
  void addTime(float seconds) { time_ += seconds; }
  void cut(const Collider&);  // disabled: the next step ends its contacts
  void end(const Collider&);  // dying: tells it now, while it can be referred to

 private:
  struct Pair {
    Body *a, *b;  // a is the older one
    uint64_t key() const;
  };
  struct Fast {
    Body* body;
    Bounds way;  // all that it was in since the last step
  };
  struct Contact {
    uint64_t key;
    Ref<Collider> a, b;
    bool isPassing;  // a fast one was in it on its way, and is out again
    bool isCut = false, isKnown = false, isOver = false;
    bool toldA = false, toldB = false;  // of its beginning
  };
  void findPairs();
  Vec3 noteStep(Body&) const;  // zero if it was put elsewhere
  void findPairsOf(Body&, const Bounds& way);
  void findFastPairs();
  void addPair(Body&, Body&);
  bool isStill(const Contact&) const;
  Contact* known(uint64_t key);
  void tellBegun(size_t i);
  void tellEnd(Contact&);
  float longestStep() const;
  bool isSwept(Vec3 step) const;

  std::vector<Contact> contacts_, next_, ended_;  // by key: the same order in every run
  std::vector<Pair> pairs_;
  std::vector<Fast> fast_;
  float time_ = 0;  // in which the bodies have moved since the last step
};

}  // namespace engine
