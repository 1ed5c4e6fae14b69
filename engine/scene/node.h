#pragma once

#include "engine/scene/component.h"

class Scene;

// Where an interface node lies in its parent: a corner of the parent (0,0 is the lower left) for each of its own corners,
// moved by offsets. The pivot is the point that it turns and scales about.
struct Anchoring {
  Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f}, pivot{0.5f, 0.5f};
  Vec2 position;    // of the pivot, from the anchors
  Vec2 sizeDelta;   // what the size has beyond the distance of the anchors
};

// An object of a scene: name, place, children, components. Parents own their children, nodes own their components.
// A destroyed node stays usable until the frame ends, but is found, drawn and touched no more.
class Node final : public Object {
 public:
  static const TypeInfo& Description();

  // From nothing: below `parent`, else at the root of the active scene.
  static Ref<Node> Make(std::string name, Ref<Node> parent = nullptr);
  explicit Node(std::string name) : name(std::move(name)) {}   // for the engine: outside of any scene
  ~Node() override;
  std::string Path() const override;

  // ---------------------------------------------------------------- facts
  const std::string& Name() const { return name; }
  void SetName(std::string next) { name = std::move(next); }
  const std::string& Tag() const { return tag; }
  void SetTag(std::string next) { tag = std::move(next); }
  int Layer() const { return layer; }
  void SetLayer(int next) { layer = next; }
  void SetLayerOfAll(int next);   // the whole branch

  bool IsActive() const { return activeInHierarchy; }   // itself and all above it
  bool ActiveSelf() const { return activeSelf; }
  void SetActive(bool on);
  bool IsDestroyed() const;   // itself or something above it, in this frame

  // ---------------------------------------------------------------- tree
  Ref<Node> Parent() const;               // none at a scene's root
  Ref<Node> Ancestor(int levels) const;   // 1 is the parent
  Ref<Node> Root() const;
  bool IsBelow(Ref<Node> other) const;   // or is it itself
  enum class Keep { WorldPlace, LocalPlace };
  void SetParent(Ref<Node> parent, Keep keep = Keep::WorldPlace);   // becomes the last child; none is the scene's root

  int ChildCount() const { return static_cast<int>(children.size()); }
  Ref<Node> Child(int index) const;
  std::vector<Ref<Node>> Children() const;
  const std::vector<std::unique_ptr<Node>>& ChildList() const { return children; }   // to read at once, while nothing changes them
  int SiblingIndex() const;                                                          // also the order of drawing
  void SetSiblingIndex(int index);
  void SetAsFirst() { SetSiblingIndex(0); }
  void SetAsLast() { SetSiblingIndex(INT_MAX); }

  Ref<Node> Find(std::string_view path) const;   // "Panel/Title", hidden ones too; throws when there is none
  Ref<Node> TryFind(std::string_view path) const;
  Ref<Node> TryFindBelow(std::string_view name) const;   // at any depth

  // ---------------------------------------------------------------- components, by type or interface
  template <class T>
  Ref<T> Add() {
    static_assert(std::is_same_v<typename T::DescribedSelf, T>, "this component lacks a COMPONENT line of its own");
    return static_cast<T*>(AddComponent(T::Description()));
  }
  Ref<Component> Add(const TypeInfo& type) { return AddComponent(type); }
  template <class T>
  Ref<T> TryGet() const;   // the first one in the order of adding
  template <class T>
  Ref<T> Get() const;   // throws when there is none
  template <class T>
  Ref<T> Ensure();   // adds it when there is none
  template <class T>
  std::vector<Ref<T>> All() const;
  std::vector<Ref<Component>> Components() const { return All<Component>(); }
  const std::vector<std::unique_ptr<Component>>& ComponentList() const { return components; }

  // Calls a described operation of the first component that has it, or of the node; throws when nothing has.
  void Call(const std::string& operation, const std::vector<Value>& arguments = {});

  enum class Hidden { Skipped, Included };
  template <class T>
  Ref<T> TryGetBelow(Hidden hidden = Hidden::Skipped) const;   // here or deeper, top down
  template <class T>
  std::vector<Ref<T>> AllBelow(Hidden hidden = Hidden::Skipped) const;
  template <class T>
  Ref<T> TryGetAbove() const;   // here or nearer to the root

