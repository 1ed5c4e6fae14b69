/*
 * Turns text such as "Home/StateHome.Open(2)" into a call on an object. Read splits it into path,
 * type, operation and argument texts, and hands the path to the context to be looked up. Settle
 * then picks the object that has the operation and converts the texts by its parameters. Call
 * needs that target and looks the operation up again by name.
 */
#include "engine/scene/component.h"

namespace {

bool IsCalled(const std::string& name, const std::string& type) {   // "StateHome" is "Quinberry::StateHome", too, but no "Home"
  return name.ends_with(type) && (name.size() == type.size() || name[name.size() - type.size() - 1] == ':');
}

}   // namespace

std::vector<Binding> Binding::Parse(const std::string& text) {
  std::vector<Binding> all;
  for (const std::string& entry : detail::SplitEntries(text)) DataFor<Binding>::Read(all.emplace_back(), entry, nullptr);
  return all;
}

void DataFor<Binding>::Read(Binding& to, const std::string& text, ReadContext* context) {
  std::string call(Trim(text)), path;
  // The brackets are cut off before the dot is looked for, so that the dot in "Fade(0.5)" isn't
  // taken for the one before the operation.
  if (const size_t open = call.find('('); open != std::string::npos) {
    if (!call.ends_with(')')) throw DataError("'" + text + "' lacks its closing bracket");
    const std::string inside(Trim(call.substr(open + 1, call.size() - open - 2)));
    if (!inside.empty()) to.texts = Split(inside, ",");
    for (std::string& t : to.texts) t = Trim(Trim(t), "'");
    call.resize(open);
  }
  if (const size_t dot = call.rfind('.'); dot != std::string::npos) {
    path = call.substr(0, dot);
    call.erase(0, dot + 1);
    to.type = path.substr(path.rfind('/') + 1);
  }
  to.operation = call;
  // Without a dot there is no path, and "^" with the operation's name is asked for instead: "Open"
  // asks for "^Open".
  if (context) context->Reference(DataTypeOf<Binding>::Get(), &to, path.empty() ? "^" + call : path);
}

void DataFor<Binding>::Copy(Binding& to, const Binding& from, const CopyContext& context) {
  to = from;
  Object* const original = from.target.Target();
  // The copy must call into its own branch, not into the original's, so the context chooses the
  // target.
  if (original) to.target = context.Twin(original, DataTypeOf<Binding>::Get(), &to);
}

void Binding::Settle(Object& found) {
  if (const auto* node = dynamic_cast<Node*>(&found)) {
    Ref<Object> best;
    std::vector<std::string> known;
    for (const Ref<Component>& c : node->Components()) {
      void* owner = nullptr;
      for (const std::string& name : c->Type().OperationNames()) known.push_back(name);
      // The first component with the operation is taken, and a later one replaces it only if its
      // class bears the written type. For "Home/Panel.Open" where no class is called Panel, the
      // first stays.
      if (c->Type().FindOperation(operation, owner) && (!best || IsCalled(c->Type().name, type))) best = c;
    }
    void* owner = nullptr;
    // The node's own operations come last, so a component's operation of the same name hides them.
    if (!best && Node::Description().FindOperation(operation, owner)) best = &found;
    if (!best) throw DataError(node->Path() + " has no operation '" + operation + "'" + DidYouMean(operation, known));
    target = best;
  } else {
    target = &found;
  }
  const auto* component = dynamic_cast<Component*>(target.Get());
  void* owner = nullptr;
  const OperationInfo* call = component ? component->Type().FindOperation(operation, owner) : Node::Description().FindOperation(operation, owner);
  if (!call) throw DataError(target->Path() + " has no operation '" + operation + "'");
  // Fewer texts than parameters pass here; more would read past the parameters below.
  if (texts.size() > call->parameters.size())
    throw DataError(operation + " takes " + std::to_string(call->parameters.size()) + " arguments, not " + std::to_string(texts.size()));
  constants.clear();
  for (size_t i = 0; i < texts.size(); i++) constants.push_back(call->parameters[i]->ReadValue(texts[i]));
}

void Binding::Call(const std::vector<Value>& arguments) const {
  const auto* component = dynamic_cast<Component*>(target.Get());
  const TypeInfo& info = component ? component->Type() : Node::Description();
  void* owner = info.fromObject(target.Get());
  const OperationInfo* call = info.FindOperation(operation, owner);
  if (!call) throw MissingObject(target->Path() + " has no operation '" + operation + "'");
  // Arguments written in the text replace all those the caller gives.
  call->call(owner, constants.empty() ? arguments : constants);
}
