#include "game/app/boot/IntroLogo.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/motion/skeletons/Skeleton.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/tutorial/SkipTutorial.h"

namespace game {
namespace {

constexpr const char* kType = "splashscreen_type";

constexpr const char* kDuration = "splashscreen_duration";

constexpr double kLogoSeconds = 1.5;

engine::PerRun<bool> wasShown;

}  // namespace

void IntroAnalytics::SaveSplashScreenType(SplashScreenType type) {
    engine::ThePreferences().SetText(kType, engine::KeyToText(type));
}

void IntroAnalytics::SaveEndSplashScreenTime(float seconds) { engine::ThePreferences().SetFloat(kDuration, seconds); }

void IntroAnalytics::LogEventSplashScreenInfo() {
    engine::Preferences& preferences = engine::ThePreferences();
    const std::string type = preferences.Text(kType);
    const float seconds = preferences.Float(kDuration, -1);
    if (seconds <= 0 || engine::Trim(type).empty()) return;
    AnalyticsHelper::LogAnalyticDic("splashscreen_end", {{kType, type}, {kDuration, seconds}});
    preferences.Delete(kType);
    preferences.Delete(kDuration);
}

bool IntroLogo::WasShown() { return *wasShown; }

engine::Routine IntroLogo::Show() {
    *wasShown = true;
    TheSkipTutorial().isSkipped = false;
    ScenePopupTracking::StoreCurrentScene("introscene");
    const bool showsLogo = Singleton::GameInfo().ShowLogo;
    image->sprite = showsLogo ? Singleton::GameInfo().LogoSprite() : defaultSplashSprite;
    image->SetEnabled(image->sprite && !introLogo);
    const double timeStart = engine::TheClock().Real();
    IntroAnalytics::SaveSplashScreenType(introLogo ? SplashScreenType::Animation : SplashScreenType::Image);
    co_await engine::NextFrame();

    engine::TheScenes().Expect("ScenesManager");
    const std::shared_ptr<engine::SceneLoad> asyncMainScene = engine::TheScenes().LoadLater("ScenesManager");
    asyncMainScene->mayActivate = false;
    if (!showsLogo) engine::Log("C_SkipIntro");
    else if (introLogo) co_await ShowSplashScreenAnimation();
    else co_await engine::Seconds(kLogoSeconds);
    IntroAnalytics::SaveEndSplashScreenTime(static_cast<float>(engine::TheClock().Real() - timeStart));
    asyncMainScene->mayActivate = true;
}

engine::Task<> IntroLogo::ShowSplashScreenAnimation() {
    const engine::TaskSource<> played;
    introLogo->Owner().SetActive(true);
    introLogo->ended += [played](const std::string&) { played.Complete(); };
    introLogo->Play("IntroLogo");
    if (auto* sound = Owner().Get<engine::AudioSource>()) sound->Play();
    return played.Task();
}

}  // namespace game
