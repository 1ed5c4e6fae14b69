/*
 * Passes what is asked of a component on to its node. Path and IsActive also answer without a
 * node; Name, SetActive and Find need one.
 */
#include "engine/scene/component.h"

#include "engine/time/tween.h"

DESCRIBE(Component)

std::string Component::Path() const { return (node ? node->Path() : std::string("(no node)")) + " (" + Type().name + ")"; }
bool Component::IsActive() const { return node && node->IsActive(); }
const std::string& Component::Name() const { return node->Name(); }
void Component::SetActive(bool on) { node->SetActive(on); }
Ref<Node> Component::Find(std::string_view path) const { return node->Find(path); }
void Component::Later(float seconds, Action<> call) const { tween::Call(seconds, call.With(this)); }
