#pragma once

#include "engine/ui/graphics/image.h"
#include "game/social/profiles/advance_user_info.h"

// The picture of a player, wherever one is shown: on cards, boards, in teams and chats. One's own follows by itself; the others are told
// whom to show. Where a profile comes as a map, it is the copy that boards, teams and chats keep.
class AvatarItem : public Component {
  COMPONENT(AvatarItem, Component)

 public:
  void CheckAndUpdateAvatar(const AdvanceUserInfo& userInfo);
  void CheckAndUpdateAvatar(const ValueMap& profileInfo);
  void UpdateAvatar(const std::string& code, const std::string& facebookUserId);
  void UpdateAvatar(const Shared<Sprite>& image);

  bool IsMine = true;

 protected:
  void OnStart() override;
  void OnEnable() override;

 private:
  void OnUpdatedProfile(bool success);
  SSAvatar::Callback IfStillWanted(const std::string& code, const std::string& facebookUserId);

  Ref<Image> _image;
  std::string currentCode;   // what was asked for last: a late picture of somebody else changes nothing
};

// What goes round it.
class FrameItem : public Component {
  COMPONENT(FrameItem, Component)

 public:
  void UpdateFrame(const std::string& frameCode);
  void CheckAndUpdateFrame(const AdvanceUserInfo& userInfo);
  void CheckAndUpdateFrame(const ValueMap& profileInfo);

  bool IsMine = true;

 protected:
  void OnStart() override;
  void OnEnable() override;

 private:
  void OnUpdatedProfile(bool success);

  Ref<Node> _item;   // where the frame is hung
  std::optional<std::string> _frameCode;
};
