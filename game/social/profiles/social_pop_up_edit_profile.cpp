/*
 * Lets the player pick an avatar and a frame, previews each pick on the player's own views in the
 * popup, and saves them together. Init turns both catalogues into rows of cells; each opening
 * clears the marks, loads the profile and lets Take mark the stored entries. The rows carry
 * callbacks to the draw and pick methods, so Picker and Fill serve avatars and frames alike. Picks
 * gather in updatedProfileData and reach the profile through Save; until then a reload of the
 * profile keeps them.
 */
#include "game/social/profiles/social_pop_up_edit_profile.h"

#include "engine/scene/assets.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/online/social_listener.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/popups/ss_tool_tip.h"
#include "game/social/profiles/avatar_item.h"
#include "game/social/profiles/social_profile_manager.h"

DESCRIBE(SocialPopUpEditProfile,
         FIELDS(_loadingPanel, _displayName, _avatarScrollview, _frameScrollview, _selectableAvatarGroup, _selectableFrameGroup,
                avatarHorizontalAmount, frameHorizontalAmount, TabButtons, TabPanels) OPERATIONS(Save, OnEditNameClicked))

using Advance::Constant;

static const Ref<SocialPopUpManager>& PopUps() { return *SocialPopUpManager::Instance; }

// ---------------------------------------------------------------- the lists

void SocialPopUpEditProfile::Picker::Reset() {
  // -1 stands for no selected cell in the row.
  for (const auto& row : rows) row->SelectingIndex = -1;
}

// The stored entry where it may be used, else the default one.
void SocialPopUpEditProfile::Picker::Mark(const ValueMap& unlocked, const std::string& stored, const std::function<bool()>& canShowFacebook) {
  // The row that holds the mark so far. It keeps the mark unique across all rows.
  Shared<SelectableGridItemData> selected;
  for (const auto& row : rows) {
    row->SelectingIndex = -1;
    for (size_t i = 0; i < row->Items.size(); i++) {
      const auto entry = row->Items[i].Get<Shared<SSProfileData>>();
      // The last row may have cells without an entry.
      if (!entry) continue;
      // Opens the lock on the copy made in Fill, so the shared catalogue keeps its own.
      if (unlocked && unlocked.Has(entry->Code) && SocialProfileManager::IsUnlocked(unlocked.Get(entry->Code))) entry->Lock.IsLocked = false;
      // A locked entry gets no mark even if it is the stored one; the default then keeps it.
      if (entry->Lock.IsLocked) continue;
      const bool isStored = entry->Code == stored, isFacebook = entry->Code == SSAvatar::FACEBOOK_CODE;
      // A stored Facebook picture is passed over while the account can't be used. The default
      // isn't marked in its place, so no avatar is.
      if (isFacebook && isStored && (selected || !canShowFacebook())) continue;
      // The default is only provisional: with default, A, B and B stored, the default is marked
      // first and the mark moves on to B. If B comes first, the default finds the mark taken.
      const bool isDefault = entry->Code == SSAvatar::DEFAULT_CODE && !selected && stored != SSAvatar::FACEBOOK_CODE;
      if (!isStored && !isDefault) continue;
      // The old mark is cleared before the new one is set, because both may lie in the same row.
      if (selected) selected->SelectingIndex = -1;
      row->SelectingIndex = static_cast<int>(i);
      selected = row;
    }
  }
  group->Refresh();
}

