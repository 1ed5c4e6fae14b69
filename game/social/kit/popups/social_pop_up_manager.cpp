/*
 * Opens popups by type, with one reusable copy per type, and shares one canvas, background and
 * loading overlay among them. ShowPopUp finds or clones the popup, hands it data and callbacks,
 * lets it enter and then shows the canvas. HidePopUp lets it exit and either moves the background
 * under the next one or closes the canvas, depending on whether a popup still has IsShow set. The
 * loading overlay counts down by itself and fades when its time is up.
 */
#include "game/social/kit/popups/social_pop_up_manager.h"

#include "engine/ui/tweens.h"
#include "game/app/screen_cover.h"
#include "game/social/kit/social_advance_listener.h"

DESCRIBE(SocialPopUp, FIELDS(Panel, DurationIn, BGAlpha) OPERATIONS(OnClickClose, OnClickYes))
DESCRIBE(SocialPopUpNotice, FIELDS(txtDetail))
DESCRIBE(SocialLoading, FIELDS(panel, txtInfor))
DESCRIBE(SocialPopUpManager, FIELDS(canvas, background, PopUpParent, loading, usingLoading, listPopUp))

// ---------------------------------------------------------------- a popup

void SocialPopUp::SetUp(const Value& data, Action<Value> yes, Action<> no) {
  ReceiveData(data);
  actionYes = std::move(yes);
  actionNo = std::move(no);
}

void SocialPopUp::OnEnter() {
  IsShow = true;
  SocialPopUpManager::Instance->Get()->SetBackground(BGAlpha, true);
  tween::Of(Panel.Get()).Kill();
  Panel->SetActive(true);
  Panel->SetLocalScale(Vec3(0.8f, 0.8f, 0.8f));
  tween::Scale(Panel, Vec3(1, 1, 1), DurationIn);
}

void SocialPopUp::OnExit() {
  IsShow = false;
  Panel->SetActive(false);
  // The popup is kept for reuse, so the callbacks and what they hold are let go here.
  actionYes = nullptr;
  actionNo = nullptr;
}

void SocialPopUp::OnClickClose() {
  // Runs a copy, since the callback may lead to OnExit, which clears actionNo while it is still
  // running.
  if (const Action<> no = actionNo) no();
  SocialPopUpManager::Instance->Get()->HidePopUp(PopUpType());
}
void SocialPopUp::OnClickYes() {
  if (const Action<Value> yes = actionYes) yes(nullptr);
}

void SocialPopUpNotice::ReceiveData(const Value& data) {
  Message = data.Get<std::string>();
  txtDetail->SetText(Message);
  // Raised last, so that listeners find Message and the text already filled in.
  SocialAdvanceListener::PopUp::OnUpdateUINotice->Raise(Ref<SocialPopUpNotice>(this));
}

// ---------------------------------------------------------------- the overlay

static constexpr float kFade = 0.15f;

void SocialLoading::Show(const std::string& msg, float TimeRemain) {
  timeRemain = TimeRemain;
  txtInfor->SetText(msg);
  const bool wasLeaving = std::exchange(isLeaving, false);
  // An overlay that is already up just gets the new text and time; one that was fading out is
  // brought back.
  if (!GetNode()->ActiveSelf() || wasLeaving) tween::FadeIn(GetNode(), !wasLeaving, kFade);
  GetNode()->SetActive(true);
  ScreenCover::Show(this);
}
// Hiding is showing with a short time left, and OnFixedUpdate does the rest. An empty msg keeps
// the current text.
void SocialLoading::Hide(const std::string& msg, float timeDelay) { Show(msg.empty() ? txtInfor->GetText() : msg, timeDelay); }
void SocialLoading::HideInstant() {
  GetNode()->SetActive(false);
  isLeaving = false;
  timeRemain = 0;
}
void SocialLoading::OnStart() { panel->SetActive(true); }
void SocialLoading::OnFixedUpdate() {
  // Each step takes off 0.02, so a time of 35 lasts 1750 steps. Below, isLeaving lets the fade
  // start only once.
  timeRemain -= 0.02f;
  if (timeRemain > 0 || std::exchange(isLeaving, true)) return;
  tween::FadeOut(GetNode(), kFade).OnComplete([self = Ref<SocialLoading>(this)] {
    // Show may have called the overlay back during the fade, and then it must stay.
    if (self->isLeaving) self->HideInstant();
  });
}

// ---------------------------------------------------------------- all of them

void SocialPopUpManager::OnCreate() {
  if (!*Instance) Instance = Ref<SocialPopUpManager>(this);
}
void SocialPopUpManager::OnStart() {
  if (IsAnyPopUpShowing()) return;   // somebody was quicker
  HideCanvas();
  HideLoadingInstant();
}

