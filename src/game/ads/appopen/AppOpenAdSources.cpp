#include "game/ads/appopen/AppOpenAdSources.h"

#include "engine/files/Settings.h"
#include "game/ads/AdRevenue.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

using platform::FullScreenAd;

AdmobOpenAdUnit DefaultUnit() { return {Singleton::GameInfo().AppOpenAdKey(), 0}; }
bool IsTestMode() { return Singleton::GameInfo().IsAdMobTestModeEnabled; }

}  // namespace

void AppOpenAdSource::Init() { platform::TheAdNetwork().Init({}, {this, &AppOpenAdSource::Load}); }

bool AppOpenAdSource::CanShowAd() const { return ad_ && ad_->IsAdReady() && !platform::TheAdNetwork().Showing(); }

double AppOpenAdSource::TimeDiffFromLastShow() const {
    return lastTimeShow_ ? engine::TheClock().Real() - *lastTimeShow_ : kNeverShown;
}

void AppOpenAdSource::Show() {
    if (isAdsShowing_) return;
    if (!CanShowAd()) {
        LogStep("show_notready", {});
        return OnNotReady();
    }
    isAdsShowing_ = true;
    ad_->ShowAd();
}

std::shared_ptr<AppOpenAdSource::Attempt> AppOpenAdSource::BeginLoad(const std::string& unitId) {
    ad_ = nullptr;
    attempt_ =
        std::make_shared<Attempt>(Attempt{std::make_shared<FullScreenAd>(platform::AdKind::AppOpen, unitId), {}});
    const auto isCurrent = [this, mine = std::weak_ptr(attempt_)] { return attempt_ && mine.lock() == attempt_; };
    attempt_->ad->loaded += {*this, [=, this] {
                                 if (!isCurrent()) return;
                                 attempt_->error = "";
                                 Keep(attempt_->ad, unitId);
                             }};
    attempt_->ad->loadFailed += {*this, [=, this](const platform::AdError& error) {
                                     if (!isCurrent()) return;
                                     attempt_->error = error.message.empty() ? "Unknown error" : error.message;
                                     LogStep("request_failed", unitId, *attempt_->error);
                                 }};
    attempt_->ad->LoadAd();
    return attempt_;
}

void AppOpenAdSource::Keep(std::shared_ptr<FullScreenAd> ad, const std::string& unitId) {
    ad_ = std::move(ad);
    ad_->paid += {this, &AppOpenAdSource::OnPaid};
    ad_->clicked += {*this, [=, this] { LogStep("click", unitId); }};
    ad_->displayed += {*this, [=, this] { LogStep("show", unitId); }};
    ad_->closed += {*this, [=, this] {
                        Load();
                        isAdsShowing_ = false;
                        lastTimeShow_ = engine::TheClock().Real();
                        LogStep("finish", unitId);
                    }};
    ad_->displayFailed += {*this, [=, this](const platform::AdError&) {
                               LoadAfterFailedShow();
                               isAdsShowing_ = false;
                               LogStep("show_failed", unitId);
                           }};
    LogStep("request_success", unitId);
}

// ---------------------------------------------------------------- the network's own format

AdmobOpenAdUnit AdMobAppOpenAd::GetAdmobOpenAdUnit() {
    if (IsTestMode()) return {engine::TheSettings().Text("ads.test_units.app_open"), 0};
    const auto& flag = Singleton::FeatureConfig().AdmobAdConfig;
    return flag.IsEnabled() && !flag.Config().OpenAdUnit.Id.empty() ? flag.Config().OpenAdUnit : DefaultUnit();
}

void AdMobAppOpenAd::LoadAfterFailedShow() { LoadAppOpenAdAsync(DefaultUnit(), false); }

engine::Task<> AdMobAppOpenAd::LoadAppOpenAdAsync(AdmobOpenAdUnit unit, bool isFallback) {
    attempt_ = nullptr;
    ad_ = nullptr;
    LogStep("request", unit.Id);
    if (unit.Id.empty()) co_return LogStep("request_failed", unit.Id, "Empty Ad Unit ID");

    const std::shared_ptr<Attempt> mine = BeginLoad(unit.Id);
    const double end = engine::TheClock().time + unit.LoadTimeOut;
    const auto isLate = [&] { return unit.LoadTimeOut > 0 && engine::TheClock().time >= end; };
    co_await engine::Until([&] { return mine->error || mine != attempt_ || isLate(); });
    if (!mine->error) LogStep("request_failed", unit.Id, mine == attempt_ ? "Time out" : "Superseded");
    if (mine != attempt_) co_return;

    const AdmobOpenAdUnit fallback = DefaultUnit();
    if (!ad_ && !isFallback && !fallback.Id.empty() && fallback.Id != unit.Id)
        co_await LoadAppOpenAdAsync(fallback, true);
}

void AdMobAppOpenAd::LogStep(const std::string& step, const std::string& unitId, const std::string& reason) const {
    AnalyticsParameters parameters;
    if (step != "show_notready") parameters["ad_unit_id"] = unitId;
    if (!reason.empty()) parameters["reason"] = reason;
    AnalyticsHelper::LogAnalyticDic("openads_" + step, parameters);
    if (step == "request_success") AnalyticsHelper::LogAnalyticDic("openads_show_ready", parameters);
}

void AdMobAppOpenAd::OnPaid(const platform::AdImpression& impression) const {
    AdRevenue::ReportAppOpen(impression, "open_app", "open_ads", true);
}

// ---------------------------------------------------------------- the interstitial picture

void InterstitialImageAppOpenAd::Load() {
    LogStep("request", {});
    BeginLoad(engine::TheSettings().Text(IsTestMode() ? "ads.test_units.interstitial" : "ads.app_open_image_unit"));
}

void InterstitialImageAppOpenAd::LogStep(const std::string& step, const std::string&, const std::string&) const {
    AnalyticsHelper::LogAnalyticDic("fullads_img_" + step, {});
}

void InterstitialImageAppOpenAd::OnPaid(const platform::AdImpression& impression) const {
    AdRevenue::ReportAppOpen(impression, "interstitial_image", "app_open", false);
}

}  // namespace game
