#pragma once

#include "engine/base/registry.h"
#include "services/service.h"

// Functions that run on the backend. Who calls them follows from the session, never from what he sends.
class Functions {
 public:
  struct Caller {
    std::string user;   // "" while nobody is signed in
    std::string device;
    const std::string& User() const;   // throws when nobody is signed in
  };
  using Handler = Value (*)(const ValueMap& arguments, const Caller& caller);

  // At once, for the backend's own characters: they have the rights of players.
  static Value CallAs(const std::string& user, const std::string& name, const ValueMap& arguments);

  virtual ~Functions() = default;
  virtual Task<Value> Call(const std::string& name, const ValueMap& arguments) = 0;
};

// One function of the local backend. All that it writes is stored, or nothing when it throws.
#define BACKEND_FUNCTION(name, handler) static const Registry<Functions::Handler>::Entry DESCRIBE_JOIN(function, __COUNTER__)(name, handler);
