#pragma once

#include "game/app/home_buttons/home_button.h"

// Home's button that sells a life without ads.
class RemoveAdButton : public HomeButton {
  COMPONENT(RemoveAdButton, HomeButton)

 public:
  inline static Static<Ref<Node>> Instance;   // home makes it, once
};
