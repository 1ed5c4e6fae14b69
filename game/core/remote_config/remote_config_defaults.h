#pragma once

// The built-in texts of remote configuration that are too long to stand among its fields.
namespace RemoteConfigDefaults {

extern const char* const kEventOffer;
extern const char* const kConfigLevelSetting;
extern const char* const kCustomLevel;     // sizes and times of levels, by level band
extern const char* const kAdValueRanges;   // 65 ascending numbers

}   // namespace RemoteConfigDefaults
