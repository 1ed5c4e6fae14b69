/*
 * Copies a branch in two passes: first the nodes with bare components, then the components'
 * fields. The map of twins, filled in the first pass, lets the second turn references within the
 * branch to the copy. Links to the scene are queued meanwhile and need ResolveLinks before Awake,
 * so that hooks find them set.
 */
#include "engine/scene/clone.h"

#include "engine/scene/hooks.h"
#include "engine/scene/scene.h"

Node& Cloner::Copy(const Node& original, Node& parent) {
  Node& copy = CopyTree(original, parent);
  // Fields wait until the whole branch stands, because a first child may refer to its last
  // sibling.
  for (const auto& [from, to] : pairs) {
    const TypeInfo& type = from->Type();
    Guard(to, "copying", [&] { CopyRecord(type, type.fromObject(to), type.fromObject(const_cast<Component*>(from)), *this); });
    to->enabled = from->enabled;
  }
  pairs.clear();
  return copy;
}

Node& Cloner::CopyTree(const Node& from, Node& parent) {
  Node& to = *parent.Adopt(std::make_unique<Node>(from.name));
  to.tag = from.tag;
  to.layer = from.layer;
  to.activeSelf = from.activeSelf;
  to.position = from.position, to.turn = from.turn, to.scale = from.scale;
  to.hasRect = from.hasRect, to.anchoring = from.anchoring;
  twins[&from] = &to;
  for (const auto& component : from.components) {
    Component* const twin = to.Attach(component->Type());
    twins[component.get()] = twin;
    pairs.emplace_back(component.get(), twin);
  }
  for (const auto& child : from.children) CopyTree(*child, to);
  return to;
}

// An object that was copied gives its twin, a scene link gives null until it is resolved, and
// anything else stays shared with the original.
Object* Cloner::Twin(Object* original, const DataType& type, void* field) const {
  const auto found = twins.find(original);
  if (found != twins.end()) return found->second;
  if (const auto* link = dynamic_cast<SceneLink*>(original)) {
    links.push_back({link, &type, field});
    return nullptr;
  }
  return original;
}

void Cloner::ResolveLinks() {
  for (const auto& [link, type, field] : links) {
    try {
      const Ref<Node> target = FindTarget(link->path, &Scene::TryFind);
      if (!target) throw DataError("the scene has no '" + link->path + "'");
      type->SetReference(field, target.Get());
    } catch (const std::exception& e) {
      Log::Error(link->place + e.what());
    }
  }
  links.clear();
}

Ref<Node> FindTarget(const std::string& path, const std::function<Ref<Node>(const std::string&)>& tryFind) {
  if (Ref<Node> found = tryFind(path)) return found;
  const size_t slash = path.rfind('/');
  // For "/Home/StateHome" without such a node, StateHome must be a known type; then "/Home" is the
  // answer. Whether it has that component isn't checked here.
  if (slash != std::string::npos && TypeInfo::Find(path.substr(slash + 1)))
    if (Ref<Node> owner = tryFind(path.substr(0, slash))) return owner;
  return nullptr;
}

Ref<Node> Clone(Ref<Node> original, Ref<Node> parent) {
  Cloner cloner;
  Node& copy = cloner.Copy(*original, parent ? *parent : Scene::RootForNewNodes());
  copy.SetName(original->Name() + "(Clone)");
  cloner.ResolveLinks();
  cloner.Awake(copy);
  return &copy;
}

void Cloner::Awake(Node& copy) {
  if (copy.activeSelf && copy.parent->activeInHierarchy) copy.SetActiveInHierarchy(true);
}
