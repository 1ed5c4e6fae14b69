#pragma once

#include "engine/time/ease.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/social/kit/popups/social_pop_up_manager.h"

// The little menu beside a tapped row.

ENUM(SubViewButtonType, ViewTeam, KickMember, ViewProfile)

struct SubViewButton {
  SubViewButtonType SubType = SubViewButtonType::ViewTeam;
  std::string Content;   // "" and none: as in the template
  Shared<Sprite> Picture;
  Action<> OnClicked;
};
struct SubViewData {
  List<SubViewButton> Buttons;
  Vec3 Position;   // in the world
};

class SSSubView;

// One of its buttons.
class SSSubViewGraphic : public Component, public PointerDownHandler, public PointerUpHandler {
  COMPONENT(SSSubViewGraphic, Component)

 public:
  void UpdateGraphic(const SubViewButton& subViewButton, const Ref<SSSubView>& subView);
  void OnViewButtonClicked();
  void OnPointerDown(const PointerEvent&) override { IsMySeft = true; }
  void OnPointerUp(const PointerEvent&) override { IsMySeft = false; }

  bool IsMySeft = false;   // it is being pressed
  SubViewButtonType ViewButtonType = SubViewButtonType::ViewTeam;

 private:
  Ref<Image> _viewButton;
  Ref<Text> _viewText;
  Action<> OnClicked;
};

// It opens towards the middle of the screen, and closes with the next press anywhere else.
class SSSubView : public Component {
  COMPONENT(SSSubView, Component)

 public:
  void SetData(const SubViewData& data);
  void Hide();
  const std::vector<Ref<SSSubViewGraphic>>& SubViewGraphics();

  Action<> HideAction;

 protected:
  void OnUpdate() override;

 private:
  bool allowRotate = true;
  float startScale = 0.7f, subViewDurationIn = 0.2f;
  Ease subViewEase = Ease::OutBack;
  std::vector<Ref<SSSubViewGraphic>> _subViewGraphics;
};

class SocialPopUpSubView : public SocialPopUp {
  COMPONENT(SocialPopUpSubView, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::SubView; }
  void Init() override;
  void ReceiveData(const Value& data) override;
  void OnEnter() override {}   // it neither dims what lies below nor counts as showing

 private:
  Ref<SSSubView> subView;
};
