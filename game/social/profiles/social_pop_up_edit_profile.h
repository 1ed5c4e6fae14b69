/*
 * Declares the pop-up where the player picks a picture and a frame from two lists. Both lists go
 * through one struct, Picker, and one template, Fill, so that what differs between them is passed
 * in: the catalogue, the number per row, and the methods that draw a cell and take a pick.
 */
#pragma once

#include "game/online/screens/login_buttons.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/lists/selectable_grid_item.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/widgets/ss_text.h"
#include "game/social/profiles/advance_user_info.h"

// The player's look: a picture and a frame, tried on at once and saved together.
class SocialPopUpEditProfile : public SocialPopUp {
  COMPONENT(SocialPopUpEditProfile, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::EditProfile; }
  void Init() override;
  void OnEnter() override;
  void OnExit() override;
  void OnClickTab(int id);
  void Save();
  void OnEditNameClicked();

 private:
  // One of the two lists: its rows, and what of the profile it changes.
  struct Picker {
    Ref<InfiniteScrollRect> list;
    Ref<SelectableGroup> group;
    std::vector<Shared<SelectableGridItemData>> rows;
    void Reset();
    // The Facebook question comes as a function, not as a bool, which lets Mark put it at the
    // moment it needs the answer.
    void Mark(const ValueMap& unlocked, const std::string& stored, const std::function<bool()>& canShowFacebook);
  };
  // The member pointers tie a catalogue to its handlers: with T as SSAvatar, DrawAvatar and
  // PickAvatar fit, with SSFrame, DrawFrame and PickFrame do. Handing the frame methods to the
  // avatar catalogue does not compile.
  template <class T>
  void Fill(Picker& picker, const List<T>& catalogue, int inRow, void (SocialPopUpEditProfile::*draw)(Shared<T>, Ref<SelectingItem>, Ref<Node>),
            void (SocialPopUpEditProfile::*pick)(Shared<T>, Ref<Node>));

  void OnUpdatedProfile(bool success);
  void UpdateUI();
  void Take(Document snapshot);
  void DrawAvatar(Shared<SSAvatar> avatar, Ref<SelectingItem> cell, Ref<Node> button);
  void DrawFrame(Shared<SSFrame> frame, Ref<SelectingItem> cell, Ref<Node> button);
  void PickAvatar(Shared<SSAvatar> avatar, Ref<Node> button);
  void PickFrame(Shared<SSFrame> frame, Ref<Node> button);
  bool HasFacebook() const;   // linked, and not logged out of
  void ResetAvatars() { avatars.Reset(); }
  void ResetFrames() { frames.Reset(); }

  Ref<Node> _loadingPanel;
  Ref<SSText> _displayName;
  Ref<InfiniteScrollRect> _avatarScrollview, _frameScrollview;
  Ref<SelectableGroup> _selectableAvatarGroup, _selectableFrameGroup;
  int avatarHorizontalAmount = 5, frameHorizontalAmount = 5;
  std::vector<Ref<Button>> TabButtons;
  std::vector<Ref<Node>> TabPanels;

  Picker avatars, frames;
  AdvanceUserInfo _userInfo;
  ValueMap updatedProfileData;   // picked, not yet saved
};
