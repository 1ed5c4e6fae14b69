/*
 * Logs each tap asked for, except None_, until TakePlayed hands the log over; a full log is
 * emptied before the next entry.
 */
#include "engine/audio/haptics.h"

#include "engine/base/base.h"

namespace {
constexpr size_t kMostRemembered = 1000;
Static<std::vector<HapticKind>> played;
}   // namespace

void Haptics::Play(HapticKind kind) {
  if (kind == HapticKind::None_) return;
  if (played->size() == kMostRemembered) played->clear();
  played->push_back(kind);
}

std::vector<HapticKind> Haptics::TakePlayed() { return std::exchange(*played, {}); }
