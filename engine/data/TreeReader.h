// Reads objects, components and fields as Templates.h describes them. What is wrong is logged and left out.
#pragma once
#include <memory>

#include "engine/core/Text.h"
#include "engine/core/World.h"

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace engine {

bool isBeingRead(std::string_view templatePath);  // it waits for those within it

class TreeReader {
 public:
  TreeReader(std::string_view text, std::string file);
  ~TreeReader();
  bool isGood() const { return isGood_; }  // false, logged, for what is no XML
  bool isScene() const;

  // One tree after the other; nothing of them is in the scene.
  size_t treeCount() const;  // of a scene; any other file holds one
  void readTree(size_t i);
  Ref<SceneObject> firstTree() const { return top_->child(0); }
  std::vector<Ref<SceneObject>> finish();  // sets the references, when all trees are read

  bool readAsset(Type&, void* value);  // the root element's fields, instead of trees

 private:
  struct Place {  // where the reader is, for its messages
    Ref<SceneObject> object;
    std::string field;  // "Coin.drops[2].id"
    std::ptrdiff_t offset = 0;
  };
  struct Link {  // a reference to be set at the end
    const Type& type;
    RefBase& to;
    std::string path;
    Place place;
  };
  using Seen = std::vector<const Field*>;

  void readObject(const pugi::xml_node&, Ref<SceneObject> parent, std::vector<Ref<SceneObject>>& present);
  Ref<SceneObject> copyTemplate(const pugi::xml_node&, Ref<SceneObject> parent);
  void readOwnFields(const pugi::xml_node&, SceneObject&);
  void readLayer(SceneObject&, std::string_view name);
  void readParts(const pugi::xml_node&, SceneObject&);
  void readComponent(const pugi::xml_node&, SceneObject&, std::vector<Ref<Component>>& present);

  bool readFields(const pugi::xml_node&, Type&, void* owner);
  template <class F> bool readField(Type&, void* owner, std::string_view name, Seen&, F read);
  bool readElement(const pugi::xml_node&, Type&, void* value);
  bool readText(Type&, void* value, std::string_view text);

  bool noteReference(const Type&, RefBase& to, std::string_view path);
  void follow(const Link&);
  Ref<SceneObject> walk(const Link&, std::string_view path);
  Object* choose(const Link&, SceneObject&, std::string_view className);
  void checkBindings(Type&, void* value);

  bool fail(const std::string& what);
  bool failNear(const std::string& what, std::string_view wrong, const std::vector<std::string_view>& right);

  std::string text_, file_;
  std::unique_ptr<pugi::xml_document> document_;
  bool isGood_ = false, isInCall_ = false;  // isInCall_: the value is handed over before references are set
  Ref<SceneObject> top_;                    // holds the trees while they are read
  Place place_;
  std::vector<Link> links_;
  std::vector<std::pair<Ref<Component>, Place>> read_;
  TextReader reader_;
};

}  // namespace engine
