/*
 * Builds and changes the tree of nodes and keeps activity in step with it. Adopt and LeaveParent
 * move the ownership of a node between lists of children; Make and SetParent build on them and
 * then settle the activity. A node has its own switch, `activeSelf`, and the result of all
 * switches above it, `activeInHierarchy`. SetActiveInHierarchy writes that result through the
 * branch first and then lets Hooks tell the components.
 */
#include "engine/scene/node.h"

#include "engine/scene/assets.h"
#include "engine/scene/hooks.h"
#include "engine/scene/scene.h"
#include "engine/time/tween.h"

DESCRIBE(Node, OPERATIONS(SetActive))

Node::~Node() = default;

Ref<Node> Node::Make(std::string name, Ref<Node> parent) {
  Node* made = (parent ? *parent : Scene::RootForNewNodes()).Adopt(std::unique_ptr<Node>(new Node(std::move(name))));
  // A new node starts with `activeInHierarchy` off, so this is a real change and runs through the
  // usual path.
  if (made->parent->activeInHierarchy) made->SetActiveInHierarchy(true);
  return made;
}

std::string Node::Path() const {
  std::string path = name;
  for (const Node* n = parent; n && !n->isSceneRoot; n = n->parent) path = n->name + "/" + path;
  return path;
}

void Node::SetLayerOfAll(int next) {
  layer = next;
  for (const auto& child : children) child->SetLayerOfAll(next);
}

// ---------------------------------------------------------------- tree

Node* Node::Adopt(std::unique_ptr<Node> child, size_t at) {
  Node* const adopted = child.get();
  adopted->parent = this;
  // The default `at` is SIZE_MAX, which the minimum turns into the end of the list.
  children.insert(children.begin() + static_cast<std::ptrdiff_t>(std::min(at, children.size())), std::move(child));
  adopted->Moved();
  MarkChange();
  return adopted;
}

// Needs a parent. The `parent` pointer stays set on the node that leaves, so Path and IsDestroyed
// still work on a destroyed one; a second call finds it missing among the siblings and throws.
std::unique_ptr<Node> Node::LeaveParent() {
  auto& siblings = parent->children;
  const auto me = std::find_if(siblings.begin(), siblings.end(), [&](const auto& n) { return n.get() == this; });
  if (me == siblings.end()) throw MissingObject(Path() + " is being destroyed and can't be moved");
  std::unique_ptr<Node> self = std::move(*me);
  siblings.erase(me);
  parent->MarkChange();
  return self;
}

Ref<Node> Node::Parent() const { return parent && !parent->isSceneRoot ? parent : nullptr; }

Ref<Node> Node::Ancestor(int levels) const {
  // Zero levels give the node itself, more levels than there are give none.
  const Node* n = this;
  while (n && levels-- > 0) n = n->Parent().TryGet();
  return const_cast<Node*>(n);
}

Ref<Node> Node::Root() const {
  const Node* n = this;
  while (n->parent && !n->parent->isSceneRoot) n = n->parent;
  return const_cast<Node*>(n);
}

bool Node::IsBelow(Ref<Node> other) const {
  for (const Node* n = this; n; n = n->parent)
    if (n->Id() == other.Id()) return true;
  return false;
}

void Node::SetParent(Ref<Node> next, Keep keep) {
  Node& to = next ? *next : Scene::RootForNewNodes();
  // Tested before anything changes: a node put below itself would cut its branch off from the
  // scene and make endless loops of the walks to the root.
  if (to.IsBelow(this)) throw std::invalid_argument(Path() + " can't become a child of " + to.Path() + ", which is part of it");
  // Read while the old parent is still in place, as these are worked out through it.
  const Vec3 oldPosition = Position(), oldScale = Scale();
  const Quat oldTurn = Turn();
  const Ref<Node> self = this;
  to.Adopt(LeaveParent());
  if (keep == Keep::WorldPlace) {
    const Vec3 above = to.Scale();
    // A world scale of 2 below a parent of scale 4 becomes 0.5. Below a scale of 0 nothing can
    // restore it, so the whole value is kept instead of dividing by zero.
    const auto part = [](float whole, float parent) { return parent == 0 ? whole : whole / parent; };
    SetLocalScale({part(oldScale.x, above.x), part(oldScale.y, above.y), part(oldScale.z, above.z)});
    SetPose(oldPosition, oldTurn);
  }
  // Moving between two active parents, or two inactive ones, runs no hooks. A node that is
  // switched off itself stays off.
  if (to.activeInHierarchy != activeInHierarchy && activeSelf) SetActiveInHierarchy(to.activeInHierarchy);
}

Ref<Node> Node::Child(int index) const {
  if (index < 0 || index >= ChildCount())
    throw std::out_of_range(Path() + " has " + std::to_string(ChildCount()) + " children, none at " + std::to_string(index));
  return children[static_cast<size_t>(index)].get();
}

std::vector<Ref<Node>> Node::Children() const {
  std::vector<Ref<Node>> all;
  all.reserve(children.size());
  for (const auto& child : children) all.push_back(child.get());
  return all;
}

