#pragma once

#include "engine/ui/graphics/image.h"

// A player's picture and frame, given by whoever shows them.
class MainProfileManager : public Component {
  COMPONENT(MainProfileManager, Component)

 public:
  virtual void UpdateUI(const Shared<Sprite>& avatar, const Ref<Node>& frame);
  virtual void UpdateAvatar(const Shared<Sprite>& avatar) { imgAvatar->SetSprite(avatar); }
  virtual void UpdateFrame(const Ref<Node>& frame);   // a template

 private:
  Ref<Image> imgAvatar;
  Ref<Node> transFrame, frameObj;
};

// A small panel beside a tapped player, until the next press.
class SSViewProfile : public Component {
  COMPONENT(SSViewProfile, Component)

 public:
  void Show(const std::string& id, Vec3 position);
  void Hide() { Panel->SetActive(false); }
  std::string ID;   // whose

 protected:
  void OnUpdate() override;

 private:
  Ref<Node> Panel;
  float durationAnim = 0.1f;
};
