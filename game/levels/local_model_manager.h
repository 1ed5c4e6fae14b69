#pragma once

#include "game/levels/level_data_model.h"
#include "game/levels/objects/object_data_model.h"

// The catalogue of objects and the levels, read from their tables.
class LocalModelManager {
 public:
  static Shared<LocalModelManager> Instance() {
    if (!*_Instance) _Instance = New<LocalModelManager>();
    return _Instance;
  }
  void Init();

  Shared<::ObjectDataModel> ObjectDataModel = New<::ObjectDataModel>();
  Shared<::LevelDataModel> LevelDataModel = New<::LevelDataModel>();

 private:
  inline static Static<Shared<LocalModelManager>> _Instance;
};
