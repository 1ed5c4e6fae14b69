/*
 * Shows a player's picture and frame from a code, a ready image, a player's info or a profile map.
 * With IsMine set, both components draw the default first, then the loaded document, and draw
 * again after each successful profile update. Pictures may arrive late, so the avatar remembers
 * its last request in currentCode and drops answers to older ones. Frames are pooled nodes,
 * exchanged only when the code changes.
 */
#include "game/social/profiles/avatar_item.h"

#include "engine/scene/follow.h"
#include "game/online/social_listener.h"
#include "game/online/user_manager.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_utils.h"
#include "game/social/kit/ss_pool_manager.h"
#include "game/social/profiles/social_profile_manager.h"

DESCRIBE(AvatarItem, FIELDS(IsMine, _image))
DESCRIBE(FrameItem, FIELDS(IsMine, _item))

namespace {

constexpr int kPixels = 128;

// The player's document, as soon as there is one.
template <class T, class F>
void WhenKnown(T* view, F show) {
  // Without the manager show isn't called, and the default drawn in OnStart stays.
  if (const auto profiles = *SocialProfileManager::Instance)
    profiles->GetUserProfile("", Action<Document>([=](const Document& snapshot) { show(AdvanceUserInfo::Of(snapshot)); }).With(view));
}

}   // namespace

// ---------------------------------------------------------------- the picture

void AvatarItem::OnStart() {
  if (!IsMine) return;
  UpdateAvatar(SSAvatar::DEFAULT_CODE, "");
  WhenKnown(this, [this](const AdvanceUserInfo& me) { CheckAndUpdateAvatar(me); });
}
void AvatarItem::OnEnable() { Follow(SocialListener::OnUpdatedProfile, this, &AvatarItem::OnUpdatedProfile); }
void AvatarItem::OnUpdatedProfile(bool success) {
  if (success && IsMine) CheckAndUpdateAvatar(AdvanceUserInfo::Of(*UserManager::UserSnapshot));
}

void AvatarItem::UpdateAvatar(const Shared<Sprite>& image) {
  // Makes pending answers stale: a requested key contains at least "-", so it can't equal the
  // empty text.
  currentCode = "";
  _image->SetSprite(image);
}

SSAvatar::Callback AvatarItem::IfStillWanted(const std::string& code, const std::string& facebookUserId) {
  // The key is set while the arguments of GetIcon are built, so even an immediate answer finds it
  // in place. Code "a1" without a Facebook id gives "a1-".
  currentCode = code + "-" + facebookUserId;
  return SSAvatar::Callback([this, wanted = currentCode](const Shared<Sprite>& icon) {
           // A null icon leaves the present picture standing.
           if (icon && wanted == currentCode) _image->SetSprite(icon);
         })
      .With(this);
}

void AvatarItem::UpdateAvatar(const std::string& code, const std::string& facebookUserId) {
  SSAvatar::GetIcon(code, facebookUserId, IfStillWanted(code, facebookUserId), kPixels, kPixels);
}

void AvatarItem::CheckAndUpdateAvatar(const AdvanceUserInfo& userInfo) {
  if (!userInfo.profile || userInfo.profile->avatar.empty()) return UpdateAvatar(SSAvatar::GetAvatarDefault());
  // Two requests follow each other, and the second replaces the key. An answer to the first counts
  // only if it comes before that, or if both keys are equal, as with "a1-" for a player without a
  // Facebook id.
  UpdateAvatar(SocialProfileManager::GetAvatarCode(userInfo), "");
  SSAvatar::GetIcon(userInfo, IfStillWanted(userInfo.profile->avatar, userInfo.facebookUserId), kPixels, kPixels);
}

void AvatarItem::CheckAndUpdateAvatar(const ValueMap& profileInfo) {
  AdvanceUserInfo info;
  // A null map thus shows the default picture and doesn't leave the previous player's.
  info.profile = AdvanceUserProfileInfo{.avatar = SSAvatar::DEFAULT_CODE};
  if (profileInfo) {
    info.facebookUserId = SocialAdvanceUtils::TryGetStringValue(profileInfo, Advance::Constant::FirestoreKey::FB_USER_ID);
    info.profile->avatar = SocialProfileManager::GetAvatarCode(profileInfo);
  }
  UpdateAvatar(info.profile->avatar, "");
  SSAvatar::GetIcon(info, IfStillWanted(info.profile->avatar, info.facebookUserId), kPixels, kPixels);
}

// ---------------------------------------------------------------- the frame

void FrameItem::OnStart() {
  if (!IsMine) return;
  UpdateFrame(SSFrame::DEFAULT_CODE);
  WhenKnown(this, [this](const AdvanceUserInfo& me) { CheckAndUpdateFrame(me); });
}
void FrameItem::OnEnable() { Follow(SocialListener::OnUpdatedProfile, this, &FrameItem::OnUpdatedProfile); }
void FrameItem::OnUpdatedProfile(bool success) {
  if (success && IsMine) CheckAndUpdateFrame(AdvanceUserInfo::Of(*UserManager::UserSnapshot));
}

void FrameItem::CheckAndUpdateFrame(const AdvanceUserInfo& userInfo) { UpdateFrame(SocialProfileManager::GetFrameCode(userInfo)); }
void FrameItem::CheckAndUpdateFrame(const ValueMap& profileInfo) { UpdateFrame(SocialProfileManager::GetFrameCode(profileInfo)); }

void FrameItem::UpdateFrame(const std::string& frameCode) {
  // _frameCode starts unset, which differs from every text, so the first call gets through even
  // with an empty code.
  if (_frameCode == frameCode) return;
  _frameCode = frameCode;
  const auto pool = SSPoolManager::I();
  if (!pool) return;
  // The old frame goes before the new template is looked up: a code without a template leaves no
  // frame at all.
  for (const auto& old : _item->Children()) pool->DeSpawn(old);
  const Ref<Node> original = SSFrame::GetTemplate(frameCode);
  if (!original) return;
  const Ref<Node> frame = pool->Spawn(original, _item);
  frame->SetLocalScale({1, 1, 1});
}
