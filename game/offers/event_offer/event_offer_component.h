#pragma once

#include "game/offers/event_offer/event_offer_pack.h"

class AudioSource;

namespace EventOffer {

// What an event puts into the popup's frame: its scene, its music and its packs.
class EventOfferComponent : public Component {
  COMPONENT(EventOfferComponent, Component)

 public:
  void PlayMusic();
  void StopMusic(Action<> action);   // fades out; the action runs only after there was music
  void UpdateUIPacks();
  void OnCloseClicked();
  Vec3 PlaceOf(int pack) const;   // where its rewards start to fly

  int TotalPack = 1;

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnUpdate() override;

 private:
  std::string _entry;   // of the schedule, at which it opened: what it shows is also bought when the event ends meanwhile
  Ref<Button> buttonClose;
  Ref<Text> _timeLeft;
  Ref<AudioSource> _audioSource;
  std::vector<Ref<Button>> buttons;
  Ref<EventOfferAvailableCountDisplay> eventOfferAvailableCountDisplay;
  std::vector<Ref<EventOfferPack>> ListEventOfferPack;
};

}   // namespace EventOffer
