#pragma once

#include "engine/ui/pointer_events.h"
#include "game/board/extra_box/extra_box_state.h"

class Particles;
class Text;

// Unlocks the tray's eighth cell for one level: once for free, then for videos or coins. It stays hidden until somebody hands it its
// condition (ExtraBoxConfig) and sets the hooks below. The booster of the same name has nothing to do with it.
class ExtraBox : public Component, public PointerDownHandler, public PointerClickHandler {
  COMPONENT(ExtraBox, Component)

 public:
  static Ref<ExtraBox> I();   // hidden or not
  static void UpdateParameters(const std::string& config);

  void OnRestartGame();
  void OnRestoreGame(bool isUnlocked);
  void UpdateUI(bool restoreGame = false);
  void OnClicked();
  void OnUnlock(ExtraBoxState state);
  void HideMessage();
  static bool CanShowTutorial();

  ExtraBoxState State() const { return _extraBoxState; }
  bool IsUnlocked() const { return _isUnlocked; }

  // ---------------------------------------------------------------- set by the host
  inline static Static<bool> WillUseFree{false};
  inline static Static<Action<std::string, bool>> OnShowMessage;   // the text, and whether the rest of the screen darkens
  inline static Static<Func<bool>> IsShowingMessage, HasRewardedVideo;
  inline static Static<Action<>> OnOpenShop, ShowNoInternet;
  inline static Static<Action<Action<bool>, std::string>> OnShowRewardVideo;
  inline static Static<Action<ExtraBoxState>> OnUnlockBox;

  void OnPointerDown(const PointerEvent&) override;
  void OnPointerClick(const PointerEvent&) override { OnClicked(); }

 protected:
  void OnCreate() override;

 private:
  void Show(ExtraBoxState state, const Ref<Node>& part);
  void PayWithCoins();
  void PayWithVideo();

  bool _isUnlocked = false;
  Ref<Node> _panelLockPart, _panelFreeUsePart, _panelWatchAdsToUsePart, _panelCoin, _panelQuanity;
  Ref<Text> _textQuantity, _textCoin;
  Ref<Particles> _particleSystem;
  ExtraBoxState _extraBoxState = ExtraBoxState::Lock;
  Vec2 originScale{1.24f, 1.16f};
};
