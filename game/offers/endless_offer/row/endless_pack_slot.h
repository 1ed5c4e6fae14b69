#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "game/offers/endless_offer/endless_offer_config.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_io.h"

class Button;
class CanvasGroup;
class ChestItemPnl;
class Image;
class MultiItemPnl;
class SingleItemPnl;
class Text;

// A reward as a slot shows it.
struct RewardItemInSlot {
  bool isSpecialObj = false;
  std::string rewardName;   // the code
  int amount = 0;
  bool isMinuteComponent = false, isShowInfinite = false;
};

// A place of the row: paid or free. Only the front one can be taken.
class EndlessPackSlot : public Component {
  COMPONENT(EndlessPackSlot, Component)

 public:
  // `isInPlace`: it only shows what it showed already, so nothing begins anew.
  void SetData(const List<EndlessPackDto>& packs, int packId, int slotId, int background, bool isInPlace);
  void SetBgSprite(const Shared<Sprite>& sprite);
  void SetUnlockForFirstSlot(bool withAnim);
  Ref<Node> LockPlace() const;
  static List<RewardItemInSlot> CountRewardInSlot(const EndlessSlotDto& slot);
  static bool CheckRewardIsInEvent(const std::string& eventName);   // as configured; else its replacement shows

  void OnClaimedSlot();
  void OnShowChestInfo();
  void ApplyPendingIfMatches(int packId);   // its purchase waits
  void ClearPendingIfMatches(int packId);

  bool IsBuySlot() const { return _isBuySlot; }
  bool IsUnlocked() const { return _isUnlocked; }
  int PurchasedPackId() const { return _purchasedPackId; }
  int Background() const { return _background; }   // its number; -1: not filled yet

  void ScaleOut(float seconds, const Action<>& done, bool withSound);
  void ScaleIn(float seconds, const Action<>& done = nullptr);
  void MoveToNextPosition(Vec3 position, float seconds, const Action<>& done = nullptr);

  Event<> OnBeginSetSlotAnim, OnResetSlotAnim, OnStartBoughtSuccessAnim;   // for the effects of its theme
  Signal<int> OnTriggerCustomSlotUI;                                       // with the background's number

 protected:
  void OnStart() override;

 private:
  void Reset();
  void SetPriceToSlot();
  void ShowPrice(const std::string& price);
  void HandleShowUI();
  void OnPurchaseSuccessful();
  Ref<Button> BuyButton() const;

  Ref<Image> ownImage;
  Ref<CanvasGroup> ownCanvasGroup;
  Ref<Node> world, light, lockImg, ctaBtn;
  Ref<SingleItemPnl> singleItemPnl;
  Ref<MultiItemPnl> multiItemPnl;
  Ref<ChestItemPnl> chestItemPnl;
  Ref<Text> slotPriceTMP, slotPriceText;   // while it is locked, and on its button
  Ref<Text> infoTestTMP;                   // for developers, hidden: which pack and which of its slots
  float sizeBehind = 0.96f, sizeInFront = 1.1f;

  bool _isUnlocked = false, _isBuySlot = false, _isPending = false;
  int _purchasedPackId = -1, _background = -1;
  EndlessSlotDto _dataInSlot;
  List<RewardItemInSlot> _slotRewardList;
};
