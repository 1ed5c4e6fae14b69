/*
 * Puts plain functions before one StoreFile, which is created at first use. Reads and writes touch
 * only its state in memory, where changed keys are marked; the frame's Commit stage brings the
 * marked ones to the disk. Leaving the app commits too and then refreshes the spare copy.
 */
#include "engine/device/store.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/device/store_file.h"
#include "engine/scene/frame.h"

namespace {

using Entry = StoreFile::Entry;

std::unique_ptr<StoreFile> open;
int together = 0;   // how deep

StoreFile& File() {
  if (!open) open = std::make_unique<StoreFile>();
  return *open;
}
StoreFile::State& Data() { return File().state; }

template <class T>
T Get(const std::string& key, T otherwise) {
  const auto found = Data().entries.find(key);
  if (found == Data().entries.end()) return otherwise;
  // Null when the entry holds another type, hence the default.
  const T* value = std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

void Set(const std::string& key, Entry value) {
  const auto [entry, isNew] = Data().entries.try_emplace(key, value);
  // An equal value isn't marked, so setting it every frame costs no disk write. Entries compare
  // with their type: int 1 over float 1 is a change.
  if (!isNew && entry->second == value) return;
  entry->second = std::move(value);
  Data().changed.insert(key);
}

const bool commits = (Frame::Add(Frame::Stage::Commit,
                                 [] {
                                   // Doesn't go through File(), so a frame that never needed the
                                   // store doesn't open it.
                                   if (open) open->Commit();
                                 }),
                      Frame::OnAway([](bool away) {
                        if (away && open && open->Commit()) open->KeepSpare();
                      }),
                      true);

}   // namespace

int Store::GetInt(const std::string& key, int otherwise) { return Get(key, otherwise); }
float Store::GetFloat(const std::string& key, float otherwise) { return Get(key, otherwise); }
std::string Store::GetText(const std::string& key, std::string otherwise) { return Get(key, std::move(otherwise)); }
void Store::SetInt(const std::string& key, int value) { Set(key, value); }
void Store::SetFloat(const std::string& key, float value) { Set(key, value); }
void Store::SetText(const std::string& key, std::string value) { Set(key, std::move(value)); }
bool Store::Has(const std::string& key) { return Data().entries.contains(key); }
void Store::Delete(const std::string& key) {
  // A marked key without an entry tells the commit to delete its row.
  if (Data().entries.erase(key)) Data().changed.insert(key);
}
void Store::DeleteAll() {
  Data().entries.clear();
  // The wipe covers all earlier marks. Keys set afterwards are marked again and are written after
  // the wipe.
  Data().changed.clear();
  Data().wiped = true;
}
// Refused inside Together, as it would put half of the work on the disk.
bool Store::Save() { return !together && File().Save(); }

void Store::Together(const std::function<void()>& work) {
  // The copy also holds the marks, waiting files and wipe flag, so taking back leaves nothing to
  // commit from the failed work. Nested calls each go back to their own start.
  const StoreFile::State before = Data();   // a few hundred entries
  together++;
  try {
    work();
  } catch (...) {
    together--;
    Data() = before;
    throw;
  }
  together--;
}

std::optional<std::string> Store::ReadFile(const std::string& name) { return File().ReadFile(name); }
void Store::WriteFile(const std::string& name, std::string bytes) { Data().files[name] = std::move(bytes); }
void Store::DeleteFile(const std::string& name) { Data().files[name] = std::nullopt; }

std::vector<std::string> Store::Keys() {
  std::vector<std::string> keys;
  for (const auto& [key, entry] : Data().entries) keys.push_back(key);
  std::sort(keys.begin(), keys.end());
  return keys;
}

std::string Store::TypeOf(const std::string& key) {
  // In the order of Entry's alternatives, since index() picks the name.
  constexpr const char* kTypes[] = {"int", "float", "text"};
  const auto found = Data().entries.find(key);
  return found == Data().entries.end() ? "" : kTypes[found->second.index()];
}

bool Store::IsReachable() { return File().IsOpen(); }
// The destructor commits what is still marked.
void Store::Close() { open = nullptr; }
void Store::Kill() { File().Kill(); }
