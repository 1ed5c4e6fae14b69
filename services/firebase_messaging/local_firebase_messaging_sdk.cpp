/*
 * Answers Listen by raising TokenReceived with "local-" and the device's id, and raises nothing
 * when that task fails.
 */
#include "services/firebase_messaging/firebase_messaging_sdk.h"

namespace {

class LocalFirebaseMessagingSdk : public FirebaseMessagingSdk {
  void Listen() override {
    Answer<std::string>("FirebaseMessaging.Listen", {}, [] { return "local-" + Device::Id(); }).Then([this](const Task<std::string>& task) {
      if (task.Succeeded()) TokenReceived.Raise(task.Result());
    });
  }
};
SERVICE(FirebaseMessagingSdk, LocalFirebaseMessagingSdk, "local")

}   // namespace
