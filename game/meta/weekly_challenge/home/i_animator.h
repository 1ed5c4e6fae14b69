#pragma once

// What plays in numbered steps.
struct IAnimator {
  virtual ~IAnimator() = default;
  virtual void PlayAnimation(int step) = 0;
  virtual void PauseAnimation(int /*step*/) {}
  virtual void ResumeAnimation(int /*step*/) {}
  virtual void OnDoneAnimation(int step) = 0;
  virtual void StopAnimation(int /*step*/, bool /*skip*/) {}
  virtual bool IsAnimating() const = 0;
};
