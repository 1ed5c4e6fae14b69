/*
 * Drives the Mail scene against documents in the UserMail collection. Put writes a letter, Open
 * shows the mailbox, and taps or direct calls on rows, reader and layer then read, claim or delete
 * it. The fixture listens to OnReceiveMail and OnGetMailCount, so most outcomes are judged by what
 * was handed out and by the last count told. Scripts on backend calls delay or fail answers to
 * bring about awkward orders of events, and Run has to follow an action before its result can be
 * checked.
 */
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "engine/ui/graphics/text.h"
#include "game/online/cloud_save/bought_goods.h"
#include "game/player/game_data.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/popups/ss_tool_tip.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/mail/mailbox/mailbox_ui_extension_manager.h"
#include "game/social/mail/mailbox/social_mail_layer.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/mail/ss_gift_setting.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "tests/social/accounts_rig.h"

namespace {

class MailTest : public AccountsRig {
 public:
  // The listeners are added before Initialize, so that nothing raised by it or during the half
  // second after it is missed. Each OnReceiveMail ends with a bar in received, which makes two
  // separate handouts distinguishable from one that holds several gifts.
  void SetUp() override {
    AccountsRig::SetUp();
    Clone(Assets::Load<Node>("scenes/main/Mail"))->SetName("Mail");
    SocialAdvanceListener::Mail::OnReceiveMail->Add([this](const List<SSGiftInfo>& gifts) {
      for (const SSGiftInfo& gift : gifts) received += gift.nameGift + ToText(gift.countGift) + " ";
      received += "| ";
    });
    SocialAdvanceListener::Mail::OnGetMailCount->Add([this](int count) { unread = count; });
    MailboxUIExtensionManager::I()->Initialize();
    Run(0.5);
  }
  // Each letter is dated one second after the one before it, because sent grows with every call.
  // The mailbox lists the newest first, so the letter put last is row 0.
  void Put(const std::string& id, const std::string& type, const ValueList& gifts, bool isRead = false) {
    DocumentTable::Write({{DocumentWrite::Kind::Set,
                           "UserMail",
                           id,
                           {{"uid", Uid()},
                            {"sender", "system"},
                            {"createdAt", Services::Now().AddSeconds(++sent)},
                            {"ttl", Services::Now().AddDays(3)},
                            {"GiftMails", gifts},
                            {"info", ValueMap{{"mailType", type},
                                              {"title", "Hello " + id},
                                              {"senderName", "Ann"},
                                              {"description", "From {senderName}"},
                                              {"content", "Dear friend"},
                                              {"isRead", isRead}}}}}});
  }
  static Value Gift(const char* name, int count) { return ValueMap{{"nameGift", name}, {"countGift", count}}; }
  void Open() {
    SocialMailManager::Instance->Get()->ShowMail();
    Run(1.5);
  }
  Ref<SocialMailLayer> Layer() { return SocialMailManager::Instance->Get()->Layer(); }
  std::string received;
  // No count is negative, so -7 means that no count has been told yet.
  int unread = -7, sent = 0;
};

constexpr const char* kPanel = "Mail/Layer/panel/";

}   // namespace

TEST_F(MailTest, MailsAreReadAndClaimedOnce) {
  Put("a", "donate_coin", {Gift("coin", 100)});
  Put("b", "system", {Gift("coin", 2000), Gift("hint", 3), Gift("magnet_time", 60)});
  Put("c", "kick_member", {}, true);
  Put("d", "nobody knows this", {});
  Run(1);
  // c is already read, which leaves a, b and d. The unknown type of d still counts as unread, but
  // it gets no row, so the list below holds a, b and c.
  EXPECT_EQ(unread, 3);
  Open();
  EXPECT_EQ(Layer()->ListMailCount(), 3);
  Shot("mail");
  Tap(std::string(kPanel) + "giftPanel/Mails/Rows/Mail(Clone)/Card");   // the newest that has a template
  Run(1.5);
  Shot("mail-notice");
  // The opened letter is c, which carries no gifts: deleting it shortens the list to 2 and must
  // not raise OnReceiveMail.
  Tap("Mail/Layer/Reader/Main/panel/btnDelete");
  Run(1);
  EXPECT_EQ(received, "");
  EXPECT_EQ(Layer()->ListMailCount(), 2);

  const auto rows = Layer()->GetNode()->AllBelow<ItemMailDonate>();
  ASSERT_EQ(rows.size(), 2u);
  Layer()->ReadMail(rows[0]);
  Run(1.5);
  Shot("mail-reader");
  EXPECT_EQ(unread, 2);
  // Three clicks come before the first claim can be answered. The first and the last bar in
  // received lie apart as soon as a second handout is written.
  for (int i = 0; i < 3; i++) rows[1]->OnClick();
  Run(1);
  EXPECT_EQ(received.find("| "), received.rfind("| "));
}

