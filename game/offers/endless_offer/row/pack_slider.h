#pragma once

#include "game/offers/endless_offer/hooks/endless_offer_sync_io.h"
#include "game/offers/endless_offer/row/pack_walk.h"

class EndlessPackSlot;

// The row of slots. When its front one is taken that leaves, the others move up, a key opens the new front one, and the first comes back
// as the last with what follows. Where the row stands is stored as soon as it begins to move.
class PackSlider : public Component {
  COMPONENT(PackSlider, Component)

 public:
  void Init(Shared<EndlessOfferEventConfig> config, int backgrounds);   // lays it out as stored; not while it moves
  void OnMoveUISlotAfterOpenItem();                                     // one slide
  void FxOpenSlider();
  void FxCloseSlider();
  void SetLockerSize(float seconds);

  bool IsSliding() const { return _isChangingUI; }
  int TotalBgImageAmount() const { return totalBgImageAmount; }
  const std::vector<Ref<EndlessPackSlot>>& Slots() const { return slotList; }   // the front one first

 protected:
  void OnDisable() override;

 private:
  void SpawnSlotUI();
  void SetDataToUI();
  void Fill(const Ref<EndlessPackSlot>& slot, const PackStatusInfoDto& at, bool isInPlace);
  Vec3 PlaceOf(size_t slot) const;   // counted from the front
  Routine Slide();
  void Unlock(const Ref<EndlessPackSlot>& slot);
  void Finish();

  ::PackFormat packFormat = ::PackFormat::SixSlot;
  Ref<EndlessPackSlot> slotTemplate;
  std::vector<Ref<Node>> positionList;   // the front one last
  Ref<Node> movingContainerRect, lockerDrop, unlockUpPos, unlockDownPos;
  int totalBgImageAmount = 1;
  float timeChangeUi = 0.4f, lockerScaleRatio = 0.7f;
  float timeOfSuccess = 0.8f;   // the taken slot shows that it was before it leaves

  std::vector<Ref<EndlessPackSlot>> slotList;
  std::optional<PackWalk> walk;
  Shared<EndlessOfferEventConfig> _endlessOfferEventConfig;
  PackStatusInfoDto _firstPackStatusInfo, _nextPackStatusInfo;   // next: what the slot after the last one will hold
  bool _isChangingUI = false, _isDoneFirstStart = false;
};
