/*
 * Makes the home button of the offer from the template of the current format and lets home show or
 * hide the place it is cloned into. The copy starts inactive, so switching that place on does not
 * reveal it until the copy itself is activated too.
 */
#include "game/offers/endless_offer/hooks/endless_offer_sync_io.h"

#include "engine/scene/assets.h"
#include "engine/ui/canvas_group.h"

DESCRIBE(EndlessOfferSyncIO, FIELDS(eventType, endlessOfferButtonPositionRect, homeButtonSixTemplate, homeButtonThreeTemplate, notiWhenClickLockedBtn,
                                    infoPnlUISpriteList))

void EndlessOfferSyncIO::OnStart() {
  // Pairs each needed reference with the name to log. A gap is only reported and the start goes
  // on, so later calls still meet the empty reference. Two sprites are needed because
  // GetInfoPnlSprite reads index 0 for six slots and index 1 for three.
  const std::pair<bool, const char*> needed[] = {{!homeButtonSixTemplate.empty(), "homeButtonSixTemplate"},
                                                 {!homeButtonThreeTemplate.empty(), "homeButtonThreeTemplate"},
                                                 {static_cast<bool>(endlessOfferButtonPositionRect), "endlessOfferButtonPositionRect"},
                                                 {!eventType.empty(), "eventType"},
                                                 {static_cast<bool>(notiWhenClickLockedBtn), "notiWhenClickLockedBtn"},
                                                 {infoPnlUISpriteList.size() >= 2, "two infoPnlUISpriteList"}};
  for (const auto& [isThere, name] : needed)
    if (!isThere) Log::Error(Format("Missing Ref! Please set {0} in EndlessOffer/Managers/EndlessOfferSyncIO", name));
}

Ref<Node> EndlessOfferSyncIO::SpawnEndlessOfferBtn(PackFormat format) const {
  const Ref<Node> original = Assets::Load<Node>(format == PackFormat::SixSlot ? homeButtonSixTemplate : homeButtonThreeTemplate);
  const Ref<Node> button = Clone(original, endlessOfferButtonPositionRect);
  button->SetActive(false);
  return button;
}

void EndlessOfferSyncIO::SetActiveEventBtnRect(bool on) const { endlessOfferButtonPositionRect->SetActive(on); }
