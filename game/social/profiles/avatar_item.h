#pragma once

#include "engine/ui/image.h"
#include "game/social/profiles/advance_user_info.h"

// The picture of a player, wherever one is shown: on cards, boards, in teams and chats.
class AvatarItem : public Component {
  COMPONENT(AvatarItem, Component)

 public:
  void CheckAndUpdateAvatar(Shared<AdvanceUserInfo> /*userInfo*/) {}
  void CheckAndUpdateAvatar(const ValueMap& /*profileInfo*/) {}   // the copy that boards, teams and chats keep
  void UpdateAvatar(const std::string& /*code*/, const std::string& /*facebookUserId*/) {}

  bool IsMine = true;   // follows the signed-in player by itself

 private:
  Ref<Image> _image;
};

// What goes round it.
class FrameItem : public Component {
  COMPONENT(FrameItem, Component)

 public:
  void UpdateFrame(const std::string& /*frameCode*/) {}
  void CheckAndUpdateFrame(Shared<AdvanceUserInfo> /*userInfo*/) {}
  void CheckAndUpdateFrame(const ValueMap& /*profileInfo*/) {}

  bool IsMine = true;

 private:
  Ref<Node> _item;   // where the frame is hung
};
