#pragma once

#include "engine/base/data/value.h"

// The owner of a record in the save files.
class ISaveData {
 public:
  virtual ~ISaveData() = default;
  virtual Value GetData() = 0;                         // the record; WriteRecord makes one of a described struct
  virtual void SetData(const std::string& text) = 0;   // its JSON text, or "" when nothing is stored
  virtual void RegisterSaveData() = 0;                 // with the SaveGameManager
  virtual bool DataChanged() const = 0;                // whether it needs writing
  virtual void SetDataChanged(bool changed) = 0;
};
