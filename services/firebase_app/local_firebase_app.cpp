/*
 * Reports the backend client as available, unless the scripted values hold a "status", whose text
 * is then the answer instead.
 */
#include "services/firebase_app/firebase_app.h"

namespace {

class LocalFirebaseApp : public FirebaseApp {
  Task<std::string> CheckAndFixDependenciesAsync() override {
    return Answer<std::string>(
        "FirebaseApp.CheckAndFixDependencies", {},
        [](const ValueMap& scripted) { return scripted.Has("status") ? scripted.Get("status").Text() : kAvailable; }, Services::Needs::Nothing);
  }
};
SERVICE(FirebaseApp, LocalFirebaseApp, "local")

}   // namespace
