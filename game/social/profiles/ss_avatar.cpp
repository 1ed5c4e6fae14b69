/*
 * Finds the picture for a player and hands it to a callback. The overloads for a document or a map
 * boil it down to an avatar code and a Facebook user id. With these two, the icon either comes
 * from the login settings at once or goes the way of Facebook's pictures, which are fetched, cut,
 * rounded and kept in one shared cache under the user id. What can't be found ends in a default
 * icon, which is itself null when the settings have no such avatar.
 */
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/sprite_round.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/online/sign_in/facebook_manager.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/limitation_dictionary.h"
#include "game/social/kit/social_advance_utils.h"
#include "game/social/profiles/advance_user_info.h"

namespace {

using Cache = LimitationDictionary<std::string, Shared<Sprite>>;
// Empty until the first request for a Facebook picture, because the capacity is read from the
// settings then.
Static<std::shared_ptr<Cache>> FacebookIconCached{};

Shared<Sprite> IconOf(const std::string& code) {
  const SSAvatar* avatar = SSLoginSetting::I()->FindAvatar(code);
  return avatar ? avatar->Icon : nullptr;
}

}   // namespace

Shared<Sprite> SSAvatar::DefaultAvatar() { return IconOf(DEFAULT_CODE); }
Shared<Sprite> SSAvatar::DefaultFacebookAvatar() { return IconOf(FACEBOOK_CODE); }
Shared<Sprite> SSAvatar::FacebookLoginAvatar() { return IconOf(FACEBOOK_LOGIN_CODE); }
// With avatars "a" and "b" but none called "default" this gives the icon of "a", with an empty
// list null.
Shared<Sprite> SSAvatar::GetAvatarDefault() {
  const auto settings = SSLoginSetting::I();
  if (settings->IsContainAvatar(DEFAULT_CODE)) return DefaultAvatar();
  return settings->Avatars.Empty() ? nullptr : settings->Avatars.First().Icon;
}

// ---------------------------------------------------------------- of a player

void SSAvatar::GetIcon(const AdvanceUserInfo& userInfo, const Callback& callback, int width, int height) {
  if (!callback) return;
  if (!userInfo.profile) return callback(DefaultAvatar());
  const bool isFromFacebook = !userInfo.facebookUserId.empty() && userInfo.profile->avatar == FACEBOOK_CODE;
  // After a logout on this device the profile may still say "facebook", so the placeholder is
  // shown and nothing is fetched.
  if (isFromFacebook && SocialLoginButtonManager::GetDidLogoutProvider(SignInType::Facebook)) return callback(DefaultFacebookAvatar());
  GetIcon(userInfo.profile->avatar, userInfo.facebookUserId, callback, width, height);
}

void SSAvatar::GetIcon(const ValueMap& info, const Callback& callback, int width, int height) {
  using Key = Advance::Constant::FirestoreKey;
  GetIcon(SocialAdvanceUtils::TryGetStringValue(info, Key::AVATAR), SocialAdvanceUtils::TryGetStringValue(info, Key::FB_USER_ID), callback, width,
          height);
}

void SSAvatar::GetIcon(const std::string& avatarCode, const std::string& facebookUserId, const Callback& callback, int width, int height) {
  if (!callback) return;
  if (!facebookUserId.empty() && avatarCode == FACEBOOK_CODE) return GetFacebookIcon(facebookUserId, callback, width, height);
  const auto settings = SSLoginSetting::I();
  // A known code gets its own icon even when that is null; only an unknown one falls back.
  callback(settings->IsContainAvatar(avatarCode) ? IconOf(avatarCode) : DefaultAvatar());
}

// ---------------------------------------------------------------- from Facebook

void SSAvatar::CleanFacebookIconCache() {
  if (*FacebookIconCached) (*FacebookIconCached)->Clear();
}

void SSAvatar::GetFacebookIcon(const std::string& facebookUserId, const Callback& callback, int width, int height) {
  if (!*FacebookIconCached) FacebookIconCached = std::make_shared<Cache>(SSLoginSetting::I()->FacebookAvatarCachingCapacity);
  // The fetch's callback keeps this copy, so the cache lives until the picture arrives.
  const std::shared_ptr<Cache> cache = *FacebookIconCached;
  const auto answer = [callback](const Shared<Sprite>& icon) {
    if (callback) callback(icon);
  };
  const auto facebook = FacebookManager::I();
  if (facebookUserId.empty() || !facebook) return answer(DefaultFacebookAvatar());
  if (cache->ContainsKey(facebookUserId)) return answer((*cache)[facebookUserId]);
  facebook->FetchAvatar(
      facebookUserId,
      [=](bool success, const std::string& id, const Shared<Sprite>& picture) {
        if (!success || !picture) return answer(DefaultFacebookAvatar());
        // Two requests for one player can be under way together. The second to arrive finds the id
        // taken and uses the first one's picture.
        if (!cache->ContainsKey(id))
          if (const auto icon = picture->Cut({0, 0, static_cast<float>(width), static_cast<float>(height)}, {0, 0})) cache->Add(id, Rounded(icon));
        // Looked up again because the cut may have given nothing, and then the placeholder is the
        // answer.
        answer(cache->ContainsKey(id) ? (*cache)[id] : DefaultFacebookAvatar());
      },
      width, height);
}

void SSAvatar::SetFacebookIcon(const std::string& facebookUserId, const Ref<Image>& view) {
  view->SetSprite(DefaultFacebookAvatar());
  GetFacebookIcon(
      facebookUserId,
      [view](const Shared<Sprite>& icon) {
        // The view may be gone by the time the picture comes.
        if (icon && view) view->SetSprite(icon);
      },
      128, 128);
}