TEST_F(MailTest, AGiftThatComesAfterAChangeOfAccountWaitsForItsOwner) {
  const std::string owner = Uid();
  Put("a", "system", {Gift("coin", 100)});
  const auto claim = [&] {
    Open();
    Layer()->GetNode()->AllBelow<ItemMailDonate>().at(0)->OnClick();
  };
  // One write is held up for a second, so the account changes between the claim and its answer.
  // The script covers a single call, and the later claim by the owner runs at normal speed.
  Services::SetScript("Documents.Write", {.delay = 1, .calls = 1});
  claim();
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Google);
  Run(3);
  // The answer has come by now, but another account is signed in, so nothing may be handed out.
  // The letter has to stay claimable: once the owner is back, the second claim needs a row for it
  // and yields coin100 once.
  EXPECT_EQ(received, "");
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Guest, {{"guestId", owner}});
  Run(1);
  claim();
  Run(1);
  EXPECT_EQ(received, "coin100 | ");
}

TEST_F(MailTest, ASlowCountIsSetRightAfterAClaim) {
  for (const char* id : {"a", "b"}) Put(id, "system", {Gift("coin", 100)});
  Open();
  Services::SetScript("Documents.Write", {.delay = 0.1});
  Services::SetScript("Documents.Count UserMail", {.delay = 0.05});   // asked when the mail is marked, answered when it is gone
  // Two letters are claimed one by one, so the count must settle at 1 and then at 0, whatever a
  // late answer said in between.
  for (const int left : {1, 0}) {
    Layer()->GetNode()->AllBelow<ItemMailDonate>()[0]->OnClick();
    Run(2);
    EXPECT_EQ(unread, left);
  }
}

TEST_F(MailTest, AMailboxThatGotNoAnswerAsksAgain) {
  for (int i = 0; i < 12; i++) Put("m" + ToText(i + 10), "system", {Gift("coin", 100)});
  Device::SetConnected(false);
  Open();
  ExpectLogged("offline");
  Device::SetConnected(true);
  // Nothing is tapped after the connection returns; the open mailbox has to ask again by itself.
  // Of the twelve letters, ten come with this first page.
  Run(4);
  EXPECT_EQ(Layer()->ListMailCount(), 10);
  const auto list = Scene::FindFirst<InfiniteScrollRect>();
  Services::SetScript("Documents.Find UserMail", {.failure = "UNAVAILABLE", .calls = 1});
  for (int i = 0; i < 3; i++) {
    // The list goes to position 0, then 1, then 0 again. One request for more letters is made to
    // fail, and coming back to the end has to ask again for the last two.
    list->DOVerticalNormalized(i % 2 ? 1 : 0, 0);
    Run(3);
  }
  ExpectLogged("UNAVAILABLE");
  EXPECT_EQ(Layer()->ListMailCount(), 12);
}

TEST_F(MailTest, AllCanBeTakenWhileOneIsBeingDeleted) {
  // The character code serves as the count, 97 for a and 98 for b, so received tells which letter
  // was paid and in which order.
  for (const char* id : {"a", "b"}) Put(id, "system", {Gift("coin", *id)});
  Open();
  Services::SetScript("Documents.Write", {.delay = 1});
  Layer()->GetNode()->AllBelow<ItemMailDonate>()[0]->OnClick();
  // The tap on the collecting button comes after the first delayed write and while b is still
  // being dealt with. b must not be paid again: coin98 appears once and coin97 follows as a
  // handout of its own.
  Run(1.5);
  Layer()->OnClickCollectAll();
  Run(5);
  EXPECT_EQ(received, "coin98 | coin97 | ");
}

