#pragma once

#include "game/app/game_state.h"

class RawImage;
class RenderTexture;

// The eight objects of the pack that was just unlocked.
class StateNewPack : public GameState {
  COMPONENT(StateNewPack, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  virtual void PlaySoundOpen();
  virtual std::string GetPackName() const;
  virtual void OnOKClicked();   // on to the end of the level

 protected:
  void OnUpdate() override;

 private:
  Ref<RawImage> image;
  Shared<RenderTexture> texture;
};