// Entries are stored in the cells as SSProfileData and cast back to T in the callbacks. That holds
// because each picker is filled from one catalogue. The method pointers are captured by value, as
// the rows outlive this call.
template <class T>
void SocialPopUpEditProfile::Fill(Picker& picker, const List<T>& catalogue, int inRow,
                                  void (SocialPopUpEditProfile::*draw)(Shared<T>, Ref<SelectingItem>, Ref<Node>),
                                  void (SocialPopUpEditProfile::*pick)(Shared<T>, Ref<Node>)) {
  for (const T& entry : catalogue) {
    if (entry.Code == SSAvatar::FACEBOOK_LOGIN_CODE) continue;
    // A row is full once its last cell is. With inRow 4, six entries make one full row and one
    // with two empty cells. inRow must be at least 1, since back() needs a cell.
    if (picker.rows.empty() || picker.rows.back()->Items.back()) {
      const auto row = New<SelectableGridItemData>();
      row->Items.resize(static_cast<size_t>(inRow));
      row->OnUpdate = [=, this](const Value& item, const Ref<SelectingItem>& cell, const Ref<Node>& button) {
        (this->*draw)(item.Get<Shared<SSProfileData>>().template As<T>(), cell, button);
      };
      row->OnSelect = [=, this](const Value& item, const Ref<SelectingItem>& cell, const Ref<Node>& button, bool isLocked) {
        const auto picked = item.Get<Shared<SSProfileData>>();
        // A locked cell shows its hint at the lock and picks nothing.
        if (isLocked)
          PopUps()->ShowPopUp(SocialPopUpType::ToolTip, ToolTipData{cell->LockPosition(), picked->Lock.ToolTipMsg, 0});
        else
          (this->*pick)(picked.template As<T>(), button);
      };
      row->OnSave = {this, &SocialPopUpEditProfile::Save};
      // HasFacebook() is asked at each attempt, not when the row is built, so signing in later
      // takes effect without new rows.
      row->canSelect = [this](const Value& item) { return item.Get<Shared<SSProfileData>>()->Code != SSAvatar::FACEBOOK_CODE || HasFacebook(); };
      picker.rows.push_back(row);
    }
    const auto copy = New<T>(entry);   // with a lock of its own
    // The Facebook entry starts unlocked even if the catalogue locks it; what it needs is a
    // sign-in, which canSelect and PickAvatar see to.
    copy->Lock.IsLocked = copy->Lock.DefaultLocked && copy->Code != SSAvatar::FACEBOOK_CODE;
    // There is a free cell, as a full last row has just been followed by a new one; the search
    // can't run off the end.
    auto& items = picker.rows.back()->Items;
    *std::find_if(items.begin(), items.end(), [](const Value& item) { return !item; }) = Value(Shared<SSProfileData>(copy));
  }
  for (const auto& row : picker.rows) picker.list->AddItemData(row);
  picker.group->Init();
}

void SocialPopUpEditProfile::Init() {
  const auto settings = SSLoginSetting::I();
  // The pickers get their list and group first, and the lists their templates, because Fill adds
  // rows to the list and starts the group.
  avatars = {_avatarScrollview, _selectableAvatarGroup, {}};
  frames = {_frameScrollview, _selectableFrameGroup, {}};
  avatars.list->Init({Assets::Load<Node>(settings->SelectableAvatarItem)});
  frames.list->Init({Assets::Load<Node>(settings->SelectableFrameItem)});
  Fill(avatars, settings->Avatars, avatarHorizontalAmount, &SocialPopUpEditProfile::DrawAvatar, &SocialPopUpEditProfile::PickAvatar);
  Fill(frames, settings->Frames, frameHorizontalAmount, &SocialPopUpEditProfile::DrawFrame, &SocialPopUpEditProfile::PickFrame);
  for (size_t i = 0; i < TabButtons.size(); i++) TabButtons[i]->onClick.Add(Action<>([this, i] { OnClickTab(static_cast<int>(i)); }).With(this));
}

void SocialPopUpEditProfile::OnClickTab(int id) {
  for (size_t i = 0; i < TabButtons.size(); i++) {
    // The open tab's button can't be pressed again. TabPanels must match TabButtons in order and
    // have at least as many entries.
    TabButtons[i]->SetInteractable(static_cast<int>(i) != id);
    TabPanels[i]->SetActive(static_cast<int>(i) == id);
  }
}

// ---------------------------------------------------------------- opening

void SocialPopUpEditProfile::OnEnter() {
  // Entering again while shown must not add the handlers twice; OnExit removes each of them once.
  if (!IsShow) {
    avatars.group->OnDeselectAll.Add(this, &SocialPopUpEditProfile::ResetAvatars);
    frames.group->OnDeselectAll.Add(this, &SocialPopUpEditProfile::ResetFrames);
    SocialListener::OnUpdatedProfile->Add(this, &SocialPopUpEditProfile::OnUpdatedProfile);
  }
  // Picks left unsaved at the last opening are dropped before the profile is loaded, or Take would
  // lay them over it.
  updatedProfileData = {};
  SocialPopUp::OnEnter();
  UpdateUI();
  OnClickTab(0);
}

void SocialPopUpEditProfile::OnExit() {
  avatars.group->OnDeselectAll.Remove(this, &SocialPopUpEditProfile::ResetAvatars);
  frames.group->OnDeselectAll.Remove(this, &SocialPopUpEditProfile::ResetFrames);
  SocialListener::OnUpdatedProfile->Remove(this, &SocialPopUpEditProfile::OnUpdatedProfile);
  SocialPopUp::OnExit();
}

void SocialPopUpEditProfile::OnUpdatedProfile(bool success) {
  if (success) UpdateUI();
}

void SocialPopUpEditProfile::UpdateUI() {
  // The marks go at once, as the profile may come later; Take sets them again and removes the
  // loading panel.
  avatars.Reset();
  frames.Reset();
  _loadingPanel->SetActive(true);
  (*SocialProfileManager::Instance)->GetUserProfile("", {this, &SocialPopUpEditProfile::Take});
}

