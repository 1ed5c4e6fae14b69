#pragma once

#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"

// A word of warning beside a field or a button, which fades by itself.
class NoticeGuild : public Component {
  COMPONENT(NoticeGuild, Component)

 public:
  void Show();
  void Show(float delay, float timer);   // stands for a second, then fades over `timer`
  void FadeOut(float delay, float timer);
  void Hide();
  const std::string& GetText() const { return text->GetText(); }
  void SetText(const std::string& next) { text->SetText(next); }

 private:
  Ref<Image> image;
  Ref<Text> text;
  Tween sequence;
};
