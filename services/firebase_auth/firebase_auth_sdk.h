#pragma once

#include "services/firebase_auth/firebase_user.h"
#include "services/service.h"

// The backend's accounts. A credential proves an account at a provider ("facebook.com", "google.com").
class FirebaseAuthSdk {
 public:
  struct Credential {
    std::string providerId, token;
  };

  virtual ~FirebaseAuthSdk() = default;
  virtual Task<FirebaseUser> SignInAnonymously() = 0;
  virtual Task<FirebaseUser> SignInWithCustomToken(const std::string& token) = 0;
  virtual Task<FirebaseUser> SignInWithCredential(const Credential& credential) = 0;   // makes an account for who has none
  virtual void SignOut() = 0;

  // Of the one who is signed in:
  virtual Task<FirebaseUser> LinkWithCredential(const Credential& credential) = 0;
  virtual Task<FirebaseUser> Unlink(const std::string& providerId) = 0;
  virtual Task<> UpdateDisplayName(const std::string& name) = 0;
  virtual Task<std::string> GetIdToken() = 0;   // a new one
  virtual Task<> DeleteUser() = 0;
};
