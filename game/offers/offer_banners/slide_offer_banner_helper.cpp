/*
 * Puts each offer banner on a page of a scroll view, with a dot for each page, and turns the pages
 * by itself. InitContainer builds the pages at the first showing and at every showing matches them
 * to the banners' present state, so the manager must have loaded and entered its banners before.
 * Dragging stops the turning until the next showing. Scroll movement, by hand or by tween, comes
 * back through OnScrollValueChanged, which moves the lit dot.
 */
#include "game/offers/offer_banners/slide_offer_banner_helper.h"

#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/tweens.h"
#include "game/offers/offer_banners/offer_banner_manager.h"

namespace OfferBanner {

DESCRIBE(SlideOfferBannerHelper,
         FIELDS(content, dotPanel, dotTemplate, childHolderTemplate, scrollRect, activeDotSprite, inactiveDotSprite) OPERATIONS(StopAutoScroll))

void SlideOfferBannerHelper::InitContainer(Ref<OfferBannerManager> manager) {
  // Only the first call subscribes and builds; a second round would double the pages and dots.
  if (!std::exchange(Initialize, true)) {
    _manager = manager;
    scrollRect->onValueChanged.Add(this, &SlideOfferBannerHelper::OnScrollValueChanged);
    BuildPages();
  }
  wasDragged = false;
  CheckOfferState();
  UpdateDots();
}

void SlideOfferBannerHelper::BuildPages() {
  const float width = scrollRect->GetNode()->Size().x;
  // Page i and dot i belong to entry i of OfferBanners(). CheckOfferState relies on this, so the
  // manager's order must not change afterwards.
  for (const auto& [name, banner] : _manager->OfferBanners()) {
    const Ref<Node> page = Clone(childHolderTemplate, content);
    page->SetSize({width, page->Size().y});
    page->SetName("Banner_" + banner->GetNode()->Name());
    banner->GetNode()->SetParent(page->Children().at(0), Node::Keep::LocalPlace);
    bannerContainer.push_back(page);
    dots.push_back(Clone(dotTemplate, dotPanel));
  }
}

void SlideOfferBannerHelper::CheckOfferState() {
  activeBannerCount = 0;
  for (size_t i = 0; i < bannerContainer.size(); i++) {
    const bool isActive = _manager->OfferBanners()[i].second->IsActive();
    bannerContainer[i]->SetActive(isActive);
    dots[i]->SetActive(isActive);
    activeBannerCount += isActive;
  }
  // A single offer needs neither dots nor turning.
  dotPanel->SetActive(activeBannerCount > 1);
  StopAutoScroll();
  if (activeBannerCount > 1)
    StartAutoScroll();
  else
    scrollRect->SetNormalisedPosition({0, 1});
}

void SlideOfferBannerHelper::StartAutoScroll() {
  if (isUserDragging) return;
  scrollRect->SetNormalisedPosition({0, 1});
  Sequence pages;
  // The far end is held for 5 seconds. Yoyo then plays the sequence backwards, so the pauses at
  // its ends double: the first page rests 2.5 + 2.5 = 5 seconds at one turn and 1.5 + 1.5 = 3 at
  // the other.
  pages.Pause(1.5f).Append(tween::Scroll(scrollRect, {1, 1}, 0.55f).Ease(Ease::InOutQuad)).Pause(5);
  pages.Append(tween::Scroll(scrollRect, {0, 1}, 0.55f).Ease(Ease::InOutQuad)).Pause(2.5f);
  scrollTween = pages.Play().Ease(Ease::Linear).Loops(-1, LoopKind::Yoyo);
}

void SlideOfferBannerHelper::StartOver() {
  StopAutoScroll();
  scrollRect->SetNormalisedPosition({0, 1});
  // StartOver returns to the first page in any case, but a player who has dragged during this
  // showing keeps control.
  if (activeBannerCount > 1 && !wasDragged) StartAutoScroll();
}

void SlideOfferBannerHelper::OnBeginDrag(const PointerEvent&) {
  // isUserDragging ends with the drag, while wasDragged lasts until the next InitContainer.
  isUserDragging = wasDragged = true;
  StopAutoScroll();
}
void SlideOfferBannerHelper::OnEndDrag(const PointerEvent&) { isUserDragging = false; }

void SlideOfferBannerHelper::OnScrollValueChanged(Vec2 position) {
  const int last = content->ChildCount() - 1;
  // Rounds to the nearest page: with two children last is 1, so 0.4 gives page 0 and 0.6 page 1.
  // The clamp covers positions beyond the ends, and max keeps its upper bound at 0 when there are
  // no children.
  const int page = std::clamp(static_cast<int>(std::nearbyint(position.x * static_cast<float>(last))), 0, std::max(last, 0));
  if (page == currentPage) return;
  currentPage = page;
  UpdateDots();
}

void SlideOfferBannerHelper::UpdateDots() {
  if (activeBannerCount < 1) return;
  for (size_t i = 0; i < dots.size(); i++) dots[i]->SetSprite(static_cast<int>(i) == currentPage ? activeDotSprite : inactiveDotSprite);
}

}   // namespace OfferBanner
