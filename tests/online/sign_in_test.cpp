/*
 * Runs the sign-in flows, the account documents behind them and the helpers around them against
 * scripted services. CloudSignInTest loads the Services scene and turns the events of
 * SocialListener into words, so a test can compare which events came and in what order. After
 * wraps a piece of work and returns the words it caused, while Services::SetScript makes a named
 * call fail, stay silent or return given values. Some tests use the older FirebaseAuth, which has
 * its own login state. BackendGateTest loads the scene itself, because it needs to queue work
 * before the scene exists.
 */
#include "engine/device/http.h"
#include "engine/device/secrets.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic_raycaster.h"
#include "game/online/backend/backend_records.h"
#include "game/online/backend/cloud_function_manager.h"
#include "game/online/backend/firebase_manager.h"
#include "game/online/backend/firestore_manager.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/screens/panel_account_deletion.h"
#include "game/online/sign_in/apple_manager.h"
#include "game/online/sign_in/facebook_manager.h"
#include "game/online/sign_in/firebase_auth.h"
#include "game/online/sign_in/game_center_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/online/utils.h"
#include "services/backend/backend.h"
#include "services/backend/write_rule.h"
#include "tests/rig/rig.h"

namespace {

class CloudSignInTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    Begin();
  }
  // Kept apart from SetUp so that a test can call it again after Restart, when the scene and the
  // listeners have to be set up anew.
  void Begin() {
    Clone(Assets::Load<Node>("scenes/boot/Services"))->SetName("Services");
    // The words end in a space and are appended as the events arrive, so an event raised twice
    // shows up as a repeated word.
    SocialListener::OnLoggedIn->Add(Action<bool>([this](bool success) { heard += success ? "in " : "refused "; }));
    SocialListener::OnLoggedOut->Add(Action<>([this] { heard += "out "; }));
    SocialListener::OnLinked->Add(Action<bool, SignInType>([this](bool success, SignInType) { heard += success ? "linked " : "unlinkable "; }));
    SocialListener::OnUnlinked->Add(Action<bool, SignInType>([this](bool success, SignInType) { heard += success ? "unlinked " : "kept "; }));
    SocialListener::OnDeletedAccount->Add(Action<bool>([this](bool success) { heard += success ? "deleted " : "undeleted "; }));
    Frames(5);
  }
  // Clears what was heard before, so the result holds the events of this work alone. The work must
  // be answered within the given seconds, or its event is missing from the result.
  std::string After(const std::function<void()>& work, double seconds = 0.5) {
    heard.clear();
    work();
    Run(seconds);
    return heard;
  }
  static std::string FieldNames() {
    return Join(std::vector<std::string>(UserManager::CurrentUser->Keys().begin(), UserManager::CurrentUser->Keys().end()), " ");
  }
  // Taking the calls also empties the list, so the count covers the time since the last TakeCalls.
  // A bare Writes() serves to start counting afresh.
  int Writes() {
    int writes = 0;
    for (const auto& call : Services::TakeCalls()) writes += call.name == "Documents.Write";
    return writes;
  }
  std::string heard;
};

}   // namespace

TEST_F(CloudSignInTest, AGuestGetsADocumentAndComesBackToIt) {
  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::Guest); }), "in ");
  const std::string uid = (*LoginManager::CurrentUser)->UserId;
  EXPECT_EQ(uid, Backend::DeviceId());
  EXPECT_EQ(FieldNames(), "firebaseUserId guestUserId ttl profile");
  // A guest's document is given 30 days: 30 * 86'400 = 2'592'000 seconds, with two seconds of
  // leeway for the time the test itself takes.
  EXPECT_NEAR((UserManager::CurrentUser->Get("ttl").Get<DateTime>() - Time::UtcNow()).TotalSeconds(), 2'592'000, 2);
  EXPECT_TRUE(UserManager::CurrentUser->Get("profile")["joinedTime"].Is<DateTime>());
  EXPECT_EQ(Store::GetText("SocialServices_LastSignInType") + Store::GetText("SocialServices_LastFirebaseUserId"), "Guest" + uid);
  Writes();
  Restart();
  Begin();
  EXPECT_FALSE(LoginManager::IsLoggedIn());
  // After a restart nobody is logged in by themselves. The remembered id is handed in, and the
  // document found under it is complete, so nothing is written.
  EXPECT_EQ(After([&] { LoginManager::SignIn(SignInType::Guest, {{"guestId", uid}}); }), "in ");
  EXPECT_EQ(Writes(), 0) << "nothing was missing";
  EXPECT_EQ(After([] { UserManager::UpdateProfile({{"displayName", "Ada"}}); }), "");
  EXPECT_EQ((*UserManager::CurrentUser).Get("displayName").Text(), "Ada");
  // The name alone is not what the test checks: it signs in once more before it expects the ttl to
  // be gone.
  EXPECT_EQ(After([&] { LoginManager::SignIn(SignInType::Guest); }), "in ");
  EXPECT_FALSE(UserManager::HasTtl()) << "it has a name: the backend must not forget it";
}

