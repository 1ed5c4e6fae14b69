/*
 * Enlarges an orthographic camera's view once, at creation, by what a narrow screen lacks: size 5
 * at ratio 0.8 becomes 6.25.
 */
#include "game/app/adaptation/camera_screen_scale.h"

#include "game/app/adaptation/screen_scale.h"

DESCRIBE(CameraScreenScale, FIELDS(targetCamera))

void CameraScreenScale::OnCreate() {
  if (!targetCamera) targetCamera = Get<Camera>();
  targetCamera->SetOrthographicSize(targetCamera->OrthographicSize() / ScreenScale::ScreenRatio());
}
