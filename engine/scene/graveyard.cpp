/*
 * Sets destroyed nodes and components aside, so that code still running inside them keeps valid
 * memory. Take moves the object out of its owner's list into one shared Doomed, and Bury later
 * runs the ending hooks through End and frees the lot. EndNow runs the hooks first and leaves just
 * the memory to Bury.
 */
#include "engine/scene/graveyard.h"

#include "engine/scene/hooks.h"
#include "engine/time/tween.h"

namespace {

struct Doomed {
  std::vector<std::unique_ptr<Node>> nodes;
  std::vector<std::unique_ptr<Component>> components;
  size_t endedNodes = 0, endedComponents = 0;   // those before are only memory
};
Static<std::shared_ptr<Doomed>> doomed{};

Doomed& All() {
  if (!*doomed) *doomed = std::make_shared<Doomed>();
  return **doomed;
}

}   // namespace

void Graveyard::Take(Node& node) {
  if (node.doomed || !node.parent) return;
  All().nodes.push_back(node.LeaveParent());
  node.doomed = true;
}

void Graveyard::Take(Component& component) {
  auto& all = component.node->components;
  const auto me = std::find_if(all.begin(), all.end(), [&](const auto& c) { return c.get() == &component; });
  if (me == all.end()) return;   // destroyed twice
  All().components.push_back(std::move(*me));
  all.erase(me);
  component.node->MarkChange();
}

void Graveyard::End(Node& branch) {
  std::vector<Ref<Component>> all;
  std::vector<Node*> nodes;
  branch.EachBelow(Node::Hidden::Included, [&](const Node& n) {
    nodes.push_back(const_cast<Node*>(&n));
    for (const auto& c : n.components) all.push_back(c.get());
    return false;
  });
  // Goes before the hooks, so that Hooks::Enable refuses to switch a component of the branch on
  // again meanwhile.
  for (Node* n : nodes) n->activeInHierarchy = false;
  // Two passes, so that the whole branch has gone off before its first OnDestroy runs.
  for (const Ref<Component>& c : all)
    if (c) Hooks::Leave(*c);
  for (const Ref<Component>& c : all)
    if (c) Hooks::End(*c);
  for (Node* n : nodes) n->EndLife();
}

void Graveyard::EndNow(Node& node) {
  End(node);
  Take(node);
}

void Graveyard::EndNow(Component& component) {
  Hooks::Leave(component);
  Hooks::End(component);
  Take(component);
}

void Graveyard::Bury() {
  Doomed& all = All();
  while (all.endedNodes < all.nodes.size() || all.endedComponents < all.components.size()) {   // a hook may destroy more
    if (all.endedNodes < all.nodes.size()) {
      // The count goes up before the hooks run, and the lists are read by index, as a hook may
      // make them grow.
      Node& n = *all.nodes[all.endedNodes++];
      if (Ref<Node>(&n)) End(n);
    } else {
      Component& c = *all.components[all.endedComponents++];
      if (!Ref<Component>(&c)) continue;
      Hooks::Leave(c);
      Hooks::End(c);
    }
  }
  // The shared pointer is emptied first: a destructor that destroys something more starts a new
  // Doomed, while the old one is freed on return.
  const std::shared_ptr<Doomed> old = std::exchange(*doomed, nullptr);
}

// ---------------------------------------------------------------- what everybody calls

void Destroy(Ref<Node> node) {
  if (node) Graveyard::Take(*node);
}
void Destroy(Ref<Component> component) {
  if (component) Graveyard::Take(*component);
}
void Destroy(Ref<Node> node, float seconds) {
  tween::Call(seconds, [node] { Destroy(node); }).Scaled();
}
void DestroyNow(Ref<Node> node) {
  if (node) Graveyard::EndNow(*node);
}
void DestroyNow(Ref<Component> component) {
  if (component) Graveyard::EndNow(*component);
}
