/*
 * Fills and animates two panels: the level gate, with its counter, bar and turning light, and the
 * picture guide, whose images pop up one after another. OnEnter starts the tweens of each panel.
 * One of them loops without end, so leaving the gate has to kill it.
 */
#include "game/meta/mission_pass/popups/mission_pass_panels.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/player/game_data.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassPopupNotEnoughLevel, FIELDS(_textMission, _light, progress, bar) OPERATIONS(OnButtonClicked))
DESCRIBE(MissionPassPanelInfo, FIELDS(imageOverlay, images, textDescription) OPERATIONS(OnExit))

using Host = MissionPassActionsRequired;

// ---------------------------------------------------------------- the level gate

void MissionPassPopupNotEnoughLevel::OnEnter() {
  // The shown level is the stored one plus 1: stored 6 with 10 needed gives "7/10" and a bar
  // filled to 0.7.
  const int needed = Manager()->GetLevelRequired(), level = GameData::GetCurrentLevel() + 1;
  _textMission->SetText(ReplaceAll(ConfigData().TextNotEnoughLevel, "x", ToText(needed)));
  progress->SetText(Format("{0}/{1}", level, needed));
  // Without the casts the integer division would give 0 for every level below the gate. A needed
  // level of 0 leaves the bar empty instead of dividing by zero.
  bar->SetFillAmount(needed > 0 ? static_cast<float>(level) / static_cast<float>(needed) : 0);
  _light->SetActive(true);
  _light->SetLocalAngles({});
  // Linear easing keeps the speed even where one turn of 8 seconds meets the next. The loop count
  // of -1 means that it runs until TurnOffLight kills it.
  tween::TurnBy(_light, {0, 0, 360}, 8).Ease(Ease::Linear).Loops(-1, LoopKind::Incremental);
}
void MissionPassPopupNotEnoughLevel::TurnOffLight() {
  tween::Of(_light).Kill();
  _light->SetActive(false);
}
void MissionPassPopupNotEnoughLevel::OnButtonClicked() {
  Host::Need(Host::OnClosePanelNotEnoughLevel, "You must set action OnClosePanelNotEnoughLevel if you want to close popup Quin Pass");
}

// ---------------------------------------------------------------- how it works

void MissionPassPanelInfo::Init() {
  imageOverlay->SetAlpha(0);
  imageOverlay->SetActive(false);
}
void MissionPassPanelInfo::OnEnter() {
  imageOverlay->SetActive(true);
  PlayAnimation();
}
void MissionPassPanelInfo::OnExit() {
  StopAnimation();
  // The overlay stays active until the fade is done, otherwise it would vanish at once.
  tween::Fade(imageOverlay, 0, AnimationDuration).OnComplete([this] { imageOverlay->SetActive(false); });
}

void MissionPassPanelInfo::PlayAnimation() {
  StopAnimation();
  imageOverlay->SetAlpha(0);
  tween::Fade(imageOverlay, 1, AnimationDuration);
  float delay = 0;
  for (const Ref<Node>& image : images) {
    // Each step adds 0.3 seconds: three images start at 0.3, 0.6 and 0.9, and the text follows at
    // 1.2. A pop lasts 0.4, so neighbours overlap slightly.
    delay += AnimationDuration * 1.5f;
    // Shrunk at once, since the tween waits for its delay and the image would be visible until
    // then.
    image->SetLocalScale({});
    tween::Scale(image, 1, 0.4f).Ease(Ease::OutBack).Delay(delay);
  }
  textDescription->GetNode()->SetLocalScale({});
  tween::Scale(textDescription, 1, 0.4f).Ease(Ease::OutBack).Delay(delay + AnimationDuration * 1.5f);
}
void MissionPassPanelInfo::StopAnimation() {
  tween::Of(imageOverlay).Kill();
  for (const Ref<Node>& image : images) tween::Of(image).Kill();
  tween::Of(textDescription->GetNode()).Kill();
}

}   // namespace MetaLayer::MissionPass
