/*
 * Asks for a player's name and country and writes them to the profile. OnEnter shows either the
 * sign-in panel or the form, and the provider's answer swaps the first for the second. OnClickYes
 * sorts the confirmation: a known player with an unchanged name goes to Done or ChangeCountry,
 * anybody else through CheckName and the gold check to ChangeName. Both changes end in Write,
 * which lets one request run at a time and closes the pop-up on success. A name change also
 * charges and counts there.
 */
#include "game/social/profiles/social_pop_up_set_up_profile.h"

#include "engine/device/store.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/profile_screens.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/profiles/ss_login_setting.h"

DESCRIBE(SocialPopUpSetUpProfile, FIELDS(SetUpPanel, SignInPanel, countryDropdownParent, SaveFreePart, SaveCostPart, nameField, countryDropdown,
                                         TxtCostChangeName, title, NoticeName, NoticeGold, heightWithCountry, heightWithoutCountry))

using Advance::Constant;

namespace {

const Ref<ISocialServicesConstant>& Game() { return *ISocialServicesData::Delegate; }
void Track(const char* location) {
  if (Game()) Game()->TrackEvent(Constant::TrackingKey::SOCIAL_PROFILE_SETUP, {{"location", location}});
}
const Ref<SocialPopUpManager>& PopUps() { return *SocialPopUpManager::Instance; }

}   // namespace

// ---------------------------------------------------------------- opening

void SocialPopUpSetUpProfile::Init() {
  const auto settings = SSLoginSetting::I();
  List<std::string> names;
  for (const SSCountry& country : settings->Countries) names.Add(country.Name);
  countryDropdown->SetOptions(names);
  countryDropdown->onValueChanged.Set({this, &SocialPopUpSetUpProfile::OnDropdownValueChanged});
  nameField->onEndEdit.Set({this, &SocialPopUpSetUpProfile::OnEndEditName});
  nameField->SetCharacterLimit(settings->DisplayNameLimit);
  const auto withLimits = [&](const std::string& text) {   // templates keep words in braces for themselves: there it is {0} and {1}
    return Format(ReplaceAll(ReplaceAll(text, "{min}", "{0}"), "{max}", "{1}"), settings->DisplayNameMin, settings->DisplayNameLimit);
  };
  // Kept here because CheckName writes over the label with either this text or the one about
  // another name. With limits of 3 and 16, "{min}-{max}" first becomes "{0}-{1}" and then "3-16".
  lengthNotice = withLimits(NoticeName->GetText());
  nameField->Placeholder()->SetText(withLimits(nameField->Placeholder()->GetText()));
  NoticeName->Hide();
  NoticeGold->Hide();
  TxtCostChangeName->SetText(settings->ChangeNameFee);
}

const std::vector<Ref<SSLoginButton>>& SocialPopUpSetUpProfile::LoginButtons() {
  // Searched once and kept, hidden buttons included. A button added after a search that found some
  // is not noticed.
  if (_loginButtons.empty()) _loginButtons = GetNode()->AllBelow<SSLoginButton>(Node::Hidden::Included);
  return _loginButtons;
}

void SocialPopUpSetUpProfile::OnEnter() {
  const bool needsProvider = SocialAccountData::NeedToSignInProvider();
  SignInPanel->SetActive(needsProvider);
  SetUpPanel->SetActive(!needsProvider);
  if (needsProvider) {
    for (const auto& button : LoginButtons()) button->UpdateUI();
    const Action<bool, std::string> listener(this, &SocialPopUpSetUpProfile::OnUpdateProviderName);
    // Taken off before it is added, so that opening the pop-up again does not leave two
    // subscriptions and handle one answer twice.
    SocialAdvanceListener::LogIn::OnUpdateProviderName->Remove(listener);
    SocialAdvanceListener::LogIn::OnUpdateProviderName->Add(listener);
  }
  SaveFreePart->SetActive(IsFreeChangeName());
  SaveCostPart->SetActive(!IsFreeChangeName());
  if (title) title->SetText(SocialAccountData::UserName().empty() ? "WHO ARE YOU?" : "NEW NAME?");
  UpdateInfo();
  // Raised after UpdateInfo, so listeners find the name, the country and the size of the form
  // already set.
  SocialAdvanceListener::Profile::OnUpdateUISetUpProfile->Raise(Ref<SocialPopUpSetUpProfile>(this));
  Track("show");
  SocialPopUp::OnEnter();
}

void SocialPopUpSetUpProfile::UpdateInfo() {
  nameField->SetTextQuietly(SocialAccountData::UserName());
  countryCode = SocialAccountData::UserCountry();
  // OTHER counts as not known, so a player stored with it is asked again each time the form opens.
  const bool isKnown = countryCode != SSCountry::OTHER && SSCountry::IsContainsCode(countryCode);
  countryDropdownParent->SetActive(!isKnown);
  SetUpPanel->SetSize({SetUpPanel->Size().x, isKnown ? heightWithoutCountry : heightWithCountry});
  if (!isKnown) {
    countryCode = SSCountry::OTHER;
    const int option = countryDropdown->Options().IndexOf(SSCountry::GetNameByCode(countryCode));
    // A negative index means that OTHER's name is not among the options. The dropdown then keeps
    // its value, while countryCode is OTHER all the same.
    if (option >= 0) countryDropdown->SetValue(option);
  }
  // Taken after the fallback to OTHER, so that leaving the dropdown alone counts as no change.
  // Taken earlier, an unlisted stored code would differ from OTHER, and confirming would write a
  // country that the player never picked.
  countryBefore = countryCode;
}

