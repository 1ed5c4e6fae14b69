#include "engine/base/value_copy.h"
#include "services/backend/backend.h"
#include "services/functions/functions.h"

namespace {

class LocalFunctions : public Functions {
  Task<Value> Call(const std::string& name, const ValueMap& arguments) override {
    const ValueMap given = arguments ? DeepCopy(arguments) : ValueMap();
    return Answer<Value>("Functions.Call " + name, given, [=] {
      const Handler* handler = Registry<Handler>::Find(name);
      if (!handler) throw std::runtime_error("NOT_FOUND");
      Backend& backend = Service<Backend>();
      Value result;
      backend.Together([&] { result = (*handler)(given, {backend.User, Backend::DeviceId()}); });
      return result;
    });
  }
};
SERVICE(Functions, LocalFunctions, "local")

}   // namespace

const std::string& Functions::Caller::User() const {
  if (user.empty()) throw std::runtime_error("UNAUTHENTICATED");
  return user;
}
