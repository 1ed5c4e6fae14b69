/*
 * Applies the light or dark look that the player's data holds. The components are collected at
 * creation, so one made later is reached only after another FindColorChangeableComponents.
 * UpdateTheme switches them before it raises OnThemeChanged.
 */
#include "game/app/themes/theme_manager.h"

#include "engine/ui/controls/button.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/themes/color_changable_component.h"
#include "game/player/game_data.h"

DESCRIBE(ThemeManager, FIELDS(_sprites, _buttonThemes) OPERATIONS(OnChangeThemeClicked, OnSetTheme))

void ThemeManager::OnCreate() { FindColorChangeableComponents(); }
void ThemeManager::OnStart() { UpdateTheme(); }

void ThemeManager::FindColorChangeableComponents() { _colorChangableComponents = Scene::FindAll<ColorChangableComponent>(); }

void ThemeManager::UpdateTheme() {
  const bool isDark = GameData::IsDarkTheme();
  OnSetTheme(isDark);
  OnThemeChanged->Raise(isDark);
}

void ThemeManager::OnSetTheme(bool isDark) {
  // With a button to dress, _sprites must hold both pictures, since at() throws when the one asked
  // for is missing.
  for (size_t i = 0; i < std::min<size_t>(_buttonThemes.size(), 2); i++)
    if (const Ref<Image> image = _buttonThemes[i]->TargetGraphic().As<Image>()) image->SetSprite(_sprites.at(isDark ? 1 : 0));
  for (const Ref<ColorChangableComponent>& each : _colorChangableComponents)
    if (each) isDark ? each->SetDark() : each->SetLight();
}

void ThemeManager::OnChangeThemeClicked() {
  // Stored first, because UpdateTheme reads the choice back from GameData.
  GameData::SetTheme(GameData::IsDarkTheme() ? 0 : 1);
  UpdateTheme();
  GameEventLog::TrackSwitchTheme();
  HomeVisit::ShouldCheckAutoShow = false;
}
