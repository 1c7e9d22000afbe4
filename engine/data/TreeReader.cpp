/*
 * Builds detached trees of scene objects from XML text, or fills the fields of one asset. The
 * constructor parses the text and makes a nameless holder object; readTree then builds one tree
 * below it, going from objects to components to fields. References to objects are only noted on
 * the way, since their targets may not exist yet. finish sets them once the trees are read, checks
 * the bindings and detaches the trees. The steps share place_, which tells fail what to name in a
 * message, so each step keeps it up to date.
 */
#include "engine/data/TreeReader.h"

#include <pugixml.hpp>

#include "engine/core/Log.h"
#include "engine/core/Value.h"
#include "engine/data/Document.h"
#include "engine/data/Files.h"
#include "engine/data/Templates.h"

namespace engine {

// Without a slash, rfind gives npos and npos + 1 wraps to 0, so nothing is cut off; without a dot
// the whole rest stays. "props/coin.big.xml" gives "coin.big".
static std::string_view stemOf(std::string_view file) {
  file.remove_prefix(file.rfind('/') + 1);
  return file.substr(0, file.rfind('.'));
}
static bool isObject(const pugi::xml_node& x) {
  std::string_view name = x.name();
  return name == "object" || name == "template";
}

TreeReader::TreeReader(std::string_view text, std::string file)
    : text_(text), file_(std::move(file)), document_(new pugi::xml_document) {
  // The callback captures `this`, so the reader must stay at its address for as long as it reads.
  reader_.reference = [this](const Type& t, RefBase& to, std::string_view path) { return noteReference(t, to, path); };
  std::string problem;
  isGood_ = parseDocument(*document_, text_, problem);
  if (!isGood_) Log::error(file_ + ": " + problem);
  // The holder is made even if the text is no XML, so the destructor and finish find one in either
  // case.
  auto* top = new SceneObject;
  top->isTemplate_ = true;
  top->isActive_ = false;
  // The holder has no parent, so it enters itself in the list that siblings() gives for it, as
  // finish does for the trees it detaches.
  top->siblings().push_back(top);
  top_ = top;
}
// After finish the holder has no children left, so the trees handed out are not below it when it
// is destroyed.
TreeReader::~TreeReader() {
  if (top_) destroyNow(top_);
}

// ---- Trees ---------------------------------------------------------------------------------------
bool TreeReader::isScene() const { return document_->document_element().name() == std::string_view("scene"); }
size_t TreeReader::treeCount() const {
  if (!isScene()) return 1;
  auto all = document_->document_element().children();
  return size_t(std::count_if(all.begin(), all.end(), isElement));
}
// `i` must be below treeCount(), because the loop ends only at an element. Nodes that are no
// elements are passed without counting: for i = 1 the first element lowers i to 0 and is passed,
// and the second one stops the loop.
void TreeReader::readTree(size_t i) {
  auto x = document_->document_element();
  if (isScene())
    for (x = x.first_child(); !isElement(x) || i--;) x = x.next_sibling();
  place_ = {top_, {}, x.offset_debug()};
  // A tree's root has no template above it that could have brought it along, so there is nothing
  // to set over.
  std::vector<Ref<SceneObject>> none;
  if (isObject(x))
    readObject(x, top_, none);
  else
    failNear("there is no element '" + std::string(x.name()) + "' here", x.name(), {"object", "template", "scene"});
}
std::vector<Ref<SceneObject>> TreeReader::finish() {
  // Links come first, because checkBindings looks at targets that these links set.
  for (auto& link : links_) follow(link);
  // Each component gets back the place noted when it was read, so that a message still points to
  // its element.
  for (auto& [component, place] : read_) {
    place_ = place;
    if (component) checkBindings(*component->classType(), component.get());
  }
  auto trees = top_->children();
  // parent_ is cleared before siblings() is asked, so that the tree is entered as an object
  // without a parent. Clearing the holder's list afterwards completes the separation.
  for (auto& t : trees) {
    t->parent_ = nullptr;
    t->siblings().push_back(t.get());
  }
  top_->children_.clear();
  return trees;
}

// ---- Objects -------------------------------------------------------------------------------------
// `present` are the children that a nested template brought along: a named one is set over instead of made anew.
void TreeReader::readObject(const pugi::xml_node& x, Ref<SceneObject> parent, std::vector<Ref<SceneObject>>& present) {
  std::string name = x.attribute("name").value();
  bool isCopy = x.name() == std::string_view("template");
  auto same = std::find_if(present.begin(), present.end(), [&](auto& o) { return o->name == name; });
  Ref<SceneObject> o;
  if (isCopy) {
    o = copyTemplate(x, parent);
  } else if (same != present.end()) {
    o = *same;
    // A match is used up, so equal names are paired in order: if the template brought two children
    // "Wheel" and the file has three, two are set over and the third is made anew.
    present.erase(same);
  } else {
    // Only the root of a file that is no scene gets its name from the file; an unnamed object
    // elsewhere stays unnamed.
    o = SceneObject::create(name.empty() && parent == top_ && !isScene() ? std::string(stemOf(file_)) : name, parent);
  }
  // The template could not be copied, which is already logged, so the element is left out with all
  // that it contains.
  if (!o) return;
  // Saved and put back, because the parent goes on with its next child after this and its messages
  // must name the parent again.
  Place before = std::exchange(place_, {o, {}, x.offset_debug()});
  readOwnFields(x, *o);
  readParts(x, *o);
  place_ = before;
}

Ref<SceneObject> TreeReader::copyTemplate(const pugi::xml_node& x, Ref<SceneObject> parent) {
  std::string source = x.attribute("source").value();
  // There is no new object yet, so the place still names the parent and only the offset moves on
  // to this element.
  place_.offset = x.offset_debug();
  if (!hasTemplate(source)) {
    // Without a slash, folder equals source and the list is taken from "". For "props/coin" it is
    // taken from "props", so the suggestions are neighbours of the missing template.
    auto folder = source.substr(0, std::min(source.rfind('/'), source.size()));
    auto others = Resources::list(folder == source ? "" : folder);
    failNear("there is no template '" + source + "'", source, {others.begin(), others.end()});
    return nullptr;
  }
  // A template that is still being read waits for the ones within it, so it cannot be one of them,
  // neither directly nor through others.
  if (isBeingRead(source)) {
    fail("the template '" + source + "' would contain itself");
    return nullptr;
  }
  auto original = loadTemplate(source);
  if (!original) return nullptr;
  auto o = world.copy(original, parent);
  // The copy starts with the original's name; a `name` attribute on the element replaces it later,
  // in readOwnFields.
  o->name = original->name;
  // Marks the whole copy as a template, as the holder above it is. The lambda receives itself as
  // an argument, because it has no name by which to call itself.
  auto shelve = [](auto& self, SceneObject& part) -> void {
    part.isTemplate_ = true;
    for (auto* c : part.children_) self(self, *c);
  };
  shelve(shelve, *o);
  return o;
}

// Each attribute stands alone: a bad one is logged and the others are still set.
void TreeReader::readOwnFields(const pugi::xml_node& x, SceneObject& o) {
  static const std::vector<std::string_view> names{"name", "tag", "layer", "active", "position", "rotation", "scale"};
  for (auto a : x.attributes()) {
    std::string_view name = a.name(), value = a.value();
    place_.field = name;
    if (name == "name")
      o.name = value;
    else if (name == "tag")
      o.tag = value;
    else if (name == "layer")
      readLayer(o, value);
    else if (name == "active")
      readText(*typeOf<bool>(), &o.isActiveSelf_, value);
    else if (name == "position")
      readText(*typeOf<Vec3>(), &o.position_, value);
    else if (name == "scale")
      readText(*typeOf<Vec3>(), &o.scale_, value);
    else if (name == "rotation") {
      // The file gives angles in degrees while the object stores a quaternion, so the text goes
      // through a local value and the old rotation stays if it is bad.
      Vec3 degrees;
      if (readText(*typeOf<Vec3>(), &degrees, value)) o.rotation_ = Quat::euler(degrees);
    } else if (name != "source" || x.name() != std::string_view("template")) {
      failNear("an object has no such field", name, names);
    }
  }
  // Otherwise messages about the object's children and components would still name the last
  // attribute.
  place_.field.clear();
  // Called once at the end, because position_, rotation_ and scale_ were written directly.
  o.moved();
}
// Accepts a number or a name: "5" sets layer 5, "Water" leaves number at -1 and goes to
// Layer::add, and "32" is refused as out of range. It calls the reader directly instead of
// readText, so that a name is not logged as a bad number.
void TreeReader::readLayer(SceneObject& o, std::string_view name) {
  int number = -1;
  if (reader_.read(*typeOf<int>(), &number, name) && number >= 0 && number < 32)
    o.layer = number;
  else if (number == -1)
    o.layer = Layer::add(name);
  else
    fail("'" + std::string(name) + "' is no layer");
}

void TreeReader::readParts(const pugi::xml_node& x, SceneObject& o) {
  // Both lists are copies taken before any element is read. So they hold only what the object
  // already had, and readObject and readComponent can strike out matches without touching the
  // object.
  auto components = o.getAll<Component>();
  auto children = o.children();
  for (auto c : x.children()) {
    if (!isElement(c)) continue;
    if (isObject(c))
      readObject(c, &o, children);
    else
      readComponent(c, o, components);
  }
}

void TreeReader::readComponent(const pugi::xml_node& x, SceneObject& o, std::vector<Ref<Component>>& present) {
  place_.offset = x.offset_debug();
  Type* type = Type::find(x.name());
  // The name must belong to a class that can be made and is a component; the suggestions below
  // follow the same test.
  if (!type || !type->make || !type->isA(typeOf<Component>())) {
    std::vector<std::string_view> names;
    for (auto* t : Type::all())
      if (t->make && t->isA(typeOf<Component>())) names.push_back(t->name);
    failNear("there is no component '" + std::string(x.name()) + "'", x.name(), names);
    return;
  }
  // Only the very same class matches, not a derived one. As with children, a match is used up, so
  // a second element of that class adds another component.
  auto same = std::find_if(present.begin(), present.end(), [&](auto& c) { return c->classType() == type; });
  Ref<Component> component = same == present.end() ? o.add(type) : *same;
  if (same != present.end()) present.erase(same);
  // Readers of fields append to this name, which leads to paths such as "Coin.drops[2].id".
  place_.field = type->name;
  // Noted before its fields are read, while the place holds just the class name; checkBindings
  // adds the field names itself.
  read_.push_back({component, place_});
  readFields(x, *type, component.get());
  place_.field.clear();
}

// ---- Fields --------------------------------------------------------------------------------------
bool TreeReader::readFields(const pugi::xml_node& x, Type& type, void* owner) {
  type.link();
  // Shared by attributes and child elements, so a field given once as each is refused too.
  Seen seen;
  // `&=` does not stop at a failure, so one pass logs the problems of all fields.
  bool good = true;
  for (auto a : x.attributes())
    good &= readField(type, owner, a.name(), seen, [&](Type& t, void* value) { return readText(t, value, a.value()); });
  for (auto c : x.children()) {
    if (!isElement(c)) continue;
    place_.offset = c.offset_debug();
    good &= readField(type, owner, c.name(), seen, [&](Type& t, void* value) { return readElement(c, t, value); });
  }
  return good;
}

template <class F> bool TreeReader::readField(Type& type, void* owner, std::string_view name, Seen& seen, F read) {
  // Fixed fields and properties without a setter count as unknown, and are not suggested either.
  auto canSet = [](const Field& f) { return !f.fixed && (!f.isProperty() || f.write); };
  size_t length = place_.field.size();
  if (length) place_.field += ".";
  place_.field += name;
  auto* f = type.field(name);
  bool good = false;
  if (!f || !canSet(*f)) {
    std::vector<std::string_view> names;
    for (auto& other : type.fields)
      if (canSet(other)) names.push_back(other.name);
    failNear("there is no such field", name, names);
  } else if (std::find(seen.begin(), seen.end(), f) != seen.end()) {
    fail("it is given twice");  // and references may point into the first
  } else {
    seen.push_back(f);
    // Once inside a property, everything deeper is inside it as well, so the flag can only be
    // switched on here and gets its former value back afterwards.
    bool before = std::exchange(isInCall_, isInCall_ || f->isProperty());
    good = changeField(*f, owner, [&](void* value) { return read(*f->type, value); });
    isInCall_ = before;
  }
  place_.field.resize(length);
  return good;
}

bool TreeReader::readElement(const pugi::xml_node& x, Type& t, void* value) {
  std::vector<pugi::xml_node> parts;
  for (auto c : x.children())
    if (isElement(c)) parts.push_back(c);
  // A record without attributes and child elements is read from its text, as a short form.
  bool isPlain = parts.empty() && !x.first_attribute();
  if (t.kind == Kind::Record && !isPlain) return readFields(x, t, value);
  // A pointer has no element of its own: one item is made and the same element is read into it.
  if (t.kind == Kind::Pointer && t.resize) {
    t.resize(value, 1);
    return readElement(x, *t.item, t.at(value, 0));
  }
  // A list without child elements is read from text as well, not taken as empty.
  if (t.kind != Kind::List || parts.empty()) return readText(t, value, textOf(x));
  // Emptied first, so that old items are dropped and do not show through where the file gives no
  // value.
  t.resize(value, 0);
  t.resize(value, parts.size());  // once: references note places within
  size_t length = place_.field.size();
  bool good = true;
  for (size_t i = 0; i < parts.size(); ++i) {
    // Items count by position; the names of their elements are not looked at.
    place_.field += "[" + std::to_string(i) + "]";
    place_.offset = parts[i].offset_debug();
    good &= changeItem(t, value, i, [&](void* item) { return readElement(parts[i], *t.item, item); });
    place_.field.resize(length);
  }
  return good;
}

bool TreeReader::readText(Type& t, void* value, std::string_view text) {
  return reader_.read(t, value, text) || fail(reader_.problem);
}

bool TreeReader::readAsset(Type& t, void* value) {
  if (!isGood_) return false;
  auto x = document_->document_element();
  isInCall_ = true;  // an asset refers to other assets only
  // There is no object to name, so messages begin with the asset's class.
  place_ = {nullptr, std::string(t.name), x.offset_debug()};
  return readFields(x, t, value);
}

// ---- References ----------------------------------------------------------------------------------
bool TreeReader::noteReference(const Type& t, RefBase& to, std::string_view path) {
  // Logs nothing itself: the text goes into reader_.problem, which readText passes to fail
  // together with the place.
  auto refuse = [&](std::string what) {
    reader_.problem = std::move(what);
    return false;
  };
  // Cleared first, so that a refused or empty reference ends up null. An empty path is a valid way
  // to say "none".
  to = {};
  if (path.empty()) return true;
  Type* wanted = Type::find(t.refersTo);
  if (wanted && wanted->isA(typeOf<Asset>())) {
    if (!wanted->load) return refuse("a " + std::string(t.refersTo) + " cannot be loaded by name");
    // Assets are loaded at once, as they do not depend on the trees being read. The class is
    // checked afterwards, since the path alone does not tell it.
    Object* asset = objectOf(wanted->load(path));
    if (!asset || !asset->classType()->isA(wanted))
      return refuse("there is no " + std::string(t.refersTo) + " '" + std::string(path) + "'");
    to = refTo(asset);
    return true;
  }
  if (isInCall_) return refuse("a reference to an object cannot stand here");
  // The link keeps the address of `to`, so the value must not move before finish has run. Path and
  // place are copied, because both change as reading goes on.
  links_.push_back({t, to, std::string(path), place_});
  return true;
}

void TreeReader::follow(const Link& link) {
  place_ = link.place;
  std::string_view path = link.path, className;
  if (auto colon = path.rfind(':'); colon != path.npos) {
    className = path.substr(colon + 1);
    // Also drops a row of colons: "Door/Hinge::Joint" gives "Door/Hinge" and "Joint". For ":Joint"
    // nothing is left of the path, which means the object that holds the reference.
    path = path.substr(0, path.find_last_not_of(':', colon) + 1);
  }
  if (auto o = walk(link, path)) link.to = refTo(choose(link, *o, className));
}

Ref<SceneObject> TreeReader::walk(const Link& link, std::string_view path) {
  // Kept for messages, because the loop below eats up `path`.
  std::string whole(path);
  if (path.starts_with('@')) {
    path.remove_prefix(1);
    if (hasTemplate(path)) return loadTemplate(path);
    fail("there is no template '" + std::string(path) + "'");
    return nullptr;
  }
  Ref<SceneObject> o = link.place.object;
  if (path.starts_with('/')) {
    path.remove_prefix(1);
    // In a scene "/" stands for the holder, so the next part names a tree; in any other file it
    // stands for the root of its one tree.
    o = isScene() ? top_ : firstTree();
  }
  while (!path.empty()) {
    size_t cut = std::min(path.find('/'), path.size());
    auto part = path.substr(0, cut);
    auto next = o->find(part);
    // A scene's path may pass through the holder to get to another tree; in any other file nothing
    // lies beyond the root, so that step fails at once.
    if (!next || (next == top_ && !isScene())) {
      std::vector<std::string> names;
      for (auto& c : o->children()) names.push_back(c->name);
      failNear("'" + whole + "' leads to no " + std::string(link.type.refersTo), part, {names.begin(), names.end()});
      return nullptr;
    }
    o = next;
    // For "a/b" this removes "a/", then "b"; min keeps the last step from removing more than is
    // left.
    path.remove_prefix(std::min(cut + 1, path.size()));
  }
  // The holder is no possible target, so a path that ends there, such as "/" alone in a scene, is
  // refused.
  if (o != top_) return o;
  fail("'" + whole + "' leads out of the scene");
  return nullptr;
}

Object* TreeReader::choose(const Link& link, SceneObject& o, std::string_view className) {
  std::string_view refersTo = link.type.refersTo;
  Type* general = refersTo == "Object" ? typeOf<Component>() : Type::find(refersTo);  // null: an interface
  Type* wanted = className.empty() ? general : Type::find(className);
  // Without a class name, such a reference means the object itself and not one of its components.
  if (className.empty() && (refersTo == "Object" || refersTo == "SceneObject")) return &o;
  if (!className.empty() && !wanted) {
    fail("there is no class '" + std::string(className) + "'");
    return nullptr;
  }
  if (!wanted) {
    fail("'" + link.path + "' must name the component, as in 'PATH:Class'");
    return nullptr;
  }
  // The first match wins. It must fit the class named in the path and, where that is known, the
  // class the field refers to.
  for (auto& c : o.getAll<Component>())
    if (c->classType()->isA(wanted) && (!general || c->classType()->isA(general))) return c.get();
  fail("'" + link.path + "' leads to no " + std::string(wanted->name) + ": '" + o.name + "' has none");
  return nullptr;
}

void TreeReader::checkBindings(Type& t, void* value) {
  t.link();
  // Cuts off whole branches of types that hold no references and so no bindings.
  if (!t.hasRefs) return;
  if (&t == typeOf<Binding>()) {
    auto& b = *static_cast<Binding*>(value);
    if (!b || !b.target) return;
    std::vector<std::string_view> names;
    // A target that is a component is searched alone; for a scene object one component with the
    // operation is enough. Names are gathered on the way, for the suggestion if none has it.
    auto one = as<Component>(b.target);
    for (auto& c : one ? std::vector{one} : as<SceneObject>(b.target)->getAll<Component>()) {
      c->classType()->link();
      if (c->classType()->method(b.operation)) return;
      for (auto& m : c->classType()->methods) names.push_back(m.name);
    }
    failNear("nothing takes the operation '" + b.operation + "'", b.operation, names);
  } else if (t.item) {
    for (size_t i = 0, n = t.at ? t.count(value) : 0; i < n; ++i) checkBindings(*t.item, t.at(value, i));
  } else {
    size_t length = place_.field.size();
    for (auto& f : t.fields) {
      // Files cannot set fixed fields, and noteReference refuses references to objects within
      // properties.
      if (f.fixed || f.isProperty()) continue;
      place_.field += "." + std::string(f.name);
      checkBindings(*f.type, f.in(value));
      place_.field.resize(length);
    }
  }
}

// ---- Messages ------------------------------------------------------------------------------------
bool TreeReader::fail(const std::string& what) {
  // Builds, for example, "yard.xml:12: object 'Gate', Coin.value: " before the message. The result
  // is always false, so that callers can return it directly.
  std::string where = file_ + ":" + std::to_string(lineAt(text_, place_.offset)) + ": ";
  bool isInObject = place_.object && place_.object != top_;
  if (isInObject) where += "object '" + place_.object->path().substr(1) + "', ";  // without `top_`, which has no name
  if (!place_.field.empty()) where += place_.field + ": ";
  Log::error(where + what);
  return false;
}
bool TreeReader::failNear(const std::string& what, std::string_view wrong, const std::vector<std::string_view>& right) {
  return fail(what + didYouMean(wrong, right));
}

}  // namespace engine
