/*
 * Links a text on screen to a shop product. On creation it finds its text, remembers the wording
 * as the default price and registers with IAPManager, which then writes to it.
 */
#include "game/store/iap_price_text.h"

#include "engine/scene/assets.h"
#include "engine/ui/graphics/text.h"
#include "game/store/iap_manager.h"

namespace VormelLibs {

DESCRIBE(IAPPriceText, FIELDS(TextPrice, Id, DefaultPrice, _choices, choiceIndex))

void IAPPriceText::OnCreate() {
  if (!TextPrice) FindText();
  if (const auto shop = IAPManager::I(); shop && TextPrice) shop->Register(this);
}

void IAPPriceText::GetIAPMisc() {
  const auto shop = IAPManager::I();
  if (IAPManager::State state; shop && IAPManager::TryGetPendingState(Id, state)) shop->SetState(state, Id);
}

void IAPPriceText::UpdateText(Ref<Text> label) {
  TextPrice = label;
  DefaultPrice = label->GetText();
}

void IAPPriceText::FindText() {
  const Ref<Text> label = TryGet<Text>();
  // A text that differs from the remembered default replaces it: with "1.99" remembered and "2.49"
  // showing, 2.49 becomes the default.
  if (label && (!TextPrice || label->GetText() != DefaultPrice)) UpdateText(label);
}

void IAPPriceText::ShowLoadingIcon() {
  // Repeated calls keep the one icon until DestroyLoadingIcon clears the reference.
  if (loadingIcon) return;
  const Ref<Node> icon = Assets::Load<Node>("UI/LoadingIcon");
  if (!icon) return Log::Warning("IAPPriceText.ShowLoadingIcon: Resources/UI/LoadingIcon not found.");
  loadingIcon = Clone(icon, GetNode());
  loadingIcon->SetLocalScale({1, 1, 1});
}

void IAPPriceText::DestroyLoadingIcon() {
  if (loadingIcon) Destroy(loadingIcon);
  loadingIcon = nullptr;
}

}   // namespace VormelLibs
