/*
 * Shows developers the latest state of mediation and post-bid ads as text on an overlay. Init
 * clones the overlay under the PostBidManager's node, and OnCreate ties its handlers to the static
 * AdsMonitorListener hooks. News runs from those hooks to the handlers, which write a text
 * themselves or pass a record to the mediation or post-bid view. The post-bid view picks a
 * partner's view, and that one picks the row for the kind of ad.
 */
#include "game/ads/ads_monitor.h"

#include "engine/scene/assets.h"
#include "engine/time/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"

using namespace KvtSDK::PostBidSDK;

DESCRIBE(UIAdFormatStatus, FIELDS(textAdFormat, textAdNetwork, textAdStatus, textAdValue))
DESCRIBE(UIBiddingStrategyStatus, FIELDS(textMediationInfo, adFormatStatuses))
DESCRIBE(UIPostBidStatus, FIELDS(postBidUIStatuses, textStrategyInfo))
DESCRIBE(AdsMonitor,
         FIELDS(canvas, textRemoteConfigData, textBannerRefreshInfo, textCurrentTime, textRefreshAdFormatInfo, mediationUIStatus, postBidUIStatus))

static std::string Clock() { return Time::Now().ToText("HH:mm:ss"); }
static std::string StatusLine(const std::string& name, Status status, BiddingStrategy strategy) {
  return (strategy == BiddingStrategy::PostBid ? "PostBid: " : "Mediation: ") + name + " - Status: " + ToText(status);
}

// ---------------------------------------------------------------- views

void UIAdFormatStatus::UpdateUI() {
  textAdFormat->SetText("Ad format: " + ToText(adFormatStatus.AdType));
  textAdNetwork->SetText("Ad network: " + adFormatStatus.AdNetwork);
  // The clock is read when the row is drawn, so the bracket holds the time of the last update and
  // not the present time.
  textAdStatus->SetText("Ad status: " + ToText(adFormatStatus.AdStatus) + " [" + Clock() + "]");
  textAdValue->SetText("Ad value: " + adFormatStatus.AdValue);
}

void UIBiddingStrategyStatus::UpdateStatus(const std::string& name, Status status, BiddingStrategy strategy) {
  if (textMediationInfo) textMediationInfo->SetText(StatusLine(name, status, strategy));
}
void UIBiddingStrategyStatus::UpdateAdStatus(const AdFormatStatus& record) {
  // Rows are picked by position: banner 0, interstitial 1, and whatever is neither goes to 2. The
  // list must hold three views, since at() throws on an index beyond its end.
  const size_t place = record.AdType == AdType::Banner ? 0 : record.AdType == AdType::Interstitial ? 1 : 2;
  adFormatStatuses.at(place)->Init(record);
  adFormatStatuses.at(place)->UpdateUI();
}

// The places used here must match the order of the views in the list.
Ref<UIBiddingStrategyStatus> UIPostBidStatus::ViewOf(Partner partner) const {
  switch (partner) {
    case Partner::BidMachine: return postBidUIStatuses.at(0);
    case Partner::Knorex: return postBidUIStatuses.at(1);
    case Partner::Admob: return postBidUIStatuses.at(2);
    case Partner::None: return nullptr;
  }
  return nullptr;
}
void UIPostBidStatus::UpdateStatus(const std::string& name, Status status, BiddingStrategy strategy, Partner partner) {
  // News of a partner goes to its own view under the partner's name, and the passed name is
  // dropped. With partner None it lands in the summary line instead, as "PostBid: Post Bid -
  // Status: ...".
  const auto view = strategy == BiddingStrategy::PostBid ? ViewOf(partner) : nullptr;
  view ? view->UpdateStatus(ToText(partner), status, strategy) : textStrategyInfo->SetText(StatusLine(name, status, strategy));
}
void UIPostBidStatus::UpdateAdStatus(Partner partner, const AdFormatStatus& record) {
  if (const auto view = ViewOf(partner)) view->UpdateAdStatus(record);
}

// ---------------------------------------------------------------- the overlay

