/*
 * Reads and writes the baked models. The constructor maps the file, and Reader checks each slice
 * before a span is made of it, so the spans in Shape and Model point straight into the mapping
 * that `bytes` keeps alive. Shapes are read first because each model is checked against the shape
 * it names. Write goes the other way: it leaves room for header and records, appends the arrays
 * through Writer, fills in records as offsets become known, and renames the finished file into
 * place.
 */
#include "engine/render/model_file.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <bit>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <stdexcept>

// The file: a header, all shape records, all model records, then the arrays they point to. Offsets count bytes from the file's start;
// every array starts at a multiple of eight.

namespace {

static_assert(std::endian::native == std::endian::little, "models.bin is little-endian");
// The arrays are used as they lie in the file, without unpacking, so padding in one of these types
// would shift all that follows.
static_assert(sizeof(ModelFile::Vertex) == 12 && sizeof(ModelFile::ShadowVertex) == 8 && sizeof(ModelFile::Paint) == 4 && sizeof(Vec3) == 12);

constexpr char kMagic[8] = {'m', 'o', 'd', 'e', 'l', 's', '0', '1'};

struct Header {
  char magic[8];
  uint64_t size;   // of the whole file
  uint32_t shapes, models;
};

// The offset counts bytes but the count counts elements.
struct Slice {
  uint32_t offset, count;
};

struct ShapeRecord {
  uint64_t recipe;
  Vec3 low, high;
  float radius;
  uint32_t paints;   // every vertex names one below this
  Slice vertices, indices, shadowVertices, shadowIndices, hull;
};

struct ModelRecord {
  uint64_t recipe;
  uint32_t shape, unused;
  Slice name, paints;
};

class Reader {
 public:
  Reader(const char* bytes, size_t size, const std::string& path) : bytes(bytes), size(size), path(path) {}

  [[noreturn]] void Fail(const std::string& what) const { throw std::runtime_error(path + ": " + what + "; bake the models again"); }

  template <class T>
  std::span<const T> Array(Slice s) const {
    // The offset is compared before it is subtracted, or size - offset could wrap around; dividing
    // avoids a product that overflows. With 100 bytes, an offset of 88 and elements of 12 bytes,
    // one fits and a count of 2 fails.
    if (s.offset % alignof(T) || s.offset > size || s.count > (size - s.offset) / sizeof(T)) Fail("an array lies outside the file");
    return {reinterpret_cast<const T*>(bytes + s.offset), s.count};
  }

  // Only the highest index needs comparing: four vertices allow 0 to 3. An empty list passes even
  // without vertices.
  std::span<const uint16_t> Triangles(Slice s, size_t vertices) const {
    const auto all = Array<uint16_t>(s);
    uint16_t highest = 0;
    for (uint16_t i : all) highest = std::max(highest, i);
    if (all.size() % 3 || (!all.empty() && highest >= vertices)) Fail("a triangle has no such corner");
    return all;
  }

 private:
  const char* bytes;
  size_t size;
  const std::string& path;
};

// The system's own copy of the file: reading it into memory would take a good part of the game's start. Write never changes a file that
// somebody has open.
std::pair<std::shared_ptr<const void>, size_t> OpenFile(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) throw std::runtime_error(path + ": cannot be opened");
  struct stat facts {};
  // A failed fstat counts as an empty file. mmap refuses a length of 0, so such a file gives a
  // null pointer, and the constructor's length check reports it.
  const size_t size = fstat(file, &facts) == 0 ? static_cast<size_t>(facts.st_size) : 0;
  void* const bytes = size > 0 ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE | MAP_POPULATE, file, 0) : nullptr;
  // The mapping outlives the descriptor, so nothing has to keep the file open.
  close(file);
  if (bytes == MAP_FAILED) throw std::runtime_error(path + ": cannot be read");
  return {{bytes,
           [size](const void* p) {
             if (p) munmap(const_cast<void*>(p), size);
           }},
          size};
}

class Writer {
 public:
  // The reserved bytes exist from the start, so arrays land behind them and Put can fill the
  // records in later.
  explicit Writer(size_t reserved) : bytes(reserved) {}

  template <class T>
  Slice Add(std::span<const T> values) {
    // Rounds up to the next multiple of eight: 81 becomes 88, 88 stays.
    bytes.resize((bytes.size() + 7) / 8 * 8);
    const Slice at{static_cast<uint32_t>(bytes.size()), static_cast<uint32_t>(values.size())};
    const auto raw = std::as_bytes(values);
    bytes.insert(bytes.end(), reinterpret_cast<const char*>(raw.data()), reinterpret_cast<const char*>(raw.data() + raw.size()));
    // Checking after the insert is enough: an offset or count too large for 32 bits also makes the
    // total too large, so its slice is never returned.
    if (bytes.size() > UINT32_MAX) throw std::runtime_error("the models need more than 4 GB");
    return at;
  }

  void Put(size_t at, const void* what, size_t size) { std::memcpy(bytes.data() + at, what, size); }

  std::vector<char> bytes;
};

}   // namespace

Vec3 ModelFile::Vertex::Normal() const {
  // Moves the ten bits to the top of the word, then shifts them back as a signed number, which
  // spreads their sign. Bits 0x3FF become -1 and give -1/511; 0x1FF gives 1.
  auto part = [&](int shift) { return static_cast<float>(static_cast<int32_t>(normal << (22 - shift)) >> 22) / 511; };
  return {part(0), part(10), part(20)};
}