TEST_F(CloudSignInTest, ProvidersAreLinkedAndKeepTheirTokensSecret) {
  After([] { LoginManager::SignIn(SignInType::Guest); });
  const std::string uid = (*LoginManager::CurrentUser)->UserId;
  // Linking a provider turns the guest into a lasting account, so the ttl has to go as well.
  EXPECT_EQ(After([] { LoginManager::LinkToProvider(SignInType::Facebook); }), "linked ");
  EXPECT_TRUE(UserManager::HaveAnyProviders() && LoginManager::IsLinkedToProvider(SignInType::Facebook) && !UserManager::HasTtl());
  EXPECT_EQ(LoginManager::ProviderEmails().Get("facebook.com"), "lina@example.com");
  EXPECT_EQ(After([] { LoginManager::SignOut(); }), "out ");
  EXPECT_FALSE(*LoginManager::LastLoginInfo);

  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::Facebook); }), "in ");
  EXPECT_EQ((*LoginManager::CurrentUser)->UserId, uid) << "the same account";
  // The token may be in the login info in memory, but neither under its key in Store nor in the
  // text of a recorded service call.
  const std::string token = (*LoginManager::LastLoginInfo).Get("FacebookAccessToken").Text();
  EXPECT_FALSE(token.empty());
  EXPECT_FALSE(Store::Has("SocialServices_FacebookAccessToken"));
  for (const auto& call : Services::TakeCalls()) EXPECT_EQ(Services::ToText(call).find(token), std::string::npos);
  Restart();
  Begin();
  // The token from before the restart is passed in as the result of a login that has already
  // happened.
  EXPECT_EQ(After([&] { LoginManager::SignIn(SignInType::Facebook, {{"success", true}, {"data", token}}); }), "in ") << "silently";

  EXPECT_EQ(After([] { LoginManager::UnlinkProvider(SignInType::Facebook); }), "unlinked ");
  EXPECT_FALSE(UserManager::HaveAnyProviders());
  // The sign-out is heard ahead of the deletion, and the Secrets entry for the token has to be
  // gone as well.
  EXPECT_EQ(After([] { UserManager::DeleteAccount(); }), "out deleted ");
  EXPECT_FALSE(LoginManager::IsLoggedIn() || *UserManager::CurrentUser || Secrets::Get("SocialServices_FacebookAccessToken"));
}

TEST_F(CloudSignInTest, ALinkThatTheDocumentMissedIsNotedLater) {
  After([] { LoginManager::SignIn(SignInType::Guest); });
  // Set after the guest's sign-in, because that writes a document too and would use up the single
  // failure.
  Services::SetScript("Documents.Write", {.failure = "busy", .calls = 1});
  // The link itself succeeds and just the note in the document is lost, yet listeners hear a
  // failure.
  EXPECT_EQ(After([] { LoginManager::LinkToProvider(SignInType::Facebook); }), "unlinkable ");
  ExpectLogged("OnUpdateData encountered an error: busy");
  ExpectLogged("OnLinked UpdateProfile failed.");
  EXPECT_FALSE(UserManager::HaveAnyProviders());
  LoginManager::SignOut();
  // Signing in with Facebook works in spite of that, and this sign-in adds the provider that the
  // document lacked.
  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::Facebook); }), "in ");
  EXPECT_TRUE(UserManager::HaveAnyProviders());
}

