#include "game/ads/ads_monitor.h"

DESCRIBE(AdsMonitor)

void AdsMonitor::Init() {}
void AdsMonitor::Show() {}
void AdsMonitor::Hide() {}
