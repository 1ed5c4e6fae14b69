/*
 * Shows and hides a panel through its canvas; IsShow follows the calls even where no canvas was
 * found.
 */
#include "game/social/kit/widgets/custom_view.h"

DESCRIBE(CustomView, OPERATIONS(Show, Hide))
DESCRIBE(CustomViewCanvas, FIELDS(canvas) OPERATIONS(Show, Hide))

void CustomViewCanvas::OnStart() {
  if (!canvas) canvas = TryGet<Canvas>();
}
void CustomViewCanvas::Show() {
  if (canvas) canvas->SetEnabled(true);
  IsShow = true;
}
void CustomViewCanvas::Hide() {
  if (canvas) canvas->SetEnabled(false);
  IsShow = false;
}
