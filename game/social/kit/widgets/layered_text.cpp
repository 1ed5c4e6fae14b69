/*
 * Writes one text to two nodes, one showing its sprites and the other its letters. Prepare must
 * come before Show, which needs both.
 */
#include "game/social/kit/widgets/layered_text.h"

void LayeredText::Prepare(const Ref<Text>& pictures, Ref<Text>& letters, const Shared<SpriteSet>& sprites) {
  pictures->SetSprites(sprites);
  if (letters) return;
  letters = Clone(pictures);   // not into what is being copied
  letters->GetNode()->SetParent(pictures->GetNode(), Node::Keep::LocalPlace);
  letters->GetNode()->SetAnchoring({.min = {0, 0}, .max = {1, 1}, .position = {}, .sizeDelta = {}});
  letters->SetActive(true);
}

void LayeredText::Show(const Ref<Text>& pictures, const Ref<Text>& letters, const std::string& text) {
  const std::string message = text.ends_with("<br>") ? text.substr(0, text.size() - 4) : text;   // it would be an empty line
  // Alpha 00 hides the letters here and the added colour keeps the sprites opaque; the upper layer
  // hides its sprites instead, yet holds the same content.
  pictures->SetText("<alpha=#00>" + ReplaceAll(message, "<sprite ", "<sprite color=#FFFFFFFF "));
  letters->SetText(ReplaceAll(message, "<sprite ", "<sprite color=#00000000 "));
}
