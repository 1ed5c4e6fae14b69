#pragma once

#include "game/store/iap_button.h"

class Text;

namespace VormelLibs {

// Makes a text the price of a product. The shop writes it.
class IAPPriceText : public Component, public ProductChoices {
  COMPONENT(IAPPriceText, Component)

 public:
  void GetIAPMisc();                  // shows whether the product waits
  void UpdateText(Ref<Text> label);   // takes what stands there as the default price
  void FindText();                    // the one beside it
  void ShowLoadingIcon();
  void DestroyLoadingIcon();

  Ref<Text> TextPrice;
  std::string Id, DefaultPrice;

 protected:
  void OnCreate() override;

 private:
  Ref<Node> loadingIcon;
};

}   // namespace VormelLibs
