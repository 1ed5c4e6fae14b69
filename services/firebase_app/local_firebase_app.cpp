#include "services/firebase_app/firebase_app.h"

namespace {

class LocalFirebaseApp : public FirebaseApp {
  Task<> CheckAndFixDependenciesAsync() override {
    return Answer(
        "FirebaseApp.CheckAndFixDependencies", {}, [] {}, Services::Needs::Nothing);
  }
};
SERVICE(FirebaseApp, LocalFirebaseApp, "local")

}   // namespace
