#pragma once

#include "engine/time/tween.h"
#include "game/events/magic_cauldron/popups/cauldron_popup.h"
#include "game/events/magic_cauldron/puzzle/elixir_kinds.h"
#include "game/player/rewards/dynamic_reward.h"

class Animator;
class Button;
class Icon;
class Particles;
class ScrollRect;
class Text;

namespace KVTGameEvent::MagicCauldron {

class CauldronAnimCtrl;
class ItemMagicCauldron;
class MagicCauldronGameEvent;
class MagicCauldronLogic;
class MagicCauldronRewardUIOne;
class MagicCauldronTutCtrl;
class SliderMagicCauldron;
class TrayMagicCauldron;
struct MagicCauldronData;

// The board: a stage with the cauldron and the next reward, below it the rows that were tried, and the shelf with the elixirs. It shows
// what the rules tell it, and gives what a solved stage wins. It is kept while it is closed; what was cut off by that goes on when it
// opens again.
class PopupEventMagicCauldron : public CauldronPopup {
  COMPONENT(PopupEventMagicCauldron, CauldronPopup)

 public:
  bool AutoDestroyAfterUse() const override { return destroyOnClosePopup; }
  void InitWithGameEvent(Ref<GameEvent> event) override;
  void OnShow() override;
  void OnDismiss() override;

  void UpdateCurrencyUI();
  void UpdateCauldronUI();
  void NextStage(bool withTransition);
  void ForceReloadUIData();   // the record is another one
  void SetUpLastGuide();

  // ---------------------------------------------------------------- what data binds
  void OnClickClose();
  void OnClickInfo();
  void OnClickRewardInfo();
  void ShowElixirCountMessage();
  void ShowCauldronMessage();
  void ShowGrandRewardInfo();
  void OnClickSkipLevel();          // for developers
  void OnClickIncreaseCurrency();   // for developers

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnEnable() override { isUIActive = true; }
  void OnDisable() override;
  void OnDestroy() override;

 private:
  using Elixir = Ref<ItemMagicCauldron>;
  using Row = Ref<TrayMagicCauldron>;

  // ---------------------------------------------------------------- rows and elixirs (popup_event_magic_cauldron_rows.cpp)
  void BindLogic();
  void OnBeginNewStage();
  void OnNewTray();
  float OnMoveToTray(EItemType kind, int slot);
  void OnBackToLand(EItemType kind, int landSlot);
  void OnBroken(EItemType kind);
  void OnFixed(EItemType kind);
  void OnChoseOldOrder();
  void OnReloadLastOpen();
  void OnNoCurrencyLeft();

  Row AddRow(float seconds);
  void ArrangeRows(float seconds);
  float ScrollToNewest();
  Elixir MakeElixir(EItemType kind);
  void AddMovable(const Elixir& elixir);
  void PutFixed(const Row& row, EItemType kind, int slot);
  void RebuildRow(const Elixirs& tried);
  void LayOutLand(bool withAppearance);
  std::vector<Vec2> LandPositions(size_t count) const;
  void ClearStage();

  // ---------------------------------------------------------------- what is won (popup_event_magic_cauldron_rewards.cpp)
  void OnMatched();
  void OnRewardFxStart();
  void OnRewardFxFinal();
  void NextStateTransition();
  void SetBackCauldronLayer();
  void Earn(const List<DynamicReward::RewardData>& rewards, const char* item) const;
  static void Fly(const List<DynamicReward::RewardData>& rewards, Vec3 from);

  // ---------------------------------------------------------------- all stages are solved (popup_event_magic_cauldron_end.cpp)
  void EndEvent();
  void ShowWinner();
  void ListGrandReward();
  void OnClaimGrandReward();
  void PayGrandReward();
  void FlyGrandReward();
  Routine MoveElixirs();   // those on the shelf: one of them hops now and then; at the end all bow

  void CutOff();
  void ShowTimer();
  Routine TellLastChance();
  void After(float seconds, const Action<>& step);   // only while it shows

  // ---------------------------------------------------------------- set in the template
  Ref<ScrollRect> scrollView;
  Ref<Node> _parentTray, _parentItem, flightLayer;   // rows; the shelf; what flies between them
  Ref<Node> hint;                                    // fills the place of the rows until there are some
  Ref<Node> play, mouth, centre;                     // play: cauldron and reward, which leave the stage together
  Ref<CauldronAnimCtrl> cauldronAnimCtrl;
  Ref<Animator> curtain;
  Ref<MagicCauldronRewardUIOne> rewardUIOne, rewardReviewOne;   // what flies, and what can be won
  Ref<Node> rewardFxHolder;
  Ref<Particles> starFx, smokeFx, hitFx, grandHitFx;
  Ref<Node> endOverlay, endTitle, endText, endRewards, fireworks;
  Ref<Text> stageText, countDownText, elixirText;
  Ref<SliderMagicCauldron> _sliderProgress;
  Ref<Button> _btnGrandReward;
  Ref<Icon> grandRewardIcon;
  std::string chestOpenSprite;   // its model once it is open
  Shared<Sprite> IconKey, trophy;
  Ref<MagicCauldronTutCtrl> _tutCtrl;
  Ref<Node> developerPanel;
  float rowHeight = 220, depthOfPit = 620;

  // ---------------------------------------------------------------- while it runs
  Ref<MagicCauldronGameEvent> _gameEvent;
  Shared<MagicCauldronData> _data;
  MagicCauldronLogic* _mainLogic = nullptr;   // the manager's: it outlives this
  std::vector<Row> _listTray;                 // the oldest first
  std::vector<Elixir> _listCurrentItem;       // those that can be moved
  std::vector<Elixir> _listAllItem;
  std::vector<std::pair<EItemType, Elixir>> _dictItem;   // the newest of each kind, in the order in which they were laid out
  int currentShowingLevel = 0, nclClickCount = 0;
  RoutineHandle _routine, movesOnShelf;
  std::string closedChest;
  Tween nextStateTransitionCtrl, rewardTransitionCtrl;
  bool _OnRewardAnimationProgress = false, _OnNextStateTransition = false;   // cut off by closing
  bool isUIActive = false, canCloseUI = true, destroyOnClosePopup = false;
  Vec2 placeOfPlay;

  Elixir& Of(EItemType kind);
};

}   // namespace KVTGameEvent::MagicCauldron
