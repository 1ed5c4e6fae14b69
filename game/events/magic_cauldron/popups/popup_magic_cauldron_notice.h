#pragma once

#include "game/events/magic_cauldron/popups/cauldron_popup.h"

class Text;

namespace KVTGameEvent::MagicCauldron {

// The cauldron has opened: it comes by itself once a day, and to those who don't know it yet.
class PopupMagicCauldronNotice : public CauldronPopup {
  COMPONENT(PopupMagicCauldronNotice, CauldronPopup)

 public:
  void OnShow() override;
  void OnDismiss() override;
  void ButtonStartOnClick();
  void OnClickClosePopup();

 private:
  Ref<Text> _txtTimeCountDow;
  RoutineHandle _routine;
};

}   // namespace KVTGameEvent::MagicCauldron
