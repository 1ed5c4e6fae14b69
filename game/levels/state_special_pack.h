/*
 * Declares the seasonal variant of the new-pack popup, which takes its season from a static value
 * instead of the count of unlocked packs.
 */
#pragma once

#include "game/levels/special_object_type.h"
#include "game/levels/state_new_pack.h"

// The eight toys of a season.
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
  // Set by OnEnter only when the season's decoration was loaded.
  Ref<Node> decoration;
};
