#include "game/store/iap_manager.h"

#include "engine/ui/text.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/store/iap_message.h"
#include "game/store/restore_panel.h"

namespace VormelLibs {

DESCRIBE(IAPManager, FIELDS(_actions))

void IAPManager::OnStart() {
  onStartPurchase->Set([](std::string message) { RestorePanel::Show(message); });
  onPurchaseFail->Add([](std::string message) { RestorePanel::Hide(NoInternetController::HasInternet() ? message : "NO INTERNET"); });
  instantHidePanelBuying->Set([] { RestorePanel::InstantHide(); });
}

Shared<Product> IAPManager::GetProductIdByKey(const std::string& storeId) const {
  for (const auto& product : _products)
    if (product->storeId.GooglePlayStore == storeId) return product;
  return nullptr;
}
std::string IAPManager::GetProductKeyById(const std::string& text) const {
  for (const auto& product : _products)
    if (Contains(product->productId, text)) return product->storeId.GooglePlayStore;
  return "";
}
std::string IAPManager::GetProductNameByIdStore(const std::string& storeId) const {
  const Shared<Product> product = GetProductIdByKey(storeId);
  return product ? product->productId : "";
}
Shared<PurchasedProduct::Metadata> IAPManager::GetProductMetadataById(const std::string&) const { return nullptr; }

void IAPManager::SetPrice(Ref<Text> text, const std::string&, const std::string&, const std::string&) const {
  if (!text) return;
  text->SetBold(true);
  text->SetText(". . .");
}
std::string IAPManager::GetPrice(const std::string&, const std::string& defaultPrice) const { return defaultPrice; }

void IAPManager::BuyProduct(const std::string&) {
  onStartPurchase->Raise(IAPMessage::START_BUY);
  onPurchaseFail->Raise(IAPMessage::FAIL_PURCHASE);
  UICallback = Action<>();
}
void IAPManager::SetIAPAction(const std::string& catalogId, Action<> listener) {
  for (ActionNamable& action : _actions)
    if (action.actionName == catalogId) return action.action.Add(std::move(listener));
}

}   // namespace VormelLibs
