#include "game/session/loading/LoadingInfoPanel.h"

#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/session/GamePlaySceneController.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

engine::PerRun<engine::Event<>> homeClicked, retryClicked;

// No two loads look alike.
constexpr std::array kEases{engine::Ease::Linear,     engine::Ease::InSine,  engine::Ease::OutSine,
                            engine::Ease::InOutSine,  engine::Ease::InQuad,  engine::Ease::OutQuad,
                            engine::Ease::InOutQuad,  engine::Ease::InCubic, engine::Ease::OutCubic,
                            engine::Ease::InOutCubic, engine::Ease::InQuart, engine::Ease::OutQuart,
                            engine::Ease::InOutQuart};

}  // namespace

engine::Event<>& LoadingInfoPanel::OnButtonHomeClicked() { return *homeClicked; }
engine::Event<>& LoadingInfoPanel::OnButtonRetryClicked() { return *retryClicked; }

void LoadingInfoPanel::OnEnabled() {
    HideButtons();
    GamePlaySceneController::OnLoadingInfoUpdated() += {this, &LoadingInfoPanel::OnLoadingInfoUpdated};
}
void LoadingInfoPanel::OnDisabled() {
    GamePlaySceneController::OnLoadingInfoUpdated() -= {this, &LoadingInfoPanel::OnLoadingInfoUpdated};
}

void LoadingInfoPanel::OnLoadingInfoUpdated(float percent, const std::string& message, bool isError) {
    // Messages come from anywhere; only this one mark means something in them.
    loadingMessage->SetText(engine::Replace(message, "{0}", fmt::format("{}", percent)));
    if (isError) return buttonGroup->SetActive(true);
    normalizedLoadingPercent_ = percent / 100;
    barTween_.Kill();
    barTween_ = loadingBar->SlideTo(normalizedLoadingPercent_, engine::TheRandom().Float(1, 2));
    barTween_.SetEase(engine::TheRandom().Pick(kEases)).SetUnscaled().OnUpdate({this, &LoadingInfoPanel::ShowPercent});
    ShowPercent();
}

void LoadingInfoPanel::ShowPercent() {
    loadingPercent->SetText(engine::FormatNumber(std::floor(loadingBar->Value() * 100) / 100, "P0"));
}

engine::Task<> LoadingInfoPanel::WaitForLoadingProgress() {
    co_await engine::Until([this] { return normalizedLoadingPercent_ >= 1; });
}

void LoadingInfoPanel::HideButtons() { buttonGroup->SetActive(false); }

bool LoadingInfoPanel::AreButtonsShown() const { return buttonGroup->Active(); }

void LoadingInfoPanel::ButtonHome_OnClick() {
    auto* controller = engine::TheWorld().FindAny<GamePlaySceneController>();
    if (!controller) return;
    HideButtons();
    loadingMessage->SetText(LocalizationData::Get("loading.returning"));
    controller->OnClick_Home();
    OnButtonHomeClicked()();
}

void LoadingInfoPanel::ButtonRetry_OnClick() {
    auto* controller = engine::TheWorld().FindAny<GamePlaySceneController>();
    if (!controller) return;
    HideButtons();
    loadingMessage->SetText(LocalizationData::Get("loading.retrying"));
    controller->OnClick_Retry();
    OnButtonRetryClicked()();
}

}  // namespace game
