#include "game/services/scripted/ScriptedPeer.h"

#include <stdexcept>

#include "engine/data/Files.h"

namespace game {

REGISTER(ScriptedAnswers)

void ScriptedAnswers::send(JavaReply reply) const {
  if (!text.empty()) reply.text = text;
  reply.after += after;
  for (int i = 0; i < times; ++i) JavaBridge::deliver(reply);
}
void ScriptedAnswers::check() const {
  if (!error.empty()) throw std::runtime_error(error);
}

static std::vector<std::pair<std::string, JavaBridge::Peer>>& peers() {
  static std::vector<std::pair<std::string, JavaBridge::Peer>> all;
  return all;
}
ScriptedPeer::ScriptedPeer(std::string java, JavaBridge::Peer peer) {
  peers().emplace_back(std::move(java), std::move(peer));
}
void ScriptedPeer::start() {
  for (auto& table : Resources::list("Device")) JavaBridge::loadRules(table);
  for (auto& [java, peer] : peers()) JavaBridge::addPeer(java, peer);
}

}  // namespace game
