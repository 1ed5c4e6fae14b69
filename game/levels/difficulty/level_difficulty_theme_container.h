#pragma once

#include "engine/scene/component.h"

class LevelDifficultyTheme;

// Whether levels come from the level table (on) or from the older rules, and all parts of screens that dress by a level's difficulty.
// The states are those of LevelDifficultyTheme.
class LevelDifficultyThemeContainer {
 public:
  inline static Static<bool> UseLevelConfig{false};

  static void Register(Ref<LevelDifficultyTheme> theme);
  static void UnRegister(Ref<LevelDifficultyTheme> theme);

  // Colours first, then sprites, then texts; or only one kind: UpdateUI<LevelDifficultyTextTheme>().
  static void UpdateUI();                   // to the level that is played next
  static void UpdateUIByState(int state);   // the same, in this mode
  static void SetUIState(int state);        // to a look, whatever the level is
  template <class Theme>
  static void UpdateUI() {
    ForEach<Theme>([](Theme& theme) { theme.UpdateDifficultyUI(); });
  }
  template <class Theme>
  static void UpdateUIByState(int state) {
    ForEach<Theme>([=](Theme& theme) { theme.UpdateUIByState(state); });
  }
  template <class Theme>
  static void SetUIState(int state) {
    ForEach<Theme>([=](Theme& theme) { theme.SetUIState(state); });
  }

 private:
  template <class Theme, class Change>
  static void ForEach(Change change) {
    const auto all = *themes;   // a change may show what registers itself
    for (const auto& [id, theme] : all)
      if (const Ref<Theme> wanted = theme.template As<Theme>()) change(*wanted);
  }

  inline static Static<std::map<uint64_t, Ref<LevelDifficultyTheme>>> themes;
};
