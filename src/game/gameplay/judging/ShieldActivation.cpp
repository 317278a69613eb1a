/*
 * Keeps a stock of shields and one timer. Setup fills the stock for a play, ActivateShield spends
 * a shield unless the timer is already running, and CountDownShield wears the timer down until
 * HideShield puts the badge away. The timer's length comes from SetLength, so Setup or
 * SetupShieldOneTime has to run before the first activation. Apart from that it handles the
 * question whether to quit: play and session are paused, and the answer decides what goes on.
 */
#include "game/gameplay/judging/ShieldActivation.h"

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/motion/TweenValue.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/bars/SpriteNumberItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr const char* kExperiment = "AB_GAMEPLAY_SHIELD_V2";
constexpr float kLongest = 9;  // what one digit can show
constexpr double kAppearSeconds = 0.35;

struct ABTestShieldData {
    bool isShowQuitBtn = false, newGameplay = false;
    float countdown = 3;
    DESCRIBED(ABTestShieldData, isShowQuitBtn, newGameplay, countdown)
};

// Null when the play has no scene controller or the controller holds no session, so callers test
// it before use.
const Session* PlaySession() {
    const GamePlaySceneController* controller = GamePlayCore::Instance().SceneController();
    return controller ? controller->session.get() : nullptr;
}

}  // namespace

void ShieldActivation::OnCreated() {
    if (badge) badge->SetActive(false);
    const auto& texts = Singleton::FeatureConfig().AccuracyText;
    if (missTextVisualState) missTextVisualState->SetState(texts.IsEnabled() && texts.Config().IsNewUI() ? 1 : 0);
    // The play gets to know this component only if the experiment gives an option of zero or more;
    // otherwise its shield is left as it was.
    if (AbtestController::Instance().GetOptionAb(kExperiment) >= 0) GamePlayCore::Instance().shield = this;
}

void ShieldActivation::CheckShieldData() {
    // The flag is set before anything is read, so a text that is empty or cannot be read is not
    // tried again, and the fields keep the values they had.
    if (std::exchange(knowsData_, true)) return;
    const std::string text = AbtestController::Instance().GetDataOptionAb(kExperiment);
    if (text.empty()) return;
    ABTestShieldData data;
    if (const auto problems = engine::ReadJson(data, text); !problems.empty()) {
        return engine::LogWarning(std::string(kExperiment) + ": " + ToText(problems));
    }
    // Replaces the value set in the scene, which is why SetLength has to come after this.
    defaultMaxTime = data.countdown;
    _newGameplay = data.newGameplay;
}

int ShieldActivation::GetMaxRevive() const {
    const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
    const bool revivesFree = config.TutorialFlow && config.TutorialFlow->freeRevive;
    // While the tutorial is unfinished and its revives are free there are no shields, not even
    // boosted ones. Otherwise 2 from the config and 1 boosted make 3.
    return !PlayerDataService::Instance().IsTutorialDone() && revivesFree ? 0
                                                                          : config.maxContinuePerGame + BoostedShields;
}

void ShieldActivation::Setup() {
    CheckShieldData();
    // Ends a timer left from before; if it ran on, ActivateShield would take it for a running
    // shield and spend none.
    HideShield();
    realremainShield = GetMaxRevive();
    isOneTime = asking_ = isQuitGame = false;
    SetLength(bufferAnim);
}

// Adds a shield to those that remain and stops the timer, so that the next activation starts a
// full one. isOneTime stays set until the next Setup, so missText is off for each shield shown
// until then.
void ShieldActivation::SetupShieldOneTime() {
    CheckShieldData();
    invicibleTimer = 0;
    ++realremainShield;
    isOneTime = true;
    SetLength(bufferAnim / 2);
}

// The buffer lengthens the timer but not the number shown: 3 seconds with a buffer of 0.65 last
// 3.65 and show at most 3. A setting of 12 is cut to 9 for both.
void ShieldActivation::SetLength(float buffer) {
    const float seconds = std::min(kLongest, defaultMaxTime);
    maxTimerShown = static_cast<int>(seconds);
    maxTimeInvicible = seconds + buffer;
}

// True while a shield runs or if one could be started now. The last shield still answers true
// until its time is up, although none remain in stock.
bool ShieldActivation::ActivateShield() {
    const bool running = invicibleTimer > 0;
    if (realremainShield <= 0) return running;
    if (!running) ShowShield();
    return true;
}

