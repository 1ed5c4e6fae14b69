#pragma once

#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "game/online/screens/login_buttons.h"
#include "game/social/kit/popups/notice_guild.h"
#include "game/social/kit/popups/social_pop_up_manager.h"

// The player's name and country. The first names on a device are free, later ones cost coins; the country is asked for until one is known.
class SocialPopUpSetUpProfile : public SocialPopUp {
  COMPONENT(SocialPopUpSetUpProfile, SocialPopUp)

 public:
  static constexpr const char* KEY_CHANGE_NAME = "SSVA_ChangeName";   // so many changes were made on this device

  SocialPopUpType PopUpType() const override { return SocialPopUpType::SetUpProfile; }
  void Init() override;
  void OnEnter() override;
  void OnClickClose() override;
  void OnClickYes() override;
  void OnKeyBack() override;
  virtual bool CheckName();
  static bool IsFreeChangeName();

 private:
  void UpdateInfo();
  void ChangeName();
  void ChangeCountry();
  void Write(const ValueMap& fields, const Action<>& onSuccess);
  void CheckCharge();
  void Done();
  const std::vector<Ref<SSLoginButton>>& LoginButtons();
  void OnDropdownValueChanged(int index);
  void OnEndEditName(std::string name);
  void OnUpdateProviderName(bool success, std::string providerName);

  Ref<Node> SetUpPanel, SignInPanel, countryDropdownParent, SaveFreePart, SaveCostPart;
  Ref<InputField> nameField;
  Ref<Dropdown> countryDropdown;
  Ref<Text> TxtCostChangeName, title;
  Ref<NoticeGuild> NoticeName, NoticeGold;
  std::vector<Ref<SSLoginButton>> _loginButtons;
  float heightWithCountry = 1090, heightWithoutCountry = 860;   // of the form
  std::string countryCode, countryBefore, lengthNotice;
  bool isFree = true;   // decided when the player confirms
  bool isWriting = false;
};
