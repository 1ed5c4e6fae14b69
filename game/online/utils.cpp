/*
 * Gives the online code its times, week comparison and login providers. TimeServer counts on from
 * the server's time of the last sign-in, while the times in Utils follow the device's clock or are
 * left for the server to fill in.
 */
#include "game/online/utils.h"

#include "engine/time/time.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/sign_in/login_providers.h"
#include "services/documents/documents.h"

DateTime SocialServices::TimeServer::CurrentTime() {
  if (!LoginManager::IsLoggedIn()) return Time::Now();
  // In milliseconds: 1500 becomes 1.5 seconds. If the app had run 40 seconds at sign-in and has
  // run 100 now, 60 are added.
  const int64_t signedIn = (*LoginManager::CurrentUser)->LastSignInTimestamp;
  const TimeSpan sinceEpoch{signedIn * (TimeSpan::kPerSecond / 1000)};
  return (DateTime::FromUnix(0) + sinceEpoch).AddSeconds(Time::Real() - static_cast<double>(OffsetTime.Get())).ToLocal();
}
int64_t SocialServices::TimeServer::GetTTL(int hours) { return Utils::ConvertDateTimeToLong(CurrentTime()) + int64_t(hours) * 3600; }

int64_t Utils::CurrentTime() { return Time::UtcNow().UnixSeconds(); }
Value Utils::CurrentFirestoreTimestamp() { return ServerTime(); }
DateTime Utils::CurrentFirestoreLocalTimestamp() { return Time::UtcNow(); }
DateTime Utils::ConvertToFirestoreTimestamp(const Value& value) { return value.Is<DateTime>() ? value.Get<DateTime>() : Time::UtcNow(); }

bool Utils::AreDatesInSameWeek(DateTime a, DateTime b) {
  // Sunday is day 0 and moves on to the next day, Wednesday (3) goes back two and Saturday (6)
  // five, so all three land on the same Monday. Date drops the time of day.
  const auto monday = [](DateTime date) { return date.AddDays(1 - static_cast<int>(date.DayOfWeek())).Date(); };
  return monday(a) == monday(b);
}

std::shared_ptr<ILoginProvider> Utils::GetLoginProvider(SignInType type) {
  switch (type) {
    case SignInType::Facebook: return std::make_shared<FacebookLogin>();
    case SignInType::Apple: return std::make_shared<AppleLogin>();
    case SignInType::GameCenter: return std::make_shared<GameCenterLogin>();
    case SignInType::Google: return std::make_shared<GoogleLogin>();
    default: return nullptr;
  }
}
