/*
 * Turns the XML text of a state graph into the StateGraph used at run time. readXml first fills
 * the plain GraphFile records; a Builder then walks through them, replaces names by indices and
 * parses the condition texts. Parameters are built before the layers, because speeds and
 * conditions look them up. A mistake in the content is logged and costs only the piece that holds
 * it, while text that readXml rejects gives no graph at all. load puts a cache by path on top of
 * read.
 */
#include "engine/motion/StateGraph.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"

namespace engine {

REGISTER(StateGraph)

struct GraphFile {  // how it is stored
  struct Parameter {
    RECORD(Parameter, (name, "attribute"), (kind, "attribute"), (value, "attribute"))
    std::string name;
    // The full name is needed here, since inside GraphFile a plain StateGraph means the stored
    // record below.
    engine::StateGraph::Kind kind = engine::StateGraph::Kind::Float;
    std::string value;
  };
  struct Way {
    RECORD(Way, (to, "attribute"), (when, "attribute"), (blend, "attribute"), (exit, "attribute"), (again, "attribute"))
    std::string to, when;
    // An exit below 0 means that none was given, which keeps it apart from an exit at time 0.
    float blend = 0, exit = -1;
    bool again = false;
  };
  struct State {
    RECORD(State, (name, "attribute"), (tag, "attribute"), (clip, "attribute"), (speed, "attribute"),
           (speedBy, "attribute"), (ways, "flat", "item=way"))
    std::string name, tag, clip, speedBy;
    float speed = 1;
    std::vector<Way> ways;
  };
  struct Layer {
    RECORD(Layer, (name, "attribute"), (weight, "attribute"), (states, "flat", "item=state"), (any, "flat", "item=any"))
    std::string name;
    float weight = 1;
    std::vector<State> states;
    std::vector<Way> any;
  };
  struct StateGraph {
    RECORD(StateGraph, (parameters, "flat", "item=parameter"), (layers, "flat", "item=layer"))
    std::vector<Parameter> parameters;
    std::vector<Layer> layers;
  };
};
REGISTER(GraphFile::Parameter)
REGISTER(GraphFile::Way)
REGISTER(GraphFile::State)
REGISTER(GraphFile::Layer)
REGISTER(GraphFile::StateGraph)

int StateGraph::parameter(HashedName name) const {
  // Only the hashes are compared; if two are equal, the first parameter wins.
  for (size_t i = 0; i < parameters.size(); ++i)
    if (parameters[i].name == name) return int(i);
  return -1;
}

namespace {

std::string_view trimmed(std::string_view s) {
  while (!s.empty() && s.front() <= ' ') s.remove_prefix(1);
  while (!s.empty() && s.back() <= ' ') s.remove_suffix(1);
  return s;
}

// The stored records and the file name must outlive the builder, since names_, states_ and file_
// only point into their text.
class Builder {  // what is wrong is logged and left out
 public:
  Builder(StateGraph& graph, const GraphFile::StateGraph& stored, std::string_view file) : graph_(graph), file_(file) {
    for (auto& p : stored.parameters) {
      names_.push_back(p.name);
      // The parameter is added even if its value can't be read, so that conditions naming it still
      // find it.
      graph_.parameters.push_back({p.name, p.kind, 0});
      if (!p.value.empty()) readValue(p.value, graph_.parameters.back().value);
    }
    for (auto& l : stored.layers) addLayer(l);
  }

 private:
  void complain(const std::string& what, std::string_view wrong = {}, const std::vector<std::string_view>& names = {}) {
    Log::error(std::string(file_) + ": " + what + didYouMean(wrong, names));
  }
  bool readValue(std::string_view text, float& value) {
    bool truth;
    if (readText(value, text)) return true;
    // Truth values become 1 or 0, because parameters and conditions hold nothing but numbers.
    if (readText(truth, text)) return value = truth, true;
    complain("'" + std::string(text) + "' is no value");
    return false;
  }
  int findParameter(std::string_view name) {
    int i = graph_.parameter(name);
    if (i < 0) complain("there is no parameter '" + std::string(name) + "'", name, names_);
    return i;
  }

