/*
 * Shows a live picture of a pack's objects in a popup. OnEnter makes a render texture, gives it
 * both to the image and to the PackPreviewer, and names the pack; OnUpdate then drives the
 * previewer until OnExit takes the texture away. GetPackName and PlaySoundOpen are virtual, so a
 * subclass changes the pack and the sound without repeating this sequence.
 */
#include "game/levels/packs/state_new_pack.h"

#include "engine/device/screen.h"
#include "engine/render/render_texture.h"
#include "engine/ui/graphics/raw_image.h"
#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/level_end/state_clear.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/levels/packs/pack_previewer.h"

DESCRIBE(StateNewPack, FIELDS(image) OPERATIONS(OnOKClicked))

void StateNewPack::OnEnter(bool isAnim) {
  _canvasGroup->SetAlpha(1);
  if (const auto preview = PackPreviewer::I()) {
    const Vec2 size = image->GetNode()->Size() * Screen::Unit();
    texture = New<RenderTexture>(static_cast<int>(size.x), static_cast<int>(size.y));
    image->SetTexture(texture->Picture());
    preview->ShowOn(texture);
    preview->OnEnter(GetPackName());
  }
  PlaySoundOpen();
  GameState::OnEnter(isAnim);
}

void StateNewPack::OnUpdate() {
  // Without a previewer at OnEnter there is no texture, so this test also guards the call on the
  // singleton.
  if (texture && IsShown()) PackPreviewer::I()->OnUpdate_();
}

void StateNewPack::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  // Emptying the member stops OnUpdate at once, while the copy held by the callback keeps the
  // texture for the image until the fade is over.
  const Shared<RenderTexture> shown = std::exchange(texture, nullptr);
  tween::Fade(_canvasGroup, 0, DurationOut()).Unscaled().OnComplete([this, shown] {
    image->SetTexture(nullptr);
    if (shown) shown->Release();
  });
  if (shown) PackPreviewer::I()->OnExit();
}

void StateNewPack::PlaySoundOpen() { AudioSystem::playEffect("Achievement 2"); }

std::string StateNewPack::GetPackName() const {
  // The newest pack is the last one counted: with 3 unlocked it is packNames[2]. At least one must
  // be unlocked, since at() throws for an index out of range.
  return NewPackController::packNames.at(static_cast<size_t>(NewPackController::GetTotalPackUnlocked() - 1));
}

void StateNewPack::OnOKClicked() {
  StateClear::ShouldShowNewPackPart = false;
  Close();
  StateManager::I()->LoadPopup("Clear");
}
