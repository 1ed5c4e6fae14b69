/*
 * Every few seconds sends a wave of punches through the rows in sight.
 */
#include "game/social/kit/lists/rows_at_rest.h"

#include "engine/time/tween.h"
#include "game/social/kit/lists/recycling_scroll_rect.h"

DESCRIBE(RowsAtRest, FIELDS(part, grows, turns, every))

Routine RowsAtRest::Play() {
  for (;;) {
    co_await Seconds(every);
    float delay = 0;
    for (const Ref<Node>& row : Get<RecyclingScrollRect>()->ViewsInSight()) {
      const Ref<Node> moving = row->TryFind(part);
      // Skips rows without the part, or whose part is inactive or still tweening; they add no
      // delay to the wave.
      if (!moving || !moving->IsActive() || tween::Of(moving).Any()) continue;
      if (grows != Vec3()) tween::PunchScale(moving, grows, 0.4f, 2, 0.3f).Delay(delay);
      if (turns != Vec3()) tween::PunchTurn(moving, turns, 0.8f, 4, 0.8f).Delay(delay);
      delay += 0.22f;
    }
  }
}