void ShieldActivation::ShowShield() {
    ++TheCounter().continue_count;
    _shieldActive = true;
    --realremainShield;
    SetTimer(invicibleTimer = maxTimeInvicible);
    if (missText) missText->SetActive(!isOneTime);
    if (!badge) return;
    badge->SetActive(true);
    // A hiding tween may still be under way, and its completion would switch off the badge that is
    // being shown.
    engine::TheTweens().Kill(*badge);
    engine::ScaleTo(*badge, 1, kAppearSeconds).From(engine::Vec3(0)).SetEase(engine::Ease::OutBack);
}

void ShieldActivation::SetTimer(float timeRemain) {
    // Rounds up, so that 0.2 seconds still show 1, and cuts off the buffer: 3.65 would be 4 but is
    // held at 3. A timer that has run below zero shows 0.
    const int shown = std::clamp(static_cast<int>(std::ceil(timeRemain)), 0, maxTimerShown);
    if (numberItem) numberItem->SetNumber(shown);
}

void ShieldActivation::CountDownShield(float deltaTime) {
    // With no timer running there is nothing to end; without this return HideShield would be
    // called each time.
    if (invicibleTimer <= 0) return;
    invicibleTimer -= deltaTime;
    SetTimer(invicibleTimer);
    if (invicibleTimer <= 0) HideShield();
}

void ShieldActivation::HideShield() {
    _shieldActive = false;
    invicibleTimer = 0;
    if (!badge || !badge->OwnActive()) return;
    engine::Entity* const one = badge.Get();
    engine::TheTweens().Kill(*one);
    // The shield itself has ended above; only the badge lingers until it has shrunk, and is
    // switched off then.
    engine::ScaleTo(*one, 0, kAppearSeconds).OnComplete({*one, [one] { one->SetActive(false); }});
}

void ShieldActivation::QuitGameplay() {
    if (std::exchange(asking_, true)) return;
    // Read before Pause, so that it holds the state in which the question found the play.
    wasPlaying_ = GamePlayCore::Instance().isPlaying;
    GamePlayCore::Instance().Pause();
    if (const Session* session = PlaySession()) session->Pause("app_pause_popup");
    const char* const text = PlayerDataService::Instance().forceTutorial ? "1285" : "873";
    MessageBoxDataModel question(LocalizationData::Get(text), LocalizationData::Get("365"),
                                 {this, &ShieldActivation::ConfirmQuit}, LocalizationData::Get("366"),
                                 {this, &ShieldActivation::Stay}, LocalizationData::Get("325"));
    question.OnClosed = {this, &ShieldActivation::StopAsking};
    Ask(std::move(question));
}
engine::Task<> ShieldActivation::Ask(MessageBoxDataModel question) {
    const PopupAnswer answer = co_await SceneManager::OpenPopup(Scenes::MessageBoxPopupNew, std::move(question));
    // A refused popup leaves the play paused with nobody to answer, so the question is wound up
    // here.
    if (answer == PopupAnswer::Refused) StopAsking();
}

// Resumes only the session; the play goes on in StopAsking, when the box closes.
void ShieldActivation::Stay() {
    if (const Session* session = PlaySession()) session->Resume("app_resume_popup");
}

// The play may end behind the question whether to leave it, when the time of an offer runs out.
void ShieldActivation::OnDestroyed() {
    SV_Root* views = SV_Root::Known();
    // Cleared before Close, since closing can lead to StopAsking, which would resume a play that
    // is going away.
    wasPlaying_ = false;
    if (asking_ && !isQuitGame && views) views->Close();
}

void ShieldActivation::ConfirmQuit() {
    // Set first, so that StopAsking does not resume the play that is being left.
    isQuitGame = true;
    if (PlayerDataService::Instance().forceTutorial) {
        AnalyticsHelper::LogNormal("tutorial_exit");
        engine::ThePreferences().SetInt("PREF_FORCE_TUTORIAL_STATE", 0);
        engine::ThePreferences().Save();
    }
    GamePlayCore::Instance().QuitGame();
}

// The question was closed, with an answer or without.
void ShieldActivation::StopAsking() {
    asking_ = false;
    if (!isQuitGame && wasPlaying_) GamePlayCore::Instance().Resume();
}

}  // namespace game
