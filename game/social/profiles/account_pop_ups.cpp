/*
 * Runs the popups around signing in with a provider, switching accounts and deleting an account.
 * The three new-account classes share one pair of handlers, which learn the provider from the
 * virtual PopUpType(). Deletion happens in one popup with two panels: "yes" leads from the first
 * to the second, and the typed word is checked both to enable the button and on the click itself.
 */
#include "game/social/profiles/account_pop_ups.h"

#include "game/online/user_manager.h"
#include "game/social/profiles/avatar_item.h"

DESCRIBE(SocialPopUpLoginFailedFB)
DESCRIBE(SocialPopUpLoginFailedApple)
DESCRIBE(SocialPopUpLoginFailedGoogle)
DESCRIBE(SocialPopUpNewAccount)
DESCRIBE(SocialPopUpNewAccountFB)
DESCRIBE(SocialPopUpNewAccountApple)
DESCRIBE(SocialPopUpNewAccountGoogle)
DESCRIBE(SocialPopUpSwitchAccount, FIELDS(txtName, txtLevel, portrait))
DESCRIBE(SocialPopUpDeleteAccount, FIELDS(panelDelete, panelDeleteConfirm, txtConfirm, btnConfirm, confirmWord) OPERATIONS(OnClickConfirm))

void SocialPopUpNewAccount::OnClickYes() {
  SocialPopUp::OnClickYes();
  SocialPopUpManager::Instance->Get()->HidePopUp(PopUpType());
}
void SocialPopUpNewAccount::OnClickClose() {
  SocialPopUp::OnClickClose();
  const auto type = PopUpType();
  // Google is the remaining case: any type but the FB and Apple ones leads to its failure popup.
  SocialPopUpManager::Instance->Get()->ShowPopUp(type == SocialPopUpType::NewAccountFB      ? SocialPopUpType::LoginFailedFB
                                                 : type == SocialPopUpType::NewAccountApple ? SocialPopUpType::LoginFailedApple
                                                                                            : SocialPopUpType::LoginFailedGoogle);
}

void SocialPopUpSwitchAccount::ReceiveData(const Value& data) {
  const auto account = data.Get<SwitchAccountData>();
  txtName->SetText(account.Name);
  // Without a SwitchAccountData in the value the level is left blank instead of showing a number.
  txtLevel->SetText(data.Is<SwitchAccountData>() ? ToText(account.Level) : "");
  portrait->CheckAndUpdateAvatar(account.Profile);
  portrait->Get<FrameItem>()->CheckAndUpdateFrame(account.Profile);
}
void SocialPopUpSwitchAccount::OnClickYes() {
  SocialPopUp::OnClickYes();
  SocialPopUpManager::Instance->Get()->HidePopUp(PopUpType());
}

void SocialPopUpDeleteAccount::Init() {
  txtConfirm->Placeholder()->SetText(confirmWord);
  txtConfirm->onValueChanged.Add(Action<std::string>([this](std::string) { btnConfirm->SetInteractable(IsConfirmed()); }).With(this));
}
void SocialPopUpDeleteAccount::OnEnter() {
  SocialPopUp::OnEnter();
  // Opening starts at the first step again, even if the popup was last closed at the second.
  panelDelete->SetActive(true);
  panelDeleteConfirm->SetActive(false);
}
void SocialPopUpDeleteAccount::OnClickYes() {
  // The base handler isn't called, since the popup has to stay open for the second step.
  txtConfirm->SetText("");
  btnConfirm->SetInteractable(false);
  panelDelete->SetActive(false);
  panelDeleteConfirm->SetActive(true);
}
void SocialPopUpDeleteAccount::OnClickClose() {
  UserManager::KeepAccount();
  SocialPopUp::OnClickClose();
}
// Only the typed text is upper-cased: "confirm" matches "CONFIRM", but confirmWord itself must be
// in capitals to match anything.
bool SocialPopUpDeleteAccount::IsConfirmed() const { return ToUpper(txtConfirm->GetText()) == confirmWord; }
void SocialPopUpDeleteAccount::OnClickConfirm() {
  if (!IsConfirmed()) return;
  SocialPopUpManager::Instance->Get()->ShowLoading("Deleting your account...", 35);
  UserManager::DeleteAccount();
}