// The options hold names only, so the code is looked up again by name, and two countries of the
// same name could not be told apart.
void SocialPopUpSetUpProfile::OnDropdownValueChanged(int index) { countryCode = SSCountry::GetCodeByName(countryDropdown->Options()[index]); }
void SocialPopUpSetUpProfile::OnEndEditName(std::string name) { nameField->SetTextQuietly(std::string(Trim(name))); }
// A failed sign-in leads to the form too. The name field then keeps what UpdateInfo put there.
void SocialPopUpSetUpProfile::OnUpdateProviderName(bool success, std::string providerName) {
  if (success) nameField->SetTextQuietly(providerName);
  SetUpPanel->SetActive(true);
  SignInPanel->SetActive(false);
}

// ---------------------------------------------------------------- saving

bool SocialPopUpSetUpProfile::IsFreeChangeName() {
  const auto settings = SSLoginSetting::I();
  // One of the three is enough. With a fee of 100 and one free change, a count of 0 is free and a
  // count of 1 costs, unless the player has no name yet.
  return settings->ChangeNameFee <= 0 || Store::GetInt(KEY_CHANGE_NAME) < settings->FreeChangeName || SocialAccountData::UserName().empty();
}

bool SocialPopUpSetUpProfile::CheckName() {
  const auto settings = SSLoginSetting::I();
  const std::string name(Trim(nameField->GetText()));
  nameField->SetTextQuietly(name);
  // A blank name passes only if the minimum is below 1. It becomes "User" and nine digits, and
  // returns ahead of the length and word checks.
  if (name.empty() && settings->DisplayNameMin < 1) {
    nameField->SetTextQuietly("User" + ToText(GameRandom().Range(100000000, 999999999)));
    return true;
  }
  // Counted in UTF-16 units, where most emoji take two: "A" and one such emoji make 3 and fit a
  // minimum of 3.
  const int length = Utf16Length(name);
  const bool isFitting = length >= settings->DisplayNameMin && length <= settings->DisplayNameLimit;
  const auto words = ProfanityFilter::I();
  if (isFitting && !(words && words->Contains(name))) return true;
  NoticeName->SetText(isFitting ? "Another name, please" : lengthNotice);
  NoticeName->Show(2, 1);
  return false;
}

void SocialPopUpSetUpProfile::OnClickYes() {
  SocialPopUp::OnClickYes();
  const std::string name = nameField->GetText();
  // A stored name without a country does not take this way: it goes on to ChangeName, which writes
  // both fields.
  if (!name.empty() && name == SocialAccountData::UserName() && !SocialAccountData::UserCountry().empty())
    return countryCode == countryBefore ? Done() : ChangeCountry();
  if (!CheckName()) return;
  // Settled before the request, because UserName may already hold the new name when CheckCharge
  // runs. A first name, free because there was none before it, could then look like a paid change.
  isFree = IsFreeChangeName();
  if (!isFree && Game() && Game()->UserGold() < SSLoginSetting::I()->ChangeNameFee) return NoticeGold->Show(2, 1);
  ChangeName();
}

void SocialPopUpSetUpProfile::Write(const ValueMap& fields, const Action<>& onSuccess) {
  // The exchange returns the former value, so a second call during a request leaves here. The
  // callback clears the flag on failure as well, or the player could not try again.
  if (std::exchange(isWriting, true)) return;   // the overlay goes before a slow answer comes
  PopUps()->ShowLoading("Loading...", 15);
  UserManager::UpdateProfile(fields, Action<bool>([this, onSuccess](bool success) {
                                       isWriting = false;
                                       PopUps()->HideLoading(success ? Constant::Message::SUCCESS : Constant::Message::FAIL);
                                       if (!success) return;
                                       if (onSuccess) onSuccess();
                                       Done();
                                     }).With(this));
}
void SocialPopUpSetUpProfile::ChangeCountry() { Write({{"country", countryCode}}, nullptr); }
void SocialPopUpSetUpProfile::ChangeName() {
  if (!SSCountry::IsContainsCode(countryCode)) countryCode = SSCountry::OTHER;
  Write({{"displayName", nameField->GetText()}, {"country", countryCode}}, {this, &SocialPopUpSetUpProfile::CheckCharge});
}

void SocialPopUpSetUpProfile::CheckCharge() {
  const int fee = SSLoginSetting::I()->ChangeNameFee;
  // Gold is compared once more, as it can change while the request runs. With a fee of 100, 250
  // becomes 150, while 80 stays 80 and does not go below zero.
  if (!isFree && Game() && Game()->UserGold() >= fee) Game()->SetUserGold(Game()->UserGold() - fee);
  // Free and paid changes both count, and IsFreeChangeName reads this number the next time.
  Store::SetInt(KEY_CHANGE_NAME, Store::GetInt(KEY_CHANGE_NAME) + 1);
}

void SocialPopUpSetUpProfile::Done() {
  Track("done");
  PopUps()->HidePopUp(PopUpType());
}
void SocialPopUpSetUpProfile::OnClickClose() {
  SocialPopUp::OnClickClose();
  Track("deny");
}
void SocialPopUpSetUpProfile::OnKeyBack() {
  OnClickClose();
  if (const auto way = TryGet<SetUpProfileClose>()) way->OnCloseClicked();
}
