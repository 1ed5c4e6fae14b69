/*
 * Checks the Firebase dependencies at the start and subscribes to push messaging only once they
 * are reported available. Any other status is logged, and no handler is added.
 */
#include "game/app/lifecycle/crashlytics_init.h"

#include "services/firebase_app/firebase_app.h"
#include "services/firebase_messaging/firebase_messaging_sdk.h"

DESCRIBE(CrashlyticsInit)

void CrashlyticsInit::OnStart() {
  Service<FirebaseApp>().CheckAndFixDependenciesAsync().Then([self = Ref<CrashlyticsInit>(this)](const Task<std::string>& answer) {
    // The answer comes later, when the component may already be destroyed.
    if (!self) return;
    // A failed task yields its error text, which then fails the same comparison as a bad status.
    const std::string status = answer.Succeeded() ? answer.Result() : answer.Error();
    if (status != FirebaseApp::kAvailable) return Log::Error(Format("Could not resolve all Firebase dependencies: {0}", status));
    auto& messages = Service<FirebaseMessagingSdk>();
    messages.TokenReceived.Add(self.Get(), &CrashlyticsInit::OnTokenReceived);
    messages.MessageReceived.Add(self.Get(), &CrashlyticsInit::OnMessageReceived);
  });
}

void CrashlyticsInit::OnTokenReceived(std::string) { Log::Info("Received Registration Token: "); }   // who has the token can send messages
void CrashlyticsInit::OnMessageReceived(std::string sender) { Log::Info("Received a new message from: " + sender); }
