#include "game/ads/ad_break_noti.h"

DESCRIBE(AdBreakNoti)

void AdBreakNoti::OnUpdate() {}
bool AdBreakNoti::CanShowAdBreak() { return false; }
void AdBreakNoti::OnShow() {}
void AdBreakNoti::OnHide() {}
void AdBreakNoti::OnShowNoAds() {}
void AdBreakNoti::OnHideNoAds() {}
void AdBreakNoti::HideAll() { timeShowNoAdsRemain = 0; }
