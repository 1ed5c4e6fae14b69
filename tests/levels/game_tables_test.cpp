/*
 * Checks the shipped tables and models against each other, so that a wrong row fails here and not
 * in play. The tests load the real configuration, because none of them writes tables of its own,
 * and then walk through kinds, packs, levels and templates. Recipes reads the model files once and
 * tells which models only restyle another, and Shape uses that to compare kinds without their
 * colours. Load or OpenLoader has to come first in each test, since the catalogue and the level
 * records are filled there.
 */
#include "engine/render/model_renderer.h"
#include "engine/scene/element_file.h"
#include "game/levels/objects/object_data_base.h"
#include "game/levels/packs/new_pack_controller.h"
#include "tests/levels/levels_fixture.h"

// The tables and models that the game ships. An error in the log fails these tests, too.
namespace {

// A model either has parts of its own or borrows those of the model named in like, which is empty
// when the file gives none.
struct Recipe {
  std::string like;
  bool hasOwnParts;
};

const std::map<std::string, Recipe>& Recipes() {
  // The lambda runs on the first call only, so the model files are read once however many kinds
  // are looked up.
  static const auto recipes = [] {
    std::map<std::string, Recipe> found;
    for (const std::string& path : Assets::List("models"))
      for (const Element& model : ReadElementFile(*Assets::FindFile(path, {".xml"}), path).children) {
        const std::string* like = model.Find("like");
        found[*model.Find("name")] = {like ? *like : "", !model.children.empty()};
      }
    return found;
  }();
  return recipes;
}

// What a kind looks like when colours don't count.
std::string Shape(std::string model) {
  while (!Recipes().at(model).hasOwnParts) model = Recipes().at(model).like;
  // The chain of likes has to end at a model with parts of its own. A name without a recipe makes
  // at() throw, which fails the test.
  return model;
}

class GameTablesTest : public LevelsFixture {};

}   // namespace

TEST_F(GameTablesTest, EveryKindHasAModelAndAnIdOfItsOwn) {
  Load();
  std::set<std::string> ids, models;
  for (const auto& kind : ConfigManager::Instance()->ConfigObjects->GetAllConfig()) {
    EXPECT_TRUE(Recipes().contains(kind->FindObject)) << kind->UniqueID() << " needs a model '" << kind->FindObject << "'";
    // IDs are compared in lower case, because GetObjectByID ignores case and two IDs that differ
    // only in case would answer for each other.
    EXPECT_TRUE(ids.insert(ToLower(kind->ID)).second) << "twice: " << kind->ID;
    EXPECT_TRUE(models.insert(kind->FindObject).second) << "two kinds look like " << kind->FindObject;
  }
  for (const char* id : {"Pack00_2_airplane", "Pack00_4_apple", "Pack00_19_frog"}) EXPECT_TRUE(Catalogue().GetObjectByUniqueID(id)) << id;
  // The single hidden box record is wrapped in a list so that one loop can check it together with
  // the weekly pack.
  for (const auto& special : {ObjectLoader::WeeklyChallengePack, ObjectLoader::Objects{ObjectLoader::HiddenBoxObjectData}})
    for (const auto& record : special) EXPECT_TRUE(Catalogue().GetObjectByUniqueID(record->UniqueID())) << record->UniqueID();
  for (const auto type : ValuesOf<SSObjectType>())
    if (type != SSObjectType::None)
      EXPECT_EQ(Catalogue().GetObjectByUniqueID(SpecialObjectManager::BoosterObjectsUID(type))->SpecialObjectType, type) << ToText(type);
}

TEST_F(GameTablesTest, PacksHoldEightKindsThatDifferByMoreThanColour) {
  Load();
  auto packs = NewPackController::packNames;
  for (const char* season : {"Halloween_2021", "Christmas_2021", "DinosaurPack", "Birthday", "Halloween_2023", "Christmas_2023"})
    packs.push_back(season);
  for (const char* pack : {"Pack00", "A", "B", "C", "D", "PackEggs", "PackButterflies1", "PackButterflies2", "PackButterflies3"})
    packs.push_back(pack);
  // The position in the list decides how strict the check is: the first 123 packs need exactly
  // eight kinds, those after them at least one. Packs added to the list must therefore keep this
  // order in mind.
  for (size_t i = 0; i < packs.size(); i++) {
    const auto kinds = Catalogue().GetObjectsByPackedName(packs[i]);
    if (i < 123) EXPECT_EQ(kinds.Count(), 8) << packs[i];
    EXPECT_FALSE(kinds.Empty()) << packs[i];
    std::set<std::string> shapes;
    for (const auto& kind : kinds)
      EXPECT_TRUE(shapes.insert(Shape(kind->FindObject)).second) << packs[i] << " has two of the shape " << kind->FindObject;
  }
}