ModelFile::ModelFile(const std::string& path) {
  const auto [file, size] = OpenFile(path);
  bytes = file;
  const char* const start = static_cast<const char*>(file.get());

  const Reader reader(start, size, path);
  Header header;
  if (size < sizeof header) reader.Fail("is too short for a model file");
  std::memcpy(&header, start, sizeof header);
  if (std::memcmp(header.magic, kMagic, sizeof kMagic)) reader.Fail("is no model file of this version");
  // Catches a file that was cut short or has grown before any record is looked at.
  if (header.size != size) reader.Fail("has " + std::to_string(size) + " bytes in place of " + std::to_string(header.size));

  const auto shapeRecords = reader.Array<ShapeRecord>({sizeof(Header), header.shapes});
  shapes.reserve(shapeRecords.size());
  for (const ShapeRecord& r : shapeRecords) {
    Shape& s = shapes.emplace_back();
    s.recipe = r.recipe, s.low = r.low, s.high = r.high, s.radius = r.radius;
    s.vertices = reader.Array<Vertex>(r.vertices);
    s.indices = reader.Triangles(r.indices, s.vertices.size());
    s.shadowVertices = reader.Array<ShadowVertex>(r.shadowVertices);
    s.shadowIndices = reader.Triangles(r.shadowIndices, s.shadowVertices.size());
    s.hull = reader.Array<Vec3>(r.hull);
    uint32_t paints = 0;
    // Counts paints as the highest place plus one: vertices that use 0 and 2 need three. Once the
    // record's count is known to cover them, a model below need only compare its number of paints
    // with that count.
    for (const Vertex& v : s.vertices) paints = std::max(paints, v.paint + 1u);
    if (paints > r.paints) reader.Fail("a vertex has no such paint");
  }

  const auto modelRecords = reader.Array<ModelRecord>({static_cast<uint32_t>(sizeof(Header) + shapeRecords.size_bytes()), header.models});
  models.reserve(modelRecords.size());
  for (const ModelRecord& r : modelRecords) {
    const auto name = reader.Array<char>(r.name);
    const Model model{{name.data(), name.size()}, r.recipe, r.shape, reader.Array<Paint>(r.paints)};
    // The place of the shape is tested first, since the next condition uses it as an index.
    if (model.shape >= shapes.size() || model.paints.size() < shapeRecords[model.shape].paints || model.paints.size() > kMaxPaints)
      reader.Fail("'" + std::string(model.name) + "' doesn't fit its shape");
    // Equal names are refused as well. TryFind's binary search relies on this order.
    if (!models.empty() && models.back().name >= model.name) reader.Fail("the names are out of order");
    models.push_back(model);
  }
}

const ModelFile::Model* ModelFile::TryFind(std::string_view name) const {
  // Gives the first name that is not less than the one sought, which may be a different one or the
  // end; hence both tests below.
  const auto found = std::lower_bound(models.begin(), models.end(), name, [](const Model& m, std::string_view n) { return m.name < n; });
  return found != models.end() && found->name == name ? &*found : nullptr;
}

const ModelFile::Model& ModelFile::Find(std::string_view name) const {
  if (const Model* found = TryFind(name)) return *found;
  throw std::runtime_error("no model is called '" + std::string(name) + "'");
}

void ModelFile::Write(const std::string& path, std::vector<Model> models, const std::vector<Shape>& shapes) {
  std::sort(models.begin(), models.end(), [](const Model& a, const Model& b) { return a.name < b.name; });
  const size_t firstModel = sizeof(Header) + shapes.size() * sizeof(ShapeRecord);
  Writer out(firstModel + models.size() * sizeof(ModelRecord));

  for (size_t i = 0; i < shapes.size(); i++) {
    const Shape& s = shapes[i];
    // Values in braces are evaluated from left to right, so the arrays lie in the file in the
    // order of these fields. The paints stay 0 until the vertices have been counted.
    ShapeRecord r{
        s.recipe,       s.low, s.high, s.radius, 0, out.Add(s.vertices), out.Add(s.indices), out.Add(s.shadowVertices), out.Add(s.shadowIndices),
        out.Add(s.hull)};
    for (const Vertex& v : s.vertices) r.paints = std::max(r.paints, v.paint + 1u);
    out.Put(sizeof(Header) + i * sizeof r, &r, sizeof r);
  }
  for (size_t i = 0; i < models.size(); i++) {
    const Model& m = models[i];
    const ModelRecord r{m.recipe, m.shape, 0, out.Add(std::span<const char>(m.name)), out.Add(m.paints)};
    out.Put(firstModel + i * sizeof r, &r, sizeof r);
  }
  // The header comes last because the total size is only known now.
  Header header{{}, out.bytes.size(), static_cast<uint32_t>(shapes.size()), static_cast<uint32_t>(models.size())};
  std::memcpy(header.magic, kMagic, sizeof kMagic);
  out.Put(0, &header, sizeof header);

  // The new file lies beside the old one, since a rename replaces in one step only within one file
  // system.
  const std::string fresh = path + ".new";
  std::ofstream file(fresh, std::ios::binary);
  file.write(out.bytes.data(), static_cast<std::streamsize>(out.bytes.size()));
  // Closing writes out what is still buffered, so a full disk shows in the test below and the old
  // file stays.
  file.close();
  if (!file) throw std::runtime_error(fresh + ": cannot be written");
  std::filesystem::rename(fresh, path);
}
