/*
 * Puts the running event's card into the shop and takes it out again. EventOfferBundle is the
 * fixed place: Face() clones the card from the template that the event's config names, and the
 * other methods reach the card through it. While enabled, the place refreshes the card's timer
 * twice a second, and OnDisable destroys the clone.
 */
#include "game/offers/event_offer/event_offer_bundle.h"

#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/asset_loader.h"
#include "game/offers/event_offer/event_offer_utilities.h"

namespace EventOffer {

DESCRIBE(EventOfferBundleComponent, FIELDS(textTimer) OPERATIONS(OnClicked))
DESCRIBE(EventOfferBundle, INTERFACE)

void EventOfferBundleComponent::UpdateTimer() { textTimer->SetText(DelegateButtonManager::GetText("event_offer").value_or("")); }
void EventOfferBundleComponent::OnClicked() {
  if (_onButtonClicked) _onButtonClicked();
}

bool EventOfferBundleComponent::DidBuyAllPack() {
  const auto config = EventOfferConfig::GetConfig();
  // Without a config there is nothing to sell, which counts as bought out and keeps the card away.
  if (!config) return true;
  if (EventOfferUtilities::PurchasesLeft(*config) > 0) return false;
  // The index counts from 0 and is -1 before the first purchase: with TotalPack 3, index 1 gives 2
  // >= 3, so the card stays, and index 2 ends it.
  return EventOfferUtilities::EventOfferIndex() + 1 >= config->TotalPack;
}

Ref<EventOfferBundleComponent> EventOfferBundle::Face() {
  const auto config = EventOfferConfig::GetConfig();
  if (!eventOfferBundleComponent && config)
    eventOfferBundleComponent =
        Clone(AssetLoader::Loader().Load<Node>(config->TemplateEventOfferBundleComponent), GetNode())->Get<EventOfferBundleComponent>();
  return eventOfferBundleComponent;
}

void EventOfferBundle::SetAction(Action<> action) {
  if (const auto face = Face()) face->SetAction(std::move(action));
}

bool EventOfferBundle::IsAvailable() {
  EventOfferUnavailableMessage why;
  // Face() comes after the check for a running event and may clone the card right here; a null
  // face makes the place unavailable.
  return EventOfferUtilities::IsOfferAvailable(why) && Face() && !EventOfferBundleComponent::DidBuyAllPack();
}

void EventOfferBundle::OnUpdate() {
  if ((_timer -= Time::Delta()) > 0) return;
  _timer = UpdateInterval;
  if (const auto face = Face()) face->UpdateTimer();
}

void EventOfferBundle::OnDisable() {
  // The next opening clones anew, so it takes the template of whichever event runs then.
  if (eventOfferBundleComponent) Destroy(eventOfferBundleComponent->GetNode());
  eventOfferBundleComponent = nullptr;
}

}   // namespace EventOffer
