#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

class Text;

// Short texts that pop up, rise and fade, above all screens. When all are in use the oldest one begins anew.
class Toast : public Component {
  COMPONENT(Toast, Component)

 public:
  static Ref<Toast> Instance();   // made when first asked for; none when its template is missing

  // Heights count from the canvas's middle; both 0: the usual ones. A base position, in the world, moves all of it there.
  void ShowToast(const std::string& text, float from, float to, float deltaX, const Shared<Sprite>& icon = nullptr, Vec3 basePosition = {});
  void ShowToast(const std::string& text, const Shared<Sprite>& icon = nullptr, Vec3 basePosition = {}) {
    ShowToast(text, 0, 0, 0, icon, basePosition);
  }

 protected:
  void OnCreate() override;

 private:
  Ref<Text> Take(bool withIcon);

  inline static Static<Ref<Toast>> _instance;

  Ref<Text> _tmpTemplate, _tmpTemplateWithIcon;
  int _poolAmount = 3;
  float _fromPosition = 300, _toPosition = 360;
  float _timeShow = 0.2f, _timeIdle = 0.2f, _timeMove = 1.2f;
  std::vector<Ref<Text>> _listTmp, _listTmpIcon;
  size_t _indexList = 0;   // one for both
};
