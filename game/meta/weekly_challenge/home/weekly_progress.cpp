/*
 * Shows the progress towards a reward as a bar and a count, and moves both from one progress to
 * the next. InitData gives the start and SetupAnimationData the goal, so both have to come before
 * PlayAnimation. When the movement ends, onDoneAnimation tells whether the goal was a full
 * checkpoint.
 */
#include "game/meta/weekly_challenge/home/weekly_progress.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/meta/weekly_challenge/home/double_collect.h"
#include "game/meta/weekly_challenge/popups/reward_icon_handler.h"

DESCRIBE(WeeklyProgress, FIELDS(onDoneAnimation, progressBar, objectIcon, numericalProgress, monoRewardIconHandler, doubleCollect) INTERFACE)

void WeeklyProgress::InitData(const CheckPointProgress& currProgress, const WeeklyReward& reward, const Shared<Sprite>& objIcon) {
  _currProgress = currProgress;
  // Both are made float first, or 3 of 12 would give 0 instead of 0.25. The target must not be 0.
  SetProgress(static_cast<float>(currProgress.Current()) / static_cast<float>(currProgress.Target()), false);
  SetNumericalProgress(currProgress.Current(), currProgress.Target());
  SetupImages(reward, objIcon);
}

void WeeklyProgress::SetProgress(float fillAmount, bool anim) {
  // A fill that still runs would overwrite the new value, so it is stopped first.
  tween::Of(progressBar).Kill();
  anim ? void(tween::Fill(progressBar, fillAmount, 1)) : progressBar->SetFillAmount(fillAmount);
}
void WeeklyProgress::SetNumericalProgress(int current, int target) { numericalProgress->SetText(Format("{0}/{1}", current, target)); }
void WeeklyProgress::SetupImages(const WeeklyReward& reward, const Shared<Sprite>& obj) {
  objectIcon->SetActive(static_cast<bool>(obj));
  UpdateIcon(obj);
  if (!monoRewardIconHandler) return;
  monoRewardIconHandler->SetActive(true);
  monoRewardIconHandler->Handle(reward);
}
void WeeklyProgress::UpdateIcon(const Shared<Sprite>& objIcon) {
  if (objectIcon) objectIcon->SetSprite(objIcon);
}
void WeeklyProgress::UpdateUI(const WeeklyReward& reward) {
  if (monoRewardIconHandler) monoRewardIconHandler->Handle(reward);
}

void WeeklyProgress::ShowDoubleCollect() {
  if (doubleCollect) doubleCollect->ShowTimer();
}
void WeeklyProgress::HideDoubleCollect() {
  if (doubleCollect) doubleCollect->HideTimer();
}

void WeeklyProgress::BlurredOutProgressUI(bool doGrey) {
  const Colour colour = doGrey ? Colour::Hex(0x747474) : Colour();
  std::vector<Ref<Graphic>> all = {objectIcon, progressBar, numericalProgress};
  if (const auto& badge = monoRewardIconHandler)
    all.insert(all.end(), {badge->RewardIcon(), badge->NormalAmount(), badge->TimeAmount(), badge->Ribbon(), badge->DoubleTag()});
  // The list may hold parts that this layout lacks; they are passed over here.
  for (const Ref<Graphic>& graphic : all)
    if (graphic) graphic->SetColour(colour);
}

// ---------------------------------------------------------------- motion

void WeeklyProgress::SetupAnimationData(const CheckPointProgress& nextProgress) {
  _nextProgress = nextProgress;
  // Remembered until the movement ends, where it is used up once.
  _transition = nextProgress.IsFull();
}

void WeeklyProgress::PlayAnimationWithDelay(int step, float delay) {
  // Any other step plays nothing and leaves the flag false.
  _isAnimating = step == StepAnimProgressBar;
  if (!_isAnimating) return;
  const float from = static_cast<float>(_currProgress.Current()), to = static_cast<float>(_nextProgress.Current());
  const int target = _currProgress.Target();
  // The time follows the share of the bar that is crossed: from 2 to 8 of 12 is 6 / 12 * 0.5 =
  // 0.25, and a whole bar takes 0.5. The target is that of the current progress throughout.
  tween::Number(from, to, std::abs(to - from) / static_cast<float>(target) * 0.5f,
                [this, target](float value) {
                  // The count drops the fraction while the bar keeps it: at 4.8 of 12 the text
                  // says 4/12 and the bar stands at 0.4.
                  SetNumericalProgress(static_cast<int>(value), target);
                  progressBar->SetFillAmount(value / static_cast<float>(target));
                  // The copy follows the movement, so the next one starts from where this one
                  // ended.
                  _currProgress = {static_cast<int>(value), target};
                })
      .Delay(delay)
      .Target(this)
      .OnComplete([this] { OnDoneAnimation(StepAnimProgressBar); });
}

void WeeklyProgress::SetEmptyProgress(const Action<>& callback) {
  // Only the bar is emptied; the count and the copies keep their values.
  progressBar->SetFillAmount(0);
  if (callback) Later(0.5f, callback);
}

void WeeklyProgress::OnDoneAnimation(int step) {
  _isAnimating = false;
  if (step != StepAnimProgressBar) return;
  const bool isFull = std::exchange(_transition, false);                          // first: who hears of it may prepare the next one
  if (isFull && monoRewardIconHandler) monoRewardIconHandler->SetActive(false);   // the reward has left it
  if (onDoneAnimation) onDoneAnimation->Raise(isFull);
}
