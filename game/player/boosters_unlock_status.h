#pragma once

#include "game/player/booster_type.h"

struct BoosterUnlockStatus {
  std::string BoosterName;   // as the enumeration spells it
  bool IsUnlocked = false;

  BoosterUnlockStatus(std::string name, bool isUnlocked) : BoosterName(std::move(name)), IsUnlocked(isUnlocked) {}
  BoosterUnlockStatus(BoosterType type, bool isUnlocked) : BoosterUnlockStatus(ToText(type), isUnlocked) {}
  std::optional<BoosterType> GetEnum() const;                                       // none when the name is no booster's
  std::string ToString() const { return BoosterName + "," + ToText(IsUnlocked); }   // "Hint,True"
};

// Which boosters the player has met, as it travels with the account: what another device knew becomes known here.
// A flag only ever goes on.
class BoostersUnlockStatus {
 public:
  inline static Static<Shared<BoostersUnlockStatus>> Instance;   // none until Init
  static void Init();                                            // from the tutorials that were shown

  void SetUnlockStatus(BoosterType type, bool isUnlocked);
  bool ContainBooster(BoosterType type) const;
  std::string GetData() const;             // "Freeze,True|Hint,False|..."
  void SetData(const std::string& text);   // broken parts are skipped
  void Update() const;                     // marks the tutorials of all that are unlocked
  void LogValue() const {}

  std::vector<BoosterUnlockStatus> Value;
};
