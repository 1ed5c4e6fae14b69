/*
 * Runs the inside of the event popup: countdown, music, close button and the row of packs. The
 * schedule entry is read once at creation and the config, the count and the pack index are looked
 * up by it, so the content stays with its event even if another one starts meanwhile.
 * UpdateUIPacks turns the stored purchases into the state of each card and has to run again after
 * a purchase.
 */
#include "game/offers/event_offer/event_offer_component.h"

#include "engine/audio/audio_source.h"
#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/game_state.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/offers/event_offer/event_offer_utilities.h"
#include "game/offers/shop/close_button_reveal.h"

namespace EventOffer {

DESCRIBE(EventOfferComponent, FIELDS(buttonClose, _timeLeft, buttons, eventOfferAvailableCountDisplay, ListEventOfferPack) OPERATIONS(OnCloseClicked))

void EventOfferComponent::OnCreate() {
  _entry = EventOfferUtilities::GetEventData();
  // The lambda copies the index and the entry. A click notes under which entry the purchase of
  // this pack began, which EntryOfPurchase reads when the purchase is confirmed.
  for (size_t i = 0; i < buttons.size(); i++)
    buttons[i]->onClick.Add([i, entry = _entry] { EventOfferUtilities::RememberPurchase(static_cast<int>(i), entry); });
}

void EventOfferComponent::OnEnable() {
  const auto config = EventOfferConfig::GetConfig(_entry);
  if (config) TotalPack = config->TotalPack;
  // This is the counterpart of the choice in StateEventOffer::OnEnter: with a custom close button
  // the frame's own one is hidden and this one revealed, otherwise the reverse.
  if (buttonClose) config && config->UseCustomCloseButton ? RevealCloseButton(buttonClose) : buttonClose->SetActive(false);
}

void EventOfferComponent::OnUpdate() {
  if (_timeLeft) _timeLeft->SetText(DelegateButtonManager::GetText("event_offer").value_or(""));
}

void EventOfferComponent::PlayMusic() {
  const auto config = EventOfferConfig::GetConfig(_entry);
  // A source that is still held means the music was started already, so a second call doesn't
  // layer another sound over it.
  if (!config || config->SoundOpenOffer.empty() || _audioSource) return;
  const Ref<Node> sound = config->SoundLoop ? AudioSystem::playEffectLoop(config->SoundOpenOffer) : AudioSystem::playEffect(config->SoundOpenOffer);
  if (sound) _audioSource = sound->TryGetBelow<AudioSource>();
}

void EventOfferComponent::StopMusic(Action<> action) {
  if (!_audioSource) return;
  // The field is emptied before the fade starts. A second StopMusic then returns at once, and
  // PlayMusic can start a new sound while the old one fades out.
  const Ref<AudioSource> source = std::exchange(_audioSource, nullptr);
  tween::Number(source->Volume(), 0, 0.3f, [source](float volume) {
    if (source) source->SetVolume(volume);
  }).OnComplete([source, action] {
    if (source) AudioSystem::RemoveEffect(source->GetNode());
    action();
  });
}

Vec3 EventOfferComponent::PlaceOf(int pack) const {
  return pack < static_cast<int>(buttons.size()) ? buttons[static_cast<size_t>(pack)]->GetNode()->Position() : Vec3();
}

// The packs are sold in turn. Where an event sells several of the first, it stays while the next one is open already.
void EventOfferComponent::UpdateUIPacks() {
  const auto config = EventOfferConfig::GetConfig(_entry);
  if (!config) return;
  if (eventOfferAvailableCountDisplay) eventOfferAvailableCountDisplay->UpdateUI(_entry);
  const int last = EventOfferUtilities::EventOfferIndex(_entry);
  // With AvailableCount 3 and the first pack bought once, last is 0 and 2 purchases are left:
  // packs 0 and 1 are both active and pack 2 is locked. Once pack 1 is bought, last is 1 and the
  // first pack shows as done, whatever is left.
  const bool staysFirst = last == 0 && EventOfferUtilities::PurchasesLeft(*config, _entry) >= 1;
  for (int i = 0; i < static_cast<int>(ListEventOfferPack.size()); i++) {
    const Ref<EventOfferPack>& pack = ListEventOfferPack[static_cast<size_t>(i)];
    // A pack without a list of its own shows the contents of the first list.
    if (config->OfferValueLists.Count() > 0) pack->SetContents(config->OfferValueLists[i < config->OfferValueLists.Count() ? i : 0]);
    // Without the exception for the first pack, last = 1 gives done for 0 and 1, active for 2 and
    // locked from 3 on. Before any purchase last is -1, so pack 0 is active.
    if (i <= last && !staysFirst) {
      pack->ShowDonePart();
    } else if (i <= last + 1) {
      pack->ShowActivePart();
    } else {
      pack->ShowLockPart();
    }
  }
}

void EventOfferComponent::OnCloseClicked() { GetNode()->TryGetAbove<GameState>()->Close(); }

}   // namespace EventOffer
