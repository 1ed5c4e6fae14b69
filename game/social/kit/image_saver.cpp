/*
 * Stores pictures as PNG files, one folder per group, and drops the one changed longest ago when a
 * folder is full. Names are checked before a path is built from them; a bad one makes the call do
 * nothing or return null.
 */
#include "game/social/kit/image_saver.h"

#include "engine/device/files.h"

namespace {
constexpr size_t kMaxImages = 20;

// Keeps paths inside the given folder: "a/b" and ".." are refused, and so is "a..b".
bool IsPlain(const std::string& name) { return !name.empty() && name.find_first_of("/\\") == std::string::npos && !Contains(name, ".."); }
std::string PathOf(const std::string& folder, const std::string& image) { return folder + "/" + image + ".png"; }
}   // namespace

void ImageSaver::SaveImage(const Shared<Sprite>& texture, const std::string& folderName, const std::string& imageName) {
  if (!texture || !IsPlain(folderName) || !IsPlain(imageName)) return;
  const auto kept = Files::List(folderName);
  // Makes room before writing: 20 files become 19, and a new picture makes 20 again.
  if (kept.size() >= kMaxImages) {
    const auto oldest = std::min_element(kept.begin(), kept.end(), [](const auto& a, const auto& b) { return a.changed < b.changed; });
    Files::Delete(folderName + "/" + oldest->name);
  }
  if (!Files::Write(PathOf(folderName, imageName), texture->Png())) Log::Warning("The picture " + imageName + " can't be kept");
}

Shared<Sprite> ImageSaver::LoadImage(const std::string& folderName, const std::string& imageName) {
  if (!IsPlain(folderName) || !IsPlain(imageName)) return nullptr;
  const auto bytes = Files::Read(PathOf(folderName, imageName));
  return bytes ? Sprite::FromBytes(imageName, *bytes) : nullptr;
}

void ImageSaver::DeleteImage(const std::string& folderName, const std::string& imageName) {
  if (IsPlain(folderName) && IsPlain(imageName)) Files::Delete(PathOf(folderName, imageName));
}

void ImageSaver::ClearAllImages(const std::string& folderName) {
  if (!IsPlain(folderName)) return;
  // Listed names are used as they stand; PathOf would add a second ".png".
  for (const auto& file : Files::List(folderName)) Files::Delete(folderName + "/" + file.name);
}
