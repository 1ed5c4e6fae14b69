/*
 * Gives LoginManager one interface to the different ways of signing in. Logins without a provider
 * just note their type, while ProviderLogin shares the work of getting a credential, signing in,
 * linking and keeping tokens. Its subclasses supply AuthToProvider, whose "data" goes to
 * GetCredential, and the names of the entries to keep.
 */
#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"

// How each way of signing in gets its credential, and keeps it between starts.
struct ILogin {
  virtual ~ILogin() = default;
  // Neither PlainLogin nor ProviderLogin calls onSuccess. ProviderLogin calls onFail when it gets
  // no credential; what happens after that is reported by LoginManager.
  virtual void SignIn(const ValueMap& authData, Action<> onSuccess, Action<> onFail) = 0;
  // The three defaults suit a login that has no tokens to keep.
  virtual ValueMap LoadInfo() { return {}; }
  virtual void SaveInfo(const ValueMap& /*info*/) {}
  virtual void DeleteInfo() {}
};

struct ILoginProvider : ILogin {
  virtual void LinkProvider(const ValueMap& authData, Action<> onSuccess, Action<> onFail) = 0;
  // The callback may run before this returns, for instance when the manager is missing.
  virtual void AuthToProvider(Action<ValueMap> callback) = 0;   // {"success": ..., "data": ...}
  // `data` comes from AuthToProvider or from the caller's authData, so both forms have to be
  // understood. The result must hold "credential", which ProviderLogin reads.
  virtual ValueMap GetCredential(const Value& data) = 0;
};

// Without a provider: only remembers that it was used.
class PlainLogin : public ILogin {
 public:
  explicit PlainLogin(SignInType type) : type(type) {}
  void SignIn(const ValueMap& authData, Action<> onSuccess, Action<> onFail) override;

 private:
  SignInType type;
};
struct AnonymousLogin : PlainLogin {
  AnonymousLogin() : PlainLogin(SignInType::Anonymous) {}
};
struct GuestLogin : PlainLogin {
  GuestLogin() : PlainLogin(SignInType::Guest) {}
};

class ProviderLogin : public ILoginProvider {
 public:
  void SignIn(const ValueMap& authData, Action<> onSuccess, Action<> onFail) override;
  void LinkProvider(const ValueMap& authData, Action<> onSuccess, Action<> onFail) override;
  // Secrets: they never stand in the player's store or in a log.
  ValueMap LoadInfo() override;
  void SaveInfo(const ValueMap& info) override;
  void DeleteInfo() override;

 protected:
  // Each name is both an entry in GetCredential's map and, with the prefix, a storage name. They
  // must match, or SaveInfo skips the token.
  ProviderLogin(SignInType type, std::vector<std::string> savedKeys) : type(type), SAVE_INFO_KEYS(std::move(savedKeys)) {}

 private:
  // Ends in `proceed` with GetCredential's map, or logs `failure` and calls onFail if it is set.
  void Authenticate(const ValueMap& authData, const std::string& failure, Action<> onFail, std::function<void(ValueMap credential)> proceed);
  SignInType type;
  std::vector<std::string> SAVE_INFO_KEYS;
};

struct FacebookLogin : ProviderLogin {
  static constexpr const char* ACCESS_TOKEN_KEY = "FacebookAccessToken";
  FacebookLogin() : ProviderLogin(SignInType::Facebook, {ACCESS_TOKEN_KEY}) {}
  void AuthToProvider(Action<ValueMap> callback) override;
  ValueMap GetCredential(const Value& data) override;
};
struct GoogleLogin : ProviderLogin {
  static constexpr const char *ID_TOKEN_KEY = "GoogleIdToken", *ACCESS_TOKEN_KEY = "GoogleAccessToken";
  GoogleLogin() : ProviderLogin(SignInType::Google, {ID_TOKEN_KEY, ACCESS_TOKEN_KEY}) {}
  void AuthToProvider(Action<ValueMap> callback) override;
  ValueMap GetCredential(const Value& data) override;
};
struct AppleLogin : ProviderLogin {
  static constexpr const char *ID_TOKEN_KEY = "AppleIdToken", *RAW_NONCE_KEY = "AppleRawNonce";
  AppleLogin() : ProviderLogin(SignInType::Apple, {ID_TOKEN_KEY, RAW_NONCE_KEY}) {}
  void AuthToProvider(Action<ValueMap> callback) override;
  ValueMap GetCredential(const Value& data) override;
};
struct GameCenterLogin : ProviderLogin {   // fails on this platform, whatever it is given
  // With no keys, loading, saving and deleting do nothing.
  GameCenterLogin() : ProviderLogin(SignInType::GameCenter, {}) {}
  void AuthToProvider(Action<ValueMap> callback) override;
  ValueMap GetCredential(const Value& data) override { return {{"success", true}, {"credential", data}}; }
};
