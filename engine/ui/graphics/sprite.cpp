/*
 * Finds pictures by name in the asset folders and makes new sprites from drawn ones. The folders
 * are gathered once, at the first load, and later lookups use that collection. Cut, Scaled and Png
 * all draw through Drawn, so a live picture or a size below one pixel leaves them with null or an
 * empty string.
 */
#include "engine/ui/graphics/sprite.h"

#include <filesystem>

#include "engine/render/gpu/pictures.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphics/sprite_set.h"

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
  // An asset folder may lack either subfolder; it then adds nothing.
  static void Add(gpu::Pictures& to, const std::string& folder) {
    if (std::filesystem::is_directory(folder)) to.AddFolder(folder);
  }
};
Static<std::shared_ptr<Library>> library{};

Shared<Sprite> LoadSprite(const std::string& name) {
  constexpr std::string_view kIcons = "icons/";
  if (!*library) *library = std::make_shared<Library>();
  gpu::PictureRef found = (*library)->pictures.Find(name);
  // The whole name is tried in pictures/ first, so a file there hides a model's icon of the same
  // name. Otherwise "icons/apple" is sought as "apple" among the icons.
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

static std::optional<gpu::Bitmap> Drawn(const gpu::Picture& picture, Vec2 size) {
  // Halves go to the even number: 0.5 becomes 0 and gives none, 1.5 becomes 2.
  const int width = RoundHalfToEven(size.x), height = RoundHalfToEven(size.y);
  if (picture.Live() || width < 1 || height < 1) return {};
  return picture.Draw(width, height);
}

Shared<Sprite> Sprite::Cut(Rect pixels, Vec2 newPivot) const {
  const auto whole = Drawn(*picture, Size());
  if (!whole) return nullptr;
  const Vec2 low = {std::clamp(pixels.x, 0.0f, Size().x), std::clamp(pixels.y, 0.0f, Size().y)};
  // Never below `low`, so a rectangle beyond the edge ends up empty, not negative: with a width of
  // 100, 120 to 150 becomes 100 to 100.
  const Vec2 high = {std::clamp(pixels.Max().x, low.x, Size().x), std::clamp(pixels.Max().y, low.y, Size().y)};
  const int left = RoundHalfToEven(low.x), right = RoundHalfToEven(high.x), bottom = RoundHalfToEven(low.y), top = RoundHalfToEven(high.y);
  // The rectangle counts from the bottom, bitmap rows from the top: with a height of 100, 10 to 40
  // starts at row 60.
  gpu::Bitmap part = whole->Cut(left, whole->height - top, right - left, top - bottom);
  if (part.pixels.empty()) return nullptr;
  return New<Sprite>(std::make_shared<gpu::Picture>(Name(), std::move(part)), newPivot);
}

Shared<Sprite> Sprite::Scaled(int width, int height) const {
  auto drawn = Drawn(*picture, {static_cast<float>(width), static_cast<float>(height)});
  return drawn ? New<Sprite>(std::make_shared<gpu::Picture>(Name(), std::move(*drawn)), pivot) : nullptr;
}

std::string Sprite::Png() const {
  const auto drawn = Drawn(*picture, Size());
  if (!drawn) return "";
  const gpu::Bytes bytes = gpu::WritePng(*drawn);
  return {bytes.begin(), bytes.end()};
}

Shared<Sprite> SpriteSet::Find(std::string_view name) const {
  // The first match in the list wins. The slash keeps to whole parts of a name: "apple" finds
  // "icons/apple", not "icons/pineapple".
  for (const Shared<Sprite>& sprite : sprites)
    if (sprite && (sprite->Name() == name || sprite->Name().ends_with("/" + std::string(name)))) return sprite;
  return nullptr;
}
