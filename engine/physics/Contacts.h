// Detects which colliders touch a trigger, and calls `onTriggerEnter`, `onTriggerStay` and `onTriggerExit` on both
// objects.
//
// A contact begins only if at least one of the colliders is moving. A CapsuleMover always counts as moving. Other
// colliders count as moving if their centre has moved since they were enabled or last teleported. That is why a road
// piece doesn't set off its own triggers when it is moved into position. Once a contact has begun, neither collider
// has to keep moving. The contact ends when the colliders no longer touch or one of them is disabled.
#pragma once
#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

class Contacts {
 public:
  static Contacts& all();
  void step();  // updates all contacts and notifies the objects
  void addTime(float seconds) { timeSinceStep_ += seconds; }
  void endInNextStep(const Collider&);  // called when a collider is disabled; ends its contacts in the next step
  // Called when a collider is destroyed. Ends its contacts immediately, while references to the collider are still
  // valid.
  void endNow(const Collider&);

 private:
  struct Pair {
    Body *a, *b;  // `a` has the lower `id`
    uint64_t key() const;
  };
  struct Fast {  // a body that has moved by more than half its smallest dimension since the last fixed step
    Body* body;
    Bounds way;  // bounds of its path since the last fixed step
  };
  struct Contact {
    uint64_t key;
    Ref<Collider> a, b;
    bool isMomentary;                               // the bodies touched between two fixed steps, but no longer touch
    bool isEndPending = false;                      // one of the colliders has been disabled
    bool hasBegun = false;                          // `notifyBegin` has been called
    bool hasEnded = false;                          // `notifyEnd` has been called
    bool isNotifiedA = false, isNotifiedB = false;  // which objects have been notified of the contact
  };
  void findPairs();
  // Updates `isMoving` and `startCentre`. Returns the movement since the last fixed step, or zero after a teleport.
  Vec3 updateMovement(Body&) const;
  void findPairsWith(Body&, const Bounds& way);
  void findFastPairs();
  void addPair(Body&, Body&);
  bool isUnchanged(const Contact&) const;
  Contact* findContact(uint64_t key);
  void notifyBegin(size_t i);
  void notifyEnd(Contact&);
  float maxMovement() const;
  bool isWithinMaxMovement(Vec3 step) const;

  std::vector<Contact> contacts_, next_, ended_;  // sorted by key, so that the order is always the same
  std::vector<Pair> pairs_;
  std::vector<Fast> fastBodies_;
  float timeSinceStep_ = 0;  // total length of the frames since the last fixed step, in seconds
};

}  // namespace engine
