/*
 * Finds sprites by name in the picture folders, makes them from bytes in memory, and searches sets
 * of them. A sprite reads its name, size and borders from the picture it holds. What cannot be
 * found or made comes back as null.
 */
#include "engine/ui/sprite.h"

#include <filesystem>

#include "engine/render/gpu/pictures.h"
#include "engine/scene/assets.h"
#include "engine/ui/sprite_set.h"

DESCRIBE(SpriteSet, FIELDS(sprites))

namespace {

// The drawn pictures stand in pictures/, those of the models in icons/ where the build puts them.
struct Library {
  gpu::Pictures pictures, icons;

  Library() {
    const std::vector<std::string>& folders = Assets::Folders();
    for (size_t i = folders.size(); i-- > 0;) {   // the first one wins
      Add(pictures, folders[i] + "/pictures");
      Add(icons, folders[i] + "/icons");
    }
  }
  static void Add(gpu::Pictures& to, const std::string& folder) {
    if (std::filesystem::is_directory(folder)) to.AddFolder(folder);
  }
};
Static<std::shared_ptr<Library>> library{};

Shared<Sprite> LoadSprite(const std::string& name) {
  constexpr std::string_view kIcons = "icons/";
  // The folders are read at the first request, so Assets::Folders() has to be complete by then;
  // later additions are not noticed.
  if (!*library) *library = std::make_shared<Library>();
  gpu::PictureRef found = (*library)->pictures.Find(name);
  // The drawn pictures are asked first, with the full name. Only then is "icons/cow" looked up as
  // "cow" among the icons.
  if (!found && name.starts_with(kIcons)) found = (*library)->icons.Find(name.substr(kIcons.size()));
  return found ? New<Sprite>(found) : nullptr;
}
ASSET_LOADER(Sprite, LoadSprite)

}   // namespace

const std::string& Sprite::Name() const { return picture->Name(); }
Vec2 Sprite::Size() const { return picture->Size(); }
Vec4 Sprite::Borders() const {
  const gpu::Borders& b = picture->Border();
  return {b.left, b.top, b.right, b.bottom};
}

Shared<Sprite> Sprite::FromBytes(std::string name, std::string_view bytes) {
  const gpu::PictureRef made = gpu::Pictures::FromBytes(std::move(name), {reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
  return made ? New<Sprite>(made) : nullptr;
}

Shared<Sprite> SpriteSet::Find(std::string_view name) const {
  // A name also matches after a slash: "coin" finds "shop/coin" but not "goldcoin". The first
  // match in the list wins.
  for (const Shared<Sprite>& sprite : sprites)
    if (sprite && (sprite->Name() == name || sprite->Name().ends_with("/" + std::string(name)))) return sprite;
  return nullptr;
}
