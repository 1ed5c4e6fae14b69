/*
 * Flies a currency icon along a curve to the coin counter of the home screen, sprays coins there,
 * raises the coin update event and then destroys its own node. It credits no coins itself.
 */
#include "game/offers/shop/change_currency_animation.h"

#include "engine/time/tween.h"
#include "engine/ui/canvas.h"
#include "game/app/effects/bezier.h"
#include "game/app/effects/coin_burst.h"
#include "game/app/effects/coin_part.h"
#include "game/core/sound/audio_system.h"
#include "game/home/state_home.h"
#include "game/offers/shop/state_shop.h"

DESCRIBE(ChangeCurrencyAnimation,
         FIELDS(canvas, transformIcon, imageIcon, imageLight, easeType, duration)
             .Operation("PlayAnimation", static_cast<void (ChangeCurrencyAnimation::*)()>(&ChangeCurrencyAnimation::PlayAnimation)))

static Ref<Node> HomeCoin() { return StateHome::Find()->CoinPart()->Coin; }

void ChangeCurrencyAnimation::PlayAnimation() {
  canvas->SetEnabled(true);
  PlayAnimation(GeneratePath());
}

// It dips away from the counter first.
ChangeCurrencyAnimation::Path ChangeCurrencyAnimation::GeneratePath() const {
  const Vec3 start = transformIcon->Position(), end = HomeCoin()->Position();
  // The middle point lies 30% of the way across but 80% of the height in the opposite direction.
  // From (0, 0) to (100, 200) it is (30, -160).
  return {start, Vec3(start.x + (end.x - start.x) * 0.3f, start.y - (end.y - start.y) * 0.8f, start.z), end};
}

void ChangeCurrencyAnimation::PlayAnimation(const Path& path) {
  imageIcon->SetColour({1, 1, 1, 1});
  imageLight->SetColour({1, 0.85f, 0.56f, 1});
  const auto show = [this, path](float t) {
    transformIcon->SetPosition(QuadraticBezier(t, path[0], path[1], path[2]));
    // The icon grows to twice its size halfway and is back to normal on arrival.
    transformIcon->SetLocalScale(Vec3::All(1 + 2 * std::min(t, 1 - t)));
  };
  tween::Number(0, 1, duration, show).Ease(easeType).Target(this).OnComplete([this] {
    // Made transparent rather than destroyed, because the spray starts from this node, which stays
    // for another second.
    for (const auto& image : {imageIcon, imageLight}) image->SetColour({0, 0, 0, 0});
    SpawnParticle();
    StateShop::OnUpdateCoin->Raise();
    AudioSystem::playEffect("Play_CollectObject", 1);
    tween::Call(1, [this] {
      canvas->SetEnabled(false);
      Destroy(GetNode());
    }).Target(this);
  });
}

void ChangeCurrencyAnimation::SpawnParticle() { SprayCoins(GetNode(), HomeCoin()->Position(), 15); }
