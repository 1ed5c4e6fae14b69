#pragma once

#include "engine/ui/graphics/sprite.h"

// Keeps pictures from the network in folders of the game's data, at most twenty in each. Names are plain: without folders of their own.
class ImageSaver {
 public:
  static void SaveImage(const Shared<Sprite>& texture, const std::string& folderName, const std::string& imageName);
  static Shared<Sprite> LoadImage(const std::string& folderName, const std::string& imageName);   // or none
  static void DeleteImage(const std::string& folderName, const std::string& imageName);
  static void ClearAllImages(const std::string& folderName);
};
