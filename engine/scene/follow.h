#pragma once

#include "engine/base/signal.h"
#include "engine/base/static.h"

class Component;

namespace detail {
void WhenOff(const Component* component, std::function<void()> call);
void TellOff(const Component* component);
}   // namespace detail

// Listens until the component goes off. Belongs into its OnEnable; nothing has to be taken back in OnDisable.
//
//   Follow(SocialListener::OnLoggedIn, this, &MailButton::OnLoggedIn);
template <class T, class U, class... Args>
void Follow(Static<Signal<Args...>>& signal, T* component, void (U::*method)(Args...)) {
  const Action<Args...> listener(component, method);
  signal->Add(listener);
  detail::WhenOff(component, [&signal, listener] { signal->Remove(listener); });
}