Ref<SocialPopUp> SocialPopUpManager::Find(const PopUps& popups, SocialPopUpType type) {
  const auto found = std::find_if(popups.begin(), popups.end(), [&](const auto& popup) { return popup && popup->PopUpType() == type; });
  return found == popups.end() ? Ref<SocialPopUp>() : *found;
}

void SocialPopUpManager::ShowPopUp(SocialPopUpType type, const Value& data, Action<Value> actionYes, Action<> actionNo) {
  if (type == SocialPopUpType::None_) return;
  Ref<SocialPopUp> popup = Find(listPopUpSpawn, type);
  const bool isNew = !popup;
  if (isNew) {
    const Ref<SocialPopUp> original = Find(listPopUp, type);
    if (!original) {
      HideLoadingInstant();
      return Log::Error("PopUp '" + ToText(type) + "' Not Found!");
    }
    popup = Clone(original, PopUpParent);
    popup->GetNode()->SetName(ToText(type));
    listPopUpSpawn.push_back(popup);
  }
  popup->GetNode()->SetActive(true);
  // Init runs on an active node and before SetUp, so ReceiveData can rely on what it prepared.
  if (isNew) popup->Init();
  popup->GetNode()->SetAsLast();
  popup->SetUp(data, std::move(actionYes), std::move(actionNo));
  popup->OnEnter();
  ShowCanvas();
}

void SocialPopUpManager::HidePopUp(SocialPopUpType type) {
  if (const Ref<SocialPopUp> popup = Find(listPopUpSpawn, type)) {
    popup->OnExit();
    // Sent to the back, so that a popup still showing comes to the front and SetSiblingBG can put
    // the background right under it.
    popup->GetNode()->SetAsFirst();
  }
  IsAnyPopUpShowing() ? SetSiblingBG() : HideCanvas();
}

void SocialPopUpManager::HideAllPopUp() {
  for (const auto& popup : listPopUpSpawn) popup->OnExit();
  canvas->SetEnabled(false);
  ScreenCover::Hide(this);
}

bool SocialPopUpManager::IsPopUpShowing(SocialPopUpType type) {
  const Ref<SocialPopUp> popup = *Instance ? Find((*Instance)->listPopUpSpawn, type) : nullptr;
  return popup && popup->IsShow;
}
bool SocialPopUpManager::IsAnyPopUpShowing() const {
  return std::any_of(listPopUpSpawn.begin(), listPopUpSpawn.end(), [](const auto& popup) { return popup->IsShow; });
}
bool SocialPopUpManager::AddPopup(Ref<SocialPopUp> popup) {
  // Find returns the first match, so a second template of the same type would never be used.
  if (HasPopup(popup->PopUpType())) return false;
  listPopUp.push_back(popup);
  return true;
}

void SocialPopUpManager::SetBackground(float alpha, bool active) {
  SetAlphaBG(alpha);
  SetSiblingBG();
  background->GetNode()->SetActive(active);
}
// With three popups made, the background takes index 2 and the front popup stays above it at 3,
// provided they share a parent.
void SocialPopUpManager::SetSiblingBG() { background->GetNode()->SetSiblingIndex(static_cast<int>(listPopUpSpawn.size()) - 1); }
void SocialPopUpManager::ShowCanvas() {
  if (!canvas->IsEnabled()) tween::FadeIn(canvas->GetNode(), true, kFade);
  canvas->SetEnabled(true);
  ScreenCover::Show(this, {this, &SocialPopUpManager::OnKeyBack});
  HideLoadingInstant();
}
void SocialPopUpManager::HideCanvas() {
  canvas->SetEnabled(false);
  ScreenCover::Hide(this);
  background->GetNode()->SetActive(false);
}

void SocialPopUpManager::OnKeyBack() {
  Ref<SocialPopUp> top;
  // The list is in order of creation, so the front popup is told by its sibling index.
  for (const auto& popup : listPopUpSpawn)
    if (popup->IsShow && (!top || popup->GetNode()->SiblingIndex() > top->GetNode()->SiblingIndex())) top = popup;
  if (top) top->OnKeyBack();
}

void SocialPopUpManager::ShowLoading(const std::string& msg, float TimeRemain) {
  if (usingLoading) loading->Show(msg, TimeRemain);
}
void SocialPopUpManager::HideLoading(const std::string& msg, float timeDelay) {
  if (usingLoading) loading->Hide(msg, timeDelay);
}
void SocialPopUpManager::HideLoadingInstant() {
  if (usingLoading) loading->HideInstant();
}
