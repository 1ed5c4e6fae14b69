/*
 * Hands out what the slots hold and ties the offer to the shop. OnBuyPack settles a free slot
 * itself, but for a paid one it notes the contents and asks IAPManager; the grant comes back
 * through OnIAPClaimedProduct, which pays with PayPack. Opening the popup also goes through the
 * shop's transactions and pays packs that were granted but never marked as paid. The mark, stored
 * under the transaction's id, keeps that second way from paying a purchase again.
 */
#include "engine/device/store.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_to_main.h"
#include "game/offers/endless_offer/json_reader.h"
#include "game/offers/endless_offer/row/endless_pack_slot.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/store/iap_manager.h"

// What is taken from the row: a free slot gives its rewards at once, a paid one when its purchase is granted, however late.

using VormelLibs::IAPManager;
using VormelLibs::TransactionRecord;

namespace {

const std::string kPaid = "IAP_EndlessPaid_";   // and the transaction's id; like all purchases it outlives the player's account

std::string CatalogIdOf(int pack) { return Format("Endless Offer {0}", pack); }

// Reverses CatalogIdOf: "Endless Offer 3" splits into three words, of which the last is the pack.
// A product of another kind gives none.
std::optional<int> PackOf(const std::string& catalogName) {
  const auto words = Split(catalogName, " ");
  return Contains(catalogName, "Endless Offer") && words.size() >= 3 ? ParseInt(words[2]) : std::nullopt;
}

bool WasPaid(const std::string& transaction) { return Store::Has(kPaid + transaction); }
void RememberPaid(const std::string& transaction) { Store::SetText(kPaid + transaction, "1"); }

}   // namespace

void EndlessOfferSyncToMain::OnBuyPack(EndlessSlotDto slot, int packId, bool isBuySlot) {
  Log::Info(Format("EndlessOfferSyncToMain - OnBuyPack {0}, {1}", packId, ToText(isBuySlot)));
  if (!isBuySlot) {
    const auto rewards = RewardsOf(slot);
    Track(rewards, "reward");
    GameData::PlayAnimationIncreaseReward(rewards, StartPoint(), {}, false, 1, false, true, FloatingRewardLayout::Circle);
    StateShop::OnUpdateCoin->Raise();
    return EndlessOfferManager::I()->BoughtSuccessAction(true);
  }
  // Keeps the contents as they were when the player bought, so that a configuration that changes
  // before the grant doesn't change the goods. ContentsOf looks here first; a new run of the game
  // starts without it.
  asked[packId] = slot;
  const auto shop = IAPManager::I();
  // The pending state is set and shown before the shop is asked, so that an answer, however fast,
  // finds it in place and PayPack can clear it.
  shop->SetState(IAPManager::State::Pending, CatalogIdOf(packId));
  for (const auto& shown : Scene::FindAll<EndlessPackSlot>(Node::Hidden::Included)) shown->ApplyPendingIfMatches(packId);
  shop->BuyProduct(CatalogIdOf(packId));
  Log::Info("Endless: Buy Pack: " + CatalogIdOf(packId));
}

void EndlessOfferSyncToMain::OnPurchasedError(std::string) {
  if (const auto offer = EndlessOfferManager::I()) offer->BoughtSuccessAction(false);
}

void EndlessOfferSyncToMain::OnIAPClaimedProduct(const std::string& catalogName) {
  const auto pack = PackOf(catalogName);
  if (!pack) return;
  // What fails to be given reaches the shop, which keeps the purchase claimable.
  Store::Together([&] {
    PayPack(*pack);
    // Marked after paying, so a PayPack that throws leaves no mark. Without a transaction id there
    // is nothing to mark.
    if (!IAPManager::GrantedNow().empty()) RememberPaid(IAPManager::GrantedNow());
  });
}

// ---------------------------------------------------------------- the rewards

void EndlessOfferSyncToMain::PayPack(int packId) {
  Log::Info("Endless: Bought Success");
  // The contents are worked out first, since both calls throw when there is nothing to give, and
  // then nothing has been tracked or given yet.
  const auto rewards = RewardsOf(ContentsOf(packId));
  Track(rewards, "purchase");
  GameData::IncreaseRewards(rewards, 1);
  StateManager::I()->LoadPopup("StateShopNotifyPurchase",
                               RewardAnimationParameter{.Purchased = true, .RewardDatas = rewards, .ShowPos = StartPoint(), .Callback = [] {
                                                          StateShop::OnUpdateCoin->Raise();
                                                        }});
  for (const auto& shown : Scene::FindAll<EndlessPackSlot>(Node::Hidden::Included)) shown->ClearPendingIfMatches(packId);
  Store::Delete("IAP_Pending_" + CatalogIdOf(packId));
  EndlessOfferManager::I()->BoughtSuccessAction(true);
}