TEST_F(GameTablesTest, NoLevelIsImpossibleByItsNumbers) {
  Load();
  const auto rows = ConfigManager::Instance()->ConfigLevels->GetAllConfig();
  // Index of the first row whose prefix is From, so at least 300 rows have to come before the part
  // that repeats.
  const int repeated = rows.FindIndex([](const auto& row) { return row->ELevelPrefix() == ConfigLevelPrefix::From; });
  EXPECT_GE(repeated, 300);
  std::set<std::string> seen;
  for (int i = 0; i < rows.Count(); i++) {
    const LevelBean level(*rows[i]);
    // Rows must be numbered without gaps, starting from 1.
    EXPECT_EQ(level.Level, i + 1);
    // A pair stands for three objects here. A normal level with 40 pairs has 120 objects and needs
    // at least 120 * 1.6 = 192 seconds, a hard one 120 seconds. The casts keep the fraction that
    // an integer division would drop.
    const float secondsPerObject = static_cast<float>(level.Time) / static_cast<float>(level.TotalPair * 3);
    const bool isHard = level.Difficulty != LevelDifficulty::Normal;
    EXPECT_GE(secondsPerObject, level.TotalPair < 40 ? 0.85f : isHard ? 1.0f : 1.6f) << level.Level;   // combos earn more time
    EXPECT_TRUE(level.TotalPair >= 10 && level.TotalPair <= 80) << level.Level;
    EXPECT_LE(level.HiddenPercent, 20) << level.Level;
    if (level.LevelType == ConfigLevelType::Loop) EXPECT_TRUE(level.PoolSize >= 8 && level.MaxLoop >= 2) << level.Level;
    EXPECT_EQ(level.Difficulty != LevelDifficulty::Normal, level.FirstTryReward > 1) << level.Level;
    // From level 11 on, numbers ending in 0, 1 or 2 may carry no tag: 21 % 10 is 1 and would fail,
    // 23 passes.
    if (i >= 10 && !level.Tag.empty()) EXPECT_GT(level.Level % 10, 2) << "a new pack takes the place of the theme of level " << level.Level;
    for (const auto& [type, quantity] : level.SpecialObjectType) EXPECT_TRUE(type != SSObjectType::None && quantity > 0) << level.Level;
    seen.insert(ToText(level.LevelType));
    seen.insert(ToText(level.Difficulty));
    if (level.HiddenPercent > 0) seen.insert("hidden boxes");
  }
  // The sets must be equal, so a type or difficulty that no row uses fails as surely as an
  // unexpected one. Normal is the text of both a type and a difficulty and appears once.
  EXPECT_EQ(seen, (std::set<std::string>{"Normal", "Unique", "Loop", "Hard", "Super", "hidden boxes"}));
}

TEST_F(GameTablesTest, ANewPlayersPacksFillEveryLevel) {
  OpenLoader();
  for (int number = 1; number <= 450; number++) {
    // The stored level counts from 0, the records from 1.
    GameData::SetCurrentLevel(number - 1);
    const auto record = Levels().GetBean(number);
    const auto kinds = Levels().GetLevelData(number).mGObject;
    // A loop level draws its kinds from a pool and repeats them, so the pool size is the number of
    // different kinds to expect, not the total.
    const int wanted = record->LevelType == ConfigLevelType::Loop ? record->PoolSize : record->TotalPair;
    EXPECT_EQ(kinds.Count(), wanted) << number;
    EXPECT_EQ(std::set(kinds.All().begin(), kinds.All().end()).size(), static_cast<size_t>(wanted)) << "a kind comes twice in level " << number;
  }
  EXPECT_GE(ObjectLoader::I()->SpecialPack()->Packs.at(4).ObjectDatas.Count(), 50);
}

TEST_F(GameTablesTest, KindsShareOneTemplateThatShowsTheirModel) {
  Load();
  const auto apple = ObjectLoader::LoadSceneObjectTemplate(Catalogue().GetObjectByUniqueID("Pack00_4_apple"));
  EXPECT_EQ(apple->Name(), "4_apple");
  EXPECT_EQ(Clone(apple)->TryGetBelow<ModelRenderer>()->Model(), "apple");
  // The same node comes back, not a copy, which is why the line above clones it before looking at
  // the model.
  EXPECT_EQ(ObjectLoader::Load<Node>("4_apple"), apple);
  EXPECT_FALSE(ObjectLoader::Load<Node>("no such thing"));

  const auto weekly = ObjectLoader::WeeklyChallengePack[3];
  EXPECT_EQ(ObjectLoader::FindWeeklyChallengeObjectData(ObjectLoader::LoadSceneObjectTemplate(weekly)), weekly);
  // A fresh node with the right name is not enough: the lookup accepts the template itself.
  EXPECT_FALSE(ObjectLoader::FindWeeklyChallengeObjectData(Node::Make(weekly->ID)));
}

TEST_F(GameTablesTest, TheDatabaseNumbersTheTemplatesOfAllPacks) {
  Load();
  const auto database = ObjectDataBase::I();
  EXPECT_EQ(ObjectDataBase::packNames.size(), 95u);
  EXPECT_EQ(database->GetTemplate("object_0"), ObjectLoader::Load<Node>("1_umbrella"));
  // As many ids as objects, so no template is left without an id and no two share one entry.
  EXPECT_EQ(database->ObjectIds().size(), database->Objects().size());
  const auto weekly = ObjectLoader::WeeklyChallengePack[0];
  EXPECT_TRUE(database->IsWeeklyChallengeTemplate(database->GetTemplate(weekly->ID)));
  EXPECT_FALSE(database->GetTemplate("nothing"));
}
