/*
 * Logs the exception that is being handled, with the path of the object concerned.
 */
#include "engine/base/guard.h"

#include "engine/base/data/type_name.h"
#include "engine/base/log.h"

void LogFailure(const Object* where, const char* what) {
  const std::string place = (where ? where->Path() + ": " : std::string()) + what + " failed: ";
  try {
    // Rethrows the current exception to sort it by type; with none, the program would terminate.
    throw;
  } catch (const std::exception& e) {
    Log::Error(place + e.what());
  } catch (...) {
    Log::Error(place + "something was thrown that is no exception");
  }
}
