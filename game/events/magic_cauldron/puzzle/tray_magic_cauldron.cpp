/*
 * Shows one row of the puzzle and the lights over its places. Init picks the tray built for the
 * given size, hides the others, works out the centre of each place and sets a glow there;
 * FxHighlight and GetPositionByIndex then use those lists by slot, so Init must come first. SetOld
 * swaps the look of a row that was judged.
 */
#include "game/events/magic_cauldron/puzzle/tray_magic_cauldron.h"

#include "engine/render/particles.h"
#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(TrayMagicCauldron,
         FIELDS(_listTray3, _listTray4, _listTray5, _listTray6, _listTray7, rowNow, rowOld, mist, TrayGlowEffect, _offsetPositionY, delayFxTime))

void TrayMagicCauldron::Init(int size) {
  // Ordered by size, so size - 3 is the index: 3 gives the first list and 7 the last.
  const std::vector<Ref<Image>>* const all[] = {&_listTray3, &_listTray4, &_listTray5, &_listTray6, &_listTray7};
  for (const auto* variant : all) variant->front()->SetActive(false);
  if (size < 3 || size > 7) return Log::Error("Size out of bound");
  _listTrayCurrent = *all[size - 3];
  _listTrayCurrent.front()->SetActive(true);
  const float width = _listTrayCurrent.front()->GetNode()->Size().x;
  _arrPosition.clear();
  for (int i = 0; i < size; i++) {
    // Centres count from the middle of the tray: with a width of 400 and 4 places they lie at
    // -150, -50, 50 and 150.
    _arrPosition.push_back({width / static_cast<float>(size) * (static_cast<float>(i) + 0.5f) - width / 2, _offsetPositionY});
    const Ref<Image>& light = _listTrayCurrent.at(static_cast<size_t>(i) + 1);
    light->SetActive(false);
    const auto glow = Clone(TrayGlowEffect, GetNode());
    glow->SetActive(true);
    glow->GetNode()->SetAnchoredPosition(_arrPosition.back());
    _listTrayFx.push_back(glow);
  }
}

float TrayMagicCauldron::FxHighlight(int slot, bool silent) {
  const auto at = static_cast<size_t>(slot);
  // Index 0 is the tray itself, so the light of slot 0 is at index 1.
  const Ref<Image> light = _listTrayCurrent.at(at + 1);
  if (silent) {
    light->SetActive(true);
    return delayFxTime;
  }
  tween::Call(delayFxTime, [light, glow = _listTrayFx.at(at)] {
    if (!light) return;
    glow->Play();
    light->SetActive(true);
  });
  return delayFxTime;
}

void TrayMagicCauldron::SetOld(bool old) {
  rowNow->SetActive(!old);
  rowOld->SetActive(old);
  mist->SetActive(old);
  mist->SetAsLast();
}

}   // namespace KVTGameEvent::MagicCauldron
