/*
 * The tutorials by name; these names also go into stored keys.
 */
#pragma once

#include "engine/base/data/enum.h"

ENUM(TutorialItem, HiddenObject, Hint, Freeze, Theme, ExtraBox, Magnet, ExtraTime, Timer, Ufo, Main, FirstTimeContinue, ComboBooster, TagHardLevel,
     WarningTray, Shuffle, Undo, None_)