void AdsMonitor::Init() {
  // A second call does nothing while an overlay stands. Without a PostBidManager there is no node
  // to hang it on, but a later call can still succeed.
  if (*_instance || !PostBidManager::I()) return;
  const Ref<Node> original = Assets::Load<Node>("PostBidSDK/AdsMonitor");
  if (!original) return;
  const Ref<AdsMonitor> monitor = Clone(original, PostBidManager::I()->GetNode())->Get<AdsMonitor>();
  _instance = monitor;
  monitor->OnRemoteConfigUpdated(PostBidManager::I()->RemoteConfig().ToJson());   // what was told before anybody listened
  monitor->OnUpdateBannerRefreshInfo(FirebaseRemoteConfigMgr::bannerManualEnable, FirebaseRemoteConfigMgr::bannerManualRefreshRate);
}

void AdsMonitor::Show() {
  // The wish is noted before the overlay is looked for: OnCreate reads it, so a Show that comes
  // ahead of Init still takes effect.
  _showPanel = true;
  if (*_instance && _instance->Get()->canvas) _instance->Get()->canvas->SetEnabled(true);
}
void AdsMonitor::Hide() {
  _showPanel = false;
  if (canvas) canvas->SetEnabled(false);
}

void AdsMonitor::OnCreate() {
  using Listener = AdsMonitorListener;
  // The hooks are assigned, not added to, so a newly created overlay takes them over from an
  // earlier one.
  Listener::OnRemoteConfigUpdated = Action<std::string>(this, &AdsMonitor::OnRemoteConfigUpdated);
  Listener::OnUpdateBiddingStrategyStatus = Action<BiddingStrategy, Status, Partner>(this, &AdsMonitor::OnUpdateBiddingStrategyStatus);
  Listener::OnUpdateAdFormatStatus =
      Action<BiddingStrategy, Partner, AdType, Status, std::string, std::string>(this, &AdsMonitor::OnUpdateAdFormatStatus);
  Listener::OnUpdateBannerRefreshInfo = Action<bool, int>(this, &AdsMonitor::OnUpdateBannerRefreshInfo);
  Listener::OnUpdateAdFormatRequestInfo = Action<AdType, std::string, std::string>(this, &AdsMonitor::OnUpdateAdFormatRequestInfo);
  if (canvas) canvas->SetEnabled(_showPanel);
  StartRoutine(ShowTime());
}

Routine AdsMonitor::ShowTime() {
  while (true) {
    textCurrentTime->SetText("Current Time: " + Clock());
    co_await Seconds(0.5);
  }
}

void AdsMonitor::OnRemoteConfigUpdated(std::string settings) { textRemoteConfigData->SetText(settings); }

void AdsMonitor::OnUpdateBiddingStrategyStatus(BiddingStrategy strategy, Status status, Partner partner) {
  if (strategy == BiddingStrategy::PostBid) return postBidUIStatus->UpdateStatus("Post Bid", status, strategy, partner);
  const Func<std::string> name = AdsMonitorListener::GetMediationName;
  mediationUIStatus->UpdateStatus(name ? name() : "", status, strategy);
}

void AdsMonitor::OnUpdateAdFormatStatus(BiddingStrategy strategy, Partner partner, AdType adType, Status status, std::string network,
                                        std::string value) {
  const bool isPostBid = strategy == BiddingStrategy::PostBid;
  // Mediation records are kept under None whatever partner came with them, so they can't mix with
  // a partner's. The brackets create a missing entry, and the next line replaces the whole record,
  // an empty network or value included.
  AdFormatStatus& record = statuses[isPostBid ? partner : Partner::None][adType];
  record = {adType, network, status, value};
  isPostBid ? postBidUIStatus->UpdateAdStatus(partner, record) : mediationUIStatus->UpdateAdStatus(record);
}

void AdsMonitor::OnUpdateBannerRefreshInfo(bool isManual, int seconds) {
  textBannerRefreshInfo->SetText(Format("BannerManualEnable: {0}\nBannerRefreshRate: {1}s\n", isManual, seconds));
}

void AdsMonitor::OnUpdateAdFormatRequestInfo(AdType adType, std::string wait, std::string request) {
  std::string text;
  // Only the matching row takes the new values, but all rows are written again because they share
  // one text. For Interstitial with "5" and "30" the middle line becomes "Interstitial: Start wait
  // 5. Next request: 30", while the others keep what they had.
  for (auto& [type, start, next] : _requestInfo) {
    if (type == adType) start = wait, next = request;
    text += ToText(type) + ": Start wait " + start + ". Next request: " + next + "\n";
  }
  textRefreshAdFormatInfo->SetText(text);
}
