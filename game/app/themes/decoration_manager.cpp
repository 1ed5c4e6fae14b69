/*
 * Shows or hides the decoration by one flag of the remote configuration, handed to the themed
 * components as look 0 or 1. SwitchTheme flips the flag itself and then applies it.
 */
#include "game/app/themes/decoration_manager.h"

#include "game/ads/ads_manager.h"
#include "game/app/themes/component_theme.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"

DESCRIBE(DecorationManager, FIELDS(_decorBottom, _decorBottomInBanner, EventDecorCanvas) OPERATIONS(SwitchTheme))

void DecorationManager::SetTheme() {
  const bool on = FirebaseRemoteConfigMgr::ShowDecor;
  EventDecorCanvas->SetActive(on);
  // Hidden nodes count too: parts that are inactive without the decoration could otherwise not be
  // found to switch them on again.
  for (const Ref<ComponentTheme>& theme : Scene::FindAll<ComponentTheme>(Node::Hidden::Included)) theme->SetTheme(on);
  UpdateButtonDecoration();
}

void DecorationManager::UpdateButtonDecoration() {
  const bool on = FirebaseRemoteConfigMgr::ShowDecor, removed = AdsManager::I()->IsAdsRemoved();
  _decorBottom->SetActive(on && removed);
  _decorBottomInBanner->SetActive(on && !removed);
}

void DecorationManager::SwitchTheme() {
  FirebaseRemoteConfigMgr::ShowDecor = !FirebaseRemoteConfigMgr::ShowDecor;
  SetTheme();
}
