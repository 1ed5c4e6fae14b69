#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

// The player's key-value store: ints, floats and texts under free, case-sensitive keys.
// Writes are visible at once; those of one frame reach the disk together at its end, all or none.
// An entry asked for as another type than it has gives the default. Never stored differs from 0.
//
// It is player.db in the data folder, one table: prefs(key TEXT PRIMARY KEY, type TEXT, value). One process at a time has it.
// Each start leaves a copy, player.db.spare. A damaged file is set aside as player.db.damaged-<time>; the copy and what can
// still be read of the file take its place.
namespace Store {

int GetInt(const std::string& key, int otherwise = 0);
float GetFloat(const std::string& key, float otherwise = 0);
std::string GetText(const std::string& key, std::string otherwise = "");
void SetInt(const std::string& key, int value);
void SetFloat(const std::string& key, float value);
void SetText(const std::string& key, std::string value);

bool Has(const std::string& key);
void Delete(const std::string& key);
void DeleteAll();
bool Save();   // now, without waiting for the end of the frame; whether all is on the disk

// All writes inside count, or none: when `work` throws they are taken back, and the exception goes on.
void Together(const std::function<void()>& work);

// Files of the data folder that must agree with the entries: they are written together with what else the frame stores.
// Whatever is cut short, the next start finishes.
std::optional<std::string> ReadFile(const std::string& name);
void WriteFile(const std::string& name, std::string bytes);
void DeleteFile(const std::string& name);

std::vector<std::string> Keys();
std::string TypeOf(const std::string& key);   // "int", "float", "text", "" when there is none

// False when the file is there and can't be opened: the disk is full, or another program has it. Nothing is stored then, and
// nobody must take the player for a new one.
bool IsReachable();
void Close();   // the next call opens the file anew
void Kill();    // for tests, until Close: as if the process had ended here. What is not on the disk yet never gets there.

}   // namespace Store
