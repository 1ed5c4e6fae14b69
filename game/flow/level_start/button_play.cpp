/*
 * Dresses the Play button in the theme of the coming level and drives its animator. UpdateUI is
 * the main path: it shows the button, lets ShowDifficulty pick the theme, chooses the trigger and
 * hands it to PlayAnimation through TriggerStateWillRun. The level stored under kShownLevel tells
 * whether the change to a harder look was already played, so it plays once for a level. The change
 * calls back into UpdateLevelDifficulty for the new look and the burst.
 */
#include "game/flow/level_start/button_play.h"

#include "engine/render/particles.h"
#include "engine/time/animator.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/difficulty/level_difficulty_themes.h"
#include "game/levels/local_model_manager.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

DESCRIBE(ButtonPlay, FIELDS(buttonPlay, particleExplosion, animator, iconAnimation) OPERATIONS(UpdateLevelDifficulty, PlayAnimationIcon))

namespace {

constexpr const char *kHard = "Hard", *kNormal = "Normal", *kDefault = "Default";
constexpr auto kShownLevel = PlayerDataEnum::LastLevelPlayAnimationButtonPlay;

int NextLevel() { return GameData::GetCurrentLevel() + 1; }   // as players see it
LevelDifficulty DifficultyOf(int level) { return LocalModelManager::Instance()->LevelDataModel->GetBean(level)->Difficulty; }

}   // namespace

void ButtonPlay::OnCreate() { DelegateButtonManager::SetDelegate("play_button", this); }

// ---------------------------------------------------------------- the look of what comes

void ButtonPlay::UpdateUI() {
  // This also runs StopAnimation, which leaves the Default trigger set; it has to be taken back
  // below or it would compete with Normal.
  SetActiveButton(true);
  if (animator) {
    animator->ResetTrigger(kDefault);
    animator->SetTrigger(kNormal);
    TriggerStateWillRun = kNormal;
  }
  // ShowDifficulty must run before the level is stored, because it reads the same entry to choose
  // the old or the new look. With level 5 hard and 4 stored, the button gets the look of 4 and the
  // Hard trigger, then 5 is stored; the next call shows 5 at once and stays with Normal.
  if (ShowDifficulty() && !PlayerDataManager::IsValue(kShownLevel, NextLevel())) {
    TriggerStateWillRun = kHard;
    PlayerDataManager::SetValue(kShownLevel, NextLevel());
  }
  PlayAnimation();
}

// Stores nothing and sets no trigger, so a change that is still to be played stays due for
// UpdateUI.
void ButtonPlay::UpdateLevelUI() {
  ShowDifficulty();
  GButton()->InitTintGraphics(true);
}

bool ButtonPlay::ShowDifficulty() {
  if (!LevelDifficultyThemeContainer::UseLevelConfig || DifficultyOf(NextLevel()) == LevelDifficulty::Normal) {
    UpdateLevelNormal();
    return false;
  }
  // Until the change was seen it looks like the level before.
  const int shown = PlayerDataManager::IsValue(kShownLevel, NextLevel()) ? NextLevel() : NextLevel() - 1;
  // The difficulty is added as an offset, so the themes from kNormal on must keep the order of
  // LevelDifficulty.
  LevelDifficultyThemeContainer::SetUIState(LevelDifficultyTheme::kNormal + static_cast<int>(DifficultyOf(shown)));
  return true;
}

void ButtonPlay::UpdateLevelNormal() {
  using Theme = LevelDifficultyTheme;
  // The older rules have hard levels of their own, which are none of the table's.
  LevelDifficultyThemeContainer::SetUIState(LevelDifficultyThemeContainer::UseLevelConfig ? Theme::kNormal : Theme::kRuleBased);
}

void ButtonPlay::UpdateLevelDifficulty() {
  LevelDifficultyThemeContainer::UpdateUI();
  if (particleExplosion) {
    AudioSystem::playEffect("Level_hard_1");
    particleExplosion->SetActive(true);
    // Stopped and cleared first, so that a burst still in the air starts over from nothing.
    particleExplosion->Stop();
    particleExplosion->Clear();
    particleExplosion->Play();
  }
  GButton()->InitTintGraphics(true);
}

void ButtonPlay::ResetColor() { GButton()->SetTint(false); }

// ---------------------------------------------------------------- motion

void ButtonPlay::PlayAnimation() {
  if (!animator) return;
  animator->ResetTrigger(kNormal);   // one that is left over would cut the change short
  animator->SetTrigger(TriggerStateWillRun);
}

void ButtonPlay::StopAnimation() {
  if (!animator) return;
  animator->ResetTrigger(kNormal);
  animator->ResetTrigger(kHard);
  animator->SetTrigger(kDefault);
}

void ButtonPlay::PlayAnimationIcon() {
  if (!iconAnimation) return;
  Log::Info("ButtonPlay - PlayAnimationIcon");
  iconAnimation->Rebind();
}

// ---------------------------------------------------------------- for home

void ButtonPlay::SetActiveButton(bool active) {
  buttonPlay->SetActive(active);
  if (!active && particleExplosion) particleExplosion->SetActive(false);
  StopAnimation();
}
bool ButtonPlay::IsButtonInteractable() { return buttonPlay && buttonPlay->Interactable(); }
Ref<Node> ButtonPlay::GetTransform() { return GetNode(); }

// Hides the button without switching its node off; touches are blocked too, since an invisible
// group could still catch them.
void ButtonPlay::SetActiveByCanvasGroup(bool active) {
  const auto group = CanvasGroup();
  group->SetAlpha(active ? 1 : 0);
  group->SetInteractable(active);
  group->SetBlocksTouches(active);
}

// Looked up on first use and kept. The leading :: is needed because the method hides the type of
// the same name.
Ref<GButton> ButtonPlay::GButton() {
  if (!gButton) gButton = buttonPlay->Get<::GButton>();
  return gButton;
}
Ref<CanvasGroup> ButtonPlay::CanvasGroup() {
  if (!canvasGroup) canvasGroup = GetNode()->Ensure<::CanvasGroup>();
  return canvasGroup;
}
