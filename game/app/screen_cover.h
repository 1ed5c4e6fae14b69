#pragma once

#include "engine/scene/component.h"

// For what lies over the whole screen without being a popup of the navigator: popups of accounts, an offer with a screen of its own.
// While one is there the navigator counts it as a showing popup, so no feature opens by itself, and the back key is its own.
class ScreenCover {
 public:
  static void Show(const Ref<Component>& cover, Action<> onBack = nullptr);   // above the others; without a call the key does nothing
  static void Hide(const Ref<Component>& cover);
  static bool Any();   // one that is gone or switched off counts no more
  static bool IsTop(const Ref<Component>& cover);
  static bool TakeBackKey();   // whether there was one; the top one hears it
};
