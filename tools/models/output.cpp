/*
 * Bakes models into a folder and does again only what has changed since the last run. BakeInto
 * first goes through the models in order and decides what each shape and icon needs, comparing
 * hashes with what Earlier found in models.bin. Threads then bake and draw, each job writing to
 * its own shape's place, and at the end the catalogue and models.bin are written and icons of
 * dropped models removed. The order matters: icons must be on disk before models.bin, as its time
 * tells whether they are finished.
 */
#include "tools/models/output.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>

#include "engine/render/gpu/pictures.h"
#include "tools/models/bake.h"
#include "tools/models/jobs.h"
#include "tools/models/picture.h"
#include "tools/models/sides.h"
#include "tools/models/skin.h"

namespace clay {
namespace {

namespace fs = std::filesystem;

// What an earlier run left. models.bin is always written last, so an icon that is younger comes from a run that broke off.
class Earlier {
 public:
  explicit Earlier(const fs::path& folder) : folder(folder) {
    const fs::path path = folder / "models.bin";
    if (!fs::exists(path)) return;
    try {
      file.emplace(path.string());
      written = fs::last_write_time(path);
      // The map points into file, so file has to stay in place as long as the map is used. If
      // opening throws, the map is still empty and all shapes count as new.
      for (const auto& shape : file->Shapes()) shapes[shape.recipe] = &shape;
    } catch (const std::runtime_error&) {
      file.reset();   // damaged or of another version: bake everything
    }
  }

  const ModelFile::Shape* Shape(uint64_t recipe) const {
    const auto found = shapes.find(recipe);
    return found == shapes.end() ? nullptr : found->second;
  }

  bool HasIcon(const Model& model, const fs::path& icon) const {
    const ModelFile::Model* known = file ? file->TryFind(model.name) : nullptr;
    std::error_code missing;
    // With an error code a missing icon does not throw; it only counts as not there.
    const auto time = fs::last_write_time(icon, missing);
    return known && known->recipe == ModelHash(model) && !missing && time <= written;
  }

  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    if (file)
      for (const auto& m : file->Models()) names.emplace_back(m.name);
    return names;
  }

 private:
  fs::path folder;
  std::optional<ModelFile> file;
  fs::file_time_type written;
  std::map<uint64_t, const ModelFile::Shape*> shapes;
};

// Several models may share a shape and differ in paint. The shape is baked once, from the first of
// them, but each model gets its own icon.
struct Work {   // for one shape
  const Model* model;
  uint32_t shape;
  bool bake;
  std::vector<const Model*> icons;
};

void WriteCatalogue(const fs::path& path, const std::vector<Model>& models) {
  std::ofstream out(path);
  for (const Model& m : models) out << m.name << '\t' << m.category << '\t' << m.colours << '\t' << m.like << '\n';
  // Closing flushes the rest, so a full disk shows in the stream's state before it is tested.
  out.close();
  if (!out) throw std::runtime_error(path.string() + ": cannot be written");
}

}   // namespace

Baked BakeInto(const std::string& folder, const std::vector<Model>& models, int threads) {
  const fs::path icons = fs::path(folder) / "icons";
  fs::create_directories(icons / "small");
  const auto iconOf = [&](const std::string& name) { return icons / (name + ".png"); };
  const auto smallIconOf = [&](const std::string& name) { return icons / "small" / (name + ".png"); };   // of those with more pixels than usual
  const Earlier earlier(folder);

  std::map<uint64_t, uint32_t> places;
  std::vector<ModelFile::Shape> shapes;
  std::vector<Work> work;
  std::vector<ModelFile::Model> entries;
  std::vector<std::vector<ModelFile::Paint>> paints;
  paints.reserve(models.size());
  Baked result{};
  for (const Model& m : models) {
    const uint64_t recipe = ShapeHash(m);
    // The place is the index in shapes and, while this loop runs, in work as well: both grow
    // together, once for each new hash.
    const auto [place, fresh] = places.try_emplace(recipe, static_cast<uint32_t>(shapes.size()));
    if (fresh) {
      const ModelFile::Shape* known = earlier.Shape(recipe);
      shapes.push_back(known ? *known : ModelFile::Shape{recipe});
      work.push_back({&m, place->second, !known, {}});
      result.freshShapes += !known;
    }
    // A large picture needs two files, but the model counts as one fresh icon even if both are
    // drawn.
    if (!earlier.HasIcon(m, iconOf(m.name)) || (m.picture > gpu::Pictures::kSmall && !earlier.HasIcon(m, smallIconOf(m.name))))
      work[place->second].icons.push_back(&m), result.freshIcons++;
    auto& own = paints.emplace_back();
    for (const Paint& p : m.paints) own.push_back({p.r, p.g, p.b, static_cast<uint8_t>(p.gloss * 255 + 0.5f)});
    entries.push_back({m.name, ModelHash(m), place->second, own});
  }

  std::vector<BakedShape> baked(shapes.size());
  // From here on an index in work no longer matches one in shapes, so jobs go by w.shape.
  std::erase_if(work, [](const Work& w) { return !w.bake && w.icons.empty(); });
  // If a job fails, this throws after the others are done and models.bin keeps its old time. Icons
  // drawn in the meantime are younger than it and will be drawn again.
  InParallel(threads, work.size(), [&](size_t i) {
    const Work& w = work[i];
    const Mesh skin = OuterSkin(*w.model);
    if (w.bake) {
      baked[w.shape] = Bake(*w.model, skin), shapes[w.shape] = baked[w.shape].View(shapes[w.shape].recipe);
      if (const std::string plain = PlainSidesText(skin); !plain.empty())
        std::printf("%s: '%s' shows a single colour from %s\n", w.model->place.c_str(), w.model->name.c_str(), plain.c_str());
    }
    for (const Model* m : w.icons) {
      SavePng(DrawModel(skin, m->paints, m->picture, m->iconTurn), iconOf(m->name).string());
      if (m->picture > gpu::Pictures::kSmall)
        SavePng(DrawModel(skin, m->paints, gpu::Pictures::kSmall, m->iconTurn), smallIconOf(m->name).string());
      else
        fs::remove(smallIconOf(m->name));
    }
  });

  WriteCatalogue(fs::path(folder) / "models.txt", models);
  ModelFile::Write((fs::path(folder) / "models.bin").string(), entries, shapes);
  for (const std::string& name : earlier.Names())
    if (std::none_of(models.begin(), models.end(), [&](const Model& m) { return m.name == name; }))
      fs::remove(iconOf(name)), fs::remove(smallIconOf(name));

  result.models = models.size(), result.shapes = shapes.size();
  // Counts a shared shape once for each model that uses it, as the sums are divided by the number
  // of models. The divisor is at least 1, for an empty list.
  for (const auto& e : entries)
    result.triangles += shapes[e.shape].indices.size() / 3, result.shadowTriangles += shapes[e.shape].shadowIndices.size() / 3;
  result.triangles /= std::max<size_t>(1, models.size()), result.shadowTriangles /= std::max<size_t>(1, models.size());
  return result;
}

}   // namespace clay
