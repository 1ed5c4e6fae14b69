/*
 * Makes a type's dotted data name from its runtime type information, falling back on the raw name
 * when demangling fails.
 */
#include "engine/base/data/type_name.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

std::string TypeName(const std::type_info& type) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
  std::string name = readable ? readable.get() : type.name();
  // Must run before the dots go in, while the marker still ends in "::".
  for (const std::string hidden = "(anonymous namespace)::"; name.find(hidden) != std::string::npos;) name.erase(name.find(hidden), hidden.size());
  for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}
