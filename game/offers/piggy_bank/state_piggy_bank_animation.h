#pragma once

#include "engine/time/tween.h"
#include "game/app/game_state.h"

class Animator;
class Image;
class Text;

// After a won level coins hop into the piggy bank, or out again when it is full. Then the stars come. A tap makes it twice as fast.
class StatePiggyBankAnimation : public GameState {
  COMPONENT(StatePiggyBankAnimation, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void PlayAnimCoinToPiggy();
  void PlayAnimCoinToPiggyAndOut();
  void OnClick();

 protected:
  void OnDestroy() override;

 private:
  void Add(TweenMaker&& maker);
  void At(float seconds, std::function<void()> call);
  void Fly(Vec3 from, Vec3 to, Ease ease, std::function<void(Ref<Node>)> then, Ref<Node> coin = nullptr);
  void Pulse();
  void AfterAnimation();
  void ShowQuantity(int coins);
  void Laugh();

  Ref<Node> CoinTextHolder, Front, Back, Coin, CoinEffectParent, InsidePB, OutsidePB, RightBorder, LeftBorder;
  std::vector<Ref<Node>> Waiting, Happy;   // its two faces
  Ref<Node> Stuck, Gain;                   // coins that no longer go in; what it got
  Ref<Animator> Landing;
  Ref<Text> PiggyQuantity;
  Ref<Image> ProgressImage;
  Ref<Node> OpenCanBuy, OpenMax;
  int quantityFrom = 0;
  float timeScale = 1;
  std::vector<Tween> tweeners;
};
