#include "game/flow/state_pause.h"

DESCRIBE(StatePause, OPERATIONS(OnCloseClicked, OnHomeClicked, OnRestartClicked, OnRatingClicked, OnBoughtRemoveAdSpecial))

void StatePause::OnCloseClicked() {}
void StatePause::OnHomeClicked() {}
void StatePause::OnRestartClicked() {}
void StatePause::OnRatingClicked() {}
void StatePause::OnBoughtRemoveAdSpecial() {}
void StatePause::UpdateUIPanelRemoveAd() {}
