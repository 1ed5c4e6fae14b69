/*
 * Collects animations and then plays them in order from a single routine. Both public calls are
 * refused while it plays, so the queue is filled first and started afterwards; it opens again
 * after the last entry.
 */
#include "game/app/effects/animation_queue_controller.h"

#include "engine/time/time.h"

DESCRIBE(AnimationQueueController)

bool AnimationQueueController::AddAnimation(Func<bool> status, Action<> action, float interval) {
  if (_animStatus.IsAnimating) return false;
  queue.push_back({std::move(action), std::move(status), interval});
  return true;
}

bool AnimationQueueController::StartAnimation() {
  if (_animStatus.IsAnimating) return false;
  _animStatus.IsAnimating = true;
  StartRoutine(StartQueueAnimation());
  return true;
}

Routine AnimationQueueController::StartQueueAnimation() {
  while (!queue.empty()) {
    const Entry next = queue.front();
    queue.pop_front();
    Guard(this, "an animation of the queue", [&] { next.action(); });
    float waited = 0;
    do {
      // A frame passes before the status is first asked. An animation that ends after 0.2 seconds
      // with an interval of 0.5 still holds the queue until 0.5 has passed.
      co_await NextFrame();
      waited += Time::Delta();
    } while (next.status() || waited <= next.interval);
  }
  _animStatus.IsAnimating = false;
}
