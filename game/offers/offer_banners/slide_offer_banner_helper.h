#pragma once

#include "engine/time/tween.h"
#include "engine/ui/pointer_events.h"

class Image;
class ScrollRect;
class Sprite;

namespace OfferBanner {

class OfferBannerManager;

// Turns the pages of the offers, until the player does.
class SlideOfferBannerHelper : public Component, public BeginDragHandler, public EndDragHandler {
  COMPONENT(SlideOfferBannerHelper, Component)

 public:
  void InitContainer(Ref<OfferBannerManager> manager);   // each time they show
  void OnPageExit() { StopAutoScroll(); }
  void StopAutoScroll() { scrollTween.Kill(); }
  void StartOver();   // at the first page, on which something happens
  void OnScrollValueChanged(Vec2 position);

  void OnBeginDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 private:
  void BuildPages();
  void CheckOfferState();
  void StartAutoScroll();
  void UpdateDots();

  Ref<OfferBannerManager> _manager;
  Ref<Node> content, dotPanel;
  Ref<Image> dotTemplate;
  Ref<Node> childHolderTemplate;   // its first child gets the banner
  Ref<ScrollRect> scrollRect;
  Shared<Sprite> activeDotSprite, inactiveDotSprite;
  std::vector<Ref<Image>> dots;
  std::vector<Ref<Node>> bannerContainer;
  int currentPage = 0;
  bool isUserDragging = false, wasDragged = false;   // since they show
  Tween scrollTween;
  bool Initialize = false;
  int activeBannerCount = 0;
};

}   // namespace OfferBanner
