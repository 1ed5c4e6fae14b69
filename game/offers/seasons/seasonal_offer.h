#pragma once

#include "engine/base/date_time.h"
#include "game/app/game_state.h"
#include "game/offers/seasons/offer_packs.h"
#include "game/player/rewards/reward_data.h"

class Button;
class Text;

// Offers of single seasons: a few packs, taken one after the other. A season runs while the remote text tells its end and its popup,
// "12/27/2026 20:00,Xmas2022". Which packs are taken is stored under that text, so that another season begins anew.
class SeasonalOffer : public GameState {
  COMPONENT(SeasonalOffer, GameState)

 public:
  static constexpr const char* AutoShowEventOffer = "AutoShowEventOffer";   // when one last opened
  inline static Static<bool> ShouldShowWithoutAnim{false};                  // the next time

  static int Progress(int ifNone);   // -1 without a season
  static bool IsRunning();           // the season's end, before the text's first comma, lies ahead
  static DateTime EndDate();         // or the earliest date

  static Ref<SeasonalOffer> Of(const std::string& season);     // the template of its popup, or none
  static bool Gives(const std::string& season, int product);   // else it is no product of a season
  static List<DailyReward::RewardData> RewardsOf(const std::string& season, int product);
  static void OnPurchased(const std::string& season, int product);   // "Event Offer 01" is product 0; the popup may be gone
  bool HasPackLeft() const;
  const std::string& Icon() const { return icon; }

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
  void IncreaseUserItem(const SeasonalGoods& goods);
  void DoAnimIncreaseGem(int volume);

 protected:
  virtual void OnOpening(bool /*isAnim*/) {}
  virtual void OnFadedIn() {}
  virtual void OnBought(int /*pack*/) {}   // while it shows
  virtual SeasonalGoods GoodsOf(int /*pack*/) const { return {}; }
  virtual int PackCount() const { return 0; }
  virtual bool StoresCount() const { return false; }   // of the packs taken, instead of the last one's index
  void OnCreate() override;
  void OnDestroy() override;

  void SetActive(bool on);   // what decorates it
  void DelayCloseButton();   // so that a tap meant for home doesn't close it unseen
  void ShowReferencePrice(const std::string& product, const std::string& otherwise);
  void StoreProgress(int next);
  void CloseAfter(float seconds);
  bool IsOpen() const { return Status() == ::StateStatus::DidEnter; }   // and not closing already

  Ref<Node> Coin, CoinTemplate;
  Ref<Text> CoinQuanlity, TimeLeft, discoutText;
  Ref<Button> BtnClose;
  std::vector<Ref<Node>> PanelDecorates;

 private:
  Routine C_IncreaseGem(int volume);

  std::string icon;                  // of its home button
  std::string sound, voice, music;   // it opens with the first; a moment later comes a voice, and music that goes on
  std::vector<int> sold;             // the packs that are products, in the products' order; the others are gifts
};
