#pragma once

#include "engine/scene/component.h"

namespace OfferBanner {

// One offer of the strip below the ways to go on after a loss.
class BaseOfferBanner : public Component {
  COMPONENT(BaseOfferBanner, Component)

 public:
  virtual void Enter();   // each time the strip shows
  virtual void Exit() {}
  virtual void OnButtonClicked() {}
  virtual void UpdateUI() {}
  virtual void FetchConfig();
  virtual void SetActive(bool isActive);
  virtual bool IsActive() const;

 protected:
  void TurnLight(const Ref<Node>& light, bool on);

  Ref<Node> mainPanel;
  bool isBannerEnable = true;   // from afar
  std::string ConfigName;
};

}   // namespace OfferBanner
