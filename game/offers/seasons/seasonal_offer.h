#pragma once

#include "game/app/game_state.h"

class Button;
class Text;

// Offers of single seasons: a few packs, taken one after the other. Which of them are taken is stored under the season's remote text,
// so that another season begins anew.
class SeasonalOffer : public GameState {
  COMPONENT(SeasonalOffer, GameState)

 public:
  static constexpr const char* AutoShowEventOffer = "AutoShowEventOffer";   // when one last opened
  inline static Static<bool> ShouldShowWithoutAnim{false};                  // the next time

  static int Progress(int ifNone);   // -1 without a season
  static bool IsRunning();           // the season's end, before the text's first comma, lies ahead

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();
  void OnPurchaseClicked();
  void OnPurchaseFail();
  void UpdateCoinQuantity();
  void UpdateCoinQuanlity() { UpdateCoinQuantity(); }
  void UpdateDiscountText() { ShowReferencePrice("Event Offer 03", "$15.99"); }
  void IncreaseUserItem(int coin, int boosterQuantity);   // of each booster
  void IncreaseUserItem(int coin, int hintQuantity, int freezeQuantity, int magnetQuantity, int extraTimeQuantity);
  void DoAnimIncreaseGem(int volume);

 protected:
  virtual void OnOpening(bool /*isAnim*/) {}
  virtual void OnFadedIn() {}
  virtual void OnFadedOut() {}
  void OnCreate() override;
  void OnDestroy() override;

  void SetActive(bool on);   // what decorates it
  void DelayCloseButton();   // so that a tap meant for home doesn't close it unseen
  void ShowReferencePrice(const std::string& product, const std::string& otherwise);
  void StoreProgress(int next);
  void OnStoreGrants(const std::string& product, Action<> call);
  void CloseAfter(float seconds);

  Ref<Node> Coin, CoinTemplate;
  Ref<Text> CoinQuanlity, TimeLeft, discoutText;
  Ref<Button> BtnClose;
  std::vector<Ref<Node>> PanelDecorates;

 private:
  Routine C_IncreaseGem(int volume);
};