  void addLayer(const GraphFile::Layer& stored) {
    StateGraph::Layer layer{stored.name, stored.weight, {}, {}};
    // All names of the layer are collected before any way is read, so a way may lead to a state
    // that comes later. Ways can't leave their layer, and among states of the same name the first
    // is the target.
    states_.clear();
    for (auto& s : stored.states) states_.push_back(s.name);
    for (auto& s : stored.states) {
      StateGraph::State state{s.name, s.tag, s.name, s.tag, nullptr, s.speed, -1, {}};
      if (!s.clip.empty()) state.clip = Clip::load(s.clip);
      if (!s.speedBy.empty()) state.speedBy = findParameter(s.speedBy);
      addWays(s.ways, state.ways);
      layer.states.push_back(std::move(state));
    }
    addWays(stored.any, layer.any);
    if (layer.states.empty()) complain("layer '" + layer.name + "' has no states");
    graph_.layers.push_back(std::move(layer));
  }
  void addWays(const std::vector<GraphFile::Way>& stored, std::vector<StateGraph::Way>& ways) {
    for (auto& w : stored) {
      auto to = std::find(states_.begin(), states_.end(), w.to);
      // For an unknown state the index is one past the last, but such a way is never added. One
      // with neither condition nor exit time is refused as well, since nothing would hold it back.
      StateGraph::Way way{int(to - states_.begin()), {}, w.blend, w.exit, w.again};
      if (to == states_.end())
        complain("there is no state '" + w.to + "' to go to", w.to, states_);
      else if (w.when.empty() && w.exit < 0)
        complain("the way to '" + w.to + "' has neither a condition nor an exit time");
      else if (addConditions(w.when, way.when))
        ways.push_back(std::move(way));
    }
  }
  // One bad condition makes addWays drop the whole way; kept without that condition, it would be
  // taken too easily.
  bool addConditions(std::string_view text, std::vector<StateGraph::Condition>& conditions) {
    while (!text.empty()) {
      // "JumpTrigger, RoleId = 2" is cut at 11, and 12 characters are removed with the comma.
      // Without a comma, end is the size and the loop stops after this part.
      auto end = std::min(text.find(','), text.size());
      if (!addCondition(trimmed(text.substr(0, end)), conditions)) return false;
      text.remove_prefix(std::min(end + 1, text.size()));
    }
    return true;
  }
  bool addCondition(std::string_view text, std::vector<StateGraph::Condition>& conditions) {
    using C = StateGraph::Condition;
    C c;
    // The search starts at 1 so that a leading '!' is left for the Unset test. In "RoleId != 2"
    // the sign is at 7 and the value starts at 9, as "!=" takes two characters; the other signs
    // take one.
    auto sign = text.find_first_of("!=<>", 1);
    auto name = trimmed(text.substr(0, sign));
    if (!name.empty() && name[0] == '!') {
      c.test = C::Unset;
      name = trimmed(name.substr(1));
    } else if (sign != text.npos) {
      char first = text[sign];
      c.test = first == '!' ? C::Unequal : first == '=' ? C::Equal : first == '>' ? C::Above : C::Below;
      if (!readValue(trimmed(text.substr(sign + (first == '!' ? 2 : 1))), c.value)) return false;
    }
    c.parameter = findParameter(name);
    conditions.push_back(c);
    return c.parameter >= 0;
  }

  StateGraph& graph_;
  std::string_view file_;
  std::vector<std::string_view> names_, states_;
};

}  // namespace

Ref<StateGraph> StateGraph::read(std::string_view text, std::string_view file) {
  GraphFile::StateGraph stored;
  if (!readXml(stored, text, file)) return nullptr;
  auto* graph = new StateGraph;
  // Without a slash rfind gives npos, and npos + 1 is 0, so the whole text becomes the name.
  graph->name = file.substr(file.rfind('/') + 1);
  Builder(*graph, stored, file);
  return graph;
}

Ref<StateGraph> StateGraph::load(std::string_view path) {
  static std::map<std::string, Ref<StateGraph>, std::less<>> loaded;
  // An entry whose graph has been destroyed meanwhile is none and gets read anew. Failures are not
  // stored, so a later call tries again.
  if (auto i = loaded.find(path); i != loaded.end() && i->second) return i->second;
  auto text = Resources::text(path);
  if (!text) {
    Log::error("there is no state graph '" + std::string(path) + "'");
    return nullptr;
  }
  auto graph = read(*text, path);
  if (graph) loaded[std::string(path)] = graph;
  return graph;
}

}  // namespace engine