// Each step compares the whole text heard, so a failure reported twice would give two words and
// fail the test. The scripted failures last for one call and do not reach the next step.
TEST_F(CloudSignInTest, WhatFailsSaysSoOnce) {
  Services::SetScript("Functions.Call generateAccessToken", {.failure = "busy", .calls = 1});
  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::Guest); }), "refused ");
  ExpectLogged("SignInWithGuest: get accesstoken failed.");
  Services::SetScript("Facebook.LogIn", {.cancelled = true, .calls = 1});
  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::Facebook); }), "refused ");
  ExpectLogged("SignInWithFacebook encountered an error");
  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::GameCenter, {{"success", true}}); }), "refused ");
  ExpectLogged("SignInWithGameCenter encountered an error");
  // The second request comes while the first is still on its way. It is refused at once, so its
  // word comes first, and the guest's sign-in still completes.
  EXPECT_EQ(After([] {
              LoginManager::SignIn(SignInType::Guest);
              LoginManager::SignIn(SignInType::Google);
            }),
            "refused in ");
  ExpectLogged("SignIn: Is logging in");
  EXPECT_EQ(After([] { LoginManager::UnlinkProvider(SignInType::Guest); }), "kept ");
  ExpectLogged("UnlinkProvider: type is not for Anonymous or Guest");
  // Without a connection the deletion must fail as a whole: the user stays logged in and no
  // sign-out is heard.
  Device::SetConnected(false);
  EXPECT_EQ(After([] { UserManager::DeleteAccount(); }), "undeleted ");
  EXPECT_TRUE(LoginManager::IsLoggedIn());
}

TEST_F(CloudSignInTest, OneThatIsNeverAnsweredBlocksNoOther) {
  // The call gets no answer at all, neither success nor failure, so just a time limit can end the
  // attempt.
  Services::SetScript("FirebaseAuth.SignInWithCredential", {.silent = true, .calls = 1});
  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::Google); }, 61), "refused ");
  ExpectLogged("SignIn: no answer");
  // Runs for longer than the first attempt took to give up. A timer left over from it would add a
  // second word here.
  EXPECT_EQ(After([] { LoginManager::SignIn(SignInType::Google); }, 70), "in ");
}

// Lets the tests write to this collection whatever the documents hold.
const Registry<WriteRule>::Entry many("Many", {.mayWrite = [](const std::string&, const Document&, const Document&) { return true; }});

TEST_F(CloudSignInTest, BatchesGoInChunks) {
  // Returns the answer followed by the number of writes it took. If the callback does not come,
  // the text starts with "none".
  const auto commit = [&](int count) {
    auto batch = FirestoreManager::Batch::Create();
    for (int i = 0; i < count; i++) batch.Set("Many", ToText(i), {{"i", i}});
    std::string answer = "none";
    batch.Commit([&](FirestoreQueryResult result) { answer = ToText(result.Success); });
    Run(0.5);
    return answer + ToText(Writes());
  };
  Writes();
  // Up to 400 documents go into one write, so 401 need two. An empty batch succeeds without any
  // write.
  EXPECT_EQ(commit(0) + commit(400) + commit(401), "True0True1True2");
  int counted = 0;
  // The documents hold i from 0 upwards, so those below 5 are 0 to 4, five in all.
  FirestoreManager::I()->CountDocuments("Many", {{FirestoreQueryMethod::LESS, ValueList{"i", 5}}},
                                        [&](FirestoreQueryResult r) { counted = r.AggregateSnapshot; });
  Frames(5);
  EXPECT_EQ(counted, 5);
  Services::SetScript("Documents.Write", {.failure = "busy", .calls = 1});
  // 801 documents make chunks of 400, 400 and 1. The first write fails, the other two are still
  // sent, and the answer for the whole is a failure.
  EXPECT_EQ(commit(801), "False3");
  ExpectLogged("OnCommitBatches encountered an error: busy");
}

