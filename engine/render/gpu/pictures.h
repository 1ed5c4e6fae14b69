#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/render/gpu/bitmap.h"

namespace gpu {

class Texture;

// What keeps its size when a picture is stretched, in the picture's own units.
struct Borders {
  float left = 0, top = 0, right = 0, bottom = 0;

  bool Any() const { return left > 0 || top > 0 || right > 0 || bottom > 0; }
};

// A picture whose size and borders are known without any graphics chip. Its pixels are drawn when a size is asked for, so that
// an SVG is sharp on every screen. Never changes; shared by all who show it.
class Picture : public std::enable_shared_from_this<Picture> {
 public:
  Picture(std::string name, Bitmap bitmap, Borders borders = {});
  Picture(std::string name, std::shared_ptr<Texture> live);   // what a target shows at the moment

  const std::string& Name() const { return name; }
  Vec2 Size() const { return size; }
  const Borders& Border() const { return borders; }
  uint64_t Id() const { return id; }   // never given twice
  const std::shared_ptr<Texture>& Live() const { return live; }
  bool Scalable() const { return scalable; }   // others gain nothing beyond their own size

  Bitmap Draw(int width, int height) const;   // throws when the file has become unreadable

 private:
  friend class Pictures;
  Picture(std::string name, std::filesystem::path file, Vec2 size, Borders borders);

  std::string name;
  Vec2 size;
  Borders borders;
  uint64_t id;
  std::filesystem::path file, small;
  bool scalable = false;
  Bitmap bitmap;
  std::shared_ptr<Texture> live;
};
using PictureRef = std::shared_ptr<const Picture>;

// All pictures below some folders, by path without ending: "ribbon", "icons/apple". A slices.txt in a folder gives the borders
// of its pictures, one a line: name left top right bottom. An SVG that begins with <svg class="soft" has nothing sharp to show, such as
// a glow or a sky: it is never drawn larger than it says. Large icons have a second file in small/ that is read ten times as fast.
class Pictures {
 public:
  static constexpr int kSmall = 320;   // pixels along the longer side of what lies in small/

  void AddFolder(const std::filesystem::path& folder);   // a later folder wins over an earlier one

  PictureRef Find(const std::string& name);   // none when there is no such picture
  const PictureRef& White() const { return white; }

  // From a download or a photo. None when the bytes are no picture.
  static PictureRef FromBytes(std::string name, std::span<const uint8_t> file);

 private:
  struct Entry {
    std::filesystem::path file;
    Borders borders;
    PictureRef picture;   // made at the first search
  };
  std::map<std::string, Entry, std::less<>> entries;
  PictureRef white = std::make_shared<Picture>("white", [] {
    Bitmap dot(1, 1);
    std::fill(dot.pixels.begin(), dot.pixels.end(), uint8_t{255});
    return dot;
  }());
};

}   // namespace gpu
