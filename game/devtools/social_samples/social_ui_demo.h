#pragma once

#include "engine/scene/component.h"
#include "game/events/schedule/enum_string.h"

class Dropdown;
class InputField;

ENUM(TestEnumString, Foo = 1, VipPro, Something)
template <>
struct KVTGameEvent::StringValueAttribute<TestEnumString> {
  static constexpr std::pair<TestEnumString, const char*> kTexts[] = {
      {TestEnumString::Foo, "foo"}, {TestEnumString::VipPro, "vip-pro"}, {TestEnumString::Something, "something"}};
};

// The profile's tab: who the player is, as the cloud has it.
class SocialProfileDemo : public Component {
  COMPONENT(SocialProfileDemo, Component)

 public:
  void UpdateInfo();
  void Save();
  void DeleteAccount();

 private:
  Ref<InputField> nameField;
  Ref<Dropdown> countryDropdown;
};

// To drive the social services by hand: signing in, tabs with a sample each, and accounts for testing.
class SocialUIDemo : public Component {
  COMPONENT(SocialUIDemo, Component)

 public:
  void SignInWithGuest();
  void SignInWithFacebook();
  void SignInWithApple();
  void SignInWithGameCenter();
  void SignInWithGoogle();
  void SignInWithLast();
  void AutoCreateAndPushLeaderboard();   // guests with a name and a score, one after the other
  void OnSignedIn(bool success);
  void OnSignedOut();
  void ChangeTab(int newTab);

 protected:
  void OnStart() override;

 private:
  void Redraw();
  Routine GoOnCreating();
  void NextAccount();

  Ref<Node> tab, window, signInWindow;
  Ref<SocialProfileDemo> profileUI;
  std::string testLeaderboardId;
  int _currentTab = -1, _autoCreateMax = 15, _autoCreateCurrent = 0;
  std::string _autoCreateCountry = "VN";
  bool _autoCreateTesting = false;
};

class SocialShareDemo : public Component {
  COMPONENT(SocialShareDemo, Component)

 public:
  void ShareLink();
};

class SocialFriendDemo : public Component {
  COMPONENT(SocialFriendDemo, Component)
};

// Logs what texts make of the members of an enumeration.
class TestEnumStringMono : public Component {
  COMPONENT(TestEnumStringMono, Component)

 protected:
  void OnStart() override;

 private:
  std::string enumTest = "vip-pro";
};
