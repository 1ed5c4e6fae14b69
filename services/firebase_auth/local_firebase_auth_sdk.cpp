/*
 * Keeps the accounts in the local backend's database: `accounts` has names and times, `providers`
 * ties an identity at a provider to a uid, and `devices` remembers which uids have signed in on
 * which device. Every sign-in runs through Change and ends in Enter, which writes the rows and
 * sets the backend's User; calls about the signed-in account then find it through Current. The
 * functions at the end work on the same tables, and the token that generateAccessToken issues is
 * the one SignInWithCustomToken redeems.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "services/backend/backend.h"
#include "services/backend/teams/teams.h"
#include "services/firebase_auth/firebase_auth_sdk.h"
#include "services/functions/functions.h"

namespace {

// Binds the values in the order given, counting from 1 as SQLite does. Nothing has run when it
// returns: the caller has to call exec or executeStep.
SQLite::Statement Ask(const char* sql, const auto&... values) {
  SQLite::Statement statement(Service<Backend>().Data(), sql);
  int at = 0;
  (statement.bind(++at, values), ...);
  return statement;
}

// kPerSecond / 1000 is the number of ticks in a millisecond, so the quotient is whole milliseconds
// since 1970.
int64_t Milliseconds() { return (Services::Now() - DateTime::FromUnix(0)).ticks / (TimeSpan::kPerSecond / 1000); }

// Throws when the uid has no row in `accounts`, so Enter must write that row before it calls this.
// Sorting by provider keeps the list in the same order from call to call.
FirebaseUser UserOf(const std::string& uid) {
  auto row = Ask("SELECT name, created, signedIn FROM accounts WHERE uid = ?", uid);
  if (!row.executeStep()) throw std::runtime_error("There is no user record corresponding to this identifier.");
  FirebaseUser user{.UserId = uid, .DisplayName = row.getColumn(0), .CreationTimestamp = row.getColumn(1), .LastSignInTimestamp = row.getColumn(2)};
  auto providers = Ask("SELECT provider, user, email FROM providers WHERE uid = ? ORDER BY provider", uid);
  while (providers.executeStep()) user.ProviderData.push_back({providers.getColumn(0), providers.getColumn(1), providers.getColumn(2)});
  return user;
}

// Older files know by a device's id what it signed in to. When the device comes again, that moves to its key.
std::string KeyOfDevice() {
  const std::string key = Backend::DeviceKey();
  // OR REPLACE lets the move succeed where the key already has a row that the moved one would
  // collide with. Once no row is left under the old id, this changes nothing.
  Ask("UPDATE OR REPLACE devices SET device = ? WHERE device = ?", key, Backend::DeviceId()).exec();
  return key;
}

FirebaseUser Enter(const std::string& uid) {
  // ?2 is used twice, so a new account has the same time for `created` and `signedIn`. For a known
  // uid only `signedIn` changes, and its name and creation time stay.
  Ask("INSERT INTO accounts(uid, created, signedIn) VALUES(?1, ?2, ?2) ON CONFLICT DO UPDATE SET signedIn = excluded.signedIn", uid, Milliseconds())
      .exec();
  // This row is what later lets GenerateAccessToken name an existing uid from this device. Signing
  // in again finds it there and ignores the insert.
  Ask("INSERT OR IGNORE INTO devices VALUES(?, ?)", KeyOfDevice(), uid).exec();
  Service<Backend>().User = uid;
  return UserOf(uid);
}

// The reference is to the backend's own User field, so it changes when somebody else signs in or
// out. Callers that need it for longer take a copy.
const std::string& Current() {
  const std::string& user = Service<Backend>().User;
  if (user.empty()) throw std::runtime_error("Nobody is signed in.");
  return user;
}

// Looks up by provider and user id only; the email plays no part. An empty text means that no
// account holds this identity.
std::string OwnerOf(const Backend::Token& proof) {
  auto row = Ask("SELECT uid FROM providers WHERE provider = ? AND user = ?", proof.kind, proof.subject);
  return row.executeStep() ? row.getColumn(0).getString() : "";
}
void Connect(const Backend::Token& proof, const std::string& uid) {
  Ask("INSERT INTO providers VALUES(?, ?, ?, ?)", proof.kind, proof.subject, proof.email, uid).exec();
}

// Runs the work inside Together, so a throw halfway leaves none of its rows behind. The user is
// carried out through a local variable, and `work` is captured by value because the task may
// outlast this call.
template <class F>
Task<FirebaseUser> Change(const std::string& name, const ValueMap& arguments, F work) {
  return Answer<FirebaseUser>("FirebaseAuth." + name, arguments, [=] {
    FirebaseUser user;
    Service<Backend>().Together([&] { user = work(); });
    return user;
  });
}

class LocalFirebaseAuthSdk : public FirebaseAuthSdk {
  Task<FirebaseUser> SignInAnonymously() override {
    // 14 random bytes written as hex make a uid of 28 characters. Each call makes a new account,
    // even on a device that has signed in before.
    return Change("SignInAnonymously", {}, [] { return Enter(ToHex(RandomBytes(14))); });
  }
  Task<FirebaseUser> SignInWithCustomToken(const std::string& token) override {
    return Change("SignInWithCustomToken", {}, [=] { return Enter(Service<Backend>().Redeem("custom", token).subject); });
  }
  Task<FirebaseUser> SignInWithCredential(const Credential& credential) override {
    return Change("SignInWithCredential", {{"provider", credential.providerId}}, [=] {
      const Backend::Token proof = Service<Backend>().Redeem(credential.providerId, credential.token);
      const std::string owner = OwnerOf(proof);
      if (!owner.empty()) return Enter(owner);
      const std::string uid = ToHex(RandomBytes(14));
      // Connecting comes before Enter, because Enter returns the user as read from the tables, and
      // that should already list the provider.
      Connect(proof, uid);
      return Enter(uid);
    });
  }
  void SignOut() override {
    Services::Record("FirebaseAuth.SignOut", {});
    Service<Backend>().User.clear();
  }

  Task<FirebaseUser> LinkWithCredential(const Credential& credential) override {
    return Change("LinkWithCredential", {{"provider", credential.providerId}}, [=] {
      const Backend::Token proof = Service<Backend>().Redeem(credential.providerId, credential.token);
      const std::string uid = Current();
      // This refuses a credential that any account holds, the signed-in one included. The loop
      // below then refuses a second identity at the same provider, so linking leaves an account
      // with one for each provider at most.
      if (!OwnerOf(proof).empty()) throw std::runtime_error("This credential is already associated with a different user account.");
      for (const auto& provider : UserOf(uid).ProviderData)
        if (provider.ProviderId == credential.providerId) throw std::runtime_error("User has already been linked to the given provider.");
      Connect(proof, uid);
      return UserOf(uid);
    });
  }
  Task<FirebaseUser> Unlink(const std::string& providerId) override {
    return Change("Unlink", {{"provider", providerId}}, [=] {
      const std::string uid = Current();
      // exec gives the number of rows deleted, so 0 means there was no such link.
      if (Ask("DELETE FROM providers WHERE uid = ? AND provider = ?", uid, providerId).exec() == 0)
        throw std::runtime_error("User was not linked to an account with the given provider.");
      return UserOf(uid);
    });
  }
  Task<> UpdateDisplayName(const std::string& name) override {
    return Answer("FirebaseAuth.UpdateDisplayName", {}, [=] { Ask("UPDATE accounts SET name = ? WHERE uid = ?", name, Current()).exec(); });
  }
  Task<std::string> GetIdToken() override {
    return Answer<std::string>("FirebaseAuth.GetIdToken", {}, [] { return Service<Backend>().Issue({"id", Current()}, TimeSpan::FromHours(1)); });
  }
  Task<> DeleteUser() override {
    return Answer("FirebaseAuth.DeleteUser", {}, [] { Service<Backend>().DeleteAccount(Current()); });
  }
};
SERVICE(FirebaseAuthSdk, LocalFirebaseAuthSdk, "local")

}   // namespace

// Removes all that is listed here in one Together. When it is reached through the "deleteAccount"
// function, it already runs inside the Together of Functions::CallAs, so the calls nest.
void Backend::DeleteAccount(const std::string& uid) {
  Together([&] {
    Teams::Leave(uid);
    // Each statement has a single placeholder for the uid, which is why one loop serves them all.
    // Scores go only from boards that have a document in 'Leaderboard'.
    for (const char* table : {"DELETE FROM accounts WHERE uid = ?", "DELETE FROM providers WHERE uid = ?", "DELETE FROM devices WHERE uid = ?",
                              "DELETE FROM documents WHERE collection = 'User' AND id = ?",
                              "DELETE FROM documents WHERE collection = 'UserMail' AND fields ->> '$.uid' = ?",
                              "DELETE FROM scores WHERE owner = ? AND board IN (SELECT id FROM documents WHERE collection = 'Leaderboard')"})
      Ask(table, uid).exec();
  });
  // DeleteUser passes a reference to User itself as `uid`, so User may be cleared only after the
  // last use of `uid`.
  if (User == uid) User.clear();
}

// ---------------------------------------------------------------- what the accounts' functions answer
namespace {

// Ids of players are seen by others, so naming one is no proof: the account must be new, or have signed in here before. A new one is named
// like its device, and one for testing by whoever makes it.
Value GenerateAccessToken(const ValueMap& arguments, const Functions::Caller& caller) {
  const std::string uid = arguments.Get("uid").Get<std::string>();
  auto known = Ask("SELECT 1 FROM devices WHERE device = ? AND uid = ?", KeyOfDevice(), uid);
  auto taken = Ask("SELECT 1 FROM accounts WHERE uid = ?", uid);
  // With no account yet, "Test_7" counts as new and gets a token. Once that account exists, isNew
  // is false and only a device with a row for it in `devices` gets one.
  const bool isNew = (uid == caller.device || uid.starts_with("Test_")) && !taken.executeStep();
  if (uid.empty() || (!isNew && !known.executeStep())) throw std::runtime_error("PERMISSION_DENIED");
  // The kind "custom" has to match the one that SignInWithCustomToken redeems.
  return ValueMap{{"accessToken", Service<Backend>().Issue({"custom", uid}, TimeSpan::FromHours(1))}};
}

// caller.User() is called only for its throw, which keeps out callers who are not signed in.
// "success" is true either way; "exist" tells whether an account holds the identity.
Value CheckUserProvider(const ValueMap& arguments, const Functions::Caller& caller) {
  (void)caller.User();
  const std::string owner = OwnerOf({arguments.Get("providerId").Text(), arguments.Get("providerUid").Text()});
  return ValueMap{{"success", true}, {"exist", !owner.empty()}};
}

// The account comes from the session and the arguments are ignored, so a caller can delete no
// account but his own.
Value DeleteOwnAccount(const ValueMap&, const Functions::Caller& caller) {
  Service<Backend>().DeleteAccount(std::string(caller.User()));
  return ValueMap{{"success", true}};
}

BACKEND_FUNCTION("generateAccessToken", &GenerateAccessToken)
BACKEND_FUNCTION("checkUserProvider", &CheckUserProvider)
BACKEND_FUNCTION("deleteAccount", &DeleteOwnAccount)

}   // namespace
