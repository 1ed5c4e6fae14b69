#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"

struct ILoginProvider;

namespace SocialServices {

// A clock that the player can't move: the server's time of the last sign-in, and how long the app has run since.
struct TimeServer {
  inline static Static<int64_t> OffsetTime{int64_t(0)};   // seconds the app had run at the last sign-in
  static DateTime CurrentTime();                          // local
  static int64_t GetTTL(int hours);                       // Unix seconds
};

}   // namespace SocialServices

// Times as the backend keeps them: its timestamps are universal dates.
struct Utils {
  static int64_t CurrentTime();               // Unix seconds by the device's clock
  static Value CurrentFirestoreTimestamp();   // as a field: the server's time of the write
  static DateTime CurrentFirestoreLocalTimestamp();
  static int64_t ConvertFirestoreTimestampToLong(DateTime timestamp) { return timestamp.UnixSeconds(); }
  static DateTime ConvertToFirestoreTimestamp(int64_t seconds) { return DateTime::FromUnix(seconds); }
  static DateTime ConvertToFirestoreTimestamp(const Value& value);   // what is no timestamp becomes now
  static int64_t ConvertDateTimeToLong(DateTime date) { return date.ToUniversal().UnixSeconds(); }
  static DateTime ConvertLongToDateTime(int64_t seconds) { return DateTime::FromUnix(seconds).ToLocal(); }
  static bool AreDatesInSameWeek(DateTime a, DateTime b);                     // from Sunday to Saturday
  static std::shared_ptr<ILoginProvider> GetLoginProvider(SignInType type);   // none for Anonymous and Guest
};
