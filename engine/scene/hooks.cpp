/*
 * Takes components through their life and calls their hooks. Create enters a component into the
 * lists of the hooks that its type has, Enable queues it for OnStart, and RunStarts and the other
 * passes then walk these lists. The flags `created`, `running` and `started` on the component
 * decide what is still due, so repeated calls do no harm. The lists hold Refs, since a component
 * may go while it is listed.
 */
#include "engine/scene/hooks.h"

#include "engine/scene/follow.h"

namespace {

// Only what has the hook stands in its list.
struct Lists {
  std::vector<Ref<Component>> starts, fixedUpdates, updates, lateUpdates, pauses, focuses, quits;
};
Static<Lists> lists;

}   // namespace

void Hooks::Create(Component& c) {
  // The flag is set before OnCreate, so a hook that leads back here can't create the component
  // twice.
  if (std::exchange(c.created, true)) return;
  const unsigned hooks = c.Type().hooks;
  const auto enter = [&](unsigned hook, std::vector<Ref<Component>>& list) {
    if (hooks & hook) list.push_back(&c);
  };
  enter(detail::kFixedUpdate, lists->fixedUpdates);
  enter(detail::kUpdate, lists->updates);
  enter(detail::kLateUpdate, lists->lateUpdates);
  enter(detail::kPause, lists->pauses);
  enter(detail::kFocus, lists->focuses);
  enter(detail::kQuit, lists->quits);
  Guard(&c, "OnCreate", [&] { c.OnCreate(); });
}

void Hooks::Enable(Component& c) {
  // OnCreate may destroy the component or switch it on or off, so everything is tested after it.
  const Ref<Component> alive = &c;
  Create(c);
  if (!alive || c.running || !c.enabled || !c.node || !c.node->IsActive()) return;
  c.running = true;
  // One that goes off and on again before its OnStart stands here twice; RunStarts passes over the
  // second entry because `started` is set by then.
  if (!c.started) lists->starts.push_back(&c);
  Guard(&c, "OnEnable", [&] { c.OnEnable(); });
}

void Hooks::Disable(Component& c) {
  if (!std::exchange(c.running, false)) return;
  Guard(&c, "OnDisable", [&] { c.OnDisable(); });
  detail::TellOff(&c);
}

void Hooks::Activate(const std::vector<Ref<Node>>& branches) {
  // Collected before the first hook, as hooks may change the tree that is being walked.
  std::vector<Ref<Component>> all;
  for (const Ref<Node>& branch : branches)
    branch->EachBelow(Node::Hidden::Skipped, [&](const Node& n) {
      for (const auto& c : n.components) all.push_back(c.get());
      return false;
    });
  // A hook may switch off or destroy what comes after it.
  for (const Ref<Component>& c : all)
    if (c && c->IsActive()) Create(*c);
  for (const Ref<Component>& c : all)
    if (c && c->IsActive()) Enable(*c);
}

void Hooks::Deactivate(Node& branch) {
  std::vector<Ref<Component>> all;
  // The nodes are already marked inactive when SetActiveInHierarchy calls this, so Skipped would
  // find nothing.
  branch.EachBelow(Node::Hidden::Included, [&](const Node& n) {
    for (const auto& c : n.components)
      if (c->running || c->hasRoutines) all.push_back(c.get());
    return false;
  });
  for (const Ref<Component>& c : all) {
    // An earlier OnDisable may have destroyed this one or made it active again.
    if (!c || c->IsActive()) continue;
    if (std::exchange(c->hasRoutines, false)) StopRoutinesOf(c.Get());
    if (c) Disable(*c);
  }
}

void Hooks::Leave(Component& c) {
  if (std::exchange(c.hasRoutines, false)) StopRoutinesOf(&c);
  Disable(c);
}

void Hooks::End(Component& c) {
  // Without an OnCreate before it there is no OnDestroy either.
  if (std::exchange(c.created, false)) Guard(&c, "OnDestroy", [&] { c.OnDestroy(); });
  c.EndLife();
}

void Hooks::RunStarts() {
  for (size_t i = 0; i < lists->starts.size(); i++) {
    // A copy, as OnStart may add to the list and move its memory. The loop reads the size anew for
    // the same reason.
    const Ref<Component> c = lists->starts[i];
    if (!c || !c->running || std::exchange(c->started, true)) continue;   // one that went off meanwhile enters the list again
    Guard(c.Get(), "OnStart", [&] { c->OnStart(); });
  }
  lists->starts.clear();
}

// Passes over components that are off or still wait for OnStart, so these don't hear of a pause or
// of quitting either.
template <class F>
void Hooks::Run(std::vector<Ref<Component>>& list, const char* hook, F&& call) {
  // What joins during the pass waits for the next one. Gone entries are erased after the loop, so
  // that positions hold while it runs.
  const size_t count = list.size();
  bool anyGone = false;
  for (size_t i = 0; i < count; i++) {
    Component* const c = list[i].TryGet();
    if (!c)
      anyGone = true;
    else if (c->running && c->started)
      Guard(c, hook, [&] { call(*c); });
  }
  if (anyGone) std::erase_if(list, [](const Ref<Component>& c) { return !c; });
}

void Hooks::RunFixedUpdates() {
  Run(lists->fixedUpdates, "OnFixedUpdate", [](Component& c) { c.OnFixedUpdate(); });
}
void Hooks::RunUpdates() {
  Run(lists->updates, "OnUpdate", [](Component& c) { c.OnUpdate(); });
}
void Hooks::RunLateUpdates() {
  Run(lists->lateUpdates, "OnLateUpdate", [](Component& c) { c.OnLateUpdate(); });
}
void Hooks::TellPause(bool paused) {
  Run(lists->pauses, "OnPause", [&](Component& c) { c.OnPause(paused); });
}
void Hooks::TellFocus(bool focused) {
  Run(lists->focuses, "OnFocus", [&](Component& c) { c.OnFocus(focused); });
}
void Hooks::TellQuit() {
  Run(lists->quits, "OnQuit", [](Component& c) { c.OnQuit(); });
}