int Node::SiblingIndex() const {
  if (!parent) return 0;
  const auto& all = parent->children;
  return static_cast<int>(std::find_if(all.begin(), all.end(), [&](const auto& n) { return n.get() == this; }) - all.begin());
}

void Node::SetSiblingIndex(int index) {
  if (!parent) return;
  Node* const old = parent;
  std::unique_ptr<Node> self = LeaveParent();
  // The limit counts the siblings without this node: of three children two are left, so INT_MAX
  // becomes 2, the last place.
  old->children.insert(old->children.begin() + std::clamp(index, 0, old->ChildCount()), std::move(self));
  old->MarkChange();
}

Ref<Node> Node::TryFind(std::string_view path) const {
  const Node* at = this;
  // Each step takes the first child of that name and never turns back: with two children called
  // "Row", "Row/Icon" fails if just the second has an "Icon". An empty path gives the node itself.
  for (const std::string& step : Split(path, "/")) {
    if (step == "." || step.empty()) continue;
    const Node* next = nullptr;
    if (step == "..")
      next = at->parent;
    else
      for (const auto& child : at->children)
        if (child->name == step) {
          next = child.get();
          break;
        }
    if (!next) return nullptr;
    at = next;
  }
  return const_cast<Node*>(at);
}

Ref<Node> Node::Find(std::string_view path) const {
  if (Ref<Node> found = TryFind(path)) return found;
  std::vector<std::string> names;
  EachBelow(Hidden::Included, [&](const Node& n) {
    // Cuts off its own path and the slash: seen from "Panel", "Panel/Title" becomes "Title", which
    // is what the caller could have written.
    if (&n != this) names.push_back(n.Path().substr(Path().size() + 1));
    return false;
  });
  throw MissingObject(Path() + " has no '" + std::string(path) + "' below it" + DidYouMean(path, names));
}

Ref<Node> Node::TryFindBelow(std::string_view wanted) const {
  Ref<Node> found;
  // Goes down the first child's branch before the second child, so a deep match there wins over a
  // later sibling. The node itself doesn't count.
  EachBelow(Hidden::Included, [&](const Node& n) {
    if (&n == this || n.name != wanted) return false;
    found = const_cast<Node*>(&n);
    return true;
  });
  return found;
}

// ---------------------------------------------------------------- activity

void Node::SetActive(bool on) {
  // Below an inactive parent just the switch is kept; MarkActive reads it when the parent comes
  // on.
  if (std::exchange(activeSelf, on) == on) return;
  if (parent && parent->activeInHierarchy) SetActiveInHierarchy(on);
}

bool Node::IsDestroyed() const {
  // Take marks the top of a destroyed branch and not what lies below, hence the walk upwards.
  for (const Node* n = this; n; n = n->parent)
    if (n->doomed) return true;
  return false;
}

void Node::MarkActive(bool on) {
  activeInHierarchy = on;
  // A child that is switched off keeps its whole branch as it was, for it was inactive before too.
  for (const auto& child : children)
    if (child->activeSelf) child->MarkActive(on);
}

void Node::SetActiveInHierarchy(bool on) {
  MarkChange();
  // The whole branch is marked before the first hook, so that hooks see the final state wherever
  // they look.
  MarkActive(on);
  if (on)
    Hooks::Activate({this});
  else
    Hooks::Deactivate(*this);
}

void Component::SetEnabled(bool on) {
  // Before OnCreate the flag alone is enough: Hooks::Enable reads it when the node becomes active.
  if (std::exchange(enabled, on) == on || !created) return;
  if (on)
    Hooks::Enable(*this);
  else
    Hooks::Disable(*this);
}

// ---------------------------------------------------------------- components

Component* Node::Attach(const TypeInfo& type) {
  if (!type.createObject) throw std::invalid_argument(type.name + " is no component that can be made");
  // `made` owns the object until the cast has shown that it is a component, so a wrong type is
  // freed when this throws.
  std::unique_ptr<Object> made(type.createObject());
  auto* const component = dynamic_cast<Component*>(made.get());
  if (!component) throw std::invalid_argument(type.name + " is no component");
  made.release();
  components.emplace_back(component);
  component->node = this;
  MarkChange();
  return component;
}

Component* Node::AddComponent(const TypeInfo& type) {
  Component* const component = Attach(type);
  // OnCreate and OnEnable run before this returns. On an inactive node they wait for its
  // activation.
  if (activeInHierarchy) Hooks::Enable(*component);
  return component;
}

void Node::Call(const std::string& operation, const std::vector<Value>& arguments) {
  Binding binding;
  binding.operation = operation;
  binding.Settle(*this);
  binding.Call(arguments);
}

// ---------------------------------------------------------------- layers

int LayerOf(std::string_view nameOrNumber) {
  // Numbers go first, so a layer named "5" can't be reached by that name unless it is number 5.
  // "40" is out of range and is looked up as a name.
  if (const auto number = ParseInt(nameOrNumber); number && *number >= 0 && *number < 32) return *number;
  for (int i = 0; i < 32; i++)
    if (LayerName(i) == nameOrNumber) return i;
  throw DataError("there is no layer '" + std::string(nameOrNumber) + "': name it in assets/settings/layers.xml");
}
