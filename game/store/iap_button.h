#pragma once

#include "engine/scene/component.h"

class Button;

namespace VormelLibs {

// What a button or a label may stand for when a feature sells one of several products through it.
struct ProductChoices {
  std::vector<std::string> _choices;   // catalogue ids
  int choiceIndex = 0;
  void SetChoices(std::vector<std::string> choices) { _choices = std::move(choices); }
  const std::vector<std::string>& GetChoices() const { return _choices; }
  std::string GetChoice(int index) const { return _choices.empty() ? "" : _choices.at(static_cast<size_t>(index)); }
};

// Makes a button buy a product. It is off while a purchase of the product waits.
class IAPButton : public Component, public ProductChoices {
  COMPONENT(IAPButton, Component)

 public:
  Ref<::Button> Button();   // also of a screen that was never shown
  void GetIAPMisc();        // registers it, and shows whether its product waits

  std::string Id;   // in the catalogue
  bool useCustomAction = false;
  Event<> customAction;   // besides the product's goods, when this button's purchase succeeds

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  void OnClick();

  Ref<::Button> _button;
};

// Starts the restore that some shops ask for.
class RestoreButton : public Component {
  COMPONENT(RestoreButton, Component)

 public:
  void Restore();
};

}   // namespace VormelLibs