TEST_F(MailTest, APageOfTakenMailsHidesNoOther) {
  Put("older", "system", {Gift("coin", 100)});
  // A page holds ten letters, so twelve newer ones marked as given fill the whole first page.
  // Loading has to go on past them until it reaches the older letter, and the unread count must
  // leave them out as well.
  for (int i = 10; i < 22; i++) {
    Put(ToText(i), "system", {Gift("coin", 100)});
    Store::SetText("MailGiven_" + ToText(i), "1");   // their deletion got lost
  }
  Open();
  EXPECT_EQ(Layer()->ListMailCount(), 1);
  EXPECT_EQ(unread, 1);
}

TEST_F(MailTest, WhatALetterGaveOutlivesAnotherDevicesGame) {
  SocialAdvanceListener::Mail::OnReceiveMail->Add([](const List<SSGiftInfo>& gifts) { GameData::IncreaseCoin(gifts.First().countGift, ""); });
  Put("a", "system", {Gift("coin", 2000)});
  Open();
  Layer()->OnClickCollectAll();
  Run(2);
  // The pulled game has 70 coins and knows nothing of the letter. Its 2000 must be added on top,
  // giving 2070, instead of being replaced.
  QBX_SocialAccountData::PullPlayerDataFromServer({{"level", 40}, {"newCoin", 70}});
  EXPECT_EQ(GameData::GetCoin(), 2070);
}

TEST_F(MailTest, EmptyLettersCrowdOutNoPurchases) {
  Put("a", "kick_member", {});
  Put("b", "team_offer", {});
  Open();
  Layer()->OnClickCollectAll();
  Run(2);
  // Letters without gifts are collected through the same button, yet they must leave no entry
  // here.
  EXPECT_EQ(BoughtGoods::Data(), "");
}

TEST_F(MailTest, WhatAnotherDeviceIsTakingStopsNoOther) {
  for (const char* id : {"a", "b"}) Put(id, "system", {Gift("coin", *id)});
  // Merge adds the mark of another device and keeps the other fields of a. Collecting all then has
  // to pass over a and still pay b, which is 98.
  DocumentTable::Write({{DocumentWrite::Kind::Merge, "UserMail", "a", {{"takenBy", "a tablet"}}}});
  Open();
  Layer()->OnClickCollectAll();
  Run(2);
  EXPECT_EQ(received, "coin98 | ");
  EXPECT_FALSE(Store::Has("MailGiven_b")) << "the mail is gone";
}

TEST_F(MailTest, WhoIsNewFindsOneLetter) {
  const BackendJob& welcome = *Registry<BackendJob>::Find("welcome");
  // The job runs three times for the same moment, as a repeated run might, and must still write a
  // single letter.
  for (int i = 0; i < 3; i++) welcome.run(Services::Now(), Services::Now());
  const auto letters = DocumentTable::Find({.collection = "UserMail", .where = {{"uid", DocumentQuery::Is::Equal, Uid()}}});
  ASSERT_EQ(letters.Count(), 1);
  Run(1);
  EXPECT_EQ(unread, 1);
}

