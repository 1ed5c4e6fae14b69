/*
 * Keeps the covers in the order they were shown, the last on top, and drops those gone or inactive
 * whenever it is queried.
 */
#include "game/app/screen_cover.h"

namespace {

struct Cover {
  Ref<Component> component;
  Action<> onBack;
};
Static<std::vector<Cover>> covers;

std::vector<Cover>& Showing() {
  std::erase_if(*covers, [](const Cover& c) { return !c.component || !c.component->IsActive(); });
  return covers;
}

}   // namespace

void ScreenCover::Show(const Ref<Component>& cover, Action<> onBack) {
  // A cover shown again moves to the top with its new call, instead of being listed twice.
  Hide(cover);
  covers->push_back({cover, std::move(onBack)});
}
void ScreenCover::Hide(const Ref<Component>& cover) {
  std::erase_if(*covers, [&](const Cover& c) { return c.component == cover; });
}
bool ScreenCover::Any() { return !Showing().empty(); }
bool ScreenCover::IsTop(const Ref<Component>& cover) { return Any() && covers->back().component == cover; }

bool ScreenCover::TakeBackKey() {
  if (Showing().empty()) return false;
  // Works on a copy, since the call may hide its cover and so erase the entry.
  if (const Action<> onBack = covers->back().onBack) onBack();
  return true;
}