// As it was when it was bought in this run; later as the game's own file tells it.
EndlessSlotDto EndlessOfferSyncToMain::ContentsOf(int packId) const {
  if (const auto known = asked.find(packId); known != asked.end()) return known->second;
  const auto config = EndlessOfferPlugin::JsonReader::EndlessOfferEventConfig();
  // Throws rather than returning an empty slot, so that the claim fails and no mark is written for
  // a pack whose contents can't be found.
  if (!config || packId < 0 || packId >= config->endlessList.Count() || !config->endlessList[packId].HasBuySlot())
    throw std::runtime_error(Format("nobody knows what endless pack {0} holds", packId));
  Log::Info("EndlessOfferSyncToMain: Reconstructed purchased pack from config for id " + ToText(packId));
  return config->endlessList[packId].buySlot;
}

List<DailyReward::RewardData> EndlessOfferSyncToMain::RewardsOf(const EndlessSlotDto& slot) const {
  if (!slot.rewardList || slot.rewardList.Empty()) throw std::runtime_error("an endless pack has no rewards");
  const auto kinds = DailyReward::RewardTypeManager::OfGame();
  const auto challenge = WeeklyChallengeManager::I();
  // StartLevel is compared with one more than GetCurrentLevel: with StartLevel 10, a value of 9 is
  // enough.
  const bool isWeekly = challenge && challenge->IsValid() && GameData::GetCurrentLevel() + 1 >= challenge->StartLevel();
  List<DailyReward::RewardData> rewards;
  for (const EndlessReward& reward : slot.rewardList) {
    const bool isObject = Contains(reward.name, "OTime");
    // The replacement comes first, but only if its code is known. A reward of 15 with
    // replaceAmount 50, whose event doesn't run, gives 50 of replaceReward; if the game has no
    // type for that code, it falls through and gives 15 of its own kind. A code with "OTime" is
    // also replaced while the weekly challenge isn't open to the player.
    const auto replacement = kinds->GetRewardType(reward.replaceReward);
    if (replacement && (!EndlessPackSlot::CheckRewardIsInEvent(reward.eventName) || (isObject && !isWeekly))) {   // as the slot shows it
      rewards.Add({replacement, reward.replaceAmount});
    } else if (const auto icon = isObject ? challenge->GetGameplayObjectIcon() : nullptr) {
      rewards.Add({New<DailyReward::RewardType>(DailyReward::RewardType{icon->Name(), reward.name}), reward.amount});
    } else if (const auto kind = kinds->GetRewardType(reward.name)) {
      rewards.Add({kind, reward.amount});
    } else {
      rewards.Add({New<DailyReward::RewardType>(DailyReward::RewardType{reward.name, reward.name}), reward.amount});
    }
  }
  return rewards;
}

Vec3 EndlessOfferSyncToMain::StartPoint() const {
  return (EndlessOfferManager::I()->PackFormat() == PackFormat::SixSlot ? firstSlotSixPos : firstSlotThreePos)->Position();
}

void EndlessOfferSyncToMain::Track(const List<DailyReward::RewardData>& rewards, const char* itemType) {
  for (const auto& reward : rewards) {
    const std::string code = reward.RewardType ? reward.RewardType->AbbreviationName : "";
    Log::Info("Endless Offer - TrackResourceEarn " + code);
    GameEventLog::TrackResourceEarn(itemType, "endless_offer", reward.Quantity, code, GameData::GetCurrentLevel() + 1, "");
  }
}

// ---------------------------------------------------------------- purchases of earlier

void EndlessOfferSyncToMain::OnOpenEndlessOfferPopup() {
  HomeVisit::ShouldCheckAutoShow = false;   // nothing else opens on this visit
  const auto shop = IAPManager::I();
  if (!shop) return;
  // Refreshed before ShowPendingPacks asks for the states. Paying comes last, so that PayPack
  // clears the pending look of what it pays.
  shop->UpdatePendingStateMap();
  ShowPendingPacks();
  // The row is still hidden at this moment, so BoughtSuccessAction stores the slides, and they run
  // after the popup has faded in.
  PayWhatWasConfirmed();
}

void EndlessOfferSyncToMain::ShowPendingPacks() {
  for (const auto& shown : Scene::FindAll<EndlessPackSlot>(Node::Hidden::Included)) {
    IAPManager::State state = IAPManager::State::Normal;
    const int pack = shown->PurchasedPackId();
    if (IAPManager::TryGetPendingState(CatalogIdOf(pack), state) && state == IAPManager::State::Pending) shown->ApplyPendingIfMatches(pack);
  }
}

// Older versions marked some as granted whose goods never came.
void EndlessOfferSyncToMain::PayWhatWasConfirmed() {
  const auto shop = IAPManager::I();
  for (const TransactionRecord& record : shop->GetAllTransactions()) {
    if (record.purchaseState != TransactionRecord::kPurchased || record.transactionId.empty() || WasPaid(record.transactionId)) continue;
    const auto pack = PackOf(shop->GetProductNameByIdStore(record.productId));
    // Purchases neither claimed nor granted are left to the shop, whose claim reaches
    // OnIAPClaimedProduct.
    if (!pack || !(record.claimed || IAPManager::WasGranted(record.transactionId))) continue;
    // A guard for each record lets the rest be paid when one throws; that one stays without a mark
    // and is tried again at the next opening.
    Guard(this, "paying an endless pack", [&] {
      Store::Together([&] {
        PayPack(*pack);
        RememberPaid(record.transactionId);
      });
    });
  }
}
