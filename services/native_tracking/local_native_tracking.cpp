/*
 * Writes down the class name it is started with and each message from the game, and sends no
 * message back to the game.
 */
#include "services/native_tracking/native_tracking.h"

namespace {

class LocalNativeTracking : public NativeTracking {
  void Initialize(const std::string& className) override { Services::Record("NativeTracking.Initialize", {{"class", className}}); }
  void ReceiveValueFromGame(const std::string& message) override { Services::Record("NativeTracking.ReceiveValueFromGame", {{"message", message}}); }
};
SERVICE(NativeTracking, LocalNativeTracking, "local")

}   // namespace