TEST_F(CloudSignInTest, TheSameCallWaitsASecondUnlessItIsCached) {
  After([] { LoginManager::SignIn(SignInType::Guest); });
  const auto cache = New<CachingManager>();
  std::string answers;
  const auto call = [&](Shared<CachingManager> with) {
    CloudFunctionManager::I()->Call("checkUserProvider", {{"a", nullptr}, {"providerId", "x"}}, with,
                                    [&](CloudFunctionCallback answer) { answers += answer.Success ? "+" : "-"; });
  };
  // The second call comes within the same second and is refused on the spot, so its "-" stands
  // before the "+" of the first, which is answered later.
  call(nullptr), call(nullptr);
  ExpectLogged("checkUserProvider: call too fast (Limit 1s).");
  Run(1.1);
  call(cache);
  Run(0.1);
  // Just 0.1 seconds after the last call, yet not refused, because the cache has the answer. No
  // Run follows before the check, so a cached answer has to arrive within the call itself.
  call(cache);
  EXPECT_EQ(answers, "-+++");
  // The key is made of the function's name and the argument values; the null argument leaves no
  // trace in it.
  EXPECT_TRUE(cache->InCaching("checkUserProvider#x"));
  // A cached answer is no longer valid after this time.
  Run(61);
  EXPECT_FALSE(cache->InCaching("checkUserProvider#x"));
  cache->Clear("check");
  EXPECT_TRUE(cache->Data.Empty());
}

TEST_F(CloudSignInTest, HelpersOfTheBackend) {
  // The words are patterns, matched whole and in any case: "wo+rse" covers the seven letters of
  // "wooorse" with seven stars, while "badge" stays although it starts with "bad".
  ProfanityFilter filter{.ProfanityWords = {"bad", "wo+rse"}};
  EXPECT_EQ(filter.ReplaceAll("Bad badge bad, wooorse"), "*** badge ***, *******");
  EXPECT_FALSE(ProfanityFilter().Contains("bad"));
  // Ordinary words and names that contain a listed word or look like one. A pattern added to the
  // built-in list must leave them all alone.
  const char* harmless =
      "Hello! A class assessment of Scunthorpe's cocktails, grapes, shiitake, Dickens, Essex, therapists, Nigeria, pen is mightier, sniggering, "
      "analysis, a cockpit, titles, document, raccoons, snug fit, shirt, duck, fork, pass the ball, masseuse, compassion, Cumming, Maine coon, "
      "spick and span, homo sapiens, Uranus, peacock, Hitchcock, assassin, button, buttress, circumference, magna cum laude";
  EXPECT_EQ(Join(ProfanityFilter::I()->GetWords(harmless), " "), "");
  EXPECT_EQ(ProfanityFilter::I()->ReplaceAll("What the FUCK, f**k this sh1t, you assholes"), "What the ****, **** this ****, you ********");
  // Weeks run from Sunday to Saturday: the 7th is a Sunday and the 13th the Saturday after it, so
  // the 14th starts a new week.
  EXPECT_TRUE(Utils::AreDatesInSameWeek({2026, 6, 7}, {2026, 6, 13}));
  EXPECT_FALSE(Utils::AreDatesInSameWeek({2026, 6, 13}, {2026, 6, 14}));
  EXPECT_EQ(AppleManager::GenerateRandomString(40).size(), 40u);
  EXPECT_THROW(AppleManager::GenerateRandomString(0), std::invalid_argument);
  After([] { LoginManager::SignIn(SignInType::Guest); });
  const DateTime before = SocialServices::TimeServer::CurrentTime();
  Run(90);
  EXPECT_NEAR((SocialServices::TimeServer::CurrentTime() - before).TotalSeconds(), 90, 0.1);
}

TEST_F(CloudSignInTest, TheOlderSignInRemembersNothingOnDisk) {
  using FirebaseService::FirebaseAuth;
  // This class keeps its own login state in static members, apart from LoginManager.
  const auto older = Node::Make("Older")->Add<FirebaseAuth>();
  int failures = 0;
  older->_onLogInFailed.Add([&] { failures++; });
  // Two attempts that cannot succeed here, and the failure event must come exactly once for the
  // pair. IsLoggingIn has to be false after the first, or it would look like a login still under
  // way.
  older->SignIn(FirebaseService::SignInType::GameCenter);
  EXPECT_FALSE(FirebaseAuth::IsLoggingIn);
  older->SignIn(FirebaseService::SignInType::Guest);
  ExpectLogged("Sign In: wrong type");
  EXPECT_EQ(failures, 1);
  // The token is issued by the test backend for one day and handed in, so the sign-in has a
  // credential the backend knows.
  older->SignIn(FirebaseService::SignInType::Facebook, {{"accessToken", Service<Backend>().Issue({"facebook.com", "f", ""}, TimeSpan::FromDays(1))}});
  Run(0.2);
  EXPECT_EQ(FirebaseAuth::LastLoginInfo->Get("signInType").Number(), 2);
  ASSERT_TRUE(FirebaseAuth::DeleteAccount());
  Run(0.2);
  older->SignOut();
  // With nobody signed in there is nothing to delete, so the call returns false.
  EXPECT_FALSE(FirebaseAuth::DeleteAccount() || *FirebaseAuth::LastLoginInfo);
}