TEST_F(MailTest, RowsSayWhatTheirMailDoes) {
  Put("a", "donate_coin", {Gift("coin", 100), Gift("hint", 2)});
  Put("b", "system", {Gift("level", 57)}, true);
  Put("c", "kick_member", {});
  Open();
  // With gifts the title sits at 52 and there is a button; without them it sits at 31 and the
  // button is hidden. A level gift turns Claim into Restore, and the dot shows for letters not yet
  // read.
  const struct {
    const char *title, *button;
    float y;
    int gifts;
    bool isNew;
  } kRows[] = {{"Hello a", "Claim", 52, 2, true}, {"Hello b", "Restore", 52, 1, false}, {"Hello c", "", 31, 0, true}};
  const auto rows = Layer()->GetNode()->AllBelow<ItemMailDonate>();
  ASSERT_EQ(rows.size(), 3u);
  for (const auto& row : rows)
    for (const auto& expected : kRows) {
      // Rows are matched by title, so their order does not matter here.
      if (row->title->GetText() != expected.title) continue;
      EXPECT_EQ(row->title->GetNode()->AnchoredPosition(), Vec2(143, expected.y));
      const Ref<Node> card = row->GetNode()->Find("Card");
      EXPECT_EQ(card->Find("dotNotify")->IsActive(), expected.isNew);
      EXPECT_EQ(card->Find("btnCollect")->IsActive(), expected.gifts > 0);
      if (expected.gifts) EXPECT_EQ(card->Find("btnCollect/Text")->Get<Text>()->GetText(), expected.button);
      const Ref<Node> rewards = card->Find("Canvas/scrollView/Rewards");
      EXPECT_EQ(rewards->ChildCount(), expected.gifts);
      // A level is shown one higher than it is stored, so 57 reads LV 58. Among these rows, b
      // alone has a single gift.
      if (expected.gifts == 1) EXPECT_EQ(rewards->Child(0)->Find("Text")->Get<Text>()->GetText(), "LV 58");
    }
}

TEST_F(MailTest, TheReaderClaimsWhatItShows) {
  for (const char* id : {"a", "b", "c"}) Put(id, "system", {Gift("coin", *id)});
  Open();
  // Looks the row up by letter id at each call, because rows move up when one goes. The id must
  // belong to a letter that is still listed, since the result is dereferenced.
  const auto row = [&](const std::string& id) {
    const auto rows = Layer()->GetNode()->AllBelow<ItemMailDonate>();
    return *std::find_if(rows.begin(), rows.end(), [&](const auto& one) { return one->IsActive() && one->Mail()->id == id; });
  };
  const auto reader = Scene::FindFirst<SocialPopupMailContent>();
  Services::SetScript("Documents.Write", {.delay = 0.5});
  row("c")->OnClick();
  row("c")->OnClickToReadMail();
  EXPECT_FALSE(reader->IsShow()) << "it is being claimed";
  row("b")->OnClickToReadMail();
  Run(2);   // the rows have moved up
  // The reader was opened for b before the row of c went away. It must claim b, 98, and not
  // whatever letter has since moved into that place.
  reader->OnClickCollect();
  Run(2);
  EXPECT_EQ(received, "coin99 | coin98 | ");
}

TEST_F(MailTest, AllAtOnceRestoresFirstAndAddsTheRest) {
  Put("a", "donate_coin", {Gift("coin", 100)});
  Put("b", "system", {Gift("level", 57), Gift("coin", 3000)});
  Put("c", "donate_coin", {Gift("coin", 50), Gift("hint", 1)});
  Put("d", "kick_member", {});
  Open();
  Tap(std::string(kPanel) + "giftPanel/CollectAll/Button");
  Run(2);
  // The letter with a level is handed out first and alone, although a is older and c is newer. The
  // others are added up into one handout: 100 from a and 50 from c make coin150. d gives nothing
  // but is removed too.
  EXPECT_EQ(received, "level57 coin3000 | coin150 hint1 | ");
  EXPECT_EQ(Layer()->ListMailCount(), 0);
  EXPECT_EQ(DocumentTable::Count({.collection = "UserMail"}), 0);
  Shot("mail-none");
}

TEST_F(MailTest, ABubbleShowsGiftsWithTheirCountsOverThem) {
  const std::string gifts = SSGiftSetting::I()->GetGiftMessage({{"coin", 500}, {"hint", 2}});
  SocialPopUpManager::Instance->Get()->ShowPopUp(SocialPopUpType::ToolTip, ToolTipData{.Position = {}, .Message = gifts, .FontSize = 84});
  Run(1);
  const auto texts = Scene::FindFirst<SSToolTip>()->GetNode()->AllBelow<Text>();
  ASSERT_EQ(texts.size(), 2u);
  // Two texts are expected, and neither may wrap, even at font size 84.
  for (const auto& text : texts) EXPECT_EQ(text->LineCount(), 1);
}
