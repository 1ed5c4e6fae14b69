/*
 * Moves and animates one bottle, from its place on the board to its end in the cauldron. Moves on
 * the board share the motion handle, so a new one replaces the one under way, and each ends with
 * the "Call" trigger. A matched bottle goes through MatchedStep1 and then MatchedStep2: the first
 * ends the board move and lifts the bottle out, the second flies it over the mouth, pours and
 * drops it in. Step two neither changes the parent nor kills motion, so it relies on step one
 * having run.
 */
#include "game/events/magic_cauldron/puzzle/base_item_mc_animation.h"

#include "engine/base/random.h"
#include "engine/render/particles.h"
#include "engine/time/animator.h"
#include "engine/time/path.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(BaseItemMCAnimation, FIELDS(animator, _imgShadows, drops))

void BaseItemMCAnimation::PlaySound(const char* name) { MagicCauldronGameEvent::Instance()->PlaySound(name); }
void BaseItemMCAnimation::PlayShelfSound() { PlaySound(LooksRandom().Range(0, 2) ? "Bottle_in_shelf_1" : "Bottle_in_shelf_2"); }

void BaseItemMCAnimation::Go(Vec2 point, float seconds, Ease ease, float delay) {
  motion.Kill();
  motion = tween::MoveAnchored(this, point, seconds).Ease(ease).Delay(delay).OnComplete([this] { Call(); });
}

// ---------------------------------------------------------------- on the board

void BaseItemMCAnimation::Flyto(const Ref<Node>& place, Vec2 at, const Ref<Node>& above) {
  motion.Kill();
  // Under this parent during the flight, and under its real place only on landing. The target is
  // therefore in world space, and the anchored position is set again after the parent changes.
  GetNode()->SetParent(above);
  PlayShelfSound();
  const Vec3 target = place->ToWorld({at.x, at.y, 0});
  motion = tween::Move(this, target, 0.35f).Ease(Ease::OutBack).OnComplete([this, place, at] {
    GetNode()->SetParent(place);
    GetNode()->SetAnchoredPosition(at);
    Call();
  });
}

void BaseItemMCAnimation::Appear(Vec2 point, float delay) { Go(point, 0.4f, Ease::OutQuad, delay); }

void BaseItemMCAnimation::BackToLand(Vec2 point, bool withSound) {
  Go(point, 0.35f, Ease::InOutSine);
  if (withSound) PlayShelfSound();
}

void BaseItemMCAnimation::Call() { animator->SetTrigger("Call"); }
void BaseItemMCAnimation::Bow() { animator->SetTrigger("Bow"); }

void BaseItemMCAnimation::Broken(bool silent) {
  if (!silent) {
    animator->SetTrigger("Wrong");
    // The sound waits 0.6 s for the animation; by then the bottle may be gone or switched off,
    // hence the check on self.
    return void(tween::Call(0.6f, [self = Ref<BaseItemMCAnimation>(this)] {
      if (self && self->IsActive()) self->PlaySound("Bottle_break");
    }));
  }
  // Silent: goes straight to the broken state, with no "Wrong" animation and no sound.
  animator->Play("Fainted");
}

void BaseItemMCAnimation::Fixed(float syncTime, bool silent) {
  // Nothing to show in silence, unlike Broken, which still has to change the look.
  if (silent) return;
  tween::Call(syncTime, [self = Ref<BaseItemMCAnimation>(this)] {
    if (!self || !self->IsActive()) return;
    self->animator->SetTrigger("Right");
    self->PlaySound("Bottle_Right_Place");
  });
}

// ---------------------------------------------------------------- into the cauldron

void BaseItemMCAnimation::MatchedStep1(const Ref<Node>& parent) {
  motion.Kill();
  GetNode()->SetParent(parent);
  _imgShadows->SetActive(false);
  tween::MoveLocalAlong(this, tween::Axis::Y, 15, 0.8f).Ease(Ease::InOutExpo);
  tween::Scale(this, 1.2f, 0.2f).Ease(Ease::OutBack);
  PlaySound("Bottle_fly_to_Cauldron");
}

float BaseItemMCAnimation::OffsetInMouth(float mouthWidth, int index, int total) {
  // Spreads the bottles evenly around the middle, at most 60 apart and never wider than the mouth.
  // For a width of 200, 5 bottles get a gap of 50 and stand at -100, -50, 0, 50 and 100; 3 bottles
  // get 60 and stand at -60, 0 and 60. A single one has no gap and stays at 0, which also avoids
  // dividing by zero.
  const float gap = total > 1 ? std::min(mouthWidth / static_cast<float>(total - 1), 60.0f) : 0;
  const float offset = gap * static_cast<float>(index) - gap * static_cast<float>(total - 1) * 0.5f;
  return std::clamp(offset, -mouthWidth / 2, mouthWidth / 2);
}

void BaseItemMCAnimation::MatchedStep2(const Ref<Node>& mouth, int index, int total, const Action<>& poured) {
  const Ref<Node> node = GetNode();
  // Integer division: of 5 bottles, 0 and 1 turn one way and 2 to 4 the other.
  const float side = index >= total / 2 ? 1.0f : -1.0f;   // both halves turn towards the middle
  const float x = OffsetInMouth(mouth->Size().x, index, total), above = LooksRandom().Range(30.0f, 40.0f);
  const Vec3 over = mouth->ToWorld({x, 100 + above, 0}), in = mouth->ToWorld({x, -40, 0});
  // The path first rises above the bottle's own x, then crosses to its spot over the mouth, which
  // lies 20 higher than the corner in the mouth's units.
  const Vec3 from = node->Position(), corner = {from.x, mouth->ToWorld({0, 80 + above, 0}).y, from.z};
  // Takes 1.47 s in all: 0.8 of flight, 0.17 to tip, 0.28 of pouring and 0.22 to fall in. The
  // joined scalings run alongside and add no time.
  bottleSequence = Sequence()
                       .Append(tween::Along(this, Path::Through({corner, over}), 0.8f).Ease(Ease::OutQuad))
                       .Join(tween::Scale(this, 0.8f, 0.6f))
                       .Append(tween::TurnLocal(this, {0, 0, side * 118}, 0.17f))
                       .Call([this] { drops->Play(); })
                       .Pause(0.28f)
                       .Call([this, index] {
                         drops->Stop();
                         if (index == 0) PlaySound("Cauldron_Explode");
                       })
                       .Append(tween::Move(this, in, 0.22f).Ease(Ease::InQuad))
                       .Join(tween::Scale(this, 0.25f, 0.22f))
                       .Call([this, index, poured] {
                         SetActive(false);
                         // Only the first bottle reports, so poured runs once for the whole set
                         // and not once per bottle.
                         if (index == 0 && poured) poured();
                       })
                       .Play()
                       .Target(this);
}

// Ends the flight with the bottle, so that its later steps don't act on one that was switched off.
void BaseItemMCAnimation::OnDisable() { bottleSequence.Kill(); }

}   // namespace KVTGameEvent::MagicCauldron
