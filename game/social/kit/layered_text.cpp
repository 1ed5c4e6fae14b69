/*
 * Shows one message in two texts that fill the same area, with the letters transparent in one and
 * the sprites in the other.
 */
#include "game/social/kit/layered_text.h"

void LayeredText::Prepare(const Ref<Text>& pictures, Ref<Text>& letters, const Shared<SpriteSet>& sprites) {
  pictures->SetSprites(sprites);
  // The copy is made once; later calls stop here.
  if (letters) return;
  letters = Clone(pictures, pictures->GetNode());
  letters->GetNode()->SetAnchoring({.min = {0, 0}, .max = {1, 1}, .position = {}, .sizeDelta = {}});
  letters->SetActive(true);
}

void LayeredText::Show(const Ref<Text>& pictures, const Ref<Text>& letters, const std::string& message) {
  pictures->SetText("<alpha=#00>" + message);
  letters->SetText(ReplaceAll(message, "<sprite ", "<sprite color=#00000000 "));
}
