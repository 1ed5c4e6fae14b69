#pragma once

#include "engine/scene/assets.h"
#include "engine/ui/graphics/image.h"

// One reward below a tutorial's message.
class BaseAdditionalTutorialItem : public Component {
  COMPONENT(BaseAdditionalTutorialItem, Component)

 public:
  virtual void Init(Shared<Sprite>) {}   // most keep the look of their template

 protected:
  Ref<Image> imageIcon;
};

class MissionPassTutorialItem : public BaseAdditionalTutorialItem {
  COMPONENT(MissionPassTutorialItem, BaseAdditionalTutorialItem)
};
class MagicCauldronTutorialItem : public BaseAdditionalTutorialItem {
  COMPONENT(MagicCauldronTutorialItem, BaseAdditionalTutorialItem)
};
class StarTutorialItem : public BaseAdditionalTutorialItem {
  COMPONENT(StarTutorialItem, BaseAdditionalTutorialItem)
};
class WeeklyChallengeTutorialItem : public BaseAdditionalTutorialItem {   // looks like what is collected this week
  COMPONENT(WeeklyChallengeTutorialItem, BaseAdditionalTutorialItem)

 public:
  void Init(Shared<Sprite> sprite) override;

 protected:
  void OnStart() override;
};

// What a tutorial's message can have below its words.
class BaseAdditionalTutorialIItemLoader : public Component {
  COMPONENT(BaseAdditionalTutorialIItemLoader, Component)
};

// All that a win at the first try multiplies, as far as it runs for this player.
class TagHardLevelRewardAdditionalItem : public BaseAdditionalTutorialIItemLoader {
  COMPONENT(TagHardLevelRewardAdditionalItem, BaseAdditionalTutorialIItemLoader)

 public:
  const std::vector<Ref<BaseAdditionalTutorialItem>>& Items() const { return items; }

 protected:
  void OnStart() override;

 private:
  template <class T>
  void Add();
  std::vector<Ref<BaseAdditionalTutorialItem>> items;
};

// Their templates, by type; none for other types.
class AdditionalTutorialIItemLoaderFactory {
 public:
  template <class T>
  static Ref<T> CreateLoader() {
    return Load(TypeName(typeid(T))).template As<T>();
  }
  static Ref<BaseAdditionalTutorialIItemLoader> Load(const std::string& type);
};
class AdditionalTutorialItemFactory {
 public:
  template <class T>
  static Ref<T> Create() {
    return Load(TypeName(typeid(T))).template As<T>();
  }
  static Ref<BaseAdditionalTutorialItem> Load(const std::string& type);
};
