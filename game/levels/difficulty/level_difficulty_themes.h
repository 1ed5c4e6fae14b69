#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/levels/tables/config_levels.h"

class GButton;

// One value for each look: normal, hard, super, and the special levels of the older rules. In templates "#40A0FF;#FF7A30;#D43A6A".
template <class T>
struct ListThemeItemLevelDifficulty {
  std::vector<T> Items;
};

template <class K>
struct TargetItemLevelDifficulty {
  Ref<K> target;
};

template <class T>
struct DataFor<ListThemeItemLevelDifficulty<T>> {
  static void Read(ListThemeItemLevelDifficulty<T>& to, const std::string& text, ReadContext* context) {
    DataFor<std::vector<T>>::Read(to.Items, text, context);
  }
};
template <class K>
struct DataFor<TargetItemLevelDifficulty<K>> {
  static void Read(TargetItemLevelDifficulty<K>& to, const std::string& text, ReadContext* context) {
    DataFor<Ref<K>>::Read(to.target, text, context);
  }
  static void Copy(TargetItemLevelDifficulty<K>& to, const TargetItemLevelDifficulty<K>& from, const CopyContext& context) {
    DataFor<Ref<K>>::Copy(to.target, from.target, context);
  }
};

// A part of a screen that dresses by the difficulty of the level that is played next. What it lacks it leaves alone.
class LevelDifficultyTheme : public Component {
  COMPONENT(LevelDifficultyTheme, Component)

 public:
  // States: a level of the older rules; a normal one of the level table, followed by its hard and super ones.
  static constexpr int kRuleBased = 1, kNormal = 2;

  virtual void UpdateDifficultyUI() {}
  virtual void UpdateUIByState(int /*state*/) {}
  virtual void SetUIState(int /*state*/) {}
  virtual bool IsTargetItemNotNull() const { return false; }
  virtual bool HasItem() const { return false; }
  virtual void SetActiveTarget(bool /*isActive*/) {}

 protected:
  void OnCreate() override;
  void OnDestroy() override;

  static ::LevelDifficulty DifficultyOfLevel();   // of the one that is played next
  static int IndexBySpecialLevel();               // the look in the older rules
  static int CurrentState();                      // by the table, or by the rules
};

template <class T, class K>
class LevelDifficultyThemeBase : public LevelDifficultyTheme {
 public:
  void UpdateDifficultyUI() override { UpdateUIByState(CurrentState()); }
  bool IsTargetItemNotNull() const override { return static_cast<bool>(targetItem.target); }
  bool HasItem() const override { return !listThemeItemLevelDifficulty.Items.empty(); }
  T GetItemByIndex(int index) const { return ItemOf(listThemeItemLevelDifficulty, index); }   // an empty one where there is none

  ListThemeItemLevelDifficulty<T> listThemeItemLevelDifficulty;
  TargetItemLevelDifficulty<K> targetItem;

 protected:
  template <class Item>
  static Item ItemOf(const ListThemeItemLevelDifficulty<Item>& list, int index) {
    if constexpr (std::is_same_v<Item, Colour>)
      return std::in_range<size_t>(index) && static_cast<size_t>(index) < list.Items.size() ? list.Items[static_cast<size_t>(index)]
                                                                                            : Colour(0, 0, 0, 0);
    else
      return std::in_range<size_t>(index) && static_cast<size_t>(index) < list.Items.size() ? list.Items[static_cast<size_t>(index)] : Item();
  }
};

class LevelDifficultyColorTheme : public LevelDifficultyThemeBase<Colour, Image> {
  COMPONENT(LevelDifficultyColorTheme, LevelDifficultyTheme)

 public:
  void UpdateUIByState(int state) override;
  void SetUIState(int state) override;

 private:
  void RebuildTint();   // the button takes the new colours for those at rest

  Ref<GButton> gButton;
};

class LevelDifficultySpriteTheme : public LevelDifficultyThemeBase<Shared<Sprite>, Image> {
  COMPONENT(LevelDifficultySpriteTheme, LevelDifficultyTheme)

 public:
  void UpdateUIByState(int state) override;
  void SetUIState(int state) override;
  void SetActiveTarget(bool isActive) override;

 private:
  void ShowBySprite();   // without a sprite it takes no room

  Ref<LayoutElement> layoutElement;
};

class LevelDifficultyTextTheme : public LevelDifficultyThemeBase<std::string, Text> {
  COMPONENT(LevelDifficultyTextTheme, LevelDifficultyTheme)

 public:
  void UpdateUIByState(int state) override;
  void SetUIState(int state) override;

 private:
  void ColourByDifficulty();
  void ShowByText();   // without a text it takes no room
  void Hide(bool isHidden);

  Ref<LayoutElement> layoutElement;
  ListThemeItemLevelDifficulty<Colour> listThemeItemLevelDifficultyByColor;
};
