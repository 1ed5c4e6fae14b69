#include "game/store/iap_manager.h"

DESCRIBE(VormelLibs::IAPManager)

Shared<Product> VormelLibs::IAPManager::GetProductIdByKey(const std::string&) const { return nullptr; }
