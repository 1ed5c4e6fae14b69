#pragma once

#include "game/levels/objects/special_object_type.h"
#include "game/levels/packs/state_new_pack.h"

class Image;
class Text;

// The eight toys of a season, in a window that is dressed for it.
class StateSpecialPack : public StateNewPack {
  COMPONENT(StateSpecialPack, StateNewPack)

 public:
  inline static Static<ObjectManagement::Object::SpecialObjectType> SpecialObjectType{};   // set before it opens

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void PlaySoundOpen() override;
  std::string GetPackName() const override { return ToText(SpecialObjectType.Get()); }
  void OnOKClicked() override;

 private:
  Ref<Image> ribbon;
  Ref<Text> title;
  Ref<Node> decoration, snowOnRibbon;
};
