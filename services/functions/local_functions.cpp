/*
 * Runs backend functions by name. Call fixes the arguments and the signed-in user at the moment of
 * the call, and CallAs finds the handler and runs it inside the backend's Together.
 */
#include "engine/base/data/value_copy.h"
#include "services/backend/backend.h"
#include "services/functions/functions.h"

namespace {

class LocalFunctions : public Functions {
  Task<Value> Call(const std::string& name, const ValueMap& arguments) override {
    // A deep copy, so that changes the caller makes to nested values afterwards do not reach the
    // handler.
    const ValueMap given = arguments ? DeepCopy(arguments) : ValueMap();
    return Answer<Value>("Functions.Call " + name, given, [=, user = Service<Backend>().User] { return Functions::CallAs(user, name, given); });
  }
};
SERVICE(Functions, LocalFunctions, "local")

}   // namespace

Value Functions::CallAs(const std::string& user, const std::string& name, const ValueMap& arguments) {
  const Handler* handler = Registry<Handler>::Find(name);
  // An unknown name fails here, before Together is entered.
  if (!handler) throw std::runtime_error("NOT_FOUND");
  Value result;
  Service<Backend>().Together([&] { result = (*handler)(arguments, {user, Backend::DeviceId()}); });
  return result;
}

const std::string& Functions::Caller::User() const {
  if (user.empty()) throw std::runtime_error("UNAUTHENTICATED");
  return user;
}
