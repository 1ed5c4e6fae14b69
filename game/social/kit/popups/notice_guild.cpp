/*
 * Shows an image and a text at full opacity, then fades both together and switches the object off
 * when the fade is done.
 */
#include "game/social/kit/popups/notice_guild.h"

#include "engine/ui/tweens.h"

DESCRIBE(NoticeGuild, FIELDS(image, text))

void NoticeGuild::Show() {
  image->SetAlpha(1);
  text->SetAlpha(1);
  SetActive(true);
}
void NoticeGuild::Show(float delay, float timer) {
  // An older fade would otherwise go on and hide the new notice.
  sequence.Kill();
  Show();
  FadeOut(delay, timer);
}
void NoticeGuild::FadeOut(float /*delay*/, float timer) {
  sequence =
      Sequence().Pause(1).Append(tween::Fade(image, 0, timer)).Join(tween::Fade(text, 0, timer)).Play().OnComplete([self = Ref<NoticeGuild>(this)] {
        if (self) self->Hide();
      });
}
void NoticeGuild::Hide() { SetActive(false); }
