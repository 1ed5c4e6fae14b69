/*
 * Bakes small recipes into a temporary folder and checks the whole way: reading the text, building
 * closed shapes, writing models.bin with its icons and list, and loading the file again.
 * ReadRecipes reports mistakes with their line, Bake yields a single shape in memory, and BakeInto
 * writes the folder and reuses what has not changed. The last test feeds damaged files to
 * ModelFile.
 */
#include "engine/render/model_file.h"

#include <gtest/gtest.h>

#include <array>
#include <filesystem>
#include <fstream>
#include <map>

#include "tools/models/bake.h"
#include "tools/models/output.h"
#include "tools/models/skin.h"

namespace {

namespace fs = std::filesystem;

constexpr const char* kDuck = R"(<models>
  <model name="duck" coat="#FFD02E" category="Animal;Bird" colours="Yellow">
    <part colour="coat"><ball at="-.05 -.22 0" size=".76 .48 .52"/><ball at=".42 .40 0" size=".37" blend=".16"/></part>
    <part colour="#FF8A1F"><ball at=".80 .34 0" size=".20 .08 .17"/></part>
    <part colour="#20242B" gloss=".9"><ball at=".62 .52 .25" size=".07 .09 .05" mirror="z"/></part>
  </model>
  <model name="white duck" like="duck" coat="#FFFFFF" category="Animal" colours="White"/>
</models>)";

class ModelFileTest : public testing::Test {
 protected:
  void SetUp() override { fs::remove_all(folder), fs::create_directories(folder); }
  void TearDown() override { fs::remove_all(folder); }

  std::string File(const std::string& name, const std::string& text) const {
    // The stream is a temporary, so the file is closed and complete before its path is returned.
    std::ofstream(folder / name, std::ios::binary) << text;
    return (folder / name).string();
  }

