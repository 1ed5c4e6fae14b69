#pragma once

#include "engine/scene/component.h"

// What a side game is made of: a settings file of each.

struct MiniGameAudioItem {
  std::string AudioName, RealName;   // as the game calls it, and as the main game does
  float Volumn = 1;
  RECORD(MiniGameAudioItem)
};
struct MiniGameAudioList {
  std::vector<MiniGameAudioItem> MiniGameAudioItems;
  const MiniGameAudioItem* Find(const std::string& audioName) const;   // or none
  RECORD(MiniGameAudioList)
};

// An effect or a piece, found by its own name.
struct MiniGameTemplateItem {
  std::string Template;   // its path
  RECORD(MiniGameTemplateItem)
};
struct MiniGameTemplateItemList {
  std::vector<MiniGameTemplateItem> MiniGameParticleItems;
  RECORD(MiniGameTemplateItemList)
};

// Kinds of the main game's catalogue, and how each of them rests.
struct ObjectList {
  std::string ListName;
  bool Copy = false;
  List<std::string> Templates;
  List<Vec3> EulerAngles;   // one for each of them
  RECORD(ObjectList)
};
struct MiniGameTemplateList {
  bool enableCopyList = false;
  std::vector<Shared<ObjectList>> ListObjectPack;
  RECORD(MiniGameTemplateList)
};

// A game derives from it for what only it needs.
struct MiniGameDataAssetBaseItem {
  virtual ~MiniGameDataAssetBaseItem() = default;
  RECORD(MiniGameDataAssetBaseItem)
};

struct MiniGameAssetData {
  ::MiniGameAudioList MiniGameAudioList;
  ::MiniGameTemplateItemList MiniGameTemplateItemList;
  ::MiniGameTemplateList MiniGameTemplateList;
  Shared<MiniGameDataAssetBaseItem> CustomItem;
  RECORD(MiniGameAssetData)
};
