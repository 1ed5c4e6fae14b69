#pragma once

#include "game/app/game_state.h"

class Button;
class Image;
class Text;
namespace OfferBanner {
class PiggyBankOffer;
}   // namespace OfferBanner

// Sells what the piggy bank holds.
class StatePiggyBank : public GameState {
  COMPONENT(StatePiggyBank, GameState)

 public:
  inline static Static<bool> ShouldShowWithoutAnim{false};

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();
  void OnFakeButtonClicked();   // there is too little in it
  void OnPurchaseClicked();
  void OnPurchaseFailed();

  // The store calls both, in this order.
  void OnPurchasePiggyBank();
  void PlayAnimationIncreaseReward();

 protected:
  void OnStart() override;

 private:
  void UpdateUI();                                        // by what is in it
  static Ref<OfferBanner::PiggyBankOffer> FindBanner();   // in a level that was just lost; it does all that a purchase asks for

  Ref<Node> transformReward, FakeButton, PanelInfo, OpenCanBuy, OpenMax, Goal;
  Ref<Node> Saving, Full;   // its two faces
  Ref<Image> ProgressImage;
  Ref<Text> Content, TextCoins, TextCoinCanBuy, TextCoinMax, InstructionText;
  Ref<CanvasGroup> InstructionRect;
  Ref<Button> IAPPiggyBank;
  Vec2 instructionTextOriginalAnchorPos;
  int coinGetFromPiggyBank = 0;
};
