/*
 * Carries which boosters are unlocked between the tutorial records and a line of text. Init and
 * GetData read the records and write the text; SetData merges such a text in, and Update must
 * follow to bring the result back into the records.
 */
#include "game/player/boosters_unlock_status.h"

#include "game/player/tutorial_data.h"

std::optional<BoosterType> BoosterUnlockStatus::GetEnum() const {
  const auto value = TableOfEnum(BoosterType()).Find(BoosterName, false);
  return value ? std::optional(static_cast<BoosterType>(*value)) : std::nullopt;
}

void BoostersUnlockStatus::Init() {
  if (!*Instance) Instance = New<BoostersUnlockStatus>();
  for (const BoosterType type : ValuesOf<BoosterType>())
    (*Instance)->SetUnlockStatus(type, TutorialData::DidShow(BoosterTypeExtensions::GetTutorialItemEnum(type)));
}

void BoostersUnlockStatus::SetUnlockStatus(BoosterType type, bool isUnlocked) {
  // Unlocking only goes one way: merging a false into a true leaves it true, so older data can't
  // lock a booster again.
  for (BoosterUnlockStatus& status : Value)
    if (status.BoosterName == ToText(type)) return void(status.IsUnlocked |= isUnlocked);
  Value.emplace_back(type, isUnlocked);
}

bool BoostersUnlockStatus::ContainBooster(BoosterType type) const {
  return std::any_of(Value.begin(), Value.end(), [&](const auto& status) { return status.BoosterName == ToText(type); });
}

std::string BoostersUnlockStatus::GetData() const {
  Init();
  std::vector<std::string> parts;
  for (const BoosterUnlockStatus& status : Value) parts.push_back(status.ToString());
  return Join(parts, "|");
}

void BoostersUnlockStatus::SetData(const std::string& text) {
  for (const std::string& part : Split(text, "|")) {
    const auto pieces = Split(part, ",");
    // A part without exactly two pieces, with an unknown name or with an unreadable flag is
    // skipped, and the others still count.
    if (pieces.size() != 2) continue;
    const auto isUnlocked = ParseBool(pieces[1]);
    const auto type = BoosterUnlockStatus(pieces[0], false).GetEnum();
    if (type && isUnlocked) SetUnlockStatus(*type, *isUnlocked);
  }
}

void BoostersUnlockStatus::Update() const {
  // Locked boosters are passed over, so a tutorial that was already shown stays so.
  for (const BoosterUnlockStatus& status : Value)
    if (const auto type = status.GetEnum(); type && status.IsUnlocked) TutorialData::SetDidShow(BoosterTypeExtensions::GetTutorialItemEnum(*type));
}
