#pragma once

#include "game/events/game_event_popup.h"

namespace KVTGameEvent::MagicCauldron {

// The cauldron's popups fade in and out; the event's host keeps them a moment longer.
class CauldronPopup : public GameEventPopup {
  COMPONENT(CauldronPopup, GameEventPopup)

 public:
  void InitWithGameEvent(Ref<GameEvent> event) override;   // the newest lies above
  void OnShow() override;
  void OnDismiss() override;

 protected:
  void Close();   // by a tap; a second one does nothing
};

}   // namespace KVTGameEvent::MagicCauldron
