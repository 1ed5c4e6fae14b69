/*
 * Hands each line to Services::Record under "Crashlytics.Log"; no report is made here.
 */
#include "services/crashlytics/crashlytics.h"

namespace {

class LocalCrashlytics : public Crashlytics {
  void Log(const std::string& line) override { Services::Record("Crashlytics.Log", {{"line", line}}); }
};
SERVICE(Crashlytics, LocalCrashlytics, "local")

}   // namespace
