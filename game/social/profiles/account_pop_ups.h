#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "game/social/kit/popups/social_pop_up_manager.h"

class AvatarItem;

// What the sign-in with a provider ends in, and the deletion of an account.

#define PLAIN_POP_UP(Class, Base, Type)                                          \
  class Class : public Base {                                                    \
    COMPONENT(Class, Base)                                                       \
   public:                                                                       \
    SocialPopUpType PopUpType() const override { return SocialPopUpType::Type; } \
  };

PLAIN_POP_UP(SocialPopUpLoginFailedFB, SocialPopUp, LoginFailedFB)
PLAIN_POP_UP(SocialPopUpLoginFailedApple, SocialPopUp, LoginFailedApple)
PLAIN_POP_UP(SocialPopUpLoginFailedGoogle, SocialPopUp, LoginFailedGoogle)

// The account has another account of that provider already: a new one?
class SocialPopUpNewAccount : public SocialPopUp {
  COMPONENT(SocialPopUpNewAccount, SocialPopUp)

 public:
  void OnClickYes() override;
  void OnClickClose() override;   // ends in the provider's failure popup
};
PLAIN_POP_UP(SocialPopUpNewAccountFB, SocialPopUpNewAccount, NewAccountFB)
PLAIN_POP_UP(SocialPopUpNewAccountApple, SocialPopUpNewAccount, NewAccountApple)
PLAIN_POP_UP(SocialPopUpNewAccountGoogle, SocialPopUpNewAccount, NewAccountGoogle)

#undef PLAIN_POP_UP

struct SwitchAccountData {
  std::string Name;
  int Level = 0;
  ValueMap Profile;   // for the portrait
};

// The provider's account belongs to another player: change to that one?
class SocialPopUpSwitchAccount : public SocialPopUp {
  COMPONENT(SocialPopUpSwitchAccount, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::SwitchAccount; }
  void ReceiveData(const Value& data) override;
  void OnClickYes() override;

 private:
  Ref<Text> txtName, txtLevel;
  Ref<AvatarItem> portrait;
};

// In two steps; the second wants a word typed.
class SocialPopUpDeleteAccount : public SocialPopUp {
  COMPONENT(SocialPopUpDeleteAccount, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::DeleteAccount; }
  void Init() override;
  void OnEnter() override;
  void OnClickYes() override;
  void OnClickClose() override;
  void OnClickConfirm();

 private:
  bool IsConfirmed() const;
  Ref<Node> panelDelete, panelDeleteConfirm;
  Ref<InputField> txtConfirm;
  Ref<Button> btnConfirm;
  std::string confirmWord = "CONFIRM";
};
