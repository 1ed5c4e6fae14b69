/*
 * Fills the emptied shelf with one elixir of each kind, lists the grand reward, and later pays it
 * and plays the show around it. EndEvent lays out the scene; the claim is a separate step, which
 * pays and saves first and leaves the opening chest and the flying rewards for after that. One
 * endless routine moves the elixirs both here and during play, and tells the two apart by whether
 * endOverlay is active.
 */
#include "engine/base/random.h"
#include "engine/render/particles.h"
#include "engine/scene/assets.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/icon.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/popups/magic_cauldron_reward_ui_one.h"
#include "game/events/magic_cauldron/puzzle/base_item_mc_animation.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"
#include "game/events/rewards/reward_item.h"

// All stages are solved: the elixirs take a bow, and the grand reward is paid.

namespace KVTGameEvent::MagicCauldron {

// Both callers, NextStage and OnReloadLastOpen, clear the stage first; leftover elixirs would
// count as places and push the row off centre.
void PopupEventMagicCauldron::EndEvent() {
  hint->SetActive(false);
  endOverlay->SetActive(true);
  for (const Ref<Node>& text : {endTitle, endText}) {
    text->SetLocalScale({0, 0, 0});
    tween::Scale(text, 1.0f, 0.5f).Ease(Ease::InOutCirc);
  }
  UpdateCauldronUI();
  ListGrandReward();
  for (int kind = 0; kind < kElixirKinds; kind++) {
    // Kinds are single bits: kind 0 gives 1 and kind 3 gives 8. These actors skip AddMovable, so
    // they get no click handler that leads to the rules.
    const Elixir actor = MakeElixir(static_cast<EItemType>(1 << kind));
    actor->PositionIndex = kind;
    _listCurrentItem.push_back(actor);
  }
  LayOutLand(true);
}

void PopupEventMagicCauldron::ListGrandReward() {
  for (const Ref<Node>& old : endRewards->Children()) Destroy(old);
  const auto original = Assets::Load<Node>(FolderPathExtensions::GetVariantTemplatePath(*_gameEvent->MagicCauldronGE(), "GE_RewardItem"));
  const auto& rewards = _data->SeasonData.GrandReward;
  for (int i = 0; i < rewards.Count(); i++) {
    const auto cell = Clone(original, endRewards)->Get<DynamicReward::RewardItem>();
    cell->InitUI(rewards[i]);
    cell->GetNode()->SetLocalScale({0, 0, 0});
    tween::Scale(cell, 1.0f, 0.3f).Ease(Ease::OutBack).Delay(0.6f + 0.1f * static_cast<float>(i));
  }
  // Three rewards give 4/3, cut to 1; eight give 0.5. The inner max keeps an empty list from
  // dividing by zero.
  endRewards->SetLocalScale(Vec3::All(std::min(1.0f, 4 / static_cast<float>(std::max(rewards.Count(), 1)))));   // there is room for four
}

void PopupEventMagicCauldron::ShowWinner() {
  stageText->SetText("Winner");
  rewardReviewOne->InitUIData(_data->SeasonData.GrandReward, false);
  rewardReviewOne->ManualUpdateMultiRewardSprite(trophy);
}

// ---------------------------------------------------------------- the grand reward

void PopupEventMagicCauldron::PayGrandReward() {
  Earn(_data->SeasonData.GrandReward, "magic_cauldron_grand_reward");
  // The leftover stays in CountCurrency, since OnClaimGrandReward still reads it to choose between
  // the conversion popup and closing.
  if (_data->CountCurrency >= 1)
    Earn({{.RewardName = "C", .Quantity = _data->CountCurrency * _gameEvent->ConfigAsset()->coinLeftOverConvert}}, "magic_cauldron_end_season");
  _data->ClaimGrandReward = true;
  _gameEvent->SaveNow();
}

void PopupEventMagicCauldron::FlyGrandReward() {   // beside the chest, which stands at the edge
  Fly(_data->SeasonData.GrandReward, _btnGrandReward->GetNode()->ToWorld({-150, 0, 0}));
}

void PopupEventMagicCauldron::OnClaimGrandReward() {
  if (_data->ClaimGrandReward) return;
  canCloseUI = false;
  // Paid and saved before the delayed steps below, which run only while the popup shows; the flag
  // set in here turns a second claim away.
  PayGrandReward();
  grandHitFx->Play();
  tween::PunchScale(_btnGrandReward, {0.3f, 0.3f, 0}, 0.3f, 10, 1);
  After(0.15f, [this] {
    grandRewardIcon->SetModel(chestOpenSprite);
    FlyGrandReward();
  });
  fireworks->SetActive(true);
  _gameEvent->PlaySound("Firework");
  After(2.5f, [this] {
    canCloseUI = true;
    _data->CountCurrency >= 1 ? _gameEvent->ShowConvertCurrency() : _gameEvent->HidePopup(this);
  });
}

// ---------------------------------------------------------------- on the shelf

Routine PopupEventMagicCauldron::MoveElixirs() {
  for (;;) {
    co_await Seconds(2.5);
    if (endOverlay->ActiveSelf()) {
      // The list is copied because ClearStage may empty it during a wait; the test skips an actor
      // destroyed meanwhile.
      for (const Elixir& actor : std::vector(_listCurrentItem)) {
        if (actor) actor->Anim()->Bow();
        co_await Seconds(0.16);
      }
      continue;
    }
    std::vector<Elixir> waiting;
    for (const Elixir& elixir : _listCurrentItem)
      if (elixir && elixir->ItemState == EItemState::IN_LAND) waiting.push_back(elixir);
    if (!waiting.empty()) waiting[static_cast<size_t>(LooksRandom().Range(0, static_cast<int>(waiting.size())))]->Anim()->Call();
  }
}

}   // namespace KVTGameEvent::MagicCauldron
