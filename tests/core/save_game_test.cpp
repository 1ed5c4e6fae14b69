/*
 * Follows a record from its owner into the save file and back. The keeper hands out its number as
 * data and holds whatever text a load gives it, so a test compares the JSON itself. Saving does
 * not touch the disk at once: the file appears when a frame commits it, which is why Frames stands
 * between a save and a look at the file. Packing of texts is tested apart, at the end.
 */
#include "engine/device/files.h"
#include "engine/device/store.h"
#include "game/core/saves/save_game_manager.h"
#include "game/core/saves/string_compression.h"
#include "tests/rig/rig.h"

namespace {

class Keeper : public Component, public ISaveData {
  COMPONENT(Keeper, Component)

 public:
  Value GetData() override { return ValueMap{{"watched", watched}}; }
  void SetData(const std::string& next) override {
    // Throws before the text is assigned, so a broken keeper keeps what it had.
    if (isBroken) throw std::runtime_error("a broken record");
    text = next;
  }
  void RegisterSaveData() override { SaveGameManager::I()->RegisterMandatoryData("ads", this); }
  bool DataChanged() const override { return changed; }
  void SetDataChanged(bool next) override { changed = next; }

  int watched = 0;
  bool changed = false, isBroken = false;
  // Differs from the empty text on purpose: when nothing is stored, Loaded gives "", which shows
  // that the load did reach SetData.
  std::string text = "untouched";
};
DESCRIBE(Keeper)

class SaveGameTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    keeper = Node::Make("ads")->Add<Keeper>();
    keeper->RegisterSaveData();
  }
  void Save(int watched) {
    keeper->watched = watched;
    // Without a changed record the manager writes nothing, as the first test shows.
    keeper->changed = true;
    SaveGameManager::I()->Save();
  }
  std::string Loaded() {
    SaveGameManager::I()->Load();
    return keeper->text;
  }
  const std::string file = SaveGameManager::MANDATORY_SAVE_NAME;
  Ref<Keeper> keeper;
};

}   // namespace

TEST_F(SaveGameTest, RecordsComeBackFromTheFileOrItsBackup) {
  EXPECT_EQ(Loaded(), "");
  SaveGameManager::I()->Save();
  EXPECT_FALSE(Files::Exists(file)) << "nothing has changed";

  // Two saves within one frame still count as two: the file gets 2 and its backup 1, which the
  // damaged file further down brings to light.
  Save(1);
  Save(2);
  EXPECT_FALSE(keeper->changed);
  EXPECT_FALSE(Files::Exists(file)) << "it comes with the frame's commit";
  Frames();
  EXPECT_EQ(Loaded(), R"({"watched":2})");
  // The file is packed, so the record's key can't be read in it.
  EXPECT_FALSE(Contains(*Files::Read(file), "watched"));

  ASSERT_TRUE(Files::Write(file, "cut short"));
  EXPECT_EQ(Loaded(), R"({"watched":1})");
  ExpectLogged("is damaged");
  Files::Delete(file);
  EXPECT_EQ(Loaded(), R"({"watched":1})");

  ASSERT_TRUE(Files::Write(file, "cut short"));
  Save(3);
  Frames();
  ExpectLogged("is damaged");
  EXPECT_EQ(Loaded(), R"({"watched":3})");
  Files::Delete(file);
  EXPECT_EQ(Loaded(), R"({"watched":1})") << "the damaged file replaced the good backup";

  // The file itself is already gone here, so an empty load means that the backup went too.
  EXPECT_TRUE(SaveGameManager::I()->DeleteSave(file));
  EXPECT_EQ(Loaded(), "");
}

TEST_F(SaveGameTest, ABrokenRecordCostsNoOtherItsData) {
  Save(1);
  const Ref<Keeper> broken = Node::Make("a")->Add<Keeper>();
  broken->isBroken = true;
  SaveGameManager::I()->RegisterMandatoryData("a", broken);
  EXPECT_EQ(Loaded(), R"({"watched":1})");
  ExpectLogged("a broken record");
}

TEST_F(SaveGameTest, ARecordAndTheCoinsItSpeaksOfNeverPart) {
  // Store::Kill drops what no frame has committed. Uncommitted, both fall back to 1 and 100;
  // committed, both stay at 2 and 150. A mix of the two would lose or double a reward.
  for (const bool isCommitted : {false, true}) {
    Save(1);
    Store::SetInt("coin", 100);
    Frames();
    Save(2);   // the reward was taken, and here are its coins
    Store::SetInt("coin", 150);
    if (isCommitted) Frames();
    Store::Kill();
    Restart();
    keeper = Node::Make("ads")->Add<Keeper>();
    keeper->RegisterSaveData();
    EXPECT_EQ(Loaded(), isCommitted ? R"({"watched":2})" : R"({"watched":1})");
    EXPECT_EQ(Store::GetInt("coin"), isCommitted ? 150 : 100);
  }
}

TEST_F(SaveGameTest, OwnersThatAreGoneOrNotThereYetKeepTheirRecords) {
  const Ref<Keeper> second = Node::Make("b")->Add<Keeper>();
  SaveGameManager::I()->RegisterMandatoryData("b", second);
  // Its own changed flag stays false, yet the 5 is written: one changed record has them all saved.
  second->watched = 5;
  Save(1);
  // The next saves find no owner for "b" and have to carry its stored 5 along.
  DestroyNow(second->GetNode());
  Save(2);
  Restart();   // and "b" registers late
  keeper = Node::Make("ads")->Add<Keeper>();
  keeper->RegisterSaveData();
  EXPECT_EQ(Loaded(), R"({"watched":2})");
  Save(3);
  const Ref<Keeper> late = Node::Make("b")->Add<Keeper>();
  SaveGameManager::I()->RegisterMandatoryData("b", late);
  EXPECT_EQ(Loaded(), R"({"watched":3})");
  EXPECT_EQ(late->text, R"({"watched":5})");
}

TEST_F(SaveGameTest, PackedTextsComeBackOrAreEmpty) {
  const std::string text = "Äpfel, 苹果, {\"level\":12}";
  EXPECT_EQ(StringCompression::Decode(StringCompression::Encode(text)), text);
  EXPECT_EQ(StringCompression::Encode(""), "");
  // Decode answers bad input with an empty text, while Decompress below throws on it.
  for (const char* broken : {"", "?", "aGVsbG8=", "H4sIAAAA"}) EXPECT_EQ(StringCompression::Decode(broken), "") << broken;
  EXPECT_THROW(GZipProcessor::Decompress("hello"), std::invalid_argument);
}
