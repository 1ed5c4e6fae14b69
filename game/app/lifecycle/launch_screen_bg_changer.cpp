/*
 * Sets one of two wood sprites on the background once, at creation, by the theme flag.
 */
#include "game/app/lifecycle/launch_screen_bg_changer.h"

#include "game/player/game_data.h"

DESCRIBE(LaunchScreenBgChanger, FIELDS(_imageBg, _spriteWood, _spriteDarkWood))

void LaunchScreenBgChanger::OnCreate() { _imageBg->SetSprite(GameData::IsDarkTheme() ? _spriteDarkWood : _spriteWood); }
