/*
 * Keeps pictures by name and turns them into pixels at whatever size is asked for. AddFolder notes
 * paths and borders without opening a picture; Find opens one at its first search, makes the
 * Picture and keeps it in the entry, so that later searches share it. Draw decodes the file anew
 * at each call, while a picture made from a Bitmap scales the one it holds.
 */
#include "engine/render/gpu/pictures.h"

#include <atomic>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/render/gpu/texture.h"

namespace gpu {
namespace {

// Counts up from 1; the atomic step keeps ids distinct when several threads make pictures.
uint64_t NewId() {
  static std::atomic<uint64_t> last = 0;
  return ++last;
}

// A folder without the file gives an empty map, since the first getline fails. Blank lines are
// skipped, and of two lines for one name the later wins.
std::map<std::string, Borders> ReadBorders(const std::filesystem::path& file) {
  std::map<std::string, Borders> all;
  std::ifstream in(file);
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    std::string name;
    Borders b;
    if (!(words >> name)) continue;
    if (!(words >> b.left >> b.top >> b.right >> b.bottom))
      throw std::runtime_error(file.string() + ": '" + name + "' needs four numbers: left top right bottom");
    all[name] = b;
  }
  return all;
}

}   // namespace

// `size` is declared before `bitmap` in the class, so the width and height are read before the
// bitmap is moved away.
Picture::Picture(std::string name, Bitmap bitmap, Borders borders)
    : name(std::move(name)),
      size{static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)},
      borders(borders),
      id(NewId()),
      bitmap(std::move(bitmap)) {}

Picture::Picture(std::string name, std::shared_ptr<Texture> live) : name(std::move(name)), size(live->Size()), id(NewId()), live(std::move(live)) {}

Picture::Picture(std::string name, std::filesystem::path file, Vec2 size, Borders borders)
    : name(std::move(name)), size(size), borders(borders), id(NewId()), file(std::move(file)) {}

Bitmap Picture::Draw(int width, int height) const {
  // A live picture has neither file nor bitmap and gets a fresh Bitmap of the size asked for.
  if (file.empty()) return bitmap.width > 0 ? bitmap.Scaled(width, height) : Bitmap(width, height);
  // With a small file, 320 x 200 reads that one and 321 x 200 the full one.
  const Bytes bytes = ReadFile(!small.empty() && std::max(width, height) <= Pictures::kSmall ? small : file);
  if (file.extension() == ".svg") {
    if (auto drawn = ReadSvg(bytes, width, height)) return std::move(*drawn);
  } else if (const auto read = ReadBitmap(bytes)) {
    return read->Scaled(width, height);
  }
  throw std::runtime_error(file.string() + " cannot be read as a picture");
}

void Pictures::AddFolder(const std::filesystem::path& folder) {
  std::map<std::filesystem::path, std::map<std::string, Borders>> slices;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    const std::filesystem::path& file = entry.path();
    const auto ending = file.extension();
    if (ending != ".svg" && ending != ".png" && ending != ".jpg" && ending != ".webp") continue;
    const auto [borders, fresh] = slices.try_emplace(file.parent_path());
    // Read once a folder, at its first picture.
    if (fresh) borders->second = ReadBorders(file.parent_path() / "slices.txt");
    const auto own = borders->second.find(file.stem().string());
    // With the folder "ui", "ui/icons/apple.png" becomes "icons/apple", while its borders are
    // looked up as "apple".
    const std::string name = file.lexically_relative(folder).replace_extension().generic_string();
    // Replacing the entry also drops a picture already made, so the next Find opens the new file;
    // holders of the old one keep it.
    entries[name] = {file, own == borders->second.end() ? Borders() : own->second, nullptr};
  }
}

PictureRef Pictures::Find(const std::string& name) {
  const auto found = entries.find(name);
  if (found == entries.end()) return nullptr;
  Entry& entry = found->second;
  if (!entry.picture) {
    const Bytes head = ReadFile(entry.file, 4096);
    auto size = SizeOfPicture(head);
    if (!size)   // a photo tells its size only when it is read
      if (const auto read = ReadBitmap(ReadFile(entry.file))) size = Vec2{static_cast<float>(read->width), static_cast<float>(read->height)};
    if (!size) throw std::runtime_error(entry.file.string() + " says no size: an SVG needs width and height in its first tag");
    // The constructor is private, out of reach for make_shared. The picture stays changeable here
    // until it goes into the entry as const.
    const std::shared_ptr<Picture> made(new Picture(name, entry.file, *size, entry.borders));
    made->scalable = entry.file.extension() == ".svg" && !std::string(head.begin(), head.end()).starts_with("<svg class=\"soft\"");
    if (const auto small = entries.find("small/" + name); small != entries.end()) made->small = small->second.file;
    entry.picture = made;
  }
  return entry.picture;
}

PictureRef Pictures::FromBytes(std::string name, std::span<const uint8_t> file) {
  auto bitmap = ReadBitmap(file);
  return bitmap ? std::make_shared<Picture>(std::move(name), std::move(*bitmap)) : nullptr;
}

}   // namespace gpu