  std::string Text(const std::string& name) const {
    std::ifstream in(folder / name, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
  }

  clay::Baked Bake(const std::string& recipes) const { return clay::BakeInto(folder.string(), clay::ReadRecipes({File("birds.xml", recipes)}), 2); }

  // The message of the error that reading throws, or an empty text if the recipes are accepted.
  std::string Complaint(const std::string& recipes) const {
    try {
      clay::ReadRecipes({File("birds.xml", recipes)});
    } catch (const clay::RecipeError& e) {
      return e.what();
    }
    return "";
  }

  // The process id keeps test processes that run side by side out of each other's folder.
  const fs::path folder = fs::path(testing::TempDir()) / ("model-file-test-" + std::to_string(getpid()));
};

// Replaces the first occurrence, which must exist: otherwise find returns npos and replace throws,
// so a case that no longer matches the recipe can't pass unnoticed.
std::string Replaced(std::string text, const std::string& what, const std::string& by) { return text.replace(text.find(what), what.size(), by); }

TEST_F(ModelFileTest, MistakesAreNamedWithTheirLine) {
  const struct {
    const char *right, *wrong, *complaint;
  } cases[] = {
      {"<ball at=\".80", "<bal at=\".80", "birds.xml:4: no solid is called 'bal' (did you mean 'ball'?)"},
      {"size=\".20", "sise=\".20", "birds.xml:4: a ball has no 'sise' (did you mean 'size'?)"},
      {".20 .08 .17", ".20 O .17", "birds.xml:4: size=\".20 O .17\" is not a list of numbers"},
      {".20 .08 .17", ".20 0 .17", "birds.xml:4: a ball of this size has no volume"},
      {".20 .08 .17", "20 .08 .17", "birds.xml:4: a part is too large: a model fits a ball of radius 1"},
      {"colour=\"coat\"", "colour=\"coot\"", "birds.xml:3: 'coot' is no colour (did you mean 'coat'?)"},
      {"#FFFFFF", "white", "birds.xml:7: coat=\"white\" is no colour: write #RRGGBB"},
      {"coat=\"#FFFFFF", "goat=\"#FFFFFF", "birds.xml:7: no part of 'white duck' has the colour 'goat' (did you mean 'coat'?)"},
      {"like=\"duck\"", "like=\"dick\"", "birds.xml:7: no model is called 'dick' (did you mean 'duck'?)"},
      {"<ball at=\".80 .34 0\" size=\".20 .08 .17\"/>", "", "birds.xml:4: a part is empty"},
      {"white duck", "duck", "birds.xml:7: 'duck' is already the name of the model in birds.xml:2"},
      {"white duck", "../duck", "birds.xml:7: '../duck' cannot name a model: its icon's file is called so, too"},
  };
  // The unchanged recipe is accepted, so each complaint below comes from the piece that was
  // replaced.
  EXPECT_EQ(Complaint(kDuck), "");
  for (const auto& c : cases) {
    // The variant repeats what is wrong with its base.
    const std::string all = Complaint(Replaced(kDuck, c.right, c.wrong));
    EXPECT_EQ(all.substr(0, all.find('\n')), c.complaint);
  }
}

TEST_F(ModelFileTest, BakedModelsAreClosedAndFaceOutwards) {
  const auto model = clay::ReadRecipes({File("birds.xml", kDuck)}).front();
  const clay::BakedShape baked = clay::Bake(model, clay::OuterSkin(model));
  const ModelFile::Shape shape = baked.View(0);
  EXPECT_GT(shape.indices.size() / 3, 300u);
  EXPECT_LT(shape.indices.size() / 3, 1500u);
  EXPECT_LE(shape.shadowIndices.size() / 3, 260u);

  using Point = std::array<int, 3>;
  const auto open = [](const auto& vertices, const auto& indices) {   // edges without a twin; parts share places, not vertices
    std::map<std::pair<Point, Point>, int> edges;
    for (size_t i = 0; i < indices.size(); i++) {
      const auto &a = vertices[indices[i]], &b = vertices[indices[i % 3 == 2 ? i - 2 : i + 1]];
      const Point from = {a.x, a.y, a.z}, to = {b.x, b.y, b.z};
      // Each edge counts up in its own direction and down in the other. In a closed skin the
      // neighbouring triangle runs along it the opposite way, so both sums return to zero; a hole
      // or a flipped triangle leaves a rest.
      edges[{from, to}]++, edges[{to, from}]--;
    }
    return std::count_if(edges.begin(), edges.end(), [](const auto& e) { return e.second != 0; });
  };
  EXPECT_EQ(open(shape.vertices, shape.indices), 0);
  EXPECT_EQ(open(shape.shadowVertices, shape.shadowIndices), 0);

  for (size_t i = 0; i < shape.indices.size(); i += 3) {
    const auto &a = shape.vertices[shape.indices[i]], &b = shape.vertices[shape.indices[i + 1]], &c = shape.vertices[shape.indices[i + 2]];
    const Vec3 across = Cross(b.Position() - a.Position(), c.Position() - a.Position());
    // The winding points inwards and the normals outwards, so their product must be negative.
    // Slivers with hardly any area have no reliable direction and are left out.
    if (across.Length() > 1e-4f) EXPECT_LT(Dot(across.Normalized(), (a.Normal() + b.Normal() + c.Normal()).Normalized()), 0) << "triangle " << i / 3;
  }

  // The beak points to the right. The recipe counts z towards the viewer, the game away from them: what is nearest faces them.
  EXPECT_NEAR(shape.high.x, 1, 0.01f);
  const auto nearest = std::min_element(shape.vertices.begin(), shape.vertices.end(), [](const auto& a, const auto& b) { return a.z < b.z; });
  EXPECT_NEAR(nearest->Position().z, shape.low.z, 0.01f);
  EXPECT_LT(nearest->Normal().z, -0.9f);
}

TEST_F(ModelFileTest, TheHullFitsClosely) {
  const auto model = clay::ReadRecipes({File("birds.xml", kDuck)}).front();
  const clay::BakedShape baked = clay::Bake(model, clay::OuterSkin(model));
  ASSERT_LE(baked.hull.size(), 32u);
  for (int i = 0; i < 200; i++) {   // how far both reach in directions all around
    // Spreads 200 directions over a sphere: the height falls from 0.995 to -0.995 while each step
    // turns by 2.4 radians.
    const float height = 1 - (static_cast<float>(i) + 0.5f) / 100, turn = static_cast<float>(i) * 2.4f, wide = std::sqrt(1 - height * height);
    const Vec3 way(std::cos(turn) * wide, height, std::sin(turn) * wide);
    // -9 is below any reach possible here, since a model fits a ball of radius 1.
    float model = -9, hull = -9;
    for (const auto& v : baked.vertices) model = std::max(model, Dot(v.Position(), way));
    for (Vec3 p : baked.hull) hull = std::max(hull, Dot(p, way));
    // Works both ways: the hull may neither stick out nor cut into the model by more than 0.04,
    // although it has at most 32 points.
    EXPECT_NEAR(model, hull, 0.04f);
  }
}

TEST_F(ModelFileTest, VariantsShareTheirShape) {
  const clay::Baked first = Bake(kDuck);
  EXPECT_EQ(first.shapes, 1u);
  const ModelFile file((folder / "models.bin").string());
  const auto &duck = file.Find("duck"), &white = file.Find("white duck");
  EXPECT_EQ(duck.shape, white.shape);
  ASSERT_EQ(white.paints.size(), 4u);
  EXPECT_EQ(white.paints[0], (ModelFile::Paint{255, 255, 255, 77}));
  // The beak's colour is written in the recipe itself and not taken from the coat, so the variant
  // keeps it.
  EXPECT_EQ(white.paints[1], duck.paints[1]);
  EXPECT_EQ(white.paints[3], (ModelFile::Paint{255, 255, 255, 230})) << "its eyes have a glint";
  EXPECT_EQ(file.TryFind("goose"), nullptr);
  EXPECT_THROW(file.Find("goose"), std::runtime_error);
  // One line per model with tabs between name, categories, colours and the model it is based on;
  // that last field stays empty for the duck.
  EXPECT_EQ(Text("models.txt"), "duck\tAnimal;Bird\tYellow\t\nwhite duck\tAnimal\tWhite\tduck\n");
}

TEST_F(ModelFileTest, AFineVariantHasAShapeOfItsOwn) {
  Bake(Replaced(kDuck, "like=\"duck\"", "like=\"duck\" fine=\"yes\""));
  const ModelFile file((folder / "models.bin").string());
  const auto triangles = [&](const char* name) { return file.ShapeOf(file.Find(name)).indices.size() / 3; };
  EXPECT_GT(triangles("white duck"), triangles("duck"));
}

TEST_F(ModelFileTest, OnlyWhatChangedIsBakedAgain) {
  Bake(kDuck);
  const std::string before = Text("models.bin");
  const clay::Baked again = Bake(kDuck);
  // A second run over the same recipe finds everything up to date, and the file keeps its exact
  // bytes.
  EXPECT_EQ(again.freshShapes + again.freshIcons, 0u);
  EXPECT_EQ(Text("models.bin"), before);

  const clay::Baked repainted = Bake(Replaced(kDuck, "#FFFFFF", "#3A3540"));
  // Colours belong to the model and not to its shape, so a new coat costs one icon and no baking.
  EXPECT_EQ(repainted.freshShapes, 0u);
  EXPECT_EQ(repainted.freshIcons, 1u);

  Bake(Replaced(kDuck, "white duck", "black duck"));
  // After a renaming the icon of the old name must go, or it would stay behind without a model.
  EXPECT_FALSE(fs::exists(folder / "icons" / "white duck.png"));
  EXPECT_TRUE(fs::exists(folder / "icons" / "black duck.png"));

  // Half a file can't serve as a source for reuse: the shape both ducks share is baked once more
  // instead of the run failing.
  File("models.bin", before.substr(0, before.size() / 2));
  EXPECT_EQ(Bake(kDuck).freshShapes, 1u);
}

TEST_F(ModelFileTest, DamagedFilesAreRefused) {
  Bake(kDuck);
  const std::string whole = Text("models.bin");
  // Tries each length up to 8 and then growing steps (8, 10, 12, 14), which covers the tables at
  // the front closely without loading the file for every byte.
  for (size_t size = 0; size < whole.size(); size += 1 + size / 8)
    EXPECT_THROW(ModelFile(File("cut.bin", whole.substr(0, size))), std::runtime_error) << size;

  // Whatever a byte of the tables becomes, all that can still be read lies inside the file.
  for (size_t i = 0; i < 200; i++) {
    std::string broken = whole;
    // Flips all eight bits, so the byte is certain to differ.
    broken[i] = static_cast<char>(broken[i] ^ 0xFF);
    try {
      const ModelFile file(File("broken.bin", broken));
      size_t sum = 0;
      for (const auto& m : file.Models()) {
        // Either loading throws, or each index can be followed to its vertex and paint. The sum
        // makes use of what is read.
        const auto& shape = file.ShapeOf(m);
        for (uint16_t k : shape.indices) sum += m.paints[shape.vertices[k].paint].r;
        for (uint16_t k : shape.shadowIndices) sum += static_cast<size_t>(shape.shadowVertices[k].x);
      }
      EXPECT_GT(sum, 0u);
    } catch (const std::runtime_error&) {
    }
  }
}

}   // namespace
