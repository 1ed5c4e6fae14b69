/*
 * Fades a graphic to a darker colour on pointer down and back on pointer up; without a graphic
 * both do nothing.
 */
#include "game/app/buttons/external_tint.h"

#include "engine/ui/tweens.h"
#include "game/core/helpers/extension_methods.h"

DESCRIBE(ExternalTint, FIELDS(image) OPERATIONS(OnPointerDown, OnPointerUp, OnInteractableChanged))

void ExternalTint::OnCreate() {
  if (!image) image = TryGet<Graphic>();
  if (!image) return;
  // Taken once at creation, so a press during a fade cannot shift it.
  originalColor = image->Colour();
  tintColor = ExtensionMethods::GetDarkerColor(originalColor);
}

void ExternalTint::OnPointerDown() {
  if (image) tween::Colour(image, tintColor, 0.1f);
}
void ExternalTint::OnPointerUp() {
  if (image) tween::Colour(image, originalColor, 0.1f);
}