void SocialPopUpEditProfile::Take(Document snapshot) {
  // Stored before the marking, which reads it through HasFacebook().
  _userInfo = AdvanceUserInfo::Of(snapshot);
  _displayName->UpdateValue(_userInfo.displayName);
  AdvanceUserInfo tried = _userInfo;   // a new name doesn't undo what has been picked
  // A document without a profile gets an empty one here, so that picks have a place and the
  // default entries can be marked.
  auto& profile = tried.profile ? *tried.profile : tried.profile.emplace();
  if (updatedProfileData.Has(Constant::FirestoreKey::AVATAR)) profile.avatar = updatedProfileData.Get(Constant::FirestoreKey::AVATAR).Text();
  if (updatedProfileData.Has(Constant::FirestoreKey::FRAME)) profile.frame = updatedProfileData.Get(Constant::FirestoreKey::FRAME).Text();
  const auto canShowFacebook = [this] { return HasFacebook(); };
  avatars.Mark(profile.unlockedAvatars, profile.avatar, canShowFacebook);
  frames.Mark(profile.unlockedFrames, profile.frame, canShowFacebook);
  // Hidden views are included, so that one on the inactive tab is right when its panel opens.
  for (const auto& avatar : GetNode()->AllBelow<AvatarItem>(Node::Hidden::Included))
    if (avatar->IsMine) avatar->CheckAndUpdateAvatar(tried);
  for (const auto& frame : GetNode()->AllBelow<FrameItem>(Node::Hidden::Included))
    if (frame->IsMine) frame->CheckAndUpdateFrame(tried);
  _loadingPanel->SetActive(false);
}

bool SocialPopUpEditProfile::HasFacebook() const {
  // The id stays in the document after a logout from Facebook, so it doesn't suffice alone.
  return !_userInfo.facebookUserId.empty() && !SocialLoginButtonManager::GetDidLogoutProvider(SignInType::Facebook);
}

// ---------------------------------------------------------------- choosing

void SocialPopUpEditProfile::DrawAvatar(Shared<SSAvatar> avatar, Ref<SelectingItem> cell, Ref<Node> button) {
  cell->SetLockedItem(avatar->Lock.IsLocked);
  const auto picture = button->Find("Avatar")->Get<Image>();
  // The Facebook cell starts with the sign-in picture; the player's own is requested over it when
  // the account can be used.
  picture->SetSprite(avatar->IsFacebook() ? SSAvatar::FacebookLoginAvatar() : avatar->Icon);
  if (avatar->IsFacebook() && HasFacebook()) SSAvatar::SetFacebookIcon(_userInfo.facebookUserId, picture);
}

void SocialPopUpEditProfile::DrawFrame(Shared<SSFrame> frame, Ref<SelectingItem> cell, Ref<Node> button) {
  cell->SetLockedItem(frame->Lock.IsLocked);
  if (const auto view = button->TryGetBelow<FrameItem>(Node::Hidden::Included)) view->UpdateFrame(frame->Code);
}

void SocialPopUpEditProfile::PickAvatar(Shared<SSAvatar> avatar, Ref<Node> button) {
  // Starts the sign-in and records no pick, so Save has nothing to send from this click.
  if (avatar->IsFacebook() && !HasFacebook()) return SocialLoginButtonManager::Instance->Get()->OnSignInClicked(Get<AvatarFacebookLogin>());
  // Replaces an earlier pick: Save sends the last one.
  updatedProfileData.Set(Constant::FirestoreKey::AVATAR, avatar->Code);
  for (const auto& view : GetNode()->AllBelow<AvatarItem>())
    if (view->IsMine) view->UpdateAvatar(button->Find("Avatar")->Get<Image>()->Sprite());
}

void SocialPopUpEditProfile::PickFrame(Shared<SSFrame> frame, Ref<Node> /*button*/) {
  updatedProfileData.Set(Constant::FirestoreKey::FRAME, frame->Code);
  for (const auto& view : GetNode()->AllBelow<FrameItem>())
    if (view->IsMine) view->UpdateFrame(frame->Code);
}

void SocialPopUpEditProfile::Save() {
  // Without a pick nothing is sent and the popup stays open.
  if (updatedProfileData.Empty()) return;
  // The picks are moved out as they are sent: a second Save finds none, and a reload after the
  // update shows what the profile holds.
  PopUps()->ShowLoading("Loading...", 15);
  (*SocialProfileManager::Instance)->UpdateProfile(std::exchange(updatedProfileData, ValueMap()), Action<bool>([this](bool success) {
                                                                                                    PopUps()->HideLoading(
                                                                                                        success ? Constant::Message::SUCCESS
                                                                                                                : Constant::Message::FAIL);
                                                                                                    // Closes after a failure too; the picks aren't kept
                                                                                                    // for another try.
                                                                                                    OnClickClose();
                                                                                                  }).With(this));
}

void SocialPopUpEditProfile::OnEditNameClicked() { PopUps()->ShowPopUp(SocialPopUpType::SetUpProfile); }
