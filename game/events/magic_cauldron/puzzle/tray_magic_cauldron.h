#pragma once

#include "engine/scene/component.h"

class Image;
class Particles;

namespace KVTGameEvent::MagicCauldron {

// A row with places for three to seven elixirs.
class TrayMagicCauldron : public Component {
  COMPONENT(TrayMagicCauldron, Component)

 public:
  void Init(int size);
  Vec2 GetPositionByIndex(int slot) const { return _arrPosition.at(static_cast<size_t>(slot)); }
  const std::vector<Vec2>& ArrPosition() const { return _arrPosition; }
  float FxHighlight(int slot, bool silent);   // that its elixir is right; gives the seconds until it shows
  void SetOld(bool old);                      // it was judged and stands back; a guide can bring it forward
  const std::vector<Ref<Image>>& TutorialTrayData() const { return _listTrayCurrent; }

 private:
  // The places of a size, and then one light for each of them.
  std::vector<Ref<Image>> _listTray3, _listTray4, _listTray5, _listTray6, _listTray7;
  Ref<Node> rowNow, rowOld, mist;
  Ref<Particles> TrayGlowEffect;
  float _offsetPositionY = 0, delayFxTime = 0.3f;

  std::vector<Ref<Image>> _listTrayCurrent;
  std::vector<Ref<Particles>> _listTrayFx;
  std::vector<Vec2> _arrPosition;
};

}   // namespace KVTGameEvent::MagicCauldron
