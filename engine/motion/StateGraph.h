// Which clip plays when: states and the ways between them, driven by named parameters.
//
//   <StateGraph>
//     <parameter name="runSpeed" kind="Float" value="1"/> <parameter name="JumpTrigger" kind="Trigger"/>
//     <layer name="Base">
//       <state name="Run" tag="Run" clip="Hero/Run" speedBy="runSpeed">
//         <way to="Jump" when="JumpTrigger, RoleId = 2" blend="0.1"/>
//       </state>
//       <state name="Jump" clip="Hero/Jump"> <way to="Run" exit="0.9" blend="0.15"/> </state>
//       <any to="Dead" when="DeadTrigger"/>
//     </layer>
//   </StateGraph>
//
// The first state is the one to begin with. Conditions are parted by ',' and must all hold: "name" (a truth
// value or trigger that is set), "!name", "name = 2", "name != 2", "name > 0.5" and "name &lt; 0.5".
#pragma once
#include "engine/motion/Clip.h"

namespace engine {

struct HashedName {  // kept as a constant, its text is never looked at again
  uint32_t hash = 0;
  constexpr HashedName() = default;
  constexpr HashedName(const char* s) : hash(hashName(s)) {}
  constexpr HashedName(std::string_view s) : hash(hashName(s)) {}
  HashedName(const std::string& s) : hash(hashName(s)) {}
  friend constexpr bool operator==(HashedName, HashedName) = default;
};

class StateGraph final : public Asset {
 public:
  COMPONENT(StateGraph, Asset)
  static Ref<StateGraph> load(std::string_view path);
  // Its maker destroys it; `file` is what messages call it.
  static Ref<StateGraph> read(std::string_view text, std::string_view file = "graph");

  ENUM_INSIDE(Kind, Float, Int, Bool, Trigger)
  struct Parameter {
    HashedName name;
    Kind kind = Kind::Float;
    float value = 0;  // at the beginning
  };
  struct Condition {
    enum Test { Set, Unset, Equal, Unequal, Above, Below } test = Set;
    int parameter = 0;
    float value = 0;
  };
  struct Way {
    int to = 0;
    std::vector<Condition> when;  // none: the exit time alone decides
    float blend = 0;              // seconds
    float exit = -1;              // not before this normalised time of the state; below 0: any
    bool again = false;           // of any state: also into the one that plays
  };
  struct State {
    std::string name, tag;
    HashedName hashedName, hashedTag;
    Ref<Clip> clip;  // none: nothing moves; it counts as a second long
    float speed = 1;
    int speedBy = -1;  // the parameter that the speed is multiplied by
    std::vector<Way> ways;
  };
  struct Layer {  // later ones cover what they move, by their weight
    std::string name;
    float weight = 1;
    std::vector<State> states;
    std::vector<Way> any;  // looked at first, from whatever state
  };
  std::vector<Parameter> parameters;
  std::vector<Layer> layers;

  int parameter(HashedName) const;  // -1: there is none
};

}  // namespace engine
