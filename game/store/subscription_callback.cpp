/*
 * Queues the handling of a weekly purchase for the main thread, so the caller's thread doesn't
 * touch the subscription: there the end date is set under the one-week key, and then logged.
 */
#include "game/store/subscription_callback.h"

#include "game/core/main_thread_dispatcher.h"
#include "game/store/iap_subscription.h"
#include "game/store/iap_utilities.h"

namespace VormelLibs {

DESCRIBE(SubscriptionCallback, OPERATIONS(OnBoughtWeek))

void SubscriptionCallback::OnBoughtWeek() {
  MainThreadDispatcher::Enqueue([] {
    IAPSubscription::SetNewSubscriptionEndDate(IAPConstant::KeySubscription1Week());
    Log::Warning("IAP - OnBoughtSubscription");
  });
}

}   // namespace VormelLibs
