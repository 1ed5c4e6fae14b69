#pragma once

#include "engine/ui/graphics/image.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/widgets/ss_text.h"
#include "game/social/profiles/advance_user_info.h"

class AvatarItem;
class FrameItem;

// A number of a player's profile, by its name there.
class SSProfileStat : public Component {
  COMPONENT(SSProfileStat, Component)

 public:
  void UpdateValue(const ValueMap& stats);

 private:
  std::string _statName, _defaultValue = "0";
};

// Who somebody is. It opens with a player's id, or without one for the player himself.
class SocialPopUpUserProfile : public SocialPopUp {
  COMPONENT(SocialPopUpUserProfile, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::UserProfile; }
  void ReceiveData(const Value& data) override;
  void OnEnter() override;
  void OnExit() override;
  void ShowEditProfile();
  void HideEditProfile();
  void ShowTeam();
  bool IsMine() const;
  bool IsLoading() const { return _isLoading; }
  // For who restyles the card when it tells that it is drawn.
  const Ref<Image>& GuildBadge() const { return _guildBadge; }
  const Ref<SSText>& DisplayName() const { return _displayName; }
  const Ref<SSText>& GuildName() const { return _guildName; }
  const Ref<SSText>& JoinedTime() const { return _joinedTime; }

  AdvanceUserInfo UserInfo;
  Action<> OnLoaded;   // each time a load ends

 private:
  void SetLoading(bool on);
  void UpdateUI();
  void OnUpdatedProfile(bool success);
  void Show(const Document& snapshot);
  void ShowFacts();
  void ShowGuild(const Document& team);
  void Finish();

  Ref<Node> _loadingPanel, _editProfileIcon, _guildSign;   // the last: a tap shows the team
  Ref<Image> _guildBadge;
  Ref<SSText> _displayName, _guildName, _joinedTime, _levelUser, _country;
  std::string _joinedTimeFormat = "MM/yyyy", _joinedTimeText = "{0}", _levelText = "{0}";
  float heightOwn = 1340, heightOther = 1176;   // there is nothing to edit on somebody else's
  bool _isLoading = false;
  std::string _currentUid;
  int opening = 0;   // answers to an earlier one are for another card
};