  // ---------------------------------------------------------------- place
  Vec3 LocalPosition() const;
  void SetLocalPosition(Vec3 position);
  Quat LocalTurn() const { return turn; }
  void SetLocalTurn(Quat next);
  Vec3 LocalAngles() const { return turn.Angles(); }
  void SetLocalAngles(Vec3 degrees) { SetLocalTurn(Quat::Euler(degrees)); }
  Vec3 LocalScale() const { return scale; }
  void SetLocalScale(Vec3 next);

  Vec3 Position() const;
  void SetPosition(Vec3 position);
  Quat Turn() const;
  void SetTurn(Quat next);
  Vec3 Angles() const { return Turn().Angles(); }
  void SetAngles(Vec3 degrees) { SetTurn(Quat::Euler(degrees)); }
  Vec3 Scale() const;                       // as seen in the world
  void SetPose(Vec3 position, Quat turn);   // in the world

  Vec3 Right() const { return Turn() * Vec3(1, 0, 0); }
  Vec3 Up() const { return Turn() * Vec3(0, 1, 0); }
  Vec3 Forward() const { return Turn() * Vec3(0, 0, 1); }
  const Mat4& World() const;   // from here to the world
  Vec3 ToWorld(Vec3 local) const { return World().Point(local); }
  Vec3 ToLocal(Vec3 world) const { return World().Inverse().Point(world); }
  uint32_t Moves() const { return moves; }   // grows whenever it, or something above it, was moved since the last look

  // Another number whenever something here or below came, went, was shown, hidden or resized: what layouts and drawing depend on.
  uint32_t Changes() const { return changes; }
  void MarkChange();   // also for components whose content needs another size

  // ---------------------------------------------------------------- rectangle, of interface nodes
  bool HasRect() const { return hasRect; }
  const Anchoring& Anchors() const { return anchoring; }
  void SetAnchoring(const Anchoring& next);   // makes it an interface node
  void SetAnchors(Vec2 min, Vec2 max);
  void SetPivot(Vec2 pivot);    // moves the rectangle, as the anchored position stays
  void MovePivot(Vec2 pivot);   // the rectangle stays
  Vec2 AnchoredPosition() const { return anchoring.position; }
  void SetAnchoredPosition(Vec2 position);
  void SetSizeDelta(Vec2 size);
  Vec2 Size() const;   // in its own units
  void SetSize(Vec2 size);
  void SetInsets(float left, float top, float right, float bottom);   // from a parent that it fills
  ::Rect Rect() const;                                                // around its pivot
  ::Rect WorldRect() const;                                           // what encloses its corners
  std::array<Vec3, 4> Corners() const;                                // in the world: lower left, upper left, upper right, lower right

 private:
  friend class Component;
  friend class Scene;
  friend class Hooks;
  friend class Cloner;
  friend class TemplateReader;
  friend class Graveyard;

  Node* Adopt(std::unique_ptr<Node> child, size_t at = SIZE_MAX);
  std::unique_ptr<Node> LeaveParent();
  Component* Attach(const TypeInfo& type);
  Component* AddComponent(const TypeInfo& type);
  void Moved();
  void Refresh() const;
  void MarkActive(bool on);
  void SetActiveInHierarchy(bool on);   // with the hooks
  template <class F>
  void EachBelow(Hidden hidden, F&& visit) const {   // until `visit` returns true
    std::vector<const Node*> open = {this};
    while (!open.empty()) {
      const Node* n = open.back();
      open.pop_back();
      if (hidden == Hidden::Skipped && !n->activeInHierarchy) continue;
      if (visit(*n)) return;
      for (size_t i = n->children.size(); i-- > 0;) open.push_back(n->children[i].get());
    }
  }

  std::string name, tag;
  int layer = 0;
  bool activeSelf = true, activeInHierarchy = false, isSceneRoot = false, doomed = false, hasRect = false;
  Node* parent = nullptr;
  std::vector<std::unique_ptr<Node>> children;
  std::vector<std::unique_ptr<Component>> components;

