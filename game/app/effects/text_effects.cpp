/*
 * Animates a won number and a row of letters. TextFadeInThenFlyUp builds one sequence that pops
 * the label in, may swap its number, and lets it rise and fade until End hides it.
 * TextWaveAnimation runs a routine that gives each element a delayed up-and-down tween from the
 * place stored in OnStart. Starting either one again first stops the run before it.
 */
#include "game/app/effects/text_effects.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"

DESCRIBE(TextFadeInThenFlyUp, FIELDS(text) OPERATIONS(SetTextValue, StartAnimation, StopAnimation) INTERFACE)
DESCRIBE(TextWaveAnimation, FIELDS(elements, animDuration, animDistance) OPERATIONS(StartAnimation, StopAnimation) INTERFACE)

// ---------------------------------------------------------------- what was won

void TextFadeInThenFlyUp::OnStart() { _orgPos = text->GetNode()->AnchoredPosition(); }
void TextFadeInThenFlyUp::SetTextValue(int value) { text->SetText("+" + ToText(value)); }
// Must come before StartAnimation, which looks at the flag only while it builds its steps. End
// clears the flag after a full run.
void TextFadeInThenFlyUp::SetSuddenChangeTextMidway(int newValue) {
  _newValue = newValue;
  _changeMidway = true;
}

void TextFadeInThenFlyUp::StartAnimation() {
  const Ref<Node> node = text->GetNode();
  _sequence.Kill();
  _animationStatus.IsAnimating = true;
  node->SetAnchoredPosition(_orgPos);
  text->SetAlpha(0);
  node->SetLocalScale(Vec3::All(0.2f));
  node->SetActive(true);
  // Read after the position is reset, or a restart in mid-flight would aim 150 above the point the
  // label had reached.
  const float top = node->LocalPosition().y + 150;

  Sequence steps;
  steps.Pause(0.3f).Append(tween::Fade(text, 1, 0.2f)).Join(tween::Scale(node, 1.0f, 0.2f));
  if (_changeMidway) {
    // The number changes at the peak of the swelling, 0.3 + 0.2 + 0.12 = 0.62 s after the start.
    steps.Append(tween::Scale(node, 1.5f, 0.12f)).Call([this] { SetTextValue(_newValue); });
    steps.Pause(0.03f).Append(tween::Scale(node, 1.0f, 0.12f));
  }
  steps.Append(tween::MoveLocalAlong(node, tween::Axis::Y, top, 1.5f)).Join(tween::Fade(text, 0, 1.5f)).Call([this] { End(); });
  _sequence = steps.Play().Target(this);
}

void TextFadeInThenFlyUp::End() {
  text->SetActive(false);
  _animationStatus.IsAnimating = _changeMidway = false;
}

void TextFadeInThenFlyUp::StopAnimation() {
  _animationStatus.IsAnimating = false;
  _sequence.Kill();
  text->GetNode()->SetAnchoredPosition(_orgPos);
}

// ---------------------------------------------------------------- letters

void TextWaveAnimation::OnStart() {
  // Wave uses one index for both lists, so elements must not grow after this.
  for (const auto& element : elements) originPositions.push_back(element->LocalPosition());
  StartAnimation();
}

void TextWaveAnimation::StartAnimation() {
  StopAnimation();
  wave = StartRoutine(Wave());
}

Routine TextWaveAnimation::Wave() {
  for (;;) {
    for (size_t i = 0; i < elements.size(); i++) {
      // Going back to the stored place keeps a tween cut short from shifting the letter for good.
      // With the default times, the letter at index 9 starts after 0.9 s and is back at 1.3 s,
      // well before the next round.
      tween::Of(elements[i]).Kill();
      elements[i]->SetLocalPosition(originPositions[i]);
      tween::MoveLocalAlong(elements[i], tween::Axis::Y, originPositions[i].y + 40, animDuration)
          .Ease(Ease::InOutQuad)
          .Delay(animDistance * static_cast<float>(i))
          .Loops(2, LoopKind::Yoyo);
    }
    co_await Seconds(3);
  }
}
