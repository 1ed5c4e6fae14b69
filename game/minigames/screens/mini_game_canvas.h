#pragma once

#include "engine/base/data/value.h"
#include "engine/scene/component.h"
#include "engine/time/tween.h"

class Button;
class Canvas;
class CanvasGroup;
class Image;
class MiniGameUI;
class Text;

struct ICanvasMiniGame {
  virtual ~ICanvasMiniGame() = default;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void InitUI(const ValueMap& map) = 0;
  virtual void UpdateUI(const ValueMap& map) = 0;
};

struct IMiniGameCanvas {
  virtual ~IMiniGameCanvas() = default;
  virtual void HideCanvas() = 0;
};

// A screen over a side game: a title, a message and up to two buttons, which can be pressed once it has faded in.
class MiniGameCanvas : public Component, public ICanvasMiniGame {
  COMPONENT(MiniGameCanvas, Component)

 public:
  void Show() override;
  void Hide() override;
  void InitUI(const ValueMap& map) override;   // "mini_game_ui": who owns it; "coin_reward"
  void UpdateUI(const ValueMap&) override {}
  virtual void OnButton1Clicked() { _delegate->HideCanvas(); }
  virtual void OnButton2Clicked() { _delegate->HideCanvas(); }
  virtual void SubscribeEvent() {}
  virtual void UnSubscribeEvent() {}
  void SetDelegate(Ref<IMiniGameCanvas> next) { _delegate = next; }

 protected:
  void OnCreate() override;
  void OnEnable() override { SubscribeEvent(); }
  void OnDisable() override { UnSubscribeEvent(); }
  void SetInteractable(bool on);
  void ExitGame(float delay);   // back to the list of games

  Ref<IMiniGameCanvas> _delegate;
  Ref<Text> _textTitle, _textMessage;
  Ref<Image> _imageOverlay;
  std::vector<Ref<Button>> _buttons;
  Ref<MiniGameUI> _miniGameUI;
  Ref<Canvas> _canvas;
  Ref<CanvasGroup> _canvasGroup;
};

class MiniGameCanvasPause : public MiniGameCanvas {
  COMPONENT(MiniGameCanvasPause, MiniGameCanvas)

 public:
  void OnButton1Clicked() override;   // leaves
  void OnButton2Clicked() override;   // plays on
};

class MiniGameCanvasGameOver : public MiniGameCanvas {
  COMPONENT(MiniGameCanvasGameOver, MiniGameCanvas)

 public:
  void InitUI(const ValueMap& map) override;
  void OnButton1Clicked() override;

 protected:
  void OnCreate() override;
};

// Won: the coins once, or twice for a film.
class MiniGameCanvasComplete : public MiniGameCanvas {
  COMPONENT(MiniGameCanvasComplete, MiniGameCanvas)

 public:
  using Rewards = Map<std::string, int>;   // by reward code

  void Show() override;
  void InitUI(const ValueMap& map) override;
  void OnButton1Clicked() override;
  void OnButton2Clicked() override;

  // With a bonus other than 1 a film comes first, and the callback tells whether it was watched. Offline it isn't called.
  static void ClaimReward(const Rewards& rewards, Vec3 position, int bonus, const Action<bool>& callback);

 private:
  static void Grant(const Rewards& rewards, Vec3 position, int bonus);
  static Rewards WonRewards();
  Vec3 PlaceOf(const Ref<Button>& button) const;
  void UpdateCoins();
  void Leave();

  Ref<Text> _textCoin;
  bool _claimed = false;
  Tween _release;
};
