/*
 * Announces the running season with a countdown to its end, and marks the cauldron as met as soon
 * as it is shown. The countdown routine lives from OnShow to OnDismiss.
 */
#include "game/events/magic_cauldron/popups/popup_magic_cauldron_notice.h"

#include "engine/ui/graphics/text.h"
#include "game/core/time_from_event_helper.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/schedule/event_season.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(PopupMagicCauldronNotice, FIELDS(_txtTimeCountDow) OPERATIONS(ButtonStartOnClick, OnClickClosePopup))

void PopupMagicCauldronNotice::OnShow() {
  const auto cauldron = MagicCauldronGameEvent::Instance();
  _routine = StartRoutine(ShowTimeLeft(_txtTimeCountDow, cauldron->Data()->SeasonData.SeasonEndDate));
  CauldronPopup::OnShow();
  cauldron->NotificationShow = true;
  TimeFromEventHelper::OnEventExecute(GameEventConstant::MAGIC_CAULDRON.Id);
}

void PopupMagicCauldronNotice::OnDismiss() {
  CauldronPopup::OnDismiss();
  _routine.Stop();
}

void PopupMagicCauldronNotice::ButtonStartOnClick() {
  // Without this check a second tap during the fade-out would open the cauldron again.
  if (!IsPresenting()) return;
  MagicCauldronGameEvent::Instance()->OnClickStart();
  // Close checks IsPresenting itself, so it does no harm if the popup was already hidden by the
  // step before.
  OnClickClosePopup();
}
void PopupMagicCauldronNotice::OnClickClosePopup() { Close(); }

}   // namespace KVTGameEvent::MagicCauldron
