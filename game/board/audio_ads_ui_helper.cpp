/*
 * Places the panel at the anchored position it is given.
 */
#include "game/board/audio_ads_ui_helper.h"

DESCRIBE(AudioAdsUIHelper, FIELDS(audioAdsPanel))

void AudioAdsUIHelper::UpdateUI(Vec2 anchoredPosition) { audioAdsPanel->SetAnchoredPosition(anchoredPosition); }