  Vec3 position, scale{1, 1, 1};
  Quat turn;
  Anchoring anchoring;

  mutable bool stale = true;   // then all below are stale too
  uint32_t moves = 1, changes = 0;
  mutable Mat4 world;
  mutable Vec2 size;
};

// For functions that want a node and also take one of its components.
class NodeArgument {
 public:
  NodeArgument(Ref<Node> node) : node(std::move(node)) {}
  NodeArgument(Node* node) : node(node) {}
  template <std::derived_from<Component> T>
  NodeArgument(const Ref<T>& component) : node(component->GetNode()) {}
  template <std::derived_from<Component> T>
  NodeArgument(const T* component) : node(component->GetNode()) {}
  operator const Ref<Node>&() const { return node; }
  Node* Get() const { return node.Get(); }
  Node& operator*() const { return *node; }

 private:
  Ref<Node> node;
};

// At the end of the frame, or at once. None, or something gone, is ignored.
void Destroy(Ref<Node> node);
void Destroy(Ref<Component> component);
void Destroy(Ref<Node> node, float seconds);   // of game time
void DestroyNow(Ref<Node> node);
void DestroyNow(Ref<Component> component);

// Copies a template or a living node with all below it: what is described, and listeners set in data, but no running state.
// References inside the copy point into the copy. It is called like the original with "(Clone)", and keeps its local place.
Ref<Node> Clone(Ref<Node> original, Ref<Node> parent = nullptr);
template <class T>
Ref<T> Clone(Ref<T> original, Ref<Node> parent = nullptr);   // the same component of the copy

// Layers have numbers from 0 to 31; data and code may use the names that assets/settings/layers gives them.
int LayerOf(std::string_view nameOrNumber);   // throws when there is no such layer
std::string LayerName(int layer);

// ---------------------------------------------------------------- templates

template <class T>
Ref<T> Node::TryGet() const {
  for (const auto& c : components)
    if (T* found = dynamic_cast<T*>(c.get())) return found;
  return nullptr;
}
template <class T>
Ref<T> Node::Get() const {
  if (Ref<T> found = TryGet<T>()) return found;
  throw MissingObject(Path() + " has no " + TypeName(typeid(T)));
}
template <class T>
Ref<T> Node::Ensure() {
  const Ref<T> found = TryGet<T>();
  return found ? found : Add<T>();
}
template <class T>
std::vector<Ref<T>> Node::All() const {
  std::vector<Ref<T>> all;
  for (const auto& c : components)
    if (T* found = dynamic_cast<T*>(c.get())) all.push_back(found);
  return all;
}
template <class T>
Ref<T> Node::TryGetBelow(Hidden hidden) const {
  Ref<T> found;
  EachBelow(hidden, [&](const Node& n) { return static_cast<bool>(found = n.TryGet<T>()); });
  return found;
}
template <class T>
std::vector<Ref<T>> Node::AllBelow(Hidden hidden) const {
  std::vector<Ref<T>> all;
  EachBelow(hidden, [&](const Node& n) {
    for (Ref<T>& found : n.All<T>()) all.push_back(std::move(found));
    return false;
  });
  return all;
}
template <class T>
Ref<T> Node::TryGetAbove() const {
  for (const Node* n = this; n; n = n->parent)
    if (Ref<T> found = n->TryGet<T>()) return found;
  return nullptr;
}

template <class T>
Ref<T> Clone(Ref<T> original, Ref<Node> parent) {
  const auto all = original->GetNode()->Components();
  const auto at = std::find(all.begin(), all.end(), original) - all.begin();
  return Clone(original->GetNode(), parent)->Components()[static_cast<size_t>(at)].template As<T>();
}

template <class T>
Ref<T> Component::Get() const {
  return node->Get<T>();
}
template <class T>
Ref<T> Component::TryGet() const {
  return node->TryGet<T>();
}
template <class T>
Ref<T> Component::Find(std::string_view path) const {
  return Find(path)->template Get<T>();
}

#include "engine/scene/reference_data.h"