TEST_F(CloudSignInTest, RecordsAndLinks) {
  // The unknown key and the text given for IsCaching must not keep CachingTime from being read and
  // surviving the round trip.
  const auto found = ObjectSerialize::GetObjectFromDictionary<CachingManager>({{"CachingTime", int64_t(7)}, {"IsCaching", "maybe"}, {"unknown", 1}});
  std::stringstream stream;
  ObjectSerialize::Serialize(*found, stream);
  EXPECT_EQ(ObjectSerialize::Deserialize<CachingManager>(stream)->CachingTime, 7);
  const auto link = ShareUtils::GetParametersFromUrl("https://a.b/?a=1&b&c=2");
  // Reads "1" for a, "2" for c and a count of 2: b has no equals sign and is left out. Without a
  // question mark, as in the next check, there are no parameters at all.
  EXPECT_EQ(link.Get("a") + link.Get("c") + ToText(link.Count()), "122");
  EXPECT_TRUE(ShareUtils::GetParametersFromUrl("https://a.b/a=1").Empty());
}

TEST_F(CloudSignInTest, OnePictureServesAllWhoAskForIt) {
  std::string asked;
  const HttpHost graph("graph.quinberry.local", [&](const HttpMessage& message) {
    asked += message.address + " ";
    return HttpAnswer{.status = 200, .body = *Assets::ReadFile("pictures/round", {".svg"})};
  });
  // Hides the fixture's member of the same name, so the sign-in events do not mix with the
  // pictures heard here.
  std::string heard;
  const FacebookManager::AvatarCallback hear = [&](bool success, std::string id, Shared<Sprite> picture) {
    heard += (success && picture ? "+" : "-") + id;
  };
  // An empty id is refused without a request.
  FacebookManager::I()->FetchAvatar("", hear, 64, 64);
  FacebookManager::I()->FetchAvatar("7/../me?", hear, 64, 64);
  // Asked for again while the first request is still on its way: both callbacks are served, but
  // the host sees a single request. The slashes and the question mark of the id are escaped there,
  // so they cannot change the path or the query.
  FacebookManager::I()->FetchAvatar("7/../me?", hear, 64, 64);
  Run(0.5);
  EXPECT_EQ(heard, "-+7/../me?+7/../me?");
  EXPECT_EQ(asked, "https://graph.quinberry.local/7%2F..%2Fme%3F/picture?width=64&height=64 ");
}

TEST_F(CloudSignInTest, ThePanelBeforeADeletionUnlocksByTheWord) {
  const auto panel =
      Clone(Assets::Load<Node>("UI/PanelAccountDeletion"), Node::Make("Screen")->Add<Canvas>()->GetNode())->Get<PanelAccountDeletion>();
  const auto node = panel->GetNode();
  // Gives one sign each for the overlay, the first popup and the confirmation, in that order, so
  // "+-+" means the overlay with the confirmation.
  const auto shown = [&] {
    std::string names;
    for (const char* name : {"_imageOverlay", "_canvasGroupDelete", "_canvasGroupDeleteConfirm"}) names += node->Find(name)->ActiveSelf() ? "+" : "-";
    return names;
  };
  Run(0.1);
  EXPECT_EQ(shown(), "---");
  panel->ShowPopupDelete();
  Run(0.3);
  EXPECT_EQ(shown(), "++-");
  // The confirmation takes the place of the first popup, while the overlay stays.
  panel->ShowPopupDeleteConfirm();
  Run(0.3);
  EXPECT_EQ(shown(), "+-+");
  const auto button = node->Find("_canvasGroupDeleteConfirm/_button")->Get<Button>();
  const auto word = node->Find("_canvasGroupDeleteConfirm/_textConfirm")->Get<InputField>();
  EXPECT_FALSE(button->Interactable());
  // The button reacts to the change of text directly, with no frame in between.
  word->SetText("Confirm");
  EXPECT_TRUE(button->Interactable());
  // Leaving the confirmation closes the overlay too and does not lead back to the first popup.
  panel->HidePopupDeleteConfirm();
  Run(0.3);
  EXPECT_EQ(shown(), "---");
}

TEST_F(CloudSignInTest, TheOlderSignInKnowsGameCenterWhereThereIsOne) {
  using FirebaseService::FirebaseAuth;
  const auto older = FirebaseAuth::I();
  std::string heard;
  // Goes through three ways to Game Center: the id alone, the older sign-in and the credential
  // from GameCenterManager. All three have to agree on whether it is there.
  const auto tryAll = [&] {
    older->GetProviderUserId([&](std::string id) { heard += "id " + id; });
    Run(0.2);
    older->SignInWithGameCenter([&](Shared<FirebaseUser> user) { heard += user ? " in" : " out"; });
    GameCenterManager::I()->SignIn([&](std::optional<FirebaseAuthSdk::Credential> credential) { heard += credential ? " proven " : " refused "; });
    Run(0.2);
  };
  tryAll();
  ExpectLogged("GameCenter signIn auth failed.");
  for (const char* call : {"GameCenter.GetCredential", "GameCenter.Authenticate"}) Services::SetScript(call, {.values = {{"userId", "g7"}}});
  tryAll();
  // The first round gives an empty id, hence the two spaces after "id"; the second gives the
  // scripted g7 and succeeds in all three.
  EXPECT_EQ(heard, "id  out refused id g7 in proven ");
  EXPECT_EQ(FirebaseAuth::LastLoginInfo->Get("signInType").Number(), 3);
}

TEST_F(CloudSignInTest, TheDemoSwapsItsButtons) {
  const Ref<Node> canvas = Node::Make("Screen");
  canvas->Add<Canvas>();
  canvas->Add<GraphicRaycaster>();
  // The clone is renamed because the taps below find their buttons by path.
  Clone(Assets::Load<Node>("DemoLogin"), canvas)->SetName("DemoLogin");
  Frames(3);
  Tap("Screen/DemoLogin/Panel/Facebook/In");
  Run(0.5);
  EXPECT_EQ(FirebaseService::FirebaseAuth::LastLoginInfo->Get("signInType").Number(), 2);
  // Signing out takes effect within the tap, so the checks follow without a Run. The Facebook
  // button can be used again, while the one for Game Center stays locked.
  Tap("Screen/DemoLogin/Panel/Facebook/Out");
  EXPECT_FALSE(FirebaseService::FirebaseAuth::IsLoggedIn());
  EXPECT_TRUE(Find<Button>("Screen/DemoLogin/Panel/Facebook/In")->Interactable());
  EXPECT_FALSE(Find<Button>("Screen/DemoLogin/Panel/GameCenter/In")->Interactable());
}

class BackendGateTest : public Rig {};

TEST_F(BackendGateTest, WhoWaitsRunsInOrderOnceTheBackendIsReady) {
  std::string done;
  // The name is captured by value, since the work may run long after this call has returned.
  const auto queue = [&](const char* name) { FirebaseService::FirebaseManager::CheckAndTryInit([&done, name] { done += name; }); };
  queue("a");
  // Scripted before the scene is loaded, so that the first check of the dependencies meets it. The
  // script covers one call, and the next check gets the normal answer.
  Services::SetScript("FirebaseApp.CheckAndFixDependencies", {.calls = 1, .values = {{"status", "Updating"}}});
  Clone(Assets::Load<Node>("scenes/boot/Services"));
  int raised = 0;
  SocialListener::OnFirebaseInitialized->Add([&] { raised++; });
  queue("b");
  Run(50);
  ExpectLogged("Could not resolve all Firebase dependencies: Updating");
  // Queued after the failed check: it has to wait like the others and must not run ahead of them.
  queue("c");
  EXPECT_EQ(done, "");
  // 61 seconds after loading, the check has been repeated and has succeeded. The work runs in the
  // order it was queued, and the event is raised once.
  Run(11);
  EXPECT_EQ(done + ToText(raised), "abc1");
  // From now on work runs at once, inside the call.
  queue("d");
  EXPECT_EQ(done, "abcd");
  const auto client = *SocialServices::FirebaseManager::instance;
  client->OnAddMailManager();
  // Adding it a second time must do no more than log.
  client->OnAddMailManager();
  ExpectLogged("MailManager has already added.");
}
